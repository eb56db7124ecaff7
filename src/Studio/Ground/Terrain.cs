using System.Numerics;

namespace Harborside.Studio;

/// <summary>How high mountains and dunes are, where nobody builds.</summary>
public sealed class Terrain : Field
{
    /// <summary>How many tiles up the screen's diagonal a place seems to be that is lifted by one.</summary>
    public const float Lift = 2 * Iso.HeightScale;

    // The higher, the sharper the ridges where two slopes meet.
    private const float Round = 7;

    private readonly DistanceField _area;
    private readonly Surface _soil;
    private readonly List<Peak> _peaks = [];

    /// <param name="soil">Sand makes dunes, and mud is what a volcano leaves.</param>
    public Terrain(IslandMap map, Surface soil)
        : base(map.SizeU, map.SizeV)
    {
        _soil = soil;
        _area = new(map.SizeU, map.SizeV, map.IsMountain);
        if (soil != Surface.Sand) FindPeaks(map);
        Parallel.For(0, Values.Length, i => Values[i] = _area.Values[i] > 0 ? HeightAt(PlaceOf(i)) : 0);
        if (soil != Surface.Sand) Blur(1);
        Highest = Values.Max();
        if (soil == Surface.Mud && _peaks.Count > 0) Erupt(Lava = new(map.SizeU, map.SizeV));
    }

    public float Highest { get; }

    /// <summary>The middle of the crater, if there is one.</summary>
    public Vector3? Crater { get; private set; }

    /// <summary>What runs out of the crater.</summary>
    public LavaFlow? Lava { get; }

    public Vector3 Normal(Vector2 p)
    {
        const float e = 1f / Cells;
        return Vector3.Normalize(new(At(p - new Vector2(e, 0)) - At(p + new Vector2(e, 0)),
            At(p - new Vector2(0, e)) - At(p + new Vector2(0, e)), 2 * e));
    }

    public float HeightAt(Vector2 p)
    {
        var inside = _area.At(p);
        if (inside <= 0) return 0;
        if (_soil == Surface.Sand) return Dune(p);
        var bent = p + new Vector2(Noise.Cloud(p * 0.7f, 31) - 0.5f, Noise.Cloud(p * 0.7f, 32) - 0.5f) * 1.3f;
        var sum = 0f;
        foreach (var peak in _peaks) sum += MathF.Pow(peak.HeightAt(bent), Round);
        var height = MathF.Pow(sum, 1 / Round);
        // Broad ribs, and valleys between them.
        var rib = 2 * Noise.Smooth(p * 0.55f, 34) - 1;
        height *= 1 - (_soil == Surface.Mud ? 0.16f : 0.30f) * MathF.Sqrt(rib * rib + 0.03f);
        return height * Noise.Step(0, 1.5f, inside);
    }

    /// <summary>Gentle towards the wind, steep behind the crest, and cut like a loaf before it is baked.</summary>
    private float Dune(Vector2 p)
    {
        var wind = Vector2.Normalize(new(0.25f, -1));
        var (before, behind) = (Way(-1), Way(1));
        var cut = MathF.Abs((p.X + 0.8f * p.Y) * 0.42f % 1 - 0.5f);
        return MathF.Min(0.85f * before, 1.6f * behind) * MathF.Min(1, 0.8f * _area.At(p))
            * (0.72f + 0.28f * Noise.Step(0.02f, 0.16f, cut));

        float Way(float sign)
        {
            var way = 0f;
            while (way < 4 && _area.At(p + sign * way * wind) > 0) way += 0.05f;
            return way;
        }
    }

    private void FindPeaks(IslandMap map)
    {
        const int stride = Cells / 2;
        var isVolcano = _soil == Surface.Mud;
        var apart = isVolcano ? 2.5f : 0.72f;
        var tops = Enumerable.Range(0, Values.Length)
            .Where(i => i % Width % stride == 0 && i / Width % stride == 0 && _area.Values[i] > 0.9f)
            .Select(i => (Place: PlaceOf(i), Reach: _area.Values[i]))
            .OrderByDescending(top => top.Reach + 0.03f * (top.Place.X + top.Place.Y));
        foreach (var (place, reach) in tops)
        {
            if (_peaks.Any(peak => Vector2.Distance(peak.Place, place) <= apart * peak.Reach + 0.4f)) continue;
            var steepness = !IsHigh(place) ? 0.8f : _soil == Surface.Grass ? 1.12f : 1.38f;
            _peaks.Add(new(place, reach * 1.12f, reach * steepness, _peaks.Count, isVolcano));
        }

        bool IsHigh(Vector2 p) => map.Mountains.Any(mountain => mountain.IsHigh && mountain.Tiles.Contains(((int)p.X, (int)p.Y)));
    }

    private void Erupt(LavaFlow lava)
    {
        var bowl = _peaks[0].Bowl;
        Crater = new(bowl, At(bowl));
        lava.Pour(bowl, bowl, 0.05f * _peaks[0].Height);
        for (var stream = 0; stream < 3; stream++) Run(lava, bowl, MathF.PI / 4 * (0.1f + 0.9f * stream), stream);
    }

    /// <summary>Lava winds its way down. On the level it cools and comes to rest.</summary>
    private void Run(LavaFlow lava, Vector2 place, float angle, int seed)
    {
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        var (heading, rest) = (way, 0f);
        for (var step = 0; step < 400 && rest < 1; step++)
        {
            var isLevel = step > 20 && At(place) < 0.12f;
            if (isLevel && rest == 0) way = heading;
            if (isLevel) rest += 0.04f;
            var down = isLevel ? Vector2.Zero : new Vector2(Normal(place).X, Normal(place).Y);
            var bend = 0.5f * MathF.Sin(step * 0.11f + 2 * seed) * new Vector2(-way.Y, way.X);
            heading = Vector2.Normalize(down + way + bend);
            var next = place + 0.05f * heading;
            lava.Pour(place, next, 0.14f + 0.03f * MathF.Sin(step * 0.15f + seed), 1.5f - 1.3f * rest);
            place = next;
        }
        lava.End(place);
    }

    /// <summary>A pyramid with some uneven sides, which meet in round ridges. A volcano is rounder and has a bowl in its top.</summary>
    private sealed record Peak(Vector2 Place, float Reach, float Height, int Seed, bool HasCrater)
    {
        // Two of them look to the player: a sunny one and a dark one, as on houses.
        private static readonly float[] Sides = [0, 90, 150, 195, 240, 300];

        public Vector2 Bowl => Place + new Vector2(0.09f * Height);

        public float HeightAt(Vector2 p)
        {
            var offset = p - Place;
            var away = 0f;
            for (var side = 0; side < Sides.Length; side++)
            {
                var (sin, cos) = MathF.SinCos((Sides[side] + 24 * (Noise.Hash(side, Seed, 41) - 0.5f)) * MathF.PI / 180);
                var share = (offset.X * cos + offset.Y * sin) / (Reach * (0.80f + 0.25f * Noise.Hash(side, Seed, 42)));
                away += MathF.Pow(MathF.Max(0, share), Round);
            }
            away = MathF.Pow(away, 1 / Round);
            if (HasCrater) away = float.Lerp(away, offset.Length() / Reach, 0.5f);
            away = MathF.Sqrt(away * away + 0.004f);
            if (away >= 1) return 0;
            var height = Height * MathF.Pow(1 - away, HasCrater ? 1.5f : 1.35f);
            return HasCrater ? MathF.Min(height, Height * 0.66f + 1.2f * Vector2.DistanceSquared(p, Bowl) / Height * 3) : height;
        }
    }
}
