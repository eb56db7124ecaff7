using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Finds the polygon around what can be seen of a picture, so that its empty corners cost nothing. Its slanted edges run as those of
/// a tile do, which fits buildings closely.
/// </summary>
internal static class SpriteOutline
{
    // More corners cost time too: a cut must save this share of the picture.
    private const float LeastCut = 0.05f;

    // Smaller copies of the picture are blurred beyond its edge.
    private const int Margin = 2;

    // Small pictures are not worth it.
    private const int LeastPixels = 32 * 32;

    // Pixels have their alpha in the highest byte.
    private const uint LeastSeen = 1 << 24;

    // Slopes of the four slanted edges, by the corner of the rectangle that they cut off: upwards, one down for two across.
    private static readonly Vector2[] Slants = [new(-1, -2), new(-1, 2), new(1, 2), new(1, -2)];

    /// <summary>The corners, clockwise, in shares of the picture with y up; null where the whole rectangle is as good.</summary>
    public static Vector2[]? Find(ReadOnlySpan<uint> page, int pageWidth, PixelArea area)
    {
        var (width, height) = (area.Width, area.Height);
        if (width * height < LeastPixels)
            return null;
        Span<float> reach = [float.MinValue, float.MinValue, float.MinValue, float.MinValue];
        var (min, max) = (new Vector2(width, height), Vector2.Zero);
        for (var row = 0; row < height; row++)
        {
            var line = page.Slice(((area.Top + row) * pageWidth) + area.Left, width);
            var first = line.IndexOfAnyInRange(LeastSeen, uint.MaxValue);
            if (first < 0)
                continue;
            var last = line.LastIndexOfAnyInRange(LeastSeen, uint.MaxValue);
            var (lowerLeft, upperRight) = (new Vector2(first, height - 1 - row), new Vector2(last + 1, height - row));
            (min, max) = (Vector2.Min(min, lowerLeft), Vector2.Max(max, upperRight));
            for (var corner = 0; corner < Slants.Length; corner++)
            {
                var slant = Slants[corner];
                var farthest = new Vector2(slant.X > 0 ? upperRight.X : lowerLeft.X, slant.Y > 0 ? upperRight.Y : lowerLeft.Y);
                reach[corner] = MathF.Max(reach[corner], Vector2.Dot(farthest, slant));
            }
        }
        if (max == Vector2.Zero)
            return null;

        min = Vector2.Max(min - new Vector2(Margin), Vector2.Zero);
        max = Vector2.Min(max + new Vector2(Margin), new Vector2(width, height));
        List<Vector2> outline = [min, new(min.X, max.Y), max, new(max.X, min.Y)];
        for (var corner = 0; corner < Slants.Length; corner++)
        {
            var smaller = CutOff(outline, Slants[corner], reach[corner] + (Margin * Slants[corner].Length()));
            if (FindArea(outline) - FindArea(smaller) > LeastCut * width * height)
                outline = smaller;
        }
        return [.. outline.Select(place => place / new Vector2(width, height))];
    }

    private static float FindArea(List<Vector2> outline)
    {
        var area = 0f;
        for (var index = 0; index < outline.Count; index++)
        {
            var (place, next) = (outline[index], outline[(index + 1) % outline.Count]);
            area += (next.X * place.Y) - (place.X * next.Y);
        }
        return area / 2;
    }

    private static List<Vector2> CutOff(List<Vector2> outline, Vector2 slant, float reach)
    {
        List<Vector2> rest = [];
        for (var index = 0; index < outline.Count; index++)
        {
            var (place, next) = (outline[index], outline[(index + 1) % outline.Count]);
            var (here, there) = (Vector2.Dot(place, slant) - reach, Vector2.Dot(next, slant) - reach);
            if (here <= 0)
                rest.Add(place);
            if (here < 0 != there < 0 && here != 0 && there != 0)
                rest.Add(Vector2.Lerp(place, next, here / (here - there)));
        }
        return rest;
    }
}
