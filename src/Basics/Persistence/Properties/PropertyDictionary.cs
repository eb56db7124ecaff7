using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.Persistence;

/// <summary>
/// A group of game data or of a settings file: its values, the servers' overrides of them, and its subgroups. Values are stored as text and
/// parsed when they are read.
/// </summary>
public sealed class PropertyDictionary : IPropertyDictionary, IPropertyDictionaryRoot
{
    private const string NotOverridableTag = "*";
    private const string NotOverridableTagOfSettings = "[NotOverridable]";
    private const string TypeKey = "type";

    // Dots beyond this depth remain part of the name, so that texts from a server can't create very deep trees.
    private const int MaxDepth = 16;

    private readonly Dictionary<string, string> _properties = [];
    private readonly HashSet<string> _notOverridable = [];
    private readonly Dictionary<string, string> _overrides = [];
    private readonly OrderedDictionary<string, PropertyDictionary> _groups = [];
    private readonly PropertyValueParser? _settings;

    /// <param name="settings">Converts the values of a settings file; null for game data.</param>
    public PropertyDictionary(PropertyValueParser? settings = null)
        : this("Root", "", settings)
    {
    }

    private PropertyDictionary(string baseKey, string fullBaseKey, PropertyValueParser? settings)
    {
        BaseKey = baseKey;
        FullBaseKey = fullBaseKey;
        _settings = settings;
    }

    private delegate bool Parser<T>(string text, out string error, out T value);

    public string BaseKey { get; }

    public string? Type => _properties.GetValueOrDefault(TypeKey);

    /// <summary>The name of the group, preceded by the names of all groups around it.</summary>
    public string FullBaseKey { get; }

    /// <summary>The direct subgroups, in the order of the file.</summary>
    public IEnumerable<PropertyDictionary> Groups => _groups.Values;

    /// <summary>The subgroups, and theirs.</summary>
    public IEnumerable<PropertyDictionary> AllGroups => Groups.SelectMany(nested => nested.AllGroups.Prepend(nested));

    /// <summary>The keys of all values, without those of subgroups.</summary>
    public IEnumerable<string> Keys => _properties.Keys;

    public bool HasProperty(string key) => _properties.ContainsKey(key);

    public T GetProperty<T>(string key) => Read<T>(key, typeof(T), _settings == null ? PropertiesParser.TryParse : _settings.TryParse);

    /// <summary>The text in the file.</summary>
    public string GetProperty(string key) =>
        _properties.TryGetValue(key, out var text) ? text : throw new KeyNotFoundException($"Property does not exist '{GetFullKey(key)}'");

    public T GetOptionalProperty<T>(string key, T defaultValue) => HasProperty(key) ? GetProperty<T>(key) : defaultValue;

    public IReadOnlyList<T> GetPropertyList<T>(string key) => Read<IReadOnlyList<T>>(key, typeof(T), PropertiesParser.TryParseList);

    public IReadOnlyList<T> GetOptionalPropertyList<T>(string key) => HasProperty(key) ? GetPropertyList<T>(key) : [];

    public T GetNestedPropertyDictionary<T>(string baseKey, Func<IPropertyDictionary, T> converter) => converter(GetPropertyDictionary(baseKey));

    public bool HasNestedPropertyDictionary(string baseKey) => _groups.ContainsKey(baseKey);

    public IPropertyDictionary GetPropertyDictionary(string baseKey) => _groups.TryGetValue(baseKey, out var nested)
        ? nested
        : throw new KeyNotFoundException($"Nested property dictionary does not exist '{GetFullKey(baseKey)}'");

    public IReadOnlyList<T> GetAllNestedPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter) =>
        [.. Groups.Where(group => group.Type == type).Select(converter)];

    public IReadOnlyList<T> GetPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter) =>
        GetAllNestedPropertyDictionariesWithType(type, converter);

    public bool TryGetNestedPropertyDictionary(string baseKey, [NotNullWhen(true)] out PropertyDictionary? nested) =>
        _groups.TryGetValue(baseKey, out nested);

    public string GetFullKey(string key) => _settings != null && FullBaseKey.Length == 0 ? key : $"{FullBaseKey}.{key}";

    /// <summary>Stores a line of the file. If a key occurs several times, the last line counts.</summary>
    public void AddProperty(string key, string value)
    {
        var (group, name) = FindGroup(key, readsTags: true, out var isTagged);
        group._properties[name] = value;
        if (isTagged)
            group._notOverridable.Add(name);
    }

    /// <summary>Overrides a value, unless the file forbids it or doesn't contain the key, or another server has already done so.</summary>
    /// <param name="context">The name of the server.</param>
    public void AddPropertyOverride(string context, string key, string value)
    {
        var (group, name) = FindGroup(key, readsTags: false, out _);
        var fault = name == TypeKey || group._notOverridable.Contains(name) ? $"The key '{name}' can not be overridden"
            : !group._properties.ContainsKey(name) ? "The key does not exist in the balance"
            : !group._overrides.TryAdd(name, value) ? "The key has already been overriden"
            : null;
        if (fault != null)
            Log.Warning($"Property override from '{context}' will be ignored. {fault}: '{group.GetFullKey(name)} = {value}'");
    }

    // Finds the group of a key with dots, and creates missing groups.
    private (PropertyDictionary Group, string Name) FindGroup(string key, bool readsTags, out bool isTagged)
    {
        var group = this;
        isTagged = false;
        var tag = _settings == null ? NotOverridableTag : NotOverridableTagOfSettings;
        for (var depth = 0; depth < MaxDepth && key.IndexOf('.') is > 0 and var dot; depth++)
        {
            var baseKey = key[..dot];
            key = key[(dot + 1)..];
            if (readsTags && baseKey.StartsWith(tag, StringComparison.Ordinal))
            {
                isTagged = true;
                baseKey = baseKey[tag.Length..];
            }
            group = group.GetOrCreateNested(baseKey);
        }
        return (group, key);
    }

    private PropertyDictionary GetOrCreateNested(string baseKey)
    {
        if (!_groups.TryGetValue(baseKey, out var nested))
            _groups[baseKey] = nested = new PropertyDictionary(baseKey, FullBaseKey.Length == 0 ? baseKey : GetFullKey(baseKey), _settings);
        return nested;
    }

    private T Read<T>(string key, Type type, Parser<T> tryParse)
    {
        if (_overrides.TryGetValue(key, out var overrideText))
        {
            if (tryParse(overrideText, out var overrideError, out var replacement))
                return replacement;
            Log.Error($"Failed to parse '{overrideText}' to '{type.Name}': {overrideError}");
        }
        return tryParse(GetProperty(key), out var error, out var value)
            ? value
            : throw new FormatException($"{error} (property '{GetFullKey(key)}')");
    }
}
