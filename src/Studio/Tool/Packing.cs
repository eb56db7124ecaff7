/*
 * Walks the manifests of all categories except sounds, skips entries without a picture file, and
 * hands the others to PicturePack.Write with their bytes unchanged, read in parallel but kept in
 * the order of categories and manifests.
 */
using Harborside.Engine;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Gathers the finished pictures and their facts in the one file that the game reads.</summary>
public static class Packing
{
    public static void Save(string assets, string file) => PicturePack.Write(file,
        Enum.GetValues<Category>().Where(c => c != Category.Sounds).Select(c => Path.Combine(assets, c.ToString()))
            .SelectMany(folder => new Manifest(folder).Assets.Select(a => (Facts: a, File: Path.Combine(folder, a.Name + ".webp"))))
            .Where(a => File.Exists(a.File)).AsParallel().AsOrdered().Select(a => Pack(a.Facts, File.ReadAllBytes(a.File))));

    private static (PackedPicture, byte[]) Pack(AssetFacts facts, byte[] bytes)
    {
        using var codec = SKCodec.Create(new MemoryStream(bytes));
        // Facts give 0 frames for a single picture, which would divide by zero below. A strip 512
        // wide with 4 frames gives a width of 128.
        var frames = Math.Max(1, facts.Frames);
        return (new()
        {
            Name = facts.Name,
            Width = codec.Info.Width / frames,
            Height = codec.Info.Height,
            Frames = frames,
            PixelsPerUnit = facts.PixelsPerUnit,
            PivotX = facts.Pivot![0],
            PivotY = facts.Pivot[1],
            Border = facts.Border ?? [],
            TapArea = facts.Outline ?? [],
            Marks = facts.Marks ?? [],
        }, bytes);
    }
}
