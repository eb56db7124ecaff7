using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Harborside.Game.Persistence;

/// <summary>
/// Reads game data. Each line has the form "group.name = value"; lines that begin with "#" are comments. Dots in a key create nested
/// groups. Servers can't override a value whose group is written as "*group" in that line.
/// </summary>
public static class PropertiesFileParser
{
    public static PropertyDictionary LoadProperties(string resourcePath, PropertyOverrideProviders? overrideProviders = null) =>
        ParsePropertyFileFormat(LoadPropertyLinesFromResources(resourcePath), overrideProviders);

    public static IReadOnlyList<string> LoadPropertyLinesFromResources(string resourcePath) =>
        Resources.Content.ReadText(resourcePath)?.Split('\n') ?? throw new FileNotFoundException($"Unable to load properties file: {resourcePath}");

    /// <summary>The lines without comments, and with the values of servers in place of their own.</summary>
    public static IReadOnlyList<string> LoadPropertyLinesFromResourcesWithBakedOverrides(
        string resourcePath, PropertyOverrideProviders overrideProviders)
    {
        var (overrides, values) = (overrideProviders.GetAllPropertyOverrides(), new OrderedDictionary<string, string>());
        foreach (var line in LoadPropertyLinesFromResources(resourcePath))
        {
            if (ParseLine(line, out var key, out var value, out _))
                values.Add(key, overrides.TryGetValue(key, out var replacement) ? replacement.Value : value);
        }
        return [.. values.Select(property => $"{property.Key} = {property.Value}")];
    }

    /// <param name="text">The whole text of the file.</param>
    /// <param name="overrideProviders">The servers that can override values.</param>
    /// <param name="settings">Converts the values, if this is a settings file.</param>
    public static PropertyDictionary ParsePropertyFileFormat(
        string text, PropertyOverrideProviders? overrideProviders = null, PropertyValueParser? settings = null) =>
        ParsePropertyFileFormat(text.Split('\n'), overrideProviders, settings);

    // Runs once, over thousands of lines: without the attribute the runtime would optimise it only afterwards.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static PropertyDictionary ParsePropertyFileFormat(
        IEnumerable<string> lines, PropertyOverrideProviders? overrideProviders = null, PropertyValueParser? settings = null)
    {
        var root = new PropertyDictionary(settings);
        foreach (var line in lines)
        {
            if (ParseLine(line, out var key, out var value, out _))
                root.AddProperty(key, value);
        }
        foreach (var (key, (value, provider)) in overrideProviders?.GetAllPropertyOverrides() ?? new Dictionary<string, (string, string)>())
            root.AddPropertyOverride(provider, key, value);
        return root;
    }

    /// <summary>Returns whether the line sets a property. Comments and lines without a key and "=" don't.</summary>
    public static bool ParseLine(string line, [NotNullWhen(true)] out string? key, [NotNullWhen(true)] out string? value, out bool isComment)
    {
        isComment = line.StartsWith('#');
        var equals = isComment ? -1 : line.IndexOf('=');
        var isProperty = equals > 0;
        key = isProperty ? line.AsSpan(0, equals).Trim().ToString() : null;
        value = isProperty ? line.AsSpan(equals + 1).Trim().ToString() : null;
        return isProperty;
    }
}
