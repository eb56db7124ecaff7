using System.Numerics;

namespace Harborside.Studio;

public static class Umbrellas
{
    /// <summary>
    /// An open umbrella with alternating colours; the foot of its pole is the origin. Its edge hangs down between the ribs.
    /// </summary>
    public static Mesh Umbrella(uint cloth, uint other, float radius, float height, Material? pole = null, int ribs = 8)
    {
        var mesh = new Mesh();
        var (first, second) = (Colour.Linear(cloth), Colour.Linear(other));
        var canopy = Paint.Plaster(cloth) with { Pattern = (uv, _) => (int)(uv.X * ribs * 0.999f) % 2 == 0 ? first : second };
        mesh.Lathe(Vector3.Zero, [new(0.015f, 0), new(0.015f, height + 0.03f), new(0, height + 0.05f)], pole ?? Paint.White, 10);
        mesh.Sheet((around, t) =>
        {
            var sag = MathF.Abs(MathF.Sin(around * ribs * MathF.PI));
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            var reach = radius * MathF.Sin(t * 1.35f) / MathF.Sin(1.35f) * (1 - 0.13f * sag * t);
            return new(cos * reach, sin * reach, height - radius * 0.62f * (1 - MathF.Cos(t * 1.35f)) + radius * 0.05f * sag * t);
        }, canopy, ribs * 8, 10);
        return mesh;
    }
}
