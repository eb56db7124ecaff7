using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Everything that one camera sees in one frame. Renderers and canvases put their meshes in, in any order; the list sorts them and
/// draws together what shares texture, material and mask.
/// </summary>
public sealed partial class DrawList
{
    private readonly StableSort _sort = new();
    private readonly Dictionary<Look, int> _lookNumbers = [];
    private readonly List<Look> _looks = [];

    // What a look was when the list was finished: materials and textures change in place.
    private readonly List<long> _versions = [];
    private readonly List<Batch> _batches = [];
    private readonly List<Texture> _missing = [];
    private StableSort.Item[] _order = new StableSort.Item[256];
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
    private int _lastLook;
    private int _batchLook;
    private int _batchStart;
    private long _frame;
    private float _pixelsPerUnit;

    /// <summary>How many meshes are in the list.</summary>
    public int Count => _entryCount;

    /// <summary>What is drawn at once, from back to front; filled by <see cref="Finish"/>.</summary>
    internal IReadOnlyList<Batch> Batches => _batches;

    /// <summary>What should have been drawn, but isn't on the card, or not as sharp as it can be seen.</summary>
    internal List<Texture> Missing => _missing;

    /// <summary>The corners of what is drawn, in that order too: whoever jumps about in memory waits for it.</summary>
    internal ReadOnlySpan<Vertex> Vertices => _sortedVertices.AsSpan(0, _sortedVertexCount);

    internal ReadOnlySpan<uint> Indices => _sortedIndices.AsSpan(0, _sortedIndexCount);

    /// <summary>
    /// Puts a mesh in as it is. Its indices count from its own first vertex, three a triangle; without indices every four vertices
    /// are the corners of a rectangle, one after another around it.
    /// </summary>
    /// <param name="halvings">How often the texture may be halved without anybody seeing it.</param>
    public void Add(
        SortKey key,
        Texture texture,
        Material material,
        ClipArea? clip,
        ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices = default,
        int halvings = 0) =>
        Append(key, texture, material, clip, vertices, indices, halvings);

    /// <summary>Puts a mesh in at a place, so that what only moves keeps its mesh.</summary>
    public void Add(
        SortKey key,
        Texture texture,
        Material material,
        ClipArea? clip,
        ReadOnlySpan<Vertex> vertices,
        ReadOnlySpan<ushort> indices,
        in Matrix3x2 place,
        float depth = 0)
    {
        foreach (ref var vertex in Append(key, texture, material, clip, vertices, indices))
        {
            var position = Vector2.Transform(new Vector2(vertex.Position.X, vertex.Position.Y), place);
            vertex.Position = new Vector3(position, vertex.Position.Z + depth);
        }
    }

    /// <summary>Makes room for rectangles of four vertices each, whose writer also finds the texture's home and layer.</summary>
    /// <param name="pixelsPerUnit">How many pixels of the texture lie on a unit of the world, in length.</param>
    internal Span<Vertex> AddRectangles(SortKey key, Texture texture, Material material, int vertices, float pixelsPerUnit)
    {
        var halvings = PictureDetail.FindHalvings(_pixelsPerUnit / pixelsPerUnit);
        return IsThere(texture, halvings) ? Reserve(key, new Look(texture.Home, material, null), vertices, 0) : [];
    }

    /// <param name="frame">The number of the frame.</param>
    /// <param name="pixelsPerUnit">How many pixels of the screen show a unit of the world, in length.</param>
    internal void Begin(long frame, float pixelsPerUnit)
    {
        (_frame, _pixelsPerUnit) = (frame, pixelsPerUnit);
        _entryCount = _vertexCount = _indexCount = _sortedVertexCount = _sortedIndexCount = _lastLook = 0;
        _looks.Clear();
        _lookNumbers.Clear();
        _versions.Clear();
        _batches.Clear();
        _missing.Clear();
        _covers.Clear();
    }

