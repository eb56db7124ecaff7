using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// Draws a running track along the bottom of the scene, around a bend and up to the finish. It is orange up to the player's progress.
/// </summary>
public sealed class RunningTrack : ShapeGraphic
{
    public const float Width = 3 * Lane;

    private const float Lane = 42, Left = -700, Bottom = 66, Right = 1872, Bend = 300, Start = 1210, End = 2846, TrackEnd = End + 170;

    /// <summary>The progress, from 0 at the start to 1 at the finish.</summary>
    public float Share
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the track goes up at this progress, after the bend.</summary>
    public static bool IsPastBend(float share) => GetDistance(share) > Right - Bend - Left + (Bend / 2);

    /// <summary>Gets a point of the track, relative to the upper left corner of the scene.</summary>
    /// <param name="across">Distance from the outer edge of the track.</param>
    public static Vector2 GetPoint(float share, float across)
    {
        var point = At(GetDistance(share), across);
        return point with { Y = 1080 - point.Y };
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        Paint(brush, area.Min, 0, TrackEnd, -14, Width + 4, Colour.Hex(0x1C5A34, 0.35f));
        Paint(brush, area.Min, 0, TrackEnd, -5, Width + 5, Colour.White);
        Paint(brush, area.Min, 0, TrackEnd, 0, Width, Colour.Hex(0xC24A38));
        Paint(brush, area.Min, -60, GetDistance(Share), 0, Width, Colour.Hex(0xFF9A3E));
        for (var line = 1; line < 3; line++)
            Paint(brush, area.Min, 0, TrackEnd, (line * Lane) - 2, (line * Lane) + 2, Colour.White.WithAlpha(0.85f));
        Paint(brush, area.Min, TrackEnd, TrackEnd + 5, -5, Width + 5, Colour.White);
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
            (upper[index], lower[index]) = (corner + Mirror(At(distance, outer)), corner + Mirror(At(distance, inner)));
        }
        if (TextDirection.IsRightToLeft)
        {
            upper.Reverse();
            lower.Reverse();
        }
        brush.Band(upper, lower, colour, colour);

        static Vector2 Mirror(Vector2 point) => TextDirection.IsRightToLeft ? point with { X = 1920 - point.X } : point;
    }

    // Relative to the lower left corner of the scene.
    private static Vector2 At(float distance, float across)
    {
        var (straight, turn) = (Right - Bend - Left, MathF.PI / 2 * (Bend - (Width / 2)));
        if (distance <= straight)
            return new(Left + distance, Bottom + across);
        if (distance >= straight + turn)
            return new(Right - across, Bottom + Bend + distance - straight - turn);
        var (sin, cos) = MathF.SinCos((distance - straight) / turn * MathF.PI / 2);
        return new Vector2(Right - Bend, Bottom + Bend) + (new Vector2(sin, -cos) * (Bend - across));
    }
}
