using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// A building of any island: what it is, in which state, and how it is saved. Each kind has a class of its own, which
/// overrides the hooks (OnDemolishStarted and the like) to keep the totals of its island current.
/// </summary>
public abstract partial class Building : GridTile<TownIsland>, IBuildingOnIsland<TownIsland>
{
    public const string StateKey = "State";

    private const string HasRoadKey = "HasRoad";
    private const string BoostedPercentageKey = "BoostedPercentage";
    private const string ObtainSourceKey = "BuildingObtainSource";
    private const string LevelKey = "level";
    private const string AccessoryIndexKey = "AccessoryIndex";

    private BuildingState _state;

    protected Building(
        StorageDictionary storage, IBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
        BuildingObtainSource obtainSource)
        : base(storage, properties, index)
    {
        BuildingProperties = properties;
        Dependencies = dependencies;
        _state = storage.GetEnum(StateKey, BuildingState.Preview);
        HasRoad = storage.Get(HasRoadKey, false);
        _boostPercentage = storage.Get(BoostedPercentageKey, 0);
        BuildingObtainSource = storage.GetEnum(ObtainSourceKey, obtainSource);
        CurrentLevel = storage.Get(LevelKey, 0);
        AccessoryIndexUsage = new AccessoryIndexUsage(properties, storage.Get(AccessoryIndexKey, -1));
        LoadProcesses(storage);
        dependencies.AccessoryIndexRegistrar.RegisterAccessoryIndexUsage(AccessoryIndexUsage);
    }

    /// <summary>Raised when any building changes its state, or starts or finishes an upgrade.</summary>
    public static event Action<BuildingState> AnyStateChangedEvent
    {
        add => Application.Current.GetSingleton<Watchers>().StateChanged += value;
        remove => Application.Current.GetSingleton<Watchers>().StateChanged -= value;
    }

    public event Action<BuildingState>? StateChangedEvent;

    public event Action<BuildingProperty>? StatsChangedEvent;

    public event Action<int>? AccessoryIndexChangedEvent;

    public IBuildingProperties BuildingProperties { get; }

    public BuildingObtainSource BuildingObtainSource { get; }

    public BuildingState State
    {
        get => _state;
        private set
        {
            if (_state == value)
                return;
            _state = value;
            StateChangedEvent?.Invoke(value);
            FireAnyStateChangedEvent();
        }
    }

    public AccessoryIndexUsage AccessoryIndexUsage { get; private set; }

    protected BuildingDependencies Dependencies { get; }

    public virtual void EnterBuildingState()
    {
        switch (State)
        {
            case BuildingState.Constructing:
                Construct(useTemporaryCrane: true);
                break;
            case BuildingState.Demolishing:
                Demolish();
                break;
            case BuildingState.Preview or BuildingState.Destroyed:
                Log.Error($"A building in state {State} was added to an island. Setting it to {BuildingState.Normal} instead.");
                State = BuildingState.Normal;
                break;
        }
        if (IsUpgrading)
            Upgrade(useTemporaryCrane: true);
    }

    public void SetAccessoryIndex(int accessoryIndex)
    {
        Dependencies.AccessoryIndexRegistrar.DeregisterAccessoryIndexUsage(AccessoryIndexUsage);
        AccessoryIndexUsage = new AccessoryIndexUsage(BuildingProperties, accessoryIndex);
        Dependencies.AccessoryIndexRegistrar.RegisterAccessoryIndexUsage(AccessoryIndexUsage);
        AccessoryIndexChangedEvent?.Invoke(accessoryIndex);
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(StateKey, State);
        storage.Set(HasRoadKey, HasRoad);
        storage.Set(BoostedPercentageKey, _boostPercentage);
        storage.SetEnum(ObtainSourceKey, BuildingObtainSource);
        storage.Set(LevelKey, CurrentLevel);
        storage.Set(AccessoryIndexKey, AccessoryIndexUsage.AccessoryIndex);
        SaveProcesses(storage);
        return storage;
    }

    protected void FireStatsChangedEvent(BuildingProperty property) => StatsChangedEvent?.Invoke(property);

    // The totals of its first island are saved, so they already contain a building that has been loaded.
    protected override void OnIslandChanged(TownIsland? previous, TownIsland? current)
    {
        if (previous == null)
            return;
        previous.IslandState.Add(IslandStats.Of(this), -1);
        current?.IslandState.Add(IslandStats.Of(this), 1);
    }

    protected override void OnDestroyed()
    {
        Dependencies.AccessoryIndexRegistrar.DeregisterAccessoryIndexUsage(AccessoryIndexUsage);
        base.OnDestroyed();
    }

    private void FireAnyStateChangedEvent() => Application.Current.GetSingleton<Watchers>().StateChanged?.Invoke(State);

    private sealed class Watchers
    {
        public Action<BuildingState>? StateChanged { get; set; }
    }
}
