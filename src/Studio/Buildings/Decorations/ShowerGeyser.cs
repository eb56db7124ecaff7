/*
 * Builds a geyser that serves as an outdoor shower, with a cloud over its jet and bathing things
 * around it. Shower shapes the stone cone itself and then calls a helper for each prop, which adds
 * to the same mesh. Mouth is the shared centre of the cone, the stones, the water and the cloud,
 * so moving it moves them all, while bench and rock have their own places. Cloud and Bench first
 * make a separate model around the origin and then put it in place.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class ShowerGeyser : ICatalogue
{
    private static readonly Vector3 Mouth = new(0.42f, 0.42f, 0.15f);

    public IEnumerable<IStudioWork> Works => GridObject.Building("geyser", 1, Shower);

    /// <summary>A geyser used as a shower, on 1×1 tile, with a shower cap and a back brush on a rock.</summary>
    private static Mesh Shower()
    {
        var mesh = new Mesh();
        var stone = Paint.Plaster(0xA8A2B4) with { Pattern = (uv, c) => c * (0.84f + 0.26f * Noise.Cloud(uv * 9)) };
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // The noise is sampled on a circle and not along the angle, so the start and end of
            // the turn get the same value and the cone closes without a seam.
            var rough = 1 + 0.16f * (Noise.Smooth(new Vector2(cos, sin) * 2.4f + new Vector2(7)) - 0.5f);
            // Up to t = 0.8 the surface climbs the outside, from a reach of 0.33 to 0.16 and a
            // height of 0 to 0.19. After that it turns down into the crater, to 0.11 and 0.14.
            // Both formulas give the same values at 0.8, and must keep doing so to avoid a step.
            var reach = (t < 0.8f ? 0.33f - 0.17f * MathF.Pow(t / 0.8f, 0.7f) : 0.16f - 0.05f * (t - 0.8f) / 0.2f) * rough;
            var high = t < 0.8f ? 0.19f * MathF.Pow(t / 0.8f, 1.2f) : 0.19f - 0.05f * (t - 0.8f) / 0.2f;
            return new(Mouth.X + cos * reach, Mouth.Y + sin * reach, high * (0.9f + 0.2f * rough - 0.1f));
        }, stone, 64, 20, new(2, 0.4f));
        uint[] amber = [0xFFA22E, 0xFFC04A, 0xF58A1E];
        for (var i = 0; i < 20; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 20);
            var size = 0.030f + 0.014f * Noise.Hash(i, 2);
            // The centre is at 0.45 of the size and the half height is 0.8 of it, so the stones
            // are partly sunk into the ground.
            mesh.Ellipsoid(new(Mouth.X + cos * 0.375f, Mouth.Y + sin * 0.375f, size * 0.45f), new(size, size, size * 0.8f),
                Paint.Lacquer(amber[i % 3]) with { Glow = 0.2f }, 8);
        }
        Water(mesh);
        // The jet ends at a height of 1.08, so the cloud has to stay near 1.12 to cover its open
        // top.
        Cloud(mesh, Mouth with { Z = 1.12f });
        Bench(mesh);

        var rock = new Vector3(0.36f, 0.88f, 0);
        mesh.Rock(rock, 0.125f, 5, 0xA8A2B4);
        mesh.Rock(rock + new Vector3(-0.13f, 0.02f, 0), 0.07f, 2, 0xBDB6C6);
        Cap(mesh, rock + new Vector3(-0.02f, 0.01f, 0.10f));
        Brush(mesh, rock + new Vector3(0.17f, 0.03f, 0), rock + new Vector3(0.05f, 0.03f, 0.26f));
        return mesh.AboveGround();
    }

    private static void Water(Mesh mesh)
    {
        var (pale, deep) = (new Vector3(1.05f), Colour.Linear(0x7AD4F4));
        var jet = new Material(pale)
        {
            Glow = 0.55f,
            Pattern = (uv, _) => Vector3.Lerp(deep, pale, Noise.Step(0.30f, 0.62f, Noise.Smooth(new Vector2(uv.X * 46, uv.Y * 5)))),
        };
        // The jet starts 0.02 below Mouth, at 0.13, which is lower than the crater's inner edge at
        // about 0.14, so no gap shows beneath it.
        mesh.Lathe(Mouth - new Vector3(0, 0, 0.02f), [new(0.105f, 0), new(0.072f, 0.06f), new(0.062f, 0.20f), new(0.066f, 0.50f),
            new(0.085f, 0.75f), new(0.14f, 0.95f)], jet, 28);
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11);
            mesh.Ellipsoid(Mouth + new Vector3(cos * 0.085f, sin * 0.085f, 0.005f), new(0.040f + 0.012f * (i % 2)),
                new(new Vector3(1.2f)) { Glow = 0.5f }, 8);
        }
        // Falling drops around the geyser.
        for (var i = 0; i < 26; i++)
        {
            // Turning by 2.4 radians, about 137.5 degrees, keeps successive drops from lining up.
            // Separate noise indices make reach and height independent.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var reach = 0.13f + 0.13f * Noise.Hash(i, 1);
            var drop = Mouth + new Vector3(cos * reach, sin * reach, 0.16f + 0.62f * Noise.Hash(i, 3));
            mesh.Ellipsoid(drop, new(0.014f, 0.014f, 0.040f), new(Vector3.Lerp(deep, pale, 0.45f)) { Glow = 0.75f }, 6);
        }
    }

    private static void Cloud(Mesh mesh, Vector3 middle) => mesh.Put(Clay.Model(0.30f, figure =>
    {
        var lumps = new List<Shape> { Shape.Ball(new(0, 0.1f, 0), new Vector3(0.75f, 0.42f, 0.75f)) };
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            // Heights repeat as 0.02, 0.16, 0.30 and radii as 0.34, 0.48, 0.41, so neighbouring
            // lumps differ. Here Y is the height, whereas the mesh uses Z.
            lumps.Add(Shape.Ball(new(cos * 0.68f, 0.02f + 0.14f * (i % 3), sin * 0.68f), 0.34f + 0.07f * (i * 2 % 3)));
        }
        foreach (var (x, z) in new[] { (-0.22f, 0.12f), (0.30f, -0.10f), (0.02f, -0.36f) }) lumps.Add(Shape.Ball(new(x, 0.46f, z), 0.38f));
        figure.Add(Shape.Melt(0.10f, lumps), new(0xFFFFFF) { Glow = 0.35f });
    }, 0.07f), middle);

    /// <summary>Adds a red bench, as far away as the tile allows.</summary>
    private static void Bench(Mesh mesh)
    {
        var (bench, red) = (new Mesh(), Paint.Lacquer(0xE8402F));
        for (var i = 0; i < 2; i++)
        {
            // Slats 0.044 wide at steps of 0.052 leave gaps of 0.008 in the seat. The back's
            // slats, 0.042 high at steps of 0.055, leave 0.013 and lean backwards.
            bench.Box(new(-0.16f, i * 0.052f, 0.085f), new(0.32f, 0, 0), new(0, 0.044f, 0), new(0, 0, 0.020f), red);
            bench.Box(new(-0.16f, -0.022f - i * 0.008f, 0.125f + i * 0.055f), new(0.32f, 0, 0), new(0, 0.018f, 0), new(0, 0, 0.042f), red);
        }
        foreach (var u in new[] { -0.12f, 0.12f })
        {
            bench.Beam(new(u, 0.085f, 0), new(u, 0.085f, 0.09f), 0.022f, Paint.Dark);
            bench.Beam(new(u, 0, 0), new(u, -0.025f, 0.22f), 0.022f, Paint.Dark);
        }
        mesh.Put(bench, new(0.88f, 0.60f, 0), heading: 78);
    }

    private static void Cap(Mesh mesh, Vector3 place)
    {
        var (pink, white) = (Colour.Linear(0xFF6AA0), Colour.Linear(0xFFFFFF));
        var dotted = Paint.Lacquer(0xFF6AA0) with
        {
            Pattern = (uv, _) => (new Vector2(uv.X / 0.054f % 1, uv.Y / 0.045f % 1) - new Vector2(0.5f)).Length() < 0.27f ? white : pink,
        };
        mesh.Lathe(place, [new(0.090f, 0), new(0.102f, 0.035f), new(0.085f, 0.080f), new(0.045f, 0.108f), new(0, 0.115f)], dotted);
        // The frill grows from x = 0, where it is flat and 0.002 inside the cap's edge, to 14 full
        // waves at x = 1. The 84 steps give six per wave.
        mesh.Sheet((t, x) =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau);
            var reach = 0.088f + 0.030f * x;
            return place + new Vector3(cos * reach, sin * reach, 0.012f * MathF.Sin(t * MathF.Tau * 14) * x - 0.006f * x);
        }, Paint.White, 84, 2);
    }

    private static void Brush(Mesh mesh, Vector3 foot, Vector3 tip)
    {
        // The two ends must differ, or there is no direction to normalise.
        var along = Vector3.Normalize(tip - foot);
        mesh.Beam(foot, tip, 0.024f, Paint.Wood);
        var head = new Mesh();
        head.Ellipsoid(Vector3.Zero, new(0.050f, 0.022f, 0.075f), Paint.Wood, 12);
        head.Ellipsoid(new(0, 0.024f, 0), new(0.042f, 0.024f, 0.064f), Paint.Plaster(0xFFE9B0), 12);
        // The head is centred 0.05 past the tip but reaches 0.075 from its centre, so the end of
        // the handle is hidden inside it.
        mesh.Put(head, tip + along * 0.05f, heading: -20, lean: -12);
    }
}
