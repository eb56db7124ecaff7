using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The game data of a level.</summary>
[BalancePropertyClass("xpLevel")]
public sealed class XPLevelProperties(IPropertyDictionary group, MultiplierProperties multipliers, BuildingPropertiesList buildings)
{
    [BalanceProperty("level")]
    public int Level { get; } = group.GetProperty<int>("level");

    /// <summary>The total experience at which the player reaches the level.</summary>
    [BalanceProperty("xpNeeded")]
    public long XpNeeded { get; } = group.GetProperty<long>("xpNeeded");

    [BalanceProperty("reward")]
    public Currencies Reward { get; } =
        multipliers.MultiplyProperty(group.GetProperty<Currencies>("reward"), CurrencyType.Cash, MultiplierType.LevelUpCashReward);

    /// <summary>The buildings that the shop sells from this level on, or of which it sells more copies.</summary>
    public IReadOnlyList<BuildingProperties> Buildings => field ??=
        buildings.GetBuildings(BuildingAvailability.Shop, BuildingType.AllBuildings, building => building.UnlockLevels.Contains(Level));
}
