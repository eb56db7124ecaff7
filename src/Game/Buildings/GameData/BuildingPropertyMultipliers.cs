using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Applies the balance multipliers of one type of building to its prices and durations.</summary>
/// <param name="first">The first of the ten multipliers of the type. All types list them in the same order.</param>
public readonly struct BuildingPropertyMultipliers(MultiplierProperties multipliers, MultiplierType first)
{
    /// <summary>Scales only cash and gold.</summary>
    public Currency ConstructionCost(Currency cost) => multipliers.MultiplyProperty(cost, first, first + 1);

    public Currency ConstructionSilverKeys(long amount) => Scale(CurrencyType.SilverKey, amount, 2);

    public Currency ConstructionGoldKeys(long amount) => Scale(CurrencyType.GoldKey, amount, 3);

    public int ConstructionDuration(int seconds) => multipliers.MultiplyProperty(seconds, first + 4);

    public Currency UpgradeCash(long amount) => Scale(CurrencyType.Cash, amount, 5);

    public Currency UpgradeSilverKeys(long amount) => Scale(CurrencyType.SilverKey, amount, 6);

    public int UpgradeDuration(int seconds) => multipliers.MultiplyProperty(seconds, first + 7);

    public Currency UpgradeGold(long amount) => Scale(CurrencyType.Gold, amount, 8);

    public Currency UpgradeGoldKeys(long amount) => Scale(CurrencyType.GoldKey, amount, 9);

    private Currency Scale(CurrencyType type, long amount, int position) =>
        multipliers.MultiplyProperty(new Currency(type, amount), first + position);
}
