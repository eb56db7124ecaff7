using System.Globalization;
using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Harborside.Server;

/// <summary>
/// The pictures and texts of an event. <c>content/events/packs.properties</c> lists the pictures. The texts are those of
/// <c>content/texts/*/events.txt</c> whose keys begin with the name of the pack: "event_towels_title" is the "Title" of "towels".
/// </summary>
internal sealed class EventPack(string key, IReadOnlyDictionary<string, string> parts)
{
    private const string Style = "Style";

    private static readonly Dictionary<string, IReadOnlyList<(string Key, string Text)>> Texts = [];

    /// <summary>A number for the content of all packs. It changes with each change of the program, because the packs are embedded in it.</summary>
    public static int Version { get; } = typeof(EventPack).Assembly.ManifestModule.ModuleVersionId.GetHashCode() & int.MaxValue;

    public static IReadOnlyList<EventPack> All { get; } = [.. EventFiles.ReadLines("packs.properties")
        .Select(line => line.Split(['.', '='], 3, StringSplitOptions.TrimEntries))
        .GroupBy(line => line[0], line => line)
        .Select(pack => new EventPack(pack.Key, pack.ToDictionary(line => line[1], line => line[2])))];

    public string Key => key;

    /// <summary>Creates the ZIP archive that the game downloads.</summary>
    /// <param name="language">The language of the texts. Those that aren't translated are in English.</param>
    public byte[] Zip(string language)
    {
        var pictures = parts.Where(part => part.Value.Contains('/', StringComparison.Ordinal)).ToDictionary();
        var styles = parts.Where(part => part.Key.EndsWith(Style, StringComparison.Ordinal)).ToDictionary();
        var texts = parts.Except(pictures).Except(styles).Concat(GetTexts(language)).ToDictionary();
        var manifest = new Dictionary<string, object>
        {
            // Countdowns have a style, but no text of their own.
            ["Texts"] = texts.Keys.Union(styles.Keys.Select(style => style[..^Style.Length])).ToDictionary(text => text, text => new Dictionary<string, string>
            {
                ["Text"] = texts.GetValueOrDefault(text, ""),
                ["TextStyleType"] = styles.GetValueOrDefault(text + Style, "None"),
            }),
            ["Images"] = pictures.ToDictionary(picture => picture.Key, picture => DescribePicture(picture.Key, picture.Value)),
        };
        var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        {
            using (var entry = zip.CreateEntry("manifest.json").Open())
                entry.Write(JsonSerializer.SerializeToUtf8Bytes(manifest));
            foreach (var (name, file) in pictures)
            {
                using var entry = zip.CreateEntry($"{name}.webp", CompressionLevel.NoCompression).Open();
                using var picture = EventFiles.Open($"pictures/{file.Split(' ')[0]}.webp");
                picture.CopyTo(entry);
            }
        }
        return archive.ToArray();
    }

    // The frames of an animated picture are side by side, and their number follows the name of the file.
    private static Dictionary<string, object> DescribePicture(string name, string file)
    {
        var picture = new Dictionary<string, object> { ["ImagePath"] = $"{name}.webp" };
        if (file.Split(' ') is [_, var frames])
            picture["SpriteSheet"] = new Dictionary<string, int> { ["Columns"] = int.Parse(frames, CultureInfo.InvariantCulture), ["Rows"] = 1 };

        // These stand on the island, the others are shown in the interface.
        if (file.StartsWith("Site/", StringComparison.Ordinal))
            picture["Usage"] = 1;
        return picture;
    }

    private static IReadOnlyList<(string Key, string Text)> ReadTexts(string language)
    {
        lock (Texts)
        {
            if (Texts.TryGetValue(language, out var known))
                return known;
            return Texts[language] = [.. EventFiles.ReadLines($"texts/{language}/events.txt")
                .Select(line => line.Split('=', 2, StringSplitOptions.TrimEntries))
                .Select(line => (line[0], line[1].Replace("\\n", "\n", StringComparison.Ordinal)))];
        }
    }

    // "panel_one" is written "PanelOne" in a pack.
    private static string ToPascalCase(string name)
    {
        var text = new StringBuilder();
        foreach (var word in name.Split('_'))
            text.Append(char.ToUpperInvariant(word[0])).Append(word, 1, word.Length - 1);
        return text.ToString();
    }

    private Dictionary<string, string> GetTexts(string language)
    {
        var (prefix, texts) = ($"event_{key}_", new Dictionary<string, string>());
        foreach (var source in EventFiles.Exists($"texts/{language}/events.txt") ? new[] { "en", language } : ["en"])
        {
            foreach (var (name, text) in ReadTexts(source).Where(text => text.Key.StartsWith(prefix, StringComparison.Ordinal)))
                texts[ToPascalCase(name[prefix.Length..])] = text;
        }
        return texts;
    }
}
