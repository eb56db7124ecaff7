using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The game data of the trader for one currency. Amounts grow with the player's level.</summary>
[BalancePropertyClass("currenciesTraderCurrency")]
public sealed class CurrenciesTraderCurrencyProperties(IPropertyDictionary group)
{
    private readonly decimal _scaleFactor = group.GetOptionalProperty("scaleFactor", 0m);
    private readonly int _maxScaleFactorLevel = group.GetOptionalProperty("maxScaleFactorLevel", 0);

    public string Currency => group.BaseKey;

    /// <summary>The amount of the next currency that one unit is worth.</summary>
    public decimal ConversionMultiplier { get; } = group.GetOptionalProperty("conversionMultiplier", 0m);

    /// <summary>If the player has less than this, the trader offers a part of the missing amount.</summary>
    public decimal MissingCurrencyThreshold { get; } = group.GetOptionalProperty("missingCurrencyThreshold", 0m);

    public decimal MissingCurrencyMinimumAmount { get; } = group.GetOptionalProperty("missingCurrencyMinimumAmount", 0m);

    /// <summary>If the player has more than this, the trader asks for a part of the excess.</summary>
    public decimal ExcessCurrencyThreshold { get; } = group.GetOptionalProperty("excessCurrencyThreshold", 0m);

    public decimal ExcessCurrencyMinimumAmount { get; } = group.GetOptionalProperty("excessCurrencyMinimumAmount", 0m);

    public decimal MinimumOfferAmount { get; } = group.GetOptionalProperty("minimumOfferAmount", 0m);

    public decimal MaximumOfferAmount { get; } = group.GetOptionalProperty("maximumOfferAmount", 0m);

    /// <summary>Returns the factor by which amounts grow up to a level.</summary>
    public decimal GetScale(int level) => (decimal)Math.Exp((double)(Math.Min(level, _maxScaleFactorLevel) * _scaleFactor));
}
