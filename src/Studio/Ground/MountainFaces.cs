using System.Numerics;

namespace Harborside.Studio;

/// <summary>The colours of all that rises above the level. Traced things turn out brighter and stronger than painted ground.</summary>
public sealed class MountainFaces(Terrain terrain, Surface soil, Earth earth)
{
    public Vector3 ColourAt(Vector2 p) => soil switch
    {
        Surface.Sand => Dune(p),
        Surface.Mud => Volcano(p),
        Surface.Snow => Snowy(p),
        _ => Green(p),
    };

    private Vector3 Dune(Vector2 p) => Colour.Saturate(Surfaces.ColourOf(Surface.Sand, p), 0.86f)
        * Vector3.Lerp(new(0.62f, 0.50f, 0.52f), new(0.96f, 0.84f, 0.80f), SunAt(p, 0.25f, 0.85f));

    private Vector3 Snowy(Vector2 p)
    {
        var side = SideOf(p);
        var snow = earth.Cover * (1 + 0.12f * (Noise.Cloud(side * new Vector2(3, 0.5f), 45) - 0.5f));
        return (Crag(side) ?? snow) * Vector3.Lerp(new(0.58f, 0.74f, 1.10f), new(1.04f, 1.07f, 1.15f), SunAt(p, 0.1f, 0.9f));
    }

    private Vector3 Green(Vector2 p)
    {
        var (side, summit) = (SideOf(p), terrain.At(p) / terrain.Highest);
        var (wash, grain) = (Noise.Cloud(side * new Vector2(2.2f, 0.7f), 44) - 0.5f, Noise.Cloud(p * 5, 47) - 0.5f);
        var rock = Vector3.Lerp(earth.Slope, earth.Summit, summit) * (1 + 0.35f * wash + 0.15f * grain);
        if (Crag(side) is { } crag) rock = Vector3.Lerp(rock, crag * 0.88f, 0.5f);
        var grass = Colour.Saturate(Surfaces.ColourOf(Surface.Grass, p), 0.84f) * 0.74f;
        // It climbs where rain washes soil together.
        var cover = Noise.Step(-0.008f, 0.008f, 0.26f - summit + 0.45f * wash + 0.10f * grain);
        return Vector3.Lerp(rock, grass, cover) * Vector3.Lerp(new(0.50f, 0.57f, 0.80f), new(1.20f, 1.13f, 1.00f), SunAt(p, 0.1f, 0.9f));
    }

    private Vector3 Volcano(Vector2 p)
    {
        var height = terrain.At(p);
        var (summit, cloud) = (height / terrain.Highest, Noise.Cloud(p * 0.9f, 40) - 0.5f);
        // Rain washed it out from top to bottom.
        var side = new Vector2((p.X - p.Y) * 0.9f + 0.8f * cloud, height * 0.7f);
        var wash = Noise.Cloud(side * new Vector2(1.7f, 0.65f), 42) - 0.5f;
        var grain = 0.10f * (Noise.Cloud(p * 5, 47) - 0.5f);
        var rock = Vector3.Lerp(earth.Slope, earth.Summit, Noise.Step(0.15f, 0.85f, summit + 0.4f * cloud)) * (1 + 0.24f * wash + grain);
        // Rust gathers in gullies.
        var gully = Noise.Cloud(side * new Vector2(1.9f, 0.45f), 44) - 0.5f * MathF.Max(0, summit - 0.2f);
        rock = Vector3.Lerp(rock, earth.Cover * (1 + 0.2f * cloud + grain), 0.8f * Noise.Step(0.62f, 0.635f, gully));
        return rock * Facet(side) * Vector3.Lerp(new(0.42f, 0.39f, 0.50f), new(1.34f, 1.22f, 1.16f), SunAt(p, 0.2f, 0.85f));
    }

    /// <summary>0 on a dark face and 1 on a sunny one. They differ more than on houses, so that a mountain can be read from afar.</summary>
    private float SunAt(Vector2 p, float dark, float sunny) =>
        Math.Clamp((Vector3.Dot(terrain.Normal(p), Light.ToSun) - dark) / (sunny - dark), 0, 1);

    /// <summary>How far to the right a place is, and how high. Straight down the slope only its height changes.</summary>
    private Vector2 SideOf(Vector2 p)
    {
        const float reach = 0.4f;
        var height = terrain.At(p);
        var fall = Math.Clamp(0.7f * (Slope(Vector2.UnitX) - Slope(Vector2.UnitY)), -0.6f, 0.6f);
        return new(p.X - p.Y + height * fall + 0.25f * Noise.Cloud(p * 1.3f, 40), height);

        float Slope(Vector2 way) => terrain.At(p - way * reach) - terrain.At(p + way * reach);
    }

    /// <summary>Splinters of bare rock that stand together half-way up, each with a bright and a dark side.</summary>
    private Vector3? Crag(Vector2 side)
    {
        var scale = new Vector2(4.6f, 2.6f);
        var splinter = Noise.Cell(side * scale, 42);
        var tone = Noise.Hash(splinter.X, splinter.Y, 43);
        var group = Noise.Cloud((side - splinter.Away / scale) * new Vector2(1.5f, 0.6f), 44) + 0.22f * (tone - 0.5f);
        if (group < 0.57f + 0.4f * MathF.Abs(side.Y / terrain.Highest - 0.45f)) return null;
        return Vector3.Lerp(earth.Slope, earth.Summit, tone) * (splinter.Away.X + 0.2f * splinter.Away.Y < 0.1f * tone ? 1.12f : 0.80f);
    }

    /// <summary>Broken faces as large as boulders: each has a sharp edge, beyond which it is dark, and fades towards the other side.</summary>
    private static float Facet(Vector2 side)
    {
        var scale = new Vector2(1.5f, 1.9f);
        var face = Noise.Cell(side * scale, 43);
        var tone = Noise.Hash(face.X, face.Y, 45);
        var isSunny = face.Away.X + 0.35f * face.Away.Y < 0.30f * tone;
        return (0.88f + 0.20f * tone) * (isSunny ? 1.06f + 0.20f * face.Away.X : 0.80f + 0.16f * face.Away.X);
    }
}
