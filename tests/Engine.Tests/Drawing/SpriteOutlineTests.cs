using System.Numerics;

namespace Harborside.Engine.Tests;

public sealed class SpriteOutlineTests
{
    private const int Size = 200;

    [Fact]
    public void Encloses_all_that_is_seen_and_little_else()
    {
        // A diamond as low as a tile, with a mast.
        var pixels = new uint[Size * Size];
        for (var pixel = 0; pixel < pixels.Length; pixel++)
        {
            var (x, y) = (pixel % Size, pixel / Size);
            if (Math.Abs(x - 100) + (2 * Math.Abs(y - 150)) < 98 || (x is > 96 and < 104 && y is > 40 and < 150))
                pixels[pixel] = 0xFF808080;
        }

        var outline = SpriteOutline.Find(pixels, Size, new PixelArea(0, 0, Size, Size))!;

        Assert.All(
            Enumerable.Range(0, pixels.Length).Where(pixel => pixels[pixel] != 0),
            pixel => Assert.True(IsInside(outline, new Vector2((pixel % Size) + 0.5f, Size - (pixel / Size) - 0.5f) / Size)));
        Assert.InRange(FindArea(outline), 0.2f, 0.6f);
        Assert.All(outline, corner => Assert.Equal(Vector2.Clamp(corner, Vector2.Zero, Vector2.One), corner));
    }

    private static bool IsInside(Vector2[] outline, Vector2 point) =>
        Edges(outline).All(edge => Cross(edge.To - edge.From, point - edge.From) <= 0);

    private static float FindArea(Vector2[] outline) => -Edges(outline).Sum(edge => Cross(edge.From, edge.To)) / 2;

    private static IEnumerable<(Vector2 From, Vector2 To)> Edges(Vector2[] outline) => outline.Zip([.. outline[1..], outline[0]]);

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
