using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The prices of expansion blocks.</summary>
[BalancePropertyClass("expansionCost", IsBaseKey = true)]
[BalanceSortedArrayProperties("costs", AllowEqual = true)]
[BalanceHiddenProperty("costs", ParseType = typeof(IReadOnlyList<long>))]
public sealed class ExpansionCostProperties(IPropertyDictionary node, MultiplierProperties multipliers) : IPropertyGroup<ExpansionCostProperties>
{
    /// <summary>The currency of the regular price. The alternative price is always in gold.</summary>
    [BalanceProperty("costsCurrencyType", RequiredKey = false)]
    public CurrencyType CostsCurrencyType { get; } = node.GetOptionalProperty("costsCurrencyType", CurrencyType.Cash);

    /// <summary>The price of the first block, the second, and so on. All blocks after the end of the list have the last price.</summary>
    public IReadOnlyList<long> Costs { get; } = ReadCosts(node, multipliers);

    [BalanceProperty("minimumPrice")]
    public long MinimumPrice { get; } = node.GetProperty<long>("minimumPrice");

    /// <summary>Whether cash prices are rounded up to three significant digits, the last of which is 0 or 5.</summary>
    [BalanceProperty("applyPriceRounding")]
    public bool ApplyPriceRounding { get; } = node.GetProperty<bool>("applyPriceRounding");

    public static ExpansionCostProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("expansionCost"), properties.MultiplierProperties);

    private static IReadOnlyList<long> ReadCosts(IPropertyDictionary node, MultiplierProperties multipliers)
    {
        var costs = node.GetPropertyList<long>("costs");
        return costs.Count > 0
            ? [.. costs.Select(cost => multipliers.MultiplyProperty(cost, MultiplierType.ExpansionCashCost))]
            : throw new FormatException($"There must be at least one price (property '{node.GetFullKey("costs")}')");
    }
}
