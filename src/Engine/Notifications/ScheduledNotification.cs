using System.Globalization;

namespace Harborside.Engine;

/// <summary>What the player is to be told at some time, whether the program still runs then or not.</summary>
/// <param name="Time">By the computer's own clock, in UTC.</param>
/// <param name="Link">What a click opens in the game.</param>
/// <param name="PassesSoon">Whether it would be wrong an hour later.</param>
public sealed record ScheduledNotification(DateTime Time, string Title, string Text, string Link, bool PassesSoon = false)
{
    /// <summary>Reads what <see cref="ToLine"/> wrote; null when it makes no sense.</summary>
    internal static ScheduledNotification? Parse(string line) =>
        line.Split('\t') is [var time, var passesSoon, var link, var title, var text]
        && DateTime.TryParse(time, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var parsed)
            ? new(parsed, title, text, link, passesSoon == bool.TrueString)
            : null;

    /// <summary>One line of a file, for a program that should need little memory.</summary>
    internal string ToLine() => string.Join('\t', new[] { $"{Time:O}", $"{PassesSoon}", Link, Title, Text }.Select(Flatten));

    private static string Flatten(string text) => text.Replace('\t', ' ').Replace('\n', ' ');
}
