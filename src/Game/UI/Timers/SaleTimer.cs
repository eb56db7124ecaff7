namespace Harborside.Game.UI;

/// <summary>Tells how long a sale will last. Without one it isn't there.</summary>
public sealed class SaleTimer : Component
{
    // Other times may stand beside it, such as that of a building site: the flag says which one this is.
    private readonly DateTimeTimerView _timer = Build.Countdown();

    public SaleTimer()
    {
        Build.Row(Build.Tight, Build.Flag("sale", Tone.Red), _timer).Object.Add(this);
        Object.IsActive = false;
    }

    public void Show(DateTime? end)
    {
        Object.IsActive = end != null;
        if (end is { } moment)
            _timer.StartTimer(moment);
    }
}
