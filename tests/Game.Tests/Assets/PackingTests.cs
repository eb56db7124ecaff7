using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Game.Tests.Assets;

/// <summary>The game only draws the strips of a picture that the pack contains, so they must cover all visible pixels.</summary>
public sealed class PackingTests
{
    // The alpha below which a pixel can't be seen.
    private const byte MinVisible = 3;

    private static readonly ProgramFile Pack = new(Path.Combine(AppContext.BaseDirectory, "pictures.pack"));

    [Fact]
    public void Strips_cover_each_visible_pixel_of_a_picture_exactly_once()
    {
        var pictures = PicturePack.ReadIndex(Pack).ToDictionary(p => p.Name);
        Assert.NotEmpty(pictures);

        var faults = pictures.Values.AsParallel().SelectMany(p => FindFaults(p, pictures)).ToList();

        Assert.True(faults.Count == 0, string.Join(", ", faults));
    }

    private static IEnumerable<string> FindFaults(PackedPicture picture, Dictionary<string, PackedPicture> pictures)
    {
        var alpha = ReadAlpha(picture);
        var strips = CountStrips(picture, picture.VisibleStrips);
        if (Enumerable.Range(0, alpha.Length).Any(pixel => strips[pixel] > 1 || alpha[pixel].Most >= MinVisible && strips[pixel] == 0))
            yield return picture.Name;
        if (picture.VisibleStripsBesideCaster.Count == 0) yield break;

        // These strips may leave out the part of a shadow that its own building hides.
        var caster = pictures[picture.Name[..^"-shadow".Length]];
        var casterAlpha = ReadAlpha(caster);
        strips = CountStrips(picture, picture.VisibleStripsBesideCaster);
        if (Enumerable.Range(0, alpha.Length).Any(pixel => strips[pixel] > 1 || alpha[pixel].Most >= MinVisible && strips[pixel] == 0 && !IsHidden(pixel)))
            yield return $"{picture.Name} beside its building";

        bool IsHidden(int pixel)
        {
            var scale = caster.PixelsPerUnit / picture.PixelsPerUnit;
            var x = (int)((pixel % picture.Width + 0.5f - picture.PivotX) * scale + caster.PivotX);
            var y = (int)((pixel / picture.Width + 0.5f - picture.PivotY) * scale + caster.PivotY);
            return x >= 0 && x < caster.Width && y >= 0 && y < caster.Height && casterAlpha[y * caster.Width + x].Least == byte.MaxValue;
        }
    }

    // Counts the strips that contain the middle of each pixel, by rows from the bottom up.
    private static int[] CountStrips(PackedPicture picture, IReadOnlyList<float> strips)
    {
        var counts = new int[picture.Width * picture.Height];
        foreach (var strip in strips.Chunk(6))
        {
            for (var y = (int)strip[0]; y < strip[1]; y++)
            {
                var share = (y + 0.5f - strip[0]) / (strip[1] - strip[0]);
                var (left, right) = (strip[2] + share * (strip[4] - strip[2]), strip[3] + share * (strip[5] - strip[3]));
                for (var x = (int)MathF.Round(left); x < MathF.Round(right); x++) counts[y * picture.Width + x]++;
            }
        }
        return counts;
    }

    // Returns the lowest and highest alpha of each pixel in all frames.
    private static (byte Least, byte Most)[] ReadAlpha(PackedPicture picture)
    {
        var bytes = new byte[picture.Length];
        Pack.Read(bytes, picture.Offset);
        using var bitmap = SKBitmap.Decode(bytes);
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var alpha = new (byte Least, byte Most)[picture.Width * picture.Height];
        alpha.AsSpan().Fill((byte.MaxValue, 0));
        for (var pixel = 0; pixel < pixels.Length; pixel++)
        {
            var (column, row) = (pixel % (picture.Width * picture.Frames), pixel / (picture.Width * picture.Frames));
            ref var both = ref alpha[(picture.Height - 1 - row) * picture.Width + column % picture.Width];
            var value = (byte)(pixels[pixel] >> 24);
            both = (Math.Min(both.Least, value), Math.Max(both.Most, value));
        }
        return alpha;
    }
}
