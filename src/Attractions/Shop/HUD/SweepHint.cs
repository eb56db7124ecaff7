using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Tells whoever clicks coin after coin that one stroke collects them all, until he has done it once.</summary>
public sealed class SweepHint : Component
{
    private const int MostClicks = 6;
    private const double LongestPause = 4;

    private readonly Component _purse;
    private HUDHint? _hint;
    private double _lastCoin;
    private int _clicks;

    public SweepHint(Balance balance, Component purse)
    {
        _purse = purse;
        Listen<Action<Currencies, CurrenciesEarnedReason>>(OnEarned, on => balance.CurrenciesEarnedEvent += on, on => balance.CurrenciesEarnedEvent -= on);
    }

    private void OnEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (reason is not CurrenciesEarnedReason.BuildingCollect || !currencies.ContainsPositive(CurrencyType.Cash))
            return;
        var now = Application.Current.Clock.RealTime;
        _clicks = now - _lastCoin <= LongestPause ? _clicks + 1 : 1;
        _lastCoin = now;
        if (_clicks == MostClicks && !TakingSweep.IsKnown)
            HUDHint.Explain(_purse, Localization.Key("sweep_coins"), ref _hint, isPassing: true);
    }
}
