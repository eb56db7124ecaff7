using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Renders icons. They are drawn in a box of 100×100, and all get the same dark outline and soft shadow.</summary>
public static class Icon
{
    /// <summary>Part of the fingerprint of icons. Increase it with every change that should redraw all of them.</summary>
    public const int Version = 1;

    private const int Size = 256, LargeSize = 640;
    private const float Rim = 3.0f, FineRim = 1.3f;
    private const float Content = 0.88f;   // leaves space for outline and shadow

    /// <param name="large">
    /// Whether the icon is shown with more than 150 pixels: then it has more pixels, and a relatively thinner outline.
    /// </param>
    public static SKBitmap Render(Action<SKCanvas> draw, bool large = false)
    {
        var size = large ? LargeSize : Size;
        using var plain = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(plain))
        {
            canvas.Clear();
            canvas.Scale(size / 100f);
            canvas.Translate(50, 48.5f);
            canvas.Scale(Content);
            canvas.Translate(-50, -50);
            draw(canvas);
        }
        return Finished(plain, large ? FineRim : Rim);
    }

    /// <summary>Draws a rendered mesh so that its visible part fills the box.</summary>
    public static void Fill(SKCanvas canvas, SKBitmap picture)
    {
        var seen = Visible(picture);
        var scale = 100f / Math.Max(seen.Width, seen.Height);
        using var image = SKImage.FromBitmap(picture);
        var place = SKRect.Create(50 - seen.Width * scale / 2, 50 - seen.Height * scale / 2, seen.Width * scale, seen.Height * scale);
        canvas.DrawImage(image, seen, place, new SKSamplingOptions(SKCubicResampler.Mitchell));
    }

    private static SKRect Visible(SKBitmap picture)
    {
        var seen = SKRect.Empty;
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
                if (picture.GetPixel(x, y).Alpha > 8)
                    seen = seen.IsEmpty ? SKRect.Create(x, y, 1, 1) : SKRect.Union(seen, SKRect.Create(x, y, 1, 1));
        return seen;
    }

    private static SKBitmap Finished(SKBitmap plain, float wide)
    {
        var unit = plain.Width / 100f;
        var finished = new SKBitmap(plain.Width, plain.Width, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(finished);
        using var image = SKImage.FromBitmap(plain);
        canvas.Clear();
        using var grown = SKImageFilter.CreateDilate(wide * unit, wide * unit);
        using var round = SKImageFilter.CreateBlur(0.55f * unit, 0.55f * unit, grown);
        using var rim = new SKPaint { ImageFilter = SKImageFilter.CreateColorFilter(Solid(0x33284F, 1.0f), round) };
        using var shadow = new SKPaint
        {
            ImageFilter = SKImageFilter.CreateColorFilter(Solid(0x14183C, 0.34f),
            SKImageFilter.CreateBlur(1.6f * unit, 1.6f * unit, grown))
        };
        canvas.DrawImage(image, 0, 3.2f * unit, default, shadow);
        canvas.DrawImage(image, 0, 0, default, rim);
        canvas.DrawImage(image, 0, 0, default(SKSamplingOptions));
        return finished;
    }

    /// <summary>Replaces the colour and keeps the alpha, with slightly sharper edges.</summary>
    private static SKColorFilter Solid(uint hex, float alpha)
    {
        var c = Tint.Of(hex);
        return SKColorFilter.CreateColorMatrix(
        [
            0, 0, 0, 0, c.Red / 255f,
            0, 0, 0, 0, c.Green / 255f,
            0, 0, 0, 0, c.Blue / 255f,
            0, 0, 0, 1.5f * alpha, 0,
        ]);
    }
}
