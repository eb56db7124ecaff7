/*
 * Builds a house in the shape of a teapot on one tile, in four colourings that are modelled only
 * when their delegates in Works run. House creates the mesh and hands it to helpers that add the
 * lid, spout, handle and windows, so these parts end up in one mesh. Middle, a point on the axis
 * just above the saucer, is the shared origin from which the pot and its fittings are measured.
 * The ornament beside the door is a finished mesh with its own origin, which House puts in last.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class TeapotHouse : ICatalogue
{
    private static readonly Material Copper = Paint.Metal(0xE08A50), Cream = Paint.Lacquer(0xFFF0D0);
    private static readonly Vector3 Middle = new(0.5f, 0.5f, 0.04f), Up = Vector3.UnitZ, Ahead = Vector3.Normalize(new(1, 1, 0));

    /// <summary>Returns whether a pattern is painted at a position of a cell, which reaches from -1 to 1 in both directions.</summary>
    private delegate bool Motif(Vector2 place);

    /// <summary>
    /// Each motif tests a place in its cell. The second draws a bent band whose centre falls from
    /// 0.9 in the middle to -0.5 at both sides, so it meets the band of the next cell. The fourth
    /// is a flower, because its radius swings between 0.16 and 0.64 five times per turn.
    /// </summary>
    public IEnumerable<IStudioWork> Works => GridObject.Building("teapotHouse", 1,
        () => House(0xE0402F, 0xE8604C, p => p.Length() < 0.46f, SugarCubes()),
        () => House(0x2F74C8, 0x3F86D0, p => MathF.Abs(p.Y - 0.9f + 1.4f * MathF.Abs(p.X)) < 0.20f, Cup(0x2F74C8)),
        () => House(0x2F9A6A, 0x4FAE72, p => MathF.Abs(p.X) < 0.42f * (1 - p.Y * p.Y * 1.6f), Post.Letterbox(0x2F9A6A)),
        () => House(0x8A5AD0, 0xE9608C, p => p.Length() < 0.40f + 0.24f * MathF.Cos(5 * MathF.Atan2(p.Y, p.X)),
            WinterThings.Lantern(0x8A5AD0)));

    /// <summary>A house in the shape of a teapot on 1×1 tile. The label of a teabag hangs out of the upper window.</summary>
    private static Mesh House(uint lid, uint paint, Motif motif, Mesh atDoor)
    {
        var mesh = new Mesh();
        mesh.Lathe(Middle with { Z = 0 }, [new(0.34f, 0), new(0.46f, 0.045f), new(0.475f, 0.06f), new(0.45f, 0.062f), new(0.33f, 0.035f),
            new(0, 0.035f)], Cream, 48);
        mesh.Ring(Middle with { Z = 0.060f }, new(0.463f, 0, 0), new(0, 0.463f, 0), 0.013f, Paint.Lacquer(lid), 48, 6);
        var (ground, colour) = (Colour.Linear(0xFFF0D0), Colour.Linear(paint));
        mesh.Lathe(Middle, [new(0.25f, 0), new(0.26f, 0.02f), new(0.315f, 0.06f), new(0.355f, 0.14f), new(0.372f, 0.24f),
            new(0.368f, 0.34f), new(0.342f, 0.44f), new(0.295f, 0.53f), new(0.240f, 0.59f), new(0.215f, 0.61f)], Cream with
            {
                Pattern = (uv, _) =>
                {
                    // One trip around the widest radius, 0.372, counts as 14 cells. The number has
                    // to stay whole, or a motif would be cut where the ends of the pattern meet. A
                    // cell is then about 0.167 wide and 0.155 high.
                    var cell = new Vector2(uv.X / 0.372f / MathF.Tau * 14, uv.Y / 0.155f);
                    // Odd rows move by half a cell. The fraction left after Floor is then
                    // stretched from 0..1 to -1..1 for the motif: 3.75 becomes 0.5.
                    cell.X += (int)cell.Y % 2 * 0.5f;
                    return motif(new Vector2(cell.X - MathF.Floor(cell.X), cell.Y - MathF.Floor(cell.Y)) * 2 - Vector2.One) ? colour : ground;
                },
            }, 56);
        Lid(mesh, Middle + Up * 0.595f, lid);
        Spout(mesh);
        Handle(mesh);

        Wall.Facing(mesh, Middle, 0.358f, 40, 0.18f).ArchedDoor(0.01f, Paint.Planks(0x2F8F5A), 0.16f, 0.31f);
        Window(mesh, 0.362f, 2, 0.20f, 0.13f);
        // Teabag depends on the numbers of this window: it repeats the sill, 0.36, and uses half
        // of the width 0.13 to hang the thread in the middle.
        Teabag(Window(mesh, 0.338f, 75, 0.36f, 0.13f), lid);
        mesh.Put(atDoor, new(0.90f, 0.66f, 0.05f), heading: 20, scale: 0.8f);
        return mesh;
    }

    /// <summary>Adds a window that protrudes, because the wall behind it is curved. Returns its wall.</summary>
    private static Wall Window(Mesh mesh, float radius, float degrees, float sill, float width)
    {
        var wall = Wall.Facing(mesh, Middle, radius, degrees, width);
        wall.Panel(-0.03f, sill - 0.02f, width + 0.06f, width * 1.25f, 0.075f, Cream, -0.07f);
        wall.Arched(0, sill, width, width * 1.45f, Copper);
        return wall;
    }

    private static void Lid(Mesh mesh, Vector3 rim, uint colour)
    {
        var glaze = Paint.Lacquer(colour);
        mesh.Lathe(rim, [new(0.225f, 0), new(0.262f, 0.012f), new(0.266f, 0.035f), new(0.240f, 0.050f)], glaze, 48);
        for (var row = 0; row < 4; row++)
        {
            // Each row of tiles ends at the radius where the next begins: 0.246 to 0.196, then
            // 0.196 to 0.146. A row begins 0.014 above the dome but ends on it, which leaves a
            // step between rows.
            var (low, high) = (0.246f - row * 0.050f, 0.196f - row * 0.050f);
            float Rise(float reach) => 0.045f + 0.175f * (1 - reach * reach / 0.06f);
            mesh.Lathe(rim, [new(low, Rise(low) - 0.012f), new(low, Rise(low) + 0.014f), new(high, Rise(high))], glaze, 48, sharp: true);
        }
        // The last row leaves a hole of radius 0.046 at a height of about 0.214. The knob starts a
        // little lower with radius 0.055 and so closes it.
        mesh.Lathe(rim + Up * 0.205f, [new(0.055f, 0), new(0.030f, 0.02f), new(0.030f, 0.04f), new(0.062f, 0.075f), new(0.058f, 0.11f),
            new(0, 0.135f)], Copper, 20);
    }

    private static void Spout(Mesh mesh)
    {
        var path = Shaping.Bow(Side(-0.28f, 0.17f), Side(-0.52f, 0.18f), Side(-0.44f, 0.48f), Side(-0.61f, 0.61f));
        mesh.Tube(path, t => 0.105f - 0.060f * Math.Clamp(t, 0, 1), Cream, 32, 18, Ahead);
        Vector3 mouth = path(1), along = Vector3.Normalize(mouth - path(0.96f));
        mesh.Turn(mouth - along * 0.02f, along, [new(0.044f, 0), new(0.064f, 0.012f), new(0.064f, 0.036f), new(0.036f, 0.036f),
            new(0.030f, 0)], Copper, 18);
        mesh.Smoke(mouth + Up * 0.04f);
    }

    private static void Handle(Mesh mesh)
    {
        var path = Shaping.Bow(Side(0.31f, 0.48f), Side(0.72f, 0.68f), Side(0.72f, 0.06f), Side(0.36f, 0.13f));
        mesh.Tube(path, _ => 0.040f, Copper, 32, 14, Ahead);
        foreach (var end in new[] { 0, 1 }) mesh.Ellipsoid(path(end), new(0.060f), Copper, 12);
    }

    /// <summary>Returns a position beside the teapot, in directions of the screen.</summary>
    private static Vector3 Side(float right, float up) => Middle + Iso.ScreenRight * right + Up * up;

    private static void Teabag(Wall window, uint colour)
    {
        var (mesh, sill) = (window.Mesh, window.Place(0.065f, 0.36f, 0.05f));
        var tag = window.Place(0.065f, 0.150f, 0.105f);
        // The thread starts 0.05 behind the point on the sill, bends over it and ends 0.065 above
        // the centre of the tag. That is below the tag's upper edge at 0.080, so no gap shows
        // between them.
        mesh.Tube(Shaping.Bow(sill - window.Out * 0.05f, sill + window.Out * 0.04f, tag + Up * 0.12f, tag + Up * 0.065f), 0.010f,
            Paint.Plaster(0x8A4A3A), 14, 6);
        Vector3 x = window.Along * 0.070f, y = Up * 0.080f;
        mesh.Plate(tag, x, y, window.Out * 0.014f, [new(-1, -1), new(1, -1), new(1, 0.5f), new(0.5f, 1), new(-0.5f, 1), new(-1, 0.5f)],
            Paint.Lacquer(colour), Paint.White);
        mesh.Plate(tag + window.Out * 0.014f, x * 0.6f, y * 0.62f, window.Out * 0.006f, [new(0, -1), new(0.75f, -0.1f), new(0.5f, 0.6f),
            new(0, 1), new(-0.5f, 0.6f), new(-0.75f, -0.1f)], Paint.White);
    }

    private static Mesh SugarCubes()
    {
        var mesh = new Mesh();
        // The third cube spans -0.01 to 0.065 in X, so it rests on both lower ones, which leave a
        // gap from 0.035 to 0.045.
        foreach (var (u, v, z) in new[] { (0f, 0f, 0f), (0.085f, 0.03f, 0f), (0.03f, 0.02f, 0.075f) })
            mesh.Box(new(u - 0.04f, v - 0.04f, z), new(0.075f, 0, 0), new(0, 0.075f, 0), new(0, 0, 0.072f), Paint.White);
        return mesh;
    }

    private static Mesh Cup(uint colour)
    {
        var mesh = new Mesh();
        mesh.Lathe(Vector3.Zero, [new(0.045f, 0), new(0.078f, 0.04f), new(0.090f, 0.11f), new(0.075f, 0.11f), new(0, 0.09f)],
            Paint.Lacquer(colour), 20);
        mesh.Ring(new(0, 0.095f, 0.065f), new(0, 0.035f, 0), new(0, 0, 0.035f), 0.011f, Paint.Lacquer(colour), 16, 6);
        mesh.Crown(new(0, 0, 0.14f), new(0.075f, 0.075f, 0.055f), 0x4F9E38, 3);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            mesh.Ellipsoid(new(cos * 0.045f, sin * 0.045f, 0.195f - 0.02f * (i % 2)), new(0.022f), Plants.Blossom(i), 6);
        }
        return mesh;
    }
}
