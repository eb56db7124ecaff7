using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Finds the area of a picture that can be clicked, as a polygon with few corners.</summary>
public static class TapArea
{
    private const byte Visible = 100;
    private const float Tolerance = 5;   // in pixels: how far the polygon may be from the silhouette

    /// <summary>Returns the corners down the left edge of the silhouette and up the right one, in world units from the pivot.</summary>
    /// <param name="width">Width of a frame. Only the first is used.</param>
    public static float[] Around(SKBitmap bitmap, int width, SKPoint pivot, float pixelsPerUnit)
    {
        List<SKPoint> left = [], right = [];
        for (var y = 0; y < bitmap.Height; y++)
        {
            var row = bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, width * 4);
            int from = 0, to = width - 1;
            while (from <= to && row[from * 4 + 3] < Visible) from++;
            while (to >= from && row[to * 4 + 3] < Visible) to--;
            if (from > to) continue;
            left.Add(new(from, y + 0.5f));
            right.Add(new(to + 1, y + 0.5f));
        }
        if (left.Count == 0) return [];
        right.Reverse();
        return
        [
            .. Simplified(left).Concat(Simplified(right)).SelectMany(p => new[]
            {
                MathF.Round((p.X - pivot.X) / pixelsPerUnit, 1),
                MathF.Round((bitmap.Height - p.Y - pivot.Y) / pixelsPerUnit, 1),
            }),
        ];
    }

    /// <summary>Leaves out points that are close to the line between their neighbours.</summary>
    private static IEnumerable<SKPoint> Simplified(List<SKPoint> line)
    {
        if (line.Count < 3) return line;
        var (first, last) = (line[0], line[^1]);
        var (farthest, distance) = (0, 0f);
        for (var i = 1; i < line.Count - 1; i++)
            if (Distance(line[i], first, last) is var d && d > distance) (farthest, distance) = (i, d);
        return distance <= Tolerance ? [first, last]
            : Simplified(line[..(farthest + 1)]).Concat(Simplified(line[farthest..]).Skip(1));
    }

    private static float Distance(SKPoint p, SKPoint from, SKPoint to)
    {
        var along = to - from;
        var length = along.Length;
        return length == 0 ? SKPoint.Distance(p, from) : MathF.Abs(along.X * (from.Y - p.Y) - along.Y * (from.X - p.X)) / length;
    }
}
