using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>Compares the list with that of the last frame, and draws only what has changed.</summary>
public sealed partial class DrawList
{
    private readonly List<TriangleClipper> _cutters = [];
    private readonly List<Cover> _covers = [];

    // Indices of the areas that overlap the current mesh.
    private readonly List<int> _touched = [];
    private PixelArea[] _bounds = [];

    /// <summary>Adds a picture whose opaque parts hide everything behind them.</summary>
    /// <param name="corner">Its lower left corner in the world.</param>
    /// <param name="size">From that corner to the upper right one.</param>
    internal void AddOccluder(SortKey key, OpaqueParts parts, Vector3 corner, Vector2 size) => _covers.Add(new Cover(key, parts, corner, size));

    /// <summary>Finds the meshes that differ from those of the last frame.</summary>
    /// <param name="last">The list of the last frame.</param>
    /// <param name="view">The camera, which must be the same for both lists.</param>
    /// <param name="layers">The changes of each cached layer, from back to front. Each receives the changes of its own meshes.</param>
    /// <param name="start">The number of meshes to skip in both lists, from the back.</param>
    internal void FindChanges(DrawList last, in CameraView view, ReadOnlySpan<DirtyRegion> layers, int start = 0)
    {
        var (next, old) = (start, start);
        while (next < _entryCount || old < last._entryCount)
        {
            var order = next == _entryCount ? 1 : old == last._entryCount ? -1 : _order[next].Key.CompareTo(last._order[old].Key);
            if (order == 0 && IsSame(_entries[_order[next].Value], last, last._entries[last._order[old].Value]))
            {
                (next, old) = (next + 1, old + 1);
                continue;
            }
            if (order <= 0)
                AddChange(_order[next++], view, layers);
            if (order >= 0)
                last.AddChange(last._order[old++], view, layers);
        }
    }

    /// <summary>Finds the opaque pictures that hide changes behind them.</summary>
    internal void FindOccluders(in CameraView view, DirtyRegion changes)
    {
        foreach (ref readonly var cover in CollectionsMarshal.AsSpan(_covers))
        {
            if (cover.Key.Value < changes.Start || cover.Key.Value >= changes.End)
                continue;
            var corner = view.ToPixel(cover.Corner);
            changes.AddOccluder(cover.Parts, corner, view.ToPixel(cover.Corner + new Vector3(cover.Size, 0)) - corner, cover.Key.Value);
        }
    }

    /// <summary>Computes which pixels each mesh may cover.</summary>
    internal void ComputeBounds(in CameraView view)
    {
        if (_bounds.Length < _entries.Length)
            _bounds = new PixelArea[_entries.Length];
        for (var index = 0; index < _entryCount; index++)
            _bounds[index] = FindBounds(GetVertices(_entries[index]), view);
    }

    /// <summary>Returns the number of meshes with a smaller sort key.</summary>
    internal int CountBelow(ulong key)
    {
        var (first, end) = (0, _entryCount);
        while (first < end)
        {
            var middle = (first + end) / 2;
            if (_order[middle].Key < key)
                first = middle + 1;
            else
                end = middle;
        }
        return first;
    }

    /// <summary>
    /// Builds batches from a range of meshes, but only from their parts inside the given areas. Call <see cref="ComputeBounds"/> before.
    /// </summary>
    internal void BuildBatches(int start, int end, in CameraView view, ReadOnlySpan<DirtyRectangle> areas)
    {
        _cutters.Clear();
        foreach (ref readonly var area in areas)
            _cutters.Add(new TriangleClipper(view, area.Pixels.Intersect(view.Viewport)));
        BeginBatches();
        foreach (ref readonly var item in _order.AsSpan(start, end - start))
        {
            SwitchTo(_entries[item.Value].KeyIndex);
            var bounds = _bounds[item.Value];
            _touched.Clear();
            for (var index = 0; index < areas.Length && areas[index].Pixels.Top < bounds.Bottom; index++)
            {
                if (bounds.Overlaps(areas[index].Pixels) && item.Key >= areas[index].FirstKey)
                    _touched.Add(index);
            }
            if (_touched.Count > 0)
                WriteParts(item.Value, view, areas);
        }
        SwitchTo(-1);
    }

