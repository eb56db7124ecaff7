using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Paints a tile of terrain with sunlight. The picture only contains what belongs to the tile itself, wherever it appears on the screen, so
/// that pictures of neighbouring tiles fit together.
/// </summary>
public static class TerrainPainter
{
    /// <summary>Part of the fingerprint of terrain. Increase it with every change that should redraw all of it.</summary>
    public const int Version = 2;

    private const int Samples = 4;
    private const float Step = 0.006f, Skin = 2e-3f, ShadowPart = 0.46f;
    private static readonly Vector2 Slant = new(Iso.ToCamera.X / Iso.ToCamera.Z, Iso.ToCamera.Y / Iso.ToCamera.Z);
    private static readonly Vector2 SunSlant = new(Light.ToSun.X / Light.ToSun.Z, Light.ToSun.Y / Light.ToSun.Z);
    private static readonly Vector3 OpenLight = Light.Direct(Vector3.UnitZ) + Light.Soft(Vector3.UnitZ) + Light.Ambient(Vector3.UnitZ);
    private static readonly Vector3 ShadowTone = Colour.Linear(0x0A2940);

    private static readonly Vector2[] Ways =
        [.. Enumerable.Range(0, 12).Select(i => new Vector2(MathF.Cos(i * MathF.Tau / 12), MathF.Sin(i * MathF.Tau / 12)))];

    /// <param name="owns">Returns whether a position belongs to the tile.</param>
    public static Layer Paint(ITerrain terrain, Func<Vector2, bool> owns)
    {
        var (low, high) = terrain.Heights;
        var corners = from u in new[] { 0, 1 } from v in new[] { 0, 1 } from z in new[] { low, high } select new Vector3(u, v, z);
        var (left, top, width, height) = Frame.Around(corners, Layer.Tile, margin: 6);
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var (sum, cover) = (Vector3.Zero, 0f);
                for (var i = 0; i < Samples * Samples; i++)
                {
                    var pixel = new Vector2(left + x + (i % Samples + 0.5f) / Samples, top + y + (i / Samples + 0.5f) / Samples);
                    var place = Iso.Ground(pixel, Layer.Tile);
                    var (colour, alpha) = Seen(terrain, owns, new Vector2(place.X, place.Y) - new Vector2(0.5f));
                    sum += colour * alpha;
                    cover += alpha;
                }
                if (cover == 0) continue;
                sum /= cover;
                var o = (y * width + x) * 4;
                pixels[o] = Colour.ToSrgbByte(sum.X);
                pixels[o + 1] = Colour.ToSrgbByte(sum.Y);
                pixels[o + 2] = Colour.ToSrgbByte(sum.Z);
                pixels[o + 3] = (byte)(cover / (Samples * Samples) * 255 + 0.5f);
            }
        });
        return new(Pixels.ToBitmap(pixels, width, height), new(-left, -top));
    }

    /// <summary>Returns the colour that is visible at a position of level ground.</summary>
    private static (Vector3 Colour, float Alpha) Seen(ITerrain terrain, Func<Vector2, bool> owns, Vector2 ground)
    {
        var (low, high) = terrain.Heights;
        var isBeside = float.IsNaN(terrain.HeightAt(ground));
        for (var z = high; z > low - Step; z -= Step)
        {
            if (isBeside && z <= 0) return owns(ground) && IsShaded(terrain, ground, 0) ? (ShadowTone, ShadowPart) : default;
            if (SolidAt(terrain, ground + Slant * z) < z) continue;

            var (above, below) = (z + Step, z);
            for (var i = 0; i < 5; i++)
            {
                var middle = (above + below) / 2;
                if (SolidAt(terrain, ground + Slant * middle) >= middle) below = middle;
                else above = middle;
            }
            var place = ground + Slant * below;
            // What belongs to a neighbouring tile is part of its picture.
            return owns(place) ? (Lit(terrain, place, below), 1) : default;
        }
        return default;
    }

    /// <summary>Returns the height of the terrain, or of the island's ground around it.</summary>
    private static float SolidAt(ITerrain terrain, Vector2 place)
    {
        var height = terrain.HeightAt(place);
        return float.IsNaN(height) ? 0 : height;
    }

    private static Vector3 Lit(ITerrain terrain, Vector2 place, float z)
    {
        var normal = SolidAt(terrain, place) - z > Step / 2 ? WallNormal(terrain, place, z) : TopNormal(terrain, place);
        var sun = IsShaded(terrain, place + Slant * Skin, z + Skin) ? 0 : 1;
        var light = Light.Direct(normal) * sun + Light.Soft(normal) + Light.Ambient(normal) * Openness(terrain, place, z);
        return terrain.ColourAt(place, z) * light / OpenLight;
    }

    private static Vector3 TopNormal(ITerrain terrain, Vector2 place)
    {
        return Vector3.Normalize(new(Fall(Vector2.UnitX), Fall(Vector2.UnitY), 1));

        float Fall(Vector2 way)
        {
            const float reach = 0.005f;
            var fall = (terrain.HeightAt(place - way * reach) - terrain.HeightAt(place + way * reach)) / (reach * 2);
            return float.IsNaN(fall) ? 0 : Math.Clamp(fall, -1, 1);
        }
    }

    /// <summary>Returns the normal of a wall, which points to where there is nothing.</summary>
    private static Vector3 WallNormal(ITerrain terrain, Vector2 place, float z)
    {
        var free = new Vector2(1e-4f);
        foreach (var way in Ways)
            if (SolidAt(terrain, place + way * 0.015f) < z) free += way;
        return new(Vector2.Normalize(free), 0);
    }

    private static bool IsShaded(ITerrain terrain, Vector2 place, float z)
    {
        for (var up = Step / 2; z + up < terrain.Heights.High; up += Step)
            if (SolidAt(terrain, place + SunSlant * up) > z + up) return true;
        return false;
    }

    /// <summary>Returns the share of the sky that higher ground nearby doesn't hide.</summary>
    private static float Openness(ITerrain terrain, Vector2 place, float z)
    {
        var hidden = 0f;
        foreach (var way in Ways)
        {
            var steepest = 0f;
            foreach (var distance in new[] { 0.02f, 0.06f })
                if (SolidAt(terrain, place + way * distance) - z is > 0 and var rise)
                    steepest = MathF.Max(steepest, rise / distance);
            hidden += steepest / (1 + steepest) / Ways.Length;
        }
        return 1 - hidden * 0.8f;
    }
}
