/*
 * Builds a 3×3 tile ice rink as one mesh and offers it to the catalogue through Works. Rink takes
 * a yard from Snow.Yard and adds to that plot's mesh in turn: ice, railing, kiosk, masts with
 * pennants, penguins and planting. Edge is the shared outline: the ice, boards, cap and posts call
 * it with different reaches, so a change to its formula moves them together. Traces paints the
 * picture laid on the ice, and Skate models the pair on the kiosk roof.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class IceRink : ICatalogue
{
    private static readonly Vector3 Middle = new(1.70f, 1.70f, Plot.Slab);
    private static readonly uint[] Colours = [0xE8503C, 0xFFC23C, 0x2F86C8, 0x3FA08C, 0xE9508C];

    public IEnumerable<IStudioWork> Works => GridObject.Building("iceRink", 3, Rink);

    /// <summary>An ice rink on 3×3 tiles. Skates have cut an eight, a nine and the beginning of a ten into the ice.</summary>
    private static Mesh Rink()
    {
        var plot = Snow.Yard(3);
        var mesh = plot.Mesh;
        mesh.Sheet((around, reach) => Edge(around, reach * 0.99f, 0.012f),
            new Material(Colour.Linear(0xA8E2F8)) { Gloss = 0.9f, Glow = 0.30f }, 72, 3);
        var (x, y) = (Iso.ScreenRight * 1.14f, Vector3.Normalize(new(-1, -1, 0)) * 1.14f);
        // Lies 0.004 above the ice so that the two surfaces don't coincide. Its axes follow the
        // view and not the tiles, which keeps the figures straight on screen.
        mesh.Disc(Middle + new Vector3(0, 0, 0.016f), x, y, Paint.Picture(Traces()) with { Gloss = 0.8f }, 64);

        // The railing has a gap in front of the kiosk.
        const float from = 0.665f, length = 0.92f;
        // The railing starts at 0.665 of a turn and ends at 1.585, which is 0.585 on the next
        // turn. The gap left is centred on 0.625, or 225°, the direction of the corner where the
        // kiosk stands.
        var (boards, cap) = (Paint.Planks(0xFFFAF0), Paint.Lacquer(0xE0453A));
        // This is the inner skin of the boards. The outer one follows at 1.05, and the cap runs at
        // 1.035 to cover the space between them. 7.2 is about the length of the run.
        mesh.Sheet((t, up) => Edge(from + t * length, 1.02f, up * 0.17f), boards, 90, 2, new(7.2f, 0.17f));
        mesh.Sheet((t, up) => Edge(from + t * length, 1.05f, up * 0.17f), boards, 90, 2, new(7.2f, 0.17f));
        mesh.Tube(t => Edge(from + t * length, 1.035f, 0.18f), 0.030f, cap, 90, 8);
        // Nineteen posts bound eighteen spaces, so both open ends of the railing get one.
        for (var i = 0; i <= 18; i++)
        {
            var foot = Edge(from + i / 18f * length, 1.065f, 0);
            mesh.Beam(foot, foot + new Vector3(0, 0, 0.18f), 0.040f, Paint.White);
        }

        Kiosk(plot);
        var mast = new Vector3(0.98f, 0.16f, 0);
        foreach (var (foot, height) in new[] { (mast, 1.60f), (new Vector3(0.16f, 1.02f, 0), 1.60f),
            (new Vector3(0.14f, 2.84f, 0), 1.05f),
            (new Vector3(2.84f, 0.14f, 0), 1.05f) })
        {
            mesh.Lathe(foot, [new(0.045f, 0), new(0.032f, 0.08f), new(0.026f, height), new(0, height)], Paint.White, 10);
            mesh.Ellipsoid(foot + new Vector3(0, 0, height + 0.03f), new(0.045f), Paint.Gold, 10);
        }
        // The ropes repeat the masts' coordinates and end 0.02 below their tops, so a mast and its
        // rope have to move together.
        Pennants(mesh, new(0.16f, 1.02f, 1.58f), new(0.14f, 2.84f, 1.03f), 9);
        Pennants(mesh, new(0.98f, 0.16f, 1.58f), new(2.84f, 0.14f, 1.03f), 9);

        foreach (var (place, heading, lean, scarf) in new[] { (new Vector3(-0.88f, 0.16f, 0), 20f, 8f, 0xE8503Cu),
            (new Vector3(-0.30f, -0.72f, 0), 80f, -8f, 0xFFC23Cu), (new Vector3(0.42f, 0.80f, 0), 10f, 8f, 0x3FA08Cu) })
            mesh.Put(WinterAnimals.Penguin(scarf, points: true), Middle + place + new Vector3(0, 0, 0.02f), heading, lean, 1.35f);

        mesh.Pine(0.28f, 2.46f, 0.72f, seed: 1);
        mesh.Pine(2.52f, 0.26f, 0.78f, seed: 5);
        foreach (var (u, v, size) in new[] { (2.80f, 2.80f, 0.15f), (0.22f, 2.78f, 0.12f), (2.78f, 0.36f, 0.12f), (2.60f, 2.86f, 0.10f) })
            mesh.SnowHeap(u, v, size, size * 0.75f);
        mesh.Put(WinterThings.Shovel(), new(0.40f, 2.74f, Plot.Slab), heading: 45, scale: 1.1f);
        return mesh;
    }

    /// <summary>Returns a position on the edge of the ice, whose shape is between a circle and a square.</summary>
    private static Vector3 Edge(float around, float reach, float z)
    {
        // The outline is a superellipse with exponent 2.5, and 0.4 is 1 / 2.5. Reach 1 gives 1.16
        // along the axes and about 1.24 on the diagonals, where a circle would stay at 1.16 and a
        // square would get to 1.64.
        var (sin, cos) = MathF.SinCos(around * MathF.Tau);
        var far = 1.16f * reach / MathF.Pow(MathF.Pow(MathF.Abs(cos), 2.5f) + MathF.Pow(MathF.Abs(sin), 2.5f), 0.4f);
        return Middle + new Vector3(cos * far, sin * far, z);
    }

    private static void Kiosk(Plot plot)
    {
        var (mesh, red) = (plot.Mesh, Paint.Planks(0xDA4030));
        var body = plot.Box(0.16f, 0.16f, 0.70f, 0.70f, 0.66f, red);
        body.Band(0, 0.06f, Paint.Stone(0xA9B2C2), 0.02f);
        plot.Box(0.09f, 0.09f, 0.84f, 0.84f, 0.06f, Paint.White, body.Top);
        mesh.SnowOn(new(0.08f, 0.08f, body.Top + 0.06f), 0.86f, 0.86f, 0.08f);
        body.Left.Lit(0.09f, 0.20f, 0.50f, 0.25f, snow: false);
        body.Left.Panel(0.05f, 0.155f, 0.58f, 0.035f, 0.11f, Paint.Wood);
        body.Left.Awning(0.04f, 0.58f, 0.62f, Paint.Stripes(0x2F86C8, 0xFFFFFF), 0.16f);
        body.Right.Door(0.10f, Paint.Planks(0x2F66B8), 0.20f, 0.36f);
        body.Right.Lit(0.42f, 0.19f, 0.17f, 0.20f);
        // 0.13 is 0.06 of roof plus 0.08 of snow, less 0.01 so that the blades sink in a little.
        var top = new Vector3(0.50f, 0.50f, body.Top + 0.13f);
        mesh.Put(Skate(0xFFFFFF, 0xE8503C), top - Iso.ScreenRight * 0.34f + new Vector3(-0.10f, -0.10f, 0), heading: -45, scale: 0.74f);
        mesh.Put(Skate(0xFFFFFF, 0x2F86C8), top + Iso.ScreenRight * 0.18f + new Vector3(0.12f, 0.12f, 0), heading: -45, scale: 0.74f);
    }

    /// <summary>Builds a skate that stands on its blade and faces u, 1 high.</summary>
    private static Mesh Skate(uint leather, uint lace) => Clay.Model(1, figure =>
    {
        var boot = new FigureMaterial(leather) { Gloss = 0.5f };
        var steel = new FigureMaterial(0xB4C6D8) { Gloss = 0.9f };
        var sole = new FigureMaterial(0x5A4A58);
        figure.Add(Shape.Melt(0.14f, Shape.Limb(new(0, 0.42f, -0.14f), new(0, 0.88f, -0.17f), 0.155f, 0.145f),
            Shape.Limb(new(0, 0.34f, -0.14f), new(0, 0.31f, 0.28f), 0.14f, 0.12f)), boot);
        figure.Add(Shape.Drum(new(0, 0.98f, -0.17f), 0.18f, 0.18f, 0.07f, 0.05f), new(lace));
        figure.Add(Shape.Box(new(0, 0.19f, 0.06f), new(0.11f, 0.025f, 0.36f), 0.02f), sole);
        // Here y is the height, and the second vector holds half sizes: the blade fills y from 0
        // to 0.07. The two posts below span 0.05 to 0.19, so they overlap both blade and sole.
        figure.Add(Shape.Box(new(0, 0.035f, 0.07f), new(0.022f, 0.035f, 0.44f), 0.012f), steel);
        foreach (var z in new[] { -0.16f, 0.26f }) figure.Add(Shape.Box(new(0, 0.12f, z), new(0.022f, 0.07f, 0.045f), 0.01f), steel);
        for (var i = 0; i < 4; i++)
            figure.Add(Shape.Limb(new(-0.11f, 0.52f + i * 0.10f, 0.02f - i * 0.012f), new(0.11f, 0.52f + i * 0.10f, 0.02f - i * 0.012f),
                0.028f, 0.028f),
                new(lace));
    }, 0.035f);

    private static void Pennants(Mesh mesh, Vector3 from, Vector3 to, int count)
    {
        mesh.Rope(from, to, 0.10f, 0.010f, Paint.White);
        for (var i = 0; i < count; i++)
        {
            var t = (i + 0.5f) / count;
            // The sag 0.40 * t * (1 - t) peaks at 0.10 for t = 0.5. That is the 0.10 given to Rope
            // above, so change both together or the pennants leave the rope.
            var place = Vector3.Lerp(from, to, t) - new Vector3(0, 0, 0.40f * t * (1 - t));
            var half = Vector3.Normalize(to - from) * 0.070f;
            mesh.Flat(place - half, place + half, place - new Vector3(0, 0, 0.19f), Paint.Plaster(Colours[i % Colours.Length]));
        }
    }

    /// <summary>
    /// Positions are shares of the bitmap's side. The canvas is disposed here, while the bitmap
    /// passes to the caller.
    /// </summary>
    private static SKBitmap Traces()
    {
        const int size = 640;
        var bitmap = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Tint.Of(0xB4E6FA));
        using var faint = new SKPaint
        {
            Color = Tint.Of(0xE6F8FF),
            IsAntialias = true,
            StrokeWidth = 7,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
        };
        for (var i = 0; i < 9; i++)
            canvas.DrawCircle(size * (0.15f + 0.7f * Noise.Hash(i, 1)), size * (0.15f + 0.7f * Noise.Hash(i, 2)),
                size * (0.1f + 0.2f * Noise.Hash(i, 3)),
                faint);
        using var cut = faint.Clone();
        (cut.Color, cut.StrokeWidth) = (Tint.Of(0x4A9CD0), 15);
        // The eight's upper loop ends at 0.470 and the lower one starts at 0.475. That is about 3
        // pixels apart, which the 15 pixel stroke closes.
        canvas.DrawCircle(size * 0.24f, size * 0.40f, size * 0.070f, cut);
        canvas.DrawCircle(size * 0.24f, size * 0.57f, size * 0.095f, cut);
        canvas.DrawCircle(size * 0.50f, size * 0.42f, size * 0.085f, cut);
        canvas.DrawLine(size * 0.585f, size * 0.42f, size * 0.56f, size * 0.67f, cut);
        canvas.DrawLine(size * 0.72f, size * 0.34f, size * 0.72f, size * 0.66f, cut);
        // Skia measures clockwise from the right, so the arc runs from 150° at the lower left over
        // the top to 325°. The nought stays open, as the beginning of a ten.
        canvas.DrawArc(SKRect.Create(size * 0.78f, size * 0.34f, size * 0.15f, size * 0.32f), 150, 175, false, cut);
        return bitmap;
    }
}
