namespace Harborside.Game.Economy;

/// <summary>Finds prices that suit the player now.</summary>
public abstract class CurrenciesTraderOfferGenerator(CurrenciesTraderProperties properties, Balance balance)
{
    protected CurrenciesTraderProperties Properties => properties;

    protected Balance Balance => balance;

    public abstract IReadOnlyList<Currency> GenerateOfferPrices(int level);
}

/// <summary>Asks for currencies of which the player has too much.</summary>
public sealed class CurrenciesTraderExcessCurrenciesOfferGenerator(CurrenciesTraderProperties properties, Balance balance)
    : CurrenciesTraderOfferGenerator(properties, balance)
{
    public override IReadOnlyList<Currency> GenerateOfferPrices(int level) =>
    [
        .. Properties.CurrencyHierarchy.SkipLast(1).Select(currency => HasExcessCurrency(currency, level)).Where(excess => excess.IsValid)
            .Select(excess => excess.Multiply(Properties.ExcessCurrencyAmountMultiplier, RoundingMethod.Floor)),
    ];

    /// <summary>Returns the excess amount, or the invalid currency if there is none.</summary>
    public Currency HasExcessCurrency(string currency, int level)
    {
        var excess = Balance.GetValue(currency) - Properties.GetExcessCurrencyThreshold(currency, level);
        return excess > Properties.GetExcessCurrencyMinimumAmount(currency, level) ? new Currency(currency, excess) : Currency.Invalid;
    }
}

/// <summary>Asks for the currency before each of which the player has too little.</summary>
public sealed class CurrenciesTraderMissingCurrenciesOfferGenerator(CurrenciesTraderProperties properties, Balance balance)
    : CurrenciesTraderOfferGenerator(properties, balance)
{
    public override IReadOnlyList<Currency> GenerateOfferPrices(int level) =>
    [
        .. from currency in Properties.CurrencyHierarchy.Skip(1)
           let missing = HasMissingCurrency(currency, level)
           let paid = Properties.GetPreviousCurrencyInHierarchy(currency)
           let rate = Properties.GetConversionMultiplier(paid)
           where missing.IsValid && rate > 0
           select new Currency(paid, (missing.Value * Properties.MissingCurrencyAmountMultiplier / rate).ToLongSafe()),
    ];

    /// <summary>Returns the missing amount, or the invalid currency if there is none.</summary>
    public Currency HasMissingCurrency(string currency, int level)
    {
        var missing = Properties.GetMissingCurrencyThreshold(currency, level) - Balance.GetValue(currency);
        return missing > Properties.GetMissingCurrencyMinimumAmount(currency, level) ? new Currency(currency, missing) : Currency.Invalid;
    }
}
