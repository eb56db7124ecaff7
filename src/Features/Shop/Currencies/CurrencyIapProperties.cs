using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of a pack of cash or gold in the shop.</summary>
[BalancePropertyClass("currencyIap")]
public sealed class CurrencyIapProperties(IPropertyDictionary group)
{
    /// <summary>The <see cref="KORV2StoreProduct.GameProductName"/> of the store product.</summary>
    [BalanceProperty("identifier")]
    public string Identifier { get; } = group.GetProperty<string>("identifier");

    [BalanceProperty("enabled")]
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    [BalanceProperty("isNew")]
    public bool IsNew { get; } = group.GetProperty<bool>("isNew");

    /// <summary>Reads the packs in the order in which the shop shows them.</summary>
    public static IReadOnlyList<CurrencyIapProperties> CreateAll(IPropertyDictionary group) =>
        group.GetAllNestedPropertyDictionariesWithType("currencyIap", node => new CurrencyIapProperties(node));
}

/// <summary>Game data of all packs of cash and gold.</summary>
[BalancePropertyClass("cashIaps", IsBaseKey = true)]
[BalancePropertyClass("goldIaps", IsBaseKey = true)]
public sealed class CurrencyIapsProperties(IPropertyDictionaryRoot root) : IPropertyGroup<CurrencyIapsProperties>
{
    public IReadOnlyList<CurrencyIapProperties> Cash { get; } = CurrencyIapProperties.CreateAll(root.GetPropertyDictionary("cashIaps"));

    public IReadOnlyList<CurrencyIapProperties> Gold { get; } = CurrencyIapProperties.CreateAll(root.GetPropertyDictionary("goldIaps"));

    public static CurrencyIapsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root);
}
