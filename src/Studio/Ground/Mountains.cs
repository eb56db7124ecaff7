using System.Numerics;

namespace Harborside.Studio;

/// <summary>Light and colours of what rises above the level ground.</summary>
public sealed class Mountains
{
    /// <summary>Raise it with every change that shows only where land rises.</summary>
    public const int Version = 1;

    // Rock breaks into faces so many to a tile.
    private const float Faces = 1.9f;

    // What is lower belongs to the level ground.
    private const float Foot = 0.03f;

    private static readonly Vector3 LevelLight = Lit(Vector3.UnitZ, 1, 1);

    private readonly Terrain _terrain;
    private readonly Field _sunlight, _around;

    // How far before a place the mountain may stand that covers it.
    private readonly Field _reach;

    public Mountains(IslandMap map, Terrain terrain)
    {
        (_terrain, _sunlight, _reach) = (terrain, new(map.SizeU, map.SizeV), new(map.SizeU, map.SizeV));
        _around = new(map.SizeU, map.SizeV);
        terrain.Values.CopyTo(_around.Values, 0);
        _around.Blur(5);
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
        var openness = 1 - Math.Clamp((_around.At(p) - height) * 1.1f, 0, 0.5f);
        var level = ground * Lit(Vector3.UnitZ, _sunlight.At(p), openness) / LevelLight;
        if (height <= Foot) return Glow(level, p);

        var face = Noise.Cell(p * Faces + new Vector2(Noise.Smooth(p * 5, 33), Noise.Smooth(p * 5, 34)) * 0.35f, 35);
        var round = _terrain.Normal(p);
        var flat = _terrain.Normal(p - face.Away / Faces);
        var lean = new Vector3(Noise.Hash(face.X, face.Y, 36) - 0.5f, Noise.Hash(face.X, face.Y, 37) - 0.5f, 0) * 1.15f;
        var steep = 1 - round.Z + 0.10f * (Noise.Cloud(p * 3, 35) - 0.5f);
        var summit = height / _terrain.Highest + 0.25f * (Noise.Cloud(p * 2, 36) - 0.5f);

        // Turf and snow are soft; only bare rock has faces and edges.
        var bare = Noise.Step(earth.Bare, earth.Bare + float.Lerp(0.05f, 0.015f, earth.Faceted), steep + 0.25f * (summit - 0.4f));
        var normal = Vector3.Normalize(Vector3.Lerp(round, Vector3.Normalize(flat + lean), 0.92f * bare * earth.Faceted));
        var rock = Vector3.Lerp(earth.Slope, earth.Summit, Noise.Step(0.45f, 0.85f, summit));
        rock *= 0.94f + 0.12f * Noise.Hash(face.X, face.Y, 38);
        // Edges that look to the sun are worn and pale.
        rock *= 1 + 0.10f * earth.Faceted * Noise.Step(0.05f, 0.02f, face.Edge) * MathF.Sign(face.Away.Y - face.Away.X);
        var turf = Vector3.Lerp(ground, Surfaces.ColourOf(soil, p), Noise.Step(
            float.Lerp(0.2f, 0.36f, earth.Faceted), float.Lerp(0.7f, 0.42f, earth.Faceted),
            height + 0.3f * earth.Faceted * (Noise.Cloud(p * 2.5f, 40) - 0.5f)));
        var colour = Vector3.Lerp(turf, rock, bare);
        if (earth.Cap is { } cap) colour = Vector3.Lerp(colour, cap, Noise.Step(0.515f, 0.545f, summit - 0.30f * (steep - 0.3f)));
        // Dunes run out softly, rock ends with a whole face.
        var end = float.Lerp(height, _terrain.At(p - face.Away / Faces), earth.Faceted);
        var risen = Noise.Step(Foot, float.Lerp(3 * Foot, 1.1f * Foot, earth.Faceted), end);
        return Glow(Vector3.Lerp(level, colour * Lit(normal, _sunlight.At(p), openness) / LevelLight, risen), p);
    }

    /// <summary>Lava, between banks of what has cooled, which breaks up into the hot cracks of the level ground.</summary>
    private Vector3 Glow(Vector3 ground, Vector2 p)
    {
        var heat = _terrain.Lava.At(p);
        if (heat <= 0) return ground;
        heat += 0.35f * (Noise.Cloud(new Vector2(4 * (p.X - p.Y), 1.2f * (p.X + p.Y)), 38) - 0.5f);
        var level = Noise.Step(0.3f, 0.05f, _terrain.At(p));
        var slab = 1 - Surfaces.Crack(p, 0.03f + 0.20f * MathF.Max(0, heat - 0.3f));
        heat = float.Lerp(heat, MathF.Min(heat, 0.2f), slab * level * Noise.Step(1.0f, 0.8f, heat));
        var colour = Vector3.Lerp(ground, Hex(0xB8401C), 0.35f * Noise.Step(0, 0.3f, heat));
        colour = Vector3.Lerp(colour, Hex(0x54303A), (1 - level) * Noise.Step(0.24f, 0.30f, heat));
        colour = Vector3.Lerp(colour, Hex(0xE04A1A), Noise.Step(0.50f, 0.58f, heat));
        colour = Vector3.Lerp(colour, Hex(0xFF9A22), Noise.Step(0.72f, 0.80f, heat));
        return Vector3.Lerp(colour, Hex(0xFFDC6A), Noise.Step(1.08f, 1.18f, heat));
    }

    private static Vector3 Lit(Vector3 normal, float sunlight, float openness) =>
        Light.Direct(normal) * sunlight + Light.Ambient(normal) * openness + Light.Soft(normal);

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
