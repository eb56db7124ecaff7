using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Paints a dashed line around a rectangle with round corners.</summary>
internal readonly ref struct DashedEdge(Rect box, float radius)
{
    private const float Dash = 18, Gap = 12;
    private const int PointsOfDash = 4;

    private readonly Vector2 _straightSize = box.Size - new Vector2(2 * radius);
    private readonly float _cornerLength = MathF.PI / 2 * radius;

    public void Paint(in ShapeBrush brush, float width, Colour colour)
    {
        var length = (2 * (_straightSize.X + _straightSize.Y)) + (4 * _cornerLength);
        var count = (int)(length / (Dash + Gap));
        Span<Vector2> outer = stackalloc Vector2[PointsOfDash];
        Span<Vector2> inner = stackalloc Vector2[PointsOfDash];
        for (var dash = 0; dash < count; dash++)
        {
            for (var index = 0; index < PointsOfDash; index++)
            {
                var (point, outwards) = GetPoint((length * dash / count) + (Dash * index / (PointsOfDash - 1)));
                (outer[index], inner[index]) = (point + (outwards * width / 2), point - (outwards * width / 2));
            }
            brush.Band(outer, inner, colour, colour);
        }
    }

    /// <summary>
    /// Returns the point at a distance along the edge, clockwise from the upper left, and the direction outwards at this point.
    /// </summary>
    private (Vector2 Point, Vector2 Outwards) GetPoint(float distance)
    {
        var (point, along) = (new Vector2(box.X + radius, box.Top), Vector2.UnitX);
        while (true)
        {
            var (side, outwards) = (along.X == 0 ? _straightSize.Y : _straightSize.X, new Vector2(-along.Y, along.X));
            if (distance <= side)
                return (point + (along * distance), outwards);
            distance -= side;
            var centre = point + (along * side) - (outwards * radius);
            if (distance <= _cornerLength)
            {
                var (sin, cos) = MathF.SinCos(distance / radius);
                var turned = (outwards * cos) + (along * sin);
                return (centre + (turned * radius), turned);
            }
            distance -= _cornerLength;
            (point, along) = (centre + (along * radius), -outwards);
        }
    }
}
