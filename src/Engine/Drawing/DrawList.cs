using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Everything that one camera sees in one frame. Renderers and canvases put their meshes in, in any order; the list sorts them and
/// draws together what shares texture, material and mask.
/// </summary>
public sealed class DrawList
{
    private readonly List<Entry> _entries = [];
    private Vertex[] _vertices = new Vertex[1024];
    private ushort[] _indices = new ushort[1024];
    private int _vertexCount;
    private int _indexCount;

    /// <summary>Puts a mesh in as it is. Its indices count from its own first vertex, three a triangle.</summary>
    public void Add(
        SortKey key, Texture texture, Material material, Clip? clip, ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices)
    {
        Reserve(vertices.Length, indices.Length);
        vertices.CopyTo(_vertices.AsSpan(_vertexCount));
        indices.CopyTo(_indices.AsSpan(_indexCount));
        _entries.Add(new Entry(key, texture, material, clip, _vertexCount, _indexCount, indices.Length));
        _vertexCount += vertices.Length;
        _indexCount += indices.Length;
    }

    /// <summary>Puts a mesh in at a place, so that what only moves keeps its mesh.</summary>
    public void Add(
        SortKey key,
        Texture texture,
        Material material,
        Clip? clip,
        ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices,
        in Matrix3x2 place,
        float depth = 0)
    {
        var first = _vertexCount;
        Add(key, texture, material, clip, vertices, indices);
        foreach (ref var vertex in _vertices.AsSpan(first, vertices.Length))
        {
            var position = Vector2.Transform(new Vector2(vertex.Position.X, vertex.Position.Y), place);
            vertex.Position = new Vector3(position, vertex.Position.Z + depth);
        }
    }

    internal void Clear()
    {
        _entries.Clear();
        _vertexCount = _indexCount = 0;
    }

    private void Reserve(int vertices, int indices)
    {
        if (_vertexCount + vertices > _vertices.Length)
            Array.Resize(ref _vertices, Math.Max(_vertices.Length * 2, _vertexCount + vertices));
        if (_indexCount + indices > _indices.Length)
            Array.Resize(ref _indices, Math.Max(_indices.Length * 2, _indexCount + indices));
    }

    private readonly record struct Entry(
        SortKey Key, Texture Texture, Material Material, Clip? Clip, int FirstVertex, int FirstIndex, int IndexCount);
}
