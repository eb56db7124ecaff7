using System.Numerics;

namespace Harborside.Studio;

/// <summary>Colours of level ground, far from all borders.</summary>
public static class Surfaces
{
    // Offset towards the sun. The difference between the heights at both positions shows whether the ground slopes towards it.
    private static readonly Vector2 TowardsSun = new(-0.5f, 0.5f);

    public static Vector3 ColourOf(Surface surface, Vector2 p) => Strewn.Over(surface, p, surface switch
    {
        Surface.Grass => Grass(p),
        Surface.Beach => Beach(p, fromWater: 1),
        Surface.Sand => Sand(p),
        Surface.Rock => Slabs.ColourOf(p),
        Surface.Mud => Mud(p),
        _ => Snowfield.ColourAt(p),
    });

    /// <summary>Returns the colour of a beach: low dunes, a wet band that waves reach, and the high-water mark above it.</summary>
    /// <param name="fromWater">Distance to the waterline, in tiles.</param>
    public static Vector3 Beach(Vector2 p, float fromWater)
    {
        var wide = Noise.Step(0.34f, 0.66f, Noise.Cloud(p * 0.17f, 7) * 0.8f + Noise.Cloud(p * 1.1f, 6) * 0.2f);
        var sand = Vector3.Lerp(Hex(0xF8D592), Hex(0xFFEDC0), wide);
        sand *= 0.65f + 0.35f * Rolling(p, 3.4f, 15);
        // Above the reach of waves the wind makes small dunes.
        var heap = Noise.Step(0.6f, 1.3f, fromWater);
        var (shade, crest) = Drift(p * 0.9f + new Vector2(20), 28);
        sand = Vector3.Lerp(sand, sand * new Vector3(0.80f, 0.70f, 0.72f), 0.8f * heap * shade) * (1 + 0.07f * heap * crest);
        var reach = fromWater + (Noise.Cloud(p * 1.3f, 10) - 0.5f) * 0.3f;
        // The edge of the last wave is sharp; that of the wave before has nearly dried.
        sand *= Vector3.Lerp(Vector3.One, new(0.955f, 0.93f, 0.88f), Noise.Step(0.45f, 0.43f, reach));
        sand *= Vector3.Lerp(Vector3.One, new(0.86f, 0.78f, 0.70f), Noise.Step(0.27f, 0.24f, reach));
        return Strewn.Wrack(p, sand, reach - 0.53f);
    }

    /// <summary>Returns a factor above 1 on gentle slopes towards the sun, and below 1 on others.</summary>
    public static float Rolling(Vector2 p, float size, int seed) =>
        1 + Noise.Cloud(p / size, seed) - Noise.Cloud(p / size + TowardsSun * 0.34f, seed);

    /// <summary>Returns the colour of grass, with gentle hills and patches of longer grass.</summary>
    private static Vector3 Grass(Vector2 p)
    {
        var patch = Noise.Step(0.25f, 0.75f, Noise.Cloud(p * 0.14f, 3) * 0.75f + Noise.Cloud(p * 0.6f, 4) * 0.25f);
        var colour = Vector3.Lerp(Hex(0x84C136), Hex(0xB6DE52), patch);
        var blades = Noise.Smooth(new Vector2((p.X - p.Y) * 34, (p.X + p.Y) * 11), 5);
        colour *= 0.95f + 0.10f * blades;
        // Longer grass is slightly higher: bright at its upper edge, dark at its lower one.
        var (here, below) = (Long(p), Long(p - new Vector2(0.07f)));
        colour *= Vector3.Lerp(Vector3.One, new(0.84f, 0.94f, 0.82f), here);
        if (below > here) colour *= Vector3.Lerp(Vector3.One, new(0.86f, 0.90f, 0.84f), below - here);
        return colour * (0.5f + 0.5f * Rolling(p, 6, 2));
    }

    private static float Long(Vector2 p)
    {
        var blades = 0.05f * Noise.Smooth(p * 5, 40) + 0.022f * Noise.Smooth(new Vector2((p.X - p.Y) * 16, (p.X + p.Y) * 2), 38);
        return Noise.Step(0.58f, 0.60f, Noise.Cloud(p * 0.34f, 39) + blades);
    }

    /// <summary>Returns the colour of sand, with large light and dark areas, small dunes with sharp crests, and wind ripples.</summary>
    private static Vector3 Sand(Vector2 p)
    {
        var wide = Noise.Step(0.30f, 0.70f, Noise.Cloud(p * 0.13f, 23) * 0.8f + Noise.Cloud(p * 0.9f, 24) * 0.2f);
        var sand = Vector3.Lerp(Hex(0xEFC27A), Hex(0xFFE2A6), wide) * (0.6f + 0.4f * Rolling(p, 5, 27));
        var (shade, crest) = Drift(p * 0.8f + new Vector2(40), 28);
        sand = Vector3.Lerp(sand, sand * new Vector3(0.72f, 0.58f, 0.58f), 0.85f * shade) * (1 + 0.10f * crest);
        return sand * (1 + 0.10f * Ripple(p));
    }

