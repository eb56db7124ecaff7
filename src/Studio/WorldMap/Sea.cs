/*
 * Computes the sea's colour for single points and averages them into pixels. Paint calls At for
 * the samples, At layers depth, waves and sunlight, and Foam adds the white lines last, so that
 * the sunlight doesn't change them. Colours stay linear until Paint converts the averages to
 * bytes.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Paints a still picture of the sea from above, with shallow water around the islands and light on the waves.</summary>
public static class Sea
{
    /// <summary>Part of the fingerprint. Increase it with every change of the sea or of the islands' shores.</summary>
    public const int Version = 1;

    /// <summary>
    /// The limit of the distance to the shore, in tiles. It lies only a little beyond 2.3, where
    /// the deepest colour is reached, so noise can still vary the colour of the open sea.
    /// </summary>
    private const float Shelf = 2.6f;

    public static SKBitmap Paint(int width, int height)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var sum = Vector3.Zero;
                // The four samples lie at different heights within the pixel, which smooths flat,
                // nearly horizontal lines such as foam.
                foreach (var (dx, dy) in new[] { (0.25f, 0.15f), (0.75f, 0.40f), (0.25f, 0.65f), (0.75f, 0.90f) })
                    sum += At(new Vector2(x + dx, y + dy), width, height) / 4;
                var i = (y * width + x) * 4;
                pixels[i] = Colour.ToSrgbByte(sum.X);
                pixels[i + 1] = Colour.ToSrgbByte(sum.Y);
                pixels[i + 2] = Colour.ToSrgbByte(sum.Z);
                pixels[i + 3] = 255;
            }
        });
        return Pixels.ToBitmap(pixels, width, height);
    }

    /// <summary>
    /// The pixel is a place on the map and isn't scaled by width and height, which only position
    /// the sunlight.
    /// </summary>
    private static Vector3 At(Vector2 pixel, int width, int height)
    {
        var offshore = MathF.Min(Shelf, MapShore.Offshore(pixel));
        var p = pixel / new Vector2(100, 50);
        var bent = p + new Vector2(Noise.Cloud(p * 0.5f, 61), Noise.Cloud(p * 0.5f, 62)) * 2.2f;
        // The noise fades out below a distance of 0.2, so that the shallow water follows the shore
        // exactly.
        var depth = offshore + (Noise.Cloud(p * 0.35f, 60) - 0.5f) * 1.1f * Noise.Step(0.2f, 1, offshore);

        var colour = Vector3.Lerp(Hex(0x9CF0DC), Hex(0x3CCBDC), Noise.Step(0.05f, 0.50f, depth));
        colour = Vector3.Lerp(colour, Hex(0x1E9AD2), Noise.Step(0.35f, 1.15f, depth));
        colour = Vector3.Lerp(colour, Hex(0x1468B4), Noise.Step(0.9f, 2.3f, depth));
        colour *= 0.90f + 0.22f * Noise.Cloud(bent * new Vector2(0.35f, 0.5f), 63);

        var (nearest, next) = Noise.Spots(bent * 1.15f, 64);
        // The two distances are equal on the border between two spots, so the light forms a net of
        // thin lines, shown only in patches.
        var web = MathF.Pow(1 - Noise.Step(0, 0.16f, next - nearest), 2) * Noise.Step(0.42f, 0.75f, Noise.Smooth(p * 0.55f, 65));
        colour = Vector3.Lerp(colour, Hex(0x9CE4F4), web * (0.12f + 0.16f * (1 - Noise.Step(0.4f, 1.6f, offshore))));
        var swell = MathF.Sin((bent.Y * 1.9f + bent.X * 0.55f) * 5.2f) * Noise.Step(0.45f, 0.8f,
            Noise.Smooth(bent * new Vector2(0.9f, 1.6f), 66));
        // Only crests above 0.55 count, stretched to the range 0 to 1: a swell of 0.775 gives half
        // of 0.26.
        colour = Vector3.Lerp(colour, Hex(0xBDF0FA), 0.26f * MathF.Max(0, swell - 0.55f) / 0.45f);

        var sun = 1 - Noise.Step(0, 1, Vector2.Distance(pixel / new Vector2(width, height), new(0.30f, 0.12f)) / 1.05f);
        colour *= 0.86f + 0.34f * sun;
        return Foam(colour, p, offshore);
    }

    /// <summary>
    /// Draws a closed line at the shore and two broken ones at 0.13 and 0.26 tiles. The strongest
    /// one counts instead of their sum, so the white never exceeds 0.95.
    /// </summary>
    private static Vector3 Foam(Vector3 colour, Vector2 p, float offshore)
    {
        var swell = (Noise.Cloud(p * 2.4f, 67) - 0.5f) * 0.08f;
        var edge = 1 - Noise.Step(0.025f, 0.05f, offshore + swell * 0.5f);
        var second = Band(offshore + swell, 0.13f, 0.018f) * Noise.Step(0.30f, 0.5f, Noise.Smooth(p * 2.5f, 68));
        var third = Band(offshore + swell * 1.5f, 0.26f, 0.014f) * Noise.Step(0.45f, 0.6f, Noise.Smooth(p * 2, 69));
        return Vector3.Lerp(colour, Vector3.One, MathF.Max(edge * 0.95f, MathF.Max(second * 0.65f, third * 0.40f)));

        static float Band(float x, float centre, float half) => 1 - Noise.Step(half * 0.4f, half, MathF.Abs(x - centre));
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
