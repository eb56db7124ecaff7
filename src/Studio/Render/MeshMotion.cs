using System.Numerics;

namespace Harborside.Studio;

/// <summary>Deforms meshes between the frames of an animation.</summary>
public sealed partial class Mesh
{
    /// <summary>Changes the height of the mesh and keeps its volume.</summary>
    public Mesh Squashed(Vector3 foot, float height)
    {
        var size = new Vector3(1 / MathF.Sqrt(height), 1 / MathF.Sqrt(height), height);
        return With(v => v with { Position = foot + (v.Position - foot) * size, Normal = Vector3.Normalize(v.Normal / size) });
    }

    /// <summary>Changes the height of the mesh and keeps its width.</summary>
    public Mesh Lowered(float height) => With(v => v with { Position = v.Position * new Vector3(1, 1, height) });

    /// <summary>Rotates the mesh around an axis through a point, by an angle in radians.</summary>
    public Mesh Tilted(Vector3 point, Vector3 axis, float angle)
    {
        var turn = Quaternion.CreateFromAxisAngle(axis, angle);
        return With(v => v with
        {
            Position = point + Vector3.Transform(v.Position - point, turn),
            Normal = Vector3.Transform(v.Normal, turn),
        });
    }
}
