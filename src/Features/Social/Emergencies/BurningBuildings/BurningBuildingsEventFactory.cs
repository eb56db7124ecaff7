using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class BurningBuildingsEventFactory(StorageDictionary storage, BurningBuildingsProperties properties, Game game)
    : BaseFriendEmergencyFactory(storage, properties, game)
{
    public override bool IsIslandCompatible(BaseIsland island) => HasEnoughBuildings(island, properties.FireAmount.Minimum);

    protected override BaseFriendEmergencyEvent CreateEvent(Friend otherPlayer, VisitingIsland island) =>
        new BurningBuildingsEvent(properties, Game, otherPlayer, island);
}
