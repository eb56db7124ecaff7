using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Tells how long each of the cranes stays that were only lent.</summary>
public sealed class TemporaryCraneTooltipView : Component
{
    private const float AutoCloseDelaySeconds = 5;

    public required HUDHint Hint { get; init; }

    public static TemporaryCraneTooltipView Create(Component craneBar)
    {
        var rows = Build.Column(Build.Tight);
        var hint = HUDHint.Create(craneBar, rows, AutoCloseDelaySeconds);
        return rows.Object.Add(new TemporaryCraneTooltipView { Hint = hint });
    }

    public void Toggle(IReadOnlyList<ITimingProcess> temporaryCranes)
    {
        if (Hint.IsVisible)
        {
            Hint.Hide();
            return;
        }
        Object.DestroyChildren();
        for (var index = 0; index < temporaryCranes.Count; index++)
            CreateRow(index + 1, temporaryCranes[index]).Object.SetParent(Object);
        Hint.Open();
    }

    private static Stack CreateRow(int number, ITimingProcess crane)
    {
        var timer = Build.Timer();
        timer.Object.Add(new TimingTimerView { TimerLabel = timer.Words! }).StartTimer(crane);
        var name = Localization.Format(Localization.Key("x_temporary_builders$n"), Localization.Integer(number));
        return Build.Row(Build.Near, Build.Icon("crane", 44), Build.Strong(new UIText(name)).Grow(), timer);
    }
}
