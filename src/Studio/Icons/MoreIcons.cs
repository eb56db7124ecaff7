using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons of the screens. White ones stand on coloured buttons, coloured ones anywhere.</summary>
public static partial class Icons
{
    private static readonly SKColor White = Tint.Of(0xFFFFFF), Paper = Tint.Of(0xFFF6E2), Line = Tint.Of(0x7A94B8),
        Steel = Tint.Of(0xC3D0DE);
    private static readonly SKColor Red = Tint.Of(0xF0483A), Green = Tint.Of(0x58C034), Blue = Tint.Of(0x35A2EE), Gold = Tint.Of(0xFFBE22),
        Violet = Tint.Of(0x9A66EA);

    public static void Lock(SKCanvas c)
    {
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

    public static void Clock(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 45), Blue, 10, 0.7f);
        c.DrawRelief(Circle(50, 50, 33), Paper, 4, 0.2f);
        c.DrawRelief(Path("M46 26 Q50 23 54 26 V47 L68 58 Q70 63 65 65 L48 55 Q46 53 46 50 Z"), Tint.Of(0x2A3F74), 2, 0);
    }

    public static void Info(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 20, 13), White, 5, 0.2f);
        c.DrawRelief(Path("M34 42 H61 V82 H70 V95 H32 V82 H41 V55 H34 Z"), White, 5, 0.2f);
    }

    public static void Question(SKCanvas c) =>
        Letter(c, "?", 50, 50, 118, 0xFFFFFF);

    public static void Glass(SKCanvas c)
    {
        c.RotateDegrees(-42, 50, 50);
        c.DrawRelief(Box(42, 62, 16, 40, 7), Tint.Of(0xC77A3C), 6, 0.4f);
        c.DrawRelief(Circle(50, 34, 33), Tint.Of(0xA8E2FA), 10, 0.9f);
        c.DrawRelief(Without(Circle(50, 34, 36), Circle(50, 34, 25)), Steel, 6, 0.9f);
    }

    public static void Up(SKCanvas c) =>
        c.DrawRelief(Path("M46 8 Q50 4 54 8 L91 46 Q94 52 88 52 H68 V90 Q68 95 63 95 H37 Q32 95 32 90 V52 H12 Q6 52 9 46 Z"),
            Tint.Of(0x66CC3C), 9, 0.7f);

    public static void Arrow(SKCanvas c) =>
        c.DrawRelief(Path("M33 14 Q37 8 43 13 L77 45 Q82 50 77 55 L43 87 Q37 92 33 86 L28 80 Q25 75 29 71 L51 50 L29 29 Q25 25 28 20 Z"),
            White, 6, 0.2f);

    public static void Road(SKCanvas c)
    {
        c.DrawRelief(Path("M33 8 H67 L94 92 H6 Z"), Tint.Of(0xEFE4D0), 5, 0.2f);
        c.DrawRelief(Path("M37 8 H63 L84 92 H16 Z"), Tint.Of(0x737C92), 5, 0.2f);
        foreach (var (y, h, w) in new[] { (13f, 13f, 5f), (36f, 17f, 7f), (65f, 21f, 9f) }) c.DrawRelief(Box(50 - w / 2, y, w, h, 2),
            Tint.Of(0xFFF3CC), 2, 0);
    }

    public static void Quests(SKCanvas c)
    {
        c.DrawRelief(Box(12, 12, 76, 84, 10), Tint.Of(0xC17E42), 7, 0.4f);
        c.DrawRelief(Box(21, 23, 58, 66, 5), Paper, 3, 0.1f);
        c.DrawRelief(Box(34, 4, 32, 18, 7), Steel, 5, 0.9f);
        foreach (var y in new[] { 37f, 55f, 73f })
        {
            c.DrawRelief(Box(28, y - 5, 11, 11, 3), Green, 3, 0.3f);
            c.DrawRelief(Box(45, y - 3, 27, 7, 3), Line, 2, 0);
        }
    }

    public static void Calendar(SKCanvas c)
    {
        c.DrawRelief(Box(8, 14, 84, 80, 12), Paper, 7, 0.2f);
        c.DrawRelief(Path("M8 40 V26 Q8 14 20 14 H80 Q92 14 92 26 V40 Z"), Red, 6, 0.6f);
        foreach (var x in new[] { 28f, 72f }) c.DrawRelief(Box(x - 5, 4, 10, 22, 5), Steel, 4, 0.9f);
        c.DrawRelief(StarPath(50, 66, 21, 0.54f), Gold, 7, 0.7f);
    }

    public static void Video(SKCanvas c)
    {
        c.DrawRelief(Box(5, 18, 90, 66, 14), Violet, 9, 0.6f);
        c.DrawRelief(Path("M40 35 Q40 29 46 32 L70 47 Q75 51 70 55 L46 70 Q40 73 40 67 Z"), White, 5, 0.2f);
    }

    public static void Play(SKCanvas c) =>
        c.DrawRelief(Path("M20 14 Q20 4 30 8 L88 43 Q96 50 88 57 L30 92 Q20 96 20 86 Z"), White, 8, 0.2f);

    public static void Music(SKCanvas c)
    {
        c.DrawRelief(Path("M34 16 Q34 11 39 10 L84 3 Q90 2 90 8 V72 H78 V28 L46 33 V82 H34 Z"), Violet, 5, 0.6f);
        c.DrawRelief(Ellipse(29, 82, 19, 14), Violet, 8, 0.7f);
        c.DrawRelief(Ellipse(73, 73, 19, 14), Violet, 8, 0.7f);
    }

    public static void Sound(SKCanvas c)
    {
        c.DrawRelief(Path("M6 36 Q6 32 10 32 H26 L49 12 Q54 9 54 15 V85 Q54 91 49 88 L26 68 H10 Q6 68 6 64 Z"), Blue, 8, 0.6f);
        foreach (var (r, w) in new[] { (22f, 9f), (40f, 9f) })
            c.DrawRelief(Without(Without(Circle(52, 50, r + w), Circle(52, 50, r)),
                Path("M0 0 H52 L52 50 L100 -10 L100 -20 H0 Z M52 50 L100 110 H0 V0 H52 Z")), Tint.Of(0x7CCBF8), 4, 0.4f);
    }

    public static void Bell(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 86, 12), Tint.Of(0xD98208), 6, 0.6f);
        c.DrawRelief(Circle(50, 12, 9), Gold, 4, 0.6f);
        c.DrawRelief(Path("M50 10 C70 10 78 26 78 44 C78 62 84 68 90 74 Q94 82 86 83 H14 Q6 82 10 74 C16 68 22 62 22 44 C22 26 30 10 50 10 Z"), Gold, 12, 0.8f);
    }

    public static void Globe(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 45), Blue, 15, 0.8f);
        c.DrawRelief(Path("M22 24 Q36 12 50 16 Q54 26 44 32 Q48 42 36 46 Q34 58 24 54 Q14 50 14 40 Q16 30 22 24 Z"), Tint.Of(0x7AD04A), 5,
            0.3f);
        c.DrawRelief(Path("M58 44 Q74 36 86 46 Q88 62 76 74 Q68 84 60 78 Q62 66 54 60 Q50 50 58 44 Z"), Tint.Of(0x7AD04A), 5, 0.3f);
    }

    public static void Support(SKCanvas c)
    {
        c.DrawRelief(Path("M20 10 H80 Q94 10 94 24 V58 Q94 72 80 72 H56 L34 92 Q30 94 30 89 V72 H20 Q6 72 6 58 V24 Q6 10 20 10 Z"), Paper,
            8, 0.2f);
        Letter(c, "?", 50, 41, 54, 0x2FA0EE);
    }

    public static void Bin(SKCanvas c)
    {
        c.DrawRelief(Path("M19 32 H81 L75 88 Q74 95 67 95 H33 Q26 95 25 88 Z"), Steel, 8, 0.6f);
        foreach (var x in new[] { 38f, 50f, 62f }) c.DrawRelief(Box(x - 3, 44, 6, 38, 3), Tint.Of(0x7F90A8), 2, 0);
        c.DrawRelief(Frame(36, 5, 28, 22, 8, 7), Steel, 4, 0.7f);
        c.DrawRelief(Box(11, 17, 78, 15, 7), Tint.Of(0xDDE6F0), 5, 0.8f);
    }

    public static void Move(SKCanvas c)
    {
        using var arrow = Path("M50 3 L70 25 H57 V43 H75 V30 L97 50 L75 70 V57 H57 V75 H70 L50 97 L30 75 H43 V57 H25 V70 L3 50 L25 30 V43 H43 V25 H30 Z");
        c.DrawRelief(Rounded(arrow, 4), White, 6, 0.2f);
    }

    public static void Camera(SKCanvas c)
    {
        c.DrawRelief(Path("M33 26 L39 14 Q41 11 45 11 H57 Q61 11 63 14 L69 26 Z"), Tint.Of(0xDDE6F0), 4, 0.7f);
        c.DrawRelief(Box(5, 24, 90, 62, 13), Steel, 8, 0.7f);
        c.DrawRelief(Circle(50, 55, 25), Tint.Of(0x44588A), 6, 0.5f);
        c.DrawRelief(Circle(50, 55, 17), Tint.Of(0x62C4F4), 9, 1f);
        c.DrawRelief(Circle(81, 37, 5), Red, 3, 0.5f);
    }

    public static void Bolt(SKCanvas c) =>
        c.DrawRelief(Path("M58 4 Q64 2 62 9 L54 38 H80 Q88 38 83 45 L43 96 Q37 100 39 92 L46 58 H21 Q13 58 18 51 Z"), Gold, 8, 0.8f);

    public static void Pencil(SKCanvas c)
    {
        c.RotateDegrees(42, 50, 50);
        c.DrawRelief(Path("M37 74 L50 100 L63 74 Z"), Tint.Of(0xFFE0B4), 4, 0.2f);
        c.DrawRelief(Path("M45 90 L50 100 L55 90 Z"), Tint.Of(0x3A3F60), 2, 0.2f);
        c.DrawRelief(Box(37, 18, 26, 58, 2), Gold, 7, 0.5f);
        c.DrawRelief(Box(37, 10, 26, 11, 1), Steel, 4, 0.8f);
        c.DrawRelief(Box(37, -3, 26, 15, 6), Tint.Of(0xF2788C), 5, 0.4f);
    }

    public static void Medal(SKCanvas c, uint metal)
    {
        c.DrawRelief(Path("M20 3 H44 L62 44 L42 54 Z"), Blue, 4, 0.3f);
        c.DrawRelief(Path("M80 3 H56 L38 44 L58 54 Z"), Red, 4, 0.3f);
        c.DrawRelief(Circle(50, 66, 31), Tint.Of(metal), 8, 0.9f);
        c.DrawRelief(StarPath(50, 67, 18, 0.54f), Tint.Light(Tint.Of(metal), 0.6f), 5, 0.5f);
    }

    public static void News(SKCanvas c)
    {
        c.RotateDegrees(-14, 50, 50);
        c.DrawRelief(Path("M26 58 H42 L48 88 Q48 94 42 94 H36 Q31 94 30 89 Z"), Tint.Of(0xB9C6D6), 4, 0.5f);
        c.DrawRelief(Path("M40 30 Q66 28 84 8 Q90 4 90 12 V80 Q90 88 84 84 Q66 64 40 62 Z"), Red, 9, 0.6f);
        c.DrawRelief(Path("M14 30 H42 V62 H14 Q5 62 5 53 V39 Q5 30 14 30 Z"), White, 7, 0.3f);
    }

    public static void Filter(SKCanvas c) =>
        c.DrawRelief(Path("M10 10 H90 Q96 12 92 18 L62 52 V82 L44 94 Q38 96 38 90 V52 L8 18 Q4 12 10 10 Z"), White, 7, 0.2f);

    public static void Sort(SKCanvas c)
    {
        foreach (var (y, w) in new[] { (20f, 84f), (46f, 60f), (72f, 36f) }) c.DrawRelief(Box(8, y - 3, w, 15, 7), White, 5, 0.2f);
    }

    public static void Invite(SKCanvas c)
    {
        Person(c, 40, 54, 1.15f, 0xFFCFA6, 0x3C9CEB);
        c.DrawRelief(Circle(76, 72, 22), Green, 6, 0.6f);
        c.DrawRelief(Path("M72 60 H80 V68 H88 V76 H80 V84 H72 V76 H64 V68 H72 Z"), White, 2, 0);
    }

    public static void Friends(SKCanvas c)
    {
        Person(c, 33, 52, 1.12f, 0xF6BE94, 0xFF9A3C);
        Person(c, 66, 56, 1.20f, 0xFFCFA6, 0x58BF4A);
    }

    public static void Warning(SKCanvas c)
    {
        c.DrawRelief(Path("M43 9 Q50 0 57 9 L94 79 Q98 92 85 92 H15 Q2 92 6 79 Z"), Red, 11, 0.7f);
        c.DrawRelief(Path("M43 30 Q50 25 57 30 L54 62 H46 Z"), White, 3, 0);
        c.DrawRelief(Circle(50, 74, 7), White, 3, 0);
    }

    public static void Wheel(SKCanvas c)
    {
        uint[] colours = [0xF0483A, 0xFFC026, 0x35A2EE, 0x58C034, 0x9A66EA, 0xFF8A2C, 0x2CC0B4, 0xF06AA8];
        c.DrawRelief(Circle(50, 54, 45), Gold, 9, 0.8f);
        for (var i = 0; i < 8; i++)
        {
            float a = i * MathF.Tau / 8, b = (i + 1) * MathF.Tau / 8;
            using var slice = Path(FormattableString.Invariant($"M50 54 L{50 + MathF.Cos(a) * 36} {54 + MathF.Sin(a) * 36} A36 36 0 0 1 {50 + MathF.Cos(b) * 36} {54 + MathF.Sin(b) * 36} Z"));
            c.DrawRelief(slice, Tint.Of(colours[i]), 2, 0.1f);
        }
        c.DrawRelief(Circle(50, 54, 12), Gold, 7, 0.9f);
        c.DrawRelief(Path("M36 2 H64 Q68 3 66 8 L54 27 Q50 31 46 27 L34 8 Q32 3 36 2 Z"), Red, 5, 0.7f);
    }

    public static void Device(SKCanvas c)
    {
        c.DrawRelief(Box(24, 3, 52, 94, 11), Tint.Of(0x465A88), 7, 0.6f);
        c.DrawRelief(Box(31, 15, 38, 66, 3), Tint.Of(0x8CDCFA), 4, 0.5f);
        c.DrawRelief(Circle(50, 89, 4), Paper, 2, 0);
    }

    public static void Crown(SKCanvas c)
    {
        c.DrawRelief(Path("M8 30 Q10 24 16 28 L33 44 L46 16 Q50 10 54 16 L67 44 L84 28 Q90 24 92 30 L83 78 H17 Z"), Gold, 9, 0.9f);
        c.DrawRelief(Box(15, 74, 70, 17, 6), Tint.Of(0xF29A14), 5, 0.8f);
        foreach (var (x, y, colour) in new[] { (50f, 58f, Red), (30f, 62f, Blue), (70f, 62f, Blue) }) c.DrawRelief(Circle(x, y, 7), colour,
            5, 0.9f);
    }

    public static void EmptyStar(SKCanvas c) =>
        c.DrawRelief(StarPath(50, 52, 45, 0.54f), Tint.Of(0xB7A98E), 12, 0.2f);

    /// <summary>A sun with short points, for price cuts.</summary>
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

    public static void List(SKCanvas c)
    {
        foreach (var y in new[] { 20f, 50f, 80f })
        {
            c.DrawRelief(Circle(15, y, 9), White, 4, 0.2f);
            c.DrawRelief(Box(32, y - 8, 62, 16, 7), White, 5, 0.2f);
        }
    }

    public static void Refresh(SKCanvas c)
    {
        c.DrawRelief(Without(Without(Circle(50, 52, 41), Circle(50, 52, 26)), Path("M50 52 L104 34 L96 -8 L50 2 Z")), White, 5, 0.2f);
        c.DrawRelief(Path("M46 -4 L78 16 L48 38 Z"), White, 4, 0.2f);
    }
}
