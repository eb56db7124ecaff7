using Harborside.Game.Buildings;
using Harborside.Game.Device;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// An island on which the player builds a town: one of the player's own, or an event island. The constructor of a subclass creates the
/// abstract properties, and then calls <see cref="LoadGrid"/> and <see cref="FinishLoading"/>.
/// </summary>
public abstract partial class TownIsland : BaseIsland, IBuildingBuilderIsland, IRoadBuilderIsland, IExpansionIsland
{
    protected const string ExpansionsKey = "Expansions";
    protected const string IslandStateKey = "IslandState";

    private readonly IslandGridTileFactory _gridTileFactory;
    private readonly IslandTiles<TownIsland> _tiles;

    // While several roads change at once, the objects next to them are collected here, and updated once at the end.
    private HashSet<IGridObject>? _neighboursToUpdate;

    protected TownIsland(
        StorageDictionary storage, IslandSetup islandSetup, IslandDependencies dependencies, PerformanceListener weatherPerformanceListener)
        : base(storage, islandSetup, dependencies, weatherPerformanceListener)
    {
        Services = dependencies.BuildingDependencies;
        _gridTileFactory = new IslandGridTileFactory(Services);
        _tiles = new IslandTiles<TownIsland>(this, Services.GridTilePropertiesList, _gridTileFactory.DeserializeGridTile);
        BuildingBuilder = new BuildingBuilder(this, dependencies.FeatureFlagProperties);
        RoadBuilder = new RoadBuilder(this, Services.PopupManager, Services.GridTilePropertiesList.RoadProperties);
        LandDependencies = new ExpansionBlockDependencies(
            IsometricGrid, dependencies.ExpansionCostManager, BuildingBuilder, Services.GridTilePropertiesList, Services.PopupManager,
            Services.Balance, Services.Sales);
    }

    public abstract IslandState IslandState { get; }

    public abstract IExpansionManager<IExpansionBlock> ExpansionManager { get; }

    public BuildingBuilder BuildingBuilder { get; }

    public RoadBuilder RoadBuilder { get; }

    public IReadOnlyList<Road> Roads => GridObjectCollection.Roads;

    public BoostGrid BoostGrid { get; } = new();

    /// <summary>The happiness that the player has on the island without any buildings.</summary>
    protected abstract int BaseHappiness { get; }

    protected BuildingDependencies Services { get; }

    /// <summary>The dependencies with which subclasses create their <see cref="ExpansionManager"/>.</summary>
    protected ExpansionBlockDependencies LandDependencies { get; }

    public override bool IsAreaUnlocked(GridArea area) => ExpansionManager.IsAreaUnlocked(area);

    /// <summary>Corrects the totals of the island if they aren't those of its buildings.</summary>
    public void TryCorrectIslandStats() =>
        IslandState.CorrectIslandStatsIfNeeded(GridObjectCollection.CalculateIslandStats(BaseHappiness));

    protected void LoadGrid(StorageDictionary storage)
    {
        if (storage.TryGetStorageDict(IsometricGridKey, out var grid))
            _tiles.Load(grid);
        else
            _tiles.AddStartingBuildings();
        RoadsGrid.RefreshWalkerPaths();

        IsometricGrid.GridObjectAddedEvent += UpdateNeighbours;
        IsometricGrid.GridObjectRemovedEvent += UpdateNeighbours;
        IsometricGrid.GridObjectAddedEvent += gridObject => SceneryManager.ClearView(IsometricGrid, gridObject);
        IsometricGrid.GridObjectMovedEvent += gridObject => SceneryManager.ClearView(IsometricGrid, gridObject);
        RoadBuilder.RoadsAppliedEvent += FireRoadsChangedEvent;
        RoadAddedEvent += (road, _) => Services.GameStats?.RoadAdded(road);
        RoadRemovedEvent += (road, _) => Services.GameStats?.RoadRemoved(road);
        BoostGrid.BoostChangedEvent += index => (IsometricGrid.GetGridObject(index) as Building)?.UpdateBoostPercentage();
    }

    /// <summary>Completes the loaded island: places scenery, updates the expansions, and corrects the totals.</summary>
    protected void FinishLoading()
    {
        SceneryManager.PlaceScenery(IsometricGrid, BuildingBuilder, ExpansionManager, Services.GridTilePropertiesList);
        ExpansionManager.UpdateExpansionBlocks();
        WalkerSpawnerManager.SpawnRoadAgents(refresh: false);
        TryCorrectIslandStats();
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        _tiles.SaveUnreadable(storage.GetStorageDict(IsometricGridKey));
        storage.Set(IslandStateKey, IslandState);
        storage.Set(ExpansionsKey, ExpansionManager);
    }

    private void UpdateNeighbours(IGridObject gridObject)
    {
        var neighbours = IsometricGrid.GetDirectNeighbours(gridObject);
        if (_neighboursToUpdate != null)
            _neighboursToUpdate.UnionWith(neighbours);
        else
            neighbours.ForEach(neighbour => neighbour.UpdateWithNeighbours());
    }
}
