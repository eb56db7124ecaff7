using System.Numerics;

namespace Harborside.Studio;

/// <summary>Sorts triangles into a binary tree of bounding boxes, from which <see cref="Bvh"/> builds its own.</summary>
internal sealed class BvhBuilder
{
    private const int Bins = 12;

    public struct Node
    {
        public Vector3 Min, Max;

        /// <summary>For a leaf the index of its first triangle, otherwise that of the first of its two children.</summary>
        public int First;

        /// <summary>Number of triangles in a leaf; negative for nodes with children.</summary>
        public int Count;

        public readonly bool IsLeaf => Count >= 0;

        public readonly float Surface => (Max - Min) is var d ? d.X * d.Y + d.Y * d.Z + d.Z * d.X : 0;
    }

    private readonly IReadOnlyList<Triangle> _triangles;
    private readonly Vector3[] _centres;
    private readonly int _leafSize;
    private int _used = 1;

    public BvhBuilder(IReadOnlyList<Triangle> triangles, int leafSize)
    {
        (_triangles, _leafSize) = (triangles, leafSize);
        Order = [.. Enumerable.Range(0, triangles.Count)];
        _centres = [.. triangles.Select(t => (t.A.Position + t.B.Position + t.C.Position) / 3)];
        Nodes = new Node[Math.Max(1, triangles.Count * 2)];
        Split(0, 0, triangles.Count);
    }

    public Node[] Nodes { get; }

    public int[] Order { get; }

    private void Split(int index, int first, int count)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var (centreMin, centreMax) = (min, max);
        for (var i = first; i < first + count; i++)
        {
            var t = _triangles[Order[i]];
            min = Vector3.Min(min, Vector3.Min(t.A.Position, Vector3.Min(t.B.Position, t.C.Position)));
            max = Vector3.Max(max, Vector3.Max(t.A.Position, Vector3.Max(t.B.Position, t.C.Position)));
            centreMin = Vector3.Min(centreMin, _centres[Order[i]]);
            centreMax = Vector3.Max(centreMax, _centres[Order[i]]);
        }
        Nodes[index] = new Node { Min = min - new Vector3(1e-4f), Max = max + new Vector3(1e-4f), First = first, Count = count };
        if (count <= _leafSize) return;

        var size = centreMax - centreMin;
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        var middle = first + count / 2;   // if all centres are equal, any half will do
        if (size[axis] >= 1e-6f)
        {
            var cut = BestCut(first, count, axis, centreMin[axis], size[axis]);
            middle = first;
            for (var i = first; i < first + count; i++)
                if (Bin(_centres[Order[i]][axis], centreMin[axis], size[axis]) < cut)
                {
                    (Order[middle], Order[i]) = (Order[i], Order[middle]);
                    middle++;
                }
            if (middle == first || middle == first + count) middle = first + count / 2;
        }

        var child = _used;
        _used += 2;
        Nodes[index].First = child;
        Nodes[index].Count = -1;
        Split(child, first, middle - first);
        Split(child + 1, middle, first + count - middle);
    }

    /// <summary>Finds the best split of an axis by the surface area heuristic, with a few bins.</summary>
    private int BestCut(int first, int count, int axis, float start, float size)
    {
        Span<int> counts = stackalloc int[Bins];
        Span<Vector3> mins = stackalloc Vector3[Bins], maxs = stackalloc Vector3[Bins];
        counts.Clear();
        mins.Fill(new(float.MaxValue));
        maxs.Fill(new(float.MinValue));
        for (var i = first; i < first + count; i++)
        {
            var bin = Bin(_centres[Order[i]][axis], start, size);
            var t = _triangles[Order[i]];
            counts[bin]++;
            mins[bin] = Vector3.Min(mins[bin], Vector3.Min(t.A.Position, Vector3.Min(t.B.Position, t.C.Position)));
            maxs[bin] = Vector3.Max(maxs[bin], Vector3.Max(t.A.Position, Vector3.Max(t.B.Position, t.C.Position)));
        }
        var (best, bestCost) = (Bins / 2, float.MaxValue);
        for (var cut = 1; cut < Bins; cut++)
        {
            var cost = Cost(counts[..cut], mins[..cut], maxs[..cut]) + Cost(counts[cut..], mins[cut..], maxs[cut..]);
            if (cost < bestCost) (best, bestCost) = (cut, cost);
        }
        return best;
    }

    private static float Cost(ReadOnlySpan<int> counts, ReadOnlySpan<Vector3> mins, ReadOnlySpan<Vector3> maxs)
    {
        var (n, box) = (0, new Node { Min = new(float.MaxValue), Max = new(float.MinValue) });
        for (var i = 0; i < counts.Length; i++)
        {
            n += counts[i];
            box.Min = Vector3.Min(box.Min, mins[i]);
            box.Max = Vector3.Max(box.Max, maxs[i]);
        }
        return n == 0 ? 0 : n * box.Surface;
    }

    private static int Bin(float value, float start, float size) => Math.Clamp((int)((value - start) / size * Bins), 0, Bins - 1);
}
