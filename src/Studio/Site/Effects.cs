using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Small particles for the effects of the game. It colours the white ones.</summary>
public sealed class Effects : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        new FlatPicture(Category.Site, "effect-puff", 96, 96, Puff),
        new FlatPicture(Category.Site, "effect-sparkle", 64, 64, Sparkle),
        new FlatPicture(Category.Site, "effect-glow", 96, 96, Glow),
        new SolidPicture(Category.Site, "effect-flag", Vector3.Zero, () => Flag()),
        new SolidPicture(Category.Site, "effect-flag-mirrored", Vector3.Zero, () => [.. Flag().Select(f => f.Mirrored())]),
    ];

    private static IReadOnlyList<Mesh> Flag()
    {
        const int frames = 8;
        return [.. Enumerable.Range(0, frames).Select(i => Scenery.Plant(m => m.Cloth(Vector3.Zero, 0xFFFFFF, i / (float)frames)))];
    }

    /// <summary>Draws a small cloud for dust, smoke and steam.</summary>
    private static void Puff(SKCanvas canvas)
    {
        foreach (var (x, y, radius) in new[] { (34f, 56f, 24f), (62f, 58f, 22f), (48f, 38f, 27f), (50f, 56f, 26f) })
        {
            using var ball = new SKPaint { IsAntialias = true };
            ball.Shader = SKShader.CreateRadialGradient(
                new(x - radius * 0.3f, y - radius * 0.4f), radius * 1.3f,
                [Tint.Of(0xFFFFFF), Tint.Of(0xE9EDF3, 0.9f), Tint.Of(0xCBD2DE, 0)], [0, 0.55f, 1], SKShaderTileMode.Clamp);
            canvas.DrawCircle(x, y, radius, ball);
        }
    }

    private static void Glow(SKCanvas canvas)
    {
        using var glow = new SKPaint { IsAntialias = true };
        SKColor[] fading = [Tint.Of(0xFFFFFF, 0.9f), Tint.Of(0xFFFFFF, 0.35f), Tint.Of(0xFFFFFF, 0)];
        glow.Shader = SKShader.CreateRadialGradient(new(48, 48), 48, fading, [0, 0.35f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(48, 48, 48, glow);
    }

    private static void Sparkle(SKCanvas canvas)
    {
        using var glow = new SKPaint { IsAntialias = true };
        SKColor[] fading = [Tint.Of(0xFFFFFF, 0.7f), Tint.Of(0xFFFFFF, 0)];
        glow.Shader = SKShader.CreateRadialGradient(new(32, 32), 26, fading, SKShaderTileMode.Clamp);
        canvas.DrawCircle(32, 32, 26, glow);
        using var star = SKPath.ParseSvgPathData("M32 2 Q34 30 62 32 Q34 34 32 62 Q30 34 2 32 Q30 30 32 2 Z");
        using var light = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawPath(star, light);
    }
}
