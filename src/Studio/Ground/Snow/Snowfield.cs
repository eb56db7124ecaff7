using System.Numerics;

namespace Harborside.Studio;

/// <summary>Colours of level snow: drifts with a sharp crest and a blue side away from the wind, and small ridges between them.</summary>
public static class Snowfield
{
    // The wind blows to the right and slightly down on the screen.
    private static readonly Vector2 Wind = Vector2.Normalize(new(1, 0.30f)), Across = new(-Wind.Y, Wind.X);

    private static readonly Vector2 ToSun = Vector2.Normalize(new(Light.ToSun.X, Light.ToSun.Y));

    // From deep shade to full sun.
    private static readonly Vector3[] Tones = [Hex(0x9DBDEB), Hex(0xC3D8F6), Hex(0xE4EEFB), Hex(0xF5F9FF), Hex(0xFFFFFF)];

    public static Vector3 ColourAt(Vector2 p)
    {
        // Wide hollows are blue, so that the land has structure from afar.
        var hollow = Noise.Step(0.55f, 0.45f, Noise.Cloud(p * new Vector2(0.09f, 0.13f), 21));
        var light = 0.86f - 0.22f * hollow + 0.9f * Slope(p, 0.15f, 23, 0.35f) + 0.25f * Slope(p, 0.5f, 26, 0.15f);
        var (shade, rim) = Drift(p, 0.36f, 25);
        var (smallShade, smallRim) = Drift(p + new Vector2(31, 17), 0.95f, 35);
        light -= 0.24f * shade + 0.24f * smallShade * (1 - shade);
        light += 0.20f * rim + 0.20f * smallRim * (1 - shade);
        // In some areas the wind has made many narrow ridges.
        var wind = Noise.Step(0.50f, 0.62f, Noise.Cloud(p * 0.28f, 28)) * (1 - shade);
        if (wind > 0)
        {
            var (ridgeShade, ridgeRim) = Drift(p + new Vector2(13, 5), 2.7f, 45);
            light += wind * (0.16f * ridgeRim - 0.26f * ridgeShade);
        }
        light += 0.05f * (Noise.Smooth(p * 26, 24) - 0.5f);
        return SnowTracks.Over(p, Tone(light));
    }

    public static Vector3 Tone(float light)
    {
        var place = Math.Clamp(light, 0, 1) * (Tones.Length - 1);
        var i = Math.Min((int)place, Tones.Length - 2);
        return Vector3.Lerp(Tones[i], Tones[i + 1], place - i);
    }

    /// <summary>Returns the darkness behind the nearest crest and the brightness on it. Both fade out at the ends of the crest.</summary>
    private static (float Shade, float Rim) Drift(Vector2 p, float density, int seed)
    {
        var q = p * density;
        var along = Vector2.Dot(q, Wind) + 1.5f * Noise.Smooth(q * 0.45f, seed) + 0.22f * Noise.Smooth(q * 1.9f, seed + 1);
        var row = MathF.Floor(along);
        var behind = along - row;
        var (height, next) = (Height(row), Height(row + 1));
        var reach = 0.46f * height + 0.001f;
        var share = behind / reach;
        var shade = Noise.Step(0, 0.012f, behind) * (1 - 0.45f * share) * Noise.Step(1, 0.62f, share);
        var rim = Noise.Step(0.20f * next + 0.001f, 0, 1 - behind);
        return (shade * MathF.Min(1, 3 * height), rim * MathF.Min(1, 3 * next));

        float Height(float row) =>
            Noise.Step(0.50f, 0.95f, Noise.Smooth(new(Vector2.Dot(q, Across) * 0.62f + 7.7f * row, row * 3.3f), seed + 2));
    }

    private static float Slope(Vector2 p, float density, int seed, float reach) =>
        Noise.Smooth(p * density, seed) - Noise.Smooth(p * density + reach * ToSun, seed);

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
