using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// All meshes that one camera draws in one frame. Renderers and canvases add them in any order. The list sorts them, and combines those
/// that share texture, material and mask into batches.
/// </summary>
public sealed partial class DrawList
{
    private readonly RadixSort _sort = new();
    private readonly Dictionary<BatchKey, int> _keyIndices = [];
    private readonly List<BatchKey> _batchKeys = [];

    // The version of each batch key when the list was finished, because materials and textures change in place.
    private readonly List<long> _versions = [];
    private readonly List<Batch> _batches = [];
    private readonly List<Texture> _missing = [];
    private RadixSort.Item[] _order = new RadixSort.Item[256];
    private Entry[] _entries = new Entry[256];
    private Vertex[] _vertices = new Vertex[1024];
    private ushort[] _indices = new ushort[1024];
    private Vertex[] _sortedVertices = new Vertex[1024];
    private uint[] _sortedIndices = new uint[1024];
    private int _entryCount;
    private int _vertexCount;
    private int _indexCount;
    private int _sortedVertexCount;
    private int _sortedIndexCount;
    private int _lastKeyIndex;
    private int _batchKeyIndex;
    private int _batchStart;
    private long _frame;
    private float _pixelsPerUnit;

    /// <summary>How many meshes are in the list.</summary>
    public int Count => _entryCount;

    /// <summary>The batches from back to front, one draw call each. Filled by <see cref="Finish"/>.</summary>
    internal IReadOnlyList<Batch> Batches => _batches;

    /// <summary>Textures of this frame that aren't on the GPU, or only at a lower resolution than needed.</summary>
    internal List<Texture> MissingTextures => _missing;

    /// <summary>The vertices in drawing order, because memory is read faster in sequence.</summary>
    internal ReadOnlySpan<Vertex> Vertices => _sortedVertices.AsSpan(0, _sortedVertexCount);

    internal ReadOnlySpan<uint> Indices => _sortedIndices.AsSpan(0, _sortedIndexCount);

    /// <summary>
    /// Adds a mesh as it is. Its indices count from its own first vertex, three for each triangle. Without indices, every four vertices are
    /// the corners of a quad, in order around it.
    /// </summary>
    /// <param name="mipLevel">The mip level that is sharp enough for the size at which the texture is drawn.</param>
    public void Add(
        SortKey key,
        Texture texture,
        Material material,
        ClipArea? clip,
        ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices = default,
        int mipLevel = 0) =>
        Append(key, texture, material, clip, vertices, indices, mipLevel);

    /// <summary>Adds a mesh with a transform, so that objects that only move can keep their mesh.</summary>
    public void Add(
        SortKey key,
        Texture texture,
        Material material,
        ClipArea? clip,
        ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices,
        in Matrix3x2 transform,
        float depth = 0)
    {
        foreach (ref var vertex in Append(key, texture, material, clip, vertices, indices))
        {
            var position = Vector2.Transform(new Vector2(vertex.Position.X, vertex.Position.Y), transform);
            vertex.Position = new Vector3(position, vertex.Position.Z + depth);
        }
    }

    /// <summary>Reserves vertices for quads. The caller writes them, with texture coordinates converted for the texture atlas.</summary>
    /// <param name="pixelsPerUnit">How many pixels of the texture one world unit shows, along one side.</param>
    internal Span<Vertex> AddQuads(SortKey key, Texture texture, Material material, int vertices, float pixelsPerUnit)
    {
        var mipLevel = MipLevels.GetMipLevel(_pixelsPerUnit / pixelsPerUnit);
        return RequestTexture(texture, mipLevel) ? Reserve(key, new BatchKey(texture.BackingTexture, material, null), vertices, 0) : [];
    }

    /// <summary>Reserves as much memory as another list uses that showed nearly the same.</summary>
    internal void ReserveLike(DrawList other)
    {
        if (_entries.Length < other._entries.Length)
        {
            Grow(ref _entries, 0, other._entries.Length);
            Grow(ref _order, 0, other._order.Length);
        }
        if (_vertices.Length < other._vertices.Length)
            Grow(ref _vertices, 0, other._vertices.Length);
    }

    /// <param name="frame">The number of the current frame.</param>
    /// <param name="pixelsPerUnit">How many pixels of the screen show one world unit, along one side.</param>
    internal void Begin(long frame, float pixelsPerUnit)
    {
        (_frame, _pixelsPerUnit) = (frame, pixelsPerUnit);
        _entryCount = _vertexCount = _indexCount = _sortedVertexCount = _sortedIndexCount = _lastKeyIndex = 0;
        _batchKeys.Clear();
        _keyIndices.Clear();
        _versions.Clear();
        _batches.Clear();
        _missing.Clear();
        _covers.Clear();
    }

    /// <summary>Sorts the meshes and builds the batches.</summary>
    internal void Finish()
    {
        _sort.Sort(ref _order, _entryCount);
        var maxIndices = _indexCount + (_vertexCount / 4 * 6);
        if (_sortedIndices.Length < maxIndices)
            Grow(ref _sortedIndices, 0, Math.Max(maxIndices, _sortedIndices.Length * 2));
        if (_sortedVertices.Length < _vertexCount)
            Grow(ref _sortedVertices, 0, _vertices.Length);
        UsesBackdrop = false;
        foreach (ref readonly var key in CollectionsMarshal.AsSpan(_batchKeys))
        {
            var usesBackdrop = key.UsesBackdrop;
            _versions.Add(usesBackdrop ? -_frame : key.Version);
            UsesBackdrop |= usesBackdrop;
        }
        BuildBatches(0, _entryCount);
    }

