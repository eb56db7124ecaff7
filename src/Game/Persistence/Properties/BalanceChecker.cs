using System.Globalization;
using System.Reflection;
using Harborside.Game.Economy;

namespace Harborside.Game.Persistence;

/// <summary>Checks game data against the rules of the classes that are created from it, and removes overrides that break one.</summary>
public static class BalanceChecker
{
    // Amounts of buildings are written like amounts of currencies.
    private static readonly string[] BuildingAmountKeys = ["buildingRewards", "startBuildings"];

    // Nobody raises a value further on purpose, and dates and amounts that are calculated with it stay in the range of their types.
    private const double MaxFactor = 10_000;
    private const double MaxInsteadOfZero = 1e9;
    private const int MaxYear = 9000;

    /// <summary>Returns the groups for which there are rules, each with one of them.</summary>
    public static IEnumerable<(PropertyDictionary Group, BalanceRuleAttribute Rule)> FindRules(
        IReadOnlyCollection<PropertyDictionary> groups, IEnumerable<Type> classes) =>
        from type in classes
        from source in type.GetCustomAttributes<BalancePropertyClassAttribute>(inherit: false)
        from @group in groups
        where source.Key == (source.IsBaseKey ? @group.FullBaseKey : @group.Type)
        from level in GetBaseClasses(type)
        from rule in level.GetCustomAttributes<BalanceRuleAttribute>(inherit: false)
        select (@group, rule);

    /// <summary>Returns the names of a value of game data that should be currencies, but aren't.</summary>
    public static IEnumerable<string> FindUnknownCurrencies(string key, object? value)
    {
        IEnumerable<Currency> currencies = value switch
        {
            Currency currency => [currency],
            IEnumerable<Currency> list => list,
            IEnumerable<Currencies> lists => lists.SelectMany(list => list),
            _ => [],
        };
        return BuildingAmountKeys.Contains(key)
            ? []
            : currencies.Select(currency => currency.Name).Where(name => name != Currency.Invalid.Name && !Enum.IsDefined(typeof(CurrencyType), name));
    }

    /// <summary>Describes what is wrong with a value that would replace the game's own one, whatever it means; null if nothing.</summary>
    internal static string? FindFault(string value, string own)
    {
        if (value == "")
            return "The value is missing";
        var (numbers, known) = (PropertiesParser.FindNumbers(value), PropertiesParser.FindNumbers(own));
        if (numbers.Count == 0 || known.Count == 0)
            return DateTime.TryParse(value, CultureInfo.InvariantCulture, out var date) && date.Year > MaxYear ? $"It can't be after {MaxYear}" : null;
        var maximum = known.Max() > 0 ? known.Max() * MaxFactor : MaxInsteadOfZero;
        return numbers.Min() < 0 && known.Min() >= 0 ? "It can't be below 0" : numbers.Max() > maximum ? $"It can't be above {maximum}" : null;
    }

    /// <summary>Removes overrides until all rules are followed. The others remain.</summary>
    internal static void CheckOverrides(PropertyDictionary root)
    {
        var groups = root.AllGroups.Where(group => FindOverrides(group).Any()).ToList();
        var rules = FindRules(groups, TypeDiscovery.FindTypes(typeof(object))).ToList();

        // Begins again after each removal, because other overrides may only have been valid together with that one.
        while (rules.Any(entry => TryRemoveCause(entry.Group, entry.Rule)))
        {
        }
    }

    /// <summary>Removes the override whose key is in the text of an exception. Returns false if there is none.</summary>
    internal static bool TryRemoveNamed(PropertyDictionary root, string error)
    {
        var (group, key) = FindOverrides(root).FirstOrDefault(line => error.Contains($"'{line.Group.GetFullKey(line.Key)}'"));
        group?.RemoveOverride(key, error);
        return group != null;
    }

    // Reflection would leave out the rules of a base class if the class itself has one of the same kind.
    private static IEnumerable<Type> GetBaseClasses(Type? type)
    {
        for (; type != null; type = type.BaseType)
            yield return type;
    }

    private static IEnumerable<(PropertyDictionary Group, string Key)> FindOverrides(PropertyDictionary group) =>
        group.AllGroups.Prepend(group).SelectMany(nested => nested.Overrides.Keys.Select(key => (nested, key)));

    // Often the fault isn't found at the line that has caused it, but at the next level or in another list. The cause is the line without which
    // the fewest faults remain. A line without which the same faults remain has nothing to do with them.
    private static bool TryRemoveCause(PropertyDictionary group, BalanceRuleAttribute rule)
    {
        var faults = FindFaults();
        if (faults.Count == 0 || FindOverrides(group).ToList() is not { Count: > 0 } overrides)
            return false;
        var (cause, others) = overrides.Select(line => (Line: line, Faults: FindFaultsWithout(line))).MinBy(
            entry => (entry.Faults.SequenceEqual(faults), entry.Faults.Count));
        cause.Group.RemoveOverride(cause.Key, string.Join(", ", faults.Except(others).DefaultIfEmpty(faults[0])));
        return true;

        List<string> FindFaultsWithout((PropertyDictionary Group, string Key) line)
        {
            // A value that can't be parsed has already been removed when the rule read it.
            if (!line.Group.Overrides.Remove(line.Key, out var value))
                return faults;
            var rest = FindFaults();
            line.Group.Overrides[line.Key] = value;
            return rest;
        }

        List<string> FindFaults()
        {
            try
            {
                return [.. rule.FindFaults(group).Select(fault => $"{group.GetFullKey(fault.Key)} {fault.Fault}")];
            }
            catch (FormatException exception)
            {
                return [exception.Message];
            }
        }
    }
}
