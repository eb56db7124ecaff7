using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building on the main islands. Each kind of building has a class of its own.</summary>
[BalanceEquallySizedProperties("upgradeCash", "upgradeDurationSeconds", "rewardSilverKeys", "upgradeInstantGold", "rewardGoldKeys")]
[BalancePairedProperties("upgradeCash", "upgradeInstantGold", "rewardSilverKeys", "rewardGoldKeys")]
[BalanceSortedArrayProperties("upgradeCash", AllowEqual = true)]
[BalanceSortedArrayProperties("upgradeDurationSeconds", AllowEqual = true)]
[BalanceSortedArrayProperties("rewardSilverKeys", AllowEqual = true)]
[BalanceSortedArrayProperties("upgradeInstantGold", AllowEqual = true)]
[BalanceSortedArrayProperties("rewardGoldKeys", AllowEqual = true)]
[BalanceSortedArrayProperties("unlocks")]
public abstract class BuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, BuildingPropertyMultipliers multipliers)
    : BaseBuildingProperties(node)
{
    [BalanceProperty("availability", RequiredKey = false)]
    public BuildingAvailability Availability { get; } = node.GetOptionalProperty("availability", BuildingAvailability.Nowhere);

    /// <summary>The levels of the player at which one more copy can be bought for cash.</summary>
    [BalanceProperty("unlocks", RequiredKey = false)]
    public IReadOnlyList<int> UnlockLevels { get; } = node.GetOptionalPropertyList<int>("unlocks");

    [BalanceProperty("constructionCost", RequiredKey = false)]
    public override Currency BaseConstructionCost { get; } =
        multipliers.ConstructionCost(node.GetOptionalProperty("constructionCost", Currency.Invalid));

    [BalanceProperty("goldCostAtMax", RequiredKey = false)]
    public override int GoldCostAtMax { get; } = node.GetOptionalProperty("goldCostAtMax", 0);

    /// <summary>By how much gold each copy bought for gold raises the price of the next one.</summary>
    [BalanceProperty("goldCostIncrement", RequiredKey = false)]
    public long GoldCostIncrement { get; } = node.GetOptionalProperty("goldCostIncrement", 0L);

    /// <summary>The maximum by which the price can rise.</summary>
    [BalanceProperty("goldCostMaxIncrementValue", RequiredKey = false)]
    public long GoldCostMaxIncrementValue { get; } = node.GetOptionalProperty("goldCostMaxIncrementValue", long.MaxValue);

    [BalanceProperty("constructionCostKeysSilver", RequiredKey = false, ParseType = typeof(long))]
    public Currency SilverKeysConstructionCost { get; } =
        multipliers.ConstructionSilverKeys(node.GetOptionalProperty("constructionCostKeysSilver", 0L));

    [BalanceProperty("constructionCostKeysGold", RequiredKey = false, ParseType = typeof(long))]
    public Currency GoldKeysConstructionCost { get; } =
        multipliers.ConstructionGoldKeys(node.GetOptionalProperty("constructionCostKeysGold", 0L));

    [BalanceProperty("constructionDurationSeconds")]
    public override int ConstructionDurationSeconds { get; } =
        multipliers.ConstructionDuration(node.GetProperty<int>("constructionDurationSeconds"));

    [BalanceProperty("constructionXP", RequiredKey = false, ParseType = typeof(long))]
    public override Currency ConstructionReward { get; } = Currency.XPCurrency(node.GetOptionalProperty("constructionXP", 0L));

    [BalanceProperty("upgradeCash", RequiredKey = false, ParseType = typeof(IReadOnlyList<long>))]
    public override IReadOnlyList<Currency> TimedUpgradeCosts { get; } =
        [.. node.GetOptionalPropertyList<long>("upgradeCash").Select(multipliers.UpgradeCash)];

    [BalanceProperty("rewardSilverKeys", RequiredKey = false, ParseType = typeof(IReadOnlyList<long>))]
    public override IReadOnlyList<Currency> TimedUpgradeRewards { get; } =
        [.. node.GetOptionalPropertyList<long>("rewardSilverKeys").Select(multipliers.UpgradeSilverKeys)];

    [BalanceProperty("upgradeDurationSeconds", RequiredKey = false)]
    public override IReadOnlyList<int> TimedUpgradeDurationsSeconds { get; } =
        [.. node.GetOptionalPropertyList<int>("upgradeDurationSeconds").Select(multipliers.UpgradeDuration)];

    [BalanceProperty("upgradeInstantGold", RequiredKey = false, ParseType = typeof(IReadOnlyList<long>))]
    public override IReadOnlyList<Currency> InstantUpgradeCosts { get; } =
        [.. node.GetOptionalPropertyList<long>("upgradeInstantGold").Select(multipliers.UpgradeGold)];

    [BalanceProperty("rewardGoldKeys", RequiredKey = false, ParseType = typeof(IReadOnlyList<long>))]
    public override IReadOnlyList<Currency> InstantUpgradeRewards { get; } =
        [.. node.GetOptionalPropertyList<long>("rewardGoldKeys").Select(multipliers.UpgradeGoldKeys)];

    public bool IsUnlocked(int level) => UnlockLevels.Count == 0 || level >= UnlockLevels[0];

    /// <summary>The next level at which the building or another copy is unlocked, or <see cref="int.MaxValue"/> if there is none.</summary>
    public int GetNextUnlockLevel(int level)
    {
        foreach (var unlockLevel in UnlockLevels)
        {
            if (unlockLevel > level)
                return unlockLevel;
        }
        return int.MaxValue;
    }

    public BuildingObtainSource GetShopObtainSource() =>
        BaseConstructionCost.IsMatchingName(CurrencyType.Cash) ? BuildingObtainSource.ShopCash : BuildingObtainSource.ShopGold;

    public Currency GetKeyDealCost() => BuildingRarity is BuildingRarity.Common ? SilverKeysConstructionCost : GoldKeysConstructionCost;

    public override bool AwardsConstructionXp(BuildingObtainSource source) => ConstructionReward.Value > 0 && xpSources.AwardsXp(source);
}
