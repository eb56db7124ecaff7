namespace Harborside.Game.UI;

/// <summary>A duration in its largest unit that isn't 0, optionally with the next smaller unit.</summary>
internal sealed record RawTimeSpanString(TimeSpan Duration, bool HasSecondPart, bool HidesSecondZero = false) : ILocalizedString
{
    private static readonly string[] Symbols = ["day_symbol", "hour_symbol", "minute_symbol", "second_symbol"];

    public string Translate()
    {
        ReadOnlySpan<int> parts = [Duration.Days, Duration.Hours, Duration.Minutes, Duration.Seconds];
        var first = 0;
        while (first < parts.Length - 1 && parts[first] < 1)
            first++;
        var second = first + 1;
        return HasSecondPart && second < parts.Length && (parts[second] > 0 || !HidesSecondZero)
            ? $"{Translate(first, parts[first])} {Translate(second, parts[second])}"
            : Translate(first, parts[first]);
    }

    private static string Translate(int unit, int count) =>
        string.Format(Localization.CurrentCulture.Info, Localization.TranslateInternal(Symbols[unit]), count);
}
