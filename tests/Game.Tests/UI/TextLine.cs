using System.Text.RegularExpressions;

namespace Harborside.Game.Tests.UI;

/// <summary>A text where its author finds it.</summary>
/// <param name="Place">File and line.</param>
/// <param name="Language">The name of its folder.</param>
internal sealed partial record TextLine(string Place, string Language, string Key, string Text)
{
    /// <summary>The key without "$1" or "$n".</summary>
    public string BaseKey => Key.Split('$')[0];

    /// <summary>Whether it is only for one count, so that it may do without the number.</summary>
    public bool IsForOneCount => Key.Contains('$') && !Key.EndsWith("$n");

    /// <summary>The numbers of its placeholders, each once.</summary>
    public IReadOnlyList<string> Placeholders => [.. Placeholder().Matches(Text).Select(match => match.Value).Distinct().Order()];

    public string Tell(string fault) => $"{Place} {Key}: {fault}";

    [GeneratedRegex(@"\{[0-9]+\}")]
    private static partial Regex Placeholder();
}
