using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>A conversion of one currency into another that commercial buildings can do.</summary>
[BalancePropertyClass("currencyConversion")]
public sealed class CurrencyConversionProperties(IPropertyDictionary group)
{
    [BalanceProperty("fromCurrency")]
    public Currency FromCurrency { get; } = group.GetProperty<Currency>("fromCurrency");

    /// <summary>The result before the multiplier of the building.</summary>
    [BalanceProperty("toCurrency")]
    public Currency ToCurrency { get; } = group.GetProperty<Currency>("toCurrency");

    /// <summary>In seconds.</summary>
    [BalanceProperty("timeInSeconds")]
    public float Duration { get; } = group.GetProperty<float>("timeInSeconds");

    [BalanceProperty("buttonStyle", RequiredKey = false)]
    public ButtonStyleType ButtonStyle { get; } = group.GetOptionalProperty("buttonStyle", ButtonStyleType.RectangleLarge_Green);

    public static IReadOnlyList<CurrencyConversionProperties> CreateAll(IPropertyDictionaryRoot root) =>
        root.GetPropertyDictionariesWithType("currencyConversion", group => new CurrencyConversionProperties(group));
}
