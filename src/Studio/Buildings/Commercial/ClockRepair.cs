/*
 * Models a clock repair shop as a single mesh and offers it to the catalogue in two colour
 * schemes. Works passes lambdas to GridObject.Building, so House runs only when one of them is
 * called. House sets a body on a Plot, dresses its Left and Right walls and returns plot.Mesh, to
 * which Gear and Poster add their shapes through the mesh or wall they are given.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class ClockRepair : ICatalogue
{
    private static readonly Material Brass = Paint.Metal(0xE8A93C);

    public IEnumerable<IStudioWork> Works => GridObject.Building("clockRepair", 1,
        () => House(new(0x9AD2F4, 0xD8402F, 0x2F6FB8)),
        () => House(new(0xF6C48A, 0x2F8A7A, 0xA8443C)));

    /// <summary>A clock repair shop on 1×1 tile, with a large clock as its front. A wanted poster hangs beside the door.</summary>
    private static Mesh House(Scheme scheme)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var wall = Paint.Plaster(scheme.Wall);
        var trim = Paint.Plaster(scheme.Trim);
        var accent = Paint.Planks(scheme.Accent);
        var body = plot.Box(0.13f, 0.12f, 0.70f, 0.66f, 1.12f, wall);
        body.Band(0, 0.06f, Paint.Stone(0xB9B2AA), 0.02f);
        body.Band(0.42f, 0.04f, trim, 0.03f);
        body.Gable(0.40f, Paint.RoofTiles(scheme.Roof), wall, alongV: true, overhang: 0.06f, trim: trim);
        // The face is centred on the 0.70 wide front, where a radius of 0.345 leaves 0.005 at
        // either side. It spans heights 0.515 to 1.205, so its top passes the 1.12 high wall into
        // the gable.
        body.Left.Clock(0.35f, 0.86f, 0.345f, Brass, hour: 10.4f, hand: Paint.Gold);
        body.Left.Door(0.06f, accent, 0.18f, 0.33f, glass: true);
        body.Left.ShopWindow(0.40f, 0.24f, 0.24f);
        Poster(body.Left, 0.285f, 0.15f);
        Gear(plot.Mesh, body.Left.Place(0.47f, 0.17f, 0.035f), body.Left, 0.075f);
        // The centres of these two gears lie about 0.129 apart and their radii add up to 0.13, so
        // the teeth just meet. Move or resize them together.
        Gear(plot.Mesh, body.Left.Place(0.575f, 0.245f, 0.03f), body.Left, 0.055f);
        foreach (var x in new[] { 0.10f, 0.38f })
        {
            body.Right.Arched(x, 0.13f, 0.17f, 0.24f);
            body.Right.Arched(x, 0.58f, 0.17f, 0.30f);
        }
        Gear(plot.Mesh, new(0.90f, 0.30f, 0.135f), body.Right, 0.11f);
        Gear(plot.Mesh, new(0.92f, 0.46f, 0.085f), body.Right, 0.06f);
        plot.Mesh.Bush(0.90f, 0.88f, 0.075f, seed: 5, flowers: true);
        return plot.Mesh;
    }

    private static void Gear(Mesh mesh, Vector3 middle, Wall wall, float radius)
    {
        // Forty points in groups of four, two at full radius and two at 0.78, give ten square
        // teeth.
        var outline = Enumerable.Range(0, 40).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 40);
            return new Vector2(cos, sin) * (i % 4 < 2 ? 1f : 0.78f);
        }).ToList();
        mesh.Plate(middle, wall.Along * radius, Vector3.UnitZ * radius, wall.Out * 0.025f, outline, Brass);
        mesh.Turn(middle, wall.Out, [new(radius * 0.32f, 0), new(radius * 0.32f, 0.035f), new(0, 0.035f)], Paint.Dark, 16, sharp: true);
    }

    private static void Poster(Wall wall, float x, float y)
    {
        var sheet = new SKBitmap(90, 120, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(sheet);
        using var paint = new SKPaint { Color = Tint.Of(0x7A4A24), IsAntialias = true, StrokeWidth = 12, StrokeCap = SKStrokeCap.Round };
        canvas.Clear(Tint.Of(0xFFE9B0));
        canvas.DrawLine(45, 104, 45, 44, paint);
        canvas.DrawCircle(33, 32, 15, paint);
        canvas.DrawCircle(57, 32, 15, paint);
        wall.Panel(x, y, 0.085f, 0.125f, 0.012f, Paint.Wood);
        // The picture is inset by 0.004 on the 0.085 by 0.125 panel and lies 0.002 in front of it,
        // so the wood shows as a frame and doesn't cover it.
        wall.Mesh.Quad(wall.Place(x + 0.004f, y + 0.004f, 0.014f), wall.Along * 0.077f, Vector3.UnitZ * 0.117f, Paint.Picture(sheet),
            Vector2.One);
    }
}
