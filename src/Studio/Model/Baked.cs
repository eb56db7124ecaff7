using System.Numerics;

namespace Harborside.Studio;

public static class Baked
{
    /// <summary>Adds a croissant in the plane of x and y, which are half as long as it is; bent towards y.</summary>
    public static void Croissant(this Mesh mesh, Vector3 middle, Vector3 x, Vector3 y)
    {
        var size = x.Length();
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (0.95f - 0.90f * t));
            return middle + x * cos + y * (sin * 0.75f - 0.35f);
        }, t => size * (0.06f + 0.32f * MathF.Sin(t * MathF.PI)) * (0.88f + 0.16f * MathF.Abs(MathF.Sin(t * 5 * MathF.PI))),
            Paint.Lacquer(0xE89A3C), 40, 10);
    }
}
