using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Harborside.Game.UI;

/// <summary>The texts of a language by their keys.</summary>
internal sealed class Translations
{
    private readonly Dictionary<string, string> _texts = [];

    public IReadOnlyDictionary<string, string> All => _texts;

    public static Translations Load(string? assetName)
    {
        if (string.IsNullOrEmpty(assetName))
            return new Translations();
        var text = Resources.Content.ReadText(assetName);
        if (text == null)
            Log.Warning($"{Localization.LogPrefix}Could not find translations at \"{assetName}\"");
        return Read(assetName, text ?? "");
    }

    /// <summary>Reads lines of the form "key = text". Errors are logged with the name and the line number.</summary>
    public static Translations Read(string name, string text)
    {
        var translations = new Translations();
        using var lines = new StringReader(text);
        for (var number = 1; lines.ReadLine() is { } line; number++)
        {
            if (line != "")
                translations.ReadLine(line, $"{name} at line {number}");
        }
        return translations;
    }

    public bool TryGet(string key, [NotNullWhen(true)] out string? text) => _texts.TryGetValue(key, out text);

    /// <summary>
    /// Finds the text for a count: one for exactly this count ("key$1"), one for all other counts ("key$n"), or one without a suffix.
    /// </summary>
    public bool TryGetPlural(string key, long count, [NotNullWhen(true)] out string? text) =>
        TryGet(FormattableString.Invariant($"{key}${count}"), out text) || TryGet($"{key}$n", out text) || TryGet(key, out text);

    private static string Unescape(string text, string place)
    {
        if (!text.Contains('\\'))
            return text;
        var result = new StringBuilder(text.Length);
        for (var index = 0; index < text.Length; index++)
        {
            var next = index + 1 < text.Length && text[index] == '\\' ? text[index + 1] : '\0';
            var escaped = next switch { '\\' => '\\', 'n' => '\n', 't' => '\t', _ => '\0' };
            if (next != '\0' && escaped == '\0')
                Log.Warning($"{Localization.LogPrefix}Found unknown escape sequence \\{next} ({place})");
            result.Append(escaped == '\0' ? text[index] : escaped);
            index += escaped == '\0' ? 0 : 1;
        }
        return result.ToString();
    }

    private void ReadLine(ReadOnlySpan<char> line, string place)
    {
        var end = line.IndexOf('=');
        if (end < 0)
        {
            Log.Warning($"{Localization.LogPrefix}No equals character found in translation ({place})");
            return;
        }
        var key = line[..end].Trim().ToString();
        if (_texts.ContainsKey(key))
            Log.Warning($"{Localization.LogPrefix}Duplicate translation found for '{key}' ({place})");
        _texts[key] = Unescape(line[(end + 1)..].Trim().ToString(), place);
    }
}
