using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Says below the purse how many turns of the wheel the player was given.</summary>
public sealed class GivenTurnsHint : Component
{
    private const double CalmSeconds = 2;

    private readonly Core.Game _game;
    private readonly Component _purse;
    private HUDHint? _hint;
    private double _calmSince = Application.Current.Clock.RealTime;
    private long _givenTokens;

    public GivenTurnsHint(Core.Game game, Component purse)
    {
        (_game, _purse) = (game, purse);
        Listen<Action<Currencies, CurrenciesEarnedReason>>(
            OnEarned, on => game.Balance.CurrenciesEarnedEvent += on, on => game.Balance.CurrenciesEarnedEvent -= on);
    }

    protected override void OnUpdate()
    {
        if (_givenTokens == 0)
            return;
        var now = Application.Current.Clock.RealTime;
        if (_game.PopupManager.IsShowingPopup || _game.TutorialIntermediary.HasActiveTutorial || HUDHint.IsAnyOpen)
            _calmSince = now;
        if (now - _calmSince < CalmSeconds)
            return;
        var text = Localization.Format(Localization.Key("wheel_first_turns"), Localization.Integer(_givenTokens));
        HUDHint.Explain(_purse, text, ref _hint, isPassing: true);
        _givenTokens = 0;
    }

    // At his wheel the showman says it himself.
    private void OnEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (reason is CurrenciesEarnedReason.TutorialGift && !_game.PopupManager.OpenedPopupRequests.Any(opened => opened is WheelOfFortunePopupRequest))
            _givenTokens += currencies.GetValue(CurrencyType.Token);
    }
}
