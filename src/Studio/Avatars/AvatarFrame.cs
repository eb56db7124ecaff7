using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A rounded frame with a bright gradient. Hats and hair may rise above its upper edge, which gives it depth.</summary>
public static class AvatarFrame
{
    /// <summary>Raise it with every change that should show in all avatars.</summary>
    public const int Version = 1;

    private const int Size = 256;
    private const float Radius = 62;
    private static readonly SKRect Box = new(16, 28, 240, 248);

    public static SKBitmap Draw(Figure figure, SKColor light, SKColor deep, bool premium)
    {
        var picture = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        using (var shadow = new SKPaint
        {
            Color = Tint.Of(0x0C1638, 0.35f),
            IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4)
        })
            canvas.DrawRoundRect(new(Box.Left, Box.Top + 5, Box.Right, Box.Bottom + 5), Radius, Radius, shadow);
        canvas.Fill(Box, Radius, premium ? Tint.Of(0x9A5A10) : Tint.Deep(deep, 0.55f));
        canvas.Gradient(Boxes.Grown(Box, -3), Radius - 3, premium ? Tint.Of(0xFFF2A8) : SKColors.White,
            premium ? Tint.Of(0xF2A41E) : Tint.Of(0xD6E6F6));
        var inner = Boxes.Grown(Box, premium ? -13 : -10);
        canvas.Gradient(inner, Radius - 10, light, deep);

        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(inner, Radius - 10), antialias: true);
        canvas.Rays(inner.MidX, inner.MidY, inner.Height, Tint.Of(0xFFFFFF, premium ? 0.34f : 0.13f));
        using (var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(inner.MidX - 20, inner.Top + 60), 130,
            [Tint.Of(0xFFFFFF, 0.55f), Tint.Of(0xFFFFFF, 0)], SKShaderTileMode.Clamp)
        })
            canvas.DrawRect(inner, glow);
        canvas.Restore();

        using var head = PortraitRenderer.Render(figure, new(new(0, -0.06f), 3.75f, Size, Size));
        using var window = new SKPathBuilder();
        window.AddRoundRect(new SKRoundRect(inner, Radius - 10));
        window.AddRect(new(inner.Left + 4, 0, inner.Right - 4, inner.MidY));
        using var visible = window.Detach();
        canvas.ClipPath(visible, antialias: true);
        using var image = SKImage.FromBitmap(head);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(3, 5, 5, 5, Tint.Deep(deep, 0.7f).WithAlpha(110)) };
        canvas.DrawImage(image, 0, 0, default, soft);
        return picture;
    }
}
