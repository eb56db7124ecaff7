using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>The backgrounds of all views. Those in popups are light, those over the island are dark and transparent.</summary>
public static class Surfaces
{
    public const float Corner = 18, CardCorner = 24, WindowCorner = 40;

    /// <summary>A recessed row in a popup.</summary>
    public static readonly SurfaceStyle Field = (in brush, area) => PaintField(brush, area, Corner);

    /// <summary>A recessed box in a popup.</summary>
    public static readonly SurfaceStyle Well = (in brush, area) => PaintField(brush, area, CardCorner);

    /// <summary>A row with something to collect.</summary>
    public static readonly SurfaceStyle Ready = Lit(CardCorner, 0x7DBB3A, 0xF4FBCF, 0xD9F0A0);

    /// <summary>The player's own row in a list.</summary>
    public static readonly SurfaceStyle Own = Lit(Corner, 0xE79A14, 0xFFF0B0, 0xFFD866);

    /// <summary>A row that belongs to an event.</summary>
    public static readonly SurfaceStyle Event = (in brush, area) =>
    {
        var tone = Palette.Of(Tone.Purple);
        brush.Fill(area, CardCorner, tone.Deep(0.4f));
        brush.Fill(area.Grow(-3), CardCorner - 3, tone.Light(0.25f), tone);
    };

    public static readonly SurfaceStyle Window = Sheet(WindowCorner, 12);

    public static readonly SurfaceStyle Chip = (in brush, area) =>
    {
        var radius = area.Height / 2;
        brush.Fill(area, radius, Colour.Hex(0x1B3F73, 0.16f));
        brush.Fill(area with { Y = area.Y + 1.5f, Height = area.Height - 1.5f }, radius, Colour.White.WithAlpha(0.88f));
    };

    /// <summary>What the next level adds.</summary>
    public static readonly SurfaceStyle Gain = (in brush, area) => brush.Fill(area, area.Height / 2, Colour.Hex(0xCDEBA6));

    /// <summary>What surrounding buildings add.</summary>
    public static readonly SurfaceStyle Boost = (in brush, area) => brush.Fill(area, area.Height / 2, Colour.Hex(0xFFDD7E));

    public static readonly SurfaceStyle Time = (in brush, area) =>
        brush.Fill(area, area.Height / 2, Colour.Hex(0x1D3F70), Colour.Hex(0x2D5F9C));

    public static readonly SurfaceStyle LastHour = (in brush, area) =>
        brush.Fill(area, area.Height / 2, Colour.Hex(0xC62A24), Colour.Hex(0xE8443A));

    /// <summary>The label for the remaining time at the lower edge of a button.</summary>
    public static readonly SurfaceStyle Tag = (in brush, area) => brush.Fill(area, area.Height / 2, Colour.Hex(0x14305C, 0.92f));

    public static readonly SurfaceStyle Glass = (in brush, area) => PaintGlass(brush, area, area.Height / 2);

    public static readonly SurfaceStyle Rail = (in brush, area) => PaintGlass(brush, area, area.Width / 2);

    /// <summary>The background of a progress bar.</summary>
    public static readonly SurfaceStyle Track = (in brush, area) =>
    {
        brush.Fill(area, area.Height / 2, Colour.Hex(0xB58A54));
        brush.Fill(Rect.Between(new(area.X + 1, area.Y + 1), new(area.Right - 1, area.Top - 3)), area.Height / 2, Colour.Hex(0xD9BC8C));
    };

    public static readonly SurfaceStyle SliderTrack = (in brush, area) => Track(brush, area with { Y = area.Centre.Y - 9, Height = 18 });

    public static readonly SurfaceStyle SliderFilling = (in brush, area) =>
    {
        var tone = Palette.Of(Tone.Blue);
        brush.Fill(Rect.Between(new(area.X - 22, area.Centre.Y - 7), new(area.Right, area.Centre.Y + 7)), 7, tone.Light(0.3f), tone);
    };

    /// <summary>The background of a control with several options.</summary>
    public static readonly SurfaceStyle Groove = (in brush, area) =>
    {
        brush.Fill(area, area.Height / 2, Colour.Hex(0xD9BB8A));
        brush.Fill(area with { Height = area.Height - 3 }, area.Height / 2, Colour.Hex(0xEBD3A8));
    };

