using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Paints the land of an island pixel by pixel from the distances to the borders of its surfaces. The sea is the game's: it moves. Below
/// it the land goes on a little, because the water at the shore is clear.
/// </summary>
public sealed class Ground
{
    /// <summary>Raise it with every change that should show on all islands.</summary>
    public const int Version = 14;

    private const float Lip = 0.075f;   // visible thickness of the turf, in tiles
    private const float Clear = 0.65f;  // how deep the sand can be seen below water

    /// <summary>
    /// No two in one row or column: smooths the nearly level edges of this projection best. Where the first ones see the same, they are
    /// enough.
    /// </summary>
    private static readonly (float X, float Y)[] Samples =
        [(0.06f, 0.44f), (0.56f, 0.94f), (0.94f, 0.06f), (0.31f, 0.19f), (0.19f, 0.81f), (0.44f, 0.56f), (0.69f, 0.31f), (0.81f, 0.69f)];

    private const int FirstSamples = 2;
    private const float SameColour = 0.0012f;

    // Yellow sand, seen through clear water.
    private static readonly Vector3 Sunken = Colour.Linear(0xFFF6DC);

    private static readonly Vector3 Evening = new(1.0f, 0.84f, 0.70f);

    private readonly DistanceField _land, _turf;
    private readonly RockyGround? _rock;
    private readonly DistanceField? _rockField;
    private readonly Surface _soil;
    private readonly bool _isAdrift;
    private readonly Earth _earth;
    private readonly Mountains _mountains;
    private readonly LavaFlow? _lava;
    private readonly WildGrowth _growth;
    private readonly (Surface Surface, DistanceField Field)[] _patches;

    public Ground(IslandMap map)
    {
        var surfaces = Enumerable.Range(0, map.SizeV).SelectMany(v => Enumerable.Range(0, map.SizeU).Select(u => map[u, v]))
            .Where(s => s is not (Surface.Water or Surface.Beach)).CountBy(s => s).OrderByDescending(s => s.Value).Select(s => s.Key)
            .ToList();
        _soil = surfaces[0];
        _isAdrift = map.IsAdrift;
        _earth = Earth.Below(_soil);
        var terrain = new Terrain(map, _soil);
        _land = FindLand(map);
        _turf = Field(map, s => s is not (Surface.Water or Surface.Beach), 71, isCoast: true);
        // Snow leaves the shore bare here and there.
        if (_soil == Surface.Snow)
            for (var i = 0; i < _turf.Values.Length; i++)
                _turf.Values[i] -= 0.9f * Noise.Step(0.50f, 0.64f, Noise.Cloud(_turf.PlaceOf(i) * 0.24f, 45));
        _patches =
        [
            .. surfaces.Skip(1).Where(surface => surface != Surface.Rock).Select(surface => (surface, Field(map, s => s == surface, 91))),
        ];
        var rock = surfaces.Contains(Surface.Rock) ? Field(map, s => s == Surface.Rock, 91) : null;
        _rockField = rock;
        _rock = rock is null ? null : new(rock, _soil, _earth, terrain.Lava, terrain.Crater);
        (Crater, _lava) = (terrain.Crater, terrain.Lava);
        (_mountains, _growth) = (new(map, terrain, _turf, _soil, _earth), new(map, terrain, _land, rock, _soil));
    }

    /// <summary>Where smoke rises from a volcano.</summary>
    public Vector3? Crater { get; }

    /// <summary>Tiles from the waterline out to sea; negative on land. Banks of turf are steep: no wave climbs them.</summary>
    public float OffshoreAt(Vector2 p)
    {
        const float steepness = 6;
        return -MathF.Max(_land.At(p), MathF.Min(steepness * TurfAt(p - new Vector2(Bank(p))), steepness));
    }

    /// <summary>How deep the sea is, as its colour tells: now the coast falls off, now a bank of sand lies before it.</summary>
    public static float DepthAt(Vector2 p, float offshore)
    {
        if (offshore <= 0) return offshore;
        var steep = offshore * (0.75f + 0.6f * Noise.Smooth(p * 0.11f, 14));
        var reach = Math.Clamp(9 * (Noise.Cloud(p * 0.13f, 15) - 0.44f), -1, 3) + 0.5f * (Noise.Cloud(p * 1.1f, 16) - 0.5f);
        var bank = Noise.Step(reach + 0.6f, reach - 0.2f, offshore);
        var depth = float.Lerp(steep, MathF.Min(steep, 0.14f + 0.10f * offshore + 0.3f * Noise.Step(1.6f, 2.4f, offshore)), bank);
        var sand = Noise.Step(0.52f, 0.72f, Noise.Cloud(p * 0.17f, 13)) * Noise.Step(7, 3, offshore);
        return float.Lerp(depth, MathF.Min(depth, 1.35f + 0.10f * offshore), sand * Noise.Step(0.6f, 2.5f, offshore));
    }

    /// <summary>How far it is from the waterline.</summary>
    public static DistanceField FindLand(IslandMap map) => Field(map, surface => surface != Surface.Water, 11, isCoast: true);

