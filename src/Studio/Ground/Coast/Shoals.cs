using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Computes the sand that the tide moves between islets: spits that connect them, sandbars in front of them, and channels through them.
/// </summary>
public static class Shoals
{
    // In tiles: distance from the waterline that waves assume at the middle and at the edge of shoals, so that they break on few of them.
    private const float Middle = 0.45f, Edge = 1.1f;

    public static void Lay(IslandMap map, DistanceField land)
    {
        foreach (var spit in map.Spits) Change(land, (place, height) => MathF.Max(height, Join(spit, place)));
        foreach (var shoal in map.Shoals)
            Change(land, (place, height) => MathF.Max(height, float.Lerp(-Edge, -Middle, Reach(shoal, place, 111) / shoal.Size)));
        foreach (var bar in map.Bars) Change(land, (place, height) => Merge(height, Reach(bar, place, 114)));
        foreach (var creek in map.Creeks)
            Change(land, (place, height) =>
                MathF.Min(height, MathF.Abs(creek.Measure(place).Beside) - creek.Size * (0.8f + 0.4f * Noise.Smooth(place * 0.9f, 113))));
    }

    /// <summary>
    /// Returns the height of the shoals at each position, as a share of the height of their middle, or null if the map has none.
    /// </summary>
    public static Field? Find(IslandMap map)
    {
        if (map.Shoals.Count == 0) return null;
        var shoals = new Field(map.SizeU, map.SizeV);
        foreach (var shoal in map.Shoals)
            Change(shoals, (place, height) => MathF.Max(height, Noise.Step(0, 0.45f, Reach(shoal, place, 111) / shoal.Size)));
        return shoals;
    }

    /// <summary>Returns how far a position is inside a spit. Spits are wide at both ends, where they meet the land.</summary>
    private static float Join(Way spit, Vector2 place)
    {
        var (beside, along) = spit.Measure(place);
        return spit.Size * (0.35f + Noise.Cloud(place * 0.5f, 18) + 1.6f * MathF.Pow(MathF.Abs(2 * along - 1), 3)) - MathF.Abs(beside);
    }

    /// <summary>Returns how far a position is inside a sandbar. Bars get narrower towards both ends.</summary>
    private static float Reach(Way bar, Vector2 place, int seed)
    {
        var (beside, along) = bar.Measure(place);
        var ragged = 0.65f + 0.7f * Noise.Cloud(place * 0.5f, seed);
        return bar.Size * ragged * MathF.Sqrt(MathF.Min(1, 0.05f + 5 * MathF.Min(along, 1 - along))) - MathF.Abs(beside);
    }

    /// <summary>Returns the maximum of two heights, with a smooth transition.</summary>
    private static float Merge(float a, float b)
    {
        const float round = 0.7f;
        var near = MathF.Max(0, round - MathF.Abs(a - b)) / round;
        return MathF.Max(a, b) + near * near * round / 4;
    }

    private static void Change(Field land, Func<Vector2, float, float> change) =>
        Parallel.For(0, land.Values.Length, i => land.Values[i] = change(land.PlaceOf(i), land.Values[i]));
}
