using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>When players who keep waiting for cranes are offered some for good.</summary>
[BalancePropertyClass("craneOfferManager", IsBaseKey = true)]
public sealed class CraneOfferManagerProperties(IPropertyDictionary group) : IPropertyGroup<CraneOfferManagerProperties>
{
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    /// <summary>How often the player must have refused to hire a crane.</summary>
    public int RequiredCloseHireCraneCount { get; } = group.GetProperty<int>("requiredCloseHireCraneCount");

    /// <summary>After that many offers one more comes, and then no other.</summary>
    public int MaxShowCount { get; } = group.GetProperty<int>("maxShowCount");

    /// <summary>The names of the offers, each of which comes once.</summary>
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

    public double DurationSeconds { get; } = group.GetProperty<double>("durationSeconds");
}

/// <summary>A crane from the store.</summary>
[BalancePropertyClass("craneOfferIAP")]
[BalanceMinimumProperties(1, "durationSeconds")]
public sealed class CraneOfferIAPProperties(IPropertyDictionary group) : CraneOfferBaseProperties(group)
{
    /// <summary>By which name the store knows it.</summary>
    public string IAP { get; } = group.GetProperty<string>("iap");
}

/// <summary>Cranes for a price.</summary>
[BalancePropertyClass("craneOfferCurrency")]
[BalanceCurrencyProperties("price", Minimum = 1)]
[BalanceMinimumProperties(1, "durationSeconds", "cranes")]
public sealed class CraneOfferCurrencyProperties(IPropertyDictionary group) : CraneOfferBaseProperties(group)
{
    public int Cranes { get; } = group.GetProperty<int>("cranes");

    public Currency Price { get; } = group.GetProperty<Currency>("price");
}
