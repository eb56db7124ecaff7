using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.LiveOps;

/// <summary>The schedule of a gameplay event. It doesn't end before its <c>GameplayEvent</c> allows it.</summary>
public abstract class GameplayLiveOpsEvent<TProperties, TAssets> : ContentLiveOpsEvent<TProperties, TAssets>, IGameplayLiveOpsEvent
    where TProperties : class, IGameplayEventProperties
    where TAssets : class, IGameplayEventAssets
{
    private const string BlockEndingKey = "BlockEnding";
    private const string EventPopupLastShownTimeKey = "EventPopupLastShownTime";

    private bool _blockEnding;
    private DateTime _eventPopupLastShownTime;

    protected GameplayLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, EventContent content)
        : base(settings, dependencies, content)
    {
    }

    protected GameplayLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        _blockEnding = storage.Get(BlockEndingKey, false);
        _eventPopupLastShownTime = storage.GetDateTime(EventPopupLastShownTimeKey, DateTime.MinValue);
    }

    public ILocalizedString? Title => Assets?.Title;

    protected override bool CanEnd => base.CanEnd && !_blockEnding;

    public void BlockEnding() => _blockEnding = true;

    public void UnblockEnding()
    {
        _blockEnding = false;
        RefreshState();
    }

    /// <summary>Ends the schedule, because the gameplay is over.</summary>
    public void End()
    {
        UnblockEnding();
        ForceExpireEvent();
    }

    /// <summary>Reports that the player has opened the popup of the event, at most once a day.</summary>
    public void TrackEventPopupShown()
    {
        var now = AntiCheatDateTime.UtcNow;
        if (_eventPopupLastShownTime.Date != now.Date)
            Analytics.LiveOpsEventPopupShown(LiveOpsEventType, Id);
        _eventPopupLastShownTime = now;
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(BlockEndingKey, _blockEnding);
        storage.SetDateTime(EventPopupLastShownTimeKey, _eventPopupLastShownTime);
        return storage;
    }

    protected override bool TryGetEndAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        // The title is in the asset pack.
        request = AreAssetsLoaded ? new EndOfEventPopupRequest(this, closeCallback) : null;
        return true;
    }
}
