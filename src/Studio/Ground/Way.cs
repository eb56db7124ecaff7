using System.Numerics;

namespace Harborside.Studio;

/// <summary>A smooth curve through several points of an island, such as a stream or the crest of a dune.</summary>
public sealed class Way(float size, IReadOnlyList<Vector2> points)
{
    private const int Parts = 12;

    private readonly Vector2[] _curve = Smooth.Profile((points.Count - 1) * Parts, [.. points]);

    /// <summary>Half the width of a stream in tiles, or the height of a dune.</summary>
    public float Size => size;

    public IReadOnlyList<Vector2> Points => points;

    /// <summary>
    /// Returns the distance of a position from the curve (positive at its right, negative at its left), and which share of the curve's
    /// length comes before it.
    /// </summary>
    public (float Beside, float Along) Measure(Vector2 p)
    {
        var nearest = float.MaxValue;
        var beside = 0f;
        var along = 0f;
        for (var i = 0; i + 1 < _curve.Length; i++)
        {
            var (from, part) = (_curve[i], _curve[i + 1] - _curve[i]);
            var share = Math.Clamp(Vector2.Dot(p - from, part) / part.LengthSquared(), 0, 1);
            var away = p - from - share * part;
            if (away.Length() >= nearest) continue;
            nearest = away.Length();
            beside = MathF.CopySign(nearest, part.X * away.Y - part.Y * away.X);
            along = (i + share) / (_curve.Length - 1);
        }
        return (beside, along);
    }

    /// <summary>Computes the same for all positions of an island.</summary>
    /// <param name="bend">By how many cells Along is blurred, because the corners of the curve would be visible as folds.</param>
    public (Field Beside, Field Along) Survey(IslandMap map, int bend)
    {
        var (beside, along) = (new Field(map.SizeU, map.SizeV), new Field(map.SizeU, map.SizeV));
        Parallel.For(0, beside.Values.Length, i => (beside.Values[i], along.Values[i]) = Measure(beside.PlaceOf(i)));
        beside.Blur(2);
        along.Blur(bend);
        return (beside, along);
    }
}
