using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Postage stamps with white edges, to put on something white.</summary>
public static class Stamps
{
    /// <summary>Stamps with a chair, a heart, a lighthouse, the sun over the sea, a star and a gull.</summary>
    public static readonly Material[] All =
    [
        Print(0x2FA8B8, 0xFFE9B0, "M54 30h52v48h-52zM64 40v28h11v-28zM85 40v28h11v-28zM48 80h64v12h-64zM54 92h11v32h-11zM95 92h11v32h-11z"),
        Print(0xF0508C, 0xFFFFFF, "M80 122C20 78 46 36 80 62C114 36 140 78 80 122z"),
        Print(0x3F86E0, 0xFFFFFF, "M68 122l6-62h-8v-10h8l6-14l6 14h8v10h-8l6 62zM96 50l30-10v20zM64 50l-30-10v20z"),
        Print(0xFFA02E, 0xFFF6D0, "M46 92a34 34 0 0 1 68 0zM30 100h100v9h-100zM42 115h76v8h-76z"),
        Print(0x8A5AD8, 0xFFD84A, "M80 34l13 30l33 3l-25 21l8 32l-29-17l-29 17l8-32l-25-21l33-3z"),
        Print(0x3FAE6A, 0xFFFFFF, "M26 66Q56 44 80 78Q104 44 134 66Q106 66 84 106h-8Q54 66 26 66z"),
    ];

    private static Material Print(uint colour, uint ink, string motif)
    {
        const int size = 160;
        var bitmap = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true, Color = Tint.Of(colour) };
        using var path = SKPath.ParseSvgPathData(motif);
        canvas.Clear(Tint.Of(0xFFE2A0));
        canvas.DrawRect(19, 19, size - 38, size - 38, paint);
        paint.Color = Tint.Of(ink);
        canvas.DrawPath(path, paint);
        paint.Color = Tint.Of(0xFFF8EC);   // the background that shows between the perforations
        for (var i = 0; i <= 8; i++)
            foreach (var (x, y) in new[] { (i * 20, 0), (i * 20, size), (0, i * 20), (size, i * 20) }) canvas.DrawCircle(x, y, 6.5f, paint);
        return Paint.Picture(bitmap) with { Glow = 0.1f };
    }
}
