using System.Numerics;

namespace Harborside.Studio;

/// <summary>What grows on land that nobody has bought yet.</summary>
public sealed class Woodland : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("roundTree",
            () => Grove(0, 1.00f, 0x5CA832, 0x7DB538, 0x43993F), () => Grove(3, 0.90f, 0x7DB538, 0x6DB03A, 0xF08CB0),
            () => Grove(5, 0.94f, 0x43993F, 0x5CA832, 0x4E9E38), () => RoundTree(0.88f, 0xF08CB0, 3)),
        .. GridObject.Scenery("gorseBush",
            () => FloweringBush(1, 3), () => FloweringBush(1, 2), () => FloweringBush(3, 5),
                () => FloweringBush(0, 1, ears: 0xC8A078)),
        .. GridObject.Scenery("leaningPalm",
            () => LeaningPalm(0.90f, 0), () => LeaningPalm(1.00f, 1), () => LeaningPalm(1.10f, 2), () => LeaningPalm(1.20f, 3))
            .WithNearShadows(),
    ];

    /// <summary>Where three things of different size stand together on a tile.</summary>
    public static (float U, float V, float Size)[] Trio(int seed) => (seed % 3) switch
    {
        0 => [(0.28f, 0.30f, 1), (0.80f, 0.34f, 0.78f), (0.36f, 0.82f, 0.66f)],
        1 => [(0.34f, 0.20f, 0.80f), (0.22f, 0.66f, 1), (0.78f, 0.56f, 0.62f)],
        _ => [(0.58f, 0.26f, 1), (0.16f, 0.48f, 0.70f), (0.60f, 0.84f, 0.76f)],
    };

    /// <summary>Three trees and what grows at their feet. Groves that stand side by side look like a wood.</summary>
    private static Mesh Grove(int seed, float height, params uint[] leaves)
    {
        var mesh = new Mesh();
        foreach (var (i, (u, v, size)) in Trio(seed).Index()) mesh.Tree(u, v, height * size, leaves[i], seed + i);
        mesh.Bush(0.72f, 0.70f, 0.13f, 0x4E9E38, seed, flowers: true);
        mesh.Bush(0.88f, 0.64f, 0.09f, 0x6DB03A, seed + 1);
        for (var i = 0; i < 6; i++) Tuft(mesh, new(0.2f + 0.7f * Noise.Hash(i, seed, 2), 0.55f + 0.4f * Noise.Hash(i, seed, 3), 0), i);
        return mesh;
    }

    /// <summary>A kite hangs in it.</summary>
    private static Mesh RoundTree(float height, uint leaves, int seed)
    {
        var mesh = new Mesh();
        mesh.Tree(0.5f, 0.5f, height, leaves, seed);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var reach = 0.10f + 0.10f * Noise.Hash(i, seed);
            Tuft(mesh, new(0.5f + cos * reach, 0.5f + sin * reach, 0), i);
        }
        Kite(mesh, new Vector3(0.5f, 0.5f, height * 0.76f) + Iso.ToCamera * 0.42f - Iso.ScreenRight * 0.10f);
        return mesh;
    }

    private static void Tuft(Mesh mesh, Vector3 foot, int seed)
    {
        for (var blade = -1; blade <= 1; blade++)
            mesh.Beam(foot, foot + Iso.ScreenRight * blade * 0.035f + new Vector3(0, 0, 0.075f - 0.02f * Math.Abs(blade)), 0.020f,
                Paint.Plaster(seed % 2 == 0 ? 0x6FB83Au : 0x5AA436));
    }

    private static void Kite(Mesh mesh, Vector3 middle)
    {
        var (right, up) = (Iso.ScreenRight * 0.94f + Iso.ScreenUp * 0.34f, Iso.ScreenUp * 0.94f - Iso.ScreenRight * 0.34f);
        Vector2[] half = [new(0, -1.3f), new(1, 0.3f), new(0, 1)];
        mesh.Plate(middle + right * 0.003f, right * 0.115f, up * 0.125f, Iso.ToCamera * 0.02f, half, Paint.Lacquer(0xFFC21E));
        mesh.Plate(middle - right * 0.003f, right * -0.115f, up * 0.125f, Iso.ToCamera * 0.02f, half, Paint.Lacquer(0x2499B0));
        var end = middle - up * 0.16f;
        Vector3 Tail(float t) => end - Iso.ScreenUp * 0.26f * t + Iso.ScreenRight * 0.045f * MathF.Sin(t * 8);
        mesh.Tube(Tail, 0.010f, Paint.White, 18, 6);
        for (var bow = 1; bow <= 3; bow++)
            foreach (var side in new[] { -1, 1 })
                mesh.Ellipsoid(Tail(bow / 3f) + Iso.ScreenRight * side * 0.022f, new(0.020f), Paint.Lacquer(0xE8503C), 6);
    }

    /// <summary>Two rabbit ears, or two leaves. It depends on the zoom.</summary>
    private static Mesh FloweringBush(int flower, int other, uint? ears = null)
    {
        var mesh = new Mesh();
        (Vector3 Place, Vector3 Size)[] balls = [(new(0.40f, 0.52f, 0.12f), new(0.22f, 0.22f, 0.19f)),
            (new(0.64f, 0.44f, 0.08f), new(0.17f, 0.17f, 0.14f))];
        for (var ball = 0; ball < balls.Length; ball++)
        {
            var (place, size) = balls[ball];
            mesh.Crown(place, size, 0x3F8F38, flower + ball);
            for (var i = 0; i < 38; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.39996f);
                var up = 1 - (i + 0.5f) / 38;
                var (out1, bloom) = (MathF.Sqrt(1 - up * up), 0.021f + 0.009f * Noise.Hash(i, ball));
                mesh.Ellipsoid(place + new Vector3(cos * out1, sin * out1, up) * size * 1.08f, new(bloom),
                    Plants.Blossom(i % 3 == 0 ? other : flower), 6);
            }
        }
        foreach (var (u, v, size) in new[] { (0.74f, 0.68f, 0.070f), (0.86f, 0.60f, 0.048f), (0.28f, 0.80f, 0.055f) })
            mesh.Rock(new(u, v, 0), size, (int)(u * 9), 0xC8C2BA);
        if (ears is { } fur)
            foreach (var side in new[] { -1, 1 })
            {
                var foot = new Vector3(0.50f, 0.42f, 0.20f) + Iso.ScreenRight * side * 0.035f;
                mesh.Tube(Shaping.Bow(foot, foot + new Vector3(0, 0, 0.1f), foot + new Vector3(0, 0, 0.16f),
                    foot + Iso.ScreenRight * side * 0.05f + new Vector3(0, 0, 0.24f)),
                    t => 0.036f * MathF.Sin(0.35f + t * 2.6f), Paint.Plaster(fur), 12, 10);
                mesh.Ellipsoid(foot + Iso.ScreenRight * side * 0.016f + new Vector3(0, 0, 0.14f) + Iso.ToCamera * 0.03f,
                    new(0.014f, 0.014f, 0.050f), Paint.Plaster(0xF0A8A8), 8);
            }
        return mesh.AboveGround();
    }

    /// <summary>A nut fell down; the dent in the sand shows how, and on whom.</summary>
    private static Mesh LeaningPalm(float height, int seed)
    {
        var mesh = new Mesh();
        mesh.Palm(0.42f, 0.42f, height, seed);
        foreach (var (i, (u, v, size)) in Trio(seed).Skip(1).Index()) mesh.Palm(u, v, height * size * 0.9f, seed + i + 1);
        mesh.Bush(0.66f, 0.80f, 0.10f, 0x5CA832, seed, flowers: true);
        mesh.Bush(0.54f, 0.88f, 0.07f, 0x7DB538, seed);
        var top = Plants.PalmTop(0.42f, 0.42f, height, seed);
        for (var nut = -1; nut <= 1; nut++)
            mesh.Ellipsoid(top + Iso.ToCamera * 0.26f + Iso.ScreenRight * nut * 0.065f + new Vector3(0, 0, 0.025f * Math.Abs(nut) - 0.085f),
                new(0.046f), Paint.Plaster(0x8A5A30), 12);
        if (seed % 2 == 1) return mesh;
        var (dent, rim) = (Paint.Plaster(0xE2BE80), Paint.Plaster(0xFFE6AC));
        var middle = new Vector3(0.74f, 0.60f, 0.003f);
        mesh.Lathe(middle, [new(0.155f, 0), new(0.145f, 0.012f), new(0.13f, 0.004f)], rim, 28);
        mesh.Lathe(middle, [new(0.13f, 0.005f), new(0.085f, 0.004f)], dent, 28);
        mesh.Lathe(middle, [new(0.085f, 0.004f), new(0.070f, 0.012f), new(0, 0.012f)], dent with { Colour = dent.Colour * 0.72f }, 24);
        mesh.Ellipsoid(new(0.86f, 0.82f, 0.045f), new(0.052f, 0.052f, 0.046f), Paint.Plaster(0x8A5A30), 12);
        return mesh;
    }
}
