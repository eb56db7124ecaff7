using System.Numerics;

namespace Harborside.Studio;

/// <summary>The smallest pixel rectangle that contains a set of positions, relative to the tile corner (0,0).</summary>
public readonly record struct Frame(int Left, int Top, int Width, int Height)
{
    public static Frame Around(IEnumerable<Vector3> places, float tile, int margin)
    {
        var points = places.Select(p => Iso.Project(p, tile)).ToList();
        int left = (int)MathF.Floor(points.Min(p => p.X)) - margin, top = (int)MathF.Floor(points.Min(p => p.Y)) - margin;
        int right = (int)MathF.Ceiling(points.Max(p => p.X)) + margin, bottom = (int)MathF.Ceiling(points.Max(p => p.Y)) + margin;
        return new(left, top, right - left, bottom - top);
    }
}
