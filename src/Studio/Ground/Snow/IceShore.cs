using System.Numerics;

namespace Harborside.Studio;

/// <summary>Ice at the shores of a cold island and of its lakes: a shelf with cracks and snow, and floes.</summary>
public static class IceShore
{
    private const float Thickness = 0.055f;

    private static readonly Vector3 Thin = Hex(0x86CFEA), Thick = Hex(0xAEE0F2), Rim = Hex(0xD2F0FF);
    private static readonly Vector3 Face = Hex(0x4FA6CE), Crack = Hex(0x86C6E4), Sunken = Hex(0x8FDDEA);

    /// <summary>Returns the width of the ice shelf at a position of the shore, in tiles.</summary>
    public static float ReachAt(Vector2 p) =>
        0.08f + 0.85f * Noise.Step(0.52f, 0.70f, Noise.Cloud(p * 0.45f, 61)) + 0.16f * (Noise.Smooth(p * 2.3f, 62) - 0.5f);

    /// <summary>Returns how far a position is inside a floe. Floes are close together in some areas, and fewer towards the sea.</summary>
    public static float FloeAt(Vector2 p, float offshore)
    {
        var field = Noise.Step(0.54f, 0.66f, Noise.Cloud(p * 0.16f, 70)) * Noise.Step(7.0f, 1, offshore) - 0.12f;
        var floe = Noise.Cell(p * 0.95f + 0.35f * new Vector2(Noise.Smooth(p * 1.1f, 71), Noise.Smooth(p * 1.1f, 72)), 73);
        var size = field - 0.55f * Noise.Hash(floe.X, floe.Y, 75);
        var melted = 0.5f * (1 - MathF.Min(1, 1.6f * size)) * Noise.Hash(floe.X, floe.Y, 76);
        return offshore is < 0.2f or > 5.2f || size < 0.06f || melted > 0.2f ? -1 : 0.6f * (floe.Edge - 0.10f - melted);
    }

    /// <param name="insideAt">Returns the distance of a position from the edge of the ice, positive inside.</param>
    public static Vector3 ColourAt(Vector2 p, Func<Vector2, float> insideAt)
    {
        var inside = insideAt(p);
        if (inside < 0) return Vector3.Lerp(Thin, Sunken, Noise.Step(0, -0.25f, inside));
        // The side of the ice that faces the viewer.
        if (insideAt(p + new Vector2(Thickness)) < 0) return Face * (insideAt(p + new Vector2(0, Thickness)) < 0 ? 1.25f : 0.95f);
        var rim = Noise.Step(0.11f, 0.05f, inside);
        var bent = p + 0.3f * new Vector2(Noise.Smooth(p * 1.9f, 63), Noise.Smooth(p * 1.9f, 64));
        var plate = Noise.Cell(bent * 0.8f, 65);
        var ice = Vector3.Lerp(Thin, Thick, Noise.Step(0.1f, 1.3f, inside + 0.5f * (Noise.Hash(plate.X, plate.Y, 66) - 0.5f)));
        // Diagonal bands of light.
        ice *= 1 + 0.10f * Noise.Step(0.60f, 0.64f, Noise.Smooth(new((p.X - p.Y) * 2.2f + (p.X + p.Y) * 0.8f, 0), 67));
        if (plate.Edge < 0.035f) ice = plate.Edge < 0.016f ? Crack : Vector3.One;
        var snow = Noise.Step(0.60f, 0.63f, Noise.Cloud(p * 0.7f, 68));
        return Vector3.Lerp(Vector3.Lerp(ice, Snowfield.Tone(0.72f), snow), Rim, rim);
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
