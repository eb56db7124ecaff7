/*
 * Offers a one-tile building in two colours: a striped buoy with a gold bell in a cage, and a gull
 * on a post. Each entry in Works is a function that calls Concert, so a mesh is built when that
 * function is called. Concert models the buoy round its own origin, places it in the scene, and
 * lets Weed add to the same mesh; Conductor returns a mesh of its own.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SingingBuoy : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("singingBuoy", 1, () => Concert(0xE8402F), () => Concert(0xF5A01E));

    /// <summary>A singing buoy and its conductor, on 1×1 tile of water.</summary>
    private static Mesh Concert(uint colour)
    {
        var (mesh, buoy) = (new Mesh(), new Mesh());
        // The pattern divides uv.Y by π, so the white band covers 0.36 to 0.60 of a range that
        // ends at π.
        var paint = Paint.Lacquer(colour) with
        {
            Pattern = (uv, c) => uv.Y / MathF.PI is > 0.36f and < 0.60f ? Colour.Linear(0xFFFFFF) : c
        };
        buoy.Ellipsoid(new(0, 0, 0.16f), new(0.30f, 0.30f, 0.26f), paint, 24);
        buoy.Lathe(new(0, 0, 0.40f), [new(0.16f, 0), new(0.16f, 0.03f), new(0, 0.03f)], Paint.Gold, 24, sharp: true);
        // The six cage bars stand 60° apart and share the end point (0, 0, 0.78), just under the
        // lamp at 0.80.
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + 0.3f);
            buoy.Tube(Shaping.Bow(new(cos * 0.14f, sin * 0.14f, 0.42f), new(cos * 0.18f, sin * 0.18f, 0.60f),
                new(cos * 0.14f, sin * 0.14f, 0.76f), new(0, 0, 0.78f)),
                0.013f, Paint.Dark, 12, 6);
        }
        buoy.Ellipsoid(new(0, 0, 0.80f), new(0.04f), Paint.Lamp(0xFFE070), 10);
        buoy.Lathe(new(0, 0, 0.47f), [new(0.115f, 0), new(0.10f, 0.03f), new(0.075f, 0.08f), new(0.065f, 0.15f), new(0.03f, 0.19f),
            new(0, 0.20f)], Paint.Gold, 24);
        buoy.Ellipsoid(new(0, 0, 0.46f), new(0.03f), Paint.Dark, 8);
        // The buoy is turned and leaned as one piece. Weed and foam go straight into the scene
        // mesh, so they stay level with the water.
        mesh.Put(buoy, new(0.60f, 0.40f, 0), heading: -45, lean: 7);
        Weed(mesh, new(0.60f, 0.40f, 0));
        mesh.Foam(0.60f, 0.40f, 0.35f, 0.06f);
        mesh.Lathe(new(0.22f, 0.80f, 0), [new(0.07f, -0.02f), new(0.07f, 0.13f), new(0, 0.13f)], Paint.Trunk, 14, sharp: true);
        mesh.Foam(0.22f, 0.80f, 0.085f, 0.035f, seed: 3);
        mesh.Put(Conductor(), new(0.22f, 0.80f, 0.13f), heading: -12, scale: 1.35f);
        // The hull reaches 0.16 − 0.26 = −0.10 before it leans and the post starts at −0.02, so
        // this comes after all parts are in.
        return mesh.AboveGround();
    }

    private static Mesh Conductor()
    {
        var mesh = Animals.Gull();
        foreach (var side in new[] { -1, 1 }) mesh.Ellipsoid(new(0.118f, side * 0.030f, 0.142f), new(0.022f, 0.032f, 0.026f),
            Paint.Lacquer(0xE23B3B), 8);
        mesh.Beam(new(0.04f, -0.05f, 0.12f), new(0.12f, -0.12f, 0.20f), 0.034f, Paint.White);
        mesh.Beam(new(0.12f, -0.12f, 0.20f), new(0.17f, -0.15f, 0.34f), 0.016f, Paint.Dark);
        return mesh;
    }

    private static void Weed(Mesh mesh, Vector3 middle)
    {
        for (var i = 0; i < 26; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 26);
            var (outward, along) = (new Vector3(cos, sin, 0), new Vector3(-sin, cos, 0));
            var hang = 0.09f + 0.12f * Noise.Hash(i, 4);
            // Each strip hangs from height hang at y = 0 to the water at y = 1, while it moves out
            // from 0.30 to 0.35 and narrows from 0.07 to 0.035. At radius 0.30 the strips are
            // 0.0725 apart, so their tops nearly close the ring.
            mesh.Sheet((x, y) => middle + outward * (0.300f + 0.05f * y) + along * ((x - 0.5f) * 0.07f * (1 - y * 0.5f))
                + new Vector3(0, 0, hang * (1 - y)),
                Paint.Plaster(i % 2 == 0 ? 0x4C9A3Eu : 0x6FB84Au), 2, 3);
        }
    }
}
