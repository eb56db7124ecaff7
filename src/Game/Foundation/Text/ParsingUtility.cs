using System.Globalization;

namespace Harborside.Game.Foundation;

/// <summary>Typed reads from maps of texts, as servers and links give them.</summary>
public static class ParsingUtility
{
    /// <summary>The value under the key, or the default when it is missing or doesn't read as that type.</summary>
    public static T Get<T>(this IReadOnlyDictionary<string, string> map, string key, T defaultValue)
        where T : IParsable<T> =>
        map.TryGetValue(key, out var text) && T.TryParse(text, CultureInfo.InvariantCulture, out var value)
            && value is not (double.NaN or double.PositiveInfinity or double.NegativeInfinity)
                ? value
                : defaultValue;

    /// <summary>What follows the first "?" of an address. Names and values are taken as they stand.</summary>
    public static IReadOnlyDictionary<string, string> ParseUrlParameters(string url)
    {
        var parameters = new Dictionary<string, string>();
        var query = url.IndexOf('?') is >= 0 and var start ? url[(start + 1)..] : "";
        foreach (var parameter in query.Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            if (parameter.Split('=') is [var name, var value])
                parameters[name] = value;
            else
                Log.Error($"Invalid url query value: {parameter}");
        }
        return parameters;
    }
}
