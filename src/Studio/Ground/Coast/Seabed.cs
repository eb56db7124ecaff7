using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The ground below shallow water: rippled sand, groups of stones and meadows of seagrass.</summary>
public sealed class Seabed
{
    /// <summary>Depth down to which the ground is visible.</summary>
    public const float Clear = 1.15f;

    private const float Apart = 0.34f;

    // In tiles: radius in which land counts for sandbars between islets.
    private const int Strait = 4;

    private static readonly Vector3 Sand = Hex(0xFFF6DC), Meadow = Hex(0x5E9C72);

    private static readonly Lazy<IReadOnlyList<GroundSprite>> Warm = GroundSprite.Four(
        i => Stones(i, 0xD8C8AC, 0xA8ACA8), i => Seagrass(i, 0x2E8A62, 0x5CB468), i => Star(i, i % 2 == 0 ? 0xF4743Au : 0xE8507Au));

    private static readonly Lazy<IReadOnlyList<GroundSprite>> Cold = GroundSprite.Four(
        i => Stones(i, 0x9DB0CC, 0x7E90B0), i => Seagrass(i, 0x3C7C8C, 0x5E9CA4), i => Stones(i, 0xBFE0F4, 0xA8C4E0));

    private readonly Vector3 _sand;
    private readonly bool _isWarm, _isLagoon;
    private readonly Field? _nearLand, _shoals;
    private readonly Scattered _things;

    /// <param name="shore">Colour of the shore, if it isn't yellow sand.</param>
    /// <param name="offshoreAt">Distance of a position from the waterline; negative on land.</param>
    public Seabed(IslandMap map, Vector3? shore, Func<Vector2, float> offshoreAt)
    {
        (_sand, _isWarm) = (shore ?? Sand, map.Soil != Surface.Snow);
        _shoals = Shoals.Find(map);
        _isLagoon = map.IsSandy;
        if (_isLagoon)
        {
            _nearLand = new(map.SizeU, map.SizeV);
            for (var i = 0; i < _nearLand.Values.Length; i++) _nearLand.Values[i] = offshoreAt(_nearLand.PlaceOf(i)) < 0 ? 1 : 0;
            _nearLand.Blur(Strait * Field.Cells);
        }
        _things = new(FindThings(map, offshoreAt));
    }

    /// <summary>
    /// Returns the depth of the sea, on which its colour depends. It varies along the coast: steep slopes alternate with sandbanks.
    /// </summary>
    public float DepthAt(Vector2 p, float offshore)
    {
        if (offshore <= 0) return offshore;
        var steep = offshore * (0.75f + 0.6f * Noise.Smooth(p * 0.11f, 14));
        var reach = Math.Clamp(9 * (Noise.Cloud(p * 0.13f, 15) - (_isLagoon ? 0.36f : 0.44f)), -1, 3)
            + 0.5f * (Noise.Cloud(p * 1.1f, 16) - 0.5f);
        var bank = Noise.Step(reach + 1.5f, reach - 0.3f, offshore);
        var depth = float.Lerp(steep, MathF.Min(steep, 0.14f + 0.10f * offshore + 0.3f * Noise.Step(1.6f, 2.4f, offshore)), bank);
        var sand = Noise.Step(0.52f, 0.72f, Noise.Cloud(p * 0.17f, 13)) * Noise.Step(7, 3, offshore);
        depth = float.Lerp(depth, MathF.Min(depth, 1.35f + 0.10f * offshore), sand * Noise.Step(0.6f, 2.5f, offshore));
        var bar = MathF.Max(_shoals?.At(p) ?? 0, BarAt(p, offshore));
        return float.Lerp(depth, MathF.Min(depth, 0.16f + 0.30f * Noise.Cloud(p * 0.8f, 18)), bar);
    }