    /// <summary>Sorts what was added and gathers it into batches.</summary>
    internal void Finish()
    {
        _sort.Sort(ref _order, _entryCount);
        var most = _indexCount + (_vertexCount / 4 * 6);
        if (_sortedIndices.Length < most)
            _sortedIndices = new uint[Math.Max(most, _sortedIndices.Length * 2)];
        if (_sortedVertices.Length < _vertexCount)
            _sortedVertices = new Vertex[_vertices.Length];
        ShowsWhatIsBehind = false;
        foreach (ref readonly var look in CollectionsMarshal.AsSpan(_looks))
        {
            var isPane = look.ShowsWhatIsBehind;
            _versions.Add(isPane ? -_frame : look.Version);
            ShowsWhatIsBehind |= isPane;
        }
        Gather(0, _entryCount);
    }

    /// <summary>Gathers only some of the meshes, from back to front.</summary>
    internal void Gather(int start, int end)
    {
        BeginBatches();
        foreach (ref readonly var item in _order.AsSpan(start, end - start))
        {
            ref readonly var entry = ref _entries[item.Value];
            SwitchTo(entry.Look);
            if (entry.IndexCount == 0)
                WriteRectangles(entry);
            else
                WriteTriangles(entry);
            GetVertices(entry).CopyTo(_sortedVertices.AsSpan(_sortedVertexCount));
            _sortedVertexCount += entry.VertexCount;
        }
        SwitchTo(-1);
    }

    private void BeginBatches()
    {
        _batches.Clear();
        (_sortedVertexCount, _sortedIndexCount, _batchLook, _batchStart) = (0, 0, -1, 0);
    }

    // Ends the batch when the next mesh looks otherwise.
    private void SwitchTo(int look)
    {
        if (look == _batchLook)
            return;
        if (_sortedIndexCount > _batchStart)
            _batches.Add(new Batch(_looks[_batchLook], _batchStart, _sortedIndexCount - _batchStart));
        (_batchLook, _batchStart) = (look, _sortedIndexCount);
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
        int halvings = 0)
    {
        if (!IsThere(texture, halvings) || vertices.IsEmpty)
            return [];
        indices.CopyTo(ReserveIndices(indices.Length));
        var copy = Reserve(key, new Look(texture.Home, material, clip), vertices.Length, indices.Length);
        vertices.CopyTo(copy);
        if (texture.Home == texture)
            return copy;
        foreach (ref var vertex in copy)
            (vertex.Uv, vertex.Layer) = (texture.ToHome(vertex.Uv), texture.Layer);
        return copy;
    }

    private bool IsThere(Texture texture, int halvings = 0)
    {
        if (texture.Want(_frame, halvings) && !texture.IsSharp)
            _missing.Add(texture);
        return texture.Layer >= 0;
    }

    private int NumberOf(in Look look)
    {
        if (_looks.Count > 0 && _looks[_lastLook] == look)
            return _lastLook;
        if (!_lookNumbers.TryGetValue(look, out _lastLook))
        {
            _lastLook = _looks.Count;
            _looks.Add(look);
            _lookNumbers.Add(look, _lastLook);
        }
        return _lastLook;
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

    private Span<Vertex> Reserve(SortKey key, scoped in Look look, int vertices, int indices)
    {
        if (_entryCount == _entries.Length)
        {
            Array.Resize(ref _entries, _entries.Length * 2);
            Array.Resize(ref _order, _entries.Length);
        }
        if (_vertexCount + vertices > _vertices.Length)
            Array.Resize(ref _vertices, Math.Max(_vertices.Length * 2, _vertexCount + vertices));
        _order[_entryCount] = new StableSort.Item(key.Value, _entryCount);
        _entries[_entryCount++] = new Entry(NumberOf(look), _vertexCount, vertices, _indexCount - indices, indices);
        _vertexCount += vertices;
        return _vertices.AsSpan(_vertexCount - vertices, vertices);
    }

    private Span<ushort> ReserveIndices(int count)
    {
        if (_indexCount + count > _indices.Length)
            Array.Resize(ref _indices, Math.Max(_indices.Length * 2, _indexCount + count));
        _indexCount += count;
        return _indices.AsSpan(_indexCount - count, count);
    }

    internal readonly record struct Batch(Look Look, int FirstIndex, int IndexCount);

    private readonly record struct Entry(int Look, int FirstVertex, int VertexCount, int FirstIndex, int IndexCount);
}
