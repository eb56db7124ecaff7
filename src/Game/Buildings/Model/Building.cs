using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building on one of the main islands. Each kind has a class of its own.</summary>
public abstract class Building : GridTile<Island>, IBuildingOnIsland<Island>
{
    internal const string StateKey = "State";

    private const string ObtainSourceKey = "BuildingObtainSource";

    private int _boostPercentage;

    protected Building(
        StorageDictionary storage, BuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
        BuildingObtainSource obtainSource)
        : base(storage, properties, index)
    {
        BuildingProperties = properties;
        State = storage.GetEnum(StateKey, BuildingState.Preview);
        BuildingObtainSource = storage.GetEnum(ObtainSourceKey, obtainSource);
        AccessoryIndexUsage = new AccessoryIndexUsage(properties, accessoryIndex: -1);
    }

    public event Action<BuildingState>? StateChangedEvent;

    public event Action<BuildingProperty>? StatsChangedEvent
    {
        add { }
        remove { }
    }

    public event Action<bool>? HasRoadChangedEvent
    {
        add { }
        remove { }
    }

    public event Action? ConstructionFinishedEvent
    {
        add { }
        remove { }
    }

    public event Action<IBuilding>? UpgradeStartedEvent
    {
        add { }
        remove { }
    }

    public event Action<bool>? UpgradeFinishedEvent
    {
        add { }
        remove { }
    }

    public event Action<int>? AccessoryIndexChangedEvent
    {
        add { }
        remove { }
    }

    public BuildingProperties BuildingProperties { get; }

    IBuildingProperties IBuilding.BuildingProperties => BuildingProperties;

    public BuildingObtainSource BuildingObtainSource { get; }

    public BuildingUpspeedableProcess? ConstructionUpspeedableProcess => null;

    public double ConstructionTimeLeft => 0;

    public BuildingState State { get; private set; }

    public bool HasRoad => true;

    public int ClampedBoostPercentage => Math.Clamp(_boostPercentage, 0, 100);

    public int CurrentLevel { get; private set; }

    /// <summary>Whether it was upgraded as far as it goes.</summary>
    public bool IsMaxLevel => false;

    public virtual bool CanUpgrade => false;

    public Currency TimedUpgradeCost => default;

    public Currency TimedUpgradeReward => default;

    public int TimedUpgradeDuration => 0;

    public Currency InstantUpgradeCost => default;

    public Currency InstantUpgradeReward => default;

    public bool IsUpgrading => false;

    public BuildingUpspeedableProcess? UpgradeUpspeedableProcess => null;

    public virtual bool Movable => true;

    public virtual bool CanMoveToWarehouse => false;

    public virtual bool Destructible => true;

    public AccessoryIndexUsage AccessoryIndexUsage { get; private set; }

    /// <summary>Called once for a new building, before it gets on the grid.</summary>
    public void StartConstructing(bool instant, bool useTemporaryCrane) => SetState(BuildingState.WaitingForConstructionFinish);

    public virtual void EnterBuildingState()
    {
        if (State is BuildingState.Preview)
            SetState(BuildingState.Normal);
    }

    public void UpdateBoostPercentage() => _boostPercentage = Island?.BoostGrid.GetBoostInArea(Area) ?? 0;

    public void FinishConstruction(bool isNewBuilding) => SetState(BuildingState.Normal);

    public bool StartDemolishing(bool instant)
    {
        SetState(BuildingState.Destroyed);
        Destroy();
        return true;
    }

    public void BuildFromWarehouse(bool isNewBuilding, int level)
    {
        CurrentLevel = level;
        if (!isNewBuilding)
            SetState(BuildingState.Normal);
    }

    public bool MoveToWarehouse() => false;

    public void StartUpgrade(Currency price, bool instant)
    {
    }

    public void SetAccessoryIndex(int accessoryIndex) => AccessoryIndexUsage = new AccessoryIndexUsage(BuildingProperties, accessoryIndex);

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(StateKey, State);
        storage.SetEnum(ObtainSourceKey, BuildingObtainSource);
        return storage;
    }

    private void SetState(BuildingState state)
    {
        if (State == state)
            return;
        State = state;
        StateChangedEvent?.Invoke(state);
    }
}
