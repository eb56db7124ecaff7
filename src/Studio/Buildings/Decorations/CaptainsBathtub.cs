/*
 * Builds a bathtub rigged as a small sailing boat, sitting in a heap of soil. DugUp makes the
 * heap, sets the finished Tub into it with a slight turn and adds a row of wet patches. Tub works
 * around its own origin, so mast, sail, feet and taps move together with that one Put.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class CaptainsBathtub : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("captainsBathtub", 1, DugUp);

    /// <summary>A bathtub on 1×1 tile, which was dug up.</summary>
    private static Mesh DugUp()
    {
        var mesh = new Mesh();
        // around goes round the heap, and t runs from its edge to the middle, where reach becomes
        // 0. The main height is full from t = 1 / 1.4 = 0.71 on, which flattens the top. The noise
        // takes cos and sin instead of the angle, so the two ends of the sheet meet without a
        // step.
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            var reach = (0.34f + 0.05f * Noise.Smooth(new(cos * 3 + 9, sin * 3 + 9))) * (1 - t);
            return new(0.30f + cos * reach, 0.36f + sin * reach,
                0.30f * MathF.Sin(MathF.Min(1, t * 1.4f) * 1.57f) + 0.03f * Noise.Smooth(new(cos * reach * 22 + 9, sin * reach * 22 + 9)));
        }, Paint.Soil, 40, 12);
        mesh.Put(Tub(), new(0.52f, 0.42f, 0.055f), heading: 12);
        for (var i = 0; i < 5; i++)
            mesh.Ellipsoid(new(0.24f + i * 0.15f, 0.82f + 0.05f * MathF.Sin(i * 2.4f), 0), new(0.055f - 0.004f * i, 0.038f, 0.006f),
                Paint.Water, 10);
        return mesh.AboveGround();
    }

    /// <summary>Builds the bathtub along u, with its taps at the raised end.</summary>
    private static Mesh Tub()
    {
        var (mesh, enamel) = (new Mesh(), Paint.Lacquer(0xFFFFFF));
        var radii = new Vector2(0.40f, 0.23f);
        mesh.Oval(Vector3.Zero, radii, [new(0.50f, 0.02f), new(0.78f, 0.07f), new(0.90f, 0.17f), new(0.96f, 0.29f), new(1.06f, 0.315f),
            new(1.05f, 0.345f), new(0.94f, 0.345f), new(0.88f, 0.29f)], enamel, raised: 0.35f);
        // The first value of a ring is a factor of radii. The water ends at 0.92, between the
        // wall's inside at 0.88 and its outside at 0.96, so no slit shows at this height.
        mesh.Oval(new(0, 0, 0.29f), radii, [new(0.92f, 0), new(0.5f, 0), new(0, 0)], Paint.Water);
        for (var i = 0; i < 9; i++) mesh.Ellipsoid(new(-0.24f + 0.05f * i, 0.11f * MathF.Sin(i * 2.2f), 0.30f),
            new(0.045f + 0.02f * Noise.Hash(i, 1)), Paint.Lamp(0xFFFFFF), 8);
        foreach (var (u, v) in new[] { (0.24f, 0.17f), (-0.24f, 0.17f), (0.24f, -0.17f) })
        {
            mesh.Tube(Shaping.Bow(new(u * 0.8f, v * 0.8f, 0.12f), new(u * 1.25f, v * 1.3f, 0.10f), new(u, v, 0.02f),
                new(u * 1.1f, v * 1.15f, -0.03f)),
                t => 0.055f - 0.012f * t, Paint.Gold, 10);
            for (var toe = -1; toe < 2; toe++)
                mesh.Ellipsoid(new(u * 1.15f + toe * 0.034f, v * 1.32f, -0.03f), new(0.028f, 0.045f, 0.028f), Paint.Gold, 8);
        }
        mesh.Beam(new(-0.06f, 0, 0.20f), new(-0.06f, 0, 1.10f), 0.036f, Paint.Wood);
        mesh.Beam(new(-0.06f, 0, 0.50f), new(0.34f, 0.03f, 0.52f), 0.026f, Paint.Wood);
        // The width 0.38 × (1 - y) falls to 0 at the top, which makes the sail a triangle. Its
        // belly is deepest halfway along x and shrinks with height.
        mesh.Sheet((x, y) => new(-0.045f + x * 0.38f * (1 - y), 0.09f * MathF.Sin(x * 3.1f) * (1 - y) * (1 - y * 0.4f), 0.53f + y * 0.54f),
            Paint.Stripes(0xE8402F, 0xD8321F), 10, 12, new(0.38f, 0.5f));
        mesh.Flag(new(-0.06f, 0, 1.06f), 0.18f, 0xFFC21E);
        var hub = new Vector3(0.41f, 0, 0.53f);
        mesh.Wheel(hub, new(0, 0.085f, 0), new(0, 0, 0.085f), 0.016f, Paint.Wood, reach: 1.5f);
        mesh.Tube(Shaping.Bow(hub - new Vector3(0, 0, 0.13f), hub - new Vector3(0, 0, 0.02f), hub - new Vector3(0.12f, 0, 0.02f),
            hub - new Vector3(0.13f, 0, 0.09f)), 0.020f, Paint.Gold, 10);
        return mesh;
    }
}
