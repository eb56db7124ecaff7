using System.Numerics;

namespace Harborside.Studio;

/// <summary>Streams of ice that wind from a glacier to the sea: how deep a place lies within them.</summary>
public sealed class FrozenStream : Field
{
    public FrozenStream(IslandMap map)
        : base(map.SizeU, map.SizeV)
    {
        Array.Fill(Values, -9);
        foreach (var stream in map.Streams)
        {
            var source = stream.Points[0];
            var isFromMountain = map.IsWild((int)source.X - 1, (int)source.Y);
            Parallel.For(0, Values.Length, i =>
            {
                var p = PlaceOf(i);
                var (beside, along) = stream.Measure(p);
                var width = stream.Size * (0.75f + 0.7f * Noise.Smooth(p * 0.7f, 122) + 0.4f * (1 - along));
                // It comes out narrow from below the drifts there.
                if (isFromMountain) width *= 0.55f + 0.45f * Noise.Step(0, 0.25f, along);
                Values[i] = MathF.Max(Values[i], width - MathF.Abs(beside));
            });
        }
    }

    public Vector3 Over(Vector3 snow, Vector2 p) => At(p) > -0.1f ? Snowfield.Freeze(snow, p, At) : snow;

    /// <summary>Icicles where one falls over the edge of the land; none elsewhere.</summary>
    public Vector3? FallAt(Vector2 p)
    {
        if (At(p) < -0.05f) return null;
        var icicle = Noise.Smooth(new((p.X - p.Y) * 9, (p.X + p.Y) * 0.8f), 123);
        return Vector3.Lerp(Colour.Linear(0x8FD0EE), Colour.Linear(0xFFFFFF), Noise.Step(0.35f, 0.7f, icicle));
    }
}
