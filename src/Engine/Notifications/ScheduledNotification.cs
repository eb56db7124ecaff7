using System.Globalization;

namespace Harborside.Engine;

/// <summary>A notification that the player gets at a given time, whether the game is running or not.</summary>
/// <param name="Time">In UTC, by the computer's clock.</param>
/// <param name="Link">The link that the game opens after a click.</param>
/// <param name="ExpiresAfterAnHour">Whether the notification is outdated after an hour.</param>
public sealed record ScheduledNotification(DateTime Time, string Title, string Text, string Link, bool ExpiresAfterAnHour = false)
{
    /// <summary>Reads a line that <see cref="ToLine"/> has written. Returns null if it is damaged.</summary>
    internal static ScheduledNotification? Parse(string line) =>
        line.Split('\t') is [var time, var expiresAfterAnHour, var link, var title, var text]
        && DateTime.TryParse(time, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var parsed)
            ? new(parsed, title, text, link, expiresAfterAnHour == bool.TrueString)
            : null;

    /// <summary>One line of text, which the reminder program can read with little memory.</summary>
    internal string ToLine() => string.Join('\t', new[] { $"{Time:O}", $"{ExpiresAfterAnHour}", Link, Title, Text }.Select(Flatten));

    private static string Flatten(string text) => text.Replace('\t', ' ').Replace('\n', ' ');
}
