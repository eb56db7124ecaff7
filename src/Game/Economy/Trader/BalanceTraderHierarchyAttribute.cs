using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>Checks that there is a conversion rate from each currency of the trader to the next one.</summary>
public sealed class BalanceTraderHierarchyAttribute : BalanceRuleAttribute
{
    private const string HierarchyKey = "currencyHierarchy";

    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var hierarchy = group.GetOptionalPropertyList<CurrencyType>(HierarchyKey);
        if (hierarchy.Count < 2)
            yield return (HierarchyKey, "needs at least two currencies");
        foreach (var currency in hierarchy.SkipLast(1).Select(type => type.ToCurrencyString()))
        {
            if (group.Groups.FirstOrDefault(known => known.BaseKey == currency)?.GetOptionalProperty("conversionMultiplier", 0m) is not > 0)
                yield return (HierarchyKey, $"{currency} has no conversionMultiplier above 0");
        }
    }
}
