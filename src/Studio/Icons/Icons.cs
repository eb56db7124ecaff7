using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Flat icons, drawn from shapes with a relief. There is a file for each subject; this one has the shared parts. White icons are for
/// coloured buttons, coloured ones for everywhere. Chests, bars and presents are rendered meshes instead (<see cref="SolidIcon"/>).
/// </summary>
public static partial class Icons
{
    private static readonly SKColor White = Tint.Of(0xFFFFFF), Paper = Tint.Of(0xFFF6E2), Line = Tint.Of(0x7A94B8),
        Steel = Tint.Of(0xC3D0DE);
    private static readonly SKColor Red = Tint.Of(0xF0483A), Green = Tint.Of(0x58C034), Blue = Tint.Of(0x35A2EE), Gold = Tint.Of(0xFFBE22),
        Violet = Tint.Of(0x9A66EA);

    public static SKPath StarPath(float x, float y, float radius, float waist)
    {
        using var sharp = new SKPathBuilder();
        for (var i = 0; i < 10; i++)
        {
            var angle = -MathF.PI / 2 + i * MathF.PI / 5;
            var reach = i % 2 == 0 ? radius : radius * waist;
            var point = new SKPoint(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach);
            if (i == 0) sharp.MoveTo(point);
            else sharp.LineTo(point);
        }
        sharp.Close();
        return Rounded(sharp.Detach(), radius * 0.22f);
    }

    /// <summary>Returns a circle with short points, for reduced prices.</summary>
    public static SKPath Jagged(float x, float y, float radius, int points)
    {
        using var sharp = new SKPathBuilder();
        for (var i = 0; i < points * 2; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / points);
            var reach = i % 2 == 0 ? radius : radius * 0.84f;
            if (i == 0) sharp.MoveTo(x + cos * reach, y + sin * reach);
            else sharp.LineTo(x + cos * reach, y + sin * reach);
        }
        sharp.Close();
        return Rounded(sharp.Detach(), 3);
    }

    private static void Face(SKCanvas c, uint colour)
    {
        c.DrawRelief(Circle(50, 50, 44), Tint.Of(colour), 18, 0.8f);
        c.DrawRelief(Ellipse(35, 40, 6, 9), Tint.Of(0x5A3A20), 2, 0.3f);
        c.DrawRelief(Ellipse(65, 40, 6, 9), Tint.Of(0x5A3A20), 2, 0.3f);
    }

    private static void Person(SKCanvas c, float x, float y, float size, uint skin, uint shirt)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(size);
        c.DrawRelief(Path("M-24 36 Q-26 4 0 4 Q26 4 24 36 Q0 44 -24 36 Z"), Tint.Of(shirt), 8, 0.4f);
        c.DrawRelief(Circle(0, -14, 17), Tint.Of(skin), 8, 0.4f);
        c.Restore();
    }

    private static void Forbidden(SKCanvas c)
    {
        c.DrawRelief(Circle(74, 74, 23), Tint.Of(0xEE3B30), 6, 0.6f);
        c.DrawRelief(Box(60, 70, 28, 8, 3), Tint.Of(0xFFFFFF), 2, 0);
    }

    private static void Letter(SKCanvas c, string letter, float x, float y, float size, uint colour)
    {
        using var font = Fonts.Black(size);
        using var path = font.GetTextPath(letter);
        var bounds = path.TightBounds;
        path.Offset(x - bounds.MidX, y - bounds.MidY);
        c.DrawRelief(path, Tint.Of(colour), size * 0.07f, 0.1f);
    }

    private static SKPath Gear(float x, float y, float outer, float inner, int teeth)
    {
        using var sharp = new SKPathBuilder();
        for (var i = 0; i < teeth * 4; i++)
        {
            var angle = (i + 0.5f) * MathF.Tau / (teeth * 4);
            var reach = i % 4 < 2 ? outer : inner;
            var point = new SKPoint(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach);
            if (i == 0) sharp.MoveTo(point);
            else sharp.LineTo(point);
        }
        sharp.Close();
        return Rounded(sharp.Detach(), 4);
    }

    private static SKPath Rounded(SKPath path, float radius)
    {
        using var paint = new SKPaint { PathEffect = SKPathEffect.CreateCorner(radius) };
        return paint.GetFillPath(path)!;
    }

    private static SKPath Path(string svg) => SKPath.ParseSvgPathData(svg);

    private static SKPath Box(float x, float y, float width, float height, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(new(x, y, x + width, y + height), radius));
        return builder.Detach();
    }

    private static SKPath Circle(float x, float y, float radius) => Ellipse(x, y, radius, radius);

    private static SKPath Ellipse(float x, float y, float radiusX, float radiusY)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(new(x - radiusX, y - radiusY, x + radiusX, y + radiusY));
        return builder.Detach();
    }

    private static SKPath Frame(float x, float y, float width, float height, float radius, float line) =>
        Without(Box(x, y, width, height, radius), Box(x + line, y + line, width - line * 2, height - line * 2,
            Math.Max(0.5f, radius - line)));

    private static SKPath Without(SKPath path, SKPath hole) => path.Op(hole, SKPathOp.Difference);
}
