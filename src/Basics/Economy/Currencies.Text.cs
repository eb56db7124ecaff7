using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Harborside.Game.Economy;

public sealed partial class Currencies
{
    /// <summary>
    /// Reads the form of the game data, such as "[Cash,100,Gold,5]" with or without brackets. The last amount of a name counts.
    /// </summary>
    public static Currencies Parse(string text)
    {
        var currencies = new Currencies();
        foreach (var (name, value) in ParsePairs(text))
            currencies.SetValue(name, value);
        return currencies;
    }

    /// <summary>Reads the format of the shop's products, such as "Gold=100&amp;Cash=5".</summary>
    public static bool TryParseStoreProductString(string text, [NotNullWhen(true)] out Currencies? currencies)
    {
        currencies = new Currencies();
        foreach (var part in text.Split('&'))
        {
            if (part.Split('=') is not [{ Length: > 0 } name, var amount] || !TryParseAmount(amount, out var value))
            {
                Log.Error($"Failed to parse {text} to Currencies!");
                currencies = null;
                return false;
            }
            currencies.SetValue(name, value);
        }
        return true;
    }

    /// <summary>Returns the format of log messages, such as "{[Cash, 10],[Gold, 2]}".</summary>
    public override string ToString()
    {
        var entries = this.Select(currency => string.Create(CultureInfo.InvariantCulture, $"[{currency.Name}, {currency.Value}]"));
        return $"{{{string.Join(",", entries)}}}";
    }

    /// <summary>Reads the format of <see cref="Parse"/>, but the names may also be keys of other things than currencies.</summary>
    internal static IEnumerable<Currency> ParsePairs(string text)
    {
        var list = text.TrimStart('[').TrimEnd(']');
        if (list is "" or "empty")
            yield break;
        var parts = list.Split(',');
        if (parts.Length % 2 != 0)
            throw new FormatException($"Input string '{list}' does not contain an even amount of entries.");
        foreach (var pair in parts.Chunk(2))
        {
            yield return TryParseAmount(pair[1], out var value)
                ? new Currency(pair[0].Trim(), value)
                : throw new FormatException($"The second value of an entry could not be parsed to long: {pair[1]}.");
        }
    }

    private static bool TryParseAmount(string text, out long amount) => long.TryParse(
        text, NumberStyles.Integer | NumberStyles.AllowTrailingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out amount);
}
