using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Flat-faced icons, built of cushion shapes. Round solids (chests, bars, presents) are rendered in 3D instead.</summary>
public static partial class Icons
{
    public static void Star(SKCanvas c) =>
        c.DrawRelief(StarPath(50, 52, 45, 0.54f), Tint.Of(0xFFC21A), 15, 0.9f);

    public static void Cash(SKCanvas c)
    {
        foreach (var (angle, y, colour) in new[] { (-16f, -9f, 0x3E9E3Au), (-5f, 0f, 0x4FB443u), (7f, 8f, 0x66CC4Cu) })
        {
            c.Save();
            c.RotateDegrees(angle, 50, 50);
            c.Translate(0, y);
            c.DrawRelief(Box(7, 27, 86, 46, 6), Tint.Of(colour), 4, 0.25f);
            c.DrawRelief(Frame(13, 33, 74, 34, 4, 2.6f), Tint.Of(0xC9F2A4), 2, 0);
            c.DrawRelief(Circle(50, 50, 12.5f), Tint.Of(0xD9F7B4), 4, 0.2f);
            Letter(c, "$", 50, 50, 20, 0x2E8A38);
            c.Restore();
        }
    }

    public static void Coin(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 43), Tint.Of(0xFFB614), 9, 0.8f);
        c.DrawRelief(Circle(50, 50, 32), Tint.Of(0xFFD24A), 4, 0.4f);
        Letter(c, "$", 50, 50, 50, 0xD98208);
    }

    public static void Token(SKCanvas c)
    {
        c.DrawRelief(Gear(50, 50, 45, 40, 16), Tint.Of(0xA86BE8), 8, 0.7f);
        c.DrawRelief(Circle(50, 50, 30), Tint.Of(0xD3A6FF), 5, 0.4f);
        c.DrawRelief(StarPath(50, 51, 21, 0.52f), Tint.Of(0xFFF2C4), 6, 0.4f);
    }

    public static void Key(SKCanvas c, uint metal)
    {
        c.RotateDegrees(-42, 50, 50);
        var colour = Tint.Of(metal);
        c.DrawRelief(Path("M43 38 H57 V93 Q50 98 43 93 Z"), colour, 7, 0.9f);
        c.DrawRelief(Path("M55 66 H74 V76 H68 V72 H62 V76 H55 Z M55 81 H72 V92 H65 V88 H55 Z"), colour, 4, 0.8f);
        c.DrawRelief(Without(Path("M50 1 C64 1 76 12 76 26 C76 40 64 49 50 49 C36 49 24 40 24 26 C24 12 36 1 50 1 Z"),
            Circle(50, 23, 10.5f)), colour, 8, 0.9f);
        c.DrawRelief(Box(38, 47, 24, 8, 4), colour, 4, 0.9f);
    }

    public static void Ticket(SKCanvas c)
    {
        c.RotateDegrees(-18, 50, 50);
        c.Scale(0.95f, 0.95f, 50, 50);
        var paper = Without(Without(Box(5, 27, 90, 48, 7), Circle(5, 51, 8)), Circle(95, 51, 8));
        c.DrawRelief(paper, Tint.Of(0xFF7A3C), 5, 0.4f);
        c.DrawRelief(Frame(16, 34, 50, 34, 4, 2.4f), Tint.Of(0xFFE3B0), 2, 0);
        c.DrawRelief(StarPath(41, 52, 13, 0.52f), Tint.Of(0xFFE89A), 4, 0.4f);
        for (var i = 0; i < 4; i++) c.DrawRelief(Circle(75, 36 + i * 10, 2.4f), Tint.Of(0xFFE3B0), 1, 0);
    }

    public static void Shovel(SKCanvas c)
    {
        c.RotateDegrees(40, 50, 50);
        c.Scale(0.95f, 0.95f, 50, 50);
        c.DrawRelief(Box(45, 14, 10, 52, 4), Tint.Of(0xC98543), 5, 0.3f);
        c.DrawRelief(Without(Path("M32 2 H68 Q72 2 71 7 L66 20 Q64 24 58 24 H42 Q36 24 34 20 L29 7 Q28 2 32 2 Z"), Box(40, 9, 20, 7, 3)),
            Tint.Of(0xF0503C), 5, 0.6f);
        c.DrawRelief(Path("M29 56 Q50 50 71 56 L70 76 Q66 92 50 100 Q34 92 30 76 Z"), Tint.Of(0xB9CAD8), 10, 0.8f);
        c.DrawRelief(Box(44, 54, 12, 20, 5), Tint.Of(0x94A8BC), 4, 0.5f);
    }

    public static void Heart(SKCanvas c)
    {
        c.DrawRelief(Path("M50 92 C18 68 5 50 5 32 C5 16 17 7 29 7 C39 7 46 12 50 20 C54 12 61 7 71 7 C83 7 95 16 95 32 C95 50 82 68 50 92 Z"), Tint.Of(0xFF4468), 20, 0.9f);
        Person(c, 38, 47, 0.44f, 0xFFF4E4, 0xFFF4E4);
        Person(c, 62, 47, 0.44f, 0xFFF4E4, 0xFFF4E4);
    }

    public static void People(SKCanvas c)
    {
        Person(c, 27, 48, 0.78f, 0xF6BE94, 0xFF9A3C);
        Person(c, 73, 48, 0.78f, 0xF6BE94, 0x58BF4A);
        Person(c, 50, 55, 1.0f, 0xFFCFA6, 0x3C9CEB);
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
        c.DrawRelief(Path("M26 76 Q30 58 50 58 Q70 58 74 76 Q74 81 68 79 Q50 66 32 79 Q26 81 26 76 Z"), Tint.Of(0x7A2A22), 2, 0);
    }

    public static void Jobs(SKCanvas c)
    {
        c.DrawRelief(Frame(33, 12, 34, 26, 8, 7), Tint.Of(0x7A4A28), 4, 0.4f);
        c.DrawRelief(Box(7, 27, 86, 60, 10), Tint.Of(0xB8733A), 8, 0.5f);
        c.DrawRelief(Path("M7 40 Q7 27 17 27 H83 Q93 27 93 40 V50 Q50 66 7 50 Z"), Tint.Of(0xD08C4C), 6, 0.5f);
        c.DrawRelief(Box(42, 48, 16, 18, 4), Tint.Of(0xFFCB3C), 4, 0.8f);
    }

    public static void Profit(SKCanvas c)
    {
        foreach (var (x, y) in new[] { (32f, 82f), (32f, 70f), (32f, 58f), (68f, 82f) })
        {
            c.DrawRelief(Box(x - 25, y - 8, 50, 17, 8), Tint.Of(0xF5A416), 4, 0.6f);
            c.DrawRelief(Ellipse(x, y - 4, 23, 6), Tint.Of(0xFFD652), 3, 0.4f);
        }
        c.DrawRelief(Path("M68 4 L93 32 H79 V62 H57 V32 H43 Z"), Tint.Of(0x5CC93C), 7, 0.6f);
    }

    public static void Gear(SKCanvas c) =>
        c.DrawRelief(Without(Gear(50, 50, 46, 35, 8), Circle(50, 50, 15)), Tint.Of(0xDDE6F0), 9, 0.7f);

    public static void Mail(SKCanvas c)
    {
        c.DrawRelief(Box(6, 20, 88, 62, 9), Tint.Of(0xFFF3DC), 6, 0.3f);
        c.DrawRelief(Path("M8 27 Q8 20 16 20 H84 Q92 20 92 27 L56 57 Q50 62 44 57 Z"), Tint.Of(0xFFE0AE), 6, 0.3f);
        c.DrawRelief(Circle(50, 55, 11), Tint.Of(0xEE4638), 5, 0.6f);
    }

    public static void Cup(SKCanvas c)
    {
        c.DrawRelief(Frame(8, 16, 84, 36, 17, 8), Tint.Of(0xF0A010), 4, 0.7f);
        c.DrawRelief(Path("M24 8 H76 Q76 56 56 62 V74 H44 V62 Q24 56 24 8 Z"), Tint.Of(0xFFC628), 12, 0.9f);
        c.DrawRelief(Box(29, 74, 42, 17, 5), Tint.Of(0x9A5A34), 5, 0.4f);
        c.DrawRelief(StarPath(50, 32, 14, 0.52f), Tint.Of(0xFFF2B4), 4, 0.3f);
    }

    public static void Map(SKCanvas c)
    {
        c.DrawRelief(Path("M6 24 L35 12 V80 L6 92 Z"), Tint.Of(0x8FD45A), 4, 0.3f);
        c.DrawRelief(Path("M35 12 L65 24 V92 L35 80 Z"), Tint.Of(0x58C4E8), 4, 0.3f);
        c.DrawRelief(Path("M65 24 L94 12 V80 L65 92 Z"), Tint.Of(0xFFDf8C), 4, 0.3f);
        c.DrawRelief(Without(Path("M50 72 C34 52 28 42 28 30 C28 17 38 8 50 8 C62 8 72 17 72 30 C72 42 66 52 50 72 Z"), Circle(50, 30, 8)),
            Tint.Of(0xF0453A), 8, 0.8f);
    }

    public static void Hammer(SKCanvas c)
    {
        c.RotateDegrees(38, 50, 50);
        c.Scale(0.92f, 0.92f, 44, 50);
        c.DrawRelief(Box(43, 30, 14, 68, 6), Tint.Of(0xD08C46), 6, 0.3f);
        c.DrawRelief(Path("M18 8 H70 Q88 10 92 30 Q78 24 70 34 H18 Q12 34 12 28 V14 Q12 8 18 8 Z"), Tint.Of(0xB4C4D4), 9, 0.9f);
    }

    public static void NoRoad(SKCanvas c)
    {
        c.DrawRelief(Path("M36 12 H64 L86 88 H14 Z"), Tint.Of(0x7A8296), 6, 0.2f);
        foreach (var (y, h) in new[] { (18f, 12f), (38f, 16f), (63f, 20f) }) c.DrawRelief(Box(47, y, 6, h, 2), Tint.Of(0xFFF6DC), 2, 0);
        Forbidden(c);
    }

    public static void NoWorkers(SKCanvas c)
    {
        Person(c, 44, 56, 1.15f, 0xFFCFA6, 0x3C9CEB);
        c.DrawRelief(Path("M19 33 Q19 8 44 8 Q69 8 69 33 H74 V39 H14 V33 Z"), Tint.Of(0xFFC21A), 6, 0.7f);
        Forbidden(c);
    }

    public static void Cross(SKCanvas c)
    {
        c.RotateDegrees(45, 50, 50);
        c.DrawRelief(Path("M41 10 Q50 6 59 10 V41 H90 Q94 50 90 59 H59 V90 Q50 94 41 90 V59 H10 Q6 50 10 41 H41 Z"), Tint.Of(0xFFFFFF), 6,
            0.2f);
    }

    public static void Plus(SKCanvas c) =>
        c.DrawRelief(Path("M39 10 Q50 6 61 10 V39 H90 Q94 50 90 61 H61 V90 Q50 94 39 90 V61 H10 Q6 50 10 39 H39 Z"), Tint.Of(0xFFFFFF), 6,
            0.2f);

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
