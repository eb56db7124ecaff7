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
    public const int Version = 1;

    private const float Lip = 0.075f;   // visible thickness of the turf, in tiles
    private const float Shelf = 0.9f;   // how far the sand can be seen below water

    /// <summary>No two in one row or column: smooths the nearly level edges of this projection best.</summary>
    private static readonly (float X, float Y)[] Samples =
        [(0.06f, 0.44f), (0.19f, 0.81f), (0.31f, 0.19f), (0.44f, 0.56f), (0.56f, 0.94f), (0.69f, 0.31f), (0.81f, 0.69f), (0.94f, 0.06f)];

    private readonly DistanceField _land, _turf;
    private readonly Surface _soil;
    private readonly (Surface Surface, DistanceField Field)[] _patches;

    public Ground(IslandMap map)
    {
        var surfaces = Enumerable.Range(0, map.SizeV).SelectMany(v => Enumerable.Range(0, map.SizeU).Select(u => map[u, v]))
            .Where(s => s is not (Surface.Water or Surface.Beach)).CountBy(s => s).OrderByDescending(s => s.Value).Select(s => s.Key).ToList();
        _soil = surfaces[0];
        _land = Field(s => s != Surface.Water);
        _turf = Field(s => s is not (Surface.Water or Surface.Beach));
        _patches = [.. surfaces.Skip(1).Select(surface => (surface, Field(s => s == surface)))];

        DistanceField Field(Func<Surface, bool> isInside) => new(map.SizeU, map.SizeV, (u, v) => isInside(map[u, v]));
    }

    /// <summary>
    /// Tiles from the waterline out to sea; negative on land. Banks of turf are steep: their numbers fall fast, so that no wave climbs them.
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

    /// <summary>A surface far from all borders.</summary>
    public static Vector3 ColourOf(Surface surface, Vector2 p) => surface == Surface.Beach ? Beach(p, fromWater: 1) : Soil(surface, p);

    private Vector3? At(Vector2 p)
    {
        float land = _land.At(p.X, p.Y), turf = _turf.At(p.X, p.Y);
        if (turf > 0 && land > 0) return Turf(p, turf);
        if (_turf.At(p.X - Lip, p.Y - Lip) > 0) return Vector3.Lerp(Hex(0x6E8A2E), Hex(0x9A7A3E), Math.Clamp(-turf / Lip, 0, 1));
        if (land < -Shelf) return null;
        var sand = Beach(p, land);
        var shade = Noise.Step(-0.30f, 0.02f, _turf.At(p.X - 0.03f, p.Y - 0.20f));
        return Vector3.Lerp(sand, sand * new Vector3(0.62f, 0.60f, 0.72f), shade * 0.75f);
    }

    private Vector3 Turf(Vector2 p, float inside)
    {
        var colour = Soil(_soil, p);
        foreach (var (surface, field) in _patches)
        {
            var amount = Noise.Step(-0.10f, 0.10f, field.At(p.X, p.Y) + (Noise.Smooth(p * 7, 21) - 0.5f) * 0.22f);
            if (amount > 0) colour = Vector3.Lerp(colour, Soil(surface, p), amount);
        }
        return Vector3.Lerp(colour * 1.22f, colour, Noise.Step(0, 0.07f, inside));
    }

    private static Vector3 Grass(Vector2 p)
    {
        var patch = Noise.Cloud(p * 0.55f, 3);
        var colour = Vector3.Lerp(Hex(0x8FC63A), Hex(0xB4DB52), Noise.Step(0.30f, 0.70f, patch));
        var checker = ((int)MathF.Floor(p.X) + (int)MathF.Floor(p.Y) & 1) == 0 ? 1.018f : 0.982f;
        var blades = Noise.Smooth(new Vector2((p.X - p.Y) * 34, (p.X + p.Y) * 11), 5);
        var tuft = 1 - Noise.Step(0.05f, 0.16f, Noise.Spots(new Vector2((p.X - p.Y) * 1.5f, (p.X + p.Y) * 2.2f), 6).Nearest);
        return colour * checker * (0.94f + 0.12f * blades) * (1 - 0.10f * tuft);
    }

    private static Vector3 Beach(Vector2 p, float fromWater)
    {
        var dry = Vector3.Lerp(Hex(0xFFE3A0), Hex(0xFFF1C6), Noise.Cloud(p * 1.1f, 7));
        var ripple = MathF.Sin((fromWater + Noise.Cloud(p * 0.9f, 8) * 0.9f) * 26);
        dry *= 1 + 0.022f * ripple;
        dry *= 0.97f + 0.06f * Noise.Smooth(p * 45, 9);
        return Vector3.Lerp(Hex(0xE6C584), dry, Noise.Step(0.05f, 0.34f, fromWater + (Noise.Smooth(p * 2, 10) - 0.5f) * 0.12f));
    }

    private static Vector3 Soil(Surface surface, Vector2 p)
    {
        if (surface == Surface.Grass) return Grass(p);
        var bent = p + new Vector2(Noise.Cloud(p * 2, 25), Noise.Cloud(p * 2, 26)) * 0.9f;
        var (nearest, next) = Noise.Spots(bent * 1.3f, 22);
        var crack = 1 - Noise.Step(0.02f, 0.10f, next - nearest);
        var cloud = Noise.Cloud(p * 1.4f, 23);
        var grain = 0.96f + 0.08f * Noise.Smooth(p * 40, 24);
        return grain * surface switch
        {
            Surface.Sand => Vector3.Lerp(Hex(0xF2CB78), Hex(0xFFE3A0), cloud) * (1 + 0.03f * MathF.Sin((p.X + p.Y * 0.4f + cloud) * 16)),
            Surface.Rock => Vector3.Lerp(Hex(0x9DA8BA), Hex(0xC6CEDA), nearest) * (1 - 0.16f * crack),
            Surface.Mud => Vector3.Lerp(Hex(0x96643E), Hex(0xBE8A5C), cloud) * (1 - 0.14f * Noise.Step(0.3f, 0.1f, nearest)),
            _ => Vector3.Lerp(Hex(0xD3E6F8), Hex(0xFFFFFF), Noise.Step(0.25f, 0.65f, cloud)),
        };
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
