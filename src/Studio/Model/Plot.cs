using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// The ground of a building, U×V tiles. A thin slab makes the building look as if it stood in the ground, not on a picture of it.
/// </summary>
public sealed class Plot
{
    public const float Slab = 0.025f;
    private const float Margin = 0.035f;

    public Plot(float u, float v, Material? ground = null, Material? kerb = null)
    {
        if (ground is null) return;
        var low = new Vector3(Margin, Margin, 0);
        Mesh.Box(low, new(u - Margin * 2, 0, 0), new(0, v - Margin * 2, 0), new(0, 0, Slab), kerb ?? Paint.Concrete);
        low += new Vector3(0.03f, 0.03f, Slab);
        Mesh.Box(low, new(u - Margin * 2 - 0.06f, 0, 0), new(0, v - Margin * 2 - 0.06f, 0), new(0, 0, 0.004f), ground);
    }

    public Mesh Mesh { get; } = new();

    /// <summary>Adds a box at (u, v); z is the height of its bottom.</summary>
    public Solid Box(float u, float v, float sizeU, float sizeV, float height, Material material, float z = Slab)
    {
        var solid = new Solid(Mesh, new(u, v, z), new(sizeU, sizeV, height));
        Mesh.Box(solid.Min, new(sizeU, 0, 0), new(0, sizeV, 0), new(0, 0, height), material);
        return solid;
    }
}
