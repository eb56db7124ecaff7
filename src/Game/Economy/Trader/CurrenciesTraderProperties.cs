using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>How the trader creates offers, and how long they last.</summary>
[BalancePropertyClass("currenciesTrader", IsBaseKey = true)]
public sealed class CurrenciesTraderProperties(IPropertyDictionary group) : IPropertyGroup<CurrenciesTraderProperties>
{
    private readonly Dictionary<string, CurrenciesTraderCurrencyProperties> _currencies =
        group.GetAllNestedPropertyDictionariesWithType("currenciesTraderCurrency", node => new CurrenciesTraderCurrencyProperties(node))
            .ToDictionary(currency => currency.Currency);

    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");

    /// <summary>The trader takes a currency and gives the next one in this list.</summary>
    public IReadOnlyList<string> CurrencyHierarchy { get; } = group.GetPropertyList<string>("currencyHierarchy");

    /// <summary>The share of a missing amount that the trader offers.</summary>
    public decimal MissingCurrencyAmountMultiplier { get; } = group.GetProperty<decimal>("missingCurrencyAmountMultiplier");

    /// <summary>The share of an excess amount that the trader asks for.</summary>
    public decimal ExcessCurrencyAmountMultiplier { get; } = group.GetProperty<decimal>("excessCurrencyAmountMultiplier");

    /// <summary>The maximum share of the player's amount that the trader asks for.</summary>
    public decimal FromCurrencyOwnedAmountMultiplier { get; } = group.GetProperty<decimal>("fromCurrencyOwnedAmountMultiplier");

    public double OfferDurationSeconds { get; } = group.GetProperty<double>("offerDurationSeconds");

    public double RefreshIntervalSecondsMin { get; } = group.GetProperty<double>("refreshIntervalSecondsMin");

    public double RefreshIntervalSecondsMax { get; } = group.GetProperty<double>("refreshIntervalSecondsMax");

    /// <summary>The number of additional currencies over which a price can be split.</summary>
    public int SplitFromCurrenciesIterations { get; } = group.GetProperty<int>("splitFromCurrenciesIterations");

    public static CurrenciesTraderProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("currenciesTrader"));

    public CurrenciesTraderCurrencyProperties? GetCurrencyProperties(string currency) => _currencies.GetValueOrDefault(currency);
}
