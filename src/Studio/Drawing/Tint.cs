using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Mixes colours for flat drawings.</summary>
public static class Tint
{
    public static SKColor Of(uint hex, float alpha = 1) =>
        new((byte)(hex >> 16), (byte)(hex >> 8), (byte)hex, (byte)(alpha * 255));

    public static SKColor Mix(SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t),
        (byte)(a.Green + (b.Green - a.Green) * t),
        (byte)(a.Blue + (b.Blue - a.Blue) * t),
        (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    /// <summary>Mixes a colour with warm white.</summary>
    public static SKColor Light(SKColor c, float t) => Mix(c, Of(0xFFFBE8), t);

    /// <summary>Mixes a colour with dark blue, which looks livelier than black.</summary>
    public static SKColor Deep(SKColor c, float t) => Mix(c, Of(0x1B1F4A), t);
}