    /// <summary>Returns the height of wind ripples in sand: up to 1 on their crests, down to -1 behind them.</summary>
    public static float Ripple(Vector2 p)
    {
        var depth = 0.45f + 0.55f * Noise.Step(0.32f, 0.56f, Noise.Cloud(p * 0.33f, 25));
        const float width = 0.40f;
        var wind = (1.12f * p.X + 0.90f * p.Y) / width + 3.2f * Noise.Smooth(p * 0.55f, 26) + 0.7f * Noise.Smooth(p * 2.1f, 29);
        var behind = wind - MathF.Floor(wind);
        return depth * (behind < 0.72f ? 2 * behind / 0.72f - 1 : 1 - 2 * (behind - 0.72f) / 0.28f);
    }

    /// <summary>Returns the darkness behind the crest of a small dune, and the brightness in front of it.</summary>
    private static (float Shade, float Crest) Drift(Vector2 p, int seed)
    {
        var wind = 0.42f * p.X + 0.20f * p.Y + 1.5f * Noise.Cloud(p * 0.22f, seed);
        var behind = wind - MathF.Floor(wind);
        var height = Noise.Step(0.46f, 0.62f, Noise.Cloud(p * 0.30f, seed + 1));
        return (Noise.Step(0, 0.018f, behind) * Noise.Step(0.45f, 0.05f, behind) * height, Noise.Step(0.80f, 1, behind) * height);
    }

    /// <summary>
    /// Shades ground with several levels: banks that face the left are sunny, others dark and with a shadow in front of them.
    /// </summary>
    /// <param name="bank">Colour of the visible side of a step.</param>
    public static Vector3 Stepped(Vector3 top, Vector3 bank, Vector2 p, Func<Vector2, float> levelAt, float height)
    {
        var level = levelAt(p);
        if (levelAt(p - new Vector2(height)) > level)
        {
            var isSunny = levelAt(p - new Vector2(0, height)) > level;
            return bank * (isSunny ? new Vector3(0.80f, 0.77f, 0.76f) : new Vector3(0.42f, 0.44f, 0.54f));
        }
        if (levelAt(p + 1.3f * height * TowardsSun) > level) return top * new Vector3(0.62f, 0.66f, 0.76f);
        return levelAt(p + new Vector2(0.022f)) < level ? top * 1.22f : top;
    }

    /// <summary>
    /// Returns the colour of the ground around a volcano: old lava flows above each other, each with a bank at its end and ash behind it.
    /// </summary>
    private static Vector3 Mud(Vector2 p)
    {
        // Large patches that are visible from afar.
        var cloud = Noise.Cloud(p * 0.075f, 23) * 0.90f + Noise.Cloud(p * 0.8f, 29) * 0.10f;
        var colour = Vector3.Lerp(Hex(0xB0683C), Hex(0xCE8247), Noise.Step(0.38f, 0.52f, cloud));
        colour = Vector3.Lerp(colour, Hex(0xE3A45F), Noise.Step(0.55f, 0.70f, cloud));
        var height = Flow(p);
        // Ash, and the new edge of each flow.
        var ash = Noise.Step(0.55f, 0.95f, height - MathF.Floor(height)) * Noise.Step(0.35f, 0.6f, Noise.Cloud(p * 0.3f, 36));
        colour = Vector3.Lerp(colour, Hex(0x946C58), 0.60f * ash);
        // Cracks in dry areas.
        var dry = Noise.Step(0.60f, 0.68f, Noise.Cloud(p * 0.20f, 34)) * (1 - Noise.Step(0.015f, 0.06f, Noise.Cell(p * 2.6f, 35).Edge));
        colour *= (1 - 0.30f * dry) * (0.55f + 0.45f * Rolling(p, 2.6f, 30)) * (0.1f + 0.9f * Rolling(p, 8, 31)) * (0.93f + 0.14f * Noise.Cloud(p * 9, 24));
        // Small dunes of loose material.
        var (shade, crest) = Drift(p * 0.85f + new Vector2(60), 28);
        colour = Vector3.Lerp(colour, colour * new Vector3(0.70f, 0.66f, 0.72f), 0.8f * shade) * (1 + 0.12f * crest);
        var isInner = MathF.Abs(height - MathF.Floor(height) - 0.5f) < 0.22f;
        return isInner ? colour : Stepped(colour, colour * new Vector3(0.92f, 0.80f, 0.76f), p, q => MathF.Floor(Flow(q)), 0.10f);
    }

    private static float Flow(Vector2 p) => 5.6f * Noise.Cloud(p * 0.11f, 33) + 0.14f * Noise.Smooth(p * 1.7f, 37);

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
