/*
 * Builds a grid of heights for the mountain area of an island and, if its first summit is a
 * volcano, the course of its lava. The constructor does the work in a fixed order: it picks
 * summits, fills the grid from HeightAt, blurs it on mud, and then sends lava down it. HeightAt
 * computes a height from the summits or, on sand, from Dune, while Normal reads the finished grid
 * through At.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>How high mountains and dunes are, where nobody builds.</summary>
public sealed class Terrain : Field
{
    /// <summary>How many tiles up the screen's diagonal a place seems to be that is lifted by one.</summary>
    public const float Lift = 2 * Iso.HeightScale;

    /// <summary>
    /// Above 0 inside the mountains. A summit takes its reach from the value at its place.
    /// </summary>
    private readonly DistanceField _area;
    private readonly Surface _soil;
    /// <summary>
    /// In order of acceptance. Parallel workers read this list while the grid is filled, so it must
    /// be complete by then.
    /// </summary>
    private readonly List<Summit> _summits = [];

    /// <param name="soil">Sand makes dunes, and mud is what a volcano leaves.</param>
    public Terrain(IslandMap map, Surface soil)
        : base(map.SizeU, map.SizeV)
    {
        _soil = soil;
        _area = new(map.SizeU, map.SizeV, map.IsMountain);
        if (soil != Surface.Sand) FindSummits(map);
        Parallel.For(0, Values.Length, i => Values[i] = _area.Values[i] > 0 ? HeightAt(PlaceOf(i)) : 0);
        if (soil == Surface.Mud) Blur(1);
        Highest = Values.Max();
        // Only the first summit can erupt. This comes last because Erupt and Run read the grid
        // through At and Normal.
        if (_summits is [Volcano volcano, ..]) Erupt(volcano, Lava = new(map.SizeU, map.SizeV));
    }

    public float Highest { get; }

    /// <summary>The middle of the crater, if there is one.</summary>
    public Vector3? Crater { get; private set; }

    /// <summary>What runs out of the crater.</summary>
    public LavaFlow? Lava { get; }

    /// <summary>
    /// X is positive where the height falls along X, and Y likewise, so the normal leans downhill.
    /// </summary>
    public Vector3 Normal(Vector2 p)
    {
        const float e = 1f / Cells;
        return Vector3.Normalize(new(At(p - new Vector2(e, 0)) - At(p + new Vector2(e, 0)),
            At(p - new Vector2(0, e)) - At(p + new Vector2(0, e)), 2 * e));
    }

    /// <summary>The same with ridges that aren't rounded yet.</summary>
    public Vector3 SharpNormal(Vector2 p)
    {
        const float e = 0.03f;
        return Vector3.Normalize(new(HeightAt(p - new Vector2(e, 0)) - HeightAt(p + new Vector2(e, 0)),
            HeightAt(p - new Vector2(0, e)) - HeightAt(p + new Vector2(0, e)), 2 * e));
    }

    public float HeightAt(Vector2 p)
    {
        var inside = _area.At(p);
        if (inside <= 0) return 0;
        if (_soil == Surface.Sand) return Dune(p);
        var height = 0f;
        foreach (var summit in _summits) height = MathF.Max(height, summit.HeightAt(p));
        // Fades out towards the edge of the mountains, so that a summit that reaches beyond it
        // leaves no cliff there.
        return height * Noise.Step(0, 1, inside);
    }

    /// <summary>A long crest that winds, above two slopes.</summary>
    private float Dune(Vector2 p)
    {
        var inside = MathF.Max(0, _area.At(p + 0.5f * new Vector2(Noise.Smooth(p * 0.6f, 33) - 0.5f, Noise.Smooth(p * 0.6f, 34) - 0.5f)));
        return 1.15f * MathF.Pow(inside, 1.25f) * (0.75f + 0.5f * Noise.Smooth(p * 0.5f, 35));
    }

    /// <summary>
    /// Goes through the candidates from the widest reach down, with a small bonus for a larger X +
    /// Y, and accepts each one that is far enough from those before it.
    /// </summary>
    private void FindSummits(IslandMap map)
    {
        const int stride = Cells / 2;
        var apart = _soil == Surface.Mud ? 2.8f : 0.8f;
        var tops = Enumerable.Range(0, Values.Length)
            .Where(i => i % Width % stride == 0 && i / Width % stride == 0 && _area.Values[i] > 0.9f)
            .Select(i => (Place: PlaceOf(i), Reach: _area.Values[i]))
            .OrderByDescending(top => top.Reach + 0.03f * (top.Place.X + top.Place.Y));
        foreach (var (place, reach) in tops)
        {
            // Beside a summit with reach 2, the next must be more than 2.8 * 2 + 0.4 = 6 away on
            // mud, but only 2 on other soil.
            if (_summits.Any(summit => Vector2.Distance(summit.Place, place) <= apart * summit.Reach + 0.4f)) continue;
            var height = reach * (!IsHigh(place) ? 0.8f : _soil == Surface.Grass ? 1.2f : 1.38f);
            _summits.Add(_soil == Surface.Mud ? new Volcano(place, reach, height, _summits.Count)
                : new Ridges(place, reach, height, _area.At, _summits.Count));
        }

        bool IsHigh(Vector2 p) => map.Mountains.Any(mountain => mountain.IsHigh && mountain.Tiles.Contains(((int)p.X, (int)p.Y)));
    }

    private void Erupt(Volcano volcano, LavaFlow lava)
    {
        var bowl = volcano.Bowl;
        Crater = new(bowl, At(bowl));
        lava.Pour(bowl, bowl, 0.05f * volcano.Height);
        // The streams set out at 4.5, 45 and 85.5 degrees.
        for (var stream = 0; stream < 3; stream++) Run(lava, bowl, MathF.PI / 4 * (0.1f + 0.9f * stream), stream);
    }

    /// <summary>Lava winds its way down. On the level it spreads into fingers.</summary>
    private void Run(LavaFlow lava, Vector2 place, float angle, int seed)
    {
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        var heading = way;
        // The first 21 steps ignore the height, then low ground ends the stream. 400 steps of 0.05
        // limit it to a length of 20.
        for (var step = 0; step < 400 && (step <= 20 || At(place) >= 0.12f); step++)
        {
            var bend = 0.5f * MathF.Sin(step * 0.11f + 2 * seed) * new Vector2(-way.Y, way.X);
            // Never normalizes zero: way and bend are at right angles, so their sum is at least 1
            // long, and the level part of a normal is shorter.
            heading = Vector2.Normalize(new Vector2(Normal(place).X, Normal(place).Y) + way + bend);
            var next = place + 0.05f * heading;
            lava.Pour(place, next, 0.14f + 0.03f * MathF.Sin(step * 0.15f + seed));
            place = next;
        }
        lava.End(place + 0.6f * heading);
        for (var finger = 0; finger < 4; finger++) Spread(lava, place, heading, finger, seed);
    }

    private static void Spread(LavaFlow lava, Vector2 place, Vector2 heading, int finger, int seed)
    {
        const int steps = 30;
        // The four fingers turn by -0.825, -0.275, 0.275 and 0.825 radians.
        var (length, turn) = (0.9f + 0.9f * Noise.Hash(finger, seed, 48), 0.55f * (finger - 1.5f));
        for (var step = 0; step < steps; step++)
        {
            var share = step / (float)steps;
            var (sin, cos) = MathF.SinCos(turn * MathF.Min(1, 0.3f + 2 * share) + 0.5f * MathF.Sin(7 * share + 2 * finger + seed));
            var next = place + length / steps * new Vector2(heading.X * cos - heading.Y * sin, heading.X * sin + heading.Y * cos);
            // Lava ends where heat reaches 0, at radius * heat, so a finger narrows from 0.195 to
            // about 0.035 on each side.
            lava.Pour(place, next, 0.13f - 0.09f * share, 1.5f - 0.7f * share);
            place = next;
        }
    }
}
