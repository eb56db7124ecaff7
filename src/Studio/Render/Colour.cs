using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Converts colours between sRGB, in which they are written, and linear light, with which they are shaded.</summary>
public static class Colour
{
    public static Vector3 Linear(uint hex) => new(
        ToLinear((hex >> 16 & 255) / 255f),
        ToLinear((hex >> 8 & 255) / 255f),
        ToLinear((hex & 255) / 255f));

    public static Vector3 Linear(SKColor c) => Linear((uint)(c.Red << 16 | c.Green << 8 | c.Blue));

    public static byte ToSrgbByte(float linear)
    {
        var c = Math.Clamp(linear, 0f, 1f);
        var s = c <= 0.0031308f ? c * 12.92f : 1.055f * MathF.Pow(c, 1 / 2.4f) - 0.055f;
        return (byte)(s * 255f + 0.5f);
    }

    /// <summary>Compresses bright light towards white instead of clipping it, so that patterns stay visible on sunny walls.</summary>
    public static Vector3 Shoulder(Vector3 c) => new(Shoulder(c.X), Shoulder(c.Y), Shoulder(c.Z));

    private static float Shoulder(float x)
    {
        const float knee = 0.62f;
        return x <= knee ? x : knee + (1 - knee) * (1 - MathF.Exp(-(x - knee) / (1 - knee)));
    }

    public static Vector3 Saturate(Vector3 c, float amount)
    {
        var grey = new Vector3(Vector3.Dot(c, new Vector3(0.2126f, 0.7152f, 0.0722f)));
        return Vector3.Max(Vector3.Zero, Vector3.Lerp(grey, c, amount));
    }

    private static float ToLinear(float s) => s <= 0.04045f ? s / 12.92f : MathF.Pow((s + 0.055f) / 1.055f, 2.4f);
}
