using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Reports the start, expiry and end of an event once each, however often the game is restarted.</summary>
internal sealed class GamePlayEventAnalytics(StorageDictionary storage, LiveOpsEvent liveOpsEvent) : IStorable
{
    public void EventStarted() => LogOnce("HasSentStartEvent", LiveOpsAnalyticsEvents.GameplayEventStarted);

    public void EventExpired() => LogOnce("HasSentExpiredEvent", LiveOpsAnalyticsEvents.GameplayEventExpired);

    public void EventEnded() => LogOnce("HasSentEndEvent", LiveOpsAnalyticsEvents.GameplayEventEnded);

    public StorageDictionary Serialize() => storage;

    private void LogOnce(string key, Action<LiveOpsAnalyticsData> log)
    {
        if (storage.Get(key, false))
            return;
        log(liveOpsEvent);
        storage.Set(key, true);
    }
}
