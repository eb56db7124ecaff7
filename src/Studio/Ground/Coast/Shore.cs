using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Creates the map from which the game draws the sea around an island, U to the right. Red is the distance to the waterline, green the
/// depth of the water, blue whether it belongs to a river or lake. Red and green are most precise at the waterline: a value x means
/// <c>1.6 * x / (1 - x) - 0.4</c> tiles.
/// </summary>
public static class Shore
{
    private const float Round = 0.22f;

    private static readonly Vector2[] Around =
        [Vector2.Zero, new(1, 0), new(0, 1), new(-1, 0), new(0, -1), new(0.7f, 0.7f), new(-0.7f, 0.7f), new(0.7f, -0.7f), new(-0.7f, -0.7f)];

    public static SKBitmap Paint(IslandMap map, Ground ground)
    {
        const int cells = Field.Cells, margin = Field.Margin;
        var (width, height) = ((map.SizeU + 2 * margin) * cells, (map.SizeV + 2 * margin) * cells);
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var place = new Vector2(x + 0.5f, y + 0.5f) / cells - new Vector2(margin);
                // The average of several positions rounds the line of foam at corners.
                var offshore = Around.Average(way => ground.Coast.OffshoreAt(place + Round * way));
                var open = MathF.Min(offshore, ground.Coast.OpenWaterAt(place));
                var i = (y * width + x) * 4;
                // The depth only determines a colour, so it needs less precision than the waterline. That makes the file smaller.
                var depth = (byte)(ToGrey(ground.Seabed.DepthAt(place, offshore)) & ~1);
                pixels[i] = ToGrey(open);
                pixels[i + 1] = depth;
                pixels[i + 2] = (byte)(15 * MathF.Round(17 * ground.Coast.Fresh.ShareAt(place)));
                pixels[i + 3] = 255;
            }
        return Pixels.ToBitmap(pixels, width, height);
    }

    public static byte ToGrey(float depth)
    {
        depth = MathF.Max(0, depth + 0.4f);
        return (byte)MathF.Round(255 * depth / (depth + 1.6f));
    }
}
