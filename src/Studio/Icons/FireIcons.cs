using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons for fires at friends' buildings.</summary>
public static partial class Icons
{
    public static void Flame(SKCanvas c)
    {
        c.DrawRelief(Tongue(0, 2, 98, 41), Tint.Of(0xFF4A1C), 11, 0.35f);
        c.DrawRelief(Tongue(0, 26, 97, 31), Tint.Of(0xFF9418), 9, 0.3f);
        c.DrawRelief(Tongue(0, 50, 96, 21), Tint.Of(0xFFD83A), 8, 0.2f);
        c.DrawRelief(Tongue(0, 70, 94, 11), Tint.Of(0xFFF9CC), 5, 0);
    }

    /// <summary>Draws one frame of a fire with many flames. It has no base, so that it can be placed on any roof.</summary>
    /// <param name="time">Position within the loop, from 0 to 1.</param>
    public static void Fire(SKCanvas c, float time)
    {
        (float X, float High, float Half)[] tongues =
            [(-126, 150, 44), (-78, 214, 52), (-18, 318, 66), (52, 236, 54), (104, 176, 46), (146, 104, 34), (-160, 88, 30)];
        (uint Colour, float High, float Half, float Bevel)[] layers =
            [(0xFF3E18, 1, 1, 26), (0xFF8A14, 0.76f, 0.74f, 20), (0xFFCB2E, 0.54f, 0.52f, 16), (0xFFF6C0, 0.33f, 0.30f, 10)];
        foreach (var (colour, high, half, bevel) in layers)
        {
            var shape = new SKPath();
            foreach (var (i, tongue) in tongues.Index())
            {
                var (beat, sway) = (MathF.Sin((time + i * 0.37f) * MathF.Tau), MathF.Sin((time + i * 0.23f + 0.2f) * MathF.Tau));
                var top = 360 - tongue.High * high * (1 + 0.09f * beat);
                shape = shape.Op(Tongue(150 + tongue.X, top, 380, tongue.Half * half, sway * 0.9f), SKPathOp.Union);
            }
            c.DrawRelief(shape, Tint.Of(colour), bevel, 0.12f);
        }
        using var fading = new SKPaint { BlendMode = SKBlendMode.DstIn };
        fading.Shader = SKShader.CreateLinearGradient(new(0, 285), new(0, 368), [SKColors.White, SKColors.Transparent],
            SKShaderTileMode.Clamp);
        c.DrawRect(0, 0, 400, 380, fading);
    }

    public static void Bucket(SKCanvas c)
    {
        // The handle would reach above the edge of the picture.
        c.Save();
        c.Scale(0.9f, 0.9f, 50, 95);
        c.DrawRelief(Without(Path("M12 38 Q16 -8 50 -2 Q84 -8 88 38 Z"), Path("M19 38 Q22 2 50 6 Q78 2 81 38 Z")), Steel, 4, 0.9f);
        c.DrawRelief(Path("M11 34 H89 L79 88 Q50 104 21 88 Z"), Blue, 13, 0.8f);
        c.DrawRelief(Path("M14 50 Q50 64 86 50 L84 61 Q50 75 16 61 Z"), Tint.Of(0xFFF6E2), 4, 0.4f);
        c.DrawRelief(Ellipse(50, 34, 41, 13), Tint.Of(0xD6E8F6), 4, 0.8f);
        c.DrawRelief(Ellipse(50, 35, 34, 9), Tint.Of(0x4FD2FF), 4, 0.9f);
        c.Restore();
    }

    public static void Drop(SKCanvas c)
    {
        c.DrawRelief(Path("M50 3 Q58 26 74 46 Q90 70 74 87 Q50 106 26 87 Q10 70 26 46 Q42 26 50 3 Z"), Tint.Of(0x3FC0FA), 14, 0.9f);
        c.DrawRelief(Path("M30 62 Q32 82 50 86 Q38 92 29 82 Q23 72 30 62 Z"), Tint.Of(0xC9F2FF), 3, 0.3f);
    }

