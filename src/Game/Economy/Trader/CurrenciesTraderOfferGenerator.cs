using System.Globalization;

namespace Harborside.Game.Economy;

/// <summary>What the player pays in an offer, and what the player receives.</summary>
public sealed record CurrenciesTraderOfferCurrencies(Currencies FromCurrencies, Currencies ToCurrencies);

/// <summary>
/// Calculates all offers that suit the player now: for currencies of which the player has too much, or too little. Each price is also
/// offered split over the cheaper currencies.
/// </summary>
public sealed class CurrenciesTraderOfferGenerator(CurrenciesTraderProperties properties, Balance balance)
{
    private readonly IReadOnlyList<string> _hierarchy = properties.CurrencyHierarchy;

    public IReadOnlyList<CurrenciesTraderOfferCurrencies> CollectAvailableOffers(int level) =>
    [
        .. GetPricesForExcess(level).Concat(GetPricesForMissing(level))
            .SelectMany(price => GenerateOffers(price.Index, price.Amount, level)),
    ];

    /// <summary>Rounds an amount to one or two significant digits, for example 1,234 to 1,200.</summary>
    internal static long RoundCurrencyAmount(decimal amount)
    {
        var length = decimal.Round(amount).ToString(CultureInfo.InvariantCulture).Length;
        var unit = (decimal)Math.Pow(10, Math.Max(length - 2, length / 2));
        return (long)(decimal.Round(amount / unit) * unit);
    }

    private IEnumerable<(int Index, long Amount)> GetPricesForExcess(int level)
    {
        for (var index = 0; index < _hierarchy.Count - 1; index++)
        {
            var excess = balance.GetValue(_hierarchy[index]) - Scale(index, level, currency => currency.ExcessCurrencyThreshold);
            if (excess > Scale(index, level, currency => currency.ExcessCurrencyMinimumAmount))
                yield return (index, Currency.Multiply(excess, properties.ExcessCurrencyAmountMultiplier, RoundingMethod.Floor));
        }
    }

    private IEnumerable<(int Index, long Amount)> GetPricesForMissing(int level)
    {
        for (var index = 1; index < _hierarchy.Count; index++)
        {
            var missing = Scale(index, level, currency => currency.MissingCurrencyThreshold) - balance.GetValue(_hierarchy[index]);
            var rate = GetConversionMultiplier(index - 1);
            if (missing > Scale(index, level, currency => currency.MissingCurrencyMinimumAmount) && rate > 0)
                yield return (index - 1, (missing * properties.MissingCurrencyAmountMultiplier / rate).ToLongSafe());
        }
    }

    private IEnumerable<CurrenciesTraderOfferCurrencies> GenerateOffers(int index, long amount, int level)
    {
        var maxParts = 1 + Math.Min(index, properties.SplitFromCurrenciesIterations);
        for (var parts = 1; parts <= maxParts; parts++)
            yield return CalculateOffer(Split(index, amount, parts), index + 1, level);
    }

    // All parts have the same value. Each is in a cheaper currency than the one before.
    private IEnumerable<(int Index, long Amount)> Split(int index, long amount, int parts)
    {
        var part = amount / parts;
        for (var last = index - parts + 1; index >= last; index--)
        {
            yield return (index, part);
            var rate = GetConversionMultiplier(index);
            if (rate <= 0)
                yield break;
            part = (part / rate).ToLongSafe();
        }
    }

    private CurrenciesTraderOfferCurrencies CalculateOffer(IEnumerable<(int Index, long Amount)> price, int toIndex, int level)
    {
        var fromCurrencies = new Currencies();
        var total = 0m;
        foreach (var (index, amount) in price)
        {
            var paid = Math.Max(1, RoundCurrencyAmount(ClampToOwned(index, amount, level)));
            fromCurrencies.SetValue(_hierarchy[index], paid);
            total += Convert(index, paid, toIndex, level);
        }
        return new CurrenciesTraderOfferCurrencies(fromCurrencies, new Currencies(_hierarchy[toIndex], RoundCurrencyAmount(total)));
    }

    private long ClampToOwned(int index, long amount, int level)
    {
        var minimum = Scale(index, level, currency => currency.MinimumOfferAmount);
        var maximum = Scale(index, level, currency => currency.MaximumOfferAmount);
        if (minimum <= 0 || maximum <= 0)
            return amount;
        var owned = Currency.Multiply(balance.GetValue(_hierarchy[index]), properties.FromCurrencyOwnedAmountMultiplier);
        return QVBUtilities.Clamp(amount, minimum, Math.Min(owned, maximum));
    }

    private decimal Convert(int index, long amount, int toIndex, int level)
    {
        var scale = GetProperties(index)?.GetScale(level);
        decimal converted = scale == null ? 0 : RoundCurrencyAmount(amount / scale.Value);
        for (; index < toIndex; index++)
            converted *= GetConversionMultiplier(index);
        return Math.Max(1, decimal.Round(converted));
    }

    private decimal GetConversionMultiplier(int index) => GetProperties(index)?.ConversionMultiplier ?? 1;

    private long Scale(int index, int level, Func<CurrenciesTraderCurrencyProperties, decimal> value) =>
        GetProperties(index) is { } currency ? RoundCurrencyAmount(value(currency) * currency.GetScale(level)) : 0;

    private CurrenciesTraderCurrencyProperties? GetProperties(int index) => properties.GetCurrencyProperties(_hierarchy[index]);
}
