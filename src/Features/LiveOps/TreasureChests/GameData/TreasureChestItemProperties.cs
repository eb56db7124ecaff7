using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Game data of something that a chest can contain: buildings of one rarity, or a currency. A chest has a budget of keys, with which its
/// content is bought.
/// </summary>
public abstract class TreasureChestItemProperties(IPropertyDictionary group)
{
    public string Key { get; } = group.BaseKey;

    public bool IsEnabled { get; } = group.GetProperty<bool>("isEnabled");

    /// <summary>Items are shown in ascending order of this value.</summary>
    public int DisplayPriority { get; } = group.GetProperty<int>("displayPriority");

    /// <summary>The probability that is shown to the player, from 0 to 1.</summary>
    public float VisibleOdds { get; } = group.GetOptionalProperty("visibleOdds", 0f);
}

/// <summary>Buildings of one rarity.</summary>
public sealed class TreasureChestBuildingItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>Number of buildings that a chest always contains, at no cost.</summary>
    public int GuaranteedAmount { get; } = group.GetProperty<int>("guaranteedAmount");

    /// <summary>Number of buildings that are bought with the budget before anything else.</summary>
    public int MinAmount { get; } = group.GetProperty<int>("minAmount");

    /// <summary>The largest number of buildings that are bought with the budget.</summary>
    public int MaxAmount { get; } = group.GetProperty<int>("maxAmount");

    /// <summary>How many levels above the player's level the buildings may be unlocked; 0 for no limit.</summary>
    public int MaxBuildingUnlockLevelOffset { get; } = group.GetProperty<int>("maxBuildingUnlockLevelOffset");

    public decimal SilverKeyToGoldKeyConversionRate { get; } = group.GetProperty<decimal>("silverKeyToGoldKeyConversionRate");

    public decimal GoldKeyToSilverKeyConversionRate { get; } = group.GetProperty<decimal>("goldKeyToSilverKeyConversionRate");
}

/// <summary>An amount of a currency.</summary>
public sealed class TreasureChestCurrencyItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>The amount that a chest always contains, at no cost.</summary>
    public long GuaranteedAmount { get; } = group.GetProperty<long>("guaranteedAmount");

    /// <summary>The largest amount that is bought with the budget; 0 for no limit.</summary>
    public long MaxAmount { get; } = group.GetProperty<long>("maxAmount");

    /// <summary>The amount that one key of the budget buys; 0 if it can't be bought.</summary>
    public decimal ConversionRate { get; } = group.GetProperty<decimal>("conversionRate");

    /// <summary>Whether the rest of the budget may be converted into this currency at the end.</summary>
    public bool IsFallbackCurrency { get; } = group.GetProperty<bool>("isFallbackCurrency");
}

/// <summary>One unit of a currency, with a certain probability.</summary>
public sealed class TreasureChestChanceItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>The probability, from 0 to 1.</summary>
    public float Chance { get; } = group.GetProperty<float>("chance");

    /// <summary>The number of keys that this takes from the budget.</summary>
    public long Cost { get; } = group.GetProperty<long>("cost");
}
