namespace Harborside.Game.Persistence;

/// <summary>
/// A group of a settings file. The format is that of game data, except that servers can't override values, the prefix of protected groups
/// is "[NotOverridable]" instead of "*", and dates are converted to local time.
/// </summary>
public sealed class ProjectPropertyDictionary
{
    private const string NotOverridableTag = "[NotOverridable]";

    private readonly string _fullBaseKey;
    private readonly Dictionary<string, string> _properties = [];
    private readonly Dictionary<string, ProjectPropertyDictionary> _nested = [];

    private ProjectPropertyDictionary(string fullBaseKey) => _fullBaseKey = fullBaseKey;

    public static ProjectPropertyDictionary Parse(string text)
    {
        var root = new ProjectPropertyDictionary("");
        foreach (var line in text.Split('\n'))
        {
            if (PropertiesFileParser.ParseLine(line, out var key, out var value))
                root.AddProperty(key, value);
        }
        return root;
    }

    public ProjectPropertyDictionary GetNestedPropertyDictionary(string baseKey) => _nested.TryGetValue(baseKey, out var nested)
        ? nested
        : throw new KeyNotFoundException($"Nested property dictionary does not exist '{GetFullKey(baseKey)}'");

    public T GetOptionalProperty<T>(string key, T defaultValue)
    {
        if (!_properties.TryGetValue(key, out var text))
            return defaultValue;
        var value = PropertiesParser.Parse<T>(text);
        return value is DateTime date ? (T)(object)date.ToLocalTime() : value;
    }

    private string GetFullKey(string key) => _fullBaseKey.Length == 0 ? key : $"{_fullBaseKey}.{key}";

    private void AddProperty(string key, string value)
    {
        var dot = key.IndexOf('.');
        if (dot <= 0)
        {
            _properties[key] = value;
            return;
        }
        var baseKey = key[..dot].StartsWith(NotOverridableTag) ? key[NotOverridableTag.Length..dot] : key[..dot];
        if (!_nested.TryGetValue(baseKey, out var nested))
            _nested[baseKey] = nested = new ProjectPropertyDictionary(GetFullKey(baseKey));
        nested.AddProperty(key[(dot + 1)..], value);
    }
}
