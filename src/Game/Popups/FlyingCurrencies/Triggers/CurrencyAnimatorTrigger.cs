using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>Observes a part of the game, and reports which pictures should fly when the player gains something there.</summary>
public abstract class CurrencyAnimatorTrigger
{
    /// <summary>Seconds between the starts of pictures that belong together.</summary>
    public const float DelayBetweenObjects = 0.1f;

    private const int MaxAmountOfFlyingCurrencies = 30;

    /// <summary>Raised once for each picture.</summary>
    public event Action<FlyingObjectData>? TriggeredEvent;

    /// <summary>Ends the subscriptions to the game.</summary>
    public abstract void Release();

    protected void Show(FlyingObjectData data) => TriggeredEvent?.Invoke(data);

    /// <summary>
    /// Shows a gain as several pictures, of which the last one carries the amount. Returns the delay after which the next gain can follow.
    /// </summary>
    protected float ShowCurrencies(
        Currency currency, int amount, CurrenciesEarnedReason reason = CurrenciesEarnedReason.Unknown, decimal multiplier = 1, float delay = 0,
        object? earnSource = null)
    {
        var count = Math.Min(amount, MaxAmountOfFlyingCurrencies);
        for (var index = 1; index <= count; index++, delay += DelayBetweenObjects)
        {
            var carried = index == count ? currency : new Currency(currency.Name, 0);
            Show(new FlyingCurrencyData(carried, reason, multiplier, delay, earnSource));
        }
        return delay;
    }
}