    /// <summary>
    /// Returns how much a position belongs to a sandbar between two islets, from 0 to 1: there is more land around it than at a straight
    /// coast.
    /// </summary>
    private float BarAt(Vector2 p, float offshore)
    {
        if (_nearLand is null) return 0;
        var beyond = 2 * Strait * _nearLand.At(p) - MathF.Max(0, Strait - offshore);
        return Noise.Step(0.45f, 1.0f, beyond + 2.4f * (Noise.Smooth(p * 0.22f, 19) - 0.5f));
    }

    public void Draw(SKCanvas canvas, Vector2 corner) => _things.Draw(canvas, corner, SKBlendMode.SrcATop);

    public Vector3 ColourAt(Vector2 p, float depth)
    {
        // Ripples that the waves leave in the sand.
        var ripple = _isWarm ? MathF.Sin(26 * (p.X + 0.6f * p.Y) + 20 * Noise.Smooth(p * 0.7f, 106)) : 0;
        return Vector3.Lerp(_sand * (1 + 0.03f * ripple), Meadow, 0.7f * Grown(p) * Noise.Step(0.10f, 0.22f, depth));
    }

    private IEnumerable<(Vector3 Foot, GroundSprite Sprite)> FindThings(IslandMap map, Func<Vector2, float> offshoreAt)
    {
        foreach (var (p, column, row) in Scattered.FindPlaces(map, Apart, disorder: 0.9f, 101, margin: 2))
        {
            if (DepthAt(p, offshoreAt(p)) is < 0.16f or > Clear - 0.2f) continue;
            var chance = Noise.Hash(column, row, 103);
            var kind = Grown(p) > 0.5f ? chance < 0.36f ? 1 : -1
                : chance < 0.32f * Noise.Step(0.62f, 0.72f, Noise.Cloud(p * 0.5f, 104)) ? 0 : chance > 0.985f ? 2 : -1;
            if (kind < 0) continue;
            var sprite = (_isWarm ? Warm : Cold).Value[4 * kind + (int)(Noise.Hash(column, row, 105) * 4)];
            // Nothing may reach up to the beach behind it on the screen.
            if (offshoreAt(p - new Vector2(0.1f + sprite.Height * Terrain.Lift)) > 0) yield return (new(p, 0), sprite);
        }
    }

    /// <summary>Returns the density of seagrass, from 0 to 1.</summary>
    private float Grown(Vector2 p) =>
        _isWarm ? Noise.Step(0.60f, 0.63f, Noise.Cloud(p * 0.42f, 109) + 0.08f * (Noise.Smooth(p * 8, 110) - 0.5f)) : 0;

    private static Mesh Stones(int seed, uint colour, uint other) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 3 + seed; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var away = 0.04f + 0.13f * MathF.Sqrt(i);
            var size = 0.040f + 0.13f * MathF.Pow(Noise.Hash(i, seed, 2), 2);
            m.Rock(new(cos * away, sin * away, -0.02f), size, i + 5 * seed, i % 2 == 0 ? colour : other);
        }
    }).AboveGround();

    private static Mesh Seagrass(int seed, uint leaves, uint tips) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 8; i++)
        {
            float Chance(int k) => Noise.Hash(i, seed, k) - 0.5f;
            var foot = new Vector3(0.30f * Chance(1), 0.30f * Chance(2), 0);
            var height = 0.20f + 0.12f * Chance(3);
            m.Tube(t => foot + new Vector3(0, 0, height * t) + Iso.ScreenRight * (0.11f * t * t + 0.02f * MathF.Sin(7 * t + i)),
                t => 0.028f * (1.1f - t), Paint.Plaster(i % 3 == 0 ? tips : leaves), 6, 4);
        }
    });

    private static Mesh Star(int seed, uint colour) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + seed);
            m.Tube(t => new(cos * 0.11f * t, sin * 0.11f * t, 0.015f), t => 0.034f * (1.15f - t), Paint.Plaster(colour), 5, 6);
        }
    });

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
