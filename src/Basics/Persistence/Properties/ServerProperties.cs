namespace Harborside.Game.Persistence;

/// <summary>
/// The response of a server with lines in the form "key = value". Unlike in game data, there are no comments, and the first of several
/// equal keys counts.
/// </summary>
public sealed class ServerProperties
{
    private const string OverriddenPropertiesPrefix = "property.";
    private const string ABGroupKey = "abgroup";
    private const string DefaultABGroupValue = "notset";

    private readonly OrderedDictionary<string, string> _properties = [];
    private readonly OrderedDictionary<string, string> _overrideProperties = [];

    /// <param name="text">The complete response; empty if there is none yet.</param>
    /// <param name="context">The name of the server in log messages.</param>
    public ServerProperties(string text, string context)
    {
        foreach (var line in text.Split('\n'))
        {
            if (line.IndexOf('=') is >= 0 and var equals)
                Add(line[..equals].Trim(), line[(equals + 1)..].Trim(), context);
        }
    }

    public IReadOnlyDictionary<string, string> Properties => _properties;

    /// <summary>The values with which the server overrides game data, by their full keys.</summary>
    public IReadOnlyDictionary<string, string> OverrideProperties => _overrideProperties;

    public string ABGroup => _properties.GetValueOrDefault(ABGroupKey, DefaultABGroupValue);

    private void Add(string key, string value, string context)
    {
        if (!_properties.TryAdd(key, value))
            Log.Warning($"Duplicate key in '{context}' server response. This value will be ignored: '{key} = {value}'");
        else if (key.StartsWith(OverriddenPropertiesPrefix, StringComparison.Ordinal))
            _overrideProperties.Add(key[OverriddenPropertiesPrefix.Length..], value);
    }
}
