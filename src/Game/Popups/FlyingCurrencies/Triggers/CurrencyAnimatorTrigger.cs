using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>Watches a part of the game, and tells what is to fly when the player gains something there.</summary>
public abstract class CurrencyAnimatorTrigger
{
    private const float DelayBetweenObjects = 0.1f;
    private const int MaxAmountOfFlyingCurrencies = 30;

    /// <summary>Raised once for each picture.</summary>
    public event Action<FlyingObjectData>? TriggeredEvent;

    /// <summary>Stops watching.</summary>
    public abstract void Release();

    protected void Show(FlyingObjectData data) => TriggeredEvent?.Invoke(data);

    /// <summary>Shows a gain as several pictures, of which the last brings the amount. Returns when the next gain may follow.</summary>
    protected float ShowCurrencies(Currency currency, int amount, decimal multiplier = 1, float delay = 0, object? earnSource = null)
    {
        var count = Math.Min(amount, MaxAmountOfFlyingCurrencies);
        for (var index = 1; index <= count; index++, delay += DelayBetweenObjects)
        {
            var carried = index == count ? currency : new Currency(currency.Name, 0);
            Show(new FlyingCurrencyData(carried, multiplier, delay, earnSource));
        }
        return delay;
    }
}
