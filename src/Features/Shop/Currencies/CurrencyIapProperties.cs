using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>A pack of cash or gold in the shop.</summary>
public sealed class CurrencyIapProperties(IPropertyDictionary group)
{
    /// <summary>The <see cref="KORV2StoreProduct.GameProductName"/> of what is sold.</summary>
    public string Identifier { get; } = group.GetProperty<string>("identifier");

    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    public bool IsNew { get; } = group.GetProperty<bool>("isNew");

    /// <summary>In the order of the shop.</summary>
    public static IReadOnlyList<CurrencyIapProperties> CreateAll(IPropertyDictionary group) =>
        group.GetAllNestedPropertyDictionariesWithType("currencyIap", node => new CurrencyIapProperties(node));
}

/// <summary>All packs of cash and gold.</summary>
public sealed class CurrencyIapsProperties(IPropertyDictionaryRoot root) : IPropertyGroup<CurrencyIapsProperties>
{
    public IReadOnlyList<CurrencyIapProperties> Cash { get; } = CurrencyIapProperties.CreateAll(root.GetPropertyDictionary("cashIaps"));

    public IReadOnlyList<CurrencyIapProperties> Gold { get; } = CurrencyIapProperties.CreateAll(root.GetPropertyDictionary("goldIaps"));

    public static CurrencyIapsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root);
}
