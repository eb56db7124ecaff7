using System.Globalization;

namespace Harborside.Game.Foundation;

/// <summary>Reads typed values from dictionaries of strings, such as settings of a server or parameters of a link.</summary>
public static class ParsingUtility
{
    /// <summary>Returns the default value if the key is missing or its value can't be converted.</summary>
    public static T Get<T>(this IReadOnlyDictionary<string, string> map, string key, T defaultValue)
        where T : IParsable<T> =>
        map.TryGetValue(key, out var text) && T.TryParse(text, CultureInfo.InvariantCulture, out var value)
            && value is not (double.NaN or double.PositiveInfinity or double.NegativeInfinity)
                ? value
                : defaultValue;

    /// <summary>The parameters after the first "?" of a URL. They aren't URL-decoded.</summary>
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
