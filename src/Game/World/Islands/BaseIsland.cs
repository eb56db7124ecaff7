using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Base of all islands: the grid with everything on it, people and vehicles on the roads, and the weather.</summary>
public abstract class BaseIsland : IBaseIsland, IStorable
{
    protected const string IsometricGridKey = "IsometricGrid";

    private const string HasBeenOpenedKey = "HasBeenOpened";
    private const string WeatherManagerKey = "WeatherManager";

    private readonly StorageDictionary _storage;

    protected BaseIsland(
        StorageDictionary storage, IslandSetup islandSetup, IslandDependencies dependencies,
        PerformanceListener weatherPerformanceListener)
    {
        _storage = storage;
        IslandSetup = islandSetup;
        HasBeenOpened = storage.Get(HasBeenOpenedKey, false);
        IsometricGrid = new IsometricGrid(islandSetup.IslandId, islandSetup.Tiles);
        IsometricGrid.GridObjectAddedEvent += AddGridTile;
        IsometricGrid.GridObjectRemovedEvent += RemoveGridTile;
        RoadsGrid = new RoadsGrid();
        RoadAgentManager = new RoadAgentManager(RoadsGrid);
        WalkerManager = new WalkerManager(this, dependencies.WalkerPropertiesList);
        var services = dependencies.BuildingDependencies;
        WalkerSpawnerManager = new WalkerSpawnerManager(services.Timing, WalkerManager, RoadAgentManager, this);
        WeatherManager = new WeatherManager(
            storage.GetStorageDict(WeatherManagerKey), services.Timing, services.RoutineRunner, weatherPerformanceListener,
            dependencies.WeatherManagerProperties, services.XPLevel, islandSetup.IslandId);
    }

    public event Action<Road, IslandId>? RoadAddedEvent;

    public event Action<Road, IslandId>? RoadRemovedEvent;

    /// <summary>Raised when the player has finished drawing roads.</summary>
    public event Action? RoadsChangedEvent;

    public event Action<IBuilding, IslandId>? BuildingAddedEvent;

    public event Action<IBuilding, IslandId>? BuildingRemovedEvent;

    /// <summary>Raised with the old front corner of the building.</summary>
    public event Action<IBuilding, GridIndex, IslandId>? BuildingMovedEvent;

    /// <summary>Raised to return to the world map, if the player is on this island.</summary>
    public event Action<IslandId>? CloseIntentEvent;

    public IslandSetup IslandSetup { get; }

    public IslandId IslandId => IslandSetup.IslandId;

    public ILocalizedString IslandName => IslandSetup.IslandName;

    public IsometricGrid IsometricGrid { get; }

    public GridObjectCollection GridObjectCollection { get; } = new();

    public RoadsGrid RoadsGrid { get; }

    public RoadAgentManager RoadAgentManager { get; }

    public WalkerManager WalkerManager { get; }

    public WalkerSpawnerManager WalkerSpawnerManager { get; }

    public WeatherManager WeatherManager { get; }

    public IslandCameraOperator CameraOperator { get; } = new();

    /// <summary>Whether the player has ever been on this island.</summary>
    public bool HasBeenOpened { get; private set; }

    public abstract bool IsActive { get; }

    /// <summary>Called when the island is shown to the player.</summary>
    public void OpenIsland()
    {
        HasBeenOpened = true;
        WalkerSpawnerManager.SpawnRoadAgents(refresh: true);
    }

    /// <summary>Returns to the world map, if the player is on this island.</summary>
    public void CloseIsland() => CloseIntentEvent?.Invoke(IslandId);

    public abstract bool IsAreaUnlocked(GridArea area);

    public bool CanPlaceGridObject(GridArea area, SurfaceType surfaceType, bool ignoreBuildable, IGridObject? ignoreObject) =>
        IsAreaUnlocked(area) && IsometricGrid.CanPlaceGridObject(area, surfaceType, ignoreBuildable, ignoreObject);

    /// <summary>All surfaces of the island, also those on which nobody can build.</summary>
    public SurfaceType GetSurfaceTypes() => IslandSetup.Tiles.GetSurfaceTypes();

    /// <summary>Moves a building without checking whether it can stand there.</summary>
    public virtual IBuilding MoveBuilding(IBuilding building, GridIndex newIndex, bool flipped)
    {
        var previousIndex = building.Area.Index;
        building.MoveTo(newIndex);
        building.Flip(flipped);
        BuildingMovedEvent?.Invoke(building, previousIndex, IslandId);
        return building;
    }

    public StorageDictionary Serialize()
    {
        Serialize(_storage);
        return _storage;
    }

    protected virtual void Serialize(StorageDictionary storage)
    {
        storage.Set(HasBeenOpenedKey, HasBeenOpened);
        storage.Set(IsometricGridKey, IsometricGrid);
        storage.Set(WeatherManagerKey, WeatherManager);
    }

    protected virtual void AddGridTile(IGridObject gridObject)
    {
        GridObjectCollection.AddGridObject(gridObject);
        if (gridObject is Road road)
            RoadsGrid.AddRoad(road.Area.Index, road);
    }

    protected virtual void RemoveGridTile(IGridObject gridObject)
    {
        GridObjectCollection.RemoveGridObject(gridObject);
        if (gridObject is Road road)
        {
            RoadsGrid.RemoveRoad(road.Area.Index);
            RoadRemovedEvent?.Invoke(road, IslandId);
        }
        else if (gridObject is IBuilding building)
        {
            BuildingRemovedEvent?.Invoke(building, IslandId);
        }
    }

    protected void FireRoadAddedEvent(Road road) => RoadAddedEvent?.Invoke(road, IslandId);

    protected void FireRoadsChangedEvent() => RoadsChangedEvent?.Invoke();

    protected void FireBuildingAddedEvent(IBuilding building) => BuildingAddedEvent?.Invoke(building, IslandId);
}
