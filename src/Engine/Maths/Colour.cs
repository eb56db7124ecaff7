using System.Globalization;
using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// A colour whose components aren't premultiplied by alpha. They are between 0 and 1; in colours that are added to others, they may go
/// beyond.
/// </summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>Converts 0xRRGGBB to a colour: 0xFF8000 is orange.</summary>
    public static Colour Hex(uint rgb, float alpha = 1) => new(((rgb >> 16) & 255) / 255f, ((rgb >> 8) & 255) / 255f, (rgb & 255) / 255f, alpha);

    public static bool TryParse(ReadOnlySpan<char> hex, out Colour colour)
    {
        var isNumber = uint.TryParse(hex.TrimStart('#'), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value);
        colour = hex.Length == 9 ? Hex(value >> 8, (value & 255) / 255f) : Hex(value);
        return isNumber && hex.Length is 7 or 9;
    }

    public static Colour Lerp(Colour from, Colour to, float share) => FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), share));

    public static Colour operator *(Colour a, Colour b) => FromVector(a.ToVector() * b.ToVector());

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector() => new(R, G, B, A);

    /// <summary>Eight bits for each component, with red in the lowest byte, as in <see cref="Vertex"/>.</summary>
    public uint ToRgba()
    {
        var scaled = Vector4.Clamp(ToVector(), Vector4.Zero, Vector4.One) * 255;
        return (uint)MathF.Round(scaled.X) | ((uint)MathF.Round(scaled.Y) << 8) | ((uint)MathF.Round(scaled.Z) << 16) | ((uint)MathF.Round(scaled.W) << 24);
    }

    private static Colour FromVector(Vector4 parts) => new(parts.X, parts.Y, parts.Z, parts.W);
}
