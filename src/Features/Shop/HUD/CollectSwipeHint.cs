using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// Tells a player who clicks coins one by one that a swipe collects many. It is shown once, and never to players who have swiped before.
/// </summary>
public sealed class CollectSwipeHint : Component
{
    private const string IsToldKey = "HasBeenToldOfStroke";

    // The hint appears after this many clicks in a row, or in total.
    private const int ClicksInRow = 4, ClicksInTotal = 15;
    private const double MaxPauseSeconds = 4;

    private readonly Component _cashBar;
    private HUDHint? _hint;
    private double _lastCoin;
    private int _inRow, _inTotal;

    public CollectSwipeHint(Balance balance, Component cashBar)
    {
        _cashBar = cashBar;
        Listen<Action<Currencies, CurrenciesEarnedReason>>(OnEarned, on => balance.CurrenciesEarnedEvent += on, on => balance.CurrenciesEarnedEvent -= on);
    }

    private void OnEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (reason is not CurrenciesEarnedReason.BuildingCollect || !currencies.ContainsPositive(CurrencyType.Cash))
            return;
        var now = Application.Current.Clock.RealTime;
        _inRow = now - _lastCoin <= MaxPauseSeconds ? _inRow + 1 : 1;
        _inTotal++;
        _lastCoin = now;
        var preferences = Application.Current.Preferences;
        if ((_inRow != ClicksInRow && _inTotal != ClicksInTotal) || CollectSwipe.IsKnown || preferences.GetBool(IsToldKey, false))
            return;
        preferences.SetBool(IsToldKey, true);
        HUDHint.Explain(_cashBar, Localization.Key("sweep_coins"), ref _hint, isPassing: true);
    }
}
