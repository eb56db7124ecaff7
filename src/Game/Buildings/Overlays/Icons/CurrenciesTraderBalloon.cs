using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The trader has an offer, for a while.</summary>
public sealed class CurrenciesTraderBalloon : ButtonGridTileIcon
{
    public required DateTimeTimerView TimerView { get; init; }

    public required SceneObject BadgeRoot { get; init; }

    public void Initialize(Action? onClicked, DateTime endTime, bool showBadge)
    {
        Initialize(onClicked);
        TimerView.StartTimer(endTime);
        BadgeRoot.IsActive = showBadge;
    }
}
