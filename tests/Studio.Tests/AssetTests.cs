using System.Text.Json;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Harborside.Studio.Tests;

/// <summary>What lies in assets is what the studio would make today, and what the game asks for. "./studio" mends most of it.</summary>
public sealed partial class AssetTests
{
    private static readonly Workshop Workshop = new(Repository.Assets);

    [Fact]
    public void Every_work_has_been_made() => AssertNone("missing", Workshop.Missing(Catalogue.All).Select(w => w.Name));

    [Fact]
    public void Nothing_is_out_of_date() => AssertNone("out of date", Workshop.Stale(Catalogue.All).Select(w => w.Name));

    [Fact]
    public void No_file_is_left_of_a_work_that_is_gone() =>
        AssertNone("made by nothing", Workshop.Orphans(Catalogue.All).Select(f => Path.GetRelativePath(Repository.Root, f)));

    [Fact]
    public void All_files_together_stay_small() =>
        Assert.InRange(Directory.EnumerateFiles(Repository.Assets, "*", SearchOption.AllDirectories).Sum(f => new FileInfo(f).Length), 0,
            80_000_000);

    [Fact]
    public void Pictures_that_the_game_names_exist()
    {
        var known = Catalogue.All.Select(w => w.Name).ToHashSet();
        AssertNone("unknown to the studio",
            GameFiles().SelectMany(f => Named().Matches(f)).Select(m => m.Groups[1].Value).Distinct().Where(n => !known.Contains(n)));
    }

    [Fact]
    public void What_can_be_tapped_lies_on_its_picture() =>
        AssertNone("tapped beside it",
            Catalogue.All.Where(w => Workshop.FactsOf(w) is { Outline: { } outline } facts && !CanBeSeen(facts, outline,
                Workshop.FileOf(w)))
                .Select(w => w.Name));

    /// <summary>To be run by hand (-explicit on): some wait for parts of the game that are still to come.</summary>
    [Fact(Explicit = true)]
    public void The_game_uses_every_asset()
    {
        var files = GameFiles().ToList();
        var words = files.SelectMany(f => Word().Matches(f)).Select(m => m.Value).ToHashSet(StringComparer.OrdinalIgnoreCase);
        words.UnionWith(words.Select(JsonNamingPolicy.KebabCaseLower.ConvertName).ToList());   // sounds are called like their clips
        var beginnings = files.SelectMany(f => Composed().Matches(f)).Select(m => m.Groups[1].Value).ToHashSet();
        AssertNone("never used", Catalogue.All.Select(w => w.Name).Where(n => !IsNamed(n) && !IsComposed(n)));

        bool IsComposed(string name) => beginnings.Any(b => name.StartsWith(b) && IsNamed(name[b.Length..].Split('-')[0]));

        bool IsNamed(string name) => words.Contains(name) || words.Contains(Key().Match(name).Value);
    }

    private static bool CanBeSeen(AssetFacts facts, float[] outline, string file)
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
        new[] { "src/Game", "src/Attractions", "src/Desktop", "content" }.Select(f => Path.Combine(Repository.Root, f)).Where(Directory.Exists)
            .SelectMany(f => Directory.EnumerateFiles(f, "*", SearchOption.AllDirectories))
            .Where(f => !f.Contains("/obj/") && !f.Contains("/bin/") && Path.GetExtension(f) is ".cs" or ".properties" or ".txt" or ".json")
            .Select(File.ReadAllText);

    [GeneratedRegex("""Pictures(?:\[|\.GetFrames\(|\.GetTapArea\()"([^"{]+)"[\])]""")]
    private static partial Regex Named();

    [GeneratedRegex("[a-zA-Z0-9][a-zA-Z0-9-]*")]
    private static partial Regex Word();

    [GeneratedRegex("""\$"([a-zA-Z-]+-)\{""")]
    private static partial Regex Composed();

    /// <summary>A name without what the game adds by itself: number, variation, heading, mirroring, shadow.</summary>
    [GeneratedRegex("^.+?(?=(-([a-z]|[0-9]+|large|mirrored|shadow|afloat|bridge|zebra|se|sw|nw|ne))*$)")]
    private static partial Regex Key();
}
