namespace Harborside.Engine;

/// <summary>Widths along the four edges: borders of stretchable pictures, padding, safe areas.</summary>
public readonly record struct Insets(float Left, float Bottom, float Right, float Top)
{
    public static Insets All(float width) => new(width, width, width, width);

    public float Horizontal => Left + Right;

    public float Vertical => Bottom + Top;
}