    /// <summary>Builds batches from only some of the meshes, in the order from back to front.</summary>
    internal void BuildBatches(int start, int end)
    {
        BeginBatches();
        var order = _order.AsSpan(start, end - start);
        foreach (ref readonly var item in order)
        {
            ref readonly var entry = ref _entries[item.Value];
            SwitchTo(entry.KeyIndex);
            if (entry.IndexCount == 0)
                WriteRectangles(entry);
            else
                WriteTriangles(entry);
            _sortedVertexCount += entry.VertexCount;
        }
        SwitchTo(-1);

        // In a loop of its own, which is short enough for the processor to wait for the memory of several meshes at the same time.
        var target = _sortedVertices.AsSpan();
        foreach (ref readonly var item in order)
        {
            var vertices = GetVertices(_entries[item.Value]);
            vertices.CopyTo(target);
            target = target[vertices.Length..];
        }
    }

    private void BeginBatches()
    {
        _batches.Clear();
        _sortedVertexCount = 0;
        _sortedIndexCount = 0;
        _batchKeyIndex = -1;
        _batchStart = 0;
    }

    // Ends the current batch if the next mesh has another key.
    private void SwitchTo(int keyIndex)
    {
        if (keyIndex == _batchKeyIndex)
            return;
        if (_sortedIndexCount > _batchStart)
            _batches.Add(new Batch(_batchKeys[_batchKeyIndex], _batchStart, _sortedIndexCount - _batchStart));
        (_batchKeyIndex, _batchStart) = (keyIndex, _sortedIndexCount);
    }

    private ReadOnlySpan<Vertex> GetVertices(in Entry entry) => _vertices.AsSpan(entry.FirstVertex, entry.VertexCount);

    private ReadOnlySpan<ushort> GetIndices(in Entry entry) => _indices.AsSpan(entry.FirstIndex, entry.IndexCount);

    private Span<Vertex> Append(
        SortKey key,
        Texture texture,
        Material material,
        ClipArea? clip,
        ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices,
        int mipLevel = 0)
    {
        if (!RequestTexture(texture, mipLevel) || vertices.IsEmpty)
            return [];
        indices.CopyTo(ReserveIndices(indices.Length));
        var copy = Reserve(key, new BatchKey(texture.BackingTexture, material, clip), vertices.Length, indices.Length);
        vertices.CopyTo(copy);
        if (texture.BackingTexture == texture)
            return copy;
        foreach (ref var vertex in copy)
            (vertex.Uv, vertex.Layer) = (texture.ToAtlasUv(vertex.Uv), texture.Layer);
        return copy;
    }

    private bool RequestTexture(Texture texture, int mipLevel = 0)
    {
        if (texture.RequestMipLevel(_frame, mipLevel) && !texture.IsSharp)
            _missing.Add(texture);
        return texture.Layer >= 0;
    }

    // Doesn't clear the new array, because only written items are read.
    private static void Grow<T>(ref T[] array, int used, int length)
        where T : unmanaged
    {
        var larger = GC.AllocateUninitializedArray<T>(length);
        array.AsSpan(0, used).CopyTo(larger);
        array = larger;
    }

    private int GetKeyIndex(in BatchKey key)
    {
        if (_batchKeys.Count > 0 && _batchKeys[_lastKeyIndex] == key)
            return _lastKeyIndex;
        if (!_keyIndices.TryGetValue(key, out _lastKeyIndex))
        {
            _lastKeyIndex = _batchKeys.Count;
            _batchKeys.Add(key);
            _keyIndices.Add(key, _lastKeyIndex);
        }
        return _lastKeyIndex;
    }

    private void WriteRectangles(in Entry entry)
    {
        var target = _sortedIndices.AsSpan(_sortedIndexCount, entry.VertexCount / 4 * 6);
        var first = (uint)_sortedVertexCount;
        for (; target.Length >= 6; target = target[6..], first += 4)
        {
            target[0] = first;
            target[1] = first + 1;
            target[2] = first + 2;
            target[3] = first;
            target[4] = first + 2;
            target[5] = first + 3;
        }
        _sortedIndexCount += entry.VertexCount / 4 * 6;
    }

    private void WriteTriangles(in Entry entry)
    {
        foreach (var index in GetIndices(entry))
            _sortedIndices[_sortedIndexCount++] = (uint)(_sortedVertexCount + index);
    }

    private Span<Vertex> Reserve(SortKey key, scoped in BatchKey batchKey, int vertices, int indices)
    {
        if (_entryCount == _entries.Length)
        {
            Grow(ref _entries, _entryCount, _entries.Length * 2);
            Grow(ref _order, _entryCount, _entries.Length);
        }
        if (_vertexCount + vertices > _vertices.Length)
            Grow(ref _vertices, _vertexCount, Math.Max(_vertices.Length * 2, _vertexCount + vertices));
        _order[_entryCount] = new RadixSort.Item(key.Value, _entryCount);
        _entries[_entryCount++] = new Entry(GetKeyIndex(batchKey), _vertexCount, vertices, _indexCount - indices, indices);
        _vertexCount += vertices;
        return _vertices.AsSpan(_vertexCount - vertices, vertices);
    }

    private Span<ushort> ReserveIndices(int count)
    {
        if (_indexCount + count > _indices.Length)
            Grow(ref _indices, _indexCount, Math.Max(_indices.Length * 2, _indexCount + count));
        _indexCount += count;
        return _indices.AsSpan(_indexCount - count, count);
    }

    internal readonly record struct Batch(BatchKey Key, int FirstIndex, int IndexCount);

    private readonly record struct Entry(int KeyIndex, int FirstVertex, int VertexCount, int FirstIndex, int IndexCount);
}
