using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Renders the shadow of a mesh on flat ground: areas that the sun doesn't reach, and a darker rim where something touches the ground.
/// </summary>
public static class GroundShadow
{
    /// <summary>Part of the fingerprint of shadows. Increase it with every change that should redraw all of them.</summary>
    public const int Version = 1;

    /// <summary>How much smaller shadows are than pictures. Their soft edges don't need more pixels.</summary>
    public const int Scale = 2;

    private const int Tile = Layer.Tile / Scale, Rays = 24;
    private const float SunPart = 0.46f, ContactPart = 0.40f, ContactReach = 0.5f, Far = 40;
    private static readonly SKColor Tone = new(10, 41, 64);

    public static Layer Render(Mesh mesh)
    {
        var bvh = new Bvh(mesh.Triangles);
        var cast = mesh.Corners.SelectMany(c => new[] { c with { Z = 0 }, c - Light.ToSun * (MathF.Max(0, c.Z) / Light.ToSun.Z) });
        var (left, top, width, height) = Frame.Around(cast, Tile, margin: 16);
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var place = Iso.Ground(new Vector2(left + x + 0.5f, top + y + 0.5f), Tile) + new Vector3(0, 0, 1e-3f);
                var (sun, contact) = (0f, 0f);
                for (var i = 0; i < Rays; i++)
                {
                    if (!bvh.Trace(place, Light.SunRay(Light.Spread(x, y, i, seed: 3)), Far, any: true).Missed) sun += 1f / Rays;
                    if (!bvh.Trace(place, Light.ScatterRay(Vector3.UnitZ, Light.Spread(x, y, i, seed: 4)), ContactReach,
                        any: true).Missed) contact += 1f / Rays;
                }
                var alpha = 1 - (1 - sun * SunPart) * (1 - contact * ContactPart);
                var o = (y * width + x) * 4;
                pixels[o] = Tone.Red;
                pixels[o + 1] = Tone.Green;
                pixels[o + 2] = Tone.Blue;
                pixels[o + 3] = (byte)(alpha * 255);
            }
        });
        return new(Softened(Pixels.ToBitmap(pixels, width, height)), new(-left, -top));
    }

    /// <summary>Blurs the shadow slightly, because the small number of rays makes it grainy.</summary>
    private static SKBitmap Softened(SKBitmap shadow)
    {
        var soft = new SKBitmap(shadow.Width, shadow.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(soft);
        using var image = SKImage.FromBitmap(shadow);
        using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.6f, 1.6f) };
        canvas.DrawImage(image, 0, 0, default, blur);
        return soft;
    }
}
