using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data about getting more cranes when none is free.</summary>
[BalancePropertyClass("cranes", IsBaseKey = true)]
public sealed class CranesProperties(IPropertyDictionary group) : IPropertyGroup<CranesProperties>
{
    /// <summary>The price for hiring a crane for one construction.</summary>
    [BalanceProperty("hireCost")]
    public Currency HireCost { get; } = group.GetProperty<Currency>("hireCost");

    /// <summary>Name of the store product that contains a permanent crane.</summary>
    [BalanceProperty("buyIapGameProductName")]
    public string BuyIapGameProductName { get; } = group.GetProperty<string>("buyIapGameProductName");

    public static CranesProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("cranes"));
}
