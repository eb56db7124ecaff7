using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Finds lakes and rivers, which have no surf: water that can't be reached from the open sea without coming close to a shore.
/// </summary>
public sealed class FreshWater
{
    // In tiles: minimum distance from all shores at which water counts as open sea.
    private const float Open = 1.9f;

    private readonly Field? _sea;

    public FreshWater(IslandMap map, Func<Vector2, float> offshoreAt)
    {
        // An island with this much beach consists of sandy islets, with only sea between them.
        if (map.Count(Surface.Beach) > map.SizeU * map.SizeV / 5)
            return;
        _sea = new(map.SizeU, map.SizeV);
        var width = _sea.Width;
        var values = _sea.Values;
        var shoals = Shoals.Find(map);
        shoals?.Blur((int)(Open * Field.Cells));
        Stack<int> next = new([0]);
        while (next.TryPop(out var i))
        {
            // Shoals belong to the sea.
            if (values[i] > 0 || offshoreAt(_sea.PlaceOf(i)) < Open && !(shoals?.Values[i] > 0)) continue;
            values[i] = 1;
            if (i % width > 0) next.Push(i - 1);
            if (i % width < width - 1) next.Push(i + 1);
            if (i >= width) next.Push(i - width);
            if (i + width < values.Length) next.Push(i + width);
        }
        // Extends the sea towards the shores. It extends farther on a cold island, which has bays but no rivers.
        var reach = map.Soil == Surface.Snow ? 5.5f : 3.2f;
        _sea.Blur((int)(reach * Field.Cells));
    }

    public float ShareAt(Vector2 p) => _sea is null ? 0 : Noise.Step(0.03f, 0, _sea.At(p));
}
