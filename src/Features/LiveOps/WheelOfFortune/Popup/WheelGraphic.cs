using System.Numerics;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Base of graphics that draw equal segments around the centre of their rectangle. The first segment is at the top, and the others follow
/// counter-clockwise.
/// </summary>
public abstract class WheelGraphic : Graphic
{
    public const float Radius = 400;

    // The curved edge consists of straight pieces. This is the largest angle of such a piece, in degrees.
    private const float MaxPieceDegrees = 6;

    public int SegmentCount
    {
        get;
        set => Set(ref field, value);
    } = 1;

    /// <summary>Index of the winning segment; -1 for none.</summary>
    public int Winner
    {
        get;
        set => Set(ref field, value);
    } = -1;

    /// <summary>Half the angle of a segment, in radians.</summary>
    private float HalfAngle => MathF.PI / SegmentCount;

    protected static Vector2 At(float angle, float radius) => new(-MathF.Sin(angle) * radius, MathF.Cos(angle) * radius);

    /// <summary>Adds a segment whose colour changes from the centre to a ring, and from the ring to the edge.</summary>
    protected void AddPart(UIMesh mesh, int part, float ring, Colour middle, Colour between, Colour edge)
    {
        var pieces = (int)MathF.Ceiling(360f / SegmentCount / MaxPieceDegrees);
        var start = (part * 2 * HalfAngle) - HalfAngle;
        for (var piece = 0; piece < pieces; piece++)
        {
            var (from, to) = (start + (2 * HalfAngle * piece / pieces), start + (2 * HalfAngle * (piece + 1) / pieces));
            Add(mesh, from, to, 0, ring, middle, between);
            Add(mesh, from, to, ring, Radius, between, edge);
        }
    }

    protected float GetBorder(int part) => (part * 2 * HalfAngle) + HalfAngle;

    private static void Add(UIMesh mesh, float from, float to, float near, float far, Colour inner, Colour outer) => mesh.Add(Texture.White,
    [
        new Vertex(At(from, near), Vector2.Zero, inner.ToRgba()),
        new Vertex(At(from, far), Vector2.Zero, outer.ToRgba()),
        new Vertex(At(to, far), Vector2.Zero, outer.ToRgba()),
        new Vertex(At(to, near), Vector2.Zero, inner.ToRgba()),
    ]);
}
