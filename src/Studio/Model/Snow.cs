using System.Numerics;

namespace Harborside.Studio;

/// <summary>Thick snow on grounds, roofs and boxes.</summary>
public static class Snow
{
    public static readonly Material White = Paint.Plaster(0xF6FBFF);

    /// <summary>Kerb of snowy plots.</summary>
    public static readonly Material Kerb = Paint.Plaster(0xC6D6E8);

    /// <summary>A plot covered with trodden snow.</summary>
    public static Plot Yard(float size) => new(size, size, White, Kerb);

    /// <summary>Adds snow to a roof made by <see cref="Roofs.Gable"/> with the same numbers, from the ridge down to a wavy edge.</summary>
    /// <param name="reach">How far down the snow reaches: 1 is the eave.</param>
    public static void SnowOnGable(this Solid body, float rise, bool alongV = false, float overhang = 0.09f, float reach = 0.68f,
        float thickness = 0.075f, int seed = 0)
    {
        var (length, span) = alongV ? (Vector3.UnitY, Vector3.UnitX) : (Vector3.UnitX, Vector3.UnitY);
        float run = Vector3.Dot(body.Size, length) + overhang * 2 + 0.03f, half = Vector3.Dot(body.Size, span) / 2;
        var middle = body.Min with { Z = body.Top + rise } + span * half - length * (overhang + 0.015f);
        var slope = rise / half;
        var columns = (int)(run / 0.035f);
        body.Mesh.Sheet((t, across) =>
        {
            var side = across < 0.5f ? 0 : 1;
            var edge = (reach + 0.26f * (Noise.Smooth(new Vector2(t * run * 5.2f, side), seed) - 0.5f)) * (half + overhang);
            var s = across * 2 - 1;
            var pillow = MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(s), 7)), 0.5f) *
                MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(t * 2 - 1), 40)), 0.5f);
            var down = MathF.Sqrt(s * s * edge * edge + 0.0012f) - 0.02f;
            return middle + length * (t * run) + span * (s * edge) + new Vector3(0, 0, 0.012f - down * slope + thickness * pillow);
        }, White, columns, 30);
    }

    /// <summary>Adds a heap of snow with a flat bottom.</summary>
    public static void SnowHeap(this Mesh mesh, float u, float v, float radius, float height = 0.08f, float z = Plot.Slab) =>
        mesh.Lathe(new(u, v, z), [new(radius, 0), new(radius * 0.92f, height * 0.45f), new(radius * 0.62f, height * 0.86f),
            new(0, height)], White, 18);

    /// <summary>Adds a rounded layer of snow on top of something flat.</summary>
    public static void SnowOn(this Mesh mesh, Vector3 corner, float sizeU, float sizeV, float thickness = 0.06f)
    {
        mesh.Sheet((x, y) =>
        {
            var (s, t) = (x * 2 - 1, y * 2 - 1);
            var pillow = MathF.Pow(MathF.Max(0, (1 - MathF.Pow(MathF.Abs(s), 9)) * (1 - MathF.Pow(MathF.Abs(t), 9))), 0.5f);
            return corner + new Vector3(x * sizeU, y * sizeV, thickness * pillow);
        }, White, 24, 24);
    }
}
