using System.Reflection;
using System.Text.RegularExpressions;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

/// <summary>
/// Finds the keys of texts in code: strings that are passed where a text is expected, for example to the builders of screens.
/// </summary>
internal static partial class TextCalls
{
    private static readonly ILookup<string, int> TextParameters = (
        from method in typeof(Build).GetMethods(BindingFlags.Static | BindingFlags.Public)
        from parameter in method.GetParameters()
        where parameter.ParameterType == typeof(UIText)
        select (method.Name, parameter.Position))
        .Append(("Localization.Key", 0)).Append(("Localization.PluralKey", 0))
        .ToLookup(parameter => parameter.Item1, parameter => parameter.Item2);

    private static readonly Regex Call = new($@"(?<![\w.""])({string.Join('|', TextParameters.Select(parameter => Regex.Escape(parameter.Key)))})\(");

    /// <summary>Finds the keys of texts and their lines.</summary>
    public static IEnumerable<(int Line, string Key)> Find(string code) =>
        from call in Call.Matches(code)
        from argument in SplitArguments(code, call.Index + call.Length)
        where TextParameters[call.Groups[1].Value].Contains(argument.Index) && !argument.Text.Contains('(')
        from key in Literal().Matches(argument.Text)
        select (code.AsSpan(0, argument.Start + key.Index).Count('\n') + 1, key.Groups[1].Value);

    /// <summary>Finds the words of literal texts, which are the same in every language, and their lines.</summary>
    public static IEnumerable<(int Line, string Word)> FindLiteralWords(string code) =>
        from call in LiteralCall().Matches(code)
        let argument = SplitArguments(code, call.Index + call.Length).First()
        from text in Text().Matches(argument.Text)
        from word in Word().Matches(PlaceholderOrEscape().Replace(text.Value, ""))
        select (code.AsSpan(0, argument.Start + text.Index).Count('\n') + 1, word.Value);

    private static IEnumerable<(int Index, int Start, string Text)> SplitArguments(string code, int start)
    {
        var index = 0;
        var depth = 0;
        var isString = false;
        for (var end = start; end < code.Length && depth >= 0; end++)
        {
            isString ^= code[end] == '"';
            if (isString)
                continue;
            depth += code[end] switch { '(' or '[' or '{' => 1, ')' or ']' or '}' => -1, _ => 0 };
            if (depth >= 0 && (depth > 0 || code[end] != ','))
                continue;
            yield return (index++, start, code[start..end]);
            start = end + 1;
        }
    }

    [GeneratedRegex("(?<!\\$)\"([^\"]+)\"")]
    private static partial Regex Literal();

    [GeneratedRegex(@"\b(Localization|UIText)\.Literal\(")]
    private static partial Regex LiteralCall();

    // The name of an entry, as in values["Name"], isn't shown.
    [GeneratedRegex("(?<!\\[)\"[^\"]+\"")]
    private static partial Regex Text();

    [GeneratedRegex(@"\{[^}]*\}|\\.")]
    private static partial Regex PlaceholderOrEscape();

    [GeneratedRegex(@"\p{L}{2,}")]
    private static partial Regex Word();
}
