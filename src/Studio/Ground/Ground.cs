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
    public const int Version = 24;

    /// <summary>
    /// No two in one row or column: smooths the nearly level edges of this projection best. Where the first ones see the same, they are
    /// enough.
    /// </summary>
    private static readonly (float X, float Y)[] Samples =
        [(0.06f, 0.44f), (0.56f, 0.94f), (0.94f, 0.06f), (0.31f, 0.19f), (0.19f, 0.81f), (0.44f, 0.56f), (0.69f, 0.31f), (0.81f, 0.69f)];

    private const int FirstSamples = 2;
    private const float SameColour = 0.0012f;

    private static readonly Vector3 Evening = new(1.0f, 0.84f, 0.70f);

    private readonly DistanceField _land, _turf;
    private readonly RockyGround? _rock;
    private readonly HotSprings _springs;
    private readonly Cliffs _cliffs;
    private readonly Surface _soil;
    private readonly bool _isAdrift;
    private readonly Earth _earth;
    private readonly Mountains _mountains;
    private readonly LavaFlow? _lava;
    private readonly WildGrowth _growth;
    private readonly WinterGrowth? _winter;
    private readonly RiverHead? _river;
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
        if (_soil == Surface.Snow)
            for (var i = 0; i < _land.Values.Length; i++) _land.Values[i] += IceShore.ReachAt(_land.PlaceOf(i));
        // The sea heaps up spits of sand before a desert.
        if (_soil == Surface.Sand)
            for (var i = 0; i < _land.Values.Length; i++)
                _land.Values[i] += 2.4f * Noise.Step(0.58f, 0.84f, Noise.Smooth(_land.PlaceOf(i) * 0.19f, 17));
        _river = RiverHead.Find(map);
        _river?.Narrow(_land);
        _river?.Narrow(_turf);
        _patches =
        [
            .. surfaces.Skip(1).Where(surface => surface != Surface.Rock).Select(surface => (surface, Field(map, s => s == surface, 91))),
        ];
        var rock = surfaces.Contains(Surface.Rock) ? Field(map, s => s == Surface.Rock, 91) : null;
        // Most rock is snowed in.
        if (_soil == Surface.Snow && rock is not null)
            for (var i = 0; i < rock.Values.Length; i++)
                rock.Values[i] -= 2 * Noise.Step(0.34f, 0.48f, Noise.Cloud(rock.PlaceOf(i) * 0.26f, 46));
        (_springs, _cliffs) = (new(map), new(_earth, _soil, TurfAt));
        _rock = rock is null ? null : new(rock, _soil, _earth, terrain.Lava, terrain.Crater);
        (Crater, _lava) = (terrain.Crater, terrain.Lava);
        _mountains = new(map, terrain, _turf, _soil, _earth);
        _growth = new(map, terrain, _land, _soil == Surface.Snow ? null : rock, _soil, HasRoom);
        if (_soil == Surface.Snow) _winter = new(map, IsOpenSnow);
        Seabed = new(map, _soil, _earth.Shore, OffshoreAt);
        Fresh = new(map, OffshoreAt);

        bool IsOpenSnow(Vector2 p) =>
            _turf.At(p) > 0.4f && !map.IsMountain((int)p.X, (int)p.Y) && !(rock?.At(p) > -0.2f) && Snowfield.IceAt(p) < -0.15f;
    }

    /// <summary>What most of the island is made of.</summary>
    public Surface MainSurface => _soil;

    public Seabed Seabed { get; }

    public FreshWater Fresh { get; }

    /// <summary>Where smoke rises from a volcano.</summary>
    public Vector3? Crater { get; }

    /// <summary>Tiles from the waterline out to sea; negative on land. Banks of turf are steep: no wave climbs them.</summary>
    public float OffshoreAt(Vector2 p)
    {
        const float steepness = 6;
        return -MathF.Max(_land.At(p), MathF.Min(steepness * TurfAt(p - new Vector2(Bank(p))), steepness));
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
        Seabed.Draw(canvas, corner);
        _mountains.Draw(canvas, corner);
        _winter?.Draw(canvas, corner);
        _growth.Draw(picture, corner);
        _river?.Draw(canvas, corner);
    }

    public Layer PaintPeak(Mountain mountain, bool isLeft)
    {
        var peak = _mountains.PaintPeak(mountain, isLeft);
        using var growth = new SKBitmap(peak.Bitmap.Info);
        growth.Erase(SKColors.Transparent);
        _growth.Draw(growth, new(-peak.Origin.X, -peak.Origin.Y));
        using var canvas = new SKCanvas(peak.Bitmap);
        using var onTop = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        canvas.DrawBitmap(growth, 0, 0, new SKSamplingOptions(), onTop);
        return peak;
    }

    /// <summary>For what is low. Banks are steep, and springs are hot.</summary>
    private bool HasRoom(Vector2 p) =>
        _turf.At(p) is > 0.15f or < -0.55f && !_springs.Places.Any(place => Vector2.Distance(place, p) < 1.3f);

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
        if (TurfAt(p - new Vector2(bank)) > 0) return _cliffs.ColourAt(p, bank);
        var depth = Seabed.DepthAt(p, -land);
        if (depth > Seabed.Clear) return null;
        if (_soil == Surface.Snow) return IceShore.ColourAt(p, _land.At) * Vector3.Lerp(Vector3.One, new(0.62f, 0.72f, 0.86f), Shaded(p));
        // What is wet moves with the waves, so the game darkens it.
        var sand = Surfaces.Beach(p, land + 0.12f);
        if (_earth.Shore is { } shore) sand = Vector3.Lerp(_earth.Bank, shore, (sand.Y - 0.3f) / 0.45f);
        if (land < 0) return Vector3.Lerp(sand, Seabed.ColourAt(p, depth), Noise.Step(0, -0.12f, land));
        if (_isAdrift && land > 0.4f) sand = Strewn.Letters(p, sand);
        return Vector3.Lerp(sand, sand * new Vector3(0.62f, 0.60f, 0.72f), Shaded(p) * 0.75f);
    }

    /// <summary>What the edge of the turf shades.</summary>
    private float Shaded(Vector2 p) => Noise.Step(-0.30f, 0.02f, TurfAt(new(p.X - 0.03f, p.Y - 0.20f)));

    /// <summary>How deep a place lies within turf, which nowhere hangs over the sea.</summary>
    private float TurfAt(Vector2 p) => MathF.Min(_turf.At(p), _land.At(p));

    /// <summary>How much of the bank below the turf can be seen. Where there is no beach, the land ends in cliffs.</summary>
    private float Bank(Vector2 p) => float.Lerp(_earth.Lip, _earth.Cliffs, Noise.Step(0.45f, 0.15f, _land.At(p) - _turf.At(p)));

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
        return _springs.Over(p, colour);
    }
}
