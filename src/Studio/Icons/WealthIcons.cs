/*
 * Paints icons about money and rewards on a Skia canvas, in a square of 100 units with its middle
 * at (50, 50); the caller sets scale and position. Each method lays shapes from back to front with
 * DrawRelief, so the order of the calls decides what covers what. Key, Ticket and Shovel turn the
 * canvas and leave it turned, so a caller that goes on drawing has to save and restore it around
 * them.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons for currencies, experience and rewards.</summary>
public static partial class Icons
{
    public static void Star(SKCanvas c) =>
        c.DrawRelief(StarPath(50, 52, 45, 0.54f), Tint.Of(0xFFC21A), 15, 0.9f);

    /// <summary>
    /// Uses the same outline as Star, so one can take the other's place without a shift.
    /// </summary>
    public static void EmptyStar(SKCanvas c) =>
        c.DrawRelief(StarPath(50, 52, 45, 0.54f), Tint.Of(0xB7A98E), 12, 0.2f);

    public static void Cash(SKCanvas c)
    {
        // The notes are painted from the back to the front one, each lighter than the one before.
        foreach (var (angle, y, colour) in new[] { (-16f, -9f, 0x3E9E3Au), (-5f, 0f, 0x4FB443u), (7f, 8f, 0x66CC4Cu) })
        {
            c.Save();
            c.RotateDegrees(angle, 50, 50);
            // As the canvas is already turned, the shift follows the note's own axis: -9 at -16
            // degrees moves it by about (-2.5, -8.7).
            c.Translate(0, y);
            c.DrawRelief(Box(7, 27, 86, 46, 6), Tint.Of(colour), 4, 0.25f);
            // The frame is inset 6 from the note on all sides: 7 + 6 = 13 and 86 - 12 = 74.
            c.DrawRelief(Frame(13, 33, 74, 34, 4, 2.6f), Tint.Of(0xC9F2A4), 2, 0);
            c.DrawRelief(Circle(50, 50, 12.5f), Tint.Of(0xD9F7B4), 4, 0.2f);
            Letter(c, "$", 50, 50, 20, 0x2E8A38);
            c.Restore();
        }
    }

    public static void Coin(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 43), Tint.Of(0xFFB614), 9, 0.8f);
        c.DrawRelief(Circle(50, 50, 32), Tint.Of(0xFFD24A), 4, 0.4f);
        Letter(c, "$", 50, 50, 50, 0xD98208);
    }

    public static void Token(SKCanvas c)
    {
        c.DrawRelief(Gear(50, 50, 45, 40, 16), Tint.Of(0xA86BE8), 8, 0.7f);
        c.DrawRelief(Circle(50, 50, 30), Tint.Of(0xD3A6FF), 5, 0.4f);
        c.DrawRelief(StarPath(50, 51, 21, 0.52f), Tint.Of(0xFFF2C4), 6, 0.4f);
    }

    public static void Key(SKCanvas c, uint metal)
    {
        // The coordinates below describe an upright key; the turn lays it aslant.
        c.RotateDegrees(-42, 50, 50);
        var colour = Tint.Of(metal);
        c.DrawRelief(Path("M43 38 H57 V93 Q50 98 43 93 Z"), colour, 7, 0.9f);
        // The bits begin at x 55, inside the shank that ends at 57, so no seam opens.
        c.DrawRelief(Path("M55 66 H74 V76 H68 V72 H62 V76 H55 Z M55 81 H72 V92 H65 V88 H55 Z"), colour, 4, 0.8f);
        // The hole is cut out of the shape, so the background shows through. It ends at y 33.5,
        // above the shank's top at 38, and so stays open.
        c.DrawRelief(Without(Path("M50 1 C64 1 76 12 76 26 C76 40 64 49 50 49 C36 49 24 40 24 26 C24 12 36 1 50 1 Z"),
            Circle(50, 23, 10.5f)), colour, 8, 0.9f);
        // The collar hides the place where the bow ends on the shank, at y 49.
        c.DrawRelief(Box(38, 47, 24, 8, 4), colour, 4, 0.9f);
    }

    public static void Ticket(SKCanvas c)
    {
        c.RotateDegrees(-18, 50, 50);
        c.Scale(0.95f, 0.95f, 50, 50);
        // The circles are centred on the ticket's ends, x 5 and 95, and on its middle height, 27 +
        // 24 = 51, so each bites out a half circle 8 deep.
        var paper = Without(Without(Box(5, 27, 90, 48, 7), Circle(5, 51, 8)), Circle(95, 51, 8));
        c.DrawRelief(paper, Tint.Of(0xFF7A3C), 5, 0.4f);
        c.DrawRelief(Frame(16, 34, 50, 34, 4, 2.4f), Tint.Of(0xFFE3B0), 2, 0);
        c.DrawRelief(StarPath(41, 52, 13, 0.52f), Tint.Of(0xFFE89A), 4, 0.4f);
        // Dots at y 36, 46, 56 and 66 mark the tear line, evenly around the middle at 51.
        for (var i = 0; i < 4; i++) c.DrawRelief(Circle(75, 36 + i * 10, 2.4f), Tint.Of(0xFFE3B0), 1, 0);
    }

    public static void Shovel(SKCanvas c)
    {
        c.RotateDegrees(40, 50, 50);
        c.Scale(0.95f, 0.95f, 50, 50);
        c.DrawRelief(Box(45, 14, 10, 52, 4), Tint.Of(0xC98543), 5, 0.3f);
        c.DrawRelief(Without(Path("M32 2 H68 Q72 2 71 7 L66 20 Q64 24 58 24 H42 Q36 24 34 20 L29 7 Q28 2 32 2 Z"), Box(40, 9, 20, 7, 3)),
            Tint.Of(0xF0503C), 5, 0.6f);
        c.DrawRelief(Path("M29 56 Q50 50 71 56 L70 76 Q66 92 50 100 Q34 92 30 76 Z"), Tint.Of(0xB9CAD8), 10, 0.8f);
        // The socket comes last and is 1 wider than the shaft on either side, so the shaft seems
        // to enter it.
        c.DrawRelief(Box(44, 54, 12, 20, 5), Tint.Of(0x94A8BC), 4, 0.5f);
    }

    public static void Profit(SKCanvas c)
    {
        // Coins of a pile go from the lowest up, 12 apart, so that each covers part of the one
        // beneath.
        foreach (var (x, y) in new[] { (32f, 82f), (32f, 70f), (32f, 58f), (68f, 82f) })
        {
            c.DrawRelief(Box(x - 25, y - 8, 50, 17, 8), Tint.Of(0xF5A416), 4, 0.6f);
            c.DrawRelief(Ellipse(x, y - 4, 23, 6), Tint.Of(0xFFD652), 3, 0.4f);
        }
        c.DrawRelief(Path("M68 4 L93 32 H79 V62 H57 V32 H43 Z"), Tint.Of(0x5CC93C), 7, 0.6f);
    }

    public static void Cup(SKCanvas c)
    {
        // Both handles are one frame; the bowl painted over its middle leaves only the ends in
        // sight.
        c.DrawRelief(Frame(8, 16, 84, 36, 17, 8), Tint.Of(0xF0A010), 4, 0.7f);
        c.DrawRelief(Path("M24 8 H76 Q76 56 56 62 V74 H44 V62 Q24 56 24 8 Z"), Tint.Of(0xFFC628), 12, 0.9f);
        c.DrawRelief(Box(29, 74, 42, 17, 5), Tint.Of(0x9A5A34), 5, 0.4f);
        c.DrawRelief(StarPath(50, 32, 14, 0.52f), Tint.Of(0xFFF2B4), 4, 0.3f);
    }

    public static void Medal(SKCanvas c, uint metal)
    {
        c.DrawRelief(Path("M20 3 H44 L62 44 L42 54 Z"), Blue, 4, 0.3f);
        c.DrawRelief(Path("M80 3 H56 L38 44 L58 54 Z"), Red, 4, 0.3f);
        // The disc is painted after the ribbons to hide their lower ends, which reach y 54 while
        // it begins at 35.
        c.DrawRelief(Circle(50, 66, 31), Tint.Of(metal), 8, 0.9f);
        c.DrawRelief(StarPath(50, 67, 18, 0.54f), Tint.Light(Tint.Of(metal), 0.6f), 5, 0.5f);
    }

    public static void Crown(SKCanvas c)
    {
        c.DrawRelief(Path("M8 30 Q10 24 16 28 L33 44 L46 16 Q50 10 54 16 L67 44 L84 28 Q90 24 92 30 L83 78 H17 Z"), Gold, 9, 0.9f);
        // The band starts at y 74 and covers the crown's lower edge at 78.
        c.DrawRelief(Box(15, 74, 70, 17, 6), Tint.Of(0xF29A14), 5, 0.8f);
        foreach (var (x, y, colour) in new[] { (50f, 58f, Red), (30f, 62f, Blue), (70f, 62f, Blue) }) c.DrawRelief(Circle(x, y, 7), colour,
            5, 0.9f);
    }
}
