using System.Numerics;

namespace Harborside.Game.LiveOps;

/// <summary>Something that is painted in parts around the middle of its rectangle. The first one is at the top, the others follow to the left.</summary>
public abstract class WheelGraphic : Graphic
{
    public const float Radius = 400;

    // Degrees that one piece of the edge covers at most.
    private const float Piece = 6;

    public int Parts
    {
        get;
        set => Set(ref field, value);
    } = 1;

    /// <summary>Half of the way from one part to the next, in radians.</summary>
    private float Half => MathF.PI / Parts;

    protected static Vector2 At(float angle, float radius) => new(-MathF.Sin(angle) * radius, MathF.Cos(angle) * radius);

    /// <summary>Paints one part, from the middle through a ring to its edge.</summary>
    protected void AddPart(UIMesh mesh, int part, float ring, Colour middle, Colour between, Colour edge)
    {
        var pieces = (int)MathF.Ceiling(360f / Parts / Piece);
        var start = (part * 2 * Half) - Half;
        for (var piece = 0; piece < pieces; piece++)
        {
            var (from, to) = (start + (2 * Half * piece / pieces), start + (2 * Half * (piece + 1) / pieces));
            Add(mesh, from, to, 0, ring, middle, between);
            Add(mesh, from, to, ring, Radius, between, edge);
        }
    }

    protected float GetBorder(int part) => (part * 2 * Half) + Half;

    private static void Add(UIMesh mesh, float from, float to, float near, float far, Colour inner, Colour outer) => mesh.Add(Texture.White,
    [
        new Vertex(At(from, near), Vector2.Zero, inner.ToRgba()),
        new Vertex(At(from, far), Vector2.Zero, outer.ToRgba()),
        new Vertex(At(to, far), Vector2.Zero, outer.ToRgba()),
        new Vertex(At(to, near), Vector2.Zero, inner.ToRgba()),
    ]);
}
