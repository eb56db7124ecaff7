using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Large dunes of a desert with sharp crests. They are only painted onto level ground, because the player builds on them.
/// </summary>
public sealed class DuneSea
{
    // Length of the slopes on both sides of a crest, as a multiple of its height: the wind blows sand up the long one, and it slides down
    // the short one.
    private const float Windward = 4.2f, Lee = 1.75f;

    // The light is lower than for buildings and comes from farther behind, so that slopes that face the viewer are in the shade.
    private static readonly Vector3 ToSun = Vector3.Normalize(new(-0.80f, 0.26f, 0.62f));

    private static readonly Vector2 BeyondCrest = new(0.14f, -0.03f);

    private static readonly Vector3 Shade = new(0.63f, 0.43f, 0.37f), Glow = new(0.90f, 0.70f, 0.56f), Sunny = new(1.12f, 1.16f, 1.30f);

    private readonly List<Dune> _dunes;
    private readonly Func<Vector2, float> _turfAt;
    private readonly Field _highest;

    /// <param name="turfAt">Distance of a position from the edge of the turf, because beaches stay level.</param>
    public DuneSea(IslandMap map, Func<Vector2, float> turfAt)
    {
        _turfAt = turfAt;
        _dunes = [.. map.Crests.Select(crest => new Dune(map, crest))];
        _highest = new(map.SizeU, map.SizeV);
        Parallel.For(0, _highest.Values.Length, i => _highest.Values[i] = HeightAt(_highest.PlaceOf(i)));
    }

    /// <summary>Returns the position on the dunes that is visible at a position of level ground.</summary>
    public Vector2 FindSeen(Vector2 level)
    {
        const int steps = 14;
        var most = 0f;
        for (var ahead = 0f; ahead < 3; ahead += 0.4f) most = MathF.Max(most, _highest.At(level + new Vector2(ahead)));
        if (most <= 0) return level;
        var step = 1.3f * most * Terrain.Lift / steps;
        var below = step * steps;
        while (below > 0 && !IsBelow(below)) below -= step;
        below = MathF.Max(0, below);
        var above = below + step;
        for (var i = 0; i < 6; i++)
        {
            var middle = (below + above) / 2;
            if (IsBelow(middle)) below = middle;
            else above = middle;
        }
        return level + new Vector2(below);

        bool IsBelow(float rise) => HeightAt(level + new Vector2(rise)) * Terrain.Lift >= rise;
    }

    /// <summary>Shades the colour of sand on a slope.</summary>
    public Vector3 Light(Vector3 sand, Vector2 p)
    {
        const float e = 0.02f;
        var height = HeightAt(p);
        if (height <= 0) return sand;
        var normal = Vector3.Normalize(new(height - HeightAt(p + new Vector2(e, 0)), height - HeightAt(p + new Vector2(0, e)), e));
        var sun = Vector3.Dot(normal, ToSun) / ToSun.Z;
        // The sand around reflects light onto the foot of a dark slope.
        var dark = Vector3.Lerp(Glow, Shade, Noise.Step(0, 0.9f, height));
        if (sun < 1) return sand * Vector3.Lerp(dark, Vector3.One, Noise.Step(0.30f, 0.98f, sun));
        // The edge of the crest is brighter.
        var edge = Noise.Step(0, 0.03f, height - HeightAt(p + BeyondCrest));
        return sand * Vector3.Lerp(Vector3.One, Sunny, Noise.Step(1, 1.25f, sun)) * (1 + 0.24f * edge);
    }

    private float HeightAt(Vector2 p)
    {
        var height = 0f;
        foreach (var dune in _dunes) height = Join(height, dune.HeightAt(p));
        return height > 0 ? height * Noise.Step(0.1f, 2.2f, _turfAt(p)) : 0;
    }

    /// <summary>Returns the maximum of two heights, with a hollow filled with sand between them.</summary>
    private static float Join(float a, float b)
    {
        var round = MathF.Min(0.4f, MathF.Min(a, b));
        var near = round > 0 ? MathF.Max(0, 1 - MathF.Abs(a - b) / round) : 0;
        return MathF.Max(a, b) + near * near * round / 4;
    }

    private sealed class Dune
    {
        private readonly float _height;
        private readonly Vector2 _low, _high;
        private readonly Field _beside, _along;

        public Dune(IslandMap map, Way crest)
        {
            _height = crest.Size;
            var reach = new Vector2(Windward * _height + 1.5f);
            (_low, _high) = (crest.Points.Aggregate(Vector2.Min) - reach, crest.Points.Aggregate(Vector2.Max) + reach);
            (_beside, _along) = crest.Survey(map, bend: 5);
        }

        public float HeightAt(Vector2 p)
        {
            if (p.X < _low.X || p.Y < _low.Y || p.X > _high.X || p.Y > _high.Y) return 0;
            var beside = _beside.At(p);
            if (beside > Lee * _height || beside < -Windward * _height - 1) return 0;
            var along = _along.At(p);
            // The crest is highest before its middle, and both of its ends get lower until they reach the ground.
            var crest = _height * MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(along, 0.85f))), 1.3f);
            if (crest <= 0.02f) return 0;
            var away = beside > 0 ? beside / (Lee * crest) : -beside / (Windward * crest + MathF.Min(1, 2 * crest));
            return away >= 1 ? 0 : beside > 0 ? crest * MathF.Pow(1 - away, 1.15f) : crest * MathF.Pow(1 - away, 1.6f);
        }
    }
}
