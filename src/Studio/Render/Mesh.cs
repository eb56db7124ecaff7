using System.Numerics;

namespace Harborside.Studio;

public readonly record struct Vertex(Vector3 Position, Vector3 Normal, Vector2 Uv);

public readonly record struct Triangle(Vertex A, Vertex B, Vertex C, Material Material);

/// <summary>A list of triangles. Faces are two-sided, so the order of their corners doesn't matter.</summary>
public sealed partial class Mesh
{
    public List<Triangle> Triangles { get; private init; } = [];

    /// <summary>Positions at which the game adds moving things.</summary>
    public List<Mark> Marks { get; private init; } = [];

    /// <summary>Whether snow covers all upward faces.</summary>
    public bool Snowy { get; private init; }

    public IEnumerable<Vector3> Corners => Triangles.SelectMany(t => new[] { t.A.Position, t.B.Position, t.C.Position });

    public void Add(Vertex a, Vertex b, Vertex c, Material material) => Triangles.Add(new(a, b, c, material));

    public Mesh InSnow() => new() { Triangles = Triangles, Marks = Marks, Snowy = true };

    /// <summary>
    /// Swaps u and v. Render the result as a picture of its own: a mirrored picture would have the sun on the wrong side, and mirrored
    /// text.
    /// </summary>
    public Mesh Mirrored()
    {
        return With(t => new(Swapped(t.A, t), Swapped(t.B, t), Swapped(t.C, t), t.Material), p => new(p.Y, p.X, p.Z));

        static Vertex Swapped(Vertex v, Triangle t) => new(
            new(v.Position.Y, v.Position.X, v.Position.Z),
            new(v.Normal.Y, v.Normal.X, v.Normal.Z),
            t.Material.Readable ? v.Uv with { X = 1 - v.Uv.X } : v.Uv);
    }

    /// <summary>Rotates the mesh in steps of 90 degrees (from u to v), and moves it so that its lowest u and v stay the same.</summary>
    public Mesh Turned(int quarters)
    {
        if (quarters == 0) return this;
        var turned = Facing(quarters);
        return turned.Moved(Low(this) - Low(turned));

        static Vector3 Low(Mesh mesh) => mesh.Corners.Aggregate(Vector3.Min);
    }

    /// <summary>Rotates the mesh around the origin in steps of 90 degrees (from u to v).</summary>
    public Mesh Facing(int quarters)
    {
        Vector3 Turn(Vector3 p) => quarters switch
        {
            0 => p,
            1 => new(-p.Y, p.X, p.Z),
            2 => new(-p.X, -p.Y, p.Z),
            _ =>
            new(p.Y, -p.X, p.Z)
        };
        return With(v => v with { Position = Turn(v.Position), Normal = Turn(v.Normal) });
    }

    public Mesh Moved(Vector3 offset) => With(v => v with { Position = v.Position + offset });

    /// <summary>Moves the middle of the mesh's base to the origin.</summary>
    public Mesh Centred()
    {
        var (low, high) = (Corners.Aggregate(Vector3.Min), Corners.Aggregate(Vector3.Max));
        return Moved(new(-(low.X + high.X) / 2, -(low.Y + high.Y) / 2, 0));
    }

    /// <summary>Adds the triangles and marks of another mesh, moved by an offset.</summary>
    public void Merge(Mesh other, Vector3 offset)
    {
        var moved = other.Moved(offset);
        Triangles.AddRange(moved.Triangles);
        Marks.AddRange(moved.Marks);
    }

    /// <summary>Resizes the mesh and moves the given point to the origin.</summary>
    public Mesh Scaled(float scale, Vector3 foot) => With(v => v with { Position = (v.Position - foot) * scale });

    /// <summary>Resizes the mesh, then applies a pose.</summary>
    public Mesh Posed(Pose pose, float scale = 1) => With(v => v with
    {
        Position = pose.Outside(v.Position * scale),
        Normal = Vector3.Transform(v.Normal, pose.Turn),
    });

    private Mesh With(Func<Vertex, Vertex> change) =>
        With(t => new(change(t.A), change(t.B), change(t.C), t.Material), p => change(new(p, Vector3.UnitZ, default)).Position);

    private Mesh With(Func<Triangle, Triangle> change, Func<Vector3, Vector3> move) => new()
    {
        Triangles = [.. Triangles.Select(change)],
        Marks = [.. Marks.Select(mark => mark with { Place = move(mark.Place) })],
        Snowy = Snowy,
    };

