using System.Text.RegularExpressions;

namespace Harborside.Game.Tests.UI;

/// <summary>A text and the place where it is defined.</summary>
/// <param name="Place">File and line.</param>
/// <param name="Language">The name of the language's folder.</param>
internal sealed partial record TextLine(string Place, string Language, string Key, string Text)
{
    /// <summary>The key without "$1" or "$n".</summary>
    public string BaseKey => Key.Split('$')[0];

    /// <summary>Whether the text is for one count only, so that it may leave out the number.</summary>
    public bool IsForOneCount => Key.Contains('$') && !Key.EndsWith("$n");

    /// <summary>The numbers of the placeholders in the text, each once.</summary>
    public IReadOnlyList<string> Placeholders => [.. Placeholder().Matches(Text).Select(match => match.Value).Distinct().Order()];

    public string DescribeFault(string fault) => $"{Place} {Key}: {fault}";

    [GeneratedRegex(@"\{[0-9]+\}")]
    private static partial Regex Placeholder();
}
