using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building on the main islands or on an event island.</summary>
public interface IBuilding : IGridObject
{
    event Action<BuildingState>? StateChangedEvent;

    /// <summary>Raised when a property that the interface shows has changed.</summary>
    event Action<BuildingProperty>? StatsChangedEvent;

    event Action<bool>? HasRoadChangedEvent;

    /// <summary>
    /// Raised when the construction time is over. The scaffolding disappears, and the building waits for a click of the player.
    /// </summary>
    event Action? ConstructionFinishedEvent;

    event Action<IBuilding>? UpgradeStartedEvent;

    /// <summary>Raised with whether the upgrade was instant.</summary>
    event Action<bool>? UpgradeFinishedEvent;

    event Action<int>? AccessoryIndexChangedEvent;

    IBuildingProperties BuildingProperties { get; }

    BuildingObtainSource BuildingObtainSource { get; }

    /// <summary>Null unless the building is under construction.</summary>
    BuildingUpspeedableProcess? ConstructionUpspeedableProcess { get; }

    /// <summary>In seconds.</summary>
    double ConstructionTimeLeft { get; }

    BuildingState State { get; }

    /// <summary>Whether a road touches the building, or it needs none.</summary>
    bool HasRoad { get; }

    /// <summary>The boost by the landmarks around the building in percent, from 0 to 100.</summary>
    int ClampedBoostPercentage { get; }

    /// <summary>0 for a new building.</summary>
    int CurrentLevel { get; }

    bool CanUpgrade { get; }

    /// <summary>Without any sale.</summary>
    Currency TimedUpgradeCost { get; }

    /// <summary>What the upgrade costs now: its cost minus the running sale.</summary>
    Currency TimedUpgradePrice { get; }

    Currency TimedUpgradeReward { get; }

    int TimedUpgradeDuration { get; }

    /// <inheritdoc cref="TimedUpgradeCost"/>
    Currency InstantUpgradeCost { get; }

    /// <inheritdoc cref="TimedUpgradePrice"/>
    Currency InstantUpgradePrice { get; }

    Currency InstantUpgradeReward { get; }

    bool IsUpgrading { get; }

    BuildingUpspeedableProcess? UpgradeUpspeedableProcess { get; }

    bool Movable { get; }

    bool CanMoveToWarehouse { get; }

    bool Destructible { get; }

    AccessoryIndexUsage AccessoryIndexUsage { get; }

    /// <summary>Called when the building has been added to the grid. Continues a saved construction, upgrade or demolition.</summary>
    void EnterBuildingState();

    /// <summary>Updates the boost from the landmarks that reach the building.</summary>
    void UpdateBoostPercentage();

    /// <summary>Opens the building at once.</summary>
    void FinishConstruction(bool isNewBuilding);

    /// <summary>Demolishes the building, or returns false if that isn't possible now.</summary>
    bool StartDemolishing(bool instant);

    /// <summary>Called when the building has been placed from the warehouse.</summary>
    void BuildFromWarehouse(bool isNewBuilding, int level);

    bool MoveToWarehouse();

    void StartUpgrade(Currency price, bool instant);

    void SetAccessoryIndex(int accessoryIndex);
}

/// <summary>A building that can stand on this type of island.</summary>
public interface IBuildingOnIsland<in TIsland> : IBuilding, IGridObject<TIsland>;
