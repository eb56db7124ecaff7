using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>Something for the player, carried by a walker until it is taken or its time is over.</summary>
public abstract class WalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
{
    private Routine? _expireRoutine;
    private bool _isCarried, _isShown;

    public event Action<WalkerBalloon>? ExpiredEvent;

    /// <summary>It has paid. Hands over the multiplier that is part of the amount, and the sound.</summary>
    public event Action<Currency, decimal, Clip>? CurrenciesCollectedEvent;

    public WalkerBalloonType WalkerBalloonType => data.Properties.BalloonType;

    public bool IsExpired { get; private set; }

    /// <summary>Whether it may be given to a walker now.</summary>
    public virtual bool IsAvailable => data.IsAvailable;

    protected WalkerBalloonDependencies Dependencies => dependencies;

    /// <summary>A walker has it from now on, whether or not he can be seen.</summary>
    public void Carry()
    {
        _isCarried = true;
        data.Carried();
        OnCarried();
    }

    /// <summary>The player can see it: its time begins.</summary>
    public void Shown()
    {
        if (_isShown || IsExpired)
            return;
        _isShown = true;
        data.Shown();
        if (data.Properties.ShowDurationSeconds >= 0)
            _expireRoutine = dependencies.RoutineRunner.BeginRoutine(WaitForExpiry());
    }

    /// <summary>The player takes it.</summary>
    public void Collect()
    {
        if (IsExpired)
            return;
        data.Collected();
        dependencies.GameStats.WalkerBalloonTapped(walkerType);
        OnCollected();
        Expire();
    }

    /// <summary>It flies away.</summary>
    public void Expire()
    {
        if (IsExpired)
            return;
        IsExpired = true;
        _expireRoutine?.Stop();
        if (_isCarried)
            data.Gone();
        OnExpired();
        ExpiredEvent?.Invoke(this);
    }

    protected virtual void OnCarried()
    {
    }

    protected abstract void OnCollected();

    protected virtual void OnExpired()
    {
    }

    protected void Earn(Currency currency, decimal multiplier = 1, Clip clip = Clip.CollectCoinsCash)
    {
        var flyingCurrencies = (int)decimal.Round(multiplier);
        dependencies.Balance.EarnCurrencies(
            currency, CurrenciesEarnedReason.WalkerBalloon, new FlyingCurrenciesData(this, flyingCurrencies, multiplier));
        CurrenciesCollectedEvent?.Invoke(currency, multiplier, clip);
    }

    private IEnumerator WaitForExpiry()
    {
        yield return new WaitForUnscaledTimeSeconds(data.Properties.ShowDurationSeconds);
        Expire();
    }
}
