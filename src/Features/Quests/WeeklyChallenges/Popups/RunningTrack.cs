using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>A running track along the lower edge of a scene, round a bend and up to the finish. It is orange as far as somebody has run.</summary>
public sealed class RunningTrack : ShapeGraphic
{
    public const float Width = 3 * Lane;

    private const float Lane = 42, Left = -700, Foot = 66, Right = 1872, Bend = 300, Start = 1210, End = 2846, Beyond = End + 170;

    /// <summary>From the start to the finish.</summary>
    public float Share
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether it goes up there already.</summary>
    public static bool IsPastBend(float share) => GetDistance(share) > Right - Bend - Left + (Bend / 2);

    /// <summary>In the scene, from its upper left.</summary>
    /// <param name="across">From the outer edge of the track.</param>
    public static Vector2 GetPoint(float share, float across)
    {
        var point = At(GetDistance(share), across);
        return point with { Y = 1080 - point.Y };
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        Paint(brush, area.Min, 0, Beyond, -14, Width + 4, Colour.Hex(0x1C5A34, 0.35f));
        Paint(brush, area.Min, 0, Beyond, -5, Width + 5, Colour.White);
        Paint(brush, area.Min, 0, Beyond, 0, Width, Colour.Hex(0xC24A38));
        Paint(brush, area.Min, -60, GetDistance(Share), 0, Width, Colour.Hex(0xFF9A3E));
        for (var line = 1; line < 3; line++)
            Paint(brush, area.Min, 0, Beyond, (line * Lane) - 2, (line * Lane) + 2, Colour.White.WithAlpha(0.85f));
        for (var quarter = 0; quarter < 4; quarter++)
            Paint(brush, area.Min, GetDistance(quarter / 4f) - 4, GetDistance(quarter / 4f) + 4, 0, Width, Colour.White);
        for (var square = 0; square < 18; square++)
        {
            var (row, column) = (square / 6, square % 6);
            var colour = (row + column) % 2 == 0 ? Colour.White : Palette.Outline;
            Paint(brush, area.Min, End + (row * 16), End + ((row + 1) * 16), column * Width / 6, (column + 1) * Width / 6, colour);
        }
    }

    private static float GetDistance(float share) => Start + ((End - Start) * share);

    private static void Paint(in ShapeBrush brush, Vector2 corner, float from, float to, float inner, float outer, Colour colour)
    {
        const int Points = 200;
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var distance = from + ((to - from) * index / (Points - 1));
            (upper[index], lower[index]) = (corner + Seen(At(distance, outer)), corner + Seen(At(distance, inner)));
        }
        if (TextDirection.IsRightToLeft)
        {
            upper.Reverse();
            lower.Reverse();
        }
        brush.Band(upper, lower, colour, colour);

        static Vector2 Seen(Vector2 point) => TextDirection.IsRightToLeft ? point with { X = 1920 - point.X } : point;
    }

    // Counted from the lower left.
    private static Vector2 At(float distance, float across)
    {
        var (straight, turn) = (Right - Bend - Left, MathF.PI / 2 * (Bend - (Width / 2)));
        if (distance <= straight)
            return new(Left + distance, Foot + across);
        if (distance >= straight + turn)
            return new(Right - across, Foot + Bend + distance - straight - turn);
        var (sin, cos) = MathF.SinCos((distance - straight) / turn * MathF.PI / 2);
        return new Vector2(Right - Bend, Foot + Bend) + (new Vector2(sin, -cos) * (Bend - across));
    }
}
