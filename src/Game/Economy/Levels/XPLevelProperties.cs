using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>One level of the player.</summary>
[BalancePropertyClass("xpLevel")]
[BalanceCurrencyProperties("reward", Minimum = 1)]
public sealed class XPLevelProperties(IPropertyDictionary group, MultiplierProperties multipliers, BuildingPropertiesList buildings)
{
    public int Level { get; } = group.GetProperty<int>("level");

    /// <summary>The experience at which the level is reached, counted from the start of the game.</summary>
    public long XpNeeded { get; } = group.GetProperty<long>("xpNeeded");

    public Currencies Reward { get; } =
        multipliers.MultiplyProperty(group.GetProperty<Currencies>("reward"), CurrencyType.Cash, MultiplierType.LevelUpCashReward);

    /// <summary>What the shop sells from this level on, or sells more of.</summary>
    public IReadOnlyList<BuildingProperties> Buildings => field ??=
        buildings.GetBuildings(BuildingAvailability.Shop, BuildingType.AllBuildings, building => building.UnlockLevels.Contains(Level));
}
