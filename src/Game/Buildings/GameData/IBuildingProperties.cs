using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building on the main islands or on an event island.</summary>
public interface IBuildingProperties : IGridTileProperties
{
    ILocalizedString LocalizedName { get; }

    BuildingType BuildingType { get; }

    BuildingRarity BuildingRarity { get; }

    /// <summary>The number of cranes that its construction occupies.</summary>
    int ConstructionCranes { get; }

    /// <summary>The price of the first copy, or the invalid currency if the building isn't for sale.</summary>
    Currency BaseConstructionCost { get; }

    /// <summary>The minimum price in gold for a copy that needs no construction time.</summary>
    long ConstructionInstantGoldCost { get; }

    int ConstructionDurationSeconds { get; }

    /// <summary>Experience for opening the finished building.</summary>
    Currency ConstructionReward { get; }

    bool AwardsConstructionXp(BuildingObtainSource source);

    int DemolishDurationSeconds { get; }

    /// <summary>Whether the building only works beside a road.</summary>
    bool CheckForRoad { get; }

    bool Movable { get; }

    bool Destructible { get; }

    /// <summary>The number of possible upgrades.</summary>
    int MaximumLevel { get; }

    /// <summary>Has one element for each upgrade, as do the following lists.</summary>
    IReadOnlyList<Currency> TimedUpgradeCosts { get; }

    IReadOnlyList<Currency> TimedUpgradeRewards { get; }

    IReadOnlyList<int> TimedUpgradeDurationsSeconds { get; }

    int TimedUpgradeCranes { get; }

    IReadOnlyList<Currency> InstantUpgradeCosts { get; }

    IReadOnlyList<Currency> InstantUpgradeRewards { get; }

    /// <summary>
    /// The price in gold of a copy beyond those that the player can buy for cash. Also the gold price of the whole cash price, for players who
    /// lack some of the cash.
    /// </summary>
    int GoldCostAtMax { get; }
}
