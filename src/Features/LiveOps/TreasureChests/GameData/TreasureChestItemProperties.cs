using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The probability that the player is told for an item.</summary>
/// <param name="Key">The key of the item.</param>
/// <param name="Odds">From 0 to 1, which is certain.</param>
public sealed record TreasureChestOdds(string Key, float Odds);

/// <summary>
/// Game data of something that a chest can contain: buildings of one rarity, or a currency. A chest has a budget of keys, with which its
/// content is bought.
/// </summary>
public abstract class TreasureChestItemProperties(IPropertyDictionary group)
{
    public string Key { get; } = group.BaseKey;

    [BalanceProperty("isEnabled")]
    public bool IsEnabled { get; } = group.GetProperty<bool>("isEnabled");

    /// <summary>Items are shown in ascending order of this value.</summary>
    [BalanceProperty("displayPriority")]
    public int DisplayPriority { get; } = group.GetProperty<int>("displayPriority");

    [BalanceProperty("visibleOdds", RequiredKey = false, ParseType = typeof(float))]
    public TreasureChestOdds VisibleOdds { get; } = new(group.BaseKey, group.GetOptionalProperty("visibleOdds", 0f));
}

/// <summary>Buildings of one rarity.</summary>
[BalancePropertyClass("treasureChestBuildingItem")]
public sealed class TreasureChestBuildingItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>Number of buildings that a chest always contains, at no cost.</summary>
    [BalanceProperty("guaranteedAmount")]
    public int GuaranteedAmount { get; } = group.GetProperty<int>("guaranteedAmount");

    /// <summary>Number of buildings that are bought with the budget before anything else.</summary>
    [BalanceProperty("minAmount")]
    public int MinAmount { get; } = group.GetProperty<int>("minAmount");

    /// <summary>The largest number of buildings that are bought with the budget.</summary>
    [BalanceProperty("maxAmount")]
    public int MaxAmount { get; } = group.GetProperty<int>("maxAmount");

    /// <summary>How many levels above the player's level the buildings may be unlocked; 0 for no limit.</summary>
    [BalanceProperty("maxBuildingUnlockLevelOffset")]
    public int MaxBuildingUnlockLevelOffset { get; } = group.GetProperty<int>("maxBuildingUnlockLevelOffset");

    [BalanceProperty("silverKeyToGoldKeyConversionRate")]
    public decimal SilverKeyToGoldKeyConversionRate { get; } = group.GetProperty<decimal>("silverKeyToGoldKeyConversionRate");

    [BalanceProperty("goldKeyToSilverKeyConversionRate")]
    public decimal GoldKeyToSilverKeyConversionRate { get; } = group.GetProperty<decimal>("goldKeyToSilverKeyConversionRate");
}

/// <summary>An amount of a currency.</summary>
[BalancePropertyClass("treasureChestCurrencyItem")]
public sealed class TreasureChestCurrencyItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>The amount that a chest always contains, at no cost.</summary>
    [BalanceProperty("guaranteedAmount")]
    public long GuaranteedAmount { get; } = group.GetProperty<long>("guaranteedAmount");

    /// <summary>The largest amount that is bought with the budget; 0 for no limit.</summary>
    [BalanceProperty("maxAmount")]
    public long MaxAmount { get; } = group.GetProperty<long>("maxAmount");

    /// <summary>The amount that one key of the budget buys; 0 if it can't be bought.</summary>
    [BalanceProperty("conversionRate")]
    public decimal ConversionRate { get; } = group.GetProperty<decimal>("conversionRate");

    /// <summary>Whether the rest of the budget may be converted into this currency at the end.</summary>
    [BalanceProperty("isFallbackCurrency")]
    public bool IsFallbackCurrency { get; } = group.GetProperty<bool>("isFallbackCurrency");
}

/// <summary>One unit of a currency, with a certain probability.</summary>
[BalancePropertyClass("treasureChestChanceItem")]
public sealed class TreasureChestChanceItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>The probability, from 0 to 1.</summary>
    [BalanceProperty("chance")]
    public float Chance { get; } = group.GetProperty<float>("chance");

    /// <summary>The number of keys that this takes from the budget.</summary>
    [BalanceProperty("cost")]
    public long Cost { get; } = group.GetProperty<long>("cost");
}
