using System.Numerics;

namespace Harborside.Studio;

/// <summary>Ridges run down from a summit. What lies between two of them is flat, so that light falls on clear planes.</summary>
public sealed record Ridges : Summit
{
    // The way to the viewer parts what is sunny from what is dark.
    private const float ToViewer = MathF.PI / 4;

    private const int Count = 6, Parts = 7;

    private readonly List<Part> _parts = [];
    private readonly Func<Vector2, float> _insideAt;
    private float _longest;

    /// <param name="insideAt">Positive where there may be mountain.</param>
    public Ridges(Vector2 place, float reach, float height, Func<Vector2, float> insideAt, int seed)
        : base(place, reach, height)
    {
        _insideAt = insideAt;
        for (var i = 0; i < Count; i++)
        {
            var angle = ToViewer + (i + (i == 0 ? 0 : 0.5f * (Noise.Hash(i, seed, 41) - 0.5f))) * MathF.Tau / Count;
            Run(place, height, angle, 1.75f * reach * (0.8f + 0.4f * Noise.Hash(i, seed, 42)), 9 * seed + i, hasSpurs: true);
        }
    }

    public override float HeightAt(Vector2 p)
    {
        p = Bent(p, 0.9f, 0.5f);
        if (Vector2.Distance(p, Place) > 1.5f * _longest) return 0;
        var (height, steepness) = (0f, 1.05f * Height / Reach);
        foreach (var part in _parts)
        {
            var offset = p - part.From;
            var share = Math.Clamp(Vector2.Dot(offset, part.Way) / part.Length, 0, 1);
            var away = (offset - part.Way * share * part.Length).LengthSquared();
            height = MathF.Max(height, float.Lerp(part.Top, part.End, share) - steepness * (MathF.Sqrt(away + 0.02f) - 0.12f));
        }
        // Slopes get gentler towards the foot.
        return Height * MathF.Pow(height / Height, 1.25f);
    }

    private void Run(Vector2 place, float height, float angle, float longest, int seed, bool hasSpurs)
    {
        // A ridge ends where the mountain does.
        var (sin, cos) = MathF.SinCos(angle);
        var length = 0f;
        while (length < longest && _insideAt(place + length * new Vector2(cos, sin)) > 0) length += 0.1f;
        var (top, step) = (height, length / Parts);
        for (var i = 0; i < Parts; i++)
        {
            var (y, x) = MathF.SinCos(angle + 0.9f * (Noise.Hash(i, seed, 43) - 0.5f));
            var way = new Vector2(x, y);
            // Shoulders and steps.
            var end = height * MathF.Max(0, 1 - (i + 1 + 0.35f * (Noise.Hash(i, seed, 44) - 0.5f)) / Parts);
            _parts.Add(new(place, way, step, top, end));
            (place, top) = (place + step * way, end);
            _longest = MathF.Max(_longest, Vector2.Distance(place, Place));
            if (hasSpurs && i is 1 or 3)
                Run(place, top * 0.97f, angle + (i == 1 ? 0.85f : -0.85f), 0.55f * (length - i * step), seed + 50 * i, hasSpurs: false);
        }
    }

    private readonly record struct Part(Vector2 From, Vector2 Way, float Length, float Top, float End);
}
