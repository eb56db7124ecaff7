using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A cloud of several round puffs, in pixels of the map. Smoke is a dark cloud.</summary>
public readonly record struct Cloud(float X, float Y, float Width, float Height, int Seed, bool Smoke = false);

/// <summary>
/// Paints clouds as a height map of half balls, lit by the sun. Their alpha decreases towards the edge, so that they stay soft at any size.
/// </summary>
public static class Clouds
{
    public const int Version = 2;

    private static readonly Vector3 ToSun = Vector3.Normalize(new(-0.50f, -0.62f, 0.60f));
    private static readonly Vector3 Bright = Colour.Linear(0xFFFFFF), Shade = Colour.Linear(0xA6C6EE);
    private static readonly Vector3 SmokeBright = Colour.Linear(0xC4B4B4), SmokeShade = Colour.Linear(0x5C5064);

    public static SKBitmap Paint(Cloud cloud)
    {
        int width = (int)(cloud.Width * 1.5f), height = (int)(cloud.Height * 1.7f);
        var puffs = Puffs(cloud, width / 2f, height / 2f);

        // The difference in height up to which balls melt into each other. On a small cloud, a larger one would leave creases.
        var softness = MathF.Min(18, cloud.Height / 9);
        var relief = new float[width * height];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++) relief[y * width + x] = Height(new(x, y), puffs, cloud.Seed, softness);
        });
        var pixels = new byte[width * height * 4];
        Parallel.For(1, height - 1, y =>
        {
            for (var x = 1; x < width - 1; x++)
            {
                var i = y * width + x;
                var thick = relief[i];
                if (thick <= 0) continue;
                var normal = Vector3.Normalize(new(relief[i - 1] - relief[i + 1], relief[i - width] - relief[i + width], 2.0f));
                var light = Math.Clamp(0.26f + 0.86f * Vector3.Dot(normal, ToSun), 0, 1);
                var colour = cloud.Smoke ? Vector3.Lerp(SmokeShade, SmokeBright, light) : Vector3.Lerp(Shade, Bright, light);
                var alpha = Noise.Step(0, 0.17f * cloud.Height, thick) * (cloud.Smoke ? 0.80f : 0.96f);
                pixels[i * 4] = Colour.ToSrgbByte(colour.X);
                pixels[i * 4 + 1] = Colour.ToSrgbByte(colour.Y);
                pixels[i * 4 + 2] = Colour.ToSrgbByte(colour.Z);
                pixels[i * 4 + 3] = (byte)(alpha * 255);
            }
        });
        return Pixels.ToBitmap(pixels, width, height);
    }

    private static (Vector2 Place, float Radius)[] Puffs(Cloud cloud, float x, float y)
    {
        const int count = 26;
        return [.. Enumerable.Range(0, count).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f + cloud.Seed);
            var away = MathF.Sqrt(i / (float)count);
            var size = cloud.Height * (0.34f - 0.17f * away) * (0.8f + 0.5f * Noise.Hash(i, cloud.Seed));
            return (new Vector2(x + cos * away * cloud.Width * 0.46f, y + sin * away * cloud.Height * 0.40f), size);
        })];
    }

    /// <summary>Returns the height at a position: smoothly combined half balls with noise at their edges.</summary>
    private static float Height(Vector2 p, (Vector2 Place, float Radius)[] puffs, int seed, float softness)
    {
        var bent = p + new Vector2(Noise.Smooth(p / 22, seed) - 0.5f, Noise.Smooth(p / 22, seed + 3) - 0.5f) * 13;
        var height = 0f;
        foreach (var (place, radius) in puffs)
        {
            var inside = 1 - Vector2.DistanceSquared(bent, place) / (radius * radius);
            if (inside <= 0) continue;
            var here = MathF.Sqrt(inside) * radius;
            var near = MathF.Max(0, softness - MathF.Abs(height - here)) / softness;
            height = MathF.Max(height, here) + near * near * softness / 4;
        }
        return height;
    }
}
