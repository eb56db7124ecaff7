using System.Numerics;

namespace Harborside.Studio;

/// <summary>Removes the parts of meshes below the ground or the water. Pictures of buildings have no ground that would hide them.</summary>
public static class Waterline
{
    public static Mesh AboveGround(this Mesh mesh)
    {
        var kept = new Mesh();
        foreach (var t in mesh.Triangles) kept.AddAboveGround([t.A, t.B, t.C], t.Material);
        kept.Marks.AddRange(mesh.Marks);
        return kept;
    }

    /// <summary>Adds the part of a triangle above the ground, cut off exactly at z = 0, so that shores are smooth.</summary>
    public static void AddAboveGround(this Mesh mesh, ReadOnlySpan<Vertex> corners, Material material)
    {
        var kept = new List<Vertex>(4);
        for (var i = 0; i < 3; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % 3]);
            if (from.Position.Z >= 0) kept.Add(from);
            if (from.Position.Z >= 0 == to.Position.Z >= 0) continue;
            var t = from.Position.Z / (from.Position.Z - to.Position.Z);
            kept.Add(new(Vector3.Lerp(from.Position, to.Position, t), Vector3.Normalize(Vector3.Lerp(from.Normal, to.Normal, t)),
                Vector2.Lerp(from.Uv, to.Uv, t)));
        }
        for (var i = 2; i < kept.Count; i++) mesh.Add(kept[0], kept[i - 1], kept[i], material);
    }
}
