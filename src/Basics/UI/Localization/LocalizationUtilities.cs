using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Harborside.Game.UI;

public static partial class LocalizationUtilities
{
    public static ILocalizedString PrependEmoji(ILocalizedString text, EmojiUtilities.Emoji emoji) =>
        JoinWords(EmojiUtilities.GetEmojiLocalization(emoji), text);

    public static ILocalizedString AppendEmoji(ILocalizedString text, EmojiUtilities.Emoji emoji) =>
        JoinWords(text, EmojiUtilities.GetEmojiLocalization(emoji));

    /// <summary>Checks whether a text, for example from the server, has the expected number of placeholders.</summary>
    public static bool TryValidateFormatPlaceholders(ILocalizedString text, int expectedCount, [NotNullWhen(false)] out string? error)
    {
        const string Fault = "The expected amount of placeholder does not match the actual amount";
        var translated = text.Translate();
        var count = CountPlaceholders(translated);
        var isValid = count == expectedCount || (expectedCount == 0 && count == 1);
        error = isValid ? null : $"{Fault}: {count} != {expectedCount}\n{translated}";
        return isValid;
    }

    /// <summary>Returns the number of arguments that a text needs: the highest placeholder number plus one.</summary>
    private static int CountPlaceholders(string format) => PlaceholderRegex().Matches(format)
        .Select(match => int.TryParse(match.Groups["number"].ValueSpan, CultureInfo.InvariantCulture, out var number) ? number + 1 : 0)
        .DefaultIfEmpty()
        .Max();

    // Without a space if one of the texts is empty.
    private static ILocalizedString JoinWords(params IEnumerable<ILocalizedString> texts) =>
        Localization.Join(Localization.LiteralWhiteSpace, [.. texts.Where(text => !Localization.IsNullOrEmpty(text))]);

    [GeneratedRegex(@"(?<!\{)\{(?<number>[0-9]+).*?\}(?!\})")]
    private static partial Regex PlaceholderRegex();
}
