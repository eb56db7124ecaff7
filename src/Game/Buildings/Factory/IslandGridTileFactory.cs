using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Makes everything that stands on the player's islands, from its game data and what was saved of it.</summary>
public sealed class IslandGridTileFactory(BuildingDependencies dependencies)
{
    /// <param name="storage">An empty node for a new object.</param>
    /// <param name="obtainSource">For buildings whose node doesn't tell.</param>
    public IGridObject<Island>? DeserializeGridTile(
        StorageDictionary storage, IGridTileProperties properties, GridIndex index, BuildingObtainSource obtainSource)
    {
        IGridObject<Island>? gridTile = properties switch
        {
            RoadProperties road => new Road(storage, road, index),
            CurrenciesTraderBuildingProperties trader => new CurrenciesTraderBuilding(storage, trader, dependencies, index),
            CommercialBuildingProperties commercial => new CommercialBuilding(storage, commercial, dependencies, index, obtainSource),
            CommunityBuildingProperties community => new CommunityBuilding(storage, community, dependencies, index, obtainSource),
            DecorationBuildingProperties decoration => new DecorationBuilding(storage, decoration, dependencies, index, obtainSource),
            RareDecorationBuildingProperties rare => new RareDecorationBuilding(storage, rare, dependencies, index, obtainSource),
            ExpansionChestProperties chest => new ExpansionChest(storage, chest, dependencies, index),
            ExpansionSignProperties sign => new ExpansionSign(storage, sign, index),
            LandmarkBuildingProperties landmark => new LandmarkBuilding(storage, landmark, dependencies, index, obtainSource),
            ResidentialBuildingProperties residential => new ResidentialBuilding(storage, residential, dependencies, index, obtainSource),
            SceneryProperties scenery => new Scenery(storage, scenery, index),
            PortalBuildingProperties portal => new PortalBuilding(storage, portal, dependencies, index, isVisiting: false),
            FriendBuildingProperties friend => new FriendBuilding(storage, friend, dependencies, index, obtainSource),
            _ => null,
        };
        if (gridTile == null)
            Log.Error($"Unknown GridTileProperties: {properties.GetType().Name}");
        return gridTile;
    }

    public Building? DeserializeBuilding(
        StorageDictionary storage, BuildingProperties properties, GridIndex index, BuildingObtainSource obtainSource)
    {
        if (DeserializeGridTile(storage, properties, index, obtainSource) is Building building)
            return building;
        Log.Error($"Unknown BuildingProperties: {properties.GetType().Name}");
        return null;
    }
}
