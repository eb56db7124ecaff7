/*
 * Draws the properties and needs of a town, mostly by combining small shared drawings: Person for
 * figures, Face for moods and Forbidden for things that are lacking. The shared parts paint
 * straight onto the same canvas, so the order of calls decides what covers what. Hammer changes
 * the canvas transform and leaves it changed, so a caller that draws more must save and restore
 * around it.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons for the properties and needs of a town.</summary>
public static partial class Icons
{
    public static void Heart(SKCanvas c)
    {
        c.DrawRelief(
            Path("M50 92 C18 68 5 50 5 32 C5 16 17 7 29 7 C39 7 46 12 50 20 C54 12 61 7 71 7 C83 7 95 16 95 32 C95 50 82 68 50 92 Z"),
            Tint.Of(0xFF4468), 20, 0.9f);
        // Passing the same colour twice makes each figure a plain silhouette on the heart.
        Person(c, 38, 47, 0.44f, 0xFFF4E4, 0xFFF4E4);
        Person(c, 62, 47, 0.44f, 0xFFF4E4, 0xFFF4E4);
    }

    public static void People(SKCanvas c)
    {
        Person(c, 27, 48, 0.78f, 0xF6BE94, 0xFF9A3C);
        Person(c, 73, 48, 0.78f, 0xF6BE94, 0x58BF4A);
        // The middle figure comes last so that it stands in front of the other two.
        Person(c, 50, 55, 1.0f, 0xFFCFA6, 0x3C9CEB);
    }

    public static void Friends(SKCanvas c)
    {
        Person(c, 33, 52, 1.12f, 0xF6BE94, 0xFF9A3C);
        Person(c, 66, 56, 1.20f, 0xFFCFA6, 0x58BF4A);
    }

    public static void Invite(SKCanvas c)
    {
        Person(c, 40, 54, 1.15f, 0xFFCFA6, 0x3C9CEB);
        c.DrawRelief(Circle(76, 72, 22), Green, 6, 0.6f);
        // The plus is centred on the badge at (76, 72) and reaches 12 units each way, well within
        // the radius of 22.
        c.DrawRelief(Path("M72 60 H80 V68 H88 V76 H80 V84 H72 V76 H64 V68 H72 Z"), White, 2, 0);
    }

    public static void Smile(SKCanvas c)
    {
        Face(c, 0xFFCB2C);
        c.DrawRelief(Path("M22 56 Q50 64 78 56 Q74 82 50 82 Q26 82 22 56 Z"), Tint.Of(0x7A2A22), 3, 0);
        c.DrawRelief(Path("M33 75 Q50 64 67 75 Q60 81 50 81 Q40 81 33 75 Z"), Tint.Of(0xFF6A6A), 3, 0.2f);
    }

    public static void Calm(SKCanvas c)
    {
        Face(c, 0xFFC23A);
        c.DrawRelief(Path("M30 60 Q50 71 70 60 Q75 61 73 67 Q50 82 27 67 Q25 61 30 60 Z"), Tint.Of(0x7A2A22), 2, 0);
    }

    public static void Sadness(SKCanvas c)
    {
        Face(c, 0xFF9C3C);
        // The ends of the mouth sit at y 76 and its top at y 58, so it curves down at the corners,
        // the reverse of Calm.
        c.DrawRelief(Path("M26 76 Q30 58 50 58 Q70 58 74 76 Q74 81 68 79 Q50 66 32 79 Q26 81 26 76 Z"), Tint.Of(0x7A2A22), 2, 0);
    }

    public static void Jobs(SKCanvas c)
    {
        // The case starts at y 27 and covers the lower side of this frame, which leaves a handle.
        c.DrawRelief(Frame(33, 12, 34, 26, 8, 7), Tint.Of(0x7A4A28), 4, 0.4f);
        c.DrawRelief(Box(7, 27, 86, 60, 10), Tint.Of(0xB8733A), 8, 0.5f);
        c.DrawRelief(Path("M7 40 Q7 27 17 27 H83 Q93 27 93 40 V50 Q50 66 7 50 Z"), Tint.Of(0xD08C4C), 6, 0.5f);
        c.DrawRelief(Box(42, 48, 16, 18, 4), Tint.Of(0xFFCB3C), 4, 0.8f);
    }

    public static void Road(SKCanvas c)
    {
        c.DrawRelief(Path("M33 8 H67 L94 92 H6 Z"), Tint.Of(0xEFE4D0), 5, 0.2f);
        c.DrawRelief(Path("M37 8 H63 L84 92 H16 Z"), Tint.Of(0x737C92), 5, 0.2f);
        // The dashes grow longer and wider towards the viewer. Subtracting half the width centres
        // them: a width of 5 starts at x 47.5.
        foreach (var (y, h, w) in new[] { (13f, 13f, 5f), (36f, 17f, 7f), (65f, 21f, 9f) }) c.DrawRelief(Box(50 - w / 2, y, w, h, 2),
            Tint.Of(0xFFF3CC), 2, 0);
    }

    public static void NoRoad(SKCanvas c)
    {
        c.DrawRelief(Path("M36 12 H64 L86 88 H14 Z"), Tint.Of(0x7A8296), 6, 0.2f);
        foreach (var (y, h) in new[] { (18f, 12f), (38f, 16f), (63f, 20f) }) c.DrawRelief(Box(47, y, 6, h, 2), Tint.Of(0xFFF6DC), 2, 0);
        // The sign must come last, or the road would hide it; NoPeople and NoWorkers keep the same
        // order.
        Forbidden(c);
    }

    public static void NoPeople(SKCanvas c)
    {
        People(c);
        Forbidden(c);
    }

    public static void NoWorkers(SKCanvas c)
    {
        Person(c, 44, 56, 1.15f, 0xFFCFA6, 0x3C9CEB);
        c.DrawRelief(Path("M19 33 Q19 8 44 8 Q69 8 69 33 H74 V39 H14 V33 Z"), Tint.Of(0xFFC21A), 6, 0.7f);
        Forbidden(c);
    }

    public static void Hammer(SKCanvas c)
    {
        c.RotateDegrees(38, 50, 50);
        // Skia applies the latest transform to the points first, so the hammer is shrunk around
        // (44, 50) and then turned.
        c.Scale(0.92f, 0.92f, 44, 50);
        c.DrawRelief(Box(43, 30, 14, 68, 6), Tint.Of(0xD08C46), 6, 0.3f);
        c.DrawRelief(Path("M18 8 H70 Q88 10 92 30 Q78 24 70 34 H18 Q12 34 12 28 V14 Q12 8 18 8 Z"), Tint.Of(0xB4C4D4), 9, 0.9f);
    }

    public static void Map(SKCanvas c)
    {
        // The three panels share their edges at x 35 and 65 and slope in alternate directions,
        // which gives the folds.
        c.DrawRelief(Path("M6 24 L35 12 V80 L6 92 Z"), Tint.Of(0x8FD45A), 4, 0.3f);
        c.DrawRelief(Path("M35 12 L65 24 V92 L35 80 Z"), Tint.Of(0x58C4E8), 4, 0.3f);
        c.DrawRelief(Path("M65 24 L94 12 V80 L65 92 Z"), Tint.Of(0xFFDf8C), 4, 0.3f);
        // The hole is cut out rather than painted, so the map shows through the pin.
        c.DrawRelief(Without(Path("M50 72 C34 52 28 42 28 30 C28 17 38 8 50 8 C62 8 72 17 72 30 C72 42 66 52 50 72 Z"), Circle(50, 30, 8)),
            Tint.Of(0xF0453A), 8, 0.8f);
    }
}
