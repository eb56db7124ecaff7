using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Harborside.Studio;

public readonly record struct Hit(float Distance, int Triangle, float B, float C)
{
    public bool Missed => Triangle < 0;
}

/// <summary>
/// Bounding volume hierarchy that finds the nearest triangle along a ray. Nodes have eight children and leaves eight triangles, because
/// SIMD instructions test eight at once.
/// </summary>
public sealed class Bvh
{
    private const int Wide = 8;

    /// <summary>Eight bounding boxes and their children. A negative child is the bitwise complement of the index of a leaf.</summary>
    private struct Node
    {
        public Axes Min, Max;
        public int[] Branches;
    }

    /// <summary>Eight triangles: a corner and the two edges that start there.</summary>
    private struct Leaf
    {
        public Axes A, AB, AC;
        public int[] Triangles;
    }

    private struct Axes
    {
        public Vector256<float> X, Y, Z;

        public Axes(ReadOnlySpan<Vector3> values, float rest)
        {
            Span<float> x = stackalloc float[Wide], y = stackalloc float[Wide], z = stackalloc float[Wide];
            for (var i = 0; i < Wide; i++) (x[i], y[i], z[i]) = i < values.Length ? (values[i].X, values[i].Y, values[i].Z)
                : (rest, rest, rest);
            X = Vector256.Create<float>(x);
            Y = Vector256.Create<float>(y);
            Z = Vector256.Create<float>(z);
        }

        public Axes(Vector3 everywhere)
        {
            X = Vector256.Create(everywhere.X);
            Y = Vector256.Create(everywhere.Y);
            Z = Vector256.Create(everywhere.Z);
        }
    }

    private readonly List<Node> _draft = [];
    private readonly List<Leaf> _leafDraft = [];
    private readonly Node[] _nodes;
    private readonly Leaf[] _leaves;

    public Bvh(IReadOnlyList<Triangle> triangles)
    {
        var tree = new BvhBuilder(triangles, Wide);
        Top = tree.Nodes[0].Max.Z;
        AddNode(tree, triangles, [0]);
        (_nodes, _leaves) = ([.. _draft], [.. _leafDraft]);
    }

    public float Top { get; }

    /// <summary>Finds what a ray hits within a distance.</summary>
    /// <param name="any">Whether to stop at the first hit, even if it isn't the nearest.</param>
    [SkipLocalsInit]
    public Hit Trace(Vector3 origin, Vector3 direction, float limit, bool any = false)
    {
        Axes from = new(origin), along = new(direction), inverse = new(Vector3.One / direction);
        Span<(int Branch, float Near)> stack = stackalloc (int, float)[256];
        Span<float> near = stackalloc float[Wide];
        var best = new Hit(limit, -1, 0, 0);
        stack[0] = (0, 0);
        for (var depth = 1; depth > 0;)
        {
            var (branch, distance) = stack[--depth];
            if (distance >= best.Distance) continue;
            if (branch < 0)
            {
                if (Meet(_leaves[~branch], from, along, ref best) && any) return best;
                continue;
            }
            ref readonly var node = ref _nodes[branch];
            var bottom = depth;
            for (var hits = Enter(node, from, inverse, best.Distance, near); hits != 0; hits &= hits - 1)
            {
                var i = BitOperations.TrailingZeroCount(hits);
                var place = depth++;
                // Keeps the nearest box on top of the stack.
                for (; place > bottom && stack[place - 1].Near < near[i]; place--) stack[place] = stack[place - 1];
                stack[place] = (node.Branches[i], near[i]);
            }
        }
        return best;
    }

    /// <summary>Returns the height of the highest triangle above a position on the ground.</summary>
    public float HeightAt(Vector2 p)
    {
        var hit = Trace(new(p, Top + 1), new(1e-4f, 1e-4f, -1), Top + 1);
        return hit.Missed ? 0 : Top + 1 - hit.Distance;
    }

