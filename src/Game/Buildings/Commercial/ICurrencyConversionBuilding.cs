using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that can turn one currency into another.</summary>
public interface ICurrencyConversionBuilding : IBuilding
{
    /// <summary>Tells whether a conversion runs now.</summary>
    event Action<bool>? CurrencyConversionStateChangedEvent;

    CurrencyConversionProcess? CurrencyConversionProcess { get; }

    /// <summary>What this building makes of it.</summary>
    Currency ApplyMultiplierToCurrencyConversion(Currency toCurrency);

    void StartCurrencyConversion(CurrencyConversionProperties conversion);
}
