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

    /// <summary>Whether the player has seen the start announcement.</summary>
    public bool IsAnnounced => _startAnnouncement.HasBeenShown;

    /// <summary>The asset pack of the start announcement, which may also have pictures for other screens.</summary>
    public AssetRequest? StartAssetRequest => _startAnnouncement.AssetRequest;

    /// <summary>Opens the start announcement because the player asks for it, even if they have seen it before.</summary>
    public void ShowStartAnnouncement() => _startAnnouncement.Show(TryGetStartAnnouncementPopupRequest, OnAnnounced);

    /// <summary>Gets the date until which asset packs are kept that are needed after the end of the event.</summary>
    protected DateTime GetRequestableAssetEndExpirationDate()
    {
        var now = AntiCheatDateTime.UtcNow;
        return (EndDateTime > now ? EndDateTime : now) + MaxEndAnnouncementDelay;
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
    protected virtual bool TryGetPreStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request) =>
        TryGetBasicAnnouncement(_preStartAnnouncement, closeCallback, out request);

    /// <inheritdoc cref="TryGetPreStartAnnouncementPopupRequest"/>
    protected virtual bool TryGetStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = StartAssetRequest?.LoadedAsset is { } asset ? CreateStartAnnouncement(asset, closeCallback) : null;
        return StartAssetRequest != null;
    }

    /// <inheritdoc cref="TryGetPreStartAnnouncementPopupRequest"/>
    protected virtual bool TryGetEndAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request) =>
        TryGetBasicAnnouncement(_endAnnouncement, closeCallback, out request);

    protected virtual AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback) { EndTime = EndDateTime };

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
            case State.Expired when IsAnnounced:
                _endAnnouncement.TryShow(TryGetEndAnnouncementPopupRequest);
                break;
        }
    }

    private static bool TryGetBasicAnnouncement(EventAnnouncement announcement, Action closeCallback, out PopupRequest? request)
    {
        request = announcement.AssetRequest?.LoadedAsset is { } asset ? new BasicAnnouncementPopupRequest(asset, closeCallback) : null;
        return announcement.AssetRequest != null;
    }

    private void RequestAssets(string? preStartKey, string? startKey, string? endKey)
    {
        _preStartAnnouncement.RequestAsset(preStartKey, PreStartDateTime, StartDateTime);
        _startAnnouncement.RequestAsset(startKey, PreStartDateTime, EndDateTime);
        _endAnnouncement.RequestAsset(endKey, PreStartDateTime, GetRequestableAssetEndExpirationDate());
    }
}
