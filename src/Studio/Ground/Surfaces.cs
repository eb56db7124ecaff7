using System.Numerics;

namespace Harborside.Studio;

/// <summary>The colours of level ground, far from all borders.</summary>
public static class Surfaces
{
    // How much a place leans towards the sun is found from one that lies so far away.
    private static readonly Vector2 TowardsSun = new(-0.5f, 0.5f);

    public static Vector3 ColourOf(Surface surface, Vector2 p) => Strewn.Over(surface, p, surface switch
    {
        Surface.Grass => Grass(p),
        Surface.Beach => Beach(p, fromWater: 1),
        Surface.Sand => Sand(p),
        Surface.Rock => Rock(p),
        Surface.Mud => Mud(p),
        _ => Snow(p),
    });

    /// <summary>Sand that gets darker where waves reach it.</summary>
    /// <param name="fromWater">Tiles to the waterline.</param>
    public static Vector3 Beach(Vector2 p, float fromWater)
    {
        var dry = Vector3.Lerp(Hex(0xFFDF98), Hex(0xFFF1C6), Noise.Cloud(p * 0.8f, 7));
        var ripple = MathF.Sin((fromWater + Noise.Cloud(p * 0.9f, 8) * 0.9f) * 26);
        dry *= (1 + 0.018f * ripple) * (0.975f + 0.05f * Noise.Smooth(p * 45, 9));
        var reach = fromWater + (Noise.Cloud(p * 1.3f, 10) - 0.5f) * 0.3f;
        var sand = Vector3.Lerp(Hex(0xDDB877), dry, Noise.Step(0.08f, 0.30f, reach));
        // The last high tide left a line of crumbs.
        var tide = MathF.Abs(reach - 0.46f);
        return tide < 0.02f && Noise.Smooth(p * 16, 12) > 0.45f ? sand * 0.86f : sand;
    }

    /// <summary>Above 1 on gentle slopes towards the sun, below it on the others.</summary>
    private static float Rolling(Vector2 p, float size, int seed) =>
        1 + Noise.Cloud(p / size, seed) - Noise.Cloud(p / size + TowardsSun * 0.34f, seed);

    private static Vector3 Grass(Vector2 p)
    {
        var patch = Noise.Step(0.25f, 0.75f, Noise.Cloud(p * 0.14f, 3) * 0.75f + Noise.Cloud(p * 0.6f, 4) * 0.25f);
        var colour = Vector3.Lerp(Hex(0x7DBB34), Hex(0xB2DB50), patch);
        var blades = Noise.Smooth(new Vector2((p.X - p.Y) * 34, (p.X + p.Y) * 11), 5);
        return colour * (0.5f + 0.5f * Rolling(p, 8, 2)) * (0.95f + 0.10f * blades);
    }

    private static Vector3 Sand(Vector2 p)
    {
        var cloud = Noise.Cloud(p * 0.5f, 23);
        var along = p.X + p.Y * 0.35f + 1.3f * Noise.Cloud(p * 0.45f, 25);
        var ripple = MathF.Abs(along * 2.6f % 1 - 0.35f);   // steep on the far side of the wind
        return Vector3.Lerp(Hex(0xF0C470), Hex(0xFFE5A6), cloud) * (0.965f + 0.09f * ripple) * (0.5f + 0.5f * Rolling(p, 5, 27));
    }

    /// <summary>How near a crack in rock is: 1 in the middle of it.</summary>
    public static float Crack(Vector2 p, float width = 0.03f) => 1 - Noise.Step(width, width + 0.045f, Slab(p).Edge);

