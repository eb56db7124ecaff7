using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// How deep the sea is at every place, for the game to paint water from: a map of the island with a pixel for each value, U to the right.
/// The grey of a pixel is finest at the waterline and stands for <c>1.6 * grey / (1 - grey) - 0.4</c> tiles from it.
/// </summary>
public static class Shore
{
    public static SKBitmap Paint(IslandMap map, Ground ground)
    {
        const int cells = Field.Cells, margin = Field.Margin;
        var (width, height) = ((map.SizeU + 2 * margin) * cells, (map.SizeV + 2 * margin) * cells);
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var depth = ground.DepthAt((x + 0.5f) / cells - margin, (y + 0.5f) / cells - margin);
                pixels.AsSpan((y * width + x) * 4, 4).Fill(ToGrey(depth));
                pixels[(y * width + x) * 4 + 3] = 255;
            }
        return Pixels.ToBitmap(pixels, width, height);
    }

    public static byte ToGrey(float depth)
    {
        depth = MathF.Max(0, depth + 0.4f);
        return (byte)MathF.Round(255 * depth / (depth + 1.6f));
    }
}
