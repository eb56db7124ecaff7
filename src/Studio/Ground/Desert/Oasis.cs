using System.Numerics;

namespace Harborside.Studio;

/// <summary>Grass in a desert, near water that is enclosed by land.</summary>
public sealed class Oasis
{
    // In tiles: how far from the water the grass grows.
    private const int Reach = 4;

    private static readonly Vector3 Dry = Colour.Linear(0xC9C468);

    private readonly Field _water;

    public Oasis(IslandMap map)
    {
        _water = new(map.SizeU, map.SizeV);
        Parallel.For(0, _water.Values.Length, i =>
        {
            var p = _water.PlaceOf(i);
            _water.Values[i] = IsEnclosed(map, (int)MathF.Floor(p.X), (int)MathF.Floor(p.Y)) ? 1 : 0;
        });
        for (var pass = 0; pass < 2; pass++) _water.Blur(Reach * Field.Cells);
    }

    /// <summary>Returns whether enclosed water is near a position.</summary>
    public bool HasWaterAt(Vector2 p) => _water.At(p) > 0.15f;

    /// <summary>Returns the density of the grass, from 0 to 1. It gets thinner towards the desert, and the shore itself is bare.</summary>
    public float DensityAt(Vector2 p, float land)
    {
        var water = _water.At(p);
        if (water < 0.02f) return 0;
        var growth = 1.3f * Noise.Step(0.05f, 0.28f, water) + 1.5f * (Noise.Cloud(p * 0.24f, 70) - 0.5f) - 0.80f;
        var trodden = Noise.Step(0, 0.25f, land - 0.42f - 0.3f * Noise.Smooth(p * 1.1f, 72));
        return MathF.Min(Noise.Step(-0.80f, 0.20f, growth) * Noise.Step(0.02f, 0.12f, water), trodden);
    }

    public Vector3 Over(Vector3 sand, Vector2 p, float land)
    {
        var density = DensityAt(p, land);
        if (density <= 0) return sand;
        var blades = 0.5f * Noise.Smooth(new Vector2((p.X - p.Y) * 20, (p.X + p.Y) * 5), 71) + 0.5f * Noise.Cloud(p * 1.6f, 73);
        var grass = Surfaces.ColourOf(Surface.Grass, p) * new Vector3(0.95f, 0.84f, 0.86f);
        // Dry grass at the edge.
        grass = Vector3.Lerp(Dry, grass * (0.4f + 0.6f * Surfaces.Rolling(p, 2.4f, 74)), Noise.Step(0.35f, 0.9f, density));
        return Vector3.Lerp(sand, grass, Noise.Step(0, 0.12f, blades + 0.95f * density - 0.86f));
    }

    /// <summary>Returns whether a tile is water with land in all four directions.</summary>
    private static bool IsEnclosed(IslandMap map, int u, int v)
    {
        const int width = 8;
        return map[u, v] == Surface.Water && new[] { (1, 0), (-1, 0), (0, 1), (0, -1) }.All(way =>
            Enumerable.Range(1, width).Select(i => (U: u + i * way.Item1, V: v + i * way.Item2))
                .Any(tile => map[tile.U, tile.V] != Surface.Water && !map.IsWild(tile.U, tile.V)));
    }
}
