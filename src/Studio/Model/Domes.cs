using System.Numerics;

namespace Harborside.Studio;

public static class Domes
{
    /// <summary>Adds half a ball with a golden tip. The rise is its height in radii.</summary>
    public static void Dome(this Mesh mesh, Vector3 foot, float radius, Material skin, float rise = 1)
    {
        mesh.Lathe(foot, [.. Enumerable.Range(0, 11).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 20);
            return new Vector2(cos * radius, sin * radius * rise);
        })], skin, 40);
        mesh.Lathe(foot + new Vector3(0, 0, radius * rise - 0.01f), [new(0.030f, 0), new(0.016f, 0.04f), new(0.034f, 0.07f), new(0, 0.12f)],
            Paint.Gold, 12);
    }
}
