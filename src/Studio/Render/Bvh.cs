using System.Numerics;

namespace Harborside.Studio;

public readonly record struct Hit(float Distance, int Triangle, float B, float C)
{
    public bool Missed => Triangle < 0;
}

/// <summary>Finds the nearest triangle along a ray. The triangles are sorted into a tree of boxes.</summary>
public sealed class Bvh
{
    private const int LeafSize = 4;
    private const int Bins = 12;

    private struct Node
    {
        public Vector3 Min;
        public int First;
        public Vector3 Max;
        public int Count;
    }

    private readonly record struct Geometry(Vector3 A, Vector3 AB, Vector3 AC);

    private readonly Geometry[] _geometry;
    private readonly int[] _order;
    private readonly Node[] _nodes;
    private readonly Vector3[] _centres;
    private int _used = 1;

    public Bvh(IReadOnlyList<Triangle> triangles)
    {
        _order = [.. Enumerable.Range(0, triangles.Count)];
        _centres = [.. triangles.Select(t => (t.A.Position + t.B.Position + t.C.Position) / 3)];
        _nodes = new Node[Math.Max(1, triangles.Count * 2)];
        Split(0, 0, triangles.Count, triangles);
        _geometry = [.. _order.Select(i => triangles[i]).Select(t => new Geometry(t.A.Position, t.B.Position - t.A.Position,
            t.C.Position - t.A.Position))];
    }

    public float Top => _nodes[0].Max.Z;

    public Hit Trace(Vector3 origin, Vector3 direction, float limit, bool any = false)
    {
        var inverse = Vector3.One / direction;
        Span<int> stack = stackalloc int[64];
        var depth = 0;
        var (best, triangle, bestB, bestC) = (limit, -1, 0f, 0f);
        var index = 0;
        while (true)
        {
            ref readonly var node = ref _nodes[index];
            if (node.Count > 0)
            {
                for (var i = node.First; i < node.First + node.Count; i++)
                {
                    ref readonly var g = ref _geometry[i];
                    var p = Vector3.Cross(direction, g.AC);
                    var determinant = Vector3.Dot(g.AB, p);
                    if (MathF.Abs(determinant) < 1e-12f) continue;
                    var scale = 1 / determinant;
                    var s = origin - g.A;
                    var b = Vector3.Dot(s, p) * scale;
                    if (b < 0 || b > 1) continue;
                    var q = Vector3.Cross(s, g.AB);
                    var c = Vector3.Dot(direction, q) * scale;
                    if (c < 0 || b + c > 1) continue;
                    var distance = Vector3.Dot(g.AC, q) * scale;
                    if (distance <= 1e-4f || distance >= best) continue;
                    (best, triangle, bestB, bestC) = (distance, i, b, c);
                    if (any) return new(best, _order[i], b, c);
                }
            }
            else
            {
                var near = Enter(node.First, origin, inverse, best);
                var far = Enter(node.First + 1, origin, inverse, best);
                var (first, second) = (node.First, node.First + 1);
                if (far < near) (near, far, first, second) = (far, near, second, first);
                if (far < float.MaxValue) stack[depth++] = second;
                if (near < float.MaxValue)
                {
                    index = first;
                    continue;
                }
            }
            if (depth == 0) break;
            index = stack[--depth];
        }
        return new(best, triangle < 0 ? -1 : _order[triangle], bestB, bestC);
    }

    /// <summary>Distance at which the ray enters a node's box, or MaxValue.</summary>
    private float Enter(int index, Vector3 origin, Vector3 inverse, float limit)
    {
        ref readonly var node = ref _nodes[index];
        Vector3 a = (node.Min - origin) * inverse, b = (node.Max - origin) * inverse;
        Vector3 low = Vector3.Min(a, b), high = Vector3.Max(a, b);
        var enter = MathF.Max(MathF.Max(low.X, low.Y), MathF.Max(low.Z, 0));
        var leave = MathF.Min(MathF.Min(high.X, high.Y), MathF.Min(high.Z, limit));
        return enter <= leave ? enter : float.MaxValue;
    }

    private void Split(int index, int first, int count, IReadOnlyList<Triangle> triangles)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var (centreMin, centreMax) = (min, max);
        for (var i = first; i < first + count; i++)
        {
            var t = triangles[_order[i]];
            min = Vector3.Min(min, Vector3.Min(t.A.Position, Vector3.Min(t.B.Position, t.C.Position)));
            max = Vector3.Max(max, Vector3.Max(t.A.Position, Vector3.Max(t.B.Position, t.C.Position)));
            centreMin = Vector3.Min(centreMin, _centres[_order[i]]);
            centreMax = Vector3.Max(centreMax, _centres[_order[i]]);
        }
        _nodes[index] = new Node { Min = min - new Vector3(1e-4f), Max = max + new Vector3(1e-4f), First = first, Count = count };
        if (count <= LeafSize) return;

        var size = centreMax - centreMin;
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        if (size[axis] < 1e-6f) return;
        var cut = BestCut(first, count, axis, centreMin[axis], size[axis], triangles);
        var middle = first;
        for (var i = first; i < first + count; i++)
            if (Bin(_centres[_order[i]][axis], centreMin[axis], size[axis]) < cut)
            {
                (_order[middle], _order[i]) = (_order[i], _order[middle]);
                middle++;
            }
        if (middle == first || middle == first + count) return;

        var child = _used;
        _used += 2;
        _nodes[index].First = child;
        _nodes[index].Count = 0;
        Split(child, first, middle - first, triangles);
        Split(child + 1, middle, first + count - middle, triangles);
    }

    /// <summary>Surface-area heuristic over a few bins.</summary>
    private int BestCut(int first, int count, int axis, float start, float size, IReadOnlyList<Triangle> triangles)
    {
        var counts = new int[Bins];
        var mins = Enumerable.Repeat(new Vector3(float.MaxValue), Bins).ToArray();
        var maxs = Enumerable.Repeat(new Vector3(float.MinValue), Bins).ToArray();
        for (var i = first; i < first + count; i++)
        {
            var bin = Bin(_centres[_order[i]][axis], start, size);
            var t = triangles[_order[i]];
            counts[bin]++;
            mins[bin] = Vector3.Min(mins[bin], Vector3.Min(t.A.Position, Vector3.Min(t.B.Position, t.C.Position)));
            maxs[bin] = Vector3.Max(maxs[bin], Vector3.Max(t.A.Position, Vector3.Max(t.B.Position, t.C.Position)));
        }
        var (best, bestCost) = (Bins / 2, float.MaxValue);
        for (var cut = 1; cut < Bins; cut++)
        {
            var cost = Cost(0, cut) + Cost(cut, Bins);
            if (cost < bestCost) (best, bestCost) = (cut, cost);
        }
        return best;

        float Cost(int from, int to)
        {
            var (n, min, max) = (0, new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (var i = from; i < to; i++)
                (n, min, max) = (n + counts[i], Vector3.Min(min, mins[i]), Vector3.Max(max, maxs[i]));
            if (n == 0) return 0;
            var d = max - min;
            return n * (d.X * d.Y + d.Y * d.Z + d.Z * d.X);
        }
    }

    private static int Bin(float value, float start, float size) => Math.Clamp((int)((value - start) / size * Bins), 0, Bins - 1);
}
