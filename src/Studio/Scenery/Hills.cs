/*
 * Builds five variants of a pine wood for one kind of scenery. Works chooses places, a seed and a
 * needle palette; Pines turns them into trees, and FairyRing adds mushrooms to its result.
 */
namespace Harborside.Studio;

/// <summary>Woods near rock, with dark pointed pines.</summary>
public sealed class Hills : ICatalogue
{
    private static readonly uint[] Shady = [0x3C9058, 0x469A54, 0x348856], Sunny = [0x54A84A, 0x4A9E54, 0x62B044];

    public IEnumerable<IStudioWork> Works =>
        GridObject.Scenery("hillPine",
            () => Pines(Woodland.Crowd(11), 1, Shady), () => Pines(Woodland.Crowd(12), 2, Sunny), () => Pines(Woodland.Edge(13), 3, Shady),
            FairyRing, () => Pines([(0.46f, 0.46f, 1.1f), (0.90f, 0.50f, 0.46f), (0.62f, 0.84f, 0.34f)], 4, Shady));

    /// <summary>
    /// Adding aside to u and taking it from v shifts a tree sideways on screen while u + v, its
    /// depth, stays the same. Colours rotate with the seed: seed 1 picks 1, 2, 0.
    /// </summary>
    private static Mesh Pines(IEnumerable<(float U, float V, float Size)> places, int seed, uint[] needles)
    {
        var mesh = new Mesh();
        foreach (var (i, (u, v, size)) in places.Index())
        {
            var aside = 0.20f * (Noise.Hash(i, seed, 4) - 0.5f);
            mesh.Pine(u + aside, v - aside, size * (1.0f + 0.5f * Noise.Hash(i, seed, 5)), needles[(i + seed) % needles.Length], seed + i);
        }
        return mesh;
    }

    /// <summary>Builds pines with a ring of red mushrooms in front.</summary>
    private static Mesh FairyRing()
    {
        var mesh = Pines(Woodland.Crowd(14).Take(3), 5, Shady);
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11);
            // The ring reaches from 0.42 to 1.02 on both axes. One size scales stem and cap
            // together, so the cap keeps covering the stem's top.
            var u = 0.72f + 0.30f * cos;
            var v = 0.72f + 0.30f * sin;
            var size = 0.7f + 0.5f * Noise.Hash(i, 6);
            mesh.Lathe(new(u, v, 0), [new(0.020f * size, 0), new(0.016f * size, 0.07f * size)], Paint.White, 8);
            mesh.Ellipsoid(new(u, v, 0.075f * size), new(0.052f * size, 0.052f * size, 0.036f * size), Paint.Lacquer(0xE0402E), 10);
        }
        return mesh;
    }
}
