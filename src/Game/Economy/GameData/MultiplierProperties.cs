using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>Scales whole families of the game data's values, so that one line rebalances them all.</summary>
[BalancePropertyClass("multipliers", IsBaseKey = true)]
public sealed class MultiplierProperties(IPropertyDictionary group) : IPropertyGroup<MultiplierProperties>
{
    private readonly decimal[] _multipliers =
        [.. Enum.GetValues<MultiplierType>().Order().Select(type => group.GetOptionalProperty(type.ToString(), 1m))];

    public static MultiplierProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("multipliers"));

    /// <summary>Leaves all values as they are.</summary>
    public static MultiplierProperties CreateEmpty() => new(new PropertyDictionary());

    public decimal GetMultiplier(MultiplierType type) => _multipliers[(int)type];

    /// <summary>Rounded up.</summary>
    public long MultiplyProperty(long value, MultiplierType type) => (long)decimal.Ceiling(value * GetMultiplier(type));

    /// <inheritdoc cref="MultiplyProperty(long, MultiplierType)"/>
    public int MultiplyProperty(int value, MultiplierType type) => (int)decimal.Ceiling(value * GetMultiplier(type));

    /// <inheritdoc cref="MultiplyProperty(long, MultiplierType)"/>
    public Currency MultiplyProperty(Currency currency, MultiplierType type) =>
        currency with { Value = MultiplyProperty(currency.Value, type) };

    /// <summary>Cash and gold by a multiplier of their own, rounded to the nearest amount; other currencies stay as they are.</summary>
    public Currency MultiplyProperty(Currency currency, MultiplierType cashType, MultiplierType goldType) =>
        MultiplyProperty(MultiplyProperty(currency, CurrencyType.Cash, cashType), CurrencyType.Gold, goldType);

    /// <summary>Only if it is this currency, rounded to the nearest amount.</summary>
    public Currency MultiplyProperty(Currency currency, CurrencyType currencyType, MultiplierType type) =>
        currency.IsMatchingName(currencyType) ? currency * GetMultiplier(type) : currency;

    /// <summary>Only this currency of the set, rounded to the nearest amount.</summary>
    public Currencies MultiplyProperty(Currencies currencies, CurrencyType currencyType, MultiplierType type) =>
        currencies.Multiply(currencyType, GetMultiplier(type));
}
