using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Harborside.Game.Tests.Assets;

/// <summary>Compares the pictures and sounds that the code and <c>content</c> name with the files in <c>assets</c>.</summary>
public sealed partial class AssetUseTests
{
    private static readonly string Repository = FindRepository();

    [Fact]
    public void Pictures_that_the_game_uses_exist() =>
        Assert.Empty(ReadGameFiles().SelectMany(f => Named().Matches(f)).Select(m => m.Groups[1].Value).Except(FindAssets()));

    /// <summary>Only runs with <c>-explicit on</c>, because some assets may be for features that don't exist yet.</summary>
    [Fact(Explicit = true)]
    public void The_game_uses_every_asset()
    {
        var files = ReadGameFiles().ToList();
        var words = files.SelectMany(f => Word().Matches(f)).Select(m => m.Value).ToHashSet(StringComparer.OrdinalIgnoreCase);

        // Names of sounds are those of the enum Clip in kebab case.
        words.UnionWith(words.Select(JsonNamingPolicy.KebabCaseLower.ConvertName).ToList());
        var beginnings = files.SelectMany(f => Composed().Matches(f)).Select(m => m.Groups[1].Value).ToHashSet();
        var unused = FindAssets().Where(n => !IsNamed(n) && !IsComposed(n)).Order().ToList();
        Assert.True(unused.Count == 0, string.Join(", ", unused));

        bool IsComposed(string name) => beginnings.Any(b => name.StartsWith(b) && IsNamed(name[b.Length..].Split('-')[0]));

        bool IsNamed(string name) => words.Contains(name) || words.Contains(Key().Match(name).Value);
    }

    private static IEnumerable<string> FindAssets() =>
        Directory.EnumerateFiles(Path.Combine(Repository, "assets"), "*", SearchOption.AllDirectories)
            .Where(f => Path.GetExtension(f) is ".webp" or ".ogg").Select(f => Path.GetFileNameWithoutExtension(f));

    private static IEnumerable<string> ReadGameFiles() =>
        new[] { "src/Basics", "src/Game", "src/Features", "src/Desktop", "content" }
            .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(Repository, folder), "*", SearchOption.AllDirectories))
            .Where(f => !f.Contains("/obj/") && !f.Contains("/bin/") && Path.GetExtension(f) is ".cs" or ".properties" or ".txt" or ".json")
            .Select(File.ReadAllText);

    private static string FindRepository([CallerFilePath] string thisFile = "") => Path.Combine(Path.GetDirectoryName(thisFile)!, "../../..");

    [GeneratedRegex("""Pictures(?:\[|\.GetFrames\(|\.GetClickableArea\()"([^"{]+)"[\])]""")]
    private static partial Regex Named();

    [GeneratedRegex("[a-zA-Z0-9][a-zA-Z0-9-]*")]
    private static partial Regex Word();

    [GeneratedRegex("""\$"([a-zA-Z-]+-)\{""")]
    private static partial Regex Composed();

    /// <summary>The name of an asset without the suffixes that the game adds: number, variation, direction, mirroring, shadow.</summary>
    [GeneratedRegex("^.+?(?=(-([a-z]|[0-9]+|large|mirrored|shadow|afloat|bridge|zebra|se|sw|nw|ne))*$)")]
    private static partial Regex Key();
}
