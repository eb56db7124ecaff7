using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Manages the advent calendar: schedules it every year and continues a saved one.</summary>
public sealed class AdventCalendarEventManager
    : GameplayEventManager<AdventCalendarEvent, AdventCalendarLiveOpsEvent>, IGameFeature<AdventCalendarEventManager>
{
    private readonly AdventCalendarEventTrigger _trigger;

    private AdventCalendarEventManager(StorageDictionary storage, Core.Game game)
        : base(storage, game, (node, liveOpsEvent) => new AdventCalendarEvent(node, liveOpsEvent, game)) =>
        _trigger = new AdventCalendarEventTrigger(
            game.Get<LiveOps>(), game.XPLevel, game.Properties.Get<AdventCalendarEventTriggerProperties>(),
            game.Properties.Get<AdventCalendarEventLocalProperties>(), () => CurrentEvent is { HasOpenDoors: true });

    public static string StorageKey => "AdventCalendarEventManager";

    public static AdventCalendarEventManager Create(StorageDictionary node, Core.Game game) => new(node, game);

    public override void OnGameStarted()
    {
        base.OnGameStarted();
        _trigger.Start();
    }
}
