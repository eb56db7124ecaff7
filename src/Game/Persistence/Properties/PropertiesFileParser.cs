using System.Runtime.CompilerServices;

namespace Harborside.Game.Persistence;

/// <summary>
/// Reads game data. Each line has the form "group.name = value"; lines that begin with "#" are comments. Dots in a key create nested
/// groups. Servers can't override a value whose group is written as "*group" in that line.
/// </summary>
public static class PropertiesFileParser
{
    public static PropertyDictionary LoadProperties(string resourcePath, PropertyOverrideProviders? overrideProviders = null)
    {
        var text = Resources.Content.ReadText(resourcePath) ?? throw new FileNotFoundException($"Unable to load properties file: {resourcePath}");
        return ParsePropertyFileFormat(text.Split('\n'), overrideProviders);
    }

    // Runs once, over thousands of lines: without the attribute the runtime would optimise it only afterwards.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static PropertyDictionary ParsePropertyFileFormat(IEnumerable<string> lines, PropertyOverrideProviders? overrideProviders = null)
    {
        var root = new PropertyDictionary();
        foreach (var line in lines)
        {
            if (ParseLine(line, out var key, out var value))
                root.AddProperty(key, value);
        }
        foreach (var (key, (value, provider)) in overrideProviders?.GetAllPropertyOverrides() ?? new Dictionary<string, (string, string)>())
            root.AddPropertyOverride(provider, key, value);
        return root;
    }

    /// <summary>Returns whether the line sets a property. Comments and lines without a key and "=" don't.</summary>
    public static bool ParseLine(string line, out string key, out string value)
    {
        var equals = line.StartsWith('#') ? -1 : line.IndexOf('=');
        var isProperty = equals > 0;
        key = isProperty ? line.AsSpan(0, equals).Trim().ToString() : "";
        value = isProperty ? line.AsSpan(equals + 1).Trim().ToString() : "";
        return isProperty;
    }
}
