namespace Harborside.Game.UI;

/// <summary>Tells how long a sale will last, or another event. Without one it isn't there.</summary>
public sealed class SaleTimer : Component
{
    // Other times may stand beside it, such as that of a building site: the flag says which one this is.
    private readonly TextBadge _flag = Build.Flag(default, Tone.Red);
    private readonly DateTimeTimerView _timer = Build.Countdown();

    public SaleTimer()
    {
        Build.Row(Build.Tight, _flag, _timer).Object.Add(this);
        Object.IsActive = false;
    }

    /// <param name="name">The key of what there is as long as it lasts.</param>
    public void Show(DateTime? end, string name = "sale")
    {
        _flag.SaleBadgeText.LocalizedString = Localization.Key(name);
        Object.IsActive = end != null;
        if (end is { } moment)
            _timer.StartTimer(moment);
    }
}
