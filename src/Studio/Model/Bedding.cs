/*
 * Makes a pillow from a single sheet that covers the top and returns along the bottom.
 */
namespace Harborside.Studio;

public static class Bedding
{
    /// <summary>Creates a pillow with four corners that lies on its origin.</summary>
    public static Mesh Pillow(Material cloth, float halfU = 0.17f, float halfV = 0.11f, float thickness = 0.06f)
    {
        var mesh = new Mesh();
        mesh.Sheet((x, y) =>
        {
            // While y goes from 0 to 1, t goes from 1 to -1 and back. Both halves thus share their
            // edges, where puff is 0 and no gap opens.
            var (s, t) = (x * 2 - 1, MathF.Abs(y * 4 - 2) - 1);
            var puff = MathF.Pow(MathF.Max(0, (1 - s * s) * (1 - t * t)), 0.45f) * thickness;
            var (waistU, waistV) = (1 - 0.10f * (1 - t * t), 1 - 0.12f * (1 - s * s));
            return new(s * halfU * waistU, t * halfV * waistV, thickness * 0.8f + (y < 0.5f ? puff : -puff));
        }, cloth, 14, 28, new(halfU * 2, halfV * 4));
        return mesh;
    }
}
