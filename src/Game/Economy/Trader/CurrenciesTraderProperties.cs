using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>How the trader finds his offers, and how long he stays.</summary>
[BalancePropertyClass("currenciesTrader", IsBaseKey = true)]
[BalanceTraderHierarchy]
[BalanceMinimumProperties(1, "offerDurationSeconds", "refreshIntervalSecondsMin")]
[BalanceMinimumProperties(0, "splitFromCurrenciesIterations")]
public sealed class CurrenciesTraderProperties(IPropertyDictionary group) : IPropertyGroup<CurrenciesTraderProperties>
{
    private readonly Dictionary<string, CurrenciesTraderCurrencyProperties> _currencies =
        group.GetAllNestedPropertyDictionariesWithType("currenciesTraderCurrency", node => new CurrenciesTraderCurrencyProperties(node))
            .ToDictionary(currency => currency.Currency);

    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");

    /// <summary>He takes a currency and gives the one after it.</summary>
    public IReadOnlyList<string> CurrencyHierarchy { get; } = group.GetPropertyList<string>("currencyHierarchy");

    /// <summary>How much of what the player lacks is offered.</summary>
    public decimal MissingCurrencyAmountMultiplier { get; } = group.GetProperty<decimal>("missingCurrencyAmountMultiplier");

    /// <summary>How much of what the player has too much of is asked for.</summary>
    public decimal ExcessCurrencyAmountMultiplier { get; } = group.GetProperty<decimal>("excessCurrencyAmountMultiplier");

    /// <summary>The largest share of what the player owns that is asked for.</summary>
    public decimal FromCurrencyOwnedAmountMultiplier { get; } = group.GetProperty<decimal>("fromCurrencyOwnedAmountMultiplier");

    public double OfferDurationSeconds { get; } = group.GetProperty<double>("offerDurationSeconds");

    public double RefreshIntervalSecondsMin { get; } = group.GetProperty<double>("refreshIntervalSecondsMin");

    public double RefreshIntervalSecondsMax { get; } = group.GetProperty<double>("refreshIntervalSecondsMax");

    /// <summary>Over how many more currencies a price may be split.</summary>
    public int SplitFromCurrenciesIterations { get; } = group.GetProperty<int>("splitFromCurrenciesIterations");

    public static CurrenciesTraderProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("currenciesTrader"));

    public CurrenciesTraderCurrencyProperties? GetCurrencyProperties(string currency) => _currencies.GetValueOrDefault(currency);
}
