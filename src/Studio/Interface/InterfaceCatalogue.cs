using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Pictures of the interface other than icons. Panels, frames and ribbons aren't among them: the game draws them as vector shapes.
/// </summary>
public sealed class InterfaceCatalogue : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        Flat("ui-burst", 208, Burst),
        Flat("ui-light", 512, Light),
        Flat("ui-balloon", 208, Balloon) with { Origin = new(104, 196) },
        Paper("ui-paper", 1),
        Paper("ui-paper-tilted", 0.66f),
        Paper("ui-paper-edge", 0.35f),
    ];

    private static FlatPicture Flat(string name, int size, Action<SKCanvas> paint) => new(Category.Interface, name, size, size, paint);

    /// <summary>Draws a piece of confetti. The game colours and turns it.</summary>
    private static FlatPicture Paper(string name, float height) => new(Category.Interface, name, 52, 34, canvas =>
    {
        canvas.Translate(26, 15);
        canvas.Scale(1, height);
        canvas.Fill(new(-24, -10, 24, 16), 6, Tint.Of(0xA6A6A6));
        canvas.Fill(new(-24, -13, 24, 13), 6, SKColors.White);
    });

    /// <summary>Draws the jagged star behind a reduced price.</summary>
    private static void Burst(SKCanvas canvas)
    {
        var red = Tint.Of(0xF04B3E);
        canvas.Scale(2);
        using var rim = Icons.Jagged(52, 52, 51, 14);
        canvas.DrawRelief(rim, Tint.Deep(red, 0.4f), 3, 0);
        using var face = Icons.Jagged(52, 50, 46, 14);
        canvas.DrawRelief(face, red, 7, 0.4f);
    }

    /// <summary>Draws rays from the middle, to be shown over any background.</summary>
    private static void Light(SKCanvas canvas)
    {
        canvas.Rays(256, 256, 512, Tint.Of(0xFFFFFF, 0.26f));
        using var glow = new SKPaint();
        SKColor[] colours = [Tint.Of(0xFFFFFF, 0.75f), Tint.Of(0xFFFFFF, 0)];
        glow.Shader = SKShader.CreateRadialGradient(new(256, 256), 300, colours, SKShaderTileMode.Clamp);
        canvas.DrawRect(new(0, 0, 512, 512), glow);
    }

    /// <summary>Draws a balloon for icons above buildings. The position of the picture is its tip.</summary>
    private static void Balloon(SKCanvas canvas)
    {
        using var shape = SKPath.ParseSvgPathData("M104 196 L71 143.5 A73 73 0 1 1 137 143.5 Z");
        using var shadow = new SKPaint { Color = Tint.Of(0x101840, 0.38f), IsAntialias = true };
        shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
        using var rim = new SKPaint { Color = Tint.Of(0x2C5A94), IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 8 };
        rim.StrokeJoin = SKStrokeJoin.Round;
        using var face = new SKPaint { IsAntialias = true };
        face.Shader = SKShader.CreateLinearGradient(new(0, 8), new(0, 196), [SKColors.White, Tint.Of(0xCFE4F6)], SKShaderTileMode.Clamp);
        canvas.Save();
        canvas.Translate(3, 7);
        canvas.DrawPath(shape, shadow);
        canvas.Restore();
        canvas.DrawPath(shape, rim);
        canvas.DrawPath(shape, face);
    }
}
