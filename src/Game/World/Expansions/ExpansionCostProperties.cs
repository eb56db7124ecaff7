using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>What land costs.</summary>
[BalancePropertyClass("expansionCost", IsBaseKey = true)]
[BalanceSortedArrayProperties("costs", AllowEqual = true)]
public sealed class ExpansionCostProperties(IPropertyDictionary node, MultiplierProperties multipliers) : IPropertyGroup<ExpansionCostProperties>
{
    /// <summary>The currency of the regular price; the other price is always in gold.</summary>
    public CurrencyType CostsCurrencyType { get; } = node.GetOptionalProperty("costsCurrencyType", CurrencyType.Cash);

    /// <summary>The price of the first block, the second, and so on. The last one holds for all that follow.</summary>
    public IReadOnlyList<long> Costs { get; } = ReadCosts(node, multipliers);

    public long MinimumPrice { get; } = node.GetProperty<long>("minimumPrice");

    /// <summary>What a price in cash is worth in gold at least: the first that is high enough counts, or the last one.</summary>
    private IReadOnlyList<(double Cash, long Gold)> LeastGold { get; } = node.GetOptionalPropertyList<(double, long)>("leastGold");

    /// <summary>Whether prices get three figures, of which the last is a 0 or a 5.</summary>
    public bool ApplyPriceRounding { get; } = node.GetProperty<bool>("applyPriceRounding");

    public static ExpansionCostProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("expansionCost"), properties.Get<MultiplierProperties>());

    /// <summary>0 where the game data leaves gold to itself.</summary>
    public long GetLeastGold(long cash) => LeastGold.Count == 0 ? 0 : LeastGold.FirstOrDefault(price => price.Cash >= cash, LeastGold[^1]).Gold;

    private static IReadOnlyList<long> ReadCosts(IPropertyDictionary node, MultiplierProperties multipliers)
    {
        var costs = node.GetPropertyList<long>("costs");
        return costs.Count > 0
            ? [.. costs.Select(cost => multipliers.MultiplyProperty(cost, MultiplierType.ExpansionCashCost))]
            : throw new FormatException($"There must be at least one price (property '{node.GetFullKey("costs")}')");
    }
}
