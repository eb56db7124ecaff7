using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>How to get a crane when none is free.</summary>
[BalancePropertyClass("cranes", IsBaseKey = true)]
[BalanceCurrencyProperties("hireCost", Minimum = 1)]
public sealed class CranesProperties(IPropertyDictionary group) : IPropertyGroup<CranesProperties>
{
    /// <summary>The price of a crane for one build.</summary>
    public Currency HireCost { get; } = group.GetProperty<Currency>("hireCost");

    /// <summary>The shop's product that brings a crane for good.</summary>
    public string BuyIapGameProductName { get; } = group.GetProperty<string>("buyIapGameProductName");

    public static CranesProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("cranes"));
}
