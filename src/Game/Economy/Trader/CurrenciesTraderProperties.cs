using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>How the trader creates offers, and how long they last.</summary>
[BalancePropertyClass("currenciesTrader", IsBaseKey = true)]
public sealed class CurrenciesTraderProperties(IPropertyDictionary group) : IPropertyGroup<CurrenciesTraderProperties>
{
    private readonly Dictionary<string, CurrenciesTraderCurencyProperties> _currencies =
        group.GetAllNestedPropertyDictionariesWithType("currenciesTraderCurrency", node => new CurrenciesTraderCurencyProperties(node))
            .ToDictionary(currency => currency.Currency);

    [BalanceProperty("unlockLevel")]
    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");

    /// <summary>The trader takes a currency and gives the next one in this list.</summary>
    [BalanceProperty("currencyHierarchy")]
    public IReadOnlyList<string> CurrencyHierarchy { get; } = group.GetPropertyList<string>("currencyHierarchy");

    /// <summary>The share of a missing amount that the trader offers.</summary>
    [BalanceProperty("missingCurrencyAmountMultiplier")]
    public decimal MissingCurrencyAmountMultiplier { get; } = group.GetProperty<decimal>("missingCurrencyAmountMultiplier");

    /// <summary>The share of an excess amount that the trader asks for.</summary>
    [BalanceProperty("excessCurrencyAmountMultiplier")]
    public decimal ExcessCurrencyAmountMultiplier { get; } = group.GetProperty<decimal>("excessCurrencyAmountMultiplier");

    /// <summary>The maximum share of the player's amount that the trader asks for.</summary>
    [BalanceProperty("fromCurrencyOwnedAmountMultiplier")]
    public decimal FromCurrencyOwnedAmountMultiplier { get; } = group.GetProperty<decimal>("fromCurrencyOwnedAmountMultiplier");

    [BalanceProperty("offerDurationSeconds")]
    public double OfferDurationSeconds { get; } = group.GetProperty<double>("offerDurationSeconds");

    [BalanceProperty("refreshIntervalSecondsMin")]
    public double RefreshIntervalSecondsMin { get; } = group.GetProperty<double>("refreshIntervalSecondsMin");

    [BalanceProperty("refreshIntervalSecondsMax")]
    public double RefreshIntervalSecondsMax { get; } = group.GetProperty<double>("refreshIntervalSecondsMax");

    /// <summary>The number of additional currencies over which a price can be split.</summary>
    [BalanceProperty("splitFromCurrenciesIterations")]
    public int SplitFromCurrenciesIterations { get; } = group.GetProperty<int>("splitFromCurrenciesIterations");

    public static CurrenciesTraderProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("currenciesTrader"));

    /// <summary>Returns the factor by which amounts grow up to a level.</summary>
    public static decimal GetExponentialScale(int level, int maxLevel, decimal scaleFactor) =>
        (decimal)Math.Exp((double)(Math.Min(level, maxLevel) * scaleFactor));

    public static long ScaleCurrencyAmount(decimal amount, int level, int maxLevel, decimal scaleFactor) =>
        CurrenciesTrader.RoundCurrencyAmount(amount * GetExponentialScale(level, maxLevel, scaleFactor));

    /// <summary>Returns -1 if the trader doesn't know the currency.</summary>
    public int GetCurrencyHierarchyIndex(string currency) => CurrencyHierarchy.IndexOf(currency);

    /// <summary>Returns the more valuable currency, or "Invalid" after the last one.</summary>
    public string GetNextCurrencyInHierarchy(string currency) => GetCurrencyAt(GetCurrencyHierarchyIndex(currency) + 1);

    /// <summary>Returns the less valuable currency, or "Invalid" before the first one.</summary>
    public string GetPreviousCurrencyInHierarchy(string currency) => GetCurrencyAt(GetCurrencyHierarchyIndex(currency) - 1);

    /// <summary>Returns the amount of the next currency that one unit is worth.</summary>
    public decimal GetConversionMultiplier(string currency) => Find(currency)?.ConversionMultiplier ?? 1;

    public long GetMinimumOfferAmount(string currency, int level) => Scale(currency, level, data => data.MinimumOfferAmount);

    public long GetMaximumOfferAmount(string currency, int level) => Scale(currency, level, data => data.MaximumOfferAmount);

    public long GetMissingCurrencyThreshold(string currency, int level) => Scale(currency, level, data => data.MissingCurrencyThreshold);

    public long GetMissingCurrencyMinimumAmount(string currency, int level) => Scale(currency, level, data => data.MissingCurrencyMinimumAmount);

    public long GetExcessCurrencyThreshold(string currency, int level) => Scale(currency, level, data => data.ExcessCurrencyThreshold);

    public long GetExcessCurrencyMinimumAmount(string currency, int level) => Scale(currency, level, data => data.ExcessCurrencyMinimumAmount);

    /// <summary>Returns what an amount would be without the growth up to a level.</summary>
    public long InverseScale(string currency, decimal amount, int level) => Find(currency) is { } data
        ? CurrenciesTrader.RoundCurrencyAmount(amount / GetExponentialScale(level, data.MaxScaleFactorLevel, data.ScaleFactor))
        : 0;

    private string GetCurrencyAt(int index) => CurrencyHierarchy.ElementAtOrDefault(index) ?? Currency.InvalidCurrency;

    private long Scale(string currency, int level, Func<CurrenciesTraderCurencyProperties, decimal> amount) => Find(currency) is { } data
        ? ScaleCurrencyAmount(amount(data), level, data.MaxScaleFactorLevel, data.ScaleFactor)
        : 0;

    private CurrenciesTraderCurencyProperties? Find(string currency) => _currencies.GetValueOrDefault(currency);
}
