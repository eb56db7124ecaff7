using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>How the trader deals with one currency. Amounts grow with the player's level.</summary>
[BalancePropertyClass("currenciesTraderCurrency")]
public sealed class CurrenciesTraderCurrencyProperties(IPropertyDictionary group)
{
    private readonly decimal _scaleFactor = group.GetOptionalProperty("scaleFactor", 0m);
    private readonly int _maxScaleFactorLevel = group.GetOptionalProperty("maxScaleFactorLevel", 0);

    public string Currency => group.BaseKey;

    /// <summary>How much of the next currency one unit is worth.</summary>
    public decimal ConversionMultiplier { get; } = group.GetOptionalProperty("conversionMultiplier", 0m);

    /// <summary>What the player should hold; the trader offers what is missing.</summary>
    public decimal MissingCurrencyThreshold { get; } = group.GetOptionalProperty("missingCurrencyThreshold", 0m);

    public decimal MissingCurrencyMinimumAmount { get; } = group.GetOptionalProperty("missingCurrencyMinimumAmount", 0m);

    /// <summary>What the player needs at most; the trader asks for what is beyond.</summary>
    public decimal ExcessCurrencyThreshold { get; } = group.GetOptionalProperty("excessCurrencyThreshold", 0m);

    public decimal ExcessCurrencyMinimumAmount { get; } = group.GetOptionalProperty("excessCurrencyMinimumAmount", 0m);

    public decimal MinimumOfferAmount { get; } = group.GetOptionalProperty("minimumOfferAmount", 0m);

    public decimal MaximumOfferAmount { get; } = group.GetOptionalProperty("maximumOfferAmount", 0m);

    /// <summary>By how much amounts have grown at that level.</summary>
    public decimal GetScale(int level) => (decimal)Math.Exp((double)(Math.Min(level, _maxScaleFactorLevel) * _scaleFactor));
}