    public static readonly SurfaceStyle Paper = (in brush, area) =>
    {
        brush.Fill(area, Corner, Colour.Hex(0xC79F66));
        brush.Fill(Rect.Between(new(area.X + 2, area.Y + 2), new(area.Right - 2, area.Top - 4)), Corner - 2, Colour.White);
    };

    /// <summary>An empty slot for a card.</summary>
    public static readonly SurfaceStyle Slot = (in brush, area) =>
    {
        brush.Fill(area, CardCorner, Colour.Hex(0xD9AE73, 0.28f));
        new DashedEdge(area.Grow(-3), CardCorner - 3).Paint(brush, 5, Colour.Hex(0xC99A63));
    };

    /// <summary>A light background with a white frame, as popups have.</summary>
    public static SurfaceStyle Sheet(float radius, float frame) => (in brush, area) =>
    {
        brush.Drop(area, radius, frame * 1.6f, 0.50f);
        brush.Fill(area.Grow(frame * 0.3f), radius + (frame * 0.3f), Colour.Hex(0x1F4E86));
        brush.Fill(area, radius, Colour.White, Colour.Hex(0xBFDDF3));
        var sheet = area.Grow(-frame);
        brush.Fill(sheet.Grow(frame * 0.16f), radius - (frame * 0.84f), Colour.Hex(0x8DB9DC));
        brush.Fill(sheet, radius - frame, Colour.Hex(0xFFF8E6), Colour.Hex(0xFCE9C6));
    };

    /// <summary>
    /// Returns the position for the tip of a hint, as a share of its width. It keeps a distance from the corners if there is room.
    /// </summary>
    /// <param name="x">The preferred position, from the left edge.</param>
    /// <param name="width">The width of the hint.</param>
    public static float FindTip(float x, float width)
    {
        var nearest = Math.Min(60, width / 2);
        return width > 0 ? Math.Clamp(x, nearest, width - nearest) / width : 0.5f;
    }

    /// <summary>A hint with a tip on its upper or lower edge.</summary>
    public static SurfaceStyle HintAt(float tip, bool pointsDown = false) => (in brush, area) =>
    {
        var x = area.X + (area.Width * (TextDirection.IsRightToLeft ? 1 - tip : tip));
        var (edge, way) = pointsDown ? (area.Y, -1) : (area.Top, 1);
        var (navy, paper) = (Colour.Hex(0x1F4E86), pointsDown ? Colour.Hex(0xBFDDF3) : Colour.White);
        brush.Polygon([new(x - (30 * way), edge - (2 * way)), new(x, edge + (28 * way)), new(x + (30 * way), edge - (2 * way))], navy, navy);
        Sheet(28, 6)(brush, area);
        brush.Polygon([new(x - (25 * way), edge - (5 * way)), new(x, edge + (22 * way)), new(x + (25 * way), edge - (5 * way))], paper, paper);
    };

    /// <summary>A speech balloon with its tail on the left or right side. The sides are swapped in right-to-left languages.</summary>
    public static SurfaceStyle SpeechFrom(bool isLeft) => (in brush, area) =>
    {
        const float Radius = 34;
        var (side, edge) = isLeft != TextDirection.IsRightToLeft ? (-1, area.X) : (1, area.Right);
        var navy = Colour.Hex(0x1F4E86);
        var (top, bottom) = (Colour.White, Colour.Hex(0xFFF1D4));
        brush.Drop(area, Radius, 12, 0.45f);
        var root = new Vector2(edge, area.Y + MathF.Min(74, area.Height * 0.48f));
        PaintTail(brush, root, side, 4, navy, navy);
        brush.Fill(area.Grow(4), Radius + 4, navy);
        brush.Fill(area, Radius, top, bottom);
        var (upper, lower) = (Colour.Lerp(bottom, top, 100 / area.Height), Colour.Lerp(bottom, top, 50 / area.Height));
        PaintTail(brush, root, side, 0, upper, lower);
    };

