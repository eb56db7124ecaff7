using System.Reflection;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

/// <summary>Finds all faults of game data in a single run, and reports each with its file, line and key.</summary>
internal sealed class GameDataValidator
{
    /// <summary>The classes whose rules the data of the whole game is checked against.</summary>
    public static readonly IReadOnlyList<Type> AllClasses =
        [.. new[] { typeof(Properties).Assembly, typeof(Harborside.Game.LiveOps.LiveOps).Assembly }.SelectMany(assembly => assembly.GetTypes())];

    private readonly Dictionary<string, string> _lines = [];
    private readonly List<string> _faults = [];

    private GameDataValidator()
    {
    }

    /// <param name="lines">The joined game data.</param>
    /// <param name="read">Builds all property classes from it.</param>
    /// <param name="classes">The property classes whose rules are checked.</param>
    public static IReadOnlyList<string> FindFaults(IReadOnlyList<string> lines, Action<IPropertyDictionaryRoot> read, IEnumerable<Type> classes)
    {
        var validator = new GameDataValidator();
        validator.FindLines(lines);
        var root = PropertiesFileParser.ParsePropertyFileFormat(lines);
        validator.CheckValues(root, read);
        validator.CheckRules(root, classes);
        return validator._faults;
    }

    /// <summary>Reads the whole game data, as all features of the game would together.</summary>
    public static void ReadAll(IPropertyDictionaryRoot root)
    {
        var properties = new Properties(root);
        foreach (var group in TypeDiscovery.FindTypes(typeof(IPropertyGroup<>)))
            typeof(Properties).GetMethod(nameof(Properties.Get))!.MakeGenericMethod(group)
                .Invoke(properties, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    private void FindLines(IReadOnlyList<string> lines)
    {
        var (file, line) = ("", 0);
        foreach (var text in lines)
        {
            line++;
            if (text.StartsWith("#file "))
                (file, line) = (text[6..].Trim(), 0);
            if (!PropertiesFileParser.ParseLine(text, out var key, out _))
                continue;
            var groups = key.Split('.');
            var fullKey = string.Join('.', [.. groups[..^1].Select(group => group.TrimStart('*')), groups[^1]]);
            if (!_lines.TryAdd(fullKey, $"{file}:{line}"))
                Report(fullKey, $"is set again at {file}:{line}");
        }
    }

    private void CheckValues(PropertyDictionary root, Action<IPropertyDictionaryRoot> read)
    {
        var readKeys = new HashSet<string>();
        read(new CheckedGroup(root, Report, readKeys));
        foreach (var key in _lines.Keys.Where(key => !key.EndsWith(".type") && !readKeys.Contains(key)))
            Report(key, "is read by no class");
    }

    private void CheckRules(PropertyDictionary root, IEnumerable<Type> classes)
    {
        foreach (var type in classes)
        {
            foreach (var source in type.GetCustomAttributes<BalancePropertyClassAttribute>(inherit: false))
            {
                foreach (var group in root.AllGroups.Where(group => source.Key == (source.IsBaseKey ? group.FullBaseKey : group.Type)))
                    CheckGroup(group, type);
            }
        }
    }

    private void CheckGroup(PropertyDictionary group, Type type)
    {
        for (var level = type; level != null; level = level.BaseType)
        {
            IEnumerable<GameDataRule> rules =
            [
                .. level.GetCustomAttributes<BalanceEquallySizedPropertiesAttribute>(inherit: false).Select(lists => new EquallySizedRule(lists.Keys)),
                .. level.GetCustomAttributes<BalanceSortedArrayPropertiesAttribute>(inherit: false).Select(list => new SortedRule(list.Key, list.AllowEqual)),
                .. GameDataRuleTable.All.Where(entry => entry.Class == level).Select(entry => entry.Rule),
            ];
            foreach (var rule in rules)
                CheckRule(rule, group);
        }
    }

    private void CheckRule(GameDataRule rule, PropertyDictionary group)
    {
        try
        {
            foreach (var (key, fault) in rule.FindFaults(group))
                Report(group.GetFullKey(key), fault);
        }
        catch (FormatException)
        {
            // A malformed list has already been reported by CheckValues.
        }
    }

    // A missing key is reported at the first line of its group.
    private void Report(string key, string fault)
    {
        var group = key[..(key.LastIndexOf('.') + 1)];
        var position = _lines.GetValueOrDefault(key) ?? _lines.FirstOrDefault(line => group.Length > 0 && line.Key.StartsWith(group)).Value;
        var text = $"{position ?? "nowhere"} {key}: {fault}";

        // A rule and the class that reads the value may find the same fault.
        if (!_faults.Contains(text))
            _faults.Add(text);
    }
}
