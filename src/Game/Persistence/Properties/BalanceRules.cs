using Harborside.Game.Economy;

namespace Harborside.Game.Persistence;

/// <summary>
/// Names the groups of game data from which a class is created: all groups of a type, or a single group. These groups must
/// follow each <see cref="BalanceRuleAttribute"/> of the class: tests check the files, and the game checks what servers override.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class BalancePropertyClassAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>Whether the key is the name of a group instead of a type.</summary>
    public bool IsBaseKey { get; init; }
}

/// <summary>A rule that the game data must follow, declared on the class that relies on it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public abstract class BalanceRuleAttribute : Attribute
{
    /// <summary>The keys that break the rule, each with a description of the problem.</summary>
    public abstract IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group);
}

/// <summary>The lists must have the same length, because elements with the same index belong together.</summary>
public sealed class BalanceEquallySizedPropertiesAttribute(params string[] keys) : BalanceRuleAttribute
{
    /// <summary>Key of another list of the same length, whose elements are amounts of currencies.</summary>
    public string? Currencies { get; init; }

    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var counts = keys.Select(key => group.GetOptionalPropertyList<string>(key).Count).ToList();
        var lists = keys.Zip(counts);
        if (Currencies != null)
            lists = lists.Append((Currencies, group.GetOptionalPropertyList<Currency>(Currencies).Count));
        return lists.Where(list => list.Second != counts[0])
            .Select(list => (list.First, $"has {list.Second} elements, but {keys[0]} has {counts[0]}"));
    }
}

/// <summary>The elements of the list must be in ascending order.</summary>
public sealed class BalanceSortedArrayPropertiesAttribute(string key) : BalanceRuleAttribute
{
    public bool AllowEqual { get; init; }

    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var list = group.GetOptionalPropertyList<decimal>(key);
        return list.Zip(list.Skip(1)).Where(pair => pair.Second < pair.First || (pair.Second == pair.First && !AllowEqual))
            .Select(pair => (key, $"is not ascending: {pair.Second} follows {pair.First}"));
    }
}

/// <summary>Servers must not override these values, because saves or pictures depend on them.</summary>
public sealed class BalanceNotOverridablePropertiesAttribute(params string[] keys) : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        keys.Where(group.Overrides.ContainsKey).Select(key => (key, "can not be overridden"));
}

/// <summary>
/// Servers must not change these values to 0, because the player would get something for nothing or couldn't continue. The game's own data
/// may contain 0.
/// </summary>
public sealed class BalanceNeverZeroPropertiesAttribute(params string[] keys) : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        keys.Where(group.IsOverriddenWithZero).Select(key => (key, "must be more than 0"));
}

/// <summary>The lists must not be empty, because the game picks random elements from them.</summary>
public sealed class BalanceFilledListPropertiesAttribute(params string[] keys) : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        keys.Where(key => group.GetOptionalPropertyList<string>(key).Count == 0).Select(key => (key, "is empty"));
}

/// <summary>The numbers must be at least the minimum. Without keys, the rule applies to all values of the group.</summary>
public sealed class BalanceMinimumPropertiesAttribute(double minimum, params string[] keys) : BalanceRuleAttribute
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

/// <summary>The values must be amounts of existing currencies, or lists of such amounts.</summary>
public sealed class BalanceCurrencyPropertiesAttribute(params string[] keys) : BalanceRuleAttribute
{
    /// <summary>The smallest valid amount.</summary>
    public long Minimum { get; init; }

    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        foreach (var key in keys)
        {
            foreach (var currency in Currencies.ParsePairs(group.GetOptionalProperty(key, "").Replace('|', ',')))
            {
                if (!Enum.GetNames<CurrencyType>().Contains(currency.Name))
                    yield return (key, $"names no currency: {currency.Name}");
                if (currency.Value < Minimum)
                    yield return (key, $"must be at least {Minimum}: {currency}");
            }
        }
    }
}

/// <summary>The value must be exactly this one, because the code depends on it.</summary>
public sealed class BalanceFixedPropertyAttribute(string key, string value) : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        group.GetOptionalProperty(key, value) is var actual && actual != value ? [(key, $"must be {value}, but is {actual}")] : [];
}

/// <summary>The two numbers are minimum and maximum of a range.</summary>
public sealed class BalanceRangePropertiesAttribute(string minimumKey, string maximumKey) : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group) =>
        group.GetOptionalProperty(maximumKey, double.MaxValue) < group.GetOptionalProperty(minimumKey, double.MinValue)
            ? [(maximumKey, $"must not be smaller than {minimumKey}")]
            : [];
}
