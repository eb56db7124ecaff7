using System.Reflection;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

/// <summary>Finds all faults of game data in a single run, and reports each with its file, line and key.</summary>
internal sealed class GameDataValidator
{
    /// <summary>The classes whose rules the data of the whole game is checked against.</summary>
    public static readonly IReadOnlyList<Type> AllClasses =
        [.. new[] { typeof(Properties), typeof(Game), typeof(Features) }.SelectMany(type => type.Assembly.GetTypes())];

    private readonly Dictionary<string, string> _lines = [];
    private readonly HashSet<string> _protectedKeys = [];
    private readonly HashSet<string> _declaredKeys = [];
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
        validator.CheckRules(root, classes);
        validator.CheckValues(root, read);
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
            if (!PropertiesFileParser.ParseLine(text, out var key, out _, out _))
                continue;
            var groups = key.Split('.');
            var fullKey = string.Join('.', [.. groups[..^1].Select(group => group.TrimStart('*')), groups[^1]]);
            if (!_lines.TryAdd(fullKey, $"{file}:{line}"))
                Report(fullKey, $"is set again at {file}:{line}");
            if (groups[..^1].Any(group => group.StartsWith('*')))
                _protectedKeys.Add(fullKey);
        }
    }

    private void CheckValues(PropertyDictionary root, Action<IPropertyDictionaryRoot> read)
    {
        var readKeys = new HashSet<string>();
        read(new CheckedGroup(root, ReportFirst, readKeys));
        foreach (var key in _lines.Keys.Where(key => !key.EndsWith(".type")))
        {
            if (!readKeys.Contains(key))
                Report(key, "is read by no class");
            else if (!_declaredKeys.Contains(key))
                Report(key, "is declared by no class");
        }
    }

    private void CheckRules(PropertyDictionary root, IEnumerable<Type> classes)
    {
        foreach (var type in classes)
        {
            if (type.GetCustomAttributes<BalancePropertyClassAttribute>(inherit: false).ToList() is not { Count: > 0 } sources)
                continue;
            var declarations = new DeclarationRule(type, root);
            foreach (var group in root.AllGroups.Where(
                group => sources.Exists(source => source.Key == (source.IsBaseKey ? group.FullBaseKey : group.Type))))
            {
                CheckDeclarations(declarations, group);
                CheckGroup(group, type);
            }
        }
    }

    private void CheckDeclarations(DeclarationRule declarations, PropertyDictionary group)
    {
        CheckRule(declarations, group);
        _declaredKeys.UnionWith(group.Keys.Where(declarations.Declares).Select(group.GetFullKey));

        // Events come from a server anyway.
        if (_protectedKeys.Count > 0)
        {
            foreach (var key in group.Keys.Where(key => _protectedKeys.Contains(group.GetFullKey(key)) != declarations.ProtectedKeys.Contains(key)))
                Report(group.GetFullKey(key), "must be marked with * if and only if servers can't override it");
        }
    }

    private void CheckGroup(PropertyDictionary group, Type type)
    {
        for (var level = type; level != null; level = level.BaseType)
        {
            IEnumerable<GameDataRule> rules =
            [
                .. level.GetCustomAttributes<BalanceEquallySizedPropertiesAttribute>(inherit: false).Select(lists => new EquallySizedRule(lists.Keys)),
                .. level.GetCustomAttributes<BalancePairedPropertiesAttribute>(inherit: false).Select(lists => new EquallySizedRule(lists.Keys)),
                .. level.GetCustomAttributes<BalanceSortedArrayPropertiesAttribute>(inherit: false).Select(list => new SortedRule(list)),
                .. level.GetCustomAttributes<BalanceListCountPropertiesAttribute>(inherit: false).Select(list => new EvenCountRule(list)),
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

    // What a class can't read has usually been found in its declarations before.
    private void ReportFirst(string key, string fault)
    {
        if (!_faults.Exists(known => known.Contains($" {key}: ")))
            Report(key, fault);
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
