using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The announcements before the start, at the start and after the end of an event. Each is shown once, as soon as its asset pack has been
/// loaded.
/// </summary>
public abstract partial class LiveOpsEvent
{
    private readonly EventAnnouncement _preStartAnnouncement;
    private readonly EventAnnouncement _startAnnouncement;
    private readonly EventAnnouncement _endAnnouncement;

    public bool ShouldShowPreStartAnnouncement => !_preStartAnnouncement.HasBeenShown;

    /// <summary>Whether the player hasn't seen the start announcement.</summary>
    public bool ShouldShowStartAnnouncement => !_startAnnouncement.HasBeenShown;

    /// <summary>Whether the player has seen that the event started, but not that it ended.</summary>
    public bool ShouldShowEndAnnouncement => !ShouldShowStartAnnouncement && !_endAnnouncement.HasBeenShown;

    /// <summary>The key of the asset pack; null without such an announcement.</summary>
    public string? PreStartAnnouncementKey => _preStartAnnouncement.Key;

    /// <inheritdoc cref="PreStartAnnouncementKey"/>
    public string? StartAnnouncementKey => _startAnnouncement.Key;

    /// <inheritdoc cref="PreStartAnnouncementKey"/>
    public string? EndAnnouncementKey => _endAnnouncement.Key;

    /// <summary>The asset pack of the start announcement, which may also have pictures for other screens.</summary>
    public AssetRequest? StartAssetRequest => _startAnnouncement.AssetRequest;

    /// <summary>Opens the start announcement because the player asks for it, even if they have seen it before.</summary>
    /// <returns>Whether it opens.</returns>
    public bool TryShowStartAnnouncementPopup(Action? closeCallback = null) =>
        IsValid && IsActive && _startAnnouncement.Show(TryGetStartAnnouncementPopupRequest, OnAnnounced, closeCallback);

    /// <summary>Opens the end announcement, unless the player has seen it or never learned of the event.</summary>
    /// <param name="ignoreState">Whether to open it although the event isn't over.</param>
    public void ShowEndAnnouncementPopup(bool ignoreState)
    {
        if (IsValid && ShouldShowEndAnnouncement && (ignoreState || CurrentState is State.Expired))
            _endAnnouncement.TryShow(TryGetEndAnnouncementPopupRequest);
    }

    /// <summary>Gets the asset pack of an announcement; null while it is being loaded.</summary>
    /// <param name="hasAsset">Whether there is such an announcement.</param>
    public LoadedAsset? GetPreStartAnnouncementAsset(out bool hasAsset) => TryLoadAsset(_preStartAnnouncement.AssetRequest, out hasAsset);

    /// <inheritdoc cref="GetPreStartAnnouncementAsset"/>
    public LoadedAsset? GetStartAnnouncementAsset(out bool hasAsset) => TryLoadAsset(StartAssetRequest, out hasAsset);

    /// <inheritdoc cref="GetPreStartAnnouncementAsset"/>
    public LoadedAsset? GetEndAnnouncementAsset(out bool hasAsset) => TryLoadAsset(_endAnnouncement.AssetRequest, out hasAsset);

    /// <summary>Gets the date until which asset packs are kept that are needed after the end of the event.</summary>
    protected DateTime GetRequestableAssetEndExpirationDate()
    {
        var now = AntiCheatDateTime.UtcNow;
        return (EndDateTime > now ? EndDateTime : now) + MaxAssetDelay;
    }

    /// <summary>Requests an asset pack that is needed from the first announcement on.</summary>
    protected AssetRequest? CreateRequestableAsset(string? key, DateTime expirationDate, Action<LoadedAsset> callback) =>
        string.IsNullOrEmpty(key) ? null : Dependencies.RequestableAssets.RequestAsset(key, PreStartDateTime, expirationDate, callback);

    /// <summary>Called when the player has closed the start announcement, or if there is none.</summary>
    protected virtual void OnAnnounced() => LiveOpsAnalyticsEvents.LiveOpsEventParticipated(this);

    /// <summary>
    /// Creates the popup of an announcement. Returns false if there is none, and true without a request while the asset pack is being
    /// loaded.
    /// </summary>
    protected virtual bool TryGetPreStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = GetPreStartAnnouncementAsset(out var hasAsset) is { } asset ? new BasicAnnouncementPopupRequest(asset, closeCallback) : null;
        return hasAsset;
    }

    /// <inheritdoc cref="TryGetPreStartAnnouncementPopupRequest"/>
    protected virtual bool TryGetStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = GetStartAnnouncementAsset(out var hasAsset) is { } asset ? CreateStartAnnouncement(asset, closeCallback) : null;
        return hasAsset;
    }

    /// <inheritdoc cref="TryGetPreStartAnnouncementPopupRequest"/>
    protected virtual bool TryGetEndAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = GetEndAnnouncementAsset(out var hasAsset) is { } asset ? new BasicAnnouncementPopupRequest(asset, closeCallback) : null;
        return hasAsset;
    }

    protected virtual AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback);

    /// <summary>
    /// Opens the announcement of the current state, if the player hasn't seen it. Called again whenever something that it needs has been
    /// loaded.
    /// </summary>
    protected void Announce()
    {
        if (!_stateRoutine.IsPlaying || !IsValid)
            return;
        switch (CurrentState)
        {
            case State.PreStart:
                _preStartAnnouncement.TryShow(TryGetPreStartAnnouncementPopupRequest);
                break;
            case State.Active:
                _startAnnouncement.TryShow(TryGetStartAnnouncementPopupRequest, OnAnnounced);
                break;
            case State.Expired:
                ShowEndAnnouncementPopup(ignoreState: false);
                break;
        }
    }

    private static LoadedAsset? TryLoadAsset(AssetRequest? request, out bool hasAsset)
    {
        hasAsset = request != null;
        return request?.LoadedAsset;
    }

    private void RequestAssets(string? preStartKey, string? startKey, string? endKey)
    {
        _preStartAnnouncement.RequestAsset(preStartKey, PreStartDateTime, StartDateTime);
        _startAnnouncement.RequestAsset(startKey, PreStartDateTime, EndDateTime);
        _endAnnouncement.RequestAsset(endKey, PreStartDateTime, GetRequestableAssetEndExpirationDate());
    }
}
