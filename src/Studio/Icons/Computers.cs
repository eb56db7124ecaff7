using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons of the devices on which a town was saved.</summary>
public sealed class Computers : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        new IconPicture("computer", Icons.Computer),
        new IconPicture("laptop", Icons.Laptop),
    ];
}

public static partial class Icons
{
    public static void Computer(SKCanvas c)
    {
        c.DrawRelief(Box(42, 68, 16, 20, 2), Tint.Of(0xB8C6DA), 4, 0.5f);
        c.DrawRelief(Box(26, 84, 48, 10, 5), Tint.Of(0xDCE6F2), 4, 0.5f);
        DrawScreen(c, Box(3, 8, 94, 66, 9), Box(11, 16, 78, 50, 4));
    }

    public static void Laptop(SKCanvas c)
    {
        DrawScreen(c, Box(13, 14, 74, 58, 8), Box(20, 21, 60, 44, 3));
        c.DrawRelief(Path("M10 70 H90 L100 86 Q100 91 94 91 H6 Q0 91 0 86 Z"), Tint.Of(0xDCE6F2), 5, 0.5f);
        c.DrawRelief(Path("M17 74 H83 L87 81 H13 Z"), Tint.Of(0x6E84A6), 1, 0.2f);
    }

    /// <summary>Draws a device with a town on its screen.</summary>
    private static void DrawScreen(SKCanvas c, SKPath body, SKPath glass)
    {
        c.DrawRelief(body, Tint.Of(0x44567C), 6, 0.5f);
        c.DrawRelief(glass, Tint.Of(0x5CC8FA), 3, 0.6f);
        c.DrawRelief(Path("M35 58 V42 L50 28 L65 42 V58 Z"), Tint.Of(0xFFF6E2), 3, 0.3f);
        c.DrawRelief(Path("M30 44 L50 25 L70 44 L64 46 L50 33 L36 46 Z"), Red, 3, 0.5f);
    }
}
