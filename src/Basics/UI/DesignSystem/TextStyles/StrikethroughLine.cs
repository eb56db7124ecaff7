using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A red line through an old price. It rises, but less than the diagonal.</summary>
public sealed class StrikethroughLine : ShapeGraphic
{
    private static readonly Colour Red = Colour.Hex(0xE8382E);

    public float Thickness { get; init; } = 2;

    /// <summary>By how much the line is longer than the diagonal.</summary>
    public float ExtraLength { get; init; } = 4;

    /// <summary>By how much the line rises less than the diagonal. It never falls.</summary>
    public float AngleOffsetDegrees { get; init; } = 18;

    /// <summary>Returns the length of the line and its slope in radians.</summary>
    public (float Length, float Angle) CalculateLengthAndAngle(Vector2 size)
    {
        var length = size.Length() + ExtraLength;
        return (length, length > 0 ? MathF.Max(0, MathF.Asin(size.Y / length) - (AngleOffsetDegrees * MathF.PI / 180)) : 0);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var (length, angle) = CalculateLengthAndAngle(area.Size);
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        var (half, side) = (way * length / 2, new Vector2(-way.Y, way.X) * Thickness / 2);
        brush.Polygon(
            [area.Centre - half + side, area.Centre + half + side, area.Centre + half - side, area.Centre - half - side], Red, Red);
    }
}
