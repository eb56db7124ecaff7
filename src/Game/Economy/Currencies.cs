using System.Globalization;

namespace Harborside.Game.Economy;

/// <summary>Amounts of several currencies, in the order in which they were added.</summary>
public sealed class Currencies
{
    private readonly OrderedDictionary<string, long> _amounts = [];

    public int KeyCount => _amounts.Count;

    public Currency GetCurrency(int index) =>
        index >= 0 && index < KeyCount && _amounts.GetAt(index) is var (name, value) ? new Currency(name, value) : Currency.Invalid;

    public long GetValue(string name) => _amounts.GetValueOrDefault(name);

    public void SetValue(string currency, long value)
    {
        if (string.IsNullOrEmpty(currency))
            throw new ArgumentException("Currency can't be null or empty.", nameof(currency));
        _amounts[currency] = value;
    }

    /// <summary>Reads the form of the game data, such as "[Cash,100,Gold,5]" with or without brackets.</summary>
    public static Currencies Parse(string text)
    {
        var currencies = new Currencies();
        var list = text.TrimStart('[').TrimEnd(']');
        if (list is "" or "empty")
            return currencies;
        var parts = list.Split(',');
        if (parts.Length % 2 != 0)
            throw new FormatException($"Input string '{list}' does not contain an even amount of entries.");
        foreach (var pair in parts.Chunk(2))
        {
            if (!long.TryParse(pair[1], NumberStyles.Number, CultureInfo.InvariantCulture, out var value))
                throw new FormatException($"The second value of an entry could not be parsed to long: {pair[1]}.");
            currencies.SetValue(pair[0].Trim(), value);
        }
        return currencies;
    }
}
