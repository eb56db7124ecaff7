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
        Surface.Rock => Slabs.ColourOf(p),
        Surface.Mud => Mud(p),
        _ => Snowfield.ColourAt(p),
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
        if (tide < 0.02f && Noise.Smooth(p * 16, 12) > 0.45f) return sand * 0.86f;
        // Beyond the reach of waves the wind heaps it up.
        var (shade, crest) = Drift(p * 0.9f + new Vector2(20), 28);
        var heap = Noise.Step(0.7f, 1.6f, fromWater);
        return Vector3.Lerp(sand, sand * new Vector3(0.80f, 0.74f, 0.80f), 0.6f * heap * shade) * (1 + 0.06f * heap * crest);
    }

    /// <summary>Above 1 on gentle slopes towards the sun, below it on the others.</summary>
    public static float Rolling(Vector2 p, float size, int seed) =>
        1 + Noise.Cloud(p / size, seed) - Noise.Cloud(p / size + TowardsSun * 0.34f, seed);

    /// <summary>Hills that are too gentle to be seen but for their light, and islands of longer grass on them.</summary>
    private static Vector3 Grass(Vector2 p)
    {
        var patch = Noise.Step(0.25f, 0.75f, Noise.Cloud(p * 0.14f, 3) * 0.75f + Noise.Cloud(p * 0.6f, 4) * 0.25f);
        var colour = Vector3.Lerp(Hex(0x7DBB34), Hex(0xB2DB50), patch);
        var blades = Noise.Smooth(new Vector2((p.X - p.Y) * 34, (p.X + p.Y) * 11), 5);
        colour *= 0.95f + 0.10f * blades;
        // Longer grass stands a little higher: bright at its upper edge, dark at its foot.
        var (here, below) = (Long(p), Long(p - new Vector2(0.07f)));
        colour *= Vector3.Lerp(Vector3.One, new(0.88f, 0.95f, 0.84f), here);
        if (below > here) colour *= Vector3.Lerp(Vector3.One, new(0.72f, 0.80f, 0.70f), below - here);
        return Path(p, colour * (0.2f + 0.8f * Rolling(p, 6, 2)));
    }

    private static float Long(Vector2 p)
    {
        var blades = 0.05f * Noise.Smooth(p * 5, 40) + 0.022f * Noise.Smooth(new Vector2((p.X - p.Y) * 16, (p.X + p.Y) * 2), 38);
        return Noise.Step(0.58f, 0.60f, Noise.Cloud(p * 0.34f, 39) + blades);
    }

    /// <summary>Feet made it, on their way from nowhere to nowhere.</summary>
    private static Vector3 Path(Vector2 p, Vector3 grass)
    {
        if (Strewn.BesideWay(p, new(0.062f, 0.031f), 0.5f, 41) is not { } beside) return grass;
        var ragged = 0.12f * (Noise.Cloud(p * 2.6f, 42) - 0.5f) + 0.05f * (Noise.Smooth(p * 13, 44) - 0.5f);
        var width = 0.17f * Noise.Step(0.28f, 0.42f, Noise.Cloud(p * 0.2f, 43));
        var edge = (width - MathF.Abs(beside) + ragged) / 0.17f;
        if (edge < -0.22f) return grass;
        if (edge < 0) return grass * (beside > 0 ? new Vector3(0.80f, 0.86f, 0.74f) : new(1.08f, 1.06f, 1));
        var sand = Vector3.Lerp(Hex(0xD9BE7C), Hex(0xF0DCA2), Noise.Step(0, 0.7f, edge)) * (0.94f + 0.12f * Noise.Cloud(p * 6, 45));
        return Vector3.Lerp(grass, sand, Noise.Step(0, 0.12f, edge));
    }

    /// <summary>Ripples on dunes that are too low to be seen but for their shade.</summary>
    private static Vector3 Sand(Vector2 p)
    {
        var cloud = Noise.Cloud(p * 0.5f, 23);
        var along = p.X + p.Y * 0.35f + 1.3f * Noise.Cloud(p * 0.45f, 25);
        var ripple = MathF.Abs(along * 2.6f % 1 - 0.35f);   // steep on the far side of the wind
        var sand = Vector3.Lerp(Hex(0xF0C470), Hex(0xFFE5A6), cloud) * (0.965f + 0.09f * ripple) * (0.5f + 0.5f * Rolling(p, 5, 27));
        var (shade, crest) = Drift(p * 0.8f + new Vector2(40), 28);
        return Vector3.Lerp(sand, sand * new Vector3(0.70f, 0.61f, 0.70f), 0.80f * shade) * (1 + 0.13f * crest);
    }

    /// <summary>What the wind heaped up: how dark it is behind the crest, and how bright before it.</summary>
    private static (float Shade, float Crest) Drift(Vector2 p, int seed)
    {
        var wind = 0.42f * p.X + 0.20f * p.Y + 1.5f * Noise.Cloud(p * 0.22f, seed);
        var behind = wind - MathF.Floor(wind);
        var height = Noise.Step(0.42f, 0.62f, Noise.Cloud(p * 0.30f, seed + 1));
        return (Noise.Step(0, 0.05f, behind) * Noise.Step(0.62f, 0.05f, behind) * height, Noise.Step(0.80f, 1, behind) * height);
    }

    /// <summary>
    /// Ground that lies in steps: banks that look to the left are sunny, others dark, and the sun throws their shadows.
    /// </summary>
    /// <param name="bank">What can be seen below the edge of a step.</param>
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

    /// <summary>Flows that cooled one above the other: each ends in a bank, and ash lies behind it.</summary>
    private static Vector3 Mud(Vector2 p)
    {
        // Seen from afar it lies in large patches.
        var cloud = Noise.Cloud(p * 0.11f, 23) * 0.86f + Noise.Cloud(p * 0.8f, 29) * 0.14f;
        var colour = Vector3.Lerp(Hex(0x74432F), Hex(0xA86A42), Noise.Step(0.42f, 0.51f, cloud));
        colour = Vector3.Lerp(colour, Hex(0xCC9250), Noise.Step(0.60f, 0.68f, cloud));
        var height = Flow(p);
        // Ash, and the freshest edge of each flow.
        var ash = Noise.Step(0.55f, 0.95f, height - MathF.Floor(height)) * Noise.Step(0.35f, 0.6f, Noise.Cloud(p * 0.3f, 36));
        colour = Vector3.Lerp(colour, Hex(0x6E6270), 0.75f * ash);
        // Where it dried, it is cracked.
        var dry = Noise.Step(0.50f, 0.60f, Noise.Cloud(p * 0.24f, 34)) * (1 - Noise.Step(0.015f, 0.06f, Noise.Cell(p * 2.6f, 35).Edge));
        colour *= (1 - 0.30f * dry) * (0.55f + 0.45f * Rolling(p, 2.6f, 30)) * (0.93f + 0.14f * Noise.Cloud(p * 9, 24));
        var isInner = MathF.Abs(height - MathF.Floor(height) - 0.5f) < 0.22f;
        return isInner ? colour : Stepped(colour, colour, p, q => MathF.Floor(Flow(q)), 0.075f);
    }

    private static float Flow(Vector2 p) => 6 * Noise.Cloud(p * 0.13f, 33) + 0.30f * Noise.Smooth(p * 1.7f, 37);

    /// <summary>Red at the banks, yellow in the middle.</summary>
    /// <param name="heat">1 where it glows most.</param>
    public static Vector3 Lava(float heat, Vector2 p)
    {
        heat += 0.20f * (Noise.Cloud(new Vector2(4 * (p.X - p.Y), 1.2f * (p.X + p.Y)), 38) - 0.5f);
        var colour = Vector3.Lerp(Hex(0xC8341A), Hex(0xFF7A1E), Noise.Step(0.15f, 0.60f, heat));
        return Vector3.Lerp(colour, Hex(0xFFD25A), Noise.Step(0.65f, 1.15f, heat));
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
