using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Tells whoever clicks coin after coin that one stroke collects them all: once, and nobody who has done it before.</summary>
public sealed class CollectSwipeHint : Component
{
    private const string IsToldKey = "HasBeenToldOfStroke";

    // Who takes his time never has many in a row.
    private const int MostInRow = 4, MostInAll = 15;
    private const double LongestPause = 4;

    private readonly Component _purse;
    private HUDHint? _hint;
    private double _lastCoin;
    private int _inRow, _inAll;

    public CollectSwipeHint(Balance balance, Component purse)
    {
        _purse = purse;
        Listen<Action<Currencies, CurrenciesEarnedReason>>(OnEarned, on => balance.CurrenciesEarnedEvent += on, on => balance.CurrenciesEarnedEvent -= on);
    }

    private void OnEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (reason is not CurrenciesEarnedReason.BuildingCollect || !currencies.ContainsPositive(CurrencyType.Cash))
            return;
        var now = Application.Current.Clock.RealTime;
        _inRow = now - _lastCoin <= LongestPause ? _inRow + 1 : 1;
        _inAll++;
        _lastCoin = now;
        var preferences = Application.Current.Preferences;
        if ((_inRow != MostInRow && _inAll != MostInAll) || CollectSwipe.IsKnown || preferences.GetBool(IsToldKey, false))
            return;
        preferences.SetBool(IsToldKey, true);
        HUDHint.Explain(_purse, Localization.Key("sweep_coins"), ref _hint, isPassing: true);
    }
}
