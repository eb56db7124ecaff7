/*
 * Builds the mesh of one 2×2 building: a square hall with a smaller block on top, four round
 * towers at the hall's corners and beach things around them. Works passes Office on as a delegate,
 * and Office makes a new Plot and returns its mesh. Battlements, Bucket, Shell and DrawingTable
 * add straight to that mesh, while Spade and Pail return a mesh of their own around the origin,
 * which Office places with Put. The hall and the upper block come first, because later steps read
 * their tops and walls.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SandcastleArchitects : ICatalogue
{
    private static readonly Material Sand = Grains(0xF9C876), Wet = Grains(0xDB9F52);

    public IEnumerable<IStudioWork> Works => GridObject.Building("sandArchitects", 2, Office);

    /// <summary>The office of architects on 2×2 tiles, in a sandcastle. One of its towers has a dent with the shape of a foot.</summary>
    private static Mesh Office()
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        mesh.Dune(1.0f, 1.0f, 1.0f, 0.07f, 3);
        var hall = plot.Box(0.34f, 0.34f, 1.10f, 1.10f, 0.84f, Sand, 0);
        var keep = plot.Box(0.52f, 0.52f, 0.62f, 0.62f, 0.78f, Sand, hall.Top);
        foreach (var (block, bricks) in new[] { (hall, 7), (keep, 4) })
        {
            block.Band(0, 0.07f, Wet, 0.03f);
            Battlements(plot, block, bricks);
        }
        uint[] flags = [0xE8503C, 0x2F9AD8, 0xFFFFFF, 0xE9508C];
        // The hall spans 0.34 to 1.44 both ways, so these feet put the towers over its corners.
        // The index picks the flag's colour, and index 3, with the largest u and v, gets the dent.
        foreach (var (i, u, v, height) in new[] { (0, 0.36f, 0.36f, 1.44f), (1, 1.46f, 0.36f, 1.20f), (2, 0.36f, 1.46f, 1.20f),
            (3, 1.46f, 1.46f, 1.00f) })
        {
            Bucket(mesh, new(u, v, 0), 0.29f, height, dent: i == 3);
            mesh.Flag(new(u, v, height + 0.02f), 0.26f, flags[i]);
        }
        mesh.Flag(new(0.83f, 0.83f, keep.Top), 0.38f, 0xFFB42E);

        hall.Left.ArchedDoor(0.44f, Paint.Planks(0x2F86C8), 0.24f, 0.42f, Wet);
        Shell(hall.Left, 0.56f, 0.64f, 0.11f, 0xFF9E8A);
        Shell(hall.Right, 0.40f, 0.48f, 0.13f, 0xFFD0DC);
        Shell(hall.Right, 0.72f, 0.48f, 0.13f, 0xFF9E8A);
        Shell(keep.Left, 0.31f, 0.42f, 0.14f, 0xFFF4E0);
        Shell(keep.Right, 0.31f, 0.42f, 0.14f, 0xFFF4E0);
        mesh.Put(Spade(), new(0.74f, 1.62f, 0.02f), heading: 8, lean: -13);
        DrawingTable(mesh, new(0.56f, 1.86f, 0.03f));
        mesh.Put(Pail(), new(1.78f, 1.10f, 0.02f));
        foreach (var (u, v, colour) in new[] { (1.76f, 1.62f, 0xFFB0A0u), (1.52f, 1.86f, 0xFFF4E0u) })
            mesh.Lathe(new(u, v, 0.02f), [new(0.06f, 0), new(0.045f, 0.03f), new(0, 0.05f)], Paint.Lacquer(colour), 9);
        return mesh;
    }

    private static Material Grains(uint hex) => new(Colour.Linear(hex))
    {
        Glow = 0.12f,
        Pattern = (uv, c) => c * (0.84f + 0.16f * Noise.Smooth(uv * 7) + 0.16f * Noise.Hash((int)MathF.Floor(uv.X * 90),
            (int)MathF.Floor(uv.Y * 90))),
    };

    private static void Battlements(Plot plot, Solid block, int bricks)
    {
        // Dividing by bricks - 0.4 brings the last brick to the end of the edge: for the hall the
        // step is 1.10 / 6.6 = 0.167 and the size 0.097, so brick 6 ends at 1.097. Both values
        // come from Size.X alone, so the block must have a square base.
        var (step, size) = (block.Size.X / (bricks - 0.4f), block.Size.X / bricks * 0.62f);
        for (var i = 0; i < bricks; i++)
            foreach (var (u, v) in new[] { (i * step, 0), (i * step, block.Size.Y - size), (0, i * step), (block.Size.X - size, i * step) })
                plot.Box(block.Min.X + u, block.Min.Y + v, size, size, 0.085f, Sand, block.Top);
    }

    /// <summary>
    /// Adds a tower that looks as if it was made with a bucket: wider at its base, with marks of rim and ribs, and a crown.
    /// </summary>
    private static void Bucket(Mesh mesh, Vector3 foot, float radius, float height, bool dent)
    {
        // The wall narrows evenly from 1.04 times the radius at the foot to 0.80 at the top, and
        // stands out by 7% around t = 0.82 as the rim. The lid and the crown use Reach(1) and so
        // follow a change here.
        float Reach(float t) => radius * (1.04f - 0.24f * t) * (MathF.Abs(t - 0.82f) < 0.03f ? 1.07f : 1);
        mesh.Sheet((around, t) =>
        {
            var angle = around * MathF.Tau;
            var (sin, cos) = MathF.SinCos(angle);
            var flutes = t is > 0.15f and < 0.78f ? 0.012f * MathF.Cos(angle * 12) : 0;
            // The print is centred at 45 degrees. It reaches about 0.11 to each side, and the seam
            // at angle 0 is 0.21 away along the wall, so the angle needs no wrapping; nearer to
            // the seam, the print would be cut.
            var pressed = dent ? Foot(angle - MathF.PI * 0.25f, (t - 0.46f) * height) : 0;
            var reach = Reach(t) + flutes - pressed;
            return foot + new Vector3(cos * reach, sin * reach, t * height);
        }, Sand, dent ? 240 : 96, dent ? 120 : 40, new(radius * MathF.Tau, height));
        mesh.Lathe(foot, [new(radius * 1.12f, 0), new(radius * 1.10f, 0.07f), new(radius, 0.09f)], Wet, 36);
        mesh.Lathe(foot + new Vector3(0, 0, height), [new(Reach(1), 0), new(0, 0.01f)], Sand, 36);
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8);
            mesh.Lathe(foot + new Vector3(cos, sin, 0) * Reach(1) * 0.82f + new Vector3(0, 0, height), [new(0.052f, 0), new(0.045f, 0.085f),
                new(0, 0.09f)], Sand, 10);
        }
    }

    /// <summary>Returns the depth of a footprint with five toes.</summary>
    private static float Foot(float angle, float z)
    {
        // 0.27 is the radius at the height of the print, 0.29 * (1.04 - 0.24 * 0.46), and turns
        // the angle into a length along the wall. Another radius needs another factor.
        var x = angle * 0.27f;
        var depth = Press(x, z + 0.13f, 0.065f, 0.075f) + Press(x - 0.012f, z + 0.02f, 0.052f, 0.10f) + Press(x, z - 0.08f, 0.088f, 0.065f);
        for (var i = 0; i < 5; i++) depth += Press(x - 0.082f + i * 0.041f, z - 0.185f + i * 0.011f, 0.024f - i * 0.002f, 0.030f);
        // The cut at 1 gives the print a flat floor, 0.060 deep, also where parts overlap. Press
        // is 2 in its centre, so halfway to its edge it is still 2 * 0.75 = 1.5 and only the outer
        // part slopes.
        return 0.060f * MathF.Min(1, depth);

        static float Press(float x, float z, float wide, float high) =>
            MathF.Max(0, 1 - x * x / (wide * wide) - z * z / (high * high)) * 2;
    }

    /// <summary>Adds a scallop as a window with pink light.</summary>
    private static void Shell(Wall wall, float x, float y, float size, uint colour)
    {
        const int ribs = 9;
        // The outline starts at the hinge and then takes 19 points from -27 to 207 degrees. Odd
        // points reach the full radius and even ones 0.90 of it, which gives nine lobes.
        Vector2[] fan = [new(0, -0.8f), .. Enumerable.Range(0, ribs * 2 + 1).Select(i =>
        {
            var (sin, cos) = MathF.SinCos((i / (ribs * 2f) * 1.30f - 0.15f) * MathF.PI);
            return new Vector2(cos, sin * 0.95f) * (i % 2 == 1 ? 1 : 0.90f);
        })];
        // The wet sand is 16% larger but stands out 0.03 against 0.05, so it shows as a rim around
        // the coloured shell.
        wall.Mesh.Plate(wall.Place(x, y, 0), wall.Along * size * 1.16f, new(0, 0, size * 1.16f), wall.Out * 0.03f, fan, Wet);
        wall.Mesh.Plate(wall.Place(x, y, 0), wall.Along * size, new(0, 0, size), wall.Out * 0.05f, fan, Paint.Lacquer(colour) with
        {
            Glow = 0.3f,
            Pattern = (uv, c) => c * (0.76f + 0.30f * MathF.Abs(MathF.Cos(MathF.Atan2(uv.X, uv.Y + size * 0.7f) * 9))),
        });
    }

    private static Mesh Spade()
    {
        var (mesh, blue) = (new Mesh(), Paint.Lacquer(0x2F8AE0));
        mesh.Plate(new(0, 0, 0.17f), new(0.12f, 0, 0), new(0, 0, 0.18f), new(0, 0.03f, 0), [new(-1, 1), new(-1, -0.3f), new(0, -1),
            new(1, -0.3f), new(1, 1)], blue);
        mesh.Beam(new(0, 0.015f, 0.32f), new(0, 0.015f, 0.82f), 0.045f, Paint.Plaster(0xFFE9B0));
        mesh.Ring(new(0, 0.015f, 0.88f), new(0.075f, 0, 0), new(0, 0, 0.065f), 0.024f, blue, 20, 8);
        return mesh;
    }

    private static void DrawingTable(Mesh mesh, Vector3 foot)
    {
        foreach (var u in new[] { -0.15f, 0.15f })
        {
            mesh.Beam(foot + new Vector3(u, -0.08f, 0), foot + new Vector3(u, 0.02f, 0.28f), 0.03f, Paint.Wood);
            mesh.Beam(foot + new Vector3(u, 0.09f, 0), foot + new Vector3(u, 0, 0.22f), 0.03f, Paint.Wood);
        }
        Vector3 low = foot + new Vector3(-0.21f, 0.10f, 0.19f), up = new(0, -0.20f, 0.17f), across = new(0.42f, 0, 0);
        mesh.Box(low, across, up, new(0, 0.014f, 0.016f), Paint.Wood);
        // Pushed out by slightly more than the board's thickness, so that the drawing lies above
        // the wood and not in the same plane.
        mesh.Quad(low + across * 0.06f + up * 0.08f + new Vector3(0, 0.016f, 0.019f), across * 0.88f, up * 0.84f,
            Paint.Picture(Signs.Draw(1.5f, 0x2F7FC8, (canvas, width, height) =>
            {
                using var pen = new SkiaSharp.SKPaint
                {
                    Color = SkiaSharp.SKColors.White,
                    IsAntialias = true,
                    StrokeWidth = height * 0.055f,
                    Style = SkiaSharp.SKPaintStyle.Stroke,
                };
                foreach (var x in new[] { 0.16f, 0.64f }) canvas.DrawRect(width * x, height * 0.30f, width * 0.20f, height * 0.55f, pen);
                canvas.DrawRect(width * 0.36f, height * 0.50f, width * 0.28f, height * 0.35f, pen);
                canvas.DrawOval(width * 0.74f, height * 0.60f, width * 0.035f, height * 0.10f, pen);
            })), Vector2.One);
    }

    private static Mesh Pail()
    {
        var (mesh, red) = (new Mesh(), Paint.Lacquer(0xF0503C));
        mesh.Lathe(Vector3.Zero, [new(0, 0), new(0.085f, 0), new(0.12f, 0.19f), new(0.13f, 0.20f), new(0.11f, 0.18f)], red, 24);
        mesh.Lathe(new(0, 0, 0.16f), [new(0.11f, 0), new(0.06f, 0.04f), new(0, 0.05f)], Sand, 20);
        mesh.Tube(t => new(0.12f * MathF.Cos(t * MathF.PI), 0.10f * MathF.Sin(t * MathF.PI), 0.20f), 0.010f, Paint.White, 14, 6);
        return mesh;
    }
}
