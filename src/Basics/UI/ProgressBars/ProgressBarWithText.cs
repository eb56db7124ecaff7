namespace Harborside.Game.UI;

/// <summary>A progress bar for an amount and its maximum, with a text.</summary>
public sealed class ProgressBarWithText(ProgressBarType type, TextSize size) : BaseProgressBar(type, Build.Text(default, size).Middle())
{
    public enum TextFormat
    {
        ShowRemaining,
        ShowCurrentAndMax,
        ShowTimer,
    }

    public TextFormat Format { get; init; } = TextFormat.ShowCurrentAndMax;

    /// <summary>The text key to use when the bar is full; empty for the normal text.</summary>
    public string LocalizationKeyWhenFull { get; init; } = "";

    public long CurrentAmount { get; private set; }

    public static float GetProgressPercentage(long current, long max) => Math.Clamp((float)current / max, 0, 1);

    public void SetProgress(long current, long max, float? background = null)
    {
        StopAnimateProgress();
        var progress = GetProgressPercentage(current, max);
        Show(current, max, progress, background ?? progress);
    }

    public void AnimateProgress(long to, long max, float? background = null)
    {
        var from = CurrentAmount;
        var start = GetProgressPercentage(CurrentAmount, max);
        var end = GetProgressPercentage(to, max);
        AnimateProgress(start, end, (way, _) => Show(QVBUtilities.Lerp(from, to, way), max, float.Lerp(start, end, way), background ?? end));
    }

    private void Show(long current, long max, float progress, float background)
    {
        CurrentPercentage = progress;
        SetFillAmount(progress, background);
        CurrentAmount = current;
        if (Label != null)
            Label.LocalizedString = GetText(current, max);
    }

    private ILocalizedString GetText(long current, long max)
    {
        if (current >= max && LocalizationKeyWhenFull.Length > 0)
            return Localization.Key(LocalizationKeyWhenFull);
        var remaining = Math.Max(max - current, 0);
        return Format switch
        {
            TextFormat.ShowCurrentAndMax => Localization.Format("{0}/{1}", Localization.Integer(current), Localization.Integer(max)),
            TextFormat.ShowTimer => Localization.TimeSpan(TimeSpan.FromSeconds(remaining), hideSecondPartWhenZero: false),
            _ => Localization.Format(Localization.Key("amount_remaining"), Localization.Integer(remaining)),
        };
    }
}
