/*
 * Draws signs for buttons and states by stacking filled shapes on the canvas that the caller
 * passes in. Coordinates are laid out for a square of about 100 by 100 units whose y axis points
 * down. Later shapes cover earlier ones, so the order of the DrawRelief calls within a method
 * matters. The methods keep no state, but Cross and Glass turn the canvas and leave it turned, so
 * a caller that goes on drawing must save and restore it around them.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons for buttons and states.</summary>
public static partial class Icons
{
    public static void Lock(SKCanvas c)
    {
        // The shackle stops at y 50 and the body starts at y 42, so the body must come second to
        // hide the ends.
        c.DrawRelief(Without(Path("M22 50 V34 C22 14 34 4 50 4 C66 4 78 14 78 34 V50 Z"),
            Path("M36 50 V34 C36 23 42 18 50 18 C58 18 64 23 64 34 V50 Z")), Steel, 6, 0.9f);
        c.DrawRelief(Box(13, 42, 74, 54, 13), Gold, 10, 0.7f);
        c.DrawRelief(Path("M50 57 C57 57 60 62 60 66 C60 70 58 72 56 74 L59 86 H41 L44 74 C42 72 40 70 40 66 C40 62 43 57 50 57 Z"),
            Tint.Of(0x8A4A14), 2, 0);
    }

    public static void Check(SKCanvas c) =>
        c.DrawRelief(Path("M8 55 L21 41 Q24 38 27 41 L41 55 L75 20 Q78 17 81 20 L93 32 Q96 35 93 38 L45 86 Q41 90 37 86 L8 61 Q5 58 8 55 Z"), White, 6, 0.2f);

    public static void Done(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 45), Green, 13, 0.7f);
        c.DrawRelief(Path("M24 53 L33 44 L44 55 L68 31 L77 40 L44 73 Z"), White, 3, 0.1f);
    }

    public static void Cross(SKCanvas c)
    {
        // The turn acts only on later calls, so it has to precede the drawing; it tips an upright
        // plus shape into a cross.
        c.RotateDegrees(45, 50, 50);
        c.DrawRelief(Path("M41 10 Q50 6 59 10 V41 H90 Q94 50 90 59 H59 V90 Q50 94 41 90 V59 H10 Q6 50 10 41 H41 Z"), Tint.Of(0xFFFFFF), 6,
            0.2f);
    }

    public static void Plus(SKCanvas c) =>
        c.DrawRelief(Path("M39 10 Q50 6 61 10 V39 H90 Q94 50 90 61 H61 V90 Q50 94 39 90 V61 H10 Q6 50 10 39 H39 Z"), Tint.Of(0xFFFFFF), 6,
            0.2f);

    public static void Up(SKCanvas c) =>
        c.DrawRelief(Path("M46 8 Q50 4 54 8 L91 46 Q94 52 88 52 H68 V90 Q68 95 63 95 H37 Q32 95 32 90 V52 H12 Q6 52 9 46 Z"),
            Tint.Of(0x66CC3C), 9, 0.7f);

    public static void Arrow(SKCanvas c) =>
        c.DrawRelief(Path("M33 14 Q37 8 43 13 L77 45 Q82 50 77 55 L43 87 Q37 92 33 86 L28 80 Q25 75 29 71 L51 50 L29 29 Q25 25 28 20 Z"),
            White, 6, 0.2f);

    public static void Move(SKCanvas c)
    {
        // The outline has only straight edges, so Rounded softens its corners. The local keeps the
        // path alive through the draw and disposes it afterwards.
        using var arrow = Path("M50 3 L70 25 H57 V43 H75 V30 L97 50 L75 70 V57 H57 V75 H70 L50 97 L30 75 H43 V57 H25 V70 L3 50 L25 30 V43 H43 V25 H30 Z");
        c.DrawRelief(Rounded(arrow, 4), White, 6, 0.2f);
    }

    public static void Play(SKCanvas c) =>
        c.DrawRelief(Path("M20 14 Q20 4 30 8 L88 43 Q96 50 88 57 L30 92 Q20 96 20 86 Z"), White, 8, 0.2f);

    public static void Refresh(SKCanvas c)
    {
        // The ring is 15 units wide (41 minus 26). The wedge starts at its centre and reaches
        // beyond radius 41, so it removes the whole ring from straight up to about 18 degrees
        // above the right-hand side.
        c.DrawRelief(Without(Without(Circle(50, 52, 41), Circle(50, 52, 26)), Path("M50 52 L104 34 L96 -8 L50 2 Z")), White, 5, 0.2f);
        // The head covers the cut end at x 50, and its tip at x 78 makes the arrow run clockwise.
        c.DrawRelief(Path("M46 -4 L78 16 L48 38 Z"), White, 4, 0.2f);
    }

    public static void Info(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 20, 13), White, 5, 0.2f);
        c.DrawRelief(Path("M34 42 H61 V82 H70 V95 H32 V82 H41 V55 H34 Z"), White, 5, 0.2f);
    }

    public static void Question(SKCanvas c) =>
        Letter(c, "?", 50, 50, 118, 0xFFFFFF);

    public static void Exclamation(SKCanvas c)
    {
        c.DrawRelief(Path("M33 12 Q50 -4 67 12 L58 64 Q50 70 42 64 Z"), Tint.Of(0xFF8A2A), 9, 0.8f);
        c.DrawRelief(Circle(50, 85, 13), Tint.Of(0xFF8A2A), 8, 0.8f);
    }

    public static void Warning(SKCanvas c)
    {
        c.DrawRelief(Path("M43 9 Q50 0 57 9 L94 79 Q98 92 85 92 H15 Q2 92 6 79 Z"), Red, 11, 0.7f);
        c.DrawRelief(Path("M43 30 Q50 25 57 30 L54 62 H46 Z"), White, 3, 0);
        c.DrawRelief(Circle(50, 74, 7), White, 3, 0);
    }

    public static void Bolt(SKCanvas c) =>
        c.DrawRelief(Path("M58 4 Q64 2 62 9 L54 38 H80 Q88 38 83 45 L43 96 Q37 100 39 92 L46 58 H21 Q13 58 18 51 Z"), Gold, 8, 0.8f);

    public static void Glass(SKCanvas c)
    {
        c.RotateDegrees(-42, 50, 50);
        // The handle starts at y 62, while the rim reaches down to y 70, so it is drawn first to
        // let the lens and rim cover the joint.
        c.DrawRelief(Box(42, 62, 16, 40, 7), Tint.Of(0xC77A3C), 6, 0.4f);
        c.DrawRelief(Circle(50, 34, 33), Tint.Of(0xA8E2FA), 10, 0.9f);
        // The rim spans radius 25 to 36 and so hides the edge of the lens at 33.
        c.DrawRelief(Without(Circle(50, 34, 36), Circle(50, 34, 25)), Steel, 6, 0.9f);
    }

    /// <summary>Draws the ground of a town: a crossing, and marks where buildings can stand.</summary>
    public static void Ground(SKCanvas c)
    {
        c.DrawRelief(Path("M50 12 L100 50 L50 88 L0 50 Z"), Tint.Of(0x6CC24A), 7, 0.5f);
        // Both roads end on the edges of the diamond, so a change to its shape means moving these
        // points too.
        c.DrawRelief(Path("M20 35 L30 27 L80 65 L70 73 Z"), Tint.Of(0xE9EEF5), 3, 0.3f);
        c.DrawRelief(Path("M70 27 L80 35 L30 73 L20 65 Z"), Tint.Of(0xE9EEF5), 3, 0.3f);
        // Each pair is the centre of a mark 18 wide and 14 high: (50, 27) gives corners at y 20
        // and 34 and at x 41 and 59.
        foreach (var (x, y) in new[] { (50, 27), (50, 73), (17, 50), (83, 50) })
            c.DrawRelief(Path($"M{x} {y - 7} L{x + 9} {y} L{x} {y + 7} L{x - 9} {y} Z"), Tint.Of(0xF08A3C), 3, 0.4f);
    }

    public static void Filter(SKCanvas c) =>
        c.DrawRelief(Path("M10 10 H90 Q96 12 92 18 L62 52 V82 L44 94 Q38 96 38 90 V52 L8 18 Q4 12 10 10 Z"), White, 7, 0.2f);

    public static void Sort(SKCanvas c)
    {
        // The bars share their left edge at x 8 and shrink by 24 units per row, from 84 to 36.
        foreach (var (y, w) in new[] { (20f, 84f), (46f, 60f), (72f, 36f) }) c.DrawRelief(Box(8, y - 3, w, 15, 7), White, 5, 0.2f);
    }

    public static void List(SKCanvas c)
    {
        foreach (var y in new[] { 20f, 50f, 80f })
        {
            c.DrawRelief(Circle(15, y, 9), White, 4, 0.2f);
            c.DrawRelief(Box(32, y - 8, 62, 16, 7), White, 5, 0.2f);
        }
    }
}
