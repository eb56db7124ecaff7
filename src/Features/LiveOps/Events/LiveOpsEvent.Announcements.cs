using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>What an event says, each thing once, when its pack has arrived and the player has rested from other news.</summary>
public abstract partial class LiveOpsEvent
{
    private readonly EventAnnouncement _preStartAnnouncement;
    private readonly EventAnnouncement _startAnnouncement;
    private readonly EventAnnouncement _endAnnouncement;

    /// <summary>Whether the player has been told that it has begun.</summary>
    public bool IsAnnounced => _startAnnouncement.HasBeenShown;

    /// <summary>The pack of the start announcement, which may also have pictures for other screens.</summary>
    public AssetRequest? StartAssetRequest => _startAnnouncement.AssetRequest;

    /// <summary>Whether the player has found it by himself. It says goodbye to him, too.</summary>
    protected virtual bool IsKnown => false;

    private bool CanSayGoodbye => _startAnnouncement.HasBeenShown || IsKnown;

    /// <summary>Tells once more that it has begun. Who asked for it needn't be told again.</summary>
    public void ShowStartAnnouncement()
    {
        Dependencies.InterruptionQueue.GiveUp(TryAnnounce);
        _startAnnouncement.Show(TryGetStartAnnouncementPopupRequest, OnAnnounced);
    }

    /// <summary>Tells whoever comes by himself that it has begun, if he hasn't been told yet.</summary>
    public bool TryShowStartAnnouncementPopup() => IsActive && TryAnnounce();

    /// <summary>How long packs stay that are still needed after the end.</summary>
    protected DateTime GetRequestableAssetEndExpirationDate()
    {
        var now = AntiCheatDateTime.UtcNow;
        return (EndDateTime > now ? EndDateTime : now) + LongestGoodbye;
    }

    /// <summary>Asks for a pack from the first announcement on.</summary>
    protected AssetRequest? CreateRequestableAsset(string? key, DateTime expirationDate, Action<LoadedAsset> callback) =>
        string.IsNullOrEmpty(key) ? null : Dependencies.RequestableAssets.RequestAsset(key, PreStartDateTime, expirationDate, callback);

    /// <summary>The player has been told that it has begun, or there was nothing to tell.</summary>
    protected virtual void OnAnnounced() => LiveOpsAnalyticsEvents.LiveOpsEventParticipated(this);

    /// <summary>Makes the popup of an announcement. False means that there is none; true without a popup, that its pack is on its way.</summary>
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

    /// <summary>The popup that fits the kind of event.</summary>
    protected virtual AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback) { EndTime = EndDateTime };

    /// <summary>Says what belongs to the current state, unless that has been said. Called until all that it needs has arrived.</summary>
    protected void Announce()
    {
        if (TryAnnounce(isItsTurn: false))
            Dependencies.InterruptionQueue.Await(TryAnnounce);
    }

    private bool TryAnnounce() => TryAnnounce(isItsTurn: true);

    private bool TryAnnounce(bool isItsTurn) => _stateRoutine.IsPlaying && IsValid && CurrentState switch
    {
        State.PreStart => _preStartAnnouncement.TryShow(TryGetPreStartAnnouncementPopupRequest, isItsTurn),
        State.Active => _startAnnouncement.TryShow(TryGetStartAnnouncementPopupRequest, isItsTurn, OnAnnounced),
        State.Expired when CanSayGoodbye => _endAnnouncement.TryShow(TryGetEndAnnouncementPopupRequest, isItsTurn),
        _ => false,
    };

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
