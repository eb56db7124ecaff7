using System.Globalization;

namespace Harborside.Game.Economy;

/// <summary>An amount of one currency, which is known by its name.</summary>
public readonly record struct Currency(string Name, long Value)
{
    /// <summary>What a look-up gives that finds nothing.</summary>
    public static readonly Currency Invalid = new("Invalid", 0);

    /// <summary>Reads the form of the game data, such as "Gold,25".</summary>
    public static Currency Parse(string text)
    {
        if (text is "" or "empty")
            return Invalid;
        if (text.Split(',') is not [var name, var amount])
            throw new FormatException("currencyString does not contain two entries.");
        return long.TryParse(amount, CultureInfo.InvariantCulture, out var value)
            ? new Currency(name, value)
            : throw new FormatException($"{amount} could not be parsed to long.");
    }
}
