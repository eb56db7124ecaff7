namespace Harborside.Game.UI;

/// <summary>A duration in its largest unit that isn't 0, optionally with the next smaller units.</summary>
internal sealed record RawTimeSpanString(TimeSpan Duration, int MaxParts, bool HidesZero = false) : ILocalizedString
{
    private static readonly string[] Symbols = ["day_symbol", "hour_symbol", "minute_symbol", "second_symbol"];

    public string Translate()
    {
        ReadOnlySpan<int> parts = [Duration.Days, Duration.Hours, Duration.Minutes, Duration.Seconds];
        var first = 0;
        while (first < parts.Length - 1 && parts[first] < 1)
            first++;
        var text = Translate(first, parts[first]);
        for (var unit = first + 1; unit < Math.Min(first + MaxParts, parts.Length); unit++)
        {
            if (parts[unit] > 0 || !HidesZero)
                text += $" {Translate(unit, parts[unit])}";
        }
        return text;
    }

    public override string ToString() => $"[TimeSpan={Duration},HideZero={HidesZero},#Parts={MaxParts}]";

    private static string Translate(int unit, int count) =>
        string.Format(Localization.CurrentCulture.Info, Localization.TranslateInternal(Symbols[unit]), count);
}
