using System.Numerics;

namespace Harborside.Engine;

/// <summary>Draws a given mesh at its object's position.</summary>
public sealed class MeshRenderer : Renderer
{
    private Vertex[] _vertices = [];
    private ushort[] _indices = [];
    private Rect _area;

    public Texture Texture { get; set; } = Texture.White;

    /// <summary>
    /// Sets the mesh, in the object's own coordinates. Three indices make a triangle; without indices, every four vertices are the corners
    /// of a quad.
    /// </summary>
    public void SetMesh(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices = default)
    {
        _vertices = vertices.ToArray();
        _indices = indices.ToArray();
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var vertex in vertices)
        {
            var position = new Vector2(vertex.Position.X, vertex.Position.Y);
            (min, max) = (Vector2.Min(min, position), Vector2.Max(max, position));
        }
        _area = vertices.IsEmpty ? default : Rect.Between(min, max);
        Change();
    }

    protected internal override void Draw(DrawList list) =>
        list.Add(Key, Texture, Material, null, _vertices, _indices, Transform.World, Depth);

    protected override Rect Build()
    {
        ref readonly var world = ref Transform.World;
        var (right, up) = (new Vector2(world.M11, world.M12), new Vector2(world.M21, world.M22));
        return Rect.Around(Transform.ToWorld(_area.Min), right * _area.Width, up * _area.Height);
    }
}
