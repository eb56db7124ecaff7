using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The game data of the trader for one currency. Amounts grow with the player's level.</summary>
[BalancePropertyClass("currenciesTraderCurrency")]
[BalanceHiddenProperty("scaleFactor", RequiredKey = false, ParseType = typeof(decimal))]
[BalanceHiddenProperty("maxScaleFactorLevel", RequiredKey = false, ParseType = typeof(int))]
public sealed class CurrenciesTraderCurencyProperties(IPropertyDictionary group)
{
    public string Currency => group.BaseKey;

    /// <summary>The amount of the next currency that one unit is worth.</summary>
    [BalanceProperty("conversionMultiplier", RequiredKey = false)]
    public decimal ConversionMultiplier { get; } = group.GetOptionalProperty("conversionMultiplier", 0m);

    /// <summary>If the player has less than this, the trader offers a part of the missing amount.</summary>
    [BalanceProperty("missingCurrencyThreshold", RequiredKey = false)]
    public decimal MissingCurrencyThreshold { get; } = group.GetOptionalProperty("missingCurrencyThreshold", 0m);

    [BalanceProperty("missingCurrencyMinimumAmount", RequiredKey = false)]
    public decimal MissingCurrencyMinimumAmount { get; } = group.GetOptionalProperty("missingCurrencyMinimumAmount", 0m);

    /// <summary>If the player has more than this, the trader asks for a part of the excess.</summary>
    [BalanceProperty("excessCurrencyThreshold", RequiredKey = false)]
    public decimal ExcessCurrencyThreshold { get; } = group.GetOptionalProperty("excessCurrencyThreshold", 0m);

    [BalanceProperty("excessCurrencyMinimumAmount", RequiredKey = false)]
    public decimal ExcessCurrencyMinimumAmount { get; } = group.GetOptionalProperty("excessCurrencyMinimumAmount", 0m);

    [BalanceProperty("minimumOfferAmount", RequiredKey = false)]
    public decimal MinimumOfferAmount { get; } = group.GetOptionalProperty("minimumOfferAmount", 0m);

    [BalanceProperty("maximumOfferAmount", RequiredKey = false)]
    public decimal MaximumOfferAmount { get; } = group.GetOptionalProperty("maximumOfferAmount", 0m);

    /// <summary>How fast the amounts grow with the level.</summary>
    public decimal ScaleFactor { get; } = group.GetOptionalProperty("scaleFactor", 0m);

    /// <summary>The level from which the amounts stay the same.</summary>
    public int MaxScaleFactorLevel { get; } = group.GetOptionalProperty("maxScaleFactorLevel", 0);
}