    /// <summary>Adds a flat triangle. Its uv runs along a→b and across it.</summary>
    public void Flat(Vector3 a, Vector3 b, Vector3 c, Material material)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var along = Vector3.Normalize(b - a);
        var up = Vector3.Cross(normal, along);
        Vertex At(Vector3 p) => new(p, normal, new(Vector3.Dot(p - a, along), MathF.Abs(Vector3.Dot(p - a, up))));
        Add(At(a), At(b), At(c), material);
    }

    /// <summary>Adds a parallelogram. Its uv is in tiles, unless uvSize is given.</summary>
    public void Quad(Vector3 corner, Vector3 x, Vector3 y, Material material, Vector2? uvSize = null)
    {
        var size = uvSize ?? new Vector2(x.Length(), y.Length());
        var normal = Vector3.Normalize(Vector3.Cross(x, y));
        var a = new Vertex(corner, normal, Vector2.Zero);
        var b = new Vertex(corner + x, normal, new(size.X, 0));
        var c = new Vertex(corner + x + y, normal, size);
        var d = new Vertex(corner + y, normal, new(0, size.Y));
        Add(a, b, c, material);
        Add(a, c, d, material);
    }

    /// <summary>Adds a box with three edges. z is the upward edge, along which patterns stand upright.</summary>
    public void Box(Vector3 corner, Vector3 x, Vector3 y, Vector3 z, Material material)
    {
        Quad(corner, x, z, material);
        Quad(corner + y, x, z, material);
        Quad(corner, y, z, material);
        Quad(corner + x, y, z, material);
        Quad(corner, x, y, material);
        Quad(corner + z, x, y, material);
    }

    /// <summary>Adds a square bar between two points.</summary>
    public void Beam(Vector3 from, Vector3 to, float width, Material material)
    {
        var along = Vector3.Normalize(to - from);
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ)) * width;
        var up = Vector3.Cross(along, side);
        Box(from - (side + up) / 2, side, up, to - from, material);
    }

    /// <summary>
    /// Rotates a profile of (radius, height) points around an upright axis. It is smooth between the points unless sharp is set.
    /// </summary>
    public void Lathe(Vector3 centre, ReadOnlySpan<Vector2> profile, Material material, int sides = 24, bool sharp = false)
    {
        var girth = 0f;
        foreach (var point in profile) girth = MathF.Max(girth, point.X);
        for (var i = 0; i + 1 < profile.Length; i++)
        {
            var (low, high) = (profile[i], profile[i + 1]);
            var slope = Normal(low, high);
            var lowNormal = sharp || i == 0 ? slope : Vector2.Normalize(slope + Normal(profile[i - 1], low));
            var highNormal = sharp || i + 2 == profile.Length ? slope : Vector2.Normalize(slope + Normal(high, profile[i + 2]));
            for (var s = 0; s < sides; s++)
            {
                float from = s * MathF.Tau / sides, to = (s + 1) * MathF.Tau / sides;
                Vertex At(Vector2 p, Vector2 n, float angle)
                {
                    var facing = sides <= 8 ? (from + to) / 2 : angle;
                    var position = centre + new Vector3(MathF.Cos(angle) * p.X, MathF.Sin(angle) * p.X, p.Y);
                    var normal = new Vector3(MathF.Cos(facing) * n.X, MathF.Sin(facing) * n.X, n.Y);
                    return new(position, normal, new(angle * girth, p.Y));
                }
                var (a, b) = (At(low, lowNormal, from), At(low, lowNormal, to));
                var (c, d) = (At(high, highNormal, to), At(high, highNormal, from));
                Add(a, b, c, material);
                Add(a, c, d, material);
            }
        }

        static Vector2 Normal(Vector2 low, Vector2 high)
        {
            var d = high - low;
            return d.LengthSquared() < 1e-12f ? Vector2.UnitY : Vector2.Normalize(new Vector2(d.Y, -d.X));
        }
    }

    public void Ellipsoid(Vector3 centre, Vector3 radii, Material material, int rings = 12)
    {
        Vertex At(int ring, int side)
        {
            float latitude = ring * MathF.PI / rings, longitude = side * MathF.PI / rings;
            var n = new Vector3(MathF.Sin(latitude) * MathF.Cos(longitude), MathF.Sin(latitude) * MathF.Sin(longitude),
                MathF.Cos(latitude));
            return new(centre + n * radii, Vector3.Normalize(n / radii), new(longitude, latitude));
        }
        for (var ring = 0; ring < rings; ring++)
            for (var side = 0; side < rings * 2; side++)
            {
                Add(At(ring, side), At(ring + 1, side), At(ring + 1, side + 1), material);
                Add(At(ring, side), At(ring + 1, side + 1), At(ring, side + 1), material);
            }
    }
}
