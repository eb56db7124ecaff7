using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of the offers of permanent cranes.</summary>
[BalancePropertyClass("craneOfferManager", IsBaseKey = true)]
public sealed class CraneOfferManagerProperties(IPropertyDictionary group) : IPropertyGroup<CraneOfferManagerProperties>
{
    [BalanceProperty("enabled")]
    public PersistentProperty<bool> Enabled { get; } = group.GetPersistentProperty<bool>("enabled");

    /// <summary>How often the player must decline to hire a crane before an offer begins.</summary>
    [BalanceProperty("requiredCloseHireCraneCount")]
    public int RequiredCloseHireCraneCount { get; } = group.GetProperty<int>("requiredCloseHireCraneCount");

    /// <summary>When more offers than this have begun, no other follows.</summary>
    [BalanceProperty("maxShowCount")]
    public int MaxShowCount { get; } = group.GetProperty<int>("maxShowCount");

    /// <summary>Keys of the offers in the order in which they come. Each comes once.</summary>
    [BalancePropertyReference("offerOrder")]
    public IReadOnlyList<string> OfferOrder { get; } = group.GetPropertyList<string>("offerOrder");

    public IReadOnlyList<CraneOfferBaseProperties> Offers { get; } =
    [
        .. group.GetAllNestedPropertyDictionariesWithType("craneOfferIAP", node => new CraneOfferIAPProperties(node)),
        .. group.GetAllNestedPropertyDictionariesWithType("craneOfferCurrency", node => new CraneOfferCurrencyProperties(node)),
    ];

    public static CraneOfferManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("craneOfferManager"));
}

public abstract class CraneOfferBaseProperties(IPropertyDictionary group)
{
    public string BaseKey => group.BaseKey;

    [BalanceProperty("durationSeconds")]
    public double DurationSeconds { get; } = group.GetProperty<double>("durationSeconds");
}

/// <summary>Game data of an offer of a store product.</summary>
[BalancePropertyClass("craneOfferIAP")]
public sealed class CraneOfferIAPProperties(IPropertyDictionary group) : CraneOfferBaseProperties(group)
{
    /// <summary>Name of the store product.</summary>
    [BalanceProperty("iap")]
    public string IAP { get; } = group.GetProperty<string>("iap");
}

/// <summary>Game data of an offer of cranes that cost a currency.</summary>
[BalancePropertyClass("craneOfferCurrency")]
public sealed class CraneOfferCurrencyProperties(IPropertyDictionary group) : CraneOfferBaseProperties(group)
{
    [BalanceProperty("cranes")]
    public int Cranes { get; } = group.GetProperty<int>("cranes");

    [BalanceProperty("price")]
    public Currency Price { get; } = group.GetProperty<Currency>("price");
}
