using System.Globalization;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>What the game puts on or before buildings to tell something about them.</summary>
public sealed class TownSigns : ICatalogue
{
    private const int MostLevels = 10;

    public IEnumerable<IStudioWork> Works =>
    [
        new FlatPicture(Category.Site, "footprint", 200, 100, Footprint),
        new FlatPicture(Category.Site, "levelSign-0", 56, 72, Waymark) { Origin = new(28, 70) },
        .. Enumerable.Range(1, MostLevels - 1).Select(level => new FlatPicture(
            Category.Site, $"levelSign-{level}", 56, 72, c => Sign(c, level)) { Origin = new(28, 70) }),
    ];

    /// <summary>A white tile with a brighter edge; the game colours it.</summary>
    private static void Footprint(SKCanvas canvas)
    {
        using var diamond = SKPath.ParseSvgPathData("M92 7 Q100 3 108 7 L190 45 Q200 50 190 55 L108 93 Q100 97 92 93 L10 55 Q0 50 10 45 Z");
        using var face = new SKPaint { Color = Tint.Of(0xFFFFFF, 0.72f), IsAntialias = true };
        canvas.DrawPath(diamond, face);
        using var edge = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4 };
        canvas.DrawPath(diamond, edge);
    }

    /// <summary>Stands before nearly every house, so it is as plain as the garden around it.</summary>
    private static void Waymark(SKCanvas canvas)
    {
        using var post = Boxed(new(25, 44, 31, 70), 3);
        canvas.DrawRelief(post, Tint.Of(0x9A6A42), 4, 0.2f);
        using var board = SKPath.ParseSvgPathData("M28 24 L42 38 V50 Q42 53 39 53 H17 Q14 53 14 50 V38 Z");
        canvas.DrawRelief(board, Tint.Of(0xB98A5E), 4, 0.4f);
        using var arrow = SKPath.ParseSvgPathData("M28 30 L37 40 H32 V48 H24 V40 H19 Z");
        canvas.DrawRelief(arrow, Tint.Of(0xF3E3C8), 2, 0.2f);
    }

    private static void Sign(SKCanvas canvas, int level)
    {
        using var post = Boxed(new(24, 40, 32, 70), 3);
        canvas.DrawRelief(post, Tint.Of(0x9A6A42), 4, 0.2f);
        using var rim = Boxed(new(4, 2, 52, 46), 14);
        canvas.DrawRelief(rim, Tint.Of(0x7A5238), 4, 0.3f);
        using var board = Boxed(new(8, 6, 48, 42), 11);
        canvas.DrawRelief(board, Tint.Of(0xFDF6EA), 6, 0.4f);
        using var font = Fonts.Black(32);
        using var ink = new SKPaint { Color = Tint.Of(0x5A3A24), IsAntialias = true };
        canvas.DrawText(level.ToString(CultureInfo.InvariantCulture), 28, 36, SKTextAlign.Center, font, ink);
    }

    private static SKPath Boxed(SKRect box, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(box, radius));
        return builder.Detach();
    }
}
