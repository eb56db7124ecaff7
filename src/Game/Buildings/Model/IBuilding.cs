using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building on the main islands or on an event's.</summary>
public interface IBuilding : IGridObject
{
    event Action<BuildingState>? StateChangedEvent;

    /// <summary>A figure that the player can read has changed.</summary>
    event Action<BuildingProperty>? StatsChangedEvent;

    event Action<bool>? HasRoadChangedEvent;

    /// <summary>The scaffolding may go; the building waits for the player's tap.</summary>
    event Action? ConstructionFinishedEvent;

    event Action<IBuilding>? UpgradeStartedEvent;

    /// <summary>Tells whether the upgrade was instant.</summary>
    event Action<bool>? UpgradeFinishedEvent;

    event Action<int>? AccessoryIndexChangedEvent;

    IBuildingProperties BuildingProperties { get; }

    BuildingObtainSource BuildingObtainSource { get; }

    /// <summary>Null unless it is under construction.</summary>
    BuildingUpspeedableProcess? ConstructionUpspeedableProcess { get; }

    /// <summary>In seconds.</summary>
    double ConstructionTimeLeft { get; }

    BuildingState State { get; }

    /// <summary>Whether a road touches it, or it needs none.</summary>
    bool HasRoad { get; }

    /// <summary>What the landmarks around it add to its figures, from 0 to 100.</summary>
    int ClampedBoostPercentage { get; }

    /// <summary>0 for a new building.</summary>
    int CurrentLevel { get; }

    bool CanUpgrade { get; }

    /// <summary>Without any sale.</summary>
    Currency UsualTimedUpgradeCost { get; }

    Currency TimedUpgradeCost { get; }

    Currency TimedUpgradeReward { get; }

    int TimedUpgradeDuration { get; }

    /// <inheritdoc cref="UsualTimedUpgradeCost"/>
    Currency UsualInstantUpgradeCost { get; }

    Currency InstantUpgradeCost { get; }

    Currency InstantUpgradeReward { get; }

    bool IsUpgrading { get; }

    BuildingUpspeedableProcess? UpgradeUpspeedableProcess { get; }

    bool Movable { get; }

    bool CanMoveToWarehouse { get; }

    bool Destructible { get; }

    AccessoryIndexUsage AccessoryIndexUsage { get; }

    /// <summary>Called once it stands on the grid: it goes on with what it was doing.</summary>
    void EnterBuildingState();

    /// <summary>Reads the boost of its area anew.</summary>
    void UpdateBoostPercentage();

    /// <summary>Opens it at once.</summary>
    void FinishConstruction(bool isNewBuilding);

    /// <summary>Whether it may be demolished.</summary>
    bool StartDemolishing(bool instant);

    /// <summary>Called when it was taken out of the warehouse and placed.</summary>
    void BuildFromWarehouse(bool isNewBuilding, int level);

    bool MoveToWarehouse();

    void StartUpgrade(Currency price, bool instant);

    void SetAccessoryIndex(int accessoryIndex);
}

/// <summary>A building that can stand on this kind of island.</summary>
public interface IBuildingOnIsland<in TIsland> : IBuilding, IGridObject<TIsland>;
