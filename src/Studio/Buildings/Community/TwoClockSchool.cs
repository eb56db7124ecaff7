/*
 * Builds a school with a paved yard, its two wings joined in an L with a clock tower in front.
 * School works on the mesh of one Plot. Walls come first, because windows, bands, roofs, doors and
 * clocks are attached to the boxes that plot.Box returns. Chalk paints a bitmap, which School lays
 * over the yard as a texture.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class TwoClockSchool : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("school", 3, () => School(new(0xEFA06A, 0x3FA08C, 0x3E6FB8)));

    /// <summary>A school on 3×3 tiles with two wings around a yard. Its two clocks differ by a quarter of an hour.</summary>
    public static Mesh School(Scheme scheme)
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var mesh = plot.Mesh;
        var wall = Paint.Brick(scheme.Wall);
        var trim = Paint.Plaster(scheme.Trim);
        var roof = Paint.RoofTiles(scheme.Roof);
        const float high = Solid.StoreyHeight * 2 + 0.08f;
        // The wings overlap: side starts at v 0.80, while hall reaches 0.18 + 0.86 = 1.04, so the
        // corner has no gap.
        var side = plot.Box(0.18f, 0.80f, 0.80f, 1.72f, high, wall);
        var hall = plot.Box(0.18f, 0.18f, 2.58f, 0.86f, high, wall);
        foreach (var wing in new[] { side, hall })
        {
            wing.Band(0, 0.08f, Paint.Stone(0xC9BFB2), 0.02f);
            wing.Band(Solid.StoreyHeight, 0.035f, trim, 0.02f);
        }
        hall.Hip(0.42f, roof);
        side.Hip(0.40f, roof);
        foreach (var floor in new[] { 0.13f, 0.55f })
        {
            side.Left.Windows(2, floor, 0.22f);
            foreach (var x in new[] { 0.12f, 0.48f, 0.84f }) side.Right.Window(x, floor, 0.22f);
            foreach (var x in new[] { 1.74f, 2.12f }) hall.Left.Window(x, floor, 0.22f);
            hall.Right.Windows(2, floor, 0.22f);
        }
        var tower = plot.Box(1.12f, 0.56f, 0.66f, 0.66f, 1.68f, wall);
        tower.Band(1.06f, 0.045f, trim, 0.025f);
        tower.Left.ArchedDoor(0.18f, Paint.Planks(scheme.Accent), 0.30f, 0.46f);
        tower.Left.Arched(0.20f, 0.62f, 0.26f, 0.32f);
        // The hour is a fraction: 8 is eight o'clock and 8.25 a quarter past, since 0.25 × 60 = 15
        // minutes.
        tower.Left.Clock(0.33f, 1.40f, 0.20f, trim, hour: 8);
        tower.Right.Clock(0.33f, 1.40f, 0.20f, trim, hour: 8.25f);
        tower.Hip(0.52f, Paint.RoofTiles(scheme.Accent), 0.08f, trim);
        mesh.Flag(new(1.45f, 0.89f, 2.18f), 0.42f, scheme.Roof);

        // The quad measures 1.62 × 1.34 and the bitmap 486 × 402 pixels, both at 300 pixels to the
        // unit, so changing one size alone stretches the drawings. The lift of 0.006 keeps the
        // picture off the plane of the paving.
        mesh.Quad(new(1.14f, 1.44f, Plot.Slab + 0.006f), new(1.62f, 0, 0), new(0, 1.34f, 0), Paint.Picture(Chalk()), Vector2.One);
        foreach (var (u, v, seed) in new[] { (2.58f, 1.34f, 3), (0.46f, 2.74f, 6) }) mesh.Tree(u, v, 0.74f,
            seed == 3 ? 0x5CA832u : 0x8CCB3Au, seed);
        mesh.Bench(0.74f, 2.72f);
        mesh.LivePerson(new(1.52f, 2.44f, Plot.Slab), "capBoy-wave-sw");
        for (var i = 0; i < 4; i++) mesh.Bush(2.86f, 1.66f + i * 0.30f, 0.085f, seed: i, flowers: true);
        mesh.Ellipsoid(new(2.28f, 2.44f, 0.10f), new(0.07f), Paint.Lacquer(0xE8503C), 12);
        return mesh;
    }

    /// <summary>Draws the chalk drawings in the yard: a hopscotch court, a snail and a sun.</summary>
    private static SKBitmap Chalk()
    {
        // Has no using, because the caller still needs the pixels after the canvas is gone.
        var yard = new SKBitmap(486, 402, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(yard);
        canvas.Clear(Tint.Of(0xE08A58));
        using var chalk = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 8 };
        canvas.DrawRect(10, 10, 466, 382, chalk);
        // An even step draws one square at y 70 to 114. An odd step draws two that meet at 92, the
        // middle of the single one, so the court stays symmetrical.
        for (var i = 0; i < 6; i++)
        {
            if (i % 2 == 0) canvas.DrawRect(60 + i * 44, 70, 44, 44, chalk);
            else foreach (var y in new[] { 48, 92 }) canvas.DrawRect(60 + i * 44, y, 44, 44, chalk);
        }
        chalk.Color = Tint.Of(0xFFE46A);
        canvas.DrawCircle(390, 300, 34, chalk);
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            canvas.DrawLine(390 + cos * 46, 300 + sin * 46, 390 + cos * 64, 300 + sin * 64, chalk);
        }
        chalk.Color = Tint.Of(0xA8E4FF);
        using var spiral = new SKPathBuilder();
        spiral.MoveTo(150, 270);
        // At 0.28 radians and 1.15 pixels a step, one turn takes about 22 steps and widens the
        // spiral by about 26 pixels, so the 8-pixel strokes stay apart.
        for (var i = 1; i < 60; i++) spiral.LineTo(150 + i * 1.15f * MathF.Cos(i * 0.28f), 270 + i * 1.15f * MathF.Sin(i * 0.28f));
        using var path = spiral.Detach();
        canvas.DrawPath(path, chalk);
        return yard;
    }
}
