using System.Globalization;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>An amount of one currency, which is known by its name.</summary>
public readonly record struct Currency(string Name, long Value) : IStorable
{
    /// <summary>The name that stands for no currency.</summary>
    public const string InvalidCurrency = "Invalid";

    /// <summary>The result of a search that finds nothing.</summary>
    public static readonly Currency Invalid = new(InvalidCurrency, 0);

    private const string NameKey = "Name";
    private const string ValueKey = "Value";

    public Currency(CurrencyType type, long value)
        : this(type.ToCurrencyString(), value)
    {
    }

    public Currency(StorageDictionary storage)
        : this(storage.Get(NameKey, InvalidCurrency), storage.Get(ValueKey, 0L))
    {
    }

    public string Name { get => field ?? InvalidCurrency; init; } = Name;

    public bool IsValid => !string.IsNullOrEmpty(Name) && Name != InvalidCurrency;

    public static Currency operator +(Currency currency, long value) => currency with { Value = currency.Value + value };

    public static Currency operator -(Currency currency, long value) => currency with { Value = currency.Value - value };

    public static Currency operator -(Currency currency) => currency with { Value = -currency.Value };

    /// <summary>Rounded to the nearest whole amount, halves to the even one.</summary>
    public static Currency operator *(Currency currency, decimal factor) => currency.Multiply(factor);

    /// <summary>Rounded down.</summary>
    public static Currency operator /(Currency currency, decimal divisor) => currency with { Value = Divide(currency.Value, divisor) };

    public static Currency CashCurrency(long value) => new(CurrencyType.Cash, value);

    public static Currency GoldCurrency(long value) => new(CurrencyType.Gold, value);

    public static Currency XPCurrency(long value) => new(CurrencyType.XP, value);

    public static Currency SilverKeyCurrency(long value) => new(CurrencyType.SilverKey, value);

    public static Currency GoldKeyCurrency(long value) => new(CurrencyType.GoldKey, value);

    public static Currency TokenCurrency(long value) => new(CurrencyType.Token, value);

    public static Currency PresentCurrency(long value) => new(CurrencyType.Present, value);

    public static Currency TicketCurrency(long value) => new(CurrencyType.Ticket, value);

    public static Currency DiamondKeyCurrency(long value) => new(CurrencyType.DiamondKey, value);

    public static Currency ShovelCurrency(long value) => new(CurrencyType.Shovel, value);

    /// <summary>Multiplies an amount. The result is limited to the range of 64 bits.</summary>
    public static long Multiply(long value, decimal factor, RoundingMethod method = RoundingMethod.Nearest) =>
        QVBUtilities.Round(value * factor, method).ToLongSafe();

    public static long Divide(long value, decimal divisor) => QVBUtilities.Round(value / divisor, RoundingMethod.Floor).ToLongSafe();

    /// <summary>Reads the format of the game data, such as "Gold,25".</summary>
    public static Currency Parse(string? text)
    {
        if (text is null or "" or "empty")
            return Invalid;
        if (text.Split(',') is not [var name, var amount])
            throw new FormatException("currencyString does not contain two entries.");
        return long.TryParse(amount, CultureInfo.InvariantCulture, out var value)
            ? new Currency(name, value)
            : throw new FormatException($"{amount} could not be parsed to long.");
    }

    public bool IsMatchingName(string name) => Name == name;

    public bool IsMatchingName(CurrencyType type) => Name == type.ToCurrencyString();

    public CurrencyType ToCurrencyType() => Name.ToCurrencyType();

    public Currency Multiply(decimal factor, RoundingMethod method = RoundingMethod.Nearest) =>
        this with { Value = Multiply(Value, factor, method) };

    /// <summary>Limits the amount to a maximum.</summary>
    public Currency MinValue(long maximum) => this with { Value = Math.Min(Value, maximum) };

    /// <summary>Limits the amount to a minimum.</summary>
    public Currency MaxValue(long minimum) => this with { Value = Math.Max(Value, minimum) };

    /// <summary>Returns the format of log messages, such as "Gold:25".</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}:{Value}");

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(NameKey, Name);
        storage.Set(ValueKey, Value);
        return storage;
    }
}
