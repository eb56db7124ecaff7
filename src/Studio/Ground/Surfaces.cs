using System.Numerics;

namespace Harborside.Studio;

/// <summary>The colours of level ground, far from all borders.</summary>
public static class Surfaces
{
    public static Vector3 ColourOf(Surface surface, Vector2 p)
    {
        if (surface == Surface.Grass) return Grass(p);
        if (surface == Surface.Beach) return Beach(p, fromWater: 1);
        var bent = p + new Vector2(Noise.Cloud(p * 2, 25), Noise.Cloud(p * 2, 26)) * 0.9f;
        var (nearest, next) = Noise.Spots(bent * 1.3f, 22);
        var crack = 1 - Noise.Step(0.02f, 0.10f, next - nearest);
        var cloud = Noise.Cloud(p * 1.4f, 23);
        var grain = 0.96f + 0.08f * Noise.Smooth(p * 40, 24);
        return grain * surface switch
        {
            Surface.Sand => Vector3.Lerp(Hex(0xF2CB78), Hex(0xFFE3A0), cloud) * (1 + 0.03f * MathF.Sin((p.X + p.Y * 0.4f + cloud) * 16)),
            Surface.Rock => Vector3.Lerp(Hex(0x9DA8BA), Hex(0xC6CEDA), nearest) * (1 - 0.16f * crack),
            Surface.Mud => Vector3.Lerp(Hex(0x96643E), Hex(0xBE8A5C), cloud) * (1 - 0.14f * Noise.Step(0.3f, 0.1f, nearest)),
            _ => Vector3.Lerp(Hex(0xD3E6F8), Hex(0xFFFFFF), Noise.Step(0.25f, 0.65f, cloud)),
        };
    }

    /// <summary>Sand that gets darker where waves reach it.</summary>
    /// <param name="fromWater">Tiles to the waterline.</param>
    public static Vector3 Beach(Vector2 p, float fromWater)
    {
        var dry = Vector3.Lerp(Hex(0xFFE3A0), Hex(0xFFF1C6), Noise.Cloud(p * 1.1f, 7));
        var ripple = MathF.Sin((fromWater + Noise.Cloud(p * 0.9f, 8) * 0.9f) * 26);
        dry *= 1 + 0.022f * ripple;
        dry *= 0.97f + 0.06f * Noise.Smooth(p * 45, 9);
        return Vector3.Lerp(Hex(0xE6C584), dry, Noise.Step(0.05f, 0.34f, fromWater + (Noise.Smooth(p * 2, 10) - 0.5f) * 0.12f));
    }

    private static Vector3 Grass(Vector2 p)
    {
        var patch = Noise.Cloud(p * 0.55f, 3);
        var colour = Vector3.Lerp(Hex(0x8FC63A), Hex(0xB4DB52), Noise.Step(0.30f, 0.70f, patch));
        var checker = ((int)MathF.Floor(p.X) + (int)MathF.Floor(p.Y) & 1) == 0 ? 1.018f : 0.982f;
        var blades = Noise.Smooth(new Vector2((p.X - p.Y) * 34, (p.X + p.Y) * 11), 5);
        var tuft = 1 - Noise.Step(0.05f, 0.16f, Noise.Spots(new Vector2((p.X - p.Y) * 1.5f, (p.X + p.Y) * 2.2f), 6).Nearest);
        return colour * checker * (0.94f + 0.12f * blades) * (1 - 0.10f * tuft);
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
