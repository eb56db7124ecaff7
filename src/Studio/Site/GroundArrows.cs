using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Arrows on the ground along the grid, which show where a building can be moved and the direction of one-way roads.</summary>
public sealed class GroundArrows : ICatalogue
{
    private const int Width = 116, Height = 72;

    private static readonly (string Name, float Degrees)[] Ways = [("se", 0), ("sw", 90), ("nw", 180), ("ne", 270)];

    public IEnumerable<IStudioWork> Works =>
        Ways.Select(way => new FlatPicture(Category.Site, $"arrow-{way.Name}", Width, Height, canvas => Draw(canvas, way.Degrees)));

    private static void Draw(SKCanvas canvas, float degrees)
    {
        // The arrow points along u in tile coordinates, and is then projected onto the ground.
        using var shape = SKPath.ParseSvgPathData("M0.40 0 L0.06 0.19 L0.06 0.08 L-0.34 0.08 L-0.34 -0.08 L0.06 -0.08 L0.06 -0.19 Z");
        shape.Transform(SKMatrix.CreateRotationDegrees(degrees));
        const float tile = Layer.Tile;
        shape.Transform(new SKMatrix(tile / 2, -tile / 2, Width / 2f, tile / 4, tile / 4, Height / 2f, 0, 0, 1));
        using var rim = new SKPaint { Color = Tint.Of(0x1F4E86), IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 9 };
        rim.StrokeJoin = SKStrokeJoin.Round;
        canvas.Translate(0, 3);
        canvas.DrawPath(shape, rim);
        canvas.Translate(0, -3);
        canvas.DrawPath(shape, rim);
        using var soft = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 3 };
        soft.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(shape, soft);
    }
}
