namespace Harborside.Game.UI;

/// <summary>Tells how long a sale will last. Without one it isn't there.</summary>
public sealed class SaleTimer : Component
{
    public required DateTimeTimerView TimerView { get; init; }

    public static SaleTimer Create()
    {
        // Other times may stand beside it, such as that of a building site.
        var timer = Build.Timer();
        var row = Build.Row(Build.Tight, Build.Flag("sale", Tone.Red), timer);
        row.Object.IsActive = false;
        return row.Object.Add(new SaleTimer { TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }) });
    }

    public void Show(DateTime? end)
    {
        Object.IsActive = end != null;
        if (end is { } moment)
            TimerView.StartTimer(moment);
    }
}
