/*
 * Builds the trees, palms and shrubs of wild land. Trio, Crowd and Edge only return positions and
 * sizes, which the builders turn into plants, choosing heights and colours by index and seed.
 * Crowd fills the inside of a wood and reaches into the neighbouring tiles, while Edge thins it
 * out. Tuft, Kite and Undergrowth append to a mesh that the caller owns, and the other builders
 * return a new one.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Plants on land that hasn't been bought yet.</summary>
public sealed class Woodland : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("roundTree",
            () => DeepGrove(0, 0x3F9440, 0x2F8440, 0x4A9C3A, 0x38903C), () => DeepGrove(1, 0x5CA832, 0x72B43A, 0x50A034, 0x64AC36),
            () => Grove(2), () => Grove(3, hasKite: true), () => Loner(0x55A236, 0x7DB538, 0x4E9E38)),
        .. GridObject.Scenery("gorseBush",
            () => Thicket(1, 3), () => Thicket(4, 2), () => Thicket(5, 1), () => Thicket(0, 1, ears: 0xC8A078)),
        .. GridObject.Scenery("leaningPalm",
            () => Jungle(0, 0x3F9A3E), () => Jungle(1, 0x62B23A), () => PalmGrove(2, isEdge: true), () => PalmGrove(3), () => LonelyPalm(2))
            .WithNearShadows(),
    ];

    /// <summary>Returns positions and sizes for three things on a tile.</summary>
    public static (float U, float V, float Size)[] Trio(int seed) => (seed % 3) switch
    {
        0 => [(0.28f, 0.30f, 1), (0.80f, 0.34f, 0.78f), (0.36f, 0.82f, 0.66f)],
        1 => [(0.34f, 0.20f, 0.80f), (0.22f, 0.66f, 1), (0.78f, 0.56f, 0.62f)],
        _ => [(0.58f, 0.26f, 1), (0.16f, 0.48f, 0.70f), (0.60f, 0.84f, 0.76f)],
    };

    /// <summary>
    /// Returns positions and sizes for trees that also fill half of the neighbouring tiles, so that woods have no gaps. They are ordered
    /// from back to front.
    /// </summary>
    public static IEnumerable<(float U, float V, float Size)> Crowd(int seed)
    {
        (float Right, float Down)[] places =
            [(0.02f, -0.46f), (-0.34f, -0.20f), (0.34f, -0.18f), (0, 0.02f), (-0.30f, 0.24f), (0.30f, 0.26f)];
        // The order of places matters twice: it runs from back to front, and Edge drops places by
        // their index.
        foreach (var (i, (right, down)) in places.Index())
        {
            var (x, y) = (right + 0.12f * (Noise.Hash(i, seed, 1) - 0.5f), down + 0.12f * (Noise.Hash(i, seed, 2) - 0.5f));
            // Turns screen directions into tile axes: down raises both u and v, and right raises u
            // but lowers v. Without the random shift, (0.34, -0.18) becomes u = 0.66 and v =
            // -0.02, just outside the tile.
            yield return (0.5f + y + x, 0.5f + y - x, 0.78f + 0.30f * Noise.Hash(i, seed, 3));
        }
    }

    /// <summary>Returns fewer trees, some of them small, for the edge of a wood.</summary>
    public static IEnumerable<(float U, float V, float Size)> Edge(int seed) =>
        Crowd(seed).Where((_, i) => i is not (0 or 4)).Zip([0.74f, 0.98f, 1.10f, 0.64f], (place, size) => place with { Size = size });

    /// <summary>Builds the edge of a wood with smaller plants. A kite can hang in a tree.</summary>
    private static Mesh Grove(int seed, bool hasKite = false)
    {
        uint[] leaves = [0x5CA832, 0x43993F, 0x6DB03A, 0x4E9E38, 0x7DB538, 0x55A236];
        var mesh = new Mesh();
        // A grove with a kite gets all six trees of Crowd. Without one, Edge leaves four and sets
        // their sizes itself.
        foreach (var (i, (u, v, size)) in (hasKite ? Crowd(seed) : Edge(seed)).Index())
        {
            // Heights and positions vary.
            var (height, aside) = (0.86f * size + 0.22f * (Noise.Hash(i, seed, 6) - 0.4f), 0.16f * (Noise.Hash(i, seed, 5) - 0.5f));
            // The same shift on u and v moves a tree towards the viewer or away, not sideways. As
            // 5 is one less than the number of colours, each tree takes the colour before the last
            // one's: seed 2 gives 2, 1, 0, 5.
            mesh.Tree(u + aside, v + aside, height, leaves[(i * 5 + seed) % leaves.Length], seed + i);
        }
        mesh.Bush(0.98f, 0.76f, 0.12f, 0x4E9E38, seed, flowers: true);
        mesh.Bush(0.70f, 1.00f, 0.10f, 0x6DB03A, seed + 1);
        for (var i = 0; i < 8; i++) Tuft(mesh, new(0.5f + 0.6f * Noise.Hash(i, seed, 2), 0.5f + 0.6f * Noise.Hash(i, seed, 3), 0), i);
        // The kite is moved 0.42 towards the camera so that leaves don't hide it.
        if (hasKite) Kite(mesh, new Vector3(0.5f, 0.5f, 0.66f) + Iso.ToCamera * 0.42f - Iso.ScreenRight * 0.10f);
        return mesh;
    }

    /// <summary>
    /// Builds the inside of a wood: old and young trees with similar colours, because woods have darker and brighter groups.
    /// </summary>
    public static Mesh DeepGrove(int seed, params uint[] leaves)
    {
        // Needs at least one colour, because the remainder by a length of zero throws an
        // exception.
        var mesh = new Mesh();
        // One age for each of the six places in Crowd. The seed moves the start by two, so seed 1
        // begins with 1.08 and the oldest tree stands elsewhere.
        float[] ages = [1.28f, 0.76f, 1.08f, 0.92f, 0.76f, 0.92f];
        foreach (var (i, (u, v, size)) in Crowd(seed).Index())
            mesh.Tree(u, v, ages[(i + 2 * seed) % ages.Length] * size, leaves[(i + seed) % leaves.Length], seed + i);
        return mesh;
    }

    /// <summary>Builds an old and a young tree that stand alone.</summary>
    public static Mesh Loner(uint old, uint young, uint bush)
    {
        // The seeds are fixed, so calls with other colours give the same shapes.
        var mesh = new Mesh();
        mesh.Tree(0.44f, 0.46f, 1.06f, old, 5);
        mesh.Tree(0.94f, 0.50f, 0.50f, young, 6);
        mesh.Bush(0.62f, 0.86f, 0.11f, bush, 3);
        return mesh;
    }

    /// <summary>Builds high and low palms with the same colour.</summary>
    public static Mesh Jungle(int seed, uint fronds)
    {
        float[] heights = [1.62f, 0.94f, 1.30f, 1.08f, 0.72f, 0.86f];
        var (mesh, leaf) = (new Mesh(), Plants.Leaf(fronds));
        // Adding 4 to the seed gives other positions than a DeepGrove with the same seed. The
        // palms share one leaf material, created before the loop.
        foreach (var (i, (u, v, size)) in Crowd(seed + 4).Index())
            mesh.Palm(u, v, heights[(i + 2 * seed) % heights.Length] * size, seed + i, leaf);
        Undergrowth(mesh, seed);
        return mesh;
    }

    /// <summary>Builds two palms that lean away from each other.</summary>
    public static Mesh LonelyPalm(int seed)
    {
        var mesh = new Mesh();
        mesh.Palm(0.46f, 0.42f, 1.12f, seed);
        mesh.Palm(0.62f, 0.58f, 0.70f, seed + 3);
        mesh.Bush(0.80f, 0.52f, 0.08f, 0x5CA832, seed);
        mesh.Bush(0.54f, 0.78f, 0.06f, 0x7DB538, seed + 1);
        // The seed isn't used here, so the grass is the same for each LonelyPalm.
        for (var i = 0; i < 6; i++) Tuft(mesh, new(0.3f + 0.6f * Noise.Hash(i, 4), 0.3f + 0.6f * Noise.Hash(i, 5), 0), i);
        return mesh;
    }

    /// <summary>
    /// Adds three blades of grass from one foot: a middle one 0.075 high, and one 0.055 high
    /// leaning to each side. The seed only chooses between two greens.
    /// </summary>
    private static void Tuft(Mesh mesh, Vector3 foot, int seed)
    {
        for (var blade = -1; blade <= 1; blade++)
            mesh.Beam(foot, foot + Iso.ScreenRight * blade * 0.035f + new Vector3(0, 0, 0.075f - 0.02f * Math.Abs(blade)), 0.020f,
                Paint.Plaster(seed % 2 == 0 ? 0x6FB83Au : 0x5AA436));
    }

    private static void Kite(Mesh mesh, Vector3 middle)
    {
        // Turns both axes by about 20 degrees within the plane of the screen, so that the kite
        // hangs at an angle but still faces the viewer.
        var (right, up) = (Iso.ScreenRight * 0.94f + Iso.ScreenUp * 0.34f, Iso.ScreenUp * 0.94f - Iso.ScreenRight * 0.34f);
        // Right half of the outline. The second plate mirrors it with a negative axis, and the
        // shift of 0.003 to each side leaves a thin seam.
        Vector2[] half = [new(0, -1.3f), new(1, 0.3f), new(0, 1)];
        mesh.Plate(middle + right * 0.003f, right * 0.115f, up * 0.125f, Iso.ToCamera * 0.02f, half, Paint.Lacquer(0xFFC21E));
        mesh.Plate(middle - right * 0.003f, right * -0.115f, up * 0.125f, Iso.ToCamera * 0.02f, half, Paint.Lacquer(0x2499B0));
        // The lower tip lies 1.3 * 0.125, or about 0.16, below the middle, so the tail starts
        // there. Tail also places the bows, which therefore stay on the tube.
        var end = middle - up * 0.16f;
        Vector3 Tail(float t) => end - Iso.ScreenUp * 0.26f * t + Iso.ScreenRight * 0.045f * MathF.Sin(t * 8);
        mesh.Tube(Tail, 0.010f, Paint.White, 18, 6);
        for (var bow = 1; bow <= 3; bow++)
            foreach (var side in new[] { -1, 1 })
                mesh.Ellipsoid(Tail(bow / 3f) + Iso.ScreenRight * side * 0.022f, new(0.020f), Paint.Lacquer(0xE8503C), 6);
    }

    /// <summary>Builds low shrubs, flowers and long grass for the edge of a wood, with optional rabbit ears above them.</summary>
    private static Mesh Thicket(int flower, int other, uint? ears = null)
    {
        var mesh = new Mesh();
        // The number of the flower also selects the layout and seeds the noise, so another flower
        // colour gives another arrangement.
        foreach (var (i, (u, v, size)) in Trio(flower).Index())
        {
            var (place, radii) = (new Vector3(u, v, 0.09f * size), new Vector3(0.20f, 0.20f, 0.17f) * size);
            mesh.Crown(place, radii, i == 1 ? 0x5FA83Au : 0x3F8F38u, flower + i);
            // The second shrub gets no flowers. On the others, 22 flowers wind down from the top.
            for (var bloom = 0; i != 1 && bloom < 22; bloom++)
            {
                var (sin, cos) = MathF.SinCos(bloom * 2.39996f);
                // Equal steps in height spread points evenly over a sphere, and reach completes a
                // vector of length 1. Heights stay between about 0.02 and 0.98, so flowers cover
                // the upper half. The factor 1.08 lifts them just out of the leaves.
                var up = 1 - (bloom + 0.5f) / 22;
                var reach = MathF.Sqrt(1 - up * up);
                mesh.Ellipsoid(place + new Vector3(cos * reach, sin * reach, up) * radii * 1.08f,
                    new(0.020f + 0.009f * Noise.Hash(bloom, i)), Plants.Blossom(bloom % 3 == 0 ? other : flower), 6);
            }
        }
        for (var i = 0; i < 16; i++)
        {
            var foot = new Vector3(0.08f + 0.9f * Noise.Hash(i, flower, 6), 0.08f + 0.9f * Noise.Hash(i, flower, 7), 0);
            Tuft(mesh, foot, i);
            // Every second tuft gets a flower, in turn of the one kind and the other.
            if (i % 2 == 0)
                mesh.Ellipsoid(foot + new Vector3(0.03f, 0.03f, 0.07f), new(0.020f), Plants.Blossom(i % 4 == 0 ? other : flower), 6);
        }
        mesh.Rock(new(0.74f, 0.72f, 0), 0.06f, flower, 0xC8C2BA);
        if (ears is { } fur)
            foreach (var side in new[] { -1, 1 })
            {
                var foot = new Vector3(0.50f, 0.42f, 0.10f) + Iso.ScreenRight * side * 0.035f;
                mesh.Tube(Shaping.Bow(foot, foot + new Vector3(0, 0, 0.1f), foot + new Vector3(0, 0, 0.16f),
                    foot + Iso.ScreenRight * side * 0.05f + new Vector3(0, 0, 0.24f)),
                    t => 0.036f * MathF.Sin(0.35f + t * 2.6f), Paint.Plaster(fur), 12, 10);
                // The pink inside of the ear is moved 0.03 towards the camera, or the ear, up to
                // 0.036 thick, would cover it.
                mesh.Ellipsoid(foot + Iso.ScreenRight * side * 0.016f + new Vector3(0, 0, 0.14f) + Iso.ToCamera * 0.03f,
                    new(0.014f, 0.014f, 0.050f), Paint.Plaster(0xF0A8A8), 8);
            }
        return mesh.AboveGround();
    }

    /// <summary>Builds palms with fallen coconuts. Even seeds add a dent in the sand.</summary>
    private static Mesh PalmGrove(int seed, bool isEdge = false)
    {
        var mesh = new Mesh();
        // Away from the edge, one palm is left out to make a clearing: place 3 for even seeds and
        // place 2 for odd ones.
        foreach (var (i, (u, v, size)) in (isEdge ? Edge(seed) : Crowd(seed)).Index())
            if (isEdge || i != 3 - seed % 2) mesh.Palm(u, v, 0.98f * size, seed + i);
        Undergrowth(mesh, seed);
        for (var i = 0; i < 3; i++)
            mesh.Ellipsoid(new(0.86f + 0.07f * i, 0.96f - 0.06f * i * i, 0.045f), new(0.048f), Paint.Plaster(0x8A5A30), 12);
        // Odd seeds end here, so anything meant for each grove must be added above.
        if (seed % 2 == 1) return mesh;
        var (dent, rim) = (Paint.Plaster(0xE2BE80), Paint.Plaster(0xFFE6AC));
        var middle = new Vector3(0.74f, 0.60f, 0.003f);
        // The three rings go inwards and share the radii 0.13 and 0.085, so no gap shows between
        // them. They start 0.003 above the ground to keep clear of its surface.
        mesh.Lathe(middle, [new(0.155f, 0), new(0.145f, 0.012f), new(0.13f, 0.004f)], rim, 28);
        mesh.Lathe(middle, [new(0.13f, 0.005f), new(0.085f, 0.004f)], dent, 28);
        mesh.Lathe(middle, [new(0.085f, 0.004f), new(0.070f, 0.012f), new(0, 0.012f)], dent with { Colour = dent.Colour * 0.72f }, 24);
        return mesh;
    }

    /// <summary>Adds green plants between palms.</summary>
    public static void Undergrowth(Mesh mesh, int seed)
    {
        for (var i = 0; i < 9; i++)
        {
            // Subtracting 0.4 instead of 0.5 shifts the bushes towards the front, from -0.28 to
            // 0.42.
            var (right, down) = (0.9f * (Noise.Hash(i, seed, 8) - 0.5f), 0.7f * (Noise.Hash(i, seed, 9) - 0.4f));
            mesh.Bush(0.5f + down + right, 0.5f + down - right, 0.07f + 0.05f * Noise.Hash(i, seed),
                i % 2 == 0 ? 0x5CA832u : 0x7DB538u, seed + i, flowers: i % 4 == 0);
        }
        for (var i = 0; i < 12; i++) Tuft(mesh, new(0.1f + Noise.Hash(i, seed, 4), 0.1f + Noise.Hash(i, seed, 5), 0), i);
    }
}
