using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A chest that has been washed ashore: sea-green, with barnacles and a stamp. It faces the lower left.</summary>
public static class SeaChest
{
    private const float Width = 0.60f, Depth = 0.38f, Foot = 0.23f, Thick = 0.03f;

    private static readonly Vector3 Corner = new(0.20f, 0.30f, 0);
    private static readonly Material Board = Paint.Planks(0x3FB49C), Band = Paint.Metal(0xE8B24A), Velvet = Paint.Plaster(0x8A2438);
    private static readonly Material Barnacle = Paint.Plaster(0xF4EFE2), Weed = Paint.Plaster(0x5FA83A), Rope = Paint.Plaster(0xE9CF9A);
    private static readonly Material Gold = Paint.Lacquer(0xF5A81C), Light = Paint.Lacquer(0xFFC93C);

    public static readonly Vector3 Middle = Corner + new Vector3(Width / 2, Depth / 2, 0);

    /// <param name="open">How far the lid is open, from 0 to 1.</param>
    /// <param name="isTied">Whether a rope is tied around it.</param>
    public static Mesh Build(float open, bool isTied, bool hasGold = true)
    {
        var mesh = new Mesh();
        mesh.Box(Corner, new(Width, 0, 0), new(0, Depth, 0), new(0, 0, Foot), Board);
        foreach (var u in new[] { 0.06f, Width - 0.12f })
            mesh.Box(At(u, -0.01f, 0), new(0.06f, 0, 0), new(0, Depth + 0.02f, 0), new(0, 0, Foot), Band);
        mesh.Box(At(-0.01f, -0.01f, 0), new(Width + 0.02f, 0, 0), new(0, Depth + 0.02f, 0), new(0, 0, 0.03f), Band);
        mesh.Quad(At(Width / 2 - 0.075f, Depth + 0.004f, 0.055f), new(0.15f, 0, 0), new(0, 0, 0.13f), Stamp, Vector2.One);
        foreach (var (u, v, z, size) in new[] { (Width, 0.08f, 0.05f, 0.032f), (Width, 0.15f, 0.08f, 0.024f), (Width, 0.06f, 0.12f, 0.020f),
            (0.16f, Depth, 0.06f, 0.026f), (0.20f, Depth, 0.11f, 0.018f), (0.47f, Depth, 0.19f, 0.020f) })
            mesh.Ellipsoid(At(u, v, z), new(size, size, size * 0.9f), Barnacle, 6);
        if (open > 0) Fill(mesh, hasGold);
        mesh.Merge(Lid().Tilted(At(0, 0, Foot), Vector3.UnitX, open * 1.85f), Vector3.Zero);
        if (isTied) Tie(mesh);
        return mesh;
    }

    private static Vector3 At(float u, float v, float z) => Corner + new Vector3(u, v, z);

    private static Mesh Lid()
    {
        var mesh = new Mesh();
        Barrel(0, Width, 0, Board);
        foreach (var u in new[] { 0.06f, Width - 0.12f }) Barrel(u, u + 0.06f, 0.014f, Band);
        mesh.Box(At(-0.01f, -0.01f, Foot - 0.005f), new(Width + 0.02f, 0, 0), new(0, Depth + 0.02f, 0), new(0, 0, 0.035f), Band);
        mesh.Quad(At(0.035f, 0.035f, Foot - 0.008f), new(Width - 0.07f, 0, 0), new(0, Depth - 0.07f, 0), Velvet);
        mesh.Box(At(Width / 2 - 0.05f, Depth, Foot - 0.05f), new(0.10f, 0, 0), new(0, 0.03f, 0), new(0, 0, 0.11f), Band);
        mesh.Ellipsoid(At(Width / 2, Depth + 0.03f, Foot), new(0.018f, 0.012f, 0.022f), Paint.Dark, 6);
        mesh.Box(At(0, Depth - 0.10f, Foot + 0.15f), new(0.14f, 0, 0), new(0, 0.05f, 0.02f), new(0, 0.004f, 0.012f), Weed);
        return mesh;

        void Barrel(float from, float to, float thick, Material material)
        {
            const int steps = 14;
            const float radius = Depth / 2;
            for (var i = 0; i < steps; i++)
            {
                Vertex Point(int step, float u)
                {
                    var (sin, cos) = MathF.SinCos(step * MathF.PI / steps);
                    return new(At(u, radius - cos * (radius + thick), Foot + 0.02f + sin * (radius + thick) * 0.85f), new(0, -cos, sin),
                        new(u, step * radius * MathF.PI / steps));
                }
                mesh.Add(Point(i, from), Point(i + 1, from), Point(i + 1, to), material);
                mesh.Add(Point(i, from), Point(i + 1, to), Point(i, to), material);
                foreach (var u in new[] { from, to })
                    mesh.Flat(Point(i, u).Position, Point(i + 1, u).Position, At(u, radius, Foot + 0.02f), material);
            }
        }
    }

