using System.Numerics;

namespace Harborside.Studio;

/// <summary>The sides on which a road tile continues, as directions on the screen.</summary>
[Flags]
public enum Sides { None = 0, NW = 1, NE = 2, SW = 4, SE = 8 }

/// <summary>
/// Computes distances within a road tile. Lengths are in tiles, from the middle: x to the lower right, y to the lower left.
/// </summary>
public sealed class RoadShape(Sides sides)
{
    private const float Half = 0.5f;

    private readonly Vector2? _bend = sides switch
    {
        Sides.NW | Sides.NE => new(-Half, -Half),
        Sides.NW | Sides.SW => new(-Half, Half),
        Sides.NE | Sides.SE => new(Half, -Half),
        Sides.SW | Sides.SE => new(Half, Half),
        _ => null,
    };

    public Sides Sides => sides;

    public bool IsBend => _bend != null;

    public bool IsStraight => sides is (Sides.NW | Sides.SE) or (Sides.NE | Sides.SW);

    public bool IsJunction => BitOperations.PopCount((uint)sides) > 2;

    public bool GoesOn(Sides side) => (sides & side) != 0;

    /// <summary>
    /// Returns how far a position is inside a lane with the given half width; negative beside it. Lanes have curved bends and round ends.
    /// </summary>
    public float Inside(Vector2 p, float half)
    {
        p = Vector2.Clamp(p, new(-Half), new(Half));
        if (_bend is { } corner)
        {
            var distance = Vector2.Distance(p, corner);
            return MathF.Min(distance - (Half - half), Half + half - distance);
        }
        var (x, y) = (MathF.Abs(p.X), MathF.Abs(p.Y));
        var (goesOnX, goesOnY) = (GoesOn(p.X < 0 ? Sides.NW : Sides.SE), GoesOn(p.Y < 0 ? Sides.NE : Sides.SW));
        return (goesOnX, goesOnY) switch
        {
            (true, true) => Vector2.Distance(new(x, y), new(Half)) - (Half - half),
            (true, false) => half - y,
            (false, true) => half - x,
            _ => Rounded(half - x, half - y, half * 0.7f),
        };
    }

    /// <summary>Returns the distance to the nearest side on which the road ends, with rounded corners between two such sides.</summary>
    public float ToEdge(Vector2 p, float radius = 0.1f)
    {
        var x = MathF.Min(GoesOn(Sides.NW) ? 9 : p.X + Half, GoesOn(Sides.SE) ? 9 : Half - p.X);
        var y = MathF.Min(GoesOn(Sides.NE) ? 9 : p.Y + Half, GoesOn(Sides.SW) ? 9 : Half - p.Y);
        return Rounded(x, y, radius);
    }

    /// <summary>
    /// Returns the positions along and across the road, for road markings. The length of the road is the width of the tile.
    /// </summary>
    public (float Along, float Across) Follow(Vector2 p)
    {
        if (_bend is not { } corner) return sides.HasFlag(Sides.NW) || sides.HasFlag(Sides.SE) ? (p.X, p.Y) : (p.Y, p.X);
        var from = p - corner;
        return (MathF.Atan2(MathF.Abs(from.Y), MathF.Abs(from.X)) / (MathF.PI / 2) - Half, from.Length() - Half);
    }

    /// <summary>Returns the distance to a rounded corner, from the distances to its two lines.</summary>
    private static float Rounded(float x, float y, float radius) =>
        x < radius && y < radius ? radius - Vector2.Distance(new(x, y), new(radius)) : MathF.Min(x, y);
}
