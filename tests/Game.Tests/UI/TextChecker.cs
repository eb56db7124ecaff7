using System.Text.RegularExpressions;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

/// <summary>Reads all texts of a repository, and all places in its code and game data that name them.</summary>
internal sealed partial class TextChecker
{
    private const string English = "en";

    // Words that are the same in every language.
    private static readonly string[] Names = ["Harborside", "English"];

    private readonly string _repository;
    private readonly IReadOnlyList<string> _unreadable;
    private readonly List<TextLine> _texts = [];
    private readonly HashSet<(string Language, string Key)> _keys;

    public TextChecker(string repository)
    {
        _repository = repository;
        using var log = new LogCapture();
        foreach (var (name, lines) in ReadFiles("content/texts", "*.txt"))
        {
            var language = name.Split('/')[^2];
            foreach (var (key, text) in Translations.Read(name, string.Join('\n', lines)).All)
            {
                var line = Array.FindIndex(lines, line => line.Split('=')[0].Trim() == key) + 1;
                _texts.Add(new TextLine($"{name}:{line}", language, key, text));
            }
        }
        _unreadable = log.Take();
        _keys = [.. _texts.Select(text => (text.Language, text.Key))];
    }

    public IReadOnlyList<TextLine> Texts => _texts;

    /// <summary>Finds faults that must be mended at once: invalid texts, and keys that have no English text.</summary>
    public IReadOnlyList<string> FindFaults() =>
    [
        .. _unreadable,
        .. from text in _texts
           group text by (text.Language, text.Key) into same
           where same.Count() > 1
           select same.Last().DescribeFault($"stands at {same.First().Place} too"),
        .. from text in _texts
           let fault = FindFault(text)
           where fault != null
           select text.DescribeFault(fault),
        .. from named in FindNamedKeys()
           where !Has(English, named.Key)
           select $"{named.Place} {named.Key}: has no English text",
        .. from file in ReadCode()
           from literal in TextCalls.FindLiteralWords(string.Join('\n', file.Lines))
           where !Names.Contains(literal.Word)
           select $"{file.Name}:{literal.Line} {literal.Word}: can't be translated, because it is a literal",
    ];

    /// <summary>Finds texts that still have to be translated.</summary>
    public IReadOnlyList<string> FindMissing() =>
    [
        .. from language in _texts.Select(text => text.Language).Distinct()
           from text in _texts
           where text.Language == English && !text.IsForOneCount && !Has(language, text.BaseKey)
           select text.DescribeFault($"is missing in {language}"),
    ];

    /// <summary>Finds texts whose key is in no string of the code and in no value of the game data.</summary>
    public IReadOnlyList<string> FindUnused()
    {
        var words = FindNamedKeys().Select(named => named.Key).Concat(FindStrings()).ToHashSet();
        var patterns = words.Select(ToPattern).OfType<Regex>().ToList();
        return
        [
            .. from text in _texts
               where text.Language == English && !words.Contains(text.Key) && !words.Contains(text.BaseKey)
               where !patterns.Exists(pattern => pattern.IsMatch(text.BaseKey))

               // These are delivered with the asset packs of events.
               where !text.Key.StartsWith("event_", StringComparison.Ordinal)
               select text.DescribeFault("is used nowhere"),
        ];
    }

    /// <summary>Turns a key with placeholders, such as $"rarity_{rarity}", into a pattern of all keys that it can become.</summary>
    private static Regex? ToPattern(string word)
    {
        var pattern = Placeholder().Replace(Regex.Escape(word), ".+");
        return word.Contains('{') && pattern.Contains('_') && pattern.Count(char.IsLetter) > 2
            ? new Regex($"^{pattern}$", RegexOptions.IgnoreCase)
            : null;
    }

    private string? FindFault(TextLine text)
    {
        if (_texts.Find(other => other.Language == English && other.BaseKey == text.BaseKey && !other.IsForOneCount) is not { } original)
            return "has no English text";
        var (places, expected) = (text.Placeholders, original.Placeholders);
        if (text.IsForOneCount ? places.Except(expected).Any() : !places.SequenceEqual(expected))
            return $"has the places [{string.Join(' ', places)}], in English they are [{string.Join(' ', expected)}]";
        return text.Text == "" ? "is empty" : null;
    }

    private bool Has(string language, string key) => _keys.Contains((language, key)) || _keys.Contains((language, $"{key}$n"));

    private IEnumerable<(string Place, string Key)> FindNamedKeys() =>
    [
        .. from file in ReadCode()
           from named in TextCalls.Find(string.Join('\n', file.Lines))
           select ($"{file.Name}:{named.Line}", named.Key),
        .. from file in ReadFiles("content", "*")
           where !file.Name.StartsWith("content/texts/")
           from line in file.Lines.Index()
           from match in KeyInData().Matches(line.Item)
           select ($"{file.Name}:{line.Index + 1}", match.Groups[1].Value),
    ];

    private IEnumerable<string> FindStrings() =>
        from file in ReadCode()
        from line in file.Lines
        from match in Literal().Matches(line)
        select match.Groups[1].Value;

    private IEnumerable<(string Name, string[] Lines)> ReadCode() =>
        new[] { "src/Basics", "src/Game", "src/Features", "src/Desktop" }.Where(folder => Directory.Exists(Path.Combine(_repository, folder)))
            .SelectMany(folder => ReadFiles(folder, "*.cs"));

    private IEnumerable<(string Name, string[] Lines)> ReadFiles(string folder, string pattern) =>
        from path in Directory.EnumerateFiles(Path.Combine(_repository, folder), pattern, SearchOption.AllDirectories)
        let name = Path.GetRelativePath(_repository, path).Replace('\\', '/')
        where !name.Contains("/obj/") && !name.Contains("/bin/")
        orderby name
        select (name, File.ReadAllLines(path));

    [GeneratedRegex(@"(?:^name|\.stringReference|\.shareText) = (\w+)")]
    private static partial Regex KeyInData();

    [GeneratedRegex("\"([^\"]*)\"")]
    private static partial Regex Literal();

    [GeneratedRegex(@"\\\{[^}]+\}")]
    private static partial Regex Placeholder();
}
