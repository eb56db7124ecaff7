using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The part of the game data that buildings on the main islands and on event islands have in common.</summary>
public abstract class BaseBuildingProperties(IPropertyDictionary node) : GridTileProperties(node), IBuildingProperties
{
    [BalanceProperty("stringReference")]
    public ILocalizedString LocalizedName { get; } = node.GetProperty<ILocalizedString>("stringReference");

    public abstract BuildingType BuildingType { get; }

    [BalanceProperty("rarity")]
    public BuildingRarity BuildingRarity { get; } = node.GetProperty<BuildingRarity>("rarity");

    [BalanceProperty("constructionCranes", RequiredKey = false)]
    public int ConstructionCranes { get; } = node.GetOptionalProperty("constructionCranes", 1);

    public abstract Currency BaseConstructionCost { get; }

    [BalanceProperty("constructionInstantGold", RequiredKey = false)]
    public long ConstructionInstantGoldCost { get; } = node.GetOptionalProperty("constructionInstantGold", 0L);

    public abstract int ConstructionDurationSeconds { get; }

    public abstract Currency ConstructionReward { get; }

    [BalanceProperty("demolishDurationSeconds")]
    public int DemolishDurationSeconds { get; } = node.GetProperty<int>("demolishDurationSeconds");

    /// <summary>Always false for buildings on water.</summary>
    [BalanceProperty("checkForRoad", RequiredKey = false)]
    public bool CheckForRoad { get => field && SurfaceType.AnyTypeOfLand.Contains(SurfaceType); } =
        node.GetOptionalProperty("checkForRoad", true);

    [BalanceProperty("movable", RequiredKey = false)]
    public bool Movable { get; } = node.GetOptionalProperty("movable", true);

    [BalanceProperty("destructible", RequiredKey = false)]
    public bool Destructible { get; } = node.GetOptionalProperty("destructible", true);

    public int MaximumLevel => TimedUpgradeCosts.Count;

    public abstract IReadOnlyList<Currency> TimedUpgradeCosts { get; }

    public abstract IReadOnlyList<Currency> TimedUpgradeRewards { get; }

    public abstract IReadOnlyList<int> TimedUpgradeDurationsSeconds { get; }

    [BalanceProperty("upgradeCranes", RequiredKey = false)]
    public int TimedUpgradeCranes { get; } = node.GetOptionalProperty("upgradeCranes", 1);

    public abstract IReadOnlyList<Currency> InstantUpgradeCosts { get; }

    public abstract IReadOnlyList<Currency> InstantUpgradeRewards { get; }

    public abstract int GoldCostAtMax { get; }

    public abstract bool AwardsConstructionXp(BuildingObtainSource source);
}
