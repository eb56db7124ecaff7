using Harborside.Game.Buildings;
using Harborside.Game.Device;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// An island of another player, which can't be changed. Objects that only a newer version of the game knows are left out.
/// </summary>
public sealed class VisitingIsland : BaseIsland
{
    private readonly IslandTiles<VisitingIsland> _tiles;
    private readonly BuildingDependencies _services;

    public VisitingIsland(
        StorageDictionary storage, IslandSetup islandSetup, IslandDependencies dependencies, PerformanceListener weatherPerformanceListener)
        : base(storage, islandSetup, dependencies, weatherPerformanceListener)
    {
        _services = dependencies.BuildingDependencies;
        _tiles = new IslandTiles<VisitingIsland>(this, _services.GridTilePropertiesList, CreateTile);
        try
        {
            Log.CombineErrors(() => _tiles.Load(storage.GetStorageDict(IsometricGridKey)));
        }
        catch
        {
            WeatherManager.Release();
            throw;
        }
        PlacePortals();
        RoadsGrid.RefreshWalkerPaths();
    }

    /// <summary>Raised when the player clicks a building. Those that it hides at this point follow in the list.</summary>
    public event Action<IReadOnlyList<VisitingBuilding>>? BuildingPressedEvent;

    public override bool IsActive => true;

    public IslandLockState LockState => IslandLockState.Unlocked;

    public IReadOnlyList<Road> Roads => GridObjectCollection.Roads;

    public override bool IsAreaUnlocked(GridArea area) => true;

    public void OnBuildingPressed(params IReadOnlyList<VisitingBuilding> buildings) => BuildingPressedEvent?.Invoke(buildings);

    // Portals stand where this version of the map has them, not where the other player's save has them.
    private void PlacePortals()
    {
        foreach (var portal in IslandSetup.SpecialBuildings)
        {
            if (_services.GridTilePropertiesList.GetGridTileProperties(portal.BaseKey) is not PortalBuildingProperties properties)
                continue;
            foreach (var scenery in IsometricGrid.GetGridObjects(new GridArea(portal.Index, properties.Size)).OfType<Scenery>().ToList())
                scenery.Destroy();
            CreateAutoPlacedGridTile(properties, portal.Index)?.Flip(portal.IsFlipped);
        }
    }

    /// <summary>Adds an object that only the visitor sees. The save of the other player doesn't change.</summary>
    public IGridObject? CreateAutoPlacedGridTile(IAutoPlacedGridTileProperties properties, GridIndex index) => _tiles.Place(properties, index);

    /// <inheritdoc cref="CreateAutoPlacedGridTile"/>
    public void PlaceRoad(RoadProperties roadProperties, GridIndex index, IReadOnlyList<RoadLayer> roadLayers)
    {
        if (_tiles.PlaceRoad(roadProperties, index, roadLayers) is { } road)
            FireRoadAddedEvent(road);
    }

    private IGridObject<VisitingIsland>? CreateTile(
        StorageDictionary node, IGridTileProperties properties, GridIndex index, BuildingObtainSource source) => properties switch
        {
            FriendBuildingProperties building => OnlyBuilt(new VisitingFriendBuilding(node, building, index)),
            BuildingProperties building => OnlyBuilt(new VisitingBuilding(node, building, index)),
            RoadProperties road => OnlyKnown(new Road(node, road, index)),
            SceneryProperties scenery => IsometricGrid.IsBuildable(index) ? null : new Scenery(node, scenery, index),
            PortalBuildingProperties portal =>
                source is BuildingObtainSource.SpecialBuilding ? new PortalBuilding(node, portal, _services, index, isVisiting: true) : null,
            CurrenciesTraderBuildingProperties or ExpansionSignProperties or ExpansionChestProperties => null,
            _ => ReportUnknown(properties),
        };

    private static IGridObject<VisitingIsland>? ReportUnknown(IGridTileProperties properties)
    {
        Log.Error($"Unknown GridTileProperties: {properties.GetType().Name}");
        return null;
    }

    // Buildings that are still under construction aren't shown.
    private static VisitingBuilding? OnlyBuilt(VisitingBuilding building) => building.BuildingState is BuildingState.Normal ? building : null;

    // The data comes from another player. Without a picture for each road, the island couldn't be shown, and the visit would never begin.
    private static Road? OnlyKnown(Road road) => road.RoadLayers.Count is 1 or 2 && road.RoadType.IsValid() ? road : null;
}
