using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that can convert one currency into another.</summary>
public interface ICurrencyConversionBuilding : IBuilding
{
    /// <summary>Raised when a conversion starts (true) or ends (false).</summary>
    event Action<bool>? CurrencyConversionStateChangedEvent;

    CurrencyConversionProcess? CurrencyConversionProcess { get; }

    /// <summary>Applies the multiplier of this building to the result of a conversion.</summary>
    Currency ApplyMultiplierToCurrencyConversion(Currency toCurrency);

    void StartCurrencyConversion(CurrencyConversionProperties conversion);
}
