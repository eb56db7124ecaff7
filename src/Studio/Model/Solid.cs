using System.Numerics;

namespace Harborside.Studio;

/// <summary>An upright box in tile units, with the two walls the player can see.</summary>
public sealed record Solid(Mesh Mesh, Vector3 Min, Vector3 Size)
{
    public const float StoreyHeight = 0.42f;

    public float Top => Min.Z + Size.Z;

    /// <summary>The sunny wall, facing the lower left.</summary>
    public Wall Left => new(Mesh, Min + new Vector3(0, Size.Y, 0), Vector3.UnitX, Vector3.UnitY, Size.X, Size.Z);

    /// <summary>The shady wall, facing the lower right.</summary>
    public Wall Right => new(Mesh, Min + new Vector3(Size.X, Size.Y, 0), -Vector3.UnitY, Vector3.UnitX, Size.Y, Size.Z);

    public IEnumerable<Wall> Walls => [Left, Right];

    /// <summary>Returns both visible walls of each storey from first on, with the height of its floor.</summary>
    public IEnumerable<(Wall Wall, float Floor)> Storeys(int count, int first = 0, float height = StoreyHeight) =>
        from storey in Enumerable.Range(first, count - first)
        from wall in Walls
        select (wall, storey * height);

    /// <summary>Adds a protruding band around the solid: a plinth, a cornice, a floor line.</summary>
    public void Band(float z, float height, Material material, float depth = 0.03f) =>
        Mesh.Box(Min + new Vector3(-depth, -depth, z), new(Size.X + depth * 2, 0, 0), new(0, Size.Y + depth * 2, 0), new(0, 0, height),
            material);
}
