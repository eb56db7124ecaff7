using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Something that can be in a chest: a kind of building, or a currency.</summary>
public abstract class TreasureChestItemProperties(IPropertyDictionary group)
{
    public string Key { get; } = group.BaseKey;

    public bool IsEnabled { get; } = group.GetProperty<bool>("isEnabled");

    /// <summary>What is shown first has the smallest.</summary>
    public int DisplayPriority { get; } = group.GetProperty<int>("displayPriority");

    /// <summary>How likely it is in a chest, from 0 to 1, as players are told.</summary>
    public float VisibleOdds { get; } = group.GetOptionalProperty("visibleOdds", 0f);
}

/// <summary>Buildings of one rarity.</summary>
public sealed class TreasureChestBuildingItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>So many are always in it, for no keys.</summary>
    public int GuaranteedAmount { get; } = group.GetProperty<int>("guaranteedAmount");

    /// <summary>So many are paid with the chest's keys before anything else.</summary>
    public int MinAmount { get; } = group.GetProperty<int>("minAmount");

    /// <summary>Not more are paid with its keys.</summary>
    public int MaxAmount { get; } = group.GetProperty<int>("maxAmount");

    /// <summary>How many levels ahead of the player they may be; 0 for any.</summary>
    public int MaxBuildingUnlockLevelOffset { get; } = group.GetProperty<int>("maxBuildingUnlockLevelOffset");

    public decimal SilverKeyToGoldKeyConversionRate { get; } = group.GetProperty<decimal>("silverKeyToGoldKeyConversionRate");

    public decimal GoldKeyToSilverKeyConversionRate { get; } = group.GetProperty<decimal>("goldKeyToSilverKeyConversionRate");
}

/// <summary>Some of a currency.</summary>
public sealed class TreasureChestCurrencyItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>So much is always in it, for no keys.</summary>
    public long GuaranteedAmount { get; } = group.GetProperty<long>("guaranteedAmount");

    /// <summary>The most that is paid with the chest's keys; 0 for any amount.</summary>
    public long MaxAmount { get; } = group.GetProperty<long>("maxAmount");

    /// <summary>How much one key buys; 0 for nothing.</summary>
    public decimal ConversionRate { get; } = group.GetProperty<decimal>("conversionRate");

    /// <summary>Whether the chest may end by giving this for the keys that are left.</summary>
    public bool IsFallbackCurrency { get; } = group.GetProperty<bool>("isFallbackCurrency");
}

/// <summary>One of a currency, with luck.</summary>
public sealed class TreasureChestChanceItemProperties(IPropertyDictionary group) : TreasureChestItemProperties(group)
{
    /// <summary>From 0 to 1.</summary>
    public float Chance { get; } = group.GetProperty<float>("chance");

    /// <summary>The keys that it takes from what else could be in the chest.</summary>
    public long Cost { get; } = group.GetProperty<long>("cost");
}
