using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public enum Surface { Water, Beach, Sand, Grass, Rock, Mud, Snow }

/// <summary>Paints the island pixel by pixel from the distances to the borders of its surfaces.</summary>
public sealed class Ground
{
    private const float Lip = 0.075f;   // visible thickness of the turf, in tiles

    /// <summary>No two in one row or column: smooths the nearly level edges of this projection best.</summary>
    private static readonly (float X, float Y)[] Samples =
        [(0.06f, 0.44f), (0.19f, 0.81f), (0.31f, 0.19f), (0.44f, 0.56f), (0.56f, 0.94f), (0.69f, 0.31f), (0.81f, 0.69f), (0.94f, 0.06f)];

    private readonly DistanceField _land, _turf;
    private readonly (Surface Surface, DistanceField Field)[] _patches;

    public Ground(Surface[,] tiles)
    {
        int u = tiles.GetLength(0), v = tiles.GetLength(1);
        _land = new(u, v, (x, y) => tiles[x, y] != Surface.Water);
        _turf = new(u, v, (x, y) => tiles[x, y] is not (Surface.Water or Surface.Beach));
        _patches = [.. new[] { Surface.Sand, Surface.Rock, Surface.Mud, Surface.Snow }
            .Where(s => tiles.Cast<Surface>().Contains(s))
            .Select(s => (s, new DistanceField(u, v, (x, y) => tiles[x, y] == s)))];
    }

    public SKBitmap Paint(int width, int height, Func<Vector2, Vector3> toGround)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var sum = Vector3.Zero;
                foreach (var (dx, dy) in Samples)
                {
                    var place = toGround(new Vector2(x + dx, y + dy));
                    sum += At(new Vector2(place.X, place.Y)) / Samples.Length;
                }
                var i = (y * width + x) * 4;
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (Colour.ToSrgbByte(sum.X), Colour.ToSrgbByte(sum.Y),
                    Colour.ToSrgbByte(sum.Z), 255);
            }
        });
        return Pixels.ToBitmap(pixels, width, height);
    }

    private Vector3 At(Vector2 p)
    {
        float land = _land.At(p.X, p.Y), turf = _turf.At(p.X, p.Y);
        if (turf > 0 && land > 0) return Turf(p, turf);
        if (_turf.At(p.X - Lip, p.Y - Lip) > 0) return Vector3.Lerp(Hex(0x6E8A2E), Hex(0x9A7A3E), Math.Clamp(-turf / Lip, 0, 1));
        if (land < 0) return Water(p, -land);
        var sand = Beach(p, land);
        var shade = Noise.Step(-0.30f, 0.02f, _turf.At(p.X - 0.03f, p.Y - 0.20f));
        return Vector3.Lerp(sand, sand * new Vector3(0.62f, 0.60f, 0.72f), shade * 0.75f);
    }

    private Vector3 Turf(Vector2 p, float inside)
    {
        var colour = Grass(p);
        foreach (var (surface, field) in _patches)
        {
            var amount = Noise.Step(-0.10f, 0.10f, field.At(p.X, p.Y) + (Noise.Smooth(p * 7, 21) - 0.5f) * 0.22f);
            if (amount > 0) colour = Vector3.Lerp(colour, Patch(surface, p), amount);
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

    private static Vector3 Water(Vector2 p, float depth)
    {
        var warped = p + new Vector2(Noise.Smooth(p * 1.3f, 12), Noise.Smooth(p * 1.3f, 13)) * 0.7f;
        var colour = Vector3.Lerp(Hex(0x8AEBDD), Hex(0x35C6DC), Noise.Step(0, 1.1f, depth));
        colour = Vector3.Lerp(colour, Hex(0x1E9AD2), Noise.Step(0.8f, 3.6f, depth + (Noise.Cloud(p * 0.4f, 14) - 0.5f) * 1.2f));
        var (nearest, next) = Noise.Spots(warped * 1.7f, 15);
        var web = MathF.Pow(1 - Noise.Step(0.0f, 0.20f, next - nearest), 2);
        colour = Vector3.Lerp(colour, Hex(0xC4F6FA), web * (0.06f + 0.34f * Noise.Step(0.3f, 0.8f, Noise.Smooth(p * 0.7f, 16))));
        colour *= 0.97f + 0.06f * Noise.Cloud(new Vector2((p.X - p.Y) * 0.8f, (p.X + p.Y) * 2.4f), 17);

        var swell = (Noise.Cloud(p * 1.4f, 18) - 0.5f) * 0.16f;
        var edge = 1 - Noise.Step(0.07f, 0.11f, depth + swell * 0.6f);
        var second = Band(depth + swell, 0.30f, 0.035f) * Noise.Step(0.35f, 0.55f, Noise.Smooth(p * 1.7f, 19));
        var third = Band(depth + swell * 1.4f, 0.62f, 0.026f) * Noise.Step(0.48f, 0.62f, Noise.Smooth(p * 1.5f, 20));
        return Vector3.Lerp(colour, Hex(0xFFFFFF), MathF.Max(edge * 0.96f, MathF.Max(second * 0.75f, third * 0.45f)));

        static float Band(float x, float centre, float half) => 1 - Noise.Step(half * 0.4f, half, MathF.Abs(x - centre));
    }

    private static Vector3 Patch(Surface surface, Vector2 p)
    {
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
