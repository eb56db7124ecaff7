using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Tells whoever clicks coin after coin that one stroke collects them all, until he has done it once.</summary>
public sealed class SweepHint : Component
{
    private const string IsKnownKey = "HasDrawnAcrossCoins";
    private const int MostClicks = 6;

    // A hand needs longer for two clicks, and nobody who stops in between is in a hurry.
    private const double ShortestPause = 0.12, LongestPause = 4;

    private readonly Component _purse;
    private HUDHint? _hint;
    private double _lastCoin;
    private int _clicks;

    public SweepHint(Balance balance, Component purse)
    {
        _purse = purse;
        if (Application.Current.Preferences.GetInt(IsKnownKey, 0) == 0)
            Listen<Action<Currencies, CurrenciesEarnedReason>>(OnEarned, on => balance.CurrenciesEarnedEvent += on, on => balance.CurrenciesEarnedEvent -= on);
    }

    private void OnEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (reason is not CurrenciesEarnedReason.BuildingCollect || !currencies.ContainsPositive(CurrencyType.Cash))
            return;
        var now = Application.Current.Clock.RealTime;
        var pause = now - _lastCoin;
        _lastCoin = now;
        if (pause < ShortestPause)
        {
            Application.Current.Preferences.SetInt(IsKnownKey, 1);
            StopListening();
            return;
        }
        _clicks = pause <= LongestPause ? _clicks + 1 : 1;
        if (_clicks == MostClicks)
            HUDHint.Explain(_purse, Localization.Key("sweep_coins"), ref _hint, isPassing: true);
    }
}
