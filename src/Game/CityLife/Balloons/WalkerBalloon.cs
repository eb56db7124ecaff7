using System.Collections;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>A reward or message that a walker carries in a balloon, until the player collects it or it expires.</summary>
public abstract class WalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
{
    private Routine? _expireRoutine;
    private bool _isShown;

    public event Action<WalkerBalloon>? ExpiredEvent;

    /// <summary>Raised when the player has received a currency, with the amount, the multiplier that it includes, and the sound.</summary>
    public event Action<Currency, decimal, Clip>? CurrenciesCollectedEvent;

    public WalkerBalloonType WalkerBalloonType => data.Properties.BalloonType;

    public bool IsExpired { get; private set; }

    /// <summary>Whether the balloon may be given to a walker now.</summary>
    public virtual bool IsAvailable => data.IsAvailable;

    protected WalkerBalloonDependencies Dependencies => dependencies;

    /// <summary>Called when a walker receives the balloon, even if the player can't see the walker.</summary>
    public virtual void OnCarried()
    {
    }

    /// <summary>Called when the player can see the balloon. Its display time starts.</summary>
    public void Shown()
    {
        if (_isShown || IsExpired)
            return;
        _isShown = true;
        data.Shown();
        if (data.Properties.ShowDurationSeconds >= 0)
            _expireRoutine = dependencies.RoutineRunner.BeginRoutine(WaitForExpiry());
    }

    /// <summary>Called when the player clicks the balloon.</summary>
    public void Collect()
    {
        if (IsExpired)
            return;
        data.Collected();
        dependencies.GameStats.WalkerBalloonTapped(walkerType);
        OnCollected();
        Expire();
    }

    /// <summary>Removes the balloon.</summary>
    public void Expire()
    {
        if (IsExpired)
            return;
        IsExpired = true;
        _expireRoutine?.Stop();
        if (_isShown)
            data.Hidden();
        OnExpired();
        ExpiredEvent?.Invoke(this);
    }

    protected abstract void OnCollected();

    protected virtual void OnExpired()
    {
    }

    protected void Earn(Currency currency, decimal multiplier = 1, Clip clip = Clip.CollectCoinsCash)
    {
        var flyingCurrencies = (int)decimal.Round(multiplier);
        dependencies.Balance.EarnCurrencies(
            currency, CurrenciesEarnedReason.WalkerBalloon,
            new FlyingCurrenciesData(this, flyingCurrencies, multiplier));
        CurrenciesCollectedEvent?.Invoke(currency, multiplier, clip);
    }

    private IEnumerator WaitForExpiry()
    {
        yield return new WaitForUnscaledTimeSeconds(data.Properties.ShowDurationSeconds);
        Expire();
    }
}
