using System.Numerics;

namespace Harborside.Studio;

/// <summary>Tracks in the snow: long curves of skis, and footprints of hares and foxes from one wood to the next.</summary>
public static class SnowTracks
{
    private const int Size = 80, Margin = 8;

    private const float Step = 0.165f;

    // Number of steps in a track of skis.
    private const int Run = 190;

    private static readonly Lazy<List<Mark>?[]> Marks = new(FindMarks);

    public static Vector3 Over(Vector2 p, Vector3 snow)
    {
        int x = (int)(p.X + Margin), y = (int)(p.Y + Margin);
        if (x < 0 || y < 0 || x >= Size || y >= Size || Marks.Value[y * Size + x] is not { } marks) return snow;
        var (nearest, isSunny) = (9f, false);
        foreach (var mark in marks)
        {
            var offset = p - mark.Place;
            var side = Side(mark.Way);
            var (along, across) = (MathF.Abs(Vector2.Dot(offset, mark.Way)) / mark.Length, Vector2.Dot(offset, side) / mark.Width);
            var away = mark.IsGroove ? along <= 1.1f ? MathF.Abs(across) : 9 : MathF.Sqrt(along * along + across * across);
            if (away < nearest) (nearest, isSunny) = (away, Vector2.Dot(mark.IsGroove ? across * side : offset, new(-1, 1)) < 0);
        }
        // The side of a groove that faces the sun is bright.
        var depth = Noise.Step(1.15f, 0.85f, nearest);
        return snow * Vector3.Lerp(Vector3.One, isSunny ? new(0.80f, 0.88f, 0.97f) : new(0.58f, 0.71f, 0.91f), depth);
    }

    private static List<Mark>?[] FindMarks()
    {
        var marks = new List<Mark>?[Size * Size];
        for (var trail = 0; trail < 60; trail++)
        {
            var isSkier = trail % 3 == 0;
            float Chance(int k) => Noise.Hash(trail, k, 101);
            var place = new Vector2(Chance(1), Chance(2)) * (Size - 2 * Margin);
            var angle = MathF.Tau * Chance(3);
            for (var i = 0; i < (isSkier ? Run : 40 + 60 * Chance(4)); i++)
            {
                angle += isSkier ? 0.045f * MathF.Sin(i * 0.075f + 6 * Chance(5)) : 0.5f * (Noise.Smooth(new(i * 0.2f, trail), 102) - 0.5f);
                var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
                place += Step * way;
                var depth = Noise.Step(0, 14, MathF.Min(i, Run - i));
                foreach (var mark in isSkier ? Ski(place, way, i, depth) : trail % 2 == 1 ? Hop(place, way, i) : Walk(place, way, i)) Add(mark);
            }
        }
        return marks;

        void Add(Mark mark)
        {
            var reach = mark.Length + 0.03f;
            for (var y = (int)(mark.Place.Y - reach + Margin); y <= (int)(mark.Place.Y + reach + Margin); y++)
                for (var x = (int)(mark.Place.X - reach + Margin); x <= (int)(mark.Place.X + reach + Margin); x++)
                    if (x >= 0 && y >= 0 && x < Size && y < Size) (marks[y * Size + x] ??= []).Add(mark);
        }
    }

    /// <param name="depth">Depth of the track, from 0 to 1. It decreases towards both ends.</param>
    private static IEnumerable<Mark> Ski(Vector2 place, Vector2 way, int step, float depth)
    {
        if (depth <= 0) yield break;
        yield return new(place - 0.045f * Side(way), way, Step / 2, 0.013f * depth, true);
        yield return new(place + 0.045f * Side(way), way, Step / 2, 0.013f * depth, true);
        if (step % 5 == 0) yield return new(place + (step % 2 == 0 ? 0.13f : -0.13f) * Side(way), way, 0.016f, 0.016f, false);
    }

    /// <summary>
    /// Returns the footprints of a jumping hare: the long hind feet beside each other, the short front feet one after the other.
    /// </summary>
    private static IEnumerable<Mark> Hop(Vector2 place, Vector2 way, int step) => step % 2 == 0
        ? [new(place - 0.034f * Side(way), way, 0.034f, 0.016f, false), new(place + 0.034f * Side(way), way, 0.034f, 0.016f, false)]
        : [new(place - 0.05f * way + (step % 4 == 1 ? 0.012f : -0.012f) * Side(way), way, 0.017f, 0.013f, false)];

    private static IEnumerable<Mark> Walk(Vector2 place, Vector2 way, int step) =>
        [new(place + (step % 2 == 0 ? 0.030f : -0.030f) * Side(way), way, 0.026f, 0.019f, false)];

    private static Vector2 Side(Vector2 way) => new(-way.Y, way.X);

    /// <param name="Length">Half the length, as Width is half the width.</param>
    /// <param name="IsGroove">Whether the track continues at both ends.</param>
    private readonly record struct Mark(Vector2 Place, Vector2 Way, float Length, float Width, bool IsGroove);
}