    /// <summary>Draws a copper kettle.</summary>
    public static void Kettle(SKCanvas c)
    {
        var copper = Tint.Of(0xF28A3C);
        c.DrawRelief(Without(Path("M24 40 Q22 6 54 6 Q86 6 84 40 Z"), Path("M34 40 Q32 16 54 16 Q76 16 74 40 Z")), Tint.Of(0x7A4630), 5,
            0.5f);
        c.DrawRelief(Path("M32 78 Q14 70 2 40 L15 35 Q22 52 36 56 Z"), copper, 7, 0.9f);
        c.DrawRelief(Path("M20 62 Q24 34 54 34 Q86 34 90 62 Q94 84 80 94 H30 Q16 84 20 62 Z"), copper, 15, 0.9f);
        c.DrawRelief(Path("M34 39 Q54 24 75 39 Q54 46 34 39 Z"), Tint.Of(0xFFB45A), 4, 0.8f);
        c.DrawRelief(Circle(54, 27, 6), Tint.Of(0x7A4630), 4, 0.7f);
    }

    public static void Postcard(SKCanvas c)
    {
        c.Save();
        c.RotateDegrees(-8, 50, 50);
        c.DrawRelief(Box(3, 16, 94, 68, 6), Tint.Of(0xFFFBF0), 5, 0.3f);
        c.DrawRelief(Box(10, 23, 46, 54, 3), Tint.Of(0x62CDF8), 3, 0.1f);
        c.DrawRelief(Circle(41, 38, 9), Gold, 3, 0.3f);
        c.DrawRelief(Path("M10 64 Q22 46 36 60 Q46 54 56 66 V74 Q56 77 53 77 H13 Q10 77 10 74 Z"), Green, 4, 0.2f);
        c.DrawRelief(Box(70, 23, 20, 23, 2), Red, 3, 0.3f);
        foreach (var y in new[] { 55f, 64f, 73f }) c.DrawRelief(Box(63, y, 27, 4, 2), Tint.Of(0xB9A48C), 1, 0);
        c.Restore();
    }

    /// <param name="sway">Inclination of the flame, from -1 to 1.</param>
    private static SKPath Tongue(float left, float top, float foot, float half, float sway = 0)
    {
        float Y(float t) => top + (foot - top) * t;
        var (x, tip) = (50 + left, 50 + left + sway * half * 0.5f);
        string At(float wide, float down) => FormattableString.Invariant($"{x + half * wide} {Y(down)} ");
        return Path(FormattableString.Invariant($"M{tip} {top} ")
            + "Q" + At(0.10f, 0.20f) + At(0.52f, 0.36f) + "Q" + At(0.66f, 0.30f) + At(0.62f, 0.20f) + "Q" + At(1.22f, 0.52f) + At(0.92f, 0.78f)
            + "Q" + At(0.60f, 1) + At(0, 1) + "Q" + At(-0.60f, 1) + At(-0.92f, 0.78f) + "Q" + At(-1.20f, 0.50f) + At(-0.50f, 0.30f)
            + "Q" + At(-0.46f, 0.42f) + At(-0.28f, 0.42f) + "Q" + At(-0.30f, 0.20f) + FormattableString.Invariant($"{tip} {top} Z"));
    }
}

public sealed class FireIcons : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        new IconPicture("flame", Icons.Flame),
        new IconPicture("bucket", Icons.Bucket),
        new IconPicture("drop", Icons.Drop),
        new IconPicture("kettle", Icons.Kettle),
        new IconPicture("postcard", Icons.Postcard),
        new FlatPicture(Category.Site, "effect-fire", 400, 380, [.. Enumerable.Range(0, 8).Select(Burning)]) { Origin = new(200, 340) },
    ];

    private static Action<SKCanvas> Burning(int frame) => canvas => Icons.Fire(canvas, frame / 8f);
}