    private static PixelArea FindBounds(ReadOnlySpan<Vertex> vertices, in CameraView view)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var vertex in vertices)
        {
            var pixel = view.ToPixel(vertex.Position);
            (min, max) = (Vector2.Min(min, pixel), Vector2.Max(max, pixel));
        }
        return new PixelArea((int)min.X - 1, (int)min.Y - 1, (int)max.X + 2, (int)max.Y + 2);
    }

    private void WriteParts(int number, in CameraView view, ReadOnlySpan<DirtyRectangle> areas)
    {
        var vertices = GetVertices(_entries[number]);
        var indices = GetIndices(_entries[number]);
        var size = indices.IsEmpty ? 4 : 3;
        for (var first = 0; first < (indices.IsEmpty ? vertices.Length : indices.Length); first += size)
        {
            var part = indices.IsEmpty
                ? vertices.Slice(first, size)
                : [vertices[indices[first]], vertices[indices[first + 1]], vertices[indices[first + 2]]];
            WritePart(part, vertices.Length > size ? FindBounds(part, view) : _bounds[number], areas);
        }
    }

    // Compares each triangle with the areas, because a large mesh overlaps many areas, but most of its triangles don't.
    private void WritePart(ReadOnlySpan<Vertex> corners, PixelArea bounds, ReadOnlySpan<DirtyRectangle> areas)
    {
        Span<Vertex> rest = stackalloc Vertex[TriangleClipper.MaxCorners];
        foreach (var index in _touched)
        {
            if (!bounds.Overlaps(areas[index].Pixels))
                continue;
            for (var corner = 2; corner < corners.Length; corner++)
                Write(rest, _cutters[index], corners[0], corners[corner - 1], corners[corner]);
        }
    }

    private void Write(Span<Vertex> corners, in TriangleClipper cutter, in Vertex a, in Vertex b, in Vertex c)
    {
        var count = cutter.Clip(a, b, c, corners);
        if (count < 3)
            return;
        if (_sortedVertexCount + count > _sortedVertices.Length)
            Array.Resize(ref _sortedVertices, _sortedVertices.Length * 2);
        if (_sortedIndexCount + (3 * count) > _sortedIndices.Length)
            Array.Resize(ref _sortedIndices, _sortedIndices.Length * 2);
        for (var corner = 2; corner < count; corner++)
        {
            _sortedIndices[_sortedIndexCount++] = (uint)_sortedVertexCount;
            _sortedIndices[_sortedIndexCount++] = (uint)(_sortedVertexCount + corner - 1);
            _sortedIndices[_sortedIndexCount++] = (uint)(_sortedVertexCount + corner);
        }
        corners[..count].CopyTo(_sortedVertices.AsSpan(_sortedVertexCount));
        _sortedVertexCount += count;
    }

    private void AddChange(in RadixSort.Item item, in CameraView view, ReadOnlySpan<DirtyRegion> layers)
    {
        var changes = layers[0];
        for (var layer = 1; item.Key >= changes.End; layer++)
            changes = layers[layer];
        ref readonly var entry = ref _entries[item.Value];
        if (_batchKeys[entry.KeyIndex].UsesBackdrop)
        {
            changes.AddAll();
            return;
        }
        var vertices = GetVertices(entry);
        var indices = GetIndices(entry);
        Span<Vector2> corners = stackalloc Vector2[indices.IsEmpty ? 4 : 3];
        for (var first = 0; first < (indices.IsEmpty ? vertices.Length : indices.Length); first += corners.Length)
        {
            for (var index = 0; index < corners.Length; index++)
                corners[index] = view.ToPixel(vertices[indices.IsEmpty ? first + index : indices[first + index]].Position);
            changes.Add(corners, item.Key);
        }
    }

    private bool IsSame(in Entry entry, DrawList other, in Entry same) =>
        _batchKeys[entry.KeyIndex] == other._batchKeys[same.KeyIndex]
        && _versions[entry.KeyIndex] == other._versions[same.KeyIndex]
        && MemoryMarshal.AsBytes(GetVertices(entry)).SequenceEqual(MemoryMarshal.AsBytes(other.GetVertices(same)))
        && GetIndices(entry).SequenceEqual(other.GetIndices(same));

    private readonly record struct Cover(SortKey Key, OpaqueParts Parts, Vector3 Corner, Vector2 Size);
}
