using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Shades a flat shape like a cushion. The blurred shape is used as a height map, whose slope gives the normals for a light at the upper
/// left. All parts of icons are drawn with it, so that their light is the same.
/// </summary>
public static class Relief
{
    /// <summary>Part of the fingerprint of icons and controls. Increase it with every change that should redraw all of them.</summary>
    public const int Version = 2;

    private static readonly Vector3 ToLamp = Vector3.Normalize(new(-0.45f, -0.72f, 0.62f));

    /// <param name="bevel">Width of the rounded edge, in canvas units.</param>
    /// <param name="gloss">0 for paper, 1 for polished metal.</param>
    public static void DrawRelief(this SKCanvas canvas, SKPath path, SKColor colour, float bevel = 7, float gloss = 0.5f)
    {
        if (DrawingRecorder.TryRecord(canvas, path, colour, bevel, gloss)) return;
        var scale = canvas.TotalMatrix.MapRadius(1);
        using var shape = new SKPath(path);
        shape.Transform(canvas.TotalMatrix);
        var box = SKRectI.Ceiling(shape.Bounds);
        box.Inflate(2, 2);
        using var mask = Mask(shape, box);
        using var lit = Light(mask, Soften(mask, bevel * scale * 0.5f), colour, bevel * scale, gloss);
        canvas.Save();
        canvas.ResetMatrix();
        using var image = SKImage.FromBitmap(lit);
        canvas.DrawImage(image, box.Left, box.Top, default(SKSamplingOptions));
        canvas.Restore();
    }

    private static SKBitmap Mask(SKPath shape, SKRectI box)
    {
        var mask = new SKBitmap(box.Width, box.Height, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(mask);
        canvas.Clear();
        canvas.Translate(-box.Left, -box.Top);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawPath(shape, paint);
        return mask;
    }

    /// <summary>
    /// Blurs the shape into heights from 0 to 1. They are floats, because the steps between byte values are visible on wide slopes.
    /// </summary>
    private static float[] Soften(SKBitmap mask, float blur)
    {
        var width = mask.Width;
        var height = mask.Height;
        var stride = mask.RowBytes;
        var inside = mask.Bytes;
        var heights = new float[width * height];
        for (var i = 0; i < heights.Length; i++) heights[i] = inside[i / width * stride + i % width] / 255f;
        var reach = (int)MathF.Ceiling(blur * 3);
        var weights = Enumerable.Range(-reach, reach * 2 + 1).Select(x => MathF.Exp(-x * x / (2 * blur * blur))).ToArray();
        var sum = weights.Sum();
        return Along(Along(heights, width, height, 1, width), height, width, width, 1);

        float[] Along(float[] from, int length, int lines, int step, int next)
        {
            var to = new float[from.Length];
            for (var line = 0; line < lines; line++)
                for (var x = 0; x < length; x++)
                {
                    var total = 0f;
                    for (var k = Math.Max(-reach, -x); k <= Math.Min(reach, length - 1 - x); k++)
                        total += from[line * next + (x + k) * step] * weights[k + reach];
                    to[line * next + x * step] = total / sum;
                }
            return to;
        }
    }

    private static SKBitmap Light(SKBitmap mask, float[] heights, SKColor colour, float bevel, float gloss)
    {
        int width = mask.Width, height = mask.Height;
        var inside = mask.Bytes;
        var stride = mask.RowBytes;
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var alpha = inside[y * stride + x];
                if (alpha == 0) continue;
                var slope = new Vector2(Height(x + 1, y) - Height(x - 1, y), Height(x, y + 1) - Height(x, y - 1)) * bevel * 0.9f;
                var normal = Vector3.Normalize(new(-slope.X, -slope.Y, 1));
                var light = Vector3.Dot(normal, ToLamp) - ToLamp.Z + 0.10f - 0.22f * y / height;
                var tone = light > 0 ? Tint.Light(colour, MathF.Min(0.85f, light * 1.15f))
                    : Tint.Mix(colour, Shade(colour), MathF.Min(1, -light * 1.25f));
                var half = Vector3.Normalize(ToLamp + Vector3.UnitZ);
                tone = Tint.Mix(tone, SKColors.White, MathF.Min(1, MathF.Pow(MathF.Max(0, Vector3.Dot(normal, half)), 42) * gloss));
                var i = (y * width + x) * 4;
                pixels[i] = tone.Red;
                pixels[i + 1] = tone.Green;
                pixels[i + 2] = tone.Blue;
                pixels[i + 3] = alpha;
            }
        return Pixels.ToBitmap(pixels, width, height);

        float Height(int x, int y) => heights[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)];
    }

    /// <summary>Returns the colour of shaded areas: darker and more saturated, but not greyer.</summary>
    private static SKColor Shade(SKColor c)
    {
        c.ToHsv(out var hue, out var saturation, out var value);
        var cooler = hue is > 20 and < 70 ? hue - 14 : hue;
        return SKColor.FromHsv(cooler, MathF.Min(100, saturation * 1.15f + 8), value * 0.50f);
    }
}