    public SKBitmap Paint(int width, int height, Func<Vector2, Vector3> toGround)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var (sum, squares, seen, taken) = (Vector3.Zero, Vector3.Zero, 0, 0);
                foreach (var (dx, dy) in Samples)
                {
                    var place = toGround(new Vector2(x + dx, y + dy));
                    taken++;
                    if (At(new Vector2(place.X, place.Y)) is { } colour)
                        (sum, squares, seen) = (sum + colour, squares + colour * colour, seen + 1);
                    if (taken == FirstSamples && seen % taken == 0 && IsSame()) break;
                }
                if (seen == 0) continue;
                sum /= seen;
                var i = (y * width + x) * 4;
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (Colour.ToSrgbByte(sum.X), Colour.ToSrgbByte(sum.Y),
                    Colour.ToSrgbByte(sum.Z), (byte)(255 * seen / taken));

                bool IsSame() => seen == 0 || Vector3.Dot(squares / seen - sum * sum / (seen * seen), Vector3.One) < SameColour;
            }
        });
        return Pixels.ToBitmap(pixels, width, height);
    }

    /// <summary>Adds what grows on the slopes to a picture whose tiles are as wide as those of sprites.</summary>
    public void Grow(SKBitmap picture, Vector2 corner)
    {
        using var canvas = new SKCanvas(picture);
        _mountains.Draw(canvas, corner);
        _growth.Draw(picture, corner);
    }

    /// <summary>Pools lie in soil, neither cut by the shore nor by rock.</summary>
    public bool HasRoomForSpring(Vector2 place) => _turf.At(place) > 1.5f && !(_rockField?.At(place) > -1);

    public Layer PaintPeak(Mountain mountain, bool isLeft) => _mountains.PaintPeak(mountain, isLeft);

    private static DistanceField Field(IslandMap map, Func<Surface, bool> isInside, int seed, bool isCoast = false) =>
        new(map.SizeU, map.SizeV, (u, v) => isInside(map[u, v]), seed, isCoast);

    private Vector3? At(Vector2 level)
    {
        if (Level(level) is not { } colour) return null;
        colour = _mountains.Shade(colour, level);
        if (_lava is not null) colour = _lava.Over(colour, level);
        return _isAdrift ? colour * Evening : colour;
    }

    private Vector3? Level(Vector2 p)
    {
        float land = _land.At(p), turf = TurfAt(p);
        if (turf > 0) return Turf(p, turf);
        var bank = Bank(p);
        if (TurfAt(p - new Vector2(bank)) > 0) return Cliff(p, bank);
        if (DepthAt(p, -land) > Clear) return null;
        var sand = Surfaces.Beach(p, land);
        if (_earth.Shore is { } shore) sand = Vector3.Lerp(_earth.Bank, shore, (sand.Y - 0.3f) / 0.45f);
        if (land < 0) return Vector3.Lerp(sand, (_earth.Shore ?? Sunken) * (0.9f + 0.2f * sand.Y), Noise.Step(0, -0.35f, land));
        if (_isAdrift && land > 0.4f) sand = Strewn.Letters(p, sand);
        var shade = Noise.Step(-0.30f, 0.02f, TurfAt(new(p.X - 0.03f, p.Y - 0.20f)));
        return Vector3.Lerp(sand, sand * new Vector3(0.62f, 0.60f, 0.72f), shade * 0.75f);
    }

    /// <summary>How deep a place lies within turf, which nowhere hangs over the sea.</summary>
    private float TurfAt(Vector2 p) => MathF.Min(_turf.At(p), _land.At(p));

    /// <summary>How much of the bank below the turf can be seen. Where there is no beach, the land ends in cliffs.</summary>
    private float Bank(Vector2 p) => float.Lerp(Lip, _earth.Cliffs, Noise.Step(0.45f, 0.15f, _land.At(p) - _turf.At(p)));

    private Vector3 Cliff(Vector2 p, float height)
    {
        // How far down the place lies: turf begins somewhere above it.
        var (down, above) = (0f, height);
        for (var i = 0; i < 6; i++)
        {
            var middle = (down + above) / 2;
            if (TurfAt(p - new Vector2(middle)) > 0) above = middle;
            else down = middle;
        }
        var share = above / height;
        if (height < Lip * 1.5f) return Vector3.Lerp(_earth.Edge, _earth.Bank, share);
        var across = (p.X - p.Y) * 3.2f;
        var column = MathF.Floor(across + 0.6f * Noise.Smooth(new(across, share * 2), 17));
        var stone = Vector3.Lerp(_earth.Edge, _earth.Bank, Noise.Step(0.05f, 0.9f, share + 0.3f * (Noise.Hash((int)column, 0, 18) - 0.5f)));
        return stone * (0.86f + 0.28f * Noise.Hash((int)column, 0, 19)) * (share < 0.12f ? 1.2f : 1);
    }

    private Vector3 Turf(Vector2 p, float inside)
    {
        var colour = _rock?.ColourAt(p, Soil) ?? Soil(p);
        return Vector3.Lerp(colour * 1.22f, colour, Noise.Step(0, 0.07f, inside));
    }

    private Vector3 Soil(Vector2 p)
    {
        var colour = Surfaces.ColourOf(_soil, p);
        foreach (var (surface, field) in _patches)
        {
            var amount = Noise.Step(-0.07f, 0.07f, field.At(p) + (Noise.Smooth(p * 7, 21) - 0.5f) * 0.22f);
            if (amount > 0) colour = Vector3.Lerp(colour, Surfaces.ColourOf(surface, p), amount);
        }
        return _soil == Surface.Mud ? HotSprings.Over(p, colour, HasRoomForSpring) : colour;
    }
}
