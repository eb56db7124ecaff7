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
    public const int Version = 2;

    private const float Lip = 0.075f;   // visible thickness of the turf, in tiles
    private const float Shelf = 0.9f;   // how far the sand can be seen below water

    /// <summary>No two in one row or column: smooths the nearly level edges of this projection best.</summary>
    private static readonly (float X, float Y)[] Samples =
        [(0.06f, 0.44f), (0.19f, 0.81f), (0.31f, 0.19f), (0.44f, 0.56f), (0.56f, 0.94f), (0.69f, 0.31f), (0.81f, 0.69f), (0.94f, 0.06f)];

    private readonly DistanceField _land, _turf;
    private readonly Surface _soil;
    private readonly Earth _earth;
    private readonly Mountains _mountains;
    private readonly (Surface Surface, DistanceField Field)[] _patches;

    public Ground(IslandMap map)
    {
        var surfaces = Enumerable.Range(0, map.SizeV).SelectMany(v => Enumerable.Range(0, map.SizeU).Select(u => map[u, v]))
            .Where(s => s is not (Surface.Water or Surface.Beach)).CountBy(s => s).OrderByDescending(s => s.Value).Select(s => s.Key)
            .ToList();
        _soil = surfaces[0];
        _earth = Earth.Below(_soil);
        var terrain = new Terrain(map, _soil);
        (Crater, _mountains) = (terrain.Crater, new(map, terrain));
        _land = Field(s => s != Surface.Water);
        _turf = Field(s => s is not (Surface.Water or Surface.Beach));
        _patches = [.. surfaces.Skip(1).Select(surface => (surface, Field(s => s == surface)))];

        DistanceField Field(Func<Surface, bool> isInside) => new(map.SizeU, map.SizeV, (u, v) => isInside(map[u, v]));
    }

    /// <summary>Where smoke rises from a volcano.</summary>
    public Vector3? Crater { get; }

    /// <summary>
    /// Tiles from the waterline out to sea; negative on land. Banks of turf are steep: their numbers fall fast, so that no wave climbs
    /// them.
    /// </summary>
    public float DepthAt(float u, float v)
    {
        const float steepness = 6;
        return -MathF.Max(_land.At(u, v), MathF.Min(steepness * _turf.At(u - Lip, v - Lip), steepness));
    }

    public SKBitmap Paint(int width, int height, Func<Vector2, Vector3> toGround)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var (sum, seen) = (Vector3.Zero, 0);
                foreach (var (dx, dy) in Samples)
                {
                    var place = toGround(new Vector2(x + dx, y + dy));
                    if (At(new Vector2(place.X, place.Y)) is not { } colour) continue;
                    (sum, seen) = (sum + colour, seen + 1);
                }
                if (seen == 0) continue;
                sum /= seen;
                var i = (y * width + x) * 4;
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (Colour.ToSrgbByte(sum.X), Colour.ToSrgbByte(sum.Y),
                    Colour.ToSrgbByte(sum.Z), (byte)(255 * seen / Samples.Length));
            }
        });
        return Pixels.ToBitmap(pixels, width, height);
    }

    private Vector3? At(Vector2 level)
    {
        var p = _mountains.Seen(level);
        return Level(p) is { } colour ? _mountains.Paint(colour, p, _soil, _earth) : null;
    }

    private Vector3? Level(Vector2 p)
    {
        float land = _land.At(p), turf = _turf.At(p);
        if (turf > 0 && land > 0) return Turf(p, turf);
        if (_turf.At(p.X - Lip, p.Y - Lip) > 0) return Vector3.Lerp(_earth.Edge, _earth.Bank, Math.Clamp(-turf / Lip, 0, 1));
        if (land < -Shelf) return null;
        var sand = Surfaces.Beach(p, land);
        if (_earth.Shore is { } shore) sand = shore * sand.Y / 0.75f;
        var shade = Noise.Step(-0.30f, 0.02f, _turf.At(p.X - 0.03f, p.Y - 0.20f));
        return Vector3.Lerp(sand, sand * new Vector3(0.62f, 0.60f, 0.72f), shade * 0.75f);
    }

    private Vector3 Turf(Vector2 p, float inside)
    {
        var colour = Surfaces.ColourOf(_soil, p);
        foreach (var (surface, field) in _patches)
        {
            var amount = Noise.Step(-0.10f, 0.10f, field.At(p) + (Noise.Smooth(p * 7, 21) - 0.5f) * 0.22f);
            var tint = surface == Surface.Rock ? _earth.Rock : Vector3.One;
            if (amount > 0) colour = Vector3.Lerp(colour, Surfaces.ColourOf(surface, p) * tint, amount);
        }
        return Vector3.Lerp(colour * 1.22f, colour, Noise.Step(0, 0.07f, inside));
    }
}
