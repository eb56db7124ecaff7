namespace Harborside.Studio;

/// <summary>Signed distance to a polygon, for collars, lapels and badges. It is negative inside.</summary>
public sealed class Outline(params (float X, float Y)[] corners)
{
    public float At(float x, float y)
    {
        var (nearest, inside) = (float.MaxValue, false);
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var (ax, ay) = corners[i];
            var (bx, by) = corners[j];
            float ex = bx - ax, ey = by - ay, wx = x - ax, wy = y - ay;
            var t = Math.Clamp((wx * ex + wy * ey) / (ex * ex + ey * ey), 0, 1);
            float dx = wx - ex * t, dy = wy - ey * t;
            nearest = MathF.Min(nearest, dx * dx + dy * dy);
            if (ay > y != by > y && x < ex * (y - ay) / ey + ax) inside = !inside;
        }
        return inside ? -MathF.Sqrt(nearest) : MathF.Sqrt(nearest);
    }

    /// <summary>Returns the distance to the polygon and its mirror image on the other side of the body.</summary>
    public float Mirrored(float x, float y) => At(MathF.Abs(x), y);
}
