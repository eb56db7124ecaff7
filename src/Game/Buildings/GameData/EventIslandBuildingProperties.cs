using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building on an event island. It gives no experience, and upgrades cost the currency of the event.</summary>
[BalanceEquallySizedProperties("upgradeCosts", "upgradeInstantGold")]
[BalancePairedProperties("upgradeCosts", "upgradeInstantGold")]
[BalanceSortedArrayProperties("upgradeCosts", AllowEqual = true)]
[BalanceSortedArrayProperties("upgradeInstantGold", AllowEqual = true)]
[BalanceSortedArrayProperties("upgradeDurationSeconds", AllowEqual = true)]
[BalanceHiddenProperty("upgradeCostsCurrencyType", RequiredKey = false, ParseType = typeof(CurrencyType))]
[BalanceHiddenProperty("upgradeCosts", RequiredKey = false, ParseType = typeof(IReadOnlyList<long>))]
public abstract class EventIslandBuildingProperties(IPropertyDictionary node) : BaseBuildingProperties(node)
{
    public override Currency BaseConstructionCost => Currency.Invalid;

    [BalanceProperty("constructionDurationSeconds")]
    public override int ConstructionDurationSeconds { get; } = node.GetProperty<int>("constructionDurationSeconds");

    public override Currency ConstructionReward => Currency.Invalid;

    public override int GoldCostAtMax => 0;

    public override IReadOnlyList<Currency> TimedUpgradeCosts { get; } = ReadUpgradeCosts(node);

    public override IReadOnlyList<Currency> TimedUpgradeRewards => [];

    [BalanceProperty("upgradeDurationSeconds", RequiredKey = false)]
    public override IReadOnlyList<int> TimedUpgradeDurationsSeconds { get; } = node.GetOptionalPropertyList<int>("upgradeDurationSeconds");

    [BalanceProperty("upgradeInstantGold", RequiredKey = false, ParseType = typeof(IReadOnlyList<long>))]
    public override IReadOnlyList<Currency> InstantUpgradeCosts { get; } =
        [.. node.GetOptionalPropertyList<long>("upgradeInstantGold").Select(Currency.GoldCurrency)];

    public override IReadOnlyList<Currency> InstantUpgradeRewards => [];

    public override bool AwardsConstructionXp(BuildingObtainSource source) => false;

    private static IReadOnlyList<Currency> ReadUpgradeCosts(IPropertyDictionary node)
    {
        var type = node.GetOptionalProperty("upgradeCostsCurrencyType", CurrencyType.Cash);
        return [.. node.GetOptionalPropertyList<long>("upgradeCosts").Select(amount => new Currency(type, amount))];
    }
}
