using System.Numerics;

namespace Harborside.Studio;

/// <summary>Light and colours of what rises above the level ground.</summary>
public sealed class Mountains
{
    private static readonly Vector3 LevelLight = Lit(Vector3.UnitZ, 1);

    private readonly Terrain _terrain;
    private readonly Field _sunlight;

    // How far before a place the mountain may stand that covers it.
    private readonly Field _reach;

    public Mountains(IslandMap map, Terrain terrain)
    {
        (_terrain, _sunlight, _reach) = (terrain, new(map.SizeU, map.SizeV), new(map.SizeU, map.SizeV));
        Parallel.For(0, terrain.Values.Length, i => _sunlight.Values[i] = FindSunlight(terrain.PlaceOf(i)));
        for (var i = 0; i < terrain.Values.Length; i++)
            for (var back = 0; back < terrain.Values[i] * Terrain.Lift * Field.Cells; back++)
                foreach (var side in new[] { 0, 1, terrain.Width })
                {
                    ref var reach = ref _reach.Values[i + side - back * (terrain.Width + 1)];
                    reach = MathF.Max(reach, (back + 3f) / Field.Cells);
                }
    }

    /// <summary>The place that is seen where level ground would show another one.</summary>
    public Vector2 Seen(Vector2 level)
    {
        const float stride = 0.04f;
        for (var t = _reach.At(level); t > 0; t -= stride)
        {
            var above = Above(t);
            if (above >= 0) return level + new Vector2(t + stride * above / (above - Above(t + stride)));
        }
        return level;

        float Above(float t) => _terrain.At(level + new Vector2(t)) * Terrain.Lift - t;
    }

    /// <param name="ground">The colour of the place as if it were level.</param>
    public Vector3 Paint(Vector3 ground, Vector2 p, Surface soil, Earth earth)
    {
        var height = _terrain.At(p);
        if (height <= 0.001f) return ground * Lit(Vector3.UnitZ, _sunlight.At(p)) / LevelLight;

        var normal = _terrain.Normal(p);
        var steep = 1 - normal.Z + 0.16f * (Noise.Cloud(p * 3, 35) - 0.5f);
        var slope = Vector3.Lerp(Surfaces.ColourOf(soil, p), earth.Slope, Noise.Step(earth.Bare, earth.Bare + 0.14f, steep));
        var summit = height / _terrain.Highest + 0.3f * (Noise.Cloud(p * 2, 36) - 0.5f);
        slope = Vector3.Lerp(slope, earth.Summit, Noise.Step(0.50f, 0.75f, summit)) * (0.92f + 0.16f * Noise.Smooth(p * 12, 37));
        var colour = Vector3.Lerp(ground, slope, Noise.Step(0.02f, 0.5f, height)) * Lit(normal, _sunlight.At(p)) / LevelLight;
        return Glow(colour, _terrain.Lava.At(p) + 0.25f * (Noise.Cloud(p * 4, 38) - 0.5f));
    }

    private static Vector3 Glow(Vector3 ground, float heat)
    {
        var colour = Vector3.Lerp(ground, Hex(0xD8481E), 0.45f * Noise.Step(0.15f, 0.5f, heat));
        colour = Vector3.Lerp(colour, Hex(0xE8551C), Noise.Step(0.50f, 0.62f, heat));
        var bright = Vector3.Lerp(Hex(0xFF9A22), Hex(0xFFDC6A), Noise.Step(1.0f, 1.4f, heat));
        return Vector3.Lerp(colour, bright, Noise.Step(0.70f, 0.95f, heat));
    }

    private static Vector3 Lit(Vector3 normal, float sunlight) =>
        Light.Direct(normal) * sunlight + Light.Ambient(normal) + Light.Soft(normal);

    private float FindSunlight(Vector2 p)
    {
        var (height, hidden) = (_terrain.At(p), 0f);
        for (var t = 0.1f; height + t * Light.ToSun.Z < _terrain.Highest; t += 0.1f)
        {
            var towardsSun = p + new Vector2(Light.ToSun.X, Light.ToSun.Y) * t;
            hidden = MathF.Max(hidden, (_terrain.At(towardsSun) - height - t * Light.ToSun.Z) / (0.05f + 0.12f * t));
        }
        return 1 - Math.Clamp(hidden, 0, 1);
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
