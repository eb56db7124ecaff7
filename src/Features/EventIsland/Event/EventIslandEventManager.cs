using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.EventIsland;

/// <summary>Manages the event island, which the player can visit for some days.</summary>
public sealed class EventIslandEventManager(StorageDictionary storage, Game game)
    : GameplayEventManager<EventIslandEvent, EventIslandLiveOpsEvent>(
        storage, game, (node, liveOpsEvent) => new EventIslandEvent(node, liveOpsEvent, game)),
        IGameFeature<EventIslandEventManager>, IEventIslands
{
    public static string StorageKey => "EventIslandEventManager";

    public IBuildingWarehouseManager<EventIslandBuildingProperties>? BuildingWarehouseManager => CurrentEvent?.BuildingWarehouseManager;

    public static EventIslandEventManager Create(StorageDictionary node, Game game) => new(node, game);

    public void ApplicationPaused(bool isPaused) => CurrentEvent?.ApplicationPaused(isPaused);
}
