using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>Multiplies whole groups of values in the game data, so that a single line can change the balance of all of them.</summary>
[BalancePropertyClass("multipliers", IsBaseKey = true)]
[BalanceEnumKeys(typeof(MultiplierType))]
public sealed class MultiplierProperties(IPropertyDictionary group) : IPropertyGroup<MultiplierProperties>
{
    private readonly decimal[] _multipliers =
        [.. Enum.GetValues<MultiplierType>().Order().Select(type => group.GetOptionalProperty(type.ToString(), 1m))];

    public static MultiplierProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("multipliers"));

    /// <summary>Creates multipliers that leave all values as they are.</summary>
    public static MultiplierProperties CreateEmpty() => new(new PropertyDictionary());

    public decimal GetMultiplier(MultiplierType type) => _multipliers[(int)type];

    /// <summary>Multiplies a value and rounds up.</summary>
    public long MultiplyProperty(long value, MultiplierType type) => (long)decimal.Ceiling(value * GetMultiplier(type));

    /// <inheritdoc cref="MultiplyProperty(long, MultiplierType)"/>
    public int MultiplyProperty(int value, MultiplierType type) => (int)decimal.Ceiling(value * GetMultiplier(type));

    /// <summary>Multiplies a value without rounding.</summary>
    public decimal MultiplyProperty(decimal value, MultiplierType type) => value * GetMultiplier(type);

    /// <inheritdoc cref="MultiplyProperty(long, MultiplierType)"/>
    public Currency MultiplyProperty(Currency currency, MultiplierType type) =>
        currency with { Value = MultiplyProperty(currency.Value, type) };

    /// <summary>
    /// Multiplies cash and gold, each with its own multiplier, and rounds to the nearest amount. Other currencies stay the same.
    /// </summary>
    public Currency MultiplyProperty(Currency currency, MultiplierType cashType, MultiplierType goldType) =>
        MultiplyProperty(MultiplyProperty(currency, CurrencyType.Cash, cashType), CurrencyType.Gold, goldType);

    /// <summary>Multiplies an amount if it is in this currency, and rounds to the nearest amount.</summary>
    public Currency MultiplyProperty(Currency currency, CurrencyType currencyType, MultiplierType type) =>
        currency.IsMatchingName(currencyType) ? currency * GetMultiplier(type) : currency;

    /// <summary>Multiplies one currency of a set, and rounds to the nearest amount.</summary>
    public Currencies MultiplyProperty(Currencies currencies, CurrencyType currencyType, MultiplierType type) =>
        currencies.Multiply(currencyType, GetMultiplier(type));
}
