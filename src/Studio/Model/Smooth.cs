using System.Numerics;

namespace Harborside.Studio;

/// <summary>Smooth curves through a few points.</summary>
public static class Smooth
{
    /// <summary>Returns a position on the Catmull-Rom spline through all points, from the first (0) to the last (1).</summary>
    public static Vector2 Through(float t, params ReadOnlySpan<Vector2> points)
    {
        var place = Math.Clamp(t, 0, 1) * (points.Length - 1);
        var i = Math.Min((int)place, points.Length - 2);
        var (from, to) = (points[i], points[i + 1]);
        var (before, after) = (points[Math.Max(0, i - 1)], points[Math.Min(points.Length - 1, i + 2)]);
        var x = place - i;
        return 0.5f * (2 * from + (to - before) * x + (2 * before - 5 * from + 4 * to - after) * (x * x)
            + (3 * from - before - 3 * to + after) * (x * x * x));
    }

    /// <summary>Returns a rounded profile for <see cref="Mesh.Lathe"/>.</summary>
    public static Vector2[] Profile(int steps, params Vector2[] points) =>
        [.. Enumerable.Range(0, steps + 1).Select(i => Through(i / (float)steps, points))];
}
