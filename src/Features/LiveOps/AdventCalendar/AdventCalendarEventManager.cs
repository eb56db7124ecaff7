using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Manages the advent calendar: schedules it and continues a saved one.</summary>
public sealed class AdventCalendarEventManager
    : GameplayEventManager<AdventCalendarEvent, AdventCalendarLiveOpsEvent>, IGameFeature<AdventCalendarEventManager>
{
    private const string EndedCalendarKey = "EndedCalendar";
    private const string StartTimeKey = "StartTime";

    private AdventCalendarEventManager(StorageDictionary storage, Game game)
        : base(storage, game, (node, liveOpsEvent) => new AdventCalendarEvent(FindEnded(storage, liveOpsEvent) ?? node, liveOpsEvent, game))
    {
        Trigger = new AdventCalendarEventTrigger(
            game.LiveOps, game.XPLevel, game.Properties.AdventCalendarEventTriggerProperties,
            game.Properties.AdventCalendarEventLocalProperties);
        StateChangedEvent += state =>
        {
            if (state is GameplayEventState.Ended && CurrentEvent is { } ended)
                KeepEnded(storage, ended);
        };
    }

    public static string StorageKey => "AdventCalendarEventManager";

    public AdventCalendarEventTrigger Trigger { get; }

    public static AdventCalendarEventManager Create(StorageDictionary node, Game game) => new(node, game);

    public override void OnGameStarted()
    {
        base.OnGameStarted();
        Trigger.Start();
    }

    // If the calendar ended because the clock was ahead, the same one is scheduled again. It then continues with its open doors.
    private static void KeepEnded(StorageDictionary storage, AdventCalendarEvent ended)
    {
        var node = ended.Serialize();
        node.SetDateTime(StartTimeKey, ended.StartTime);
        storage.Set(EndedCalendarKey, node);
    }

    private static StorageDictionary? FindEnded(StorageDictionary storage, AdventCalendarLiveOpsEvent liveOpsEvent)
    {
        if (!storage.TryGetStorageDict(EndedCalendarKey, out var ended)
            || ended.GetDateTime(StartTimeKey, DateTime.MinValue) != liveOpsEvent.StartDateTime)
            return null;
        storage.Remove(EndedCalendarKey);
        return ended;
    }
}
