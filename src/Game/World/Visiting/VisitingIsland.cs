using Harborside.Game.Buildings;
using Harborside.Game.Device;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>An island of another player, to be looked at. What a newer game has put there and this one doesn't know is left out.</summary>
public sealed class VisitingIsland : BaseIsland, IRoadBuilderIsland
{
    private readonly IslandTiles<VisitingIsland> _tiles;

    public VisitingIsland(
        StorageDictionary storage, IslandSetup islandSetup, IslandDependencies dependencies, PerformanceListener weatherPerformanceListener)
        : base(storage, islandSetup, dependencies, weatherPerformanceListener)
    {
        var services = dependencies.BuildingDependencies;
        RoadBuilder = new RoadBuilder(this, services.PopupManager, services.GridTilePropertiesList.RoadProperties);
        _tiles = new IslandTiles<VisitingIsland>(this, services.GridTilePropertiesList, CreateTile);
        _tiles.Load(storage.GetStorageDict(IsometricGridKey));
        RoadsGrid.RefreshWalkerPaths();
    }

    /// <summary>The player has clicked a building.</summary>
    public event Action<VisitingBuilding>? BuildingPressedEvent;

    public override bool IsActive => true;

    public RoadBuilder RoadBuilder { get; }

    public IReadOnlyList<Road> Roads => GridObjectCollection.Roads;

    public override bool IsAreaUnlocked(GridArea area) => true;

    public void PlaceRoad(RoadProperties properties, GridIndex index, IReadOnlyList<RoadLayer> layers) =>
        _tiles.PlaceRoad(properties, index, layers);

    public void ChangeRoads(Action change) => change();

    public void OnBuildingPressed(VisitingBuilding building) => BuildingPressedEvent?.Invoke(building);

    private static IGridObject<VisitingIsland>? CreateTile(
        StorageDictionary node, IGridTileProperties properties, GridIndex index, BuildingObtainSource source) => properties switch
        {
            FriendBuildingProperties building => OnlyBuilt(new VisitingFriendBuilding(node, building, index)),
            BuildingProperties building => OnlyBuilt(new VisitingBuilding(node, building, index)),
            RoadProperties road => new Road(node, road, index),
            SceneryProperties scenery => new Scenery(node, scenery, index),
            _ => null,
        };

    // Whatever is still being built there is a secret between the player and his cranes.
    private static VisitingBuilding? OnlyBuilt(VisitingBuilding building) => building.BuildingState is BuildingState.Normal ? building : null;
}
