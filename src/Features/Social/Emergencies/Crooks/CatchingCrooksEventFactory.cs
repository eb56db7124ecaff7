using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class CatchingCrooksEventFactory(StorageDictionary storage, CatchingCrooksProperties properties, Game game)
    : BaseFriendEmergencyFactory(storage, properties, game)
{
    public override bool IsIslandCompatible(BaseIsland island) =>
        HasEnoughPaths(island, properties.MinPaths, WalkerType.Pedestrian) && HasEnoughBuildings(island, properties.MinBuildings);

    protected override BaseFriendEmergencyEvent CreateEvent(Friend otherPlayer, VisitingIsland island) =>
        new CatchingCrooksEvent(properties, Game, otherPlayer, island);
}
