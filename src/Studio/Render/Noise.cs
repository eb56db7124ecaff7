using System.Numerics;

namespace Harborside.Studio;

/// <summary>Noise that is always the same for the same input, so that pictures can be reproduced.</summary>
public static class Noise
{
    public static float Hash(int x, int y, int seed = 0)
    {
        var h = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        h = (h ^ (h >> 13)) * 1274126177;
        h ^= h >> 16;
        return (h & 0xFFFFFF) / (float)0x1000000;
    }

    /// <summary>Returns smooth value noise from 0 to 1, with one random value per unit.</summary>
    /// <param name="period">Distance after which the noise repeats, in units.</param>
    public static float Smooth(Vector2 p, int seed = 0, int period = int.MaxValue)
    {
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y);
        float fx = Ease(p.X - x), fy = Ease(p.Y - y);
        var (right, below) = (Wrap(x + 1, period), Wrap(y + 1, period));
        var top = float.Lerp(Hash(x, y, seed), Hash(right, y, seed), fx);
        var bottom = float.Lerp(Hash(x, below, seed), Hash(right, below, seed), fx);
        return float.Lerp(top, bottom, fy);
    }

    /// <summary>Returns the distances to the nearest and the second nearest of randomly scattered points, about one per unit.</summary>
    /// <param name="period">Distance after which the points repeat, in units.</param>
    public static (float Nearest, float Next) Spots(Vector2 p, int seed = 0, int period = int.MaxValue)
    {
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y);
        var (nearest, next) = (9f, 9f);
        for (var i = x - 1; i <= x + 1; i++)
            for (var j = y - 1; j <= y + 1; j++)
            {
                var (column, row) = (Wrap(i, period), Wrap(j, period));
                var distance = Vector2.Distance(p, new(i + Hash(column, row, seed), j + Hash(column, row, seed + 1)));
                if (distance < nearest) (nearest, next) = (distance, nearest);
                else if (distance < next) next = distance;
            }
        return (nearest, next);
    }

    /// <summary>Returns the cell around the nearest of randomly scattered points, about one per unit.</summary>
    /// <returns>Column and row of the cell, the offset from its point, and the approximate distance to the next cell.</returns>
    public static (int X, int Y, Vector2 Away, float Edge) Cell(Vector2 p, int seed = 0)
    {
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y);
        var nearest = 9f;
        var next = 9f;
        var found = (X: 0, Y: 0, Away: Vector2.Zero);
        for (var i = x - 1; i <= x + 1; i++)
            for (var j = y - 1; j <= y + 1; j++)
            {
                var away = p - new Vector2(i + Hash(i, j, seed), j + Hash(i, j, seed + 1));
                var distance = away.LengthSquared();
                if (distance < nearest)
                {
                    next = nearest;
                    nearest = distance;
                    found = (i, j, away);
                }
                else if (distance < next) next = distance;
            }
        return (found.X, found.Y, found.Away, MathF.Sqrt(next) - MathF.Sqrt(nearest));
    }

    /// <summary>Returns smooth noise with three octaves, from 0 to 1.</summary>
    public static float Cloud(Vector2 p, int seed = 0) =>
        (Smooth(p, seed) * 4 + Smooth(p * 2.1f, seed + 1) * 2 + Smooth(p * 4.3f, seed + 2)) / 7;

    public static float Step(float from, float to, float x) => Ease(Math.Clamp((x - from) / (to - from), 0, 1));

    private static int Wrap(int place, int period) => period == int.MaxValue ? place : (place + period) % period;

    private static float Ease(float t) => t * t * (3 - 2 * t);
}
