using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Applies the balance multipliers of one type of building to its prices and durations.</summary>
/// <param name="first">The first of the ten multipliers of the type. All types list them in the same order.</param>
public readonly struct BuildingPropertyMultipliers(MultiplierProperties multipliers, MultiplierType first)
{
    public MultiplierType TimedConstructionCostCash => first;

    public MultiplierType TimedConstructionCostGold => first + 1;

    public MultiplierType TimedConstructionCostSilverKeys => first + 2;

    public MultiplierType TimedConstructionCostGoldKeys => first + 3;

    public MultiplierType TimedConstructionDuration => first + 4;

    public MultiplierType TimedUpgradeCost => first + 5;

    public MultiplierType TimedUpgradeReward => first + 6;

    public MultiplierType TimedUpgradeDuration => first + 7;

    public MultiplierType InstantUpgradeCost => first + 8;

    public MultiplierType InstantUpgradeReward => first + 9;

    /// <summary>Scales only cash and gold.</summary>
    public Currency ConstructionCost(Currency cost) =>
        multipliers.MultiplyProperty(cost, TimedConstructionCostCash, TimedConstructionCostGold);

    public Currency ConstructionSilverKeys(long amount) => Scale(CurrencyType.SilverKey, amount, TimedConstructionCostSilverKeys);

    public Currency ConstructionGoldKeys(long amount) => Scale(CurrencyType.GoldKey, amount, TimedConstructionCostGoldKeys);

    public int ConstructionDuration(int seconds) => multipliers.MultiplyProperty(seconds, TimedConstructionDuration);

    public Currency UpgradeCash(long amount) => Scale(CurrencyType.Cash, amount, TimedUpgradeCost);

    public Currency UpgradeSilverKeys(long amount) => Scale(CurrencyType.SilverKey, amount, TimedUpgradeReward);

    public int UpgradeDuration(int seconds) => multipliers.MultiplyProperty(seconds, TimedUpgradeDuration);

    public Currency UpgradeGold(long amount) => Scale(CurrencyType.Gold, amount, InstantUpgradeCost);

    public Currency UpgradeGoldKeys(long amount) => Scale(CurrencyType.GoldKey, amount, InstantUpgradeReward);

    private Currency Scale(CurrencyType type, long amount, MultiplierType multiplier) =>
        multipliers.MultiplyProperty(new Currency(type, amount), multiplier);
}
