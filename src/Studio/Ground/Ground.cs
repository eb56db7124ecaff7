using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Paints the land of an island pixel by pixel, from the distances to the borders of its surfaces. The game draws the sea, because it
/// moves. The land continues a little below it, because the water at the shore is clear.
/// </summary>
public sealed class Ground
{
    /// <summary>Part of the fingerprint of all islands. Increase it with every change that should redraw them.</summary>
    public const int Version = 61;

    /// <summary>
    /// Positions within a pixel whose colours are averaged. No two share a row or column, which smooths the nearly horizontal edges of this
    /// projection best. If the first ones have the same colour, the others are skipped.
    /// </summary>
    private static readonly (float X, float Y)[] Samples =
        [(0.06f, 0.44f), (0.56f, 0.94f), (0.94f, 0.06f), (0.31f, 0.19f), (0.19f, 0.81f), (0.44f, 0.56f), (0.69f, 0.31f), (0.81f, 0.69f)];

    private const int FirstSamples = 2;
    private const float SameColour = 0.0012f;

    private static readonly Vector3 Evening = new(1.0f, 0.84f, 0.70f), Brook = Colour.Linear(0x2CB2DA);

    private readonly Surface _soil;
    private readonly bool _isAdrift;
    private readonly Cliffs _cliffs;
    private readonly Topsoil _topsoil;
    private readonly Beach _beach;
    private readonly Fringe? _fringe;
    private readonly Mountains _mountains;
    private readonly WildGrowth _growth;
    private readonly WinterGrowth? _winter;

    public Ground(IslandMap map)
    {
        (_soil, _isAdrift) = (map.Soil, map.IsAdrift);
        var earth = Earth.Below(_soil);
        var terrain = new Terrain(map);
        Volcano = terrain.Volcano;
        Coast = new(map, earth);
        Seabed = new(map, earth.Shore, Coast.OpenWaterAt);
        _topsoil = new(map, earth, terrain, Coast);
        _cliffs = new(earth, _soil, Coast, _topsoil.Stream);
        if (Coast.IsFrayed) _fringe = new(map, Coast);
        _beach = new(map, earth, Coast, _topsoil, _fringe);
        _mountains = new(map, terrain, Coast.Turf);
        _growth = new(map, terrain, Coast, _topsoil);
        if (_soil == Surface.Snow) _winter = new(map, Coast, _topsoil.Stream);
    }

    public Coast Coast { get; }

    public Seabed Seabed { get; }

    public Volcano? Volcano { get; }

    public SKBitmap Paint(int width, int height, Func<Vector2, Vector3> toGround)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var sum = Vector3.Zero;
                var squares = Vector3.Zero;
                var seen = 0;
                var taken = 0;
                foreach (var (dx, dy) in Samples)
                {
                    var place = toGround(new Vector2(x + dx, y + dy));
                    taken++;
                    if (At(new Vector2(place.X, place.Y)) is { } colour)
                    {
                        sum += colour;
                        squares += colour * colour;
                        seen++;
                    }
                    if (taken == FirstSamples && seen % taken == 0 && IsSame()) break;
                }
                if (seen == 0) continue;
                sum /= seen;
                var i = (y * width + x) * 4;
                pixels[i] = Colour.ToSrgbByte(sum.X);
                pixels[i + 1] = Colour.ToSrgbByte(sum.Y);
                pixels[i + 2] = Colour.ToSrgbByte(sum.Z);
                pixels[i + 3] = (byte)(255 * seen / taken);

                bool IsSame() => seen == 0 || Vector3.Dot(squares / seen - sum * sum / (seen * seen), Vector3.One) < SameColour;
            }
        });
        return Pixels.ToBitmap(pixels, width, height);
    }

    /// <summary>Draws mountains, plants, stones and a waterfall into a picture whose tiles are as wide as in rendered pictures.</summary>
    public void Grow(SKBitmap picture, Vector2 corner)
    {
        using var canvas = new SKCanvas(picture);
        Seabed.Draw(canvas, corner);
        _mountains.Draw(canvas, corner);
        _winter?.Draw(canvas, corner);
        _fringe?.Draw(canvas, corner);
        _growth.Draw(canvas, corner);
        Coast.River?.Draw(canvas, corner);
    }

    public Layer PaintPeak(Mountain mountain, bool isLeft)
    {
        var peak = _mountains.PaintPeak(mountain, isLeft);
        using var growth = new SKBitmap(peak.Bitmap.Info);
        growth.Erase(SKColors.Transparent);
        using (var onGrowth = new SKCanvas(growth)) _growth.Draw(onGrowth, new(-peak.Origin.X, -peak.Origin.Y));
        using var canvas = new SKCanvas(peak.Bitmap);
        using var onTop = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        canvas.DrawBitmap(growth, 0, 0, new SKSamplingOptions(), onTop);
        return peak;
    }

    private Vector3? At(Vector2 place)
    {
        if (LevelAt(place) is not { } colour) return null;
        colour = _mountains.Shade(colour, place);
        if (Volcano is not null) colour = Volcano.Over(colour, place);
        return _isAdrift ? colour * Evening : colour;
    }

    /// <summary>Returns the colour of the land without mountains, or null where it is too deep below the sea.</summary>
    private Vector3? LevelAt(Vector2 p)
    {
        float land = Coast.Land.At(p), turf = Coast.TurfAt(p);
        if (turf > 0 && _fringe is null) return _soil == Surface.Sand ? _beach.DesertAt(p, land, turf) : _topsoil.ColourAt(p, turf);
        var bank = Coast.BankAt(p);
        if (turf <= 0 && Coast.TurfAt(p - new Vector2(bank)) > 0) return _cliffs.ColourAt(p, bank);
        if (_soil == Surface.Snow && turf > -Cliffs.Lean * (1 - Coast.Fresh.ShareAt(p))) return _cliffs.SideAt(p, turf);
        if (land < -0.12f && Coast.Floes?.At(p) > -0.2f) return IceShore.ColourAt(p, Coast.Floes.At);
        // On a volcanic island there are high cliffs above the sea, so the distance to them counts.
        var depth = Seabed.DepthAt(p, _soil == Surface.Mud ? Coast.OffshoreAt(p) : -land);
        if (depth > Seabed.Clear) return null;
        if (_soil == Surface.Snow)
            return IceShore.ColourAt(p, Coast.Land.At) * Vector3.Lerp(Vector3.One, new(0.62f, 0.72f, 0.86f), Coast.ShadeAt(p));
        if (land >= 0) return _beach.ColourAt(p, land, turf);
        var bed = Vector3.Lerp(_beach.SandAt(p, land), Seabed.ColourAt(p, depth), Noise.Step(0, -0.12f, land));
        // Streams are narrow, but deep in the middle.
        return _soil == Surface.Grass ? Vector3.Lerp(bed, Brook, 0.9f * Noise.Step(-0.06f, -0.38f, land) * Coast.Fresh.ShareAt(p)) : bed;
    }
}
