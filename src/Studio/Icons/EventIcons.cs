using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons for events and islands.</summary>
public static partial class Icons
{
    public static void Shell(SKCanvas c)
    {
        var (pink, pale) = (Tint.Of(0xFF9C86), Tint.Of(0xFFD2BE));
        c.DrawRelief(Path("M34 78 H66 L74 96 Q50 100 26 96 Z"), pink, 6, 0.5f);
        c.DrawRelief(
            Path("M50 84 L24 78 Q4 60 5 40 Q12 30 20 34 Q22 16 36 18 Q42 4 50 8 Q58 4 64 18 Q78 16 80 34 Q88 30 95 40 Q96 60 76 78 Z"), pink, 12, 0.6f);
        foreach (var (x, y) in new[] { (20f, 40f), (35f, 24f), (50f, 16f), (65f, 24f), (80f, 40f) })
            c.DrawRelief(Path(FormattableString.Invariant($"M{x - 3.5f} {y} Q{x} {y - 4} {x + 3.5f} {y} L51.5 80 H48.5 Z")), pale, 2, 0.2f);
    }

    public static void Stopwatch(SKCanvas c)
    {
        c.DrawRelief(Box(41, 2, 18, 16, 5), Steel, 5, 0.9f);
        c.Save();
        c.RotateDegrees(42, 50, 56);
        c.DrawRelief(Box(43, 4, 14, 14, 4), Red, 5, 0.6f);
        c.Restore();
        c.DrawRelief(Circle(50, 57, 40), Red, 10, 0.7f);
        c.DrawRelief(Circle(50, 57, 29), Paper, 4, 0.2f);
        c.DrawRelief(Path("M46 34 Q50 30 54 34 L53 60 H47 Z"), Tint.Of(0x2A3F74), 2, 0);
    }
}
