/*
 * Builds a small theatre shaped like the bow of a ship, with barrels as its audience, and offers
 * it as one building of size 2. Stage first puts in the mesh from Shell, then sets three curved
 * rows of barrels around the same point and calls Singer for one of them. Shell works in its own
 * coordinates with the opening towards u, so Stage alone decides its position, turn and size.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class PirateChoir : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("pirateChoir", 2, Stage);

    /// <summary>The stage of a pirate choir on 2×2 tiles. One of the singers hides in a barrel.</summary>
    private static Mesh Stage()
    {
        var mesh = new Mesh();
        mesh.Put(Shell(), new(0.60f, 0.60f, 0), heading: 45, scale: 1.12f);
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < 4 + row; i++)
            {
                // Each row is centred on 45 degrees, the heading given to the shell. Row 0 has
                // four barrels at -1.5 to 1.5 steps of 19 degrees, so its angles run from 16.5 to
                // 73.5.
                var angle = float.DegreesToRadians(45 + (i - (3 + row) / 2f) * (19 - row * 2.2f));
                var (sin, cos) = MathF.SinCos(angle);
                var reach = 1.04f + row * 0.235f;
                var seat = new Vector3(0.60f + cos * reach, 0.60f + sin * reach, 0);
                // Keeps the seats inside the two tiles. In row 2, with a reach of 1.51, only i = 2
                // and i = 3 pass; the other four would lie at about 1.99 or more on one axis.
                if (seat.X > 1.88f || seat.Y > 1.88f) continue;
                var (sings, high) = (row == 1 && i == 3, 0.145f);
                mesh.Barrel(seat, Vector3.UnitZ, 0.078f, sings ? 0.19f : high, sings ? 0xD88A3Eu : 0xB8783Eu, isOpen: sings);
                if (!sings) mesh.Lathe(seat + new Vector3(0, 0, high), [new(0.066f, 0), new(0.060f, 0.026f), new(0, 0.034f)],
                    Paint.Plaster(row % 2 == 0 ? 0x2FA8A8u : 0xF5A92Eu), 16);
                else Singer(mesh, seat + new Vector3(0, 0, 0.19f));
            }
        mesh.Flag(new(0.16f, 1.46f, 0), 0.86f, 0xF5A92E);
        mesh.Flag(new(1.46f, 0.16f, 0), 0.86f, 0x2FA8A8);
        return mesh.AboveGround();
    }

    /// <summary>Adds two eyes between a barrel and its lid.</summary>
    private static void Singer(Mesh mesh, Vector3 rim)
    {
        foreach (var side in new[] { -1, 1 })
        {
            // The tops of the eyes reach 0.018 + 0.031 = 0.049 above the rim, just under the lid
            // that starts at 0.052. Larger eyes therefore need a higher lid.
            var eye = rim + new Vector3(side * 0.024f, side * -0.024f, 0.018f);
            mesh.Ellipsoid(eye, new(0.031f), Paint.Lamp(0xFFFFFF), 12);
            mesh.Ellipsoid(eye + new Vector3(-0.010f, -0.010f, 0.004f) + Iso.ToCamera * 0.026f, new(0.013f), Paint.Dark, 8);
        }
        mesh.Turn(rim + new Vector3(-0.02f, -0.02f, 0.052f), new(-0.25f, -0.25f, 1),
            [new(0, 0), new(0.068f, 0), new(0.068f, 0.02f), new(0, 0.02f)], Paint.Wood, 18, sharp: true);
    }

    /// <summary>Builds the stage: the bow of a ship that stands upright, open towards u.</summary>
    private static Mesh Shell()
    {
        var mesh = new Mesh();
        var gold = Paint.Gold;
        var red = Paint.Plaster(0xE23B36);
        const float high = 1.72f, floor = 0.15f;
        // Maps a height from 0 to 1 and a turn from -1 to 1 onto the hull. Turn 0 is the back,
        // turns -1 and 1 are the free edges, and at height 1 the width is 0, so all turns meet in
        // the tip. The Max calls are needed because a fractional power of a slightly negative
        // number gives NaN. A scale above 1 also raises the surface by 3 percent.
        Vector3 At(float up, float around, float scale = 1)
        {
            up = MathF.Max(0, up);
            var half = 0.66f * MathF.Pow(MathF.Max(0, 1 - MathF.Pow(up, 2.3f)), 0.62f) * scale;
            var (sin, cos) = MathF.SinCos(around * MathF.PI / 2);
            return new(0.06f - half * 0.78f * MathF.Pow(MathF.Max(0, cos), 0.8f), half * sin, up * high * (scale > 1 ? 1.03f : 1));
        }
        var strakes = Paint.Plaster(0xD89A58) with
        {
            Pattern = (uv, c) =>
            {
                var plank = uv.X / 0.115f;
                var place = plank - MathF.Floor(plank);
                var rib = uv.Y * 7 % 1 < 0.10f;
                return c * (rib ? 0.62f : place < 0.10f ? 0.70f : 0.92f + 0.16f * Noise.Hash((int)plank, 2));
            },
        };
        mesh.Sheet((x, up) => At(up, x * 2 - 1), strakes with { Glow = 0.12f }, 28, 24, new(1.84f, 1));
        mesh.Sheet((x, up) => At(up, x * 2 - 1, 1.08f), Paint.Siding(0x8A5230), 28, 24, new(1.84f, 1.7f));
        foreach (var side in new[] { -1, 1 }) mesh.Tube(t => At(t * 0.985f, side, 1.04f) + new Vector3(0.01f, 0, 0), 0.045f, gold, 30, 8);
        mesh.Ellipsoid(new(0.06f, 0, high * 1.005f), new(0.075f, 0.11f, 0.060f), gold, 14);
        mesh.Tube(t => new(0.02f - t * 0.05f, 0, high * 0.99f + t * 0.42f), t => 0.055f - 0.02f * t, Paint.Trunk, 8);
        mesh.Ellipsoid(new(-0.03f, 0, high + 0.42f), new(0.06f), gold, 12);

        mesh.Lathe(new(0.06f, 0, 0), [new(0.76f, 0), new(0.76f, floor), new(0, floor)], Paint.Planks(0xC98B4E), 48, sharp: true);
        mesh.Lathe(new(0.06f, 0, floor - 0.03f), [new(0.765f, 0), new(0.785f, 0), new(0.785f, 0.04f), new(0.74f, 0.045f)], Paint.White, 48,
            sharp: true);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos((i - 3) * 0.34f);
            mesh.Ellipsoid(new(0.06f + cos * 0.70f, sin * 0.70f, floor + 0.02f), new(0.034f, 0.050f, 0.04f), Paint.Lamp(0xFFE9A0), 10);
        }

        foreach (var side in new[] { -1, 1 })
        {
            mesh.Sheet((x, y) =>
            {
                // Here x runs from the hull to the middle and y from top to hem. At y = 0 the
                // inner edge hangs near the centre; from y = 0.8 on, gathered is 1 and the edge is
                // held back at 72 percent of the hull's half width.
                var top = At(0.70f, side);
                var gathered = MathF.Sin(MathF.Min(1, y * 1.25f) * MathF.PI * 0.5f);
                var edge = At(0.10f + 0.60f * (1 - y), side);
                var inner = float.Lerp(0.02f, edge.Y * 0.72f, gathered);
                return new(0.08f + 0.030f * MathF.Sin(x * 19), float.Lerp(edge.Y, inner, x), float.Lerp(top.Z, floor + 0.02f, y) - 0.10f
                    * x * (1 - gathered));
            }, red, 40, 16);
            mesh.Ellipsoid(new Vector3(0.12f, side * 0.55f, floor + 0.36f), new(0.045f), gold, 10);
        }
        // The valance hangs from 1.27 and is 0.11 to 0.20 deep, so even its shortest folds reach
        // below the curtain tops at 1.20 and hide them.
        mesh.Sheet((x, y) => new(0.10f, (x * 2 - 1) * 0.48f,
            high * 0.74f - 0.20f * y * (0.55f + 0.45f * MathF.Abs(MathF.Cos(x * 3 * MathF.PI)))), red with { Colour = red.Colour * 1.12f },
            36, 6);
        mesh.Tube(t => new(0.11f, (t * 2 - 1) * 0.50f, high * 0.74f), 0.026f, gold, 10, 8);

        Vector3 stand = new(0.34f, 0, floor);
        mesh.Beam(stand, stand + new Vector3(0, 0, 0.26f), 0.028f, Paint.Dark);
        mesh.Lathe(stand, [new(0.065f, 0), new(0.02f, 0.03f)], Paint.Dark, 12);
        var sheet = Paint.Lamp(0xFFFFFF) with
        {
            Glow = 0.3f,
            Pattern = (uv, c) => uv.Y * 36 % 1 < 0.28f || Noise.Hash((int)(uv.X * 60),
            (int)(uv.Y * 36)) > 0.86f ? c * 0.3f : c
        };
        mesh.Box(stand + new Vector3(0.05f, -0.12f, 0.22f), new(0, 0.24f, 0), new(0.02f, 0, 0.01f), new(-0.07f, 0, 0.15f), Paint.Dark);
        mesh.Quad(stand + new Vector3(0.075f, -0.105f, 0.24f), new(0, 0.21f, 0), new(-0.06f, 0, 0.125f), sheet);
        return mesh;
    }
}