    private static void Fill(Mesh mesh, bool hasGold)
    {
        var low = Foot + 0.004f;
        mesh.Quad(At(Thick, Thick, low), new(Width - Thick * 2, 0, 0), new(0, Depth - Thick * 2, 0), Velvet);
        for (var i = 0; hasGold && i < 150; i++)
        {
            float u = i * 0.754878f % 1, v = i * 0.569840f % 1;   // distributes them evenly
            var high = 0.09f * (1 - MathF.Pow(u * 2 - 1, 2)) * (1 - MathF.Pow(v * 2 - 1, 2));
            var place = At(0.06f + u * (Width - 0.12f), 0.05f + v * (Depth - 0.10f), low + high);
            if (i % 17 == 0) mesh.Ellipsoid(place + new Vector3(0, 0, 0.02f), new(0.035f), Gems[i / 17 % 3], 5);
            else mesh.Lathe(place, [new(0.036f, 0), new(0.036f, 0.014f), new(0, 0.014f)], i % 4 == 0 ? Light : Gold, 10);
        }
    }

    private static readonly Material[] Gems =
        [.. new[] { 0xF0405Au, 0x38B4F4u, 0x5AD86Au }.Select(hex => new Material(Colour.Linear(hex)) { Gloss = 1, Glow = 0.35f })];

    private static void Tie(Mesh mesh)
    {
        const int steps = 16;
        for (var i = 0; i < steps; i++)
            mesh.Beam(Over(i), Over(i + 1), 0.030f, Rope);
        mesh.Beam(At(Width / 2 + 0.13f, Depth + 0.012f, 0), At(Width / 2 + 0.13f, Depth + 0.012f, Foot + 0.02f), 0.030f, Rope);
        mesh.Ellipsoid(At(Width / 2 + 0.13f, Depth * 0.86f, Foot + 0.15f), new(0.045f, 0.035f, 0.035f), Rope, 8);

        static Vector3 Over(int step)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.PI / steps);
            return At(Width / 2 + 0.13f, Depth / 2 - cos * (Depth / 2 + 0.012f), Foot + 0.02f + sin * (Depth / 2 + 0.018f) * 0.85f);
        }
    }

    private static readonly Material Stamp = Paint.Picture(DrawStamp());

    /// <summary>Draws a stamp with an anchor and a postmark.</summary>
    private static SKBitmap DrawStamp()
    {
        var bitmap = new SKBitmap(116, 100, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Tint.Of(0xFFF8EC));
        canvas.Fill(new(12, 12, 104, 88), 3, Tint.Of(0xF0604A));
        using var line = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 8 };
        line.StrokeCap = SKStrokeCap.Round;
        canvas.DrawLine(58, 28, 58, 74, line);
        canvas.DrawLine(44, 38, 72, 38, line);
        canvas.DrawArc(new(34, 34, 82, 76), 20, 140, false, line);
        return bitmap;
    }
}
