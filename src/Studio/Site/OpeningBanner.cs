using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The ribbon in front of a finished building, which falls when it is cut, and other things for the opening.</summary>
public sealed class OpeningBanner : ICatalogue
{
    private const int Width = 440, Height = 260, Steps = 12;
    private const float Left = 24, Right = Width - 24, Middle = Width / 2f, Top = 74, Sag = 34;
    private static readonly SKColor Red = Tint.Of(0xF2463C), Dark = Tint.Of(0xC42A30), Gold = Tint.Of(0xFFC531);

    public IEnumerable<IStudioWork> Works =>
    [
        new FlatPicture(Category.Site, "banner-ribbon", Width, Height, c => Draw(c, 0)),
        new FlatPicture(Category.Site, "banner-cut", Width, Height, [.. Enumerable.Range(0, Steps).Select(i => Frame(i / (Steps - 1f)))]),
        new FlatPicture(Category.Site, "banner-scissors", 176, 176, Scissors),
        new FlatPicture(Category.Site, "banner-balloons", 200, 300, Balloons) { Origin = new(100, 292) },
    ];

    private static Action<SKCanvas> Frame(float cut) => canvas => Draw(canvas, cut);

    /// <param name="cut">0 for the whole ribbon; at 1 both halves hang down from their posts.</param>
    private static void Draw(SKCanvas canvas, float cut)
    {
        var fall = cut * cut;
        foreach (var (end, way) in new[] { (Left, 1), (Right, -1) })
        {
            var tip = new SKPoint(float.Lerp(Middle, end + way * 30, fall), float.Lerp(Top + Sag, Height - 22, fall));
            var belly = new SKPoint(float.Lerp((end + Middle) / 2, end + way * 46, fall), float.Lerp(Top + Sag + 8, Top + 96 * fall, fall));
            using var band = Band(new(end, Top - 26), belly, tip, 17);
            canvas.Save();
            canvas.ClipRect(new(Left, 0, Right, Height));   // hides corners behind the posts
            canvas.DrawRelief(band, Red, 9, 0.5f);
            canvas.Restore();
            using var post = Post(end);
            canvas.DrawRelief(post, Gold, 7, 0.9f);
        }
        Bow(canvas, cut);
    }

    private static void Bow(SKCanvas canvas, float cut)
    {
        canvas.Save();
        canvas.Translate(Middle, Top + Sag + 130 * cut * cut);
        canvas.RotateDegrees(50 * cut);
        canvas.Scale(1 - 0.75f * MathF.Max(0, cut - 0.4f));
        foreach (var way in new[] { -1, 1 })
        {
            canvas.Save();
            canvas.Scale(way, 1);
            using var tail = SKPath.ParseSvgPathData("M2 4 L34 70 L46 54 L62 60 L26 0 Z");
            canvas.DrawRelief(tail, Dark, 6, 0.3f);
            using var loop = SKPath.ParseSvgPathData("M4 0 C18 -42 66 -46 74 -18 C80 8 40 26 4 6 Z");
            canvas.DrawRelief(loop, Red, 11, 0.6f);
            using var inside = SKPath.ParseSvgPathData("M18 -4 C30 -24 54 -28 58 -14 C60 0 40 8 18 2 Z");
            canvas.DrawRelief(inside, Dark, 5, 0.2f);
            canvas.Restore();
        }
        using var knot = new SKPathBuilder();
        knot.AddRoundRect(new SKRoundRect(new(-15, -16, 15, 17), 11));
        using var path = knot.Detach();
        canvas.DrawRelief(path, Red, 9, 0.7f);
        canvas.Restore();
    }

    private static SKPath Post(float x)
    {
        using var post = new SKPathBuilder();
        post.AddRoundRect(new SKRoundRect(new(x - 7, Top - 40, x + 7, Height - 12), 6));
        post.AddCircle(x, Top - 46, 13);
        return post.Detach();
    }

    /// <summary>Returns a strip of cloth along a curve.</summary>
    private static SKPath Band(SKPoint from, SKPoint by, SKPoint to, float half)
    {
        using var line = new SKPathBuilder();
        line.MoveTo(from);
        line.QuadTo(by, to);
        using var curve = line.Detach();
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = half * 2 };
        return pen.GetFillPath(curve)!;
    }

    private static void Scissors(SKCanvas canvas)
    {
        canvas.Scale(1.76f);
        canvas.RotateDegrees(-24, 50, 50);
        foreach (var way in new[] { -1, 1 })
        {
            canvas.Save();
            canvas.RotateDegrees(way * 17, 50, 52);
            canvas.Scale(way, 1, 50, 50);
            using var blade = SKPath.ParseSvgPathData("M44 60 L47 4 Q54 10 56 24 L56 62 Z");
            canvas.DrawRelief(blade, Tint.Of(0xDCE8F4), 4, 0.9f);
            using var grip = SKPath.ParseSvgPathData(
                "M44 54 L55 54 L51 67 C57 74 54 95 39 95 C23 95 23 69 40 66 Z M39 74 C31 75 31 87 39 87 C47 87 47 75 39 74 Z");
            grip.FillType = SKPathFillType.EvenOdd;
            canvas.DrawRelief(grip, Gold, 6, 0.9f);
            canvas.Restore();
        }
        using var screw = new SKPathBuilder();
        screw.AddCircle(50, 54, 4.5f);
        using var path = screw.Detach();
        canvas.DrawRelief(path, Tint.Of(0x8A97AB), 2, 0.8f);
    }

    private static void Balloons(SKCanvas canvas)
    {
        using var thread = new SKPaint { Color = Tint.Of(0xFFF8EC), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3 };
        using var gleam = new SKPaint { Color = Tint.Of(0xFFFFFF, 0.72f), IsAntialias = true };
        foreach (var (x, y, colour) in new[] { (52f, 104f, 0x2FA0EEu), (148f, 96f, 0xFFC531u), (100f, 64f, 0xF2463Cu) })
        {
            canvas.Save();
            canvas.Translate(x, y);
            using var line = SKPath.ParseSvgPathData(FormattableString.Invariant($"M0 52 Q8 120 {100 - x} {290 - y}"));
            canvas.DrawPath(line, thread);
            using var skin = SKPath.ParseSvgPathData(
                "M0 56 C-30 40 -46 6 -40 -18 C-30 -62 30 -62 40 -18 C46 6 30 40 0 56 Z");
            canvas.DrawRelief(skin, Tint.Of(colour), 11, 0.5f);
            using var shine = SKPath.ParseSvgPathData(
                "M-26 -20 C-24 -40 -12 -48 -2 -46 C-14 -38 -18 -30 -18 -18 C-18 -12 -26 -12 -26 -20 Z");
            canvas.DrawPath(shine, gleam);
            canvas.Restore();
        }
    }
}
