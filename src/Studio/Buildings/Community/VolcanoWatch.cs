/*
 * Builds a round watchtower on one tile, with a telescope in its dome, an alarm bell at its side
 * and water buckets next to it. Tower measures the building from foot, and dome, flag and
 * telescope from the top of the wall at foot + 0.98. The private helpers get the shared mesh and a
 * start point, add their shapes to it and return nothing.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class VolcanoWatch : ICatalogue
{
    private static readonly Material Brass = Paint.Metal(0xF2BC40);

    public IEnumerable<IStudioWork> Works => GridObject.Building("volcanoWatch", 1, Tower);

    /// <summary>A watchtower on 1×1 tile for the volcano. Its alarm bell wears a tea cosy.</summary>
    private static Mesh Tower()
    {
        var mesh = Copperware.Yard(1).Mesh;
        var foot = new Vector3(0.47f, 0.45f, Plot.Slab);
        mesh.Lathe(foot, [new(0.33f, 0), new(0.33f, 0.07f), new(0.29f, 0.09f), new(0.255f, 0.80f), new(0.32f, 0.89f), new(0.32f, 0.98f),
            new(0.28f, 0.98f)], Paint.Stone(0xDCD2CC), 40, sharp: true);
        mesh.Lathe(foot + new Vector3(0, 0, 0.86f), [new(0.325f, 0), new(0.34f, 0.02f), new(0.34f, 0.05f), new(0.325f, 0.06f)],
            Paint.White, 40);
        Wall.Facing(mesh, foot + new Vector3(0, 0, 0.05f), 0.284f, 45, 0.2f).ArchedDoor(0.01f, Paint.Planks(0x2F7FA8), 0.18f, 0.35f);
        var step = Wall.Facing(mesh, foot, 0.27f, 45, 0.28f);
        step.Panel(0, 0, 0.28f, 0.055f, 0.11f, Paint.White);
        // Starts 0.02 earlier and is 0.04 wider than the panel above, so it stands out equally on
        // both sides. Being lower and deeper, it forms the bottom step.
        step.Panel(-0.02f, 0, 0.32f, 0.028f, 0.16f, Paint.White);
        foreach (var (degrees, z) in new[] { (2f, 0.48f), (45f, 0.62f) })
            Wall.Facing(mesh, foot, 0.268f, degrees, 0.2f).LitPorthole(0.1f, z, 0.065f);

        var dome = foot + new Vector3(0, 0, 0.98f);
        // The pattern darkens narrow seams in the copper: uv.X 0.19 gives 0.19 / 0.183 = 1.04, and
        // the remainder 0.04 is below 0.10, so the colour drops to 72%. With 0.25 the remainder is
        // 0.37 and the colour stays.
        mesh.Lathe(dome, [new(0.35f, -0.015f), new(0.35f, 0.02f), new(0.31f, 0.04f), new(0.285f, 0.14f), new(0.21f, 0.235f),
            new(0.10f, 0.285f), new(0, 0.30f)], Copperware.Copper with
            {
                Pattern = (uv, c) => uv.X / 0.183f - MathF.Floor(uv.X / 0.183f) < 0.10f ? c * 0.72f : c,
            }, 48);
        mesh.Flag(dome + new Vector3(0.02f, -0.02f, 0.29f), 0.34f, 0x2F7FE0);
        Telescope(mesh, dome + new Vector3(0.02f, 0.02f, 0.12f), Vector3.Normalize(new(-0.50f, 0.72f, 0.74f)));
        Bell(mesh, foot + new Vector3(0.08f, 0.27f, 0.76f));
        for (var i = 0; i < 3; i++) Bucket(mesh, new(0.87f, 0.22f + i * 0.17f, Plot.Slab));
        mesh.Rock(new(0.13f, 0.86f, 0.01f), 0.09f, 5, 0x9A909C);
        mesh.Rock(new(0.26f, 0.91f, 0.01f), 0.05f, 3, 0x9A909C);
        return mesh;
    }

    /// <summary>
    /// ahead must have length 1, because the joint is found by multiplying it by 0.24. The caller
    /// normalises it.
    /// </summary>
    private static void Telescope(Mesh mesh, Vector3 eye, Vector3 ahead)
    {
        var joint = eye + ahead * 0.24f;
        mesh.Turn(joint, ahead, [new(0.12f, 0), new(0.12f, 0.04f), new(0.06f, 0.06f)], Paint.Dark, 20, sharp: true);
        // Neighbouring tubes overlap by 0.02 (0.50 against 0.48, 0.72 against 0.70), so no gap
        // opens between them. The radius grows away from the eye.
        foreach (var (from, to, radius) in new[] { (0.24f, 0.50f, 0.058f), (0.48f, 0.72f, 0.074f), (0.70f, 0.92f, 0.092f) })
        {
            mesh.Turn(eye, ahead, [new(radius, from), new(radius, to)], Brass, 20);
            mesh.Turn(eye, ahead, [new(radius, to - 0.05f), new(radius + 0.016f, to - 0.045f), new(radius + 0.016f, to),
                new(radius * 0.8f, to)], Copperware.Copper, 20, sharp: true);
        }
        mesh.Turn(eye, ahead, [new(0.09f, 0.90f), new(0, 0.91f)], Paint.Lamp(0x8AD8F4), 20);
    }

    private static void Bucket(Mesh mesh, Vector3 foot)
    {
        var red = Paint.Lacquer(0xE8392F);
        mesh.Lathe(foot, [new(0.045f, 0), new(0.066f, 0.11f), new(0.074f, 0.115f), new(0.060f, 0.12f)], red, 18);
        mesh.Lathe(foot, [new(0.062f, 0.105f), new(0, 0.105f)], Paint.Water, 18);
        // The handle is highest at t = 0.5, at 0.115 + 0.07 = 0.185. The cosine changes sign
        // there, so the two ends lie on opposite sides of the bucket.
        mesh.Tube(t => foot + new Vector3(0.062f * MathF.Cos(t * MathF.PI), -0.062f * MathF.Cos(t * MathF.PI),
            0.115f + 0.07f * MathF.Sin(t * MathF.PI)), 0.009f, Paint.Steel, 12, 6);
    }

    private static void Bell(Mesh mesh, Vector3 root)
    {
        var hook = root + new Vector3(0, 0.17f, 0.02f);
        mesh.Beam(root, hook + new Vector3(0, 0.03f, 0), 0.030f, Paint.Dark);
        mesh.Beam(root - new Vector3(0, 0.02f, 0.14f), hook - new Vector3(0, 0.05f, 0), 0.024f, Paint.Dark);
        mesh.Lathe(hook - new Vector3(0, 0, 0.30f), [new(0.115f, 0), new(0.118f, 0.02f), new(0.088f, 0.07f), new(0.08f, 0.16f)],
            Paint.Lacquer(0xE8392F), 24);
        mesh.Ellipsoid(hook - new Vector3(0, 0, 0.305f), new(0.030f), Brass, 8);
        // The cosy hangs from 0.035 to 0.235 below the hook. The bell reaches from 0.14 to 0.30
        // below it, so its top is hidden and the last 0.065 stays visible in red.
        mesh.Lathe(hook - new Vector3(0, 0, 0.235f), [new(0.098f, 0), new(0.112f, 0.02f), new(0.102f, 0.12f), new(0.06f, 0.185f),
            new(0, 0.20f)], Wool.Striped(0.045f, false, 0xFFF4DC, 0x3FB89A), 24);
        mesh.Ellipsoid(hook - new Vector3(0, 0, 0.02f), new(0.042f), Paint.Plaster(0xFFC23C), 10);
    }
}
