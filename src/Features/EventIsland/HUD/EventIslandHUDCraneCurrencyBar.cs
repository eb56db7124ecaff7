using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>Shows how many cranes of the event island are free.</summary>
public sealed class EventIslandHUDCraneCurrencyBar : Component
{
    private readonly EventIslandCraneManager _cranes;
    private readonly IconLabel _counter = CurrencyPicture.On(Build.Counter("", 150, getsMore: false), CurrencyType.EventIsland_Crane);

    public EventIslandHUDCraneCurrencyBar(Balance balance, EventIslandCraneManager cranes)
    {
        (_cranes, Target) = (cranes, CurrencyAnimationTarget.Create(_counter, _counter.Picture!));
        Listen(Show, on => cranes.AvailableCranesChangedEvent += on, on => cranes.AvailableCranesChangedEvent -= on);
        Listen<Action<Currencies, Currencies, FlyingCurrenciesData>>(
            OnBalanceChanged, on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        Show();
        _counter.Object.Add(this);
    }

    public CurrencyAnimationTarget Target { get; }

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying) => Show();

    private void Show() => _counter.Words!.LocalizedString = Localization.Format(
        "{0}/{1}", Localization.Integer(Math.Max(0, _cranes.AvailableCranes)), Localization.Integer(_cranes.TotalCranes));
}
