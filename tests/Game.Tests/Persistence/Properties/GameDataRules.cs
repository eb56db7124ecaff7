using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

/// <summary>A rule that the game data must follow.</summary>
internal abstract class GameDataRule
{
    /// <summary>The keys that break the rule, each with a description of the problem.</summary>
    public abstract IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group);
}

/// <summary>The numbers must be at least the minimum. Without keys, the rule applies to all values of the group.</summary>
internal sealed class MinimumRule(double minimum, params string[] keys) : GameDataRule
{
    public double Maximum { get; init; } = double.MaxValue;

    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        foreach (var key in keys is [] ? group.Keys : keys)
        {
            var value = group.GetOptionalProperty(key, minimum);
            if (value < minimum)
                yield return (key, $"must be at least {minimum}");
            if (value > Maximum)
                yield return (key, $"must be at most {Maximum}");
        }
    }
}

/// <summary>The amounts of currencies, or lists of them, must be at least the minimum.</summary>
internal sealed class CurrencyRule(params string[] keys) : GameDataRule
{
    /// <summary>The smallest valid amount.</summary>
    public long Minimum { get; init; }

    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        foreach (var key in keys)
        {
            foreach (var currency in Currencies.ParsePairs(group.GetOptionalProperty(key, "").Replace('|', ',')))
            {
                if (currency.Value < Minimum)
                    yield return (key, $"must be at least {Minimum}: {currency}");
            }
        }
    }
}

/// <summary>The lists must not be empty, because the game picks random elements from them.</summary>
internal sealed class FilledListRule(params string[] keys) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        keys.Where(key => group.GetOptionalPropertyList<string>(key).Count == 0).Select(key => (key, "is empty"));
}

/// <summary>The value must be exactly this one, because the code depends on it.</summary>
internal sealed class FixedRule(string key, string value) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        group.GetOptionalProperty(key, value) is var actual && actual != value ? [(key, $"must be {value}, but is {actual}")] : [];
}

/// <summary>The two numbers are minimum and maximum of a range.</summary>
internal sealed class RangeRule(string minimumKey, string maximumKey) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        group.GetOptionalProperty(maximumKey, double.MaxValue) < group.GetOptionalProperty(minimumKey, double.MinValue)
            ? [(maximumKey, $"must not be smaller than {minimumKey}")]
            : [];
}

/// <summary>Checks that the given lists have one element for the new building and one for each of its upgrades.</summary>
internal sealed class PerLevelRule(params string[] keys) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var levels = group.GetOptionalPropertyList<string>("upgradeCash").Count + 1;
        return keys.Select(key => (Key: key, group.GetOptionalPropertyList<string>(key).Count)).Where(list => list.Count != levels)
            .Select(list => (list.Key, $"has {list.Count} elements, but a building with {levels - 1} upgrades needs {levels}"));
    }
}

/// <summary>
/// Checks that a building has a price wherever it is sold: cash or gold in the shop, the keys of its rarity in key deals.
/// </summary>
internal sealed class BuildingPriceRule : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var availability = group.GetOptionalProperty("availability", BuildingAvailability.Nowhere);
        var price = group.GetOptionalProperty("constructionCost", Currency.Invalid);
        var isForSale = price.Value > 0 && price.ToCurrencyType() is CurrencyType.Cash or CurrencyType.Gold;
        if (availability.HasFlag(BuildingAvailability.Shop) && !isForSale)
            yield return ("constructionCost", $"must be cash or gold, because the shop sells it, but is {price}");
        var isCommon = group.GetOptionalProperty("rarity", BuildingRarity.Common) is BuildingRarity.Common;
        var keys = isCommon ? "constructionCostKeysSilver" : "constructionCostKeysGold";
        if (availability.HasFlag(BuildingAvailability.KeyDeal) && group.GetOptionalProperty(keys, 0L) <= 0)
            yield return (keys, "is missing, although key deals offer the building");
    }
}

/// <summary>
/// Checks that a grid object is as long as it is wide: the draw order depends on a single size, and mirroring must keep the area.
/// </summary>
internal sealed class SquareFootprintRule : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var (u, v) = (group.GetOptionalProperty("blocksX", 0), group.GetOptionalProperty("blocksY", 0));
        if (u != v)
            yield return ("blocksY", $"must be {u} like blocksX, but is {v}");
    }
}

/// <summary>
/// Checks that the table has every level from 0 on, and that each level needs more experience than the one before. New players are at level
/// 1.
/// </summary>
internal sealed class LevelTableRule : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var (expectedLevel, experience) = (0, 0L);
        foreach (var level in group.Groups.OrderBy(level => level.GetOptionalProperty("level", 0)))
        {
            var (number, xpNeeded) = (level.GetOptionalProperty("level", 0), level.GetOptionalProperty("xpNeeded", 0L));
            if (number != expectedLevel)
                yield return ($"{level.BaseKey}.level", $"must be {expectedLevel}, because the table has no gaps");
            if (number <= 1 ? xpNeeded != 0 : xpNeeded <= experience)
                yield return ($"{level.BaseKey}.xpNeeded", number <= 1 ? "must be 0" : $"must be more than {experience}");
            (expectedLevel, experience) = (number + 1, xpNeeded);
        }
    }
}

/// <summary>Checks that every list has a price, and that longer times cost more.</summary>
internal sealed class GoldCostBucketsRule(params string[] keys) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        foreach (var key in keys)
        {
            var buckets = group.GetOptionalPropertyList<(double Minutes, long Gold)>(key);
            if (buckets.Count == 0)
                yield return (key, "is empty");
            if (buckets.Any(bucket => bucket.Gold < 1))
                yield return (key, "needs prices of at least 1 gold");
            foreach (var (shorter, longer) in buckets.Zip(buckets.Skip(1)))
            {
                if (longer.Minutes <= shorter.Minutes || longer.Gold < shorter.Gold)
                    yield return (key, $"is not ascending: {longer} follows {shorter}");
            }
        }
    }
}

/// <summary>Checks that there is a conversion rate from each currency of the trader to the next one.</summary>
internal sealed class TraderHierarchyRule : GameDataRule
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

/// <summary>The lists must have the same length.</summary>
internal sealed class EquallySizedRule(IReadOnlyList<string> keys) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var counts = keys.Select(Count).ToList();
        return keys.Zip(counts).Where(list => list.Second != counts[0])
            .Select(list => (list.First, $"has {list.Second} elements, but {keys[0]} has {counts[0]}"));

        // Amounts of currencies contain commas themselves.
        int Count(string key) => group.GetOptionalProperty(key, "").Any(char.IsLetter)
            ? group.GetOptionalPropertyList<Currency>(key).Count
            : group.GetOptionalPropertyList<string>(key).Count;
    }
}

/// <summary>The elements of the list must be in order.</summary>
internal sealed class SortedRule(BalanceSortedArrayPropertiesAttribute list) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var values = group.GetOptionalPropertyList<decimal>(list.Key);
        return values.Zip(values.Skip(1)).Where(pair => pair.First == pair.Second ? !list.AllowEqual : pair.First < pair.Second != list.Ascending)
            .Select(pair => (list.Key, $"is not {(list.Ascending ? "ascending" : "descending")}: {pair.Second} follows {pair.First}"));
    }
}

/// <summary>The list must have an even number of elements, if that is declared.</summary>
internal sealed class EvenCountRule(BalanceListCountPropertiesAttribute list) : GameDataRule
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        list.EvenCount && group.GetOptionalPropertyList<string>(list.Key).Count % 2 != 0 ? [(list.Key, "must have an even number of elements")] : [];
}
