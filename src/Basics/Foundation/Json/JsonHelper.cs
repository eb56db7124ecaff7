using System.Globalization;
using System.Text.Json;

namespace Harborside.Game.Foundation;

/// <summary>
/// Reads JSON by paths such as "rules.ads[2].id". Missing values give the default, and servers may write numbers as texts.
/// </summary>
public sealed class JsonHelper
{
    private readonly object? _json;

    /// <summary>If the text isn't valid JSON, all values count as missing.</summary>
    public JsonHelper(string? text)
    {
        try
        {
            _json = string.IsNullOrEmpty(text) ? null : MiniJson.Parse(text);
        }
        catch (JsonException)
        {
            _json = null;
        }
    }

    /// <param name="json">A value that has already been parsed.</param>
    public JsonHelper(object? json) => _json = json;

    public JsonHelper? GetObject(string path) => Find(path) is { } json ? new JsonHelper(json) : null;

    /// <summary>Readers for the elements of an array; an empty list if there is no array.</summary>
    public IReadOnlyList<JsonHelper> GetArrayAsList(string path) => [.. GetList(path).Select(json => new JsonHelper(json))];

    public int GetArrayCount(string path) => GetList(path).Count;

    public IReadOnlyList<int> GetIntArray(string path) => [.. GetList(path).Select(json => ToInt(json, 0))];

    public string GetString(string path, string defaultValue) => Find(path) switch
    {
        string text => text,
        long number => number.ToString(CultureInfo.InvariantCulture),
        double number => number.ToString(CultureInfo.InvariantCulture),
        _ => defaultValue,
    };

    public int GetInt(string path, int defaultValue) => ToInt(Find(path), defaultValue);

    /// <summary>The value of <see cref="GetInt"/>, reinterpreted as an unsigned number.</summary>
    public uint GetUInt(string path, uint defaultValue) => (uint)GetInt(path, (int)defaultValue);

    private static int ToInt(object? json, int defaultValue) => json switch
    {
        long number => (int)number,
        double number => (int)(long)number,
        string text => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : defaultValue,
        _ => defaultValue,
    };

    private List<object?> GetList(string path) => Find(path) as List<object?> ?? [];

    private object? Find(string path)
    {
        var json = _json;
        foreach (var step in path.Split('.', StringSplitOptions.RemoveEmptyEntries))
        {
            // Each step is a name, an index in square brackets, or both.
            var parts = step.Split('[', ']');
            if (parts[0].Length > 0)
                json = (json as IReadOnlyDictionary<string, object?>)?.GetValueOrDefault(parts[0]);
            if (parts.Length > 1)
                json = json is List<object?> list && int.TryParse(parts[1], out var index) ? list.ElementAtOrDefault(index) : null;
        }
        return json;
    }
}
