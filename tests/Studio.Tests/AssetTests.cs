using System.Text.Json;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Harborside.Studio.Tests;

/// <summary>
/// The files in <c>assets</c> are those that the studio would generate now, and the game finds all that it uses. Running <c>./studio</c>
/// fixes most failures.
/// </summary>
public sealed partial class AssetTests
{
    private static readonly AssetBuilder Builder = new(Repository.Assets);

    [Fact]
    public void No_asset_is_missing() => AssertNone("missing", Builder.Missing(Catalogue.All).Select(w => w.Name));

    [Fact]
    public void No_asset_is_out_of_date() => AssertNone("out of date", Builder.Stale(Catalogue.All).Select(w => w.Name));

    [Fact]
    public void Every_file_belongs_to_an_asset() =>
        AssertNone("files without an asset", Builder.Orphans(Catalogue.All).Select(f => Path.GetRelativePath(Repository.Root, f)));

    [Fact]
    public void Assets_are_smaller_than_80_megabytes() =>
        Assert.InRange(Directory.EnumerateFiles(Repository.Assets, "*", SearchOption.AllDirectories).Sum(f => new FileInfo(f).Length), 0,
            80_000_000);

    [Fact]
    public void Pictures_that_the_game_uses_exist()
    {
        var known = Catalogue.All.Select(w => w.Name).ToHashSet();
        AssertNone("unknown to the studio",
            GameFiles().SelectMany(f => Named().Matches(f)).Select(m => m.Groups[1].Value).Distinct().Where(n => !known.Contains(n)));
    }

    [Fact]
    public void Clickable_areas_are_inside_their_pictures() =>
        AssertNone("clickable area outside the picture",
            Catalogue.All.Where(w => Builder.FactsOf(w) is { Outline: { } outline } facts && !CanBeSeen(facts, outline,
                Builder.FileOf(w)))
                .Select(w => w.Name));

    /// <summary>Only runs with <c>-explicit on</c>, because some assets may be for features that don't exist yet.</summary>
    [Fact(Explicit = true)]
    public void The_game_uses_every_asset()
    {
        var files = GameFiles().ToList();
        var words = files.SelectMany(f => Word().Matches(f)).Select(m => m.Value).ToHashSet(StringComparer.OrdinalIgnoreCase);

        // Names of sounds are those of the enum Clip in kebab case.
        words.UnionWith(words.Select(JsonNamingPolicy.KebabCaseLower.ConvertName).ToList());
        var beginnings = files.SelectMany(f => Composed().Matches(f)).Select(m => m.Groups[1].Value).ToHashSet();
        AssertNone("never used", Catalogue.All.Select(w => w.Name).Where(n => !IsNamed(n) && !IsComposed(n)));

        bool IsComposed(string name) => beginnings.Any(b => name.StartsWith(b) && IsNamed(name[b.Length..].Split('-')[0]));

        bool IsNamed(string name) => words.Contains(name) || words.Contains(Key().Match(name).Value);
    }

    private static bool CanBeSeen(AssetMetadata facts, float[] outline, string file)
    {
        using var codec = SKCodec.Create(file);
        var (left, width) = (facts.Pivot![0], codec.Info.Width / Math.Max(1, facts.Frames));
        return outline.Where((_, index) => index % 2 == 0)
            .All(x => x * facts.PixelsPerUnit >= -left - 1 && x * facts.PixelsPerUnit <= width - left + 1);
    }

    private static void AssertNone(string fault, IEnumerable<string> names)
    {
        var all = string.Join(", ", names);
        Assert.True(all.Length == 0, $"{fault}: {all}");
    }

    private static IEnumerable<string> GameFiles() =>
        new[] { "src/Game", "src/Features", "src/Desktop", "content" }.Select(f => Path.Combine(Repository.Root, f)).Where(Directory.Exists)
            .SelectMany(f => Directory.EnumerateFiles(f, "*", SearchOption.AllDirectories))
            .Where(f => !f.Contains("/obj/") && !f.Contains("/bin/") && Path.GetExtension(f) is ".cs" or ".properties" or ".txt" or ".json")
            .Select(File.ReadAllText);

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