    /// <summary>Returns which boxes the ray enters, as a bit mask, and at which distances.</summary>
    private static uint Enter(in Node node, in Axes from, in Axes inverse, float limit, Span<float> near)
    {
        Vector256<float> x1 = (node.Min.X - from.X) * inverse.X, x2 = (node.Max.X - from.X) * inverse.X;
        Vector256<float> y1 = (node.Min.Y - from.Y) * inverse.Y, y2 = (node.Max.Y - from.Y) * inverse.Y;
        Vector256<float> z1 = (node.Min.Z - from.Z) * inverse.Z, z2 = (node.Max.Z - from.Z) * inverse.Z;
        var enter = Max(Max(Min(x1, x2), Min(y1, y2)), Max(Min(z1, z2), Vector256<float>.Zero));
        var leave = Min(Min(Max(x1, x2), Max(y1, y2)), Min(Max(z1, z2), Vector256.Create(limit)));
        enter.CopyTo(near);
        return Vector256.LessThanOrEqual(enter, leave).ExtractMostSignificantBits();

        static Vector256<float> Min(Vector256<float> a, Vector256<float> b) => Vector256.MinNative(a, b);
        static Vector256<float> Max(Vector256<float> a, Vector256<float> b) => Vector256.MaxNative(a, b);
    }

    /// <summary>Returns whether a triangle of the leaf is nearer than the best hit so far, and replaces that one.</summary>
    private static bool Meet(in Leaf leaf, in Axes from, in Axes along, ref Hit best)
    {
        var p = Cross(along, leaf.AC);
        var determinant = Dot(leaf.AB, p);
        var scale = Vector256<float>.One / determinant;
        var s = new Axes { X = from.X - leaf.A.X, Y = from.Y - leaf.A.Y, Z = from.Z - leaf.A.Z };
        var b = Dot(s, p) * scale;
        var q = Cross(s, leaf.AB);
        var c = Dot(along, q) * scale;
        var distance = Dot(leaf.AC, q) * scale;
        var inside = Vector256.GreaterThanOrEqual(b, Vector256<float>.Zero) & Vector256.GreaterThanOrEqual(c, Vector256<float>.Zero)
            & Vector256.LessThanOrEqual(b + c, Vector256<float>.One) & Vector256.GreaterThan(Vector256.Abs(determinant),
                Vector256.Create(1e-12f))
            & Vector256.GreaterThan(distance, Vector256.Create(1e-4f)) & Vector256.LessThan(distance, Vector256.Create(best.Distance));
        var hits = inside.ExtractMostSignificantBits();
        if (hits == 0) return false;
        for (; hits != 0; hits &= hits - 1)
        {
            var i = BitOperations.TrailingZeroCount(hits);
            if (distance[i] < best.Distance) best = new(distance[i], leaf.Triangles[i], b[i], c[i]);
        }
        return true;
    }

    private static Axes Cross(in Axes a, in Axes b) =>
        new() { X = a.Y * b.Z - a.Z * b.Y, Y = a.Z * b.X - a.X * b.Z, Z = a.X * b.Y - a.Y * b.X };

    private static Vector256<float> Dot(in Axes a, in Axes b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    /// <summary>
    /// Merges several nodes of the binary tree into one, by replacing the largest with their children until there are eight.
    /// </summary>
    private int AddNode(BvhBuilder tree, IReadOnlyList<Triangle> triangles, List<int> boxes)
    {
        while (boxes.Count < Wide && boxes.Exists(b => !tree.Nodes[b].IsLeaf))
        {
            var largest = boxes.Where(b => !tree.Nodes[b].IsLeaf).MaxBy(b => tree.Nodes[b].Surface);
            boxes.Remove(largest);
            boxes.AddRange([tree.Nodes[largest].First, tree.Nodes[largest].First + 1]);
        }
        var index = _draft.Count;
        var branches = new int[boxes.Count];
        _draft.Add(new()
        {
            Min = new([.. boxes.Select(b => tree.Nodes[b].Min)], float.PositiveInfinity),
            Max = new([.. boxes.Select(b => tree.Nodes[b].Max)], float.PositiveInfinity),
            Branches = branches,
        });
        for (var i = 0; i < boxes.Count; i++)
        {
            var box = tree.Nodes[boxes[i]];
            branches[i] = box.IsLeaf ? ~AddLeaf(triangles, tree.Order.AsSpan(box.First, box.Count))
                : AddNode(tree, triangles, [box.First, box.First + 1]);
        }
        return index;
    }

    private int AddLeaf(IReadOnlyList<Triangle> triangles, ReadOnlySpan<int> order)
    {
        int[] ids = order.ToArray();
        _leafDraft.Add(new()
        {
            A = new([.. ids.Select(i => triangles[i].A.Position)], 0),
            AB = new([.. ids.Select(i => triangles[i].B.Position - triangles[i].A.Position)], 0),
            AC = new([.. ids.Select(i => triangles[i].C.Position - triangles[i].A.Position)], 0),
            Triangles = ids,
        });
        return _leafDraft.Count - 1;
    }
}
