using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Creates what stands on the grid of a <see cref="TownIsland"/>, from the save or new. The class of the game data decides its class.</summary>
public sealed class IslandGridTileFactory(BuildingDependencies buildingDependencies)
{
    /// <summary>Creates a grid object that isn't on an island yet, or returns null if its game data is of no known class.</summary>
    /// <param name="storage">The save node of the object; empty for a new one.</param>
    /// <param name="buildingObtainSource">Used for a building whose save node doesn't say how the player obtained it.</param>
    public IGridObject<TownIsland>? DeserializeGridTile(
        StorageDictionary storage, IGridTileProperties gridTileProperties, GridIndex index, BuildingObtainSource buildingObtainSource)
    {
        switch (gridTileProperties)
        {
            case RoadProperties road:
                return new Road(storage, road, index);
            case CurrenciesTraderBuildingProperties trader:
                return new CurrenciesTraderBuilding(storage, trader, buildingDependencies, index);
            case ICommercialBuildingProperties shop:
                return new CommercialBuilding(storage, shop, buildingDependencies, index, buildingObtainSource);
            case DecorationBuildingProperties decoration:
                return new DecorationBuilding(storage, decoration, buildingDependencies, index, buildingObtainSource);
            case RareDecorationBuildingProperties decoration:
                return new RareDecorationBuilding(storage, decoration, buildingDependencies, index, buildingObtainSource);
            case IHappinessBuildingProperties community:
                return new CommunityBuilding(storage, community, buildingDependencies, index, buildingObtainSource);
            case ExpansionChestProperties chest:
                return new ExpansionChest(storage, chest, buildingDependencies, index);
            case ExpansionSignProperties sign:
                return new ExpansionSign(storage, sign, index);
            case LandmarkBuildingProperties landmark:
                return new LandmarkBuilding(storage, landmark, buildingDependencies, index, buildingObtainSource);
            case IResidentialBuildingProperties home:
                return new ResidentialBuilding(storage, home, buildingDependencies, index, buildingObtainSource);
            case SceneryProperties scenery:
                return new Scenery(storage, scenery, index);
            case PortalBuildingProperties portal:
                return new PortalBuilding(storage, portal, buildingDependencies, index, isVisiting: false);
            case FriendBuildingProperties friend:
                return new FriendBuilding(storage, friend, buildingDependencies, index, buildingObtainSource);
            default:
                Log.Error($"Unknown GridTileProperties: {gridTileProperties.GetType().Name}");
                return null;
        }
    }

    public Building? DeserializeBuilding(
        StorageDictionary storage, IBuildingProperties buildingProperties, GridIndex index, BuildingObtainSource buildingObtainSource)
    {
        if (DeserializeGridTile(storage, buildingProperties, index, buildingObtainSource) is Building building)
            return building;
        Log.Error($"Unknown BuildingProperties: {buildingProperties.GetType().Name}");
        return null;
    }
}
