/*
 * Builds the meshes for two kinds of scenery: woods with orange leaves and dark boulders. Works
 * gives GridObject.Scenery a name and one builder for each variant. The builders here start from
 * an empty mesh, take places from Woodland and add shapes at them, with the seed steering places,
 * sizes and colours. CrookedStump returns a mesh of its own, which EmberWood mirrors and merges
 * in.
 */
namespace Harborside.Studio;

/// <summary>Plants and stones of the volcanic island.</summary>
public sealed class Emberland : ICatalogue
{
    private static readonly uint[] Leaves = [0xE8742E, 0xF0A038, 0xD8523A, 0xE88A2E, 0xF2B244, 0xC8462E];

    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("crookedStump",
            () => Woodland.DeepGrove(20, 0xD8523A, 0xC8462E, 0xE0602E, 0xB83E34),
            () => Woodland.DeepGrove(21, 0xF0A038, 0xE8842E, 0xEE983A, 0xF2B244),
            () => EmberWood(2), () => EmberWood(3, hasStump: true), () => Woodland.Loner(Leaves[0], Leaves[4], 0x8A9A3A)),
        .. GridObject.Scenery("cinderBoulders", () => Cinders(0), () => Cinders(1), () => Cinders(2), () => Cinders(3)),
    ];

    /// <summary>Builds a group of volcanic stones.</summary>
    private static Mesh Cinders(int seed)
    {
        var mesh = new Mesh();
        // The rock seed i + 3 * seed keeps variants apart for stones 0 to 2: variant 1 uses 3, 4
        // and 5, variant 2 uses 6, 7 and 8.
        foreach (var (i, (u, v, size)) in Woodland.Trio(seed).Index())
            mesh.Rock(new(u, v, 0), (0.20f + 0.10f * Noise.Hash(i, seed)) * size, i + 3 * seed, i == 1 ? 0x6C6273u : 0x7E7282u);
        return mesh.AboveGround();
    }

    /// <summary>Builds trees with glowing red and orange leaves, some of which lie on the ground.</summary>
    private static Mesh EmberWood(int seed, bool hasStump = false)
    {
        var mesh = new Mesh();
        // With a stump, the first three places get trees. The step of 5 shares no factor with the
        // six colours, so neighbours differ: seed 2 picks 2, 1, 0, 5.
        foreach (var (i, (u, v, size)) in (hasStump ? Woodland.Crowd(seed + 20) : Woodland.Edge(seed + 20)).Index())
            if (!hasStump || i < 3) mesh.Tree(u, v, size * 0.84f, Leaves[(i * 5 + seed) % Leaves.Length], seed + i);
        for (var i = 0; i < 40; i++)
        {
            // Right moves u and v in opposite directions and down moves them together, which turns
            // screen directions into ground ones.
            var (right, down) = (1.1f * (Noise.Hash(i, seed, 8) - 0.5f), 0.9f * (Noise.Hash(i, seed, 9) - 0.4f));
            mesh.Ellipsoid(new(0.5f + down + right, 0.5f + down - right, 0), new(0.024f, 0.024f, 0.008f),
                Paint.Plaster(Leaves[i % Leaves.Length]), 6);
        }
        if (hasStump)
        {
            mesh.Merge(CrookedStump(0.8f).Mirrored(), new(0.14f, 0.14f, 0));
            return mesh;
        }
        mesh.Bush(0.98f, 0.76f, 0.11f, 0x8A9A3A, seed);
        mesh.Bush(0.72f, 0.98f, 0.09f, 0xB88A34, seed + 1);
        mesh.Rock(new(0.94f, 0.92f, 0), 0.08f, seed, 0x6E6470);
        return mesh;
    }

    /// <summary>Builds a crooked stump with a face and red mushrooms.</summary>
    private static Mesh CrookedStump(float size)
    {
        var mesh = new Mesh();
        var bark = Paint.Planks(0x8A7460);
        // Points are radius and height, and the last has radius 0 to close the top. At size 0.8
        // the wall's 0.15 * 0.8 equals the fixed rim radius of 0.12.
        mesh.Lathe(new(0.48f, 0.48f, 0),
            [new(0.25f * size, 0), new(0.17f * size, 0.12f), new(0.15f * size, 0.42f * size), new(0.12f, 0.44f * size),
                new(0, 0.43f * size)], bark, 14);
        for (var root = 0; root < 6; root++)
        {
            var (sin, cos) = MathF.SinCos((root * MathF.Tau / 6) + 0.4f);
            mesh.Beam(new(0.48f + (cos * 0.12f), 0.48f + (sin * 0.12f), 0.10f),
                new(0.48f + (cos * 0.34f * size), 0.48f + (sin * 0.34f * size), 0.01f), 0.055f, bark);
        }
        // Both branches are two beams; the second starts where the first ends, so change those
        // points in pairs.
        mesh.Beam(new(0.44f, 0.50f, 0.36f * size), new(0.26f, 0.62f, 0.62f * size), 0.055f, bark);
        mesh.Beam(new(0.26f, 0.62f, 0.62f * size), new(0.30f, 0.66f, 0.80f * size), 0.035f, bark);
        mesh.Beam(new(0.52f, 0.42f, 0.36f * size), new(0.70f, 0.30f, 0.58f * size), 0.050f, bark);
        mesh.Beam(new(0.70f, 0.30f, 0.58f * size), new(0.64f, 0.24f, 0.74f * size), 0.032f, bark);
        // The eyes swap u and v and the mouth has them equal, so the face looks along the
        // diagonal.
        foreach (var (u, v) in new[] { (0.575f, 0.62f), (0.62f, 0.575f) })
            mesh.Ellipsoid(new(u, v, 0.30f * size), new(0.026f, 0.026f, 0.032f), Paint.Lacquer(0x2A2430), 8);
        mesh.Ellipsoid(new(0.61f, 0.61f, 0.20f * size), new(0.045f, 0.045f, 0.014f), Paint.Dark, 8);
        foreach (var (u, v, z) in new[] { (0.70f, 0.44f, 0.10f), (0.74f, 0.52f, 0.05f), (0.66f, 0.40f, 0.20f) })
        {
            mesh.Lathe(new(u, v, 0), [new(0.016f, 0), new(0.016f, z)], Paint.White, 8);
            mesh.Ellipsoid(new(u, v, z), new(0.050f, 0.050f, 0.034f), Paint.Lacquer(0xE0402E), 10);
        }
        return mesh;
    }
}
