/*
 * Draws objects that stand for features, layering plain shapes from back to front so that later
 * parts hide the joints of earlier ones. Hours differs from the rest: it takes a number and fills
 * only a corner, so it can go over another drawing. News and Pencil turn the canvas without
 * restoring it, so a caller that draws more must save and restore around them.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons of objects that stand for a feature of the game.</summary>
public static partial class Icons
{
    public static void Clock(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 45), Blue, 10, 0.7f);
        c.DrawRelief(Circle(50, 50, 33), Paper, 4, 0.2f);
        // Both hands are one outline that bends near the centre: one points straight up, the other
        // to the lower right.
        c.DrawRelief(Path("M46 26 Q50 23 54 26 V47 L68 58 Q70 63 65 65 L48 55 Q46 53 46 50 Z"), Tint.Of(0x2A3F74), 2, 0);
    }

    /// <summary>A badge in the upper right corner, with a number of hours.</summary>
    public static void Hours(SKCanvas c, int hours)
    {
        // The circle touches the top and right edges exactly, since 23 minus 23 is 0 and 77 plus
        // 23 is 100. The number is written as given, with no limit on its digits.
        c.DrawRelief(Circle(77, 23, 23), Blue, 5, 0.7f);
        c.Label($"{hours}", 77, 33, 28, SKColors.White);
    }

    public static void Calendar(SKCanvas c)
    {
        c.DrawRelief(Box(8, 14, 84, 80, 12), Paper, 7, 0.2f);
        // The band repeats the left, right and top edges of the page and its corner size of 12, so
        // the two must be changed together.
        c.DrawRelief(Path("M8 40 V26 Q8 14 20 14 H80 Q92 14 92 26 V40 Z"), Red, 6, 0.6f);
        foreach (var x in new[] { 28f, 72f }) c.DrawRelief(Box(x - 5, 4, 10, 22, 5), Steel, 4, 0.9f);
        c.DrawRelief(StarPath(50, 66, 21, 0.54f), Gold, 7, 0.7f);
    }

    public static void Quests(SKCanvas c)
    {
        c.DrawRelief(Box(12, 12, 76, 84, 10), Tint.Of(0xC17E42), 7, 0.4f);
        c.DrawRelief(Box(21, 23, 58, 66, 5), Paper, 3, 0.1f);
        c.DrawRelief(Box(34, 4, 32, 18, 7), Steel, 5, 0.9f);
        foreach (var y in new[] { 37f, 55f, 73f })
        {
            // The box and the line beside it are both centred half a unit below y: 11 high from y
            // - 5, and 7 high from y - 3.
            c.DrawRelief(Box(28, y - 5, 11, 11, 3), Green, 3, 0.3f);
            c.DrawRelief(Box(45, y - 3, 27, 7, 3), Line, 2, 0);
        }
    }

    public static void Mail(SKCanvas c)
    {
        c.DrawRelief(Box(6, 20, 88, 62, 9), Tint.Of(0xFFF3DC), 6, 0.3f);
        c.DrawRelief(Path("M8 27 Q8 20 16 20 H84 Q92 20 92 27 L56 57 Q50 62 44 57 Z"), Tint.Of(0xFFE0AE), 6, 0.3f);
        // The seal goes on last, because it covers the point of the flap near y 60.
        c.DrawRelief(Circle(50, 55, 11), Tint.Of(0xEE4638), 5, 0.6f);
    }

    public static void News(SKCanvas c)
    {
        c.RotateDegrees(-14, 50, 50);
        // The grip is drawn first so that its top, at y 58, disappears behind the body, which
        // reaches y 62.
        c.DrawRelief(Path("M26 58 H42 L48 88 Q48 94 42 94 H36 Q31 94 30 89 Z"), Tint.Of(0xB9C6D6), 4, 0.5f);
        c.DrawRelief(Path("M40 30 Q66 28 84 8 Q90 4 90 12 V80 Q90 88 84 84 Q66 64 40 62 Z"), Red, 9, 0.6f);
        c.DrawRelief(Path("M14 30 H42 V62 H14 Q5 62 5 53 V39 Q5 30 14 30 Z"), White, 7, 0.3f);
    }

    public static void Bell(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 86, 12), Tint.Of(0xD98208), 6, 0.6f);
        c.DrawRelief(Circle(50, 12, 9), Gold, 4, 0.6f);
        // The body comes after the clapper and the knob, so only their outer parts show below and
        // above it.
        c.DrawRelief(Path("M50 10 C70 10 78 26 78 44 C78 62 84 68 90 74 Q94 82 86 83 H14 Q6 82 10 74 C16 68 22 62 22 44 C22 26 30 10 50 10 Z"), Gold, 12, 0.8f);
    }

    public static void Support(SKCanvas c)
    {
        c.DrawRelief(Path("M20 10 H80 Q94 10 94 24 V58 Q94 72 80 72 H56 L34 92 Q30 94 30 89 V72 H20 Q6 72 6 58 V24 Q6 10 20 10 Z"), Paper,
            8, 0.2f);
        // The sign is placed at y 41, midway between the top (10) and bottom (72) of the bubble
        // without its tail.
        Letter(c, "?", 50, 41, 54, 0x2FA0EE);
    }

    public static void Globe(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 45), Blue, 15, 0.8f);
        c.DrawRelief(Path("M22 24 Q36 12 50 16 Q54 26 44 32 Q48 42 36 46 Q34 58 24 54 Q14 50 14 40 Q16 30 22 24 Z"), Tint.Of(0x7AD04A), 5,
            0.3f);
        c.DrawRelief(Path("M58 44 Q74 36 86 46 Q88 62 76 74 Q68 84 60 78 Q62 66 54 60 Q50 50 58 44 Z"), Tint.Of(0x7AD04A), 5, 0.3f);
    }

    public static void Music(SKCanvas c)
    {
        c.DrawRelief(Path("M34 16 Q34 11 39 10 L84 3 Q90 2 90 8 V72 H78 V28 L46 33 V82 H34 Z"), Violet, 5, 0.6f);
        c.DrawRelief(Ellipse(29, 82, 19, 14), Violet, 8, 0.7f);
        c.DrawRelief(Ellipse(73, 73, 19, 14), Violet, 8, 0.7f);
    }

    public static void Sound(SKCanvas c)
    {
        c.DrawRelief(Path("M6 36 Q6 32 10 32 H26 L49 12 Q54 9 54 15 V85 Q54 91 49 88 L26 68 H10 Q6 68 6 64 Z"), Blue, 8, 0.6f);
        // Each wave is a ring around (52, 50), from radius r to r + w. The cutting path removes
        // the left half and everything steeper than about 51 degrees above or below the
        // horizontal, which leaves an arc facing right.
        foreach (var (r, w) in new[] { (22f, 9f), (40f, 9f) })
            c.DrawRelief(Without(Without(Circle(52, 50, r + w), Circle(52, 50, r)),
                Path("M0 0 H52 L52 50 L100 -10 L100 -20 H0 Z M52 50 L100 110 H0 V0 H52 Z")), Tint.Of(0x7CCBF8), 4, 0.4f);
    }

    /// <summary>Draws a postcard with a play button, because the videos of the game are animated postcards.</summary>
    public static void Video(SKCanvas c)
    {
        c.DrawRelief(Box(3, 14, 94, 72, 9), Paper, 6, 0.4f);
        c.DrawRelief(Box(10, 21, 80, 58, 4), Tint.Of(0x8CDCFA), 3, 0.2f);
        c.DrawRelief(Circle(76, 34, 8), Gold, 4, 0.4f);
        // The lower corners follow the picture frame, whose corner size is 4, so the sea stays
        // inside it.
        c.DrawRelief(Path("M10 58 Q30 50 50 58 T90 58 V75 Q90 79 86 79 H14 Q10 79 10 75 Z"), Blue, 4, 0.4f);
        c.DrawRelief(Path("M38 33 Q38 26 44 29 L70 46 Q75 50 70 54 L44 71 Q38 74 38 67 Z"), White, 6, 0.3f);
    }

    public static void Camera(SKCanvas c)
    {
        c.DrawRelief(Path("M33 26 L39 14 Q41 11 45 11 H57 Q61 11 63 14 L69 26 Z"), Tint.Of(0xDDE6F0), 4, 0.7f);
        c.DrawRelief(Box(5, 24, 90, 62, 13), Steel, 8, 0.7f);
        c.DrawRelief(Circle(50, 55, 25), Tint.Of(0x44588A), 6, 0.5f);
        c.DrawRelief(Circle(50, 55, 17), Tint.Of(0x62C4F4), 9, 1f);
        c.DrawRelief(Circle(81, 37, 5), Red, 3, 0.5f);
    }

    public static void Device(SKCanvas c)
    {
        c.DrawRelief(Box(24, 3, 52, 94, 11), Tint.Of(0x465A88), 7, 0.6f);
        c.DrawRelief(Box(31, 15, 38, 66, 3), Tint.Of(0x8CDCFA), 4, 0.5f);
        c.DrawRelief(Circle(50, 89, 4), Paper, 2, 0);
    }

    public static void Pencil(SKCanvas c)
    {
        c.RotateDegrees(42, 50, 50);
        c.DrawRelief(Path("M37 74 L50 100 L63 74 Z"), Tint.Of(0xFFE0B4), 4, 0.2f);
        // The lead lies on the slopes of the wooden cone: at y 90 the cone is just as wide, from x
        // 45 to 55.
        c.DrawRelief(Path("M45 90 L50 100 L55 90 Z"), Tint.Of(0x3A3F60), 2, 0.2f);
        // From here each piece overlaps the one before by 2 or 3 units, so the order closes the
        // seams between wood, barrel, band and eraser.
        c.DrawRelief(Box(37, 18, 26, 58, 2), Gold, 7, 0.5f);
        c.DrawRelief(Box(37, 10, 26, 11, 1), Steel, 4, 0.8f);
        c.DrawRelief(Box(37, -3, 26, 15, 6), Tint.Of(0xF2788C), 5, 0.4f);
    }

    public static void Bin(SKCanvas c)
    {
        c.DrawRelief(Path("M19 32 H81 L75 88 Q74 95 67 95 H33 Q26 95 25 88 Z"), Steel, 8, 0.6f);
        foreach (var x in new[] { 38f, 50f, 62f }) c.DrawRelief(Box(x - 3, 44, 6, 38, 3), Tint.Of(0x7F90A8), 2, 0);
        // The lid, drawn next, hides the lower side of the handle frame.
        c.DrawRelief(Frame(36, 5, 28, 22, 8, 7), Steel, 4, 0.7f);
        c.DrawRelief(Box(11, 17, 78, 15, 7), Tint.Of(0xDDE6F0), 5, 0.8f);
    }

    public static void Wheel(SKCanvas c)
    {
        // The loop below reads one colour for each of its 8 slices, so the count, the divisor and
        // this list must stay equal.
        uint[] colours = [0xF0483A, 0xFFC026, 0x35A2EE, 0x58C034, 0x9A66EA, 0xFF8A2C, 0x2CC0B4, 0xF06AA8];
        c.DrawRelief(Circle(50, 54, 45), Gold, 9, 0.8f);
        for (var i = 0; i < 8; i++)
        {
            float a = i * MathF.Tau / 8, b = (i + 1) * MathF.Tau / 8;
            // Invariant formatting is needed because path data requires a decimal point, whatever
            // the culture. Slice 0 runs from (86, 54) to about (75.5, 79.5), clockwise because y
            // points down. Radius 36 leaves 9 units of the gold disc as a rim.
            using var slice =
                Path(
                    FormattableString.Invariant(
                        $"M50 54 L{50 + MathF.Cos(a) * 36} {54 + MathF.Sin(a) * 36} A36 36 0 0 1 {50 + MathF.Cos(b) * 36} {54 + MathF.Sin(b) * 36} Z"));
            c.DrawRelief(slice, Tint.Of(colours[i]), 2, 0.1f);
        }
        c.DrawRelief(Circle(50, 54, 12), Gold, 7, 0.9f);
        c.DrawRelief(Path("M36 2 H64 Q68 3 66 8 L54 27 Q50 31 46 27 L34 8 Q32 3 36 2 Z"), Red, 5, 0.7f);
    }

    /// <summary>
    /// The inner call picks the Gear overload that takes numbers and returns a shape, so this is
    /// not recursion.
    /// </summary>
    public static void Gear(SKCanvas c) =>
        c.DrawRelief(Without(Gear(50, 50, 46, 35, 8), Circle(50, 50, 15)), Tint.Of(0xDDE6F0), 9, 0.7f);
}
