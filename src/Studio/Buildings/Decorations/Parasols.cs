/*
 * Builds a small beach scene in four pairs of parasol and towel colours. Works hands
 * GridObject.Building one lambda per pair, and ForOne fills a new mesh when such a lambda runs.
 * Book and IceBucket add to the mesh they are given, while Flipper returns a mesh of its own,
 * which ForOne puts down once per step. Positions are in tile units with Z up and the sand at 0.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Parasols : ICatalogue
{
    private static readonly Material WetSand = Paint.Plaster(0xE0B468);

    public IEnumerable<IStudioWork> Works => GridObject.Building("beachParasol", 1,
        () => ForOne(0xE8402F, 0x3F96E0),
        () => ForOne(0x2F9AD8, 0xF5A92E),
        () => ForOne(0xFFB81E, 0xE9508C),
        () => ForOne(0x2FAE8A, 0xE8603C));

    /// <summary>A parasol on 1×1 tile of beach. Bare footprints lead away from the towel, and those of flippers back.</summary>
    private static Mesh ForOne(uint cloth, uint towel)
    {
        var mesh = new Mesh();
        mesh.Put(Umbrellas.Umbrella(cloth, 0xFFFFFF, 0.42f, 0.80f), new(0.34f, 0.26f, -0.02f), heading: -45, lean: 13);
        mesh.Lathe(new(0.34f, 0.26f, 0), [new(0.09f, 0), new(0.04f, 0.04f), new(0, 0.05f)], Paint.Plaster(0xF2D292), 14);
        // The product of the two sines stays between -1 and 1, so the cloth lies between 0 and
        // 0.024 high and ripples without dipping below the sand.
        mesh.Sheet((x, y) => new(0.20f + y * 0.54f, 0.42f + x * 0.26f, 0.012f + 0.012f * MathF.Sin(x * 5) * MathF.Sin(y * 11)),
            Paint.Stripes(towel, 0xFFFFFF), 8, 20,
            new(0.34f, 0.54f));
        Book(mesh, new(0.54f, 0.55f, 0.03f));
        IceBucket(mesh, new(0.62f, 0.24f, 0));
        for (var step = 0; step < 4; step++)
        {
            // Even steps shift to +0.030 and odd ones to -0.030, which gives both trails a left
            // and a right foot.
            var side = step % 2 == 0 ? 0.030f : -0.030f;
            mesh.Ellipsoid(new(0.10f + step * 0.19f, 0.76f + side, 0), new(0.055f, 0.028f, 0.004f), WetSand, 8);
            mesh.Put(Flipper(), new(0.18f + step * 0.20f, 0.92f + side, 0), heading: 90);
        }
        return mesh;
    }

    private static Mesh Flipper()
    {
        var mesh = new Mesh();
        // The outline is in units of the two axes passed to Plate, so -1 to 1 becomes 0.104 across
        // and 0.14 from heel to toe.
        Vector2[] web = [new(-0.25f, -1), new(0.25f, -1), new(0.35f, 0), new(1, 0.8f), new(0.5f, 0.72f), new(0.3f, 1), new(0, 0.76f),
            new(-0.3f, 1), new(-0.5f, 0.72f),
            new(-1, 0.8f), new(-0.35f, 0)];
        mesh.Plate(Vector3.Zero, new(0.052f, 0, 0), new(0, 0.070f, 0), new(0, 0, 0.004f), web, WetSand);
        return mesh;
    }

    private static void Book(Mesh mesh, Vector3 spine)
    {
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Box(spine, new(0, side * 0.10f, 0.016f), new(0.14f, 0, 0), new(0, 0, 0.008f), Paint.Lacquer(0xD8452E));
            // The pages start 0.008 up, the thickness of the cover, and are shorter and narrower,
            // so a red border stays visible around them.
            mesh.Box(spine + new Vector3(0.006f, 0, 0.008f), new(0, side * 0.088f, 0.016f), new(0.120f, 0, 0), new(0, 0, 0.010f),
                Paint.White);
        }
    }

    private static void IceBucket(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.055f, 0), new(0.078f, 0.12f), new(0.085f, 0.125f), new(0.07f, 0.13f), new(0, 0.11f)], Paint.Steel, 18);
        // The index serves directly as an angle in radians, so the lumps sit about 57 degrees
        // apart.
        for (var i = 0; i < 6; i++) mesh.Ellipsoid(foot + new Vector3(MathF.Cos(i) * 0.04f, MathF.Sin(i) * 0.04f, 0.125f), new(0.022f),
            Paint.Lamp(0xDDF4FF), 5);
        mesh.Lathe(foot + new Vector3(0.01f, 0, 0.08f),
            [new(0.03f, 0), new(0.03f, 0.10f), new(0.012f, 0.14f), new(0.012f, 0.18f), new(0, 0.18f)], Paint.Lacquer(0x2FA35A), 12);
    }
}
