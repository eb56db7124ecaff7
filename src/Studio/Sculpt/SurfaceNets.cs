using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Converts the soft shapes of figures into triangle meshes, so that people are rendered with the same light as buildings.
/// </summary>
public static class SurfaceNets
{
    private const float Behind = 100;   // added to uv.X on the back of a shape

    /// <summary>Adds all parts of a figure. The unit stays that of the figure; its z becomes u, x becomes v and y the height.</summary>
    public static void Cast(this Mesh mesh, Figure figure, float cell)
    {
        foreach (var part in figure.Parts) mesh.Cast(part, MathF.Min(cell, part.Shape.Radius * 0.16f));
    }

    /// <summary>
    /// Creates one vertex in each grid cell that the surface crosses, and connects neighbouring ones (surface nets). uv contains the
    /// original x and y, so that the patterns of cloth and faces stay the same.
    /// </summary>
    private static void Cast(this Mesh mesh, Part part, float cell)
    {
        var shape = part.Shape;
        var size = (int)MathF.Ceiling(shape.Radius * 2 / cell) + 3;
        var low = shape.Centre - new Vector3(size * cell / 2);
        var field = Field(shape, low, cell, size);
        var net = new Dictionary<int, Vertex>();
        var material = Material(part.Material);
        int[] step = [1, size, size * size];
        for (var z = 1; z < size - 1; z++)
            for (var y = 1; y < size - 1; y++)
                for (var x = 1; x < size - 1; x++)
                {
                    var i = x + y * size + z * size * size;
                    for (var axis = 0; axis < 3; axis++)
                    {
                        if (field[i] < 0 == field[i + step[axis]] < 0) continue;
                        int a = step[(axis + 1) % 3], b = step[(axis + 2) % 3];
                        Vertex p = Point(i), q = Point(i - a), r = Point(i - a - b), s = Point(i - b);
                        Triangle(p, q, r);
                        Triangle(p, r, s);
                    }
                }

        Vertex Point(int i)
        {
            if (net.TryGetValue(i, out var known)) return known;
            var (sum, count) = (Vector3.Zero, 0);
            for (var corner = 0; corner < 8; corner++)
                for (var axis = 0; axis < 3; axis++)
                {
                    if ((corner >> axis & 1) == 1) continue;
                    var from = i + (corner & 1) * step[0] + (corner >> 1 & 1) * step[1] + (corner >> 2 & 1) * step[2];
                    var (d, e) = (field[from], field[from + step[axis]]);
                    if (d < 0 == e < 0) continue;
                    var place = new Vector3(corner & 1, corner >> 1 & 1, corner >> 2 & 1);
                    place[axis] = d / (d - e);
                    sum += place;
                    count++;
                }
            var p = low + (new Vector3(i % size, i / size % size, i / size / size) + sum / Math.Max(1, count)) * cell;
            return net[i] = new(p, Slope(shape, p, cell * 0.5f), default);
        }

        void Triangle(Vertex a, Vertex b, Vertex c)
        {
            var back = a.Position.Z < 0.1f && b.Position.Z < 0.1f && c.Position.Z < 0.1f ? Behind : 0;
            Vertex Placed(Vertex v) => new(Swap(part.Pose.Outside(v.Position)), Swap(Vector3.Transform(v.Normal, part.Pose.Turn)),
                new(v.Position.X + back, v.Position.Y));
            mesh.Add(Placed(a), Placed(b), Placed(c), material);
        }
    }

    private static Vector3 Swap(Vector3 p) => new(p.Z, p.X, p.Y);

    private static Material Material(FigureMaterial material) => new(material.Colour)
    {
        Gloss = material.Gloss * 0.4f,
        Glow = material.Glow * 0.6f,
        Pattern = material.Pattern is null ? null : (uv, _) => material.At(uv.X > Behind / 2 ? new(uv.X - Behind, uv.Y, -1)
            : new(uv.X, uv.Y, 0.8f)),
    };

    private static Vector3 Slope(Shape shape, Vector3 p, float e)
    {
        Vector3 a = new(e, -e, -e), b = new(-e, -e, e), c = new(-e, e, -e), d = new(e, e, e);
        return Vector3.Normalize(a * shape.At(p + a) + b * shape.At(p + b) + c * shape.At(p + c) + d * shape.At(p + d));
    }

    /// <summary>Computes the distances on a grid. Blocks far from the surface are filled with a single value.</summary>
    private static float[] Field(Shape shape, Vector3 low, float cell, int size)
    {
        const int block = 4;
        var field = new float[size * size * size];
        for (var bz = 0; bz < size; bz += block)
            for (var by = 0; by < size; by += block)
                for (var bx = 0; bx < size; bx += block)
                {
                    var middle = shape.At(low + new Vector3(bx + 1.5f, by + 1.5f, bz + 1.5f) * cell);
                    var far = MathF.Abs(middle) > cell * block * 1.8f;
                    for (var z = bz; z < Math.Min(size, bz + block); z++)
                        for (var y = by; y < Math.Min(size, by + block); y++)
                            for (var x = bx; x < Math.Min(size, bx + block); x++)
                                field[x + y * size + z * size * size] = far ? middle : shape.At(low + new Vector3(x, y, z) * cell);
                }
        return field;
    }
}
