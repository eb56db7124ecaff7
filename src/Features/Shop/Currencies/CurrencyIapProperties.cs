using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of a pack of cash or gold in the shop.</summary>
public sealed class CurrencyIapProperties(IPropertyDictionary group)
{
    /// <summary>The <see cref="KORV2StoreProduct.GameProductName"/> of the store product.</summary>
    public string Identifier { get; } = group.GetProperty<string>("identifier");

    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    public bool IsNew { get; } = group.GetProperty<bool>("isNew");

    /// <summary>Reads the packs in the order in which the shop shows them.</summary>
    public static IReadOnlyList<CurrencyIapProperties> CreateAll(IPropertyDictionary group) =>
        group.GetAllNestedPropertyDictionariesWithType("currencyIap", node => new CurrencyIapProperties(node));
}

/// <summary>Game data of all packs of cash and gold.</summary>
public sealed class CurrencyIapsProperties(IPropertyDictionaryRoot root) : IPropertyGroup<CurrencyIapsProperties>
{
    public IReadOnlyList<CurrencyIapProperties> Cash { get; } = CurrencyIapProperties.CreateAll(root.GetPropertyDictionary("cashIaps"));

    public IReadOnlyList<CurrencyIapProperties> Gold { get; } = CurrencyIapProperties.CreateAll(root.GetPropertyDictionary("goldIaps"));

    public static CurrencyIapsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root);
}
