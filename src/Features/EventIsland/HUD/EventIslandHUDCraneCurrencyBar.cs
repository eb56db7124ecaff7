using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>Shows how many cranes of the event island are free. New ones count when their flying picture arrives.</summary>
public sealed class EventIslandHUDCraneCurrencyBar : Component
{
    private readonly EventIslandCraneManager _cranes;
    private readonly IconLabel _counter = CurrencyPicture.On(Build.Counter("", 150, getsMore: false), CurrencyType.EventIsland_Crane);

    public EventIslandHUDCraneCurrencyBar(EventIslandCraneManager cranes)
    {
        (_cranes, Target) = (cranes, CurrencyAnimationTarget.Create(_counter, _counter.Picture!));
        Listen(Show, on => cranes.AvailableCranesChangedEvent += on, on => cranes.AvailableCranesChangedEvent -= on);
        Target.FlyingCurrencyFinishedPlayingEvent += _ => Show();
        Show();
        _counter.Object.Add(this);
    }

    public CurrencyAnimationTarget Target { get; }

    private void Show() => _counter.Words!.LocalizedString = Localization.Format(
        "{0}/{1}", Localization.Integer(Math.Max(0, _cranes.AvailableCranes)), Localization.Integer(_cranes.TotalCranes));
}
