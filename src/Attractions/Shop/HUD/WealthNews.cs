using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Says below the counters what has changed there without the player's doing: lent cranes that are gone, turns of the wheel that he was given.</summary>
public sealed class WealthNews : Component
{
    private const double CalmSeconds = 2;

    private readonly Core.Game _game;
    private readonly Component _cranes;
    private readonly Component _purse;
    private HUDHint? _hint;
    private double _calmSince = Application.Current.Clock.RealTime;
    private long _givenTokens;

    public WealthNews(Core.Game game, Component cranes, Component purse)
    {
        (_game, _cranes, _purse) = (game, cranes, purse);
        Listen<Action<Currencies, CurrenciesEarnedReason>>(
            OnEarned, on => game.Balance.CurrenciesEarnedEvent += on, on => game.Balance.CurrenciesEarnedEvent -= on);
    }

    protected override void OnUpdate()
    {
        if (_givenTokens == 0 && _game.CraneManager.LeftCranes == 0)
            return;
        var now = Application.Current.Clock.RealTime;
        if (_game.PopupManager.IsShowingPopup || _game.TutorialIntermediary.HasActiveTutorial || HUDHint.IsAnyOpen)
            _calmSince = now;
        if (now - _calmSince < CalmSeconds)
            return;
        if (_givenTokens > 0)
        {
            Say(_purse, "wheel_first_turns", Localization.Integer(_givenTokens));
            _givenTokens = 0;
            return;
        }
        var cranes = _game.CraneManager;
        Say(_cranes, "lent_cranes_left", Localization.Integer(cranes.LeftCranes), Localization.Integer(cranes.TotalCraneCount));
        cranes.ForgetLeftCranes();
    }

    private void Say(Component counter, string key, params ILocalizedString[] amounts) =>
        HUDHint.Explain(counter, Localization.Format(Localization.Key(key), amounts), ref _hint, isPassing: true);

    // At his wheel the showman says it himself.
    private void OnEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (reason is CurrenciesEarnedReason.TutorialGift && !_game.PopupManager.OpenedPopupRequests.Any(opened => opened is WheelOfFortunePopupRequest))
            _givenTokens += currencies.GetValue(CurrencyType.Token);
    }
}
