/*
 * Builds the mesh of a steam organ with its audience benches and offers it to the studio's
 * catalogue. Works hands Concert to GridObject.Building; Concert sets up the yard and the brick
 * hall, then lets Pipes, Keys and Bench add to the same mesh. TinWhistle differs: it fills a mesh
 * of its own around the origin, which Concert then places and scales. The positions depend on each
 * other by number only, as the pipes stand on hall.Top and the keys start at the hall's front,
 * 0.20 + 0.86 = 1.06.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class SteamOrgan : ICatalogue
{
    private static readonly Material Bright = Paint.Metal(0xF4A868);

    public IEnumerable<IStudioWork> Works => GridObject.Building("steamOrgan", 3, Concert);

    /// <summary>A steam organ on 3×3 tiles. Its smallest pipe is a tin whistle with its own music stand.</summary>
    private static Mesh Concert()
    {
        var plot = Copperware.Yard(3);
        var mesh = plot.Mesh;
        var hall = plot.Box(0.20f, 0.20f, 2.50f, 0.86f, 0.60f, Paint.Brick(0xC8603E));
        hall.Band(0, 0.08f, Paint.Stone(0x8E8A98), 0.025f);
        hall.Band(0.53f, 0.09f, Paint.Plaster(0xF4DFC0), 0.04f);
        hall.Flat(Paint.Tiles(0x8E94A8, 0.14f), Paint.Plaster(0xF4DFC0));
        // These arches and the next two keep to the ends of the front. The case of the keys covers
        // 0.61 to 1.89 of it, and the arches stop at 0.58 and resume at 1.95.
        foreach (var x in new[] { 0.12f, 0.41f }) hall.Left.Arched(x, 0.15f, 0.17f, 0.30f, Paint.Plaster(0xF4DFC0));
        foreach (var x in new[] { 1.95f, 2.22f }) hall.Left.Arched(x, 0.15f, 0.17f, 0.30f, Paint.Plaster(0xF4DFC0));
        hall.Right.ArchedDoor(0.14f, Paint.Planks(0x2F8F96), 0.21f, 0.40f, Paint.Plaster(0xF4DFC0));
        hall.Right.Arched(0.52f, 0.15f, 0.19f, 0.30f, Paint.Plaster(0xF4DFC0), pane: WarmWindows.Amber);

        Pipes(mesh, 0.42f, 0.34f, 10, 2.10f, 0.62f, 0.108f, hall.Top + 0.02f, 0);
        Pipes(mesh, 0.36f, 0.76f, 11, 1.46f, 0.30f, 0.092f, hall.Top + 0.02f, 1);
        Keys(mesh, new(0.86f, 1.06f, Plot.Slab));

        var middle = new Vector3(1.46f, 1.26f, Plot.Slab);
        var cushions = new[] { 0xE8503Cu, 0xF5A92Eu, 0x2FA8A8u };
        // Each bench is 0.30 farther out and 0.055 higher than the one before, so the rows rise
        // away from the organ. The last ends at 1.38 + 0.13 = 1.51 from the middle, still within
        // the tiles.
        for (var row = 0; row < 3; row++) Bench(mesh, middle, 0.78f + row * 0.30f, 0.09f + row * 0.055f, 24, 168, cushions[row], row);
        mesh.Put(TinWhistle(), new(2.74f, 1.22f, Plot.Slab), scale: 1.2f);
        foreach (var (u, v) in new[] { (0.20f, 2.72f), (0.46f, 2.82f), (2.80f, 2.70f), (2.58f, 2.82f), (2.82f, 2.44f), (0.18f, 2.42f) })
            mesh.Bush(u, v, 0.12f, seed: (int)(u * 7 + v), flowers: true);
        mesh.Lamp(0.16f, 1.30f, 0.58f);
        mesh.Lamp(1.46f, 2.88f, 0.58f);
        return mesh;
    }

    /// <summary>Adds a row of pipes that get shorter towards u, each with its mouth and a puff of steam.</summary>
    private static void Pipes(Mesh mesh, float u, float v, int count, float highest, float lowest, float widest, float floor, int row)
    {
        var copper = Riveting.Sheets(row == 0 ? 0xEC9658u : 0xFFAE72u, 0.07f);
        for (var i = 0; i < count; i++)
        {
            // Runs from 0 for the first pipe to 1 for the last. The count must be at least 2,
            // since a single pipe would give 0 / 0 and positions that are not numbers.
            var t = i / (count - 1f);
            var (height, radius) = (float.Lerp(highest, lowest, t), widest * (1 - 0.34f * t));
            var foot = new Vector3(u + radius, v, floor);
            // The outline climbs from the narrow foot to the lip, then turns back down inside to
            // 0.12 below the top, so the pipe looks hollow.
            mesh.Lathe(foot, [new(radius * 0.35f, 0), new(radius, 0.13f), new(radius, height - 0.03f), new(radius * 1.16f, height - 0.025f),
                new(radius * 1.16f, height + 0.015f), new(radius * 0.86f, height + 0.015f), new(radius * 0.82f, height - 0.12f)], copper,
                26);
            // This dark disc closes the pipe just below its lip. At 0.84 of the radius it meets
            // the inner wall, which narrows from 0.86 to 0.82 there.
            mesh.Lathe(foot + new Vector3(0, 0, height - 0.08f), [new(radius * 0.84f, 0), new(0, 0)], Paint.Dark, 20);
            mesh.Lathe(foot + new Vector3(0, 0, 0.12f), [new(radius, 0), new(radius * 1.13f, 0), new(radius * 1.13f, 0.03f),
                new(radius, 0.03f)], Bright, 26, sharp: true);

            // The mouth of the pipe faces the benches.
            var wall = Wall.Facing(mesh, foot + new Vector3(0, 0, 0.18f), radius * 0.94f, 66, radius * 1.1f);
            wall.Panel(0, 0, wall.Width, radius * 0.55f, 0.022f, Paint.Dark);
            // The outline is a triangle with its point up, scaled by the two vectors: 1.12 times
            // the panel's width at the base and 1.7 radii high.
            mesh.Plate(wall.Place(wall.Width / 2, radius * 0.5f, 0.006f), wall.Along * wall.Width * 0.56f, Vector3.UnitZ * radius * 1.7f,
                wall.Out * 0.026f, [new(-1, 0), new(1, 0), new(0, 1)], Bright);
            var mouth = foot + new Vector3(0, 0, height);
            mesh.Puff(mouth, new(0.02f, -0.03f, 0.11f + radius), radius * 2.5f, i + row * 9);
            // Only some pipes smoke: 0, 4 and 8 in the first row, 3 and 7 in the second, as the
            // row shifts the choice.
            if ((i + row) % 4 == 0) mesh.Smoke(mouth + new Vector3(0, 0, 0.14f));
            // Here u is the left edge of the next pipe. It moves on by this pipe's own width plus
            // a gap, so thinner pipes stand closer together.
            u += radius * 2 + 0.028f;
        }
    }

    /// <summary>Adds the keys, which are large enough to be played with the feet.</summary>
    private static void Keys(Mesh mesh, Vector3 foot)
    {
        const int keys = 10;
        const float key = 0.118f, wide = keys * key;
        mesh.Box(foot - new Vector3(0.05f, 0.02f, 0), new(wide + 0.10f, 0, 0), new(0, 0.10f, 0), new(0, 0, 0.56f), Paint.Planks(0x8A4E2C));
        mesh.Box(foot - new Vector3(0.05f, 0, 0), new(wide + 0.10f, 0, 0), new(0, 0.33f, 0), new(0, 0, 0.19f), Paint.Planks(0x8A4E2C));
        for (var i = 0; i < keys; i++)
        {
            mesh.Box(foot + new Vector3(i * key + 0.006f, 0.08f, 0.19f), new(key - 0.012f, 0, 0), new(0, 0.27f, 0), new(0, 0, 0.034f),
                Paint.Lacquer(0xFFFDF4));
            // Leaves out the dark key after the third and seventh of each seven, as on a piano
            // that starts at C. The last key has no neighbour to share one with, and a dark key
            // there would stick out past the row.
            if (i % 7 is 2 or 6 || i == keys - 1) continue;
            // The dark key is centred on the joint between two light ones. It starts at 0.22, just
            // under their top at 0.224, so no slit shows.
            mesh.Box(foot + new Vector3((i + 1) * key - 0.030f, 0.08f, 0.22f), new(0.060f, 0, 0), new(0, 0.16f, 0), new(0, 0, 0.045f),
                Paint.Lacquer(0x3A3444));
        }
        var board = new Wall(mesh, foot + new Vector3(0, 0.08f, 0), Vector3.UnitX, Vector3.UnitY, wide, 0.56f);
        board.Sign(wide * 0.27f, 0.29f, wide * 0.46f, 0.26f, Signs.Draw(2.1f, 0xFFFBEC, Notes), Paint.Gold);
        // Three knobs go on each side of the music sheet, counted inwards from both ends. The
        // innermost sit at 0.26 and 0.92, clear of the sheet, which spans 0.32 to 0.86.
        for (var i = 0; i < 6; i++)
            mesh.Turn(board.Place(i < 3 ? 0.06f + i * 0.10f : wide - 0.06f - (i - 3) * 0.10f, 0.36f + 0.05f * (i % 2), 0), Vector3.UnitY,
                [new(0.016f, 0), new(0.016f, 0.03f), new(0.034f, 0.035f), new(0.034f, 0.055f), new(0, 0.06f)],
                Paint.Lacquer(i % 2 == 0 ? 0xFFF4DCu : 0xE8503Cu), 12);
        mesh.Box(foot + new Vector3(wide / 2 - 0.17f, 0.46f, 0), new(0.34f, 0, 0), new(0, 0.12f, 0), new(0, 0, 0.13f),
            Paint.Planks(0x8A4E2C));
        mesh.Box(foot + new Vector3(wide / 2 - 0.18f, 0.45f, 0.13f), new(0.36f, 0, 0), new(0, 0.14f, 0), new(0, 0, 0.03f),
            Paint.Lacquer(0xE8503C));
    }

    private static void Notes(SKCanvas canvas, float width, float height)
    {
        // All sizes are shares of the width or height, so the drawing fits a sign of any size. The
        // one paint is changed after the staff lines, so the notes must come after them.
        using var paint = new SKPaint { Color = Tint.Of(0x8A8494), IsAntialias = true, StrokeWidth = height * 0.03f };
        for (var i = 0; i < 5; i++) canvas.DrawLine(width * 0.06f, height * (0.26f + i * 0.12f), width * 0.94f,
            height * (0.26f + i * 0.12f), paint);
        paint.Color = Tint.Of(0x2A2438);
        paint.StrokeWidth = height * 0.06f;
        for (var i = 0; i < 5; i++)
        {
            // The remainder makes the notes jump: the steps are 0, 2, 4, 1, 3, so the heights are
            // 0.72, 0.52, 0.32, 0.62 and 0.42. A smaller y is higher on the canvas.
            var (x, y) = (width * (0.16f + i * 0.17f), height * (0.72f - 0.10f * (i * 2 % 5)));
            canvas.DrawOval(x, y, height * 0.10f, height * 0.075f, paint);
            canvas.DrawLine(x + height * 0.08f, y, x + height * 0.08f, y - height * 0.34f, paint);
        }
    }

    /// <summary>Adds a curved bench around a position, with a cushion.</summary>
    private static void Bench(Mesh mesh, Vector3 middle, float reach, float height, float from, float to, uint cushion, int row)
    {
        const float deep = 0.13f;
        var stone = Paint.Stone(0xE2DCD4);
        // Adds one curved block between two angles, two distances and two heights: the top, both
        // curved sides and both ends. It has no underside, so it must rest on something.
        void Arc(float start, float end, float near, float far, float low, float high, Material material)
        {
            Vector3 At(float t, float r, float z)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(float.Lerp(start, end, t)));
                return middle + new Vector3(cos * r, sin * r, z);
            }
            // The length along the arc is passed on with the sheet's other side, so that the
            // material is measured in real lengths and not stretched on longer benches.
            var length = reach * float.DegreesToRadians(end - start);
            mesh.Sheet((t, x) => At(t, float.Lerp(near, far, x), high), material, 40, 1, new(length, far - near));
            foreach (var r in new[] { near, far }) mesh.Sheet((t, x) => At(t, r, float.Lerp(low, high, x)), material, 40, 1,
                new(length, high - low));
            foreach (var t in new[] { 0, 1 })
                mesh.Quad(At(t, near, low), At(t, far, low) - At(t, near, low), new(0, 0, high - low), material);
        }
        // The two stone arcs leave 84 to 96 degrees open as an aisle.
        Arc(from, 84, reach, reach + deep, 0, height, stone);
        Arc(96, to, reach, reach + deep, 0, height, stone);
        for (var i = 0; i < 12; i++)
        {
            if (Noise.Hash(i, row, 5) > 0.62f) continue;
            // Six places lie on each side of the aisle. The steps suit arcs from 24 and to 168
            // degrees: the last cushions end at 26 + 48 + 7.6 = 81.6 and 98 + 57 + 7.6 = 162.6.
            // Other angles need other steps.
            var start = (i < 6 ? from + 2 : 98) + i % 6 * (i < 6 ? 9.6f : 11.4f);
            Arc(start, start + 7.6f, reach + 0.015f, reach + deep - 0.015f, height, height + 0.028f, Paint.Plaster(cushion));
        }
    }

    private static Mesh TinWhistle()
    {
        var (mesh, foot) = (new Mesh(), Vector3.Zero);
        mesh.Lathe(foot, [new(0.11f, 0), new(0.11f, 0.07f), new(0.09f, 0.09f), new(0, 0.09f)], Paint.Stone(0xE2DCD4), 20, sharp: true);
        var whistle = foot + new Vector3(0, 0, 0.09f);
        mesh.Lathe(whistle, [new(0.030f, 0), new(0.030f, 0.26f), new(0.022f, 0.26f)], Paint.Steel, 16);
        mesh.Lathe(whistle + new Vector3(0, 0, 0.25f), [new(0.036f, 0), new(0.036f, 0.08f), new(0.018f, 0.12f), new(0, 0.12f)],
            Paint.Lacquer(0x2F86E0), 16);
        for (var i = 0; i < 5; i++)
            mesh.Ellipsoid(whistle + new Vector3(0.021f, 0.021f, 0.04f + i * 0.042f), new(0.012f), Paint.Dark, 8);
        mesh.Puff(whistle + new Vector3(0, 0, 0.36f), new(0, 0, 0.10f), 0.12f);

        var stand = foot + new Vector3(0.06f, 0.28f, 0);
        mesh.Lathe(stand, [new(0.06f, 0), new(0.014f, 0.03f), new(0.014f, 0.20f)], Paint.Dark, 10);
        mesh.Box(stand + new Vector3(-0.09f, 0.03f, 0.18f), new(0.18f, 0, 0), new(0, 0.012f, 0.004f), new(0, -0.06f, 0.13f), Paint.Gold);
        mesh.Box(stand + new Vector3(-0.07f, 0.045f, 0.19f), new(0.14f, 0, 0), new(0, 0.006f, 0.002f), new(0, -0.05f, 0.11f), Paint.White);
        for (var i = 0; i < 3; i++)
            mesh.Ellipsoid(stand + new Vector3(-0.04f + i * 0.04f, 0.035f, 0.235f + 0.015f * (i % 2)), new(0.013f), Paint.Dark, 6);
        return mesh;
    }
}
