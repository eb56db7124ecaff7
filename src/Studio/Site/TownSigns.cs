using System.Globalization;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Signs and markers that the game shows on or in front of buildings.</summary>
public sealed class TownSigns : ICatalogue
{
    private const int MaxLevel = 10;

    public IEnumerable<IStudioWork> Works =>
    [
        new FlatPicture(Category.Site, "footprint", 200, 100, Footprint),
        new FlatPicture(Category.Site, "levelSign-0", 56, 72, Waymark) { Origin = new(28, 70) },
        .. Enumerable.Range(1, MaxLevel - 1).Select(level => new FlatPicture(
            Category.Site, $"levelSign-{level}", 72, 100, c => Sign(c, level)) { Origin = new(36, 98) }),
    ];

    /// <summary>Draws a white tile with a brighter edge, which the game colours.</summary>
    private static void Footprint(SKCanvas canvas)
    {
        using var diamond = SKPath.ParseSvgPathData("M92 7 Q100 3 108 7 L190 45 Q200 50 190 55 L108 93 Q100 97 92 93 L10 55 Q0 50 10 45 Z");
        using var face = new SKPaint { Color = Tint.Of(0xFFFFFF, 0.72f), IsAntialias = true };
        canvas.DrawPath(diamond, face);
        using var edge = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4 };
        canvas.DrawPath(diamond, edge);
    }

    /// <summary>Draws a plain sign, because it stands in front of nearly every building.</summary>
    private static void Waymark(SKCanvas canvas)
    {
        using var post = Boxed(new(25, 44, 31, 70), 3);
        canvas.DrawRelief(post, Tint.Of(0x9A6A42), 4, 0.2f);
        using var board = SKPath.ParseSvgPathData("M28 24 L42 38 V50 Q42 53 39 53 H17 Q14 53 14 50 V38 Z");
        canvas.DrawRelief(board, Tint.Of(0xB98A5E), 4, 0.4f);
        using var arrow = SKPath.ParseSvgPathData("M28 30 L37 40 H32 V48 H24 V40 H19 Z");
        canvas.DrawRelief(arrow, Tint.Of(0xF3E3C8), 2, 0.2f);
    }

    /// <summary>Draws a medal for the level of a building. The game colours it bronze, silver or gold.</summary>
    private static void Sign(SKCanvas canvas, int level)
    {
        using var post = Boxed(new(31, 66, 41, 98), 3);
        canvas.DrawRelief(post, Tint.Of(0x9A6A42), 4, 0.2f);
        using var star = SKPath.ParseSvgPathData("M36 2 L41 13 L53 14 L44 22 L47 34 L36 28 L25 34 L28 22 L19 14 L31 13 Z");
        canvas.DrawRelief(star, Tint.Of(0xFFF4D0), 4, 0.4f);
        using var rim = Boxed(new(6, 24, 66, 74), 16);
        canvas.DrawRelief(rim, Tint.Of(0x6A4630), 5, 0.3f);
        using var board = Boxed(new(10, 28, 62, 70), 13);
        canvas.DrawRelief(board, Tint.Of(0xFFF8EC), 6, 0.4f);
        using var font = Fonts.Black(40);
        using var ink = new SKPaint { Color = Tint.Of(0x4A2C18), IsAntialias = true };
        canvas.DrawText(level.ToString(CultureInfo.InvariantCulture), 36, 63, SKTextAlign.Center, font, ink);
    }

    private static SKPath Boxed(SKRect box, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(box, radius));
        return builder.Detach();
    }
}