    /// <summary>A speech balloon with its tail on the lower edge.</summary>
    public static SurfaceStyle SpeechFromBelow { get; } = SpeechFromBelowAt(0.42f);

    /// <summary>A speech balloon with its tail on the lower edge.</summary>
    /// <param name="tail">The distance of the tail from the left edge, as a share of the width.</param>
    public static SurfaceStyle SpeechFromBelowAt(float tail) => (in brush, area) =>
    {
        var x = area.X + (area.Width * tail);
        var navy = Colour.Hex(0x1F4E86);
        var paper = Colour.Hex(0xFFF1D4);
        brush.Drop(area, 32, 12, 0.45f);
        brush.Polygon([new(x - 34, area.Y + 4), new(x + 34, area.Y + 4), new(x + 6, area.Y - 40)], navy, navy);
        brush.Fill(area.Grow(4), 36, navy);
        brush.Fill(area, 32, Colour.White, paper);
        brush.Polygon([new(x - 28, area.Y + 1), new(x + 28, area.Y + 1), new(x + 5, area.Y - 33)], paper, paper);
    };

    /// <summary>Paints the ring of the keyboard focus around a rectangle.</summary>
    public static void PaintRing(in ShapeBrush brush, Rect area, float radius)
    {
        brush.Outline(area.Grow(13), radius + 13, 12, Colour.Hex(0xFFC62E, 0.75f), Colour.Hex(0xFFC62E, 0.75f), blur: 5);
        brush.Outline(area.Grow(11.5f), radius + 11.5f, 9, Colour.Hex(0xFFB414), Colour.Hex(0xFFB414));
        brush.Outline(area.Grow(8.5f), radius + 8.5f, 3, Colour.White, Colour.White);
    }

    /// <summary>Paints a shadow a little below a rectangle.</summary>
    public static void Drop(this in ShapeBrush brush, Rect area, Corners corners, float depth, float alpha) =>
        brush.Shadow(area with { Y = area.Y - (depth * 0.8f) }, corners, depth * 0.6f, Colour.Hex(0x0C1638, alpha));

    private static void PaintTail(in ShapeBrush brush, Vector2 root, int side, float rim, Colour top, Colour bottom)
    {
        const int Points = 9;
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var way = (side > 0 ? index : Points - 1 - index) / (Points - 1f);
            upper[index] = root + Bend(new(-20, 40 + rim), new(10, 6 + rim), new(46 + (rim * 1.6f), -14 + (rim / 2)), way);
            lower[index] = root + Bend(new(-20, -22 - rim), new(8, -30 - rim), new(46 + (rim * 1.6f), -14 - (rim / 2)), way);
        }
        brush.Band(upper, lower, top, bottom);

        Vector2 Bend(Vector2 from, Vector2 over, Vector2 to, float way)
        {
            var point = Vector2.Lerp(Vector2.Lerp(from, over, way), Vector2.Lerp(over, to, way), way);
            return point with { X = point.X * side };
        }
    }

    private static void PaintField(in ShapeBrush brush, Rect area, float radius)
    {
        brush.Fill(area, radius, Colour.Hex(0xE3C795));
        brush.Fill(area with { Height = area.Height - 2.5f }, radius, Colour.Hex(0xFFFDF6));
        var inner = Rect.Between(new(area.X + 1.5f, area.Y + 1.5f), new(area.Right - 1.5f, area.Top - 3));
        brush.Fill(inner, radius - 1.5f, Colour.Hex(0xF8E7C3), Colour.Hex(0xFDF1D8));
    }

    private static void PaintGlass(in ShapeBrush brush, Rect area, float radius)
    {
        brush.Drop(area, radius, 5, 0.32f);
        brush.Fill(area.Grow(2.5f), radius + 2.5f, Colour.White.WithAlpha(0.92f));
        brush.Fill(area, radius, Colour.Hex(0x16365F), Colour.Hex(0x2C62A0));
    }

    private static SurfaceStyle Lit(float radius, uint rim, uint top, uint bottom) => (in brush, area) =>
    {
        brush.Fill(area, radius, Colour.Hex(rim));
        brush.Fill(area.Grow(-3), radius - 3, Colour.Hex(top), Colour.Hex(bottom));
    };
}
