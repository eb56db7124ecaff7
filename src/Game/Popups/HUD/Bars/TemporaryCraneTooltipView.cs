using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows how long each temporary crane stays.</summary>
public sealed class TemporaryCraneTooltipView : Component
{
    private const float AutoCloseDelaySeconds = 5;

    private readonly HUDHint _hint;

    public TemporaryCraneTooltipView(Component craneBar)
    {
        var rows = Build.Column(Build.Tight);
        _hint = new HUDHint(craneBar, rows, AutoCloseDelaySeconds);
        rows.Object.Add(this);
    }

    public void Toggle(IReadOnlyList<ITimingProcess> temporaryCranes)
    {
        if (_hint.IsVisible)
            CloseTooltip(instant: false);
        else
            OpenTooltip(temporaryCranes);
    }

    public void OpenTooltip(IReadOnlyList<ITimingProcess> temporaryCranes)
    {
        Object.DestroyChildren();
        for (var index = 0; index < temporaryCranes.Count; index++)
            CreateRow(index + 1, temporaryCranes[index]).Object.SetParent(Object);
        _hint.Open();
    }

    public void CloseTooltip(bool instant)
    {
        if (instant)
            _hint.HideInstant();
        else
            _hint.Hide();
    }

    private static Stack CreateRow(int number, ITimingProcess crane)
    {
        var words = Build.Strong();
        var sentence = Localization.Format(Localization.Key("x_temporary_builders$n"), Localization.Integer(number), Localization.Literal("{0}"));
        words.Object.Add(new TimingFormatTimerView(words)).StartTimer(crane, sentence);
        return Build.Row(Build.Near, Build.Icon("crane", 44), words);
    }
}
