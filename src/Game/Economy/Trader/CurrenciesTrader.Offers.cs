using System.Globalization;

namespace Harborside.Game.Economy;

/// <summary>What the player pays in an offer, and what the player receives.</summary>
public sealed record CurrenciesTraderOfferCurrencies(Currencies FromCurrencies, Currencies ToCurrencies)
{
    public override string ToString() => $"{FromCurrencies} -> {ToCurrencies}";
}

public sealed partial class CurrenciesTrader
{
    private readonly CurrenciesTraderOfferGenerator[] _offerGenerators;

    /// <summary>Rounds an amount to one or two significant digits, for example 1,234 to 1,200.</summary>
    public static long RoundCurrencyAmount(decimal amount)
    {
        var length = decimal.Round(amount).ToString(CultureInfo.InvariantCulture).Length;
        var unit = (decimal)Math.Pow(10, Math.Max(length - 2, length / 2));
        return (long)(decimal.Round(amount / unit) * unit);
    }

    /// <summary>Returns all offers that suit the player now. The trader makes one of them.</summary>
    public IReadOnlyList<CurrenciesTraderOfferCurrencies> CollectAvailableOffers(int level) =>
        [.. _offerGenerators.SelectMany(generator => generator.GenerateOfferPrices(level)).SelectMany(price => GenerateOffers(price, level))];

    /// <summary>Returns the offer for a price, followed by offers whose price is split over the less valuable currencies.</summary>
    public IEnumerable<CurrenciesTraderOfferCurrencies> GenerateOffers(Currency offerPrice, int level)
    {
        var toCurrency = Properties.GetNextCurrencyInHierarchy(offerPrice.Name);
        var splits = Math.Min(Properties.GetCurrencyHierarchyIndex(offerPrice.Name), Properties.SplitFromCurrenciesIterations);
        for (var parts = 1; parts <= 1 + Math.Max(0, splits); parts++)
            yield return CalculateOffer(Split(offerPrice, parts), toCurrency, level);
    }

    public CurrenciesTraderOfferCurrencies CalculateOffer(Currencies offerPrice, string toCurrency, int level)
    {
        var (fromCurrencies, total) = (new Currencies(), 0m);
        foreach (var (currency, amount) in offerPrice)
        {
            var paid = Math.Max(1, RoundCurrencyAmount(ClampCurrencyAmount(currency, amount, level)));
            fromCurrencies.SetValue(currency, paid);
            total += ConvertFromCurrencyAmountToToCurrencyAmount(currency, paid, toCurrency, level);
        }
        return new CurrenciesTraderOfferCurrencies(fromCurrencies, new Currencies(toCurrency, RoundCurrencyAmount(total)));
    }

    /// <summary>Limits a price to a share of what the player has, and to the limits in the game data.</summary>
    public decimal ClampCurrencyAmount(string currency, decimal amount, int level)
    {
        var (minimum, maximum) = (Properties.GetMinimumOfferAmount(currency, level), Properties.GetMaximumOfferAmount(currency, level));
        if (minimum <= 0 || maximum <= 0)
            return amount;
        var owned = Currency.Multiply(_balance.GetValue(currency), Properties.FromCurrencyOwnedAmountMultiplier);
        return QVBUtilities.Clamp(amount, minimum, Math.Min(owned, maximum));
    }

    /// <summary>Returns what an amount is worth in a more valuable currency; at least 1.</summary>
    public decimal ConvertFromCurrencyAmountToToCurrencyAmount(string fromCurrency, decimal amount, string toCurrency, int level)
    {
        decimal converted = Properties.InverseScale(fromCurrency, amount, level);
        for (var currency = fromCurrency; currency != toCurrency && currency != Currency.InvalidCurrency;)
        {
            converted *= Properties.GetConversionMultiplier(currency);
            currency = Properties.GetNextCurrencyInHierarchy(currency);
        }
        return Math.Max(1, decimal.Round(converted));
    }

    // All parts have the same value. Each is in a less valuable currency than the one before.
    private Currencies Split(Currency price, int parts)
    {
        var split = new Currencies();
        var currency = price.Name;
        var part = price.Value / parts;
        while (split.KeyCount < parts && currency != Currency.InvalidCurrency)
        {
            split.SetValue(currency, part);
            var rate = Properties.GetConversionMultiplier(currency);
            if (rate <= 0)
                break;
            (part, currency) = ((part / rate).ToLongSafe(), Properties.GetPreviousCurrencyInHierarchy(currency));
        }
        return split;
    }
}
