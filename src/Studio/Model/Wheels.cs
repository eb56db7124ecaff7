using System.Numerics;

namespace Harborside.Studio;

public static class Wheels
{
    /// <summary>
    /// Adds a wheel with eight spokes in the plane of x and y, which are as long as its radius. With a reach above 1 the spokes continue
    /// beyond the rim, as on a ship's wheel.
    /// </summary>
    public static void Wheel(this Mesh mesh, Vector3 hub, Vector3 x, Vector3 y, float thickness, Material material, float reach = 1)
    {
        mesh.Ring(hub, x, y, thickness, material, 28, 8);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4 + 0.2f);
            mesh.Beam(hub - (x * cos + y * sin) * reach, hub + (x * cos + y * sin) * reach, MathF.Max(0.02f, thickness), material);
        }
        mesh.Ellipsoid(hub, new(thickness * 1.7f), Paint.Gold, 10);
    }
}
