namespace Harborside.Game.Economy;

/// <summary>How a gain is shown: as pictures that fly to the HUD.</summary>
/// <param name="earnSource">The object of the game from which the pictures start.</param>
/// <param name="multiplier">The multiplier of an event, which is already included in the amount.</param>
/// <param name="currenciesEarnedReason">Some gains fly to another counter, depending on their reason.</param>
public sealed class FlyingCurrenciesData(
    object? earnSource = null, int amountOfFlyingCurrencies = 1, decimal multiplier = 1,
    CurrenciesEarnedReason currenciesEarnedReason = CurrenciesEarnedReason.Unknown)
{
    public static readonly FlyingCurrenciesData Default = new();

    private const int MaxAmountOfFlyingCurrencies = 30;

    public object? EarnSource => earnSource;

    public int AmountOfFlyingCurrencies { get; } = Math.Clamp(amountOfFlyingCurrencies, 0, MaxAmountOfFlyingCurrencies);

    public decimal Multiplier => multiplier;

    public CurrenciesEarnedReason CurrenciesEarnedReason => currenciesEarnedReason;
}