    /// <summary>Slabs that lean a little to all sides, with cracks here and there.</summary>
    private static Vector3 Rock(Vector2 p)
    {
        var slab = Slab(p);
        var lean = Noise.Hash(slab.X, slab.Y, 28) - 0.5f;
        var crack = (1 - Noise.Step(0.03f, 0.075f, slab.Edge)) * Noise.Step(0.42f, 0.62f, Noise.Cloud(p * 0.8f, 31));
        var colour = Vector3.Lerp(Hex(0xA4AEBF), Hex(0xC6CEDA), Noise.Cloud(p * 0.35f, 24));
        return colour * (1 + 0.09f * lean - 0.20f * crack) * (0.5f + 0.5f * Rolling(p, 3, 32)) * (0.97f + 0.06f * Noise.Smooth(p * 30, 24));
    }

    private static (int X, int Y, Vector2 Away, float Edge) Slab(Vector2 p) =>
        Noise.Cell((p + new Vector2(Noise.Cloud(p * 2, 25), Noise.Cloud(p * 2, 26)) * 0.5f) * 1.15f, 22);

    /// <summary>Flows that cooled one above the other, each with an edge.</summary>
    private static Vector3 Mud(Vector2 p)
    {
        var cloud = Noise.Cloud(p * 0.13f, 23) * 0.75f + Noise.Cloud(p * 0.7f, 29) * 0.25f;
        var colour = Vector3.Lerp(Hex(0x74503F), Hex(0xA86A44), Noise.Step(0.20f, 0.55f, cloud));
        colour = Vector3.Lerp(colour, Hex(0xCC9050), Noise.Step(0.45f, 0.80f, cloud));
        var edge = Flow(p) - Flow(p + TowardsSun * 0.14f);
        // Where it dried, it is cracked.
        var dry = Noise.Step(0.52f, 0.62f, Noise.Cloud(p * 0.24f, 34)) * (1 - Noise.Step(0.015f, 0.05f, Noise.Cell(p * 2.6f, 35).Edge));
        colour *= 1 - 0.22f * dry;
        return colour * (0.55f + 0.45f * Rolling(p, 2.6f, 30)) * (1 + 0.42f * edge) * (0.96f + 0.08f * Noise.Smooth(p * 28, 24));
    }

    private static float Flow(Vector2 p)
    {
        var height = 7 * Noise.Cloud(p * 0.16f, 33);
        return MathF.Floor(height) + Noise.Step(0.80f, 1, height - MathF.Floor(height));
    }

    /// <summary>Drifts with a crest that the wind made: white in the sun, blue behind it. Somebody went across.</summary>
    private static Vector3 Snow(Vector2 p)
    {
        var wind = 0.42f * p.X + 0.20f * p.Y + 1.5f * Noise.Cloud(p * 0.22f, 25);
        var behind = wind - MathF.Floor(wind);
        var shade = Noise.Step(0, 0.05f, behind) * Noise.Step(0.62f, 0.05f, behind) * Noise.Step(0.42f, 0.62f, Noise.Cloud(p * 0.30f, 26));
        var slope = Noise.Smooth(p * 0.16f, 23) - Noise.Smooth(p * 0.16f + TowardsSun * 0.3f, 23);
        var lit = 0.80f + 1.1f * slope - 0.55f * shade + 0.06f * (Noise.Smooth(p * 24, 24) - 0.5f);
        var snow = Vector3.Lerp(Hex(0xC6DCF6), Hex(0xFFFFFF), Math.Clamp(lit, 0, 1));
        return Vector3.Lerp(snow, Hex(0xBCD4F0), Trail(p));
    }

    /// <summary>Footprints, now a left one and now a right one.</summary>
    private static float Trail(Vector2 p)
    {
        const float apart = 9.5f, step = 0.17f;
        var across = p.Y + 5 * Noise.Smooth(p * new Vector2(0.13f, 0.02f), 27);
        var number = MathF.Floor(p.X / step);
        var side = across - apart * MathF.Round(across / apart) - (number % 2 == 0 ? 0.045f : -0.045f);
        var along = p.X - (number + 0.5f) * step;
        return Noise.Step(1.1f, 0.8f, new Vector2(along / 0.055f, side / 0.030f).Length());
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
