/*
 * Compares the catalogue with the asset folder through one shared builder: works without a current
 * file, files without a work, total size, and clickable outlines that leave their picture. Most
 * tests pass the offenders to AssertNone, so one failure names them all.
 */
using SkiaSharp;

namespace Harborside.Studio.Tests;

/// <summary>The files in <c>assets</c> are those that the studio would generate now. Running <c>./studio</c> fixes most failures.</summary>
public sealed class AssetTests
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
    public void Clickable_areas_are_inside_their_pictures() =>
        AssertNone("clickable area outside the picture",
            Catalogue.All.Where(w => Builder.FactsOf(w) is { Outline: { } outline } facts && !CanBeSeen(facts, outline,
                Builder.FileOf(w)))
                .Select(w => w.Name));

    private static bool CanBeSeen(AssetMetadata facts, float[] outline, string file)
    {
        using var codec = SKCodec.Create(file);
        // The picture's width spans its frames side by side, so it is divided by their number, and
        // Math.Max prevents division by zero.
        var (left, width) = (facts.Pivot![0], codec.Info.Width / Math.Max(1, facts.Frames));
        // Even indexes hold x values, measured from the pivot; a pixel of tolerance is allowed.
        // With the pivot at 50 and a width of 120, scaled values may run from -51 to 71.
        return outline.Where((_, index) => index % 2 == 0)
            .All(x => x * facts.PixelsPerUnit >= -left - 1 && x * facts.PixelsPerUnit <= width - left + 1);
    }

    private static void AssertNone(string fault, IEnumerable<string> names)
    {
        var all = string.Join(", ", names);
        Assert.True(all.Length == 0, $"{fault}: {all}");
    }
}
