using System.Numerics;

namespace Harborside.Studio;

/// <summary>Bare rock of a mountain: large angular stones with ledges that lean on each other, and smaller ones towards the foot.</summary>
public sealed class Crags
{
    // Stones beside the summit: offset to the right and to the front, width and height, all relative to those of the summit.
    private static readonly (float Right, float Down, float Size, float Height, int Seed)[] Shoulders =
        [(-0.34f, 0.02f, 0.56f, 0.74f, 794), (0.30f, -0.16f, 0.56f, 0.82f, 874), (0.12f, 0.17f, 0.56f, 0.44f, 462)];

    private readonly Bvh _bvh;

    public Crags(IReadOnlyList<Mountain> mountains, DistanceField area)
    {
        foreach (var mountain in mountains) Pile(mountain, area);
        _bvh = new(Mesh.Triangles);
    }

    public Mesh Mesh { get; } = new();

    public float HeightAt(Vector2 p) => _bvh.HeightAt(p);

    private void Pile(Mountain mountain, DistanceField area)
    {
        var places = (from i in Enumerable.Range(0, area.Values.Length)
                      where i % 3 == 0 && i / area.Width % 3 == 0 && area.Values[i] > 0.5f
                      let place = area.PlaceOf(i)
                      where mountain.Tiles.Contains(((int)place.X, (int)place.Y))
                      select (Place: place, Inside: area.Values[i])).OrderByDescending(spot => spot.Inside).ToList();
        var (summit, reach) = places[0];
        var height = reach * (mountain.IsHigh ? 1.55f : 0.7f);
        Monolith.Stand(Mesh, Monolith.Peak, summit, 0.88f * reach, height, 1);
        if (mountain.IsHigh)
            foreach (var (right, down, size, share, seed) in Shoulders)
            {
                var foot = summit + reach * new Vector2(right + down, down - right);
                Monolith.Stand(Mesh, Monolith.Peak, foot, size * reach, share * height, seed);
                Scatter(foot, size * reach, seed, area);
            }

        List<(Vector2 Place, float Size)> stones = [(summit, 0.80f * reach)];
        for (var (share, seed) = (0.52f, 2); share * reach > 0.35f; share *= 0.62f, seed += 100)
            foreach (var (place, inside) in places.OrderBy(spot => Chance(spot.Place, seed)))
            {
                var size = share * reach * (0.8f + 0.4f * Chance(place, seed + 1));
                if (inside < 0.75f * size || stones.Any(stone => Touches(stone, place, size))) continue;
                stones.Add((place, size));
                // Only large stones get a summit of their own. The others lie at the foot.
                var slope = height * MathF.Max(0, 1 - Vector2.Distance(place, summit) / (0.95f * reach));
                var chance = Noise.Hash(stones.Count, seed);
                if (share > 0.4f)
                {
                    // The whole base must be on the mountain.
                    var wide = MathF.Min(size, 0.86f * inside);
                    Monolith.Stand(Mesh, Monolith.Peak, place, wide, 0.75f * slope + size * (0.9f + 0.5f * chance), seed + stones.Count);
                    Scatter(place, wide, seed + stones.Count, area);
                }
                else if (slope < 0.35f * height)
                    Monolith.Stand(Mesh, Monolith.Block, place, size, 0.8f * slope + size * (0.5f + 0.6f * chance), seed + stones.Count);
            }

        static float Chance(Vector2 place, int seed) => Noise.Hash((int)(place.X * 10), (int)(place.Y * 10), seed);

        // Small stones may be close to large ones.
        static bool Touches((Vector2 Place, float Size) stone, Vector2 place, float size) =>
            Vector2.Distance(stone.Place, place) < (stone.Size > 2 * size ? 0.465f : 0.62f) * (stone.Size + size);
    }

    /// <summary>Adds rubble around the foot of a large stone.</summary>
    private void Scatter(Vector2 foot, float size, int seed, DistanceField area)
    {
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16 + 0.3f * Noise.Hash(i, seed, 71));
            var place = foot + size * (0.90f + 0.22f * Noise.Hash(i, seed, 72)) * new Vector2(cos, sin);
            var small = 0.22f + 0.30f * Noise.Hash(i, seed, 73);
            if (area.At(place) > 0.1f) Monolith.Stand(Mesh, Monolith.Block, place, small, small * (0.7f + 0.9f * Noise.Hash(i, seed, 74)), seed + i);
        }
    }
}
