using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class TrafficTurmoilEventFactory(StorageDictionary storage, TrafficTurmoilProperties properties, Game game)
    : BaseFriendEmergencyFactory(storage, properties, game)
{
    public override bool IsIslandCompatible(BaseIsland island) =>
        HasEnoughPaths(island, properties.MinPaths, WalkerType.Car) && HasEnoughUniqueBuildings(island, properties.MinBuildings);

    protected override BaseFriendEmergencyEvent CreateEvent(Friend otherPlayer, VisitingIsland island) =>
        new TrafficTurmoilEvent(properties, Game, otherPlayer, island);
}
