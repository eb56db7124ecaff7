using SkiaSharp;

namespace Harborside.Studio;

public static partial class Icons
{
    /// <summary>Draws the mail ship from the side, heading to the right.</summary>
    public static void MailShip(SKCanvas c)
    {
        c.DrawRelief(Box(43, 6, 20, 36, 3), Red, 7, 0.7f);
        c.DrawRelief(Box(41, 4, 24, 10, 4), Tint.Of(0x39405C), 4, 0.5f);
        c.DrawRelief(Box(20, 36, 56, 15, 5), Paper, 4, 0.3f);
        c.DrawRelief(Box(12, 47, 70, 16, 5), Tint.Of(0xFFE7BE), 4, 0.3f);
        foreach (var x in new[] { 24f, 38f, 52f, 66f }) c.DrawRelief(Circle(x, 55, 4), Blue, 2, 0.6f);
        c.DrawRelief(Path("M2 58 Q30 66 64 62 Q84 60 98 50 Q96 78 80 90 H18 Q6 84 2 58 Z"), Tint.Of(0xFFFBF0), 9, 0.5f);
        c.DrawRelief(Path("M8 77 Q46 84 88 78 Q86 86 80 91 H18 Q10 86 8 77 Z"), Red, 5, 0.5f);
        c.DrawRelief(Path("M0 92 Q8 82 17 90 T34 90 T51 90 T68 90 T85 90 T100 88 V99 H0 Z"), Tint.Of(0x6FD4FF), 5, 0.6f);
    }
}
