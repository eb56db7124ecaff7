using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// A solid that is defined by the signed distance from any point (negative inside). Unlike triangle meshes, such solids can be blended
/// smoothly. Centre and radius are a bounding sphere, with which distant solids are skipped.
/// </summary>
public sealed class Shape(Func<Vector3, float> distance, Vector3 centre, float radius)
{
    public Vector3 Centre => centre;
    public float Radius => radius;

    public float At(Vector3 p) => distance(p);

    public static Shape Ball(Vector3 centre, float radius) => new(p => Vector3.Distance(p, centre) - radius, centre, radius);

    public static Shape Ball(Vector3 centre, Vector3 radii)
    {
        Vector3 once = Vector3.One / radii, twice = once * once;
        return new(Distance, centre, MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z)));

        float Distance(Vector3 p)
        {
            var offset = p - centre;
            var near = (offset * once).Length();
            return near * (near - 1) / MathF.Max(1e-6f, (offset * twice).Length());
        }
    }

    /// <summary>Creates a rounded bar, whose ends can have different radii.</summary>
    public static Shape Limb(Vector3 from, Vector3 to, float fromRadius, float toRadius)
    {
        var along = to - from;
        var scale = 1 / along.LengthSquared();
        return new(Distance, (from + to) / 2, along.Length() / 2 + MathF.Max(fromRadius, toRadius));

        float Distance(Vector3 p)
        {
            var t = Math.Clamp(Vector3.Dot(p - from, along) * scale, 0, 1);
            return Vector3.Distance(p, from + along * t) - float.Lerp(fromRadius, toRadius, t);
        }
    }

    /// <summary>Creates an upright cylinder with rounded edges, whose ends can have different radii: for hats, cups and drums.</summary>
    public static Shape Drum(Vector3 centre, float low, float high, float half, float round = 0.03f)
    {
        return new(Distance, centre, MathF.Sqrt(half * half + MathF.Max(low, high) * MathF.Max(low, high)));

        float Distance(Vector3 p)
        {
            var q = p - centre;
            var radius = float.Lerp(low, high, Math.Clamp(0.5f + q.Y / half / 2, 0, 1));
            float across = MathF.Sqrt(q.X * q.X + q.Z * q.Z) - radius + round, along = MathF.Abs(q.Y) - half + round;
            var outside = new Vector2(MathF.Max(0, across), MathF.Max(0, along)).Length();
            return (outside + MathF.Min(0, MathF.Max(across, along)) - round) * 0.9f;
        }
    }

    /// <summary>Creates a ring that faces the viewer, for glasses and earrings.</summary>
    public static Shape Ring(Vector3 centre, float width, float height, float thick) => new(p =>
    {
        var q = p - centre;
        var round = new Vector2(q.X, q.Y * width / height).Length() - width;
        return (MathF.Sqrt(round * round + q.Z * q.Z) - thick) * 0.8f;
    }, centre, MathF.Max(width, height) + thick);

    public static Shape Box(Vector3 centre, Vector3 half, float round) => new(Distance(centre, half, round), centre, half.Length());

    /// <summary>
    /// Creates a curved, tapering lock of hair. Flat is its thickness relative to its width (1 is round), strands is the number of grooves
    /// along it.
    /// </summary>
    public static Shape Lock(Vector3 from, Vector3 bend, Vector3 to, float fromRadius, float toRadius, float flat = 1, float strands = 0)
    {
        var curve = new Curve(from, bend, to);
        var middle = curve.At(0.5f);
        var reach = MathF.Max(Vector3.Distance(middle, from), Vector3.Distance(middle, to));
        return new(Distance, middle, reach * 1.05f + MathF.Max(fromRadius, toRadius));

        float Distance(Vector3 p)
        {
            var t = curve.Nearest(p);
            var nearest = curve.At(t);
            var offset = p - nearest;
            var radius = float.Lerp(fromRadius, toRadius, t * MathF.Sqrt(t));
            if (flat == 1) return offset.Length() - radius;
            var outward = nearest / MathF.Max(0.1f, nearest.Length());
            var inward = Vector3.Dot(offset, outward);
            if (strands > 0)
            {
                var across = Vector3.Dot(offset, Vector3.Cross(outward, Vector3.Normalize(curve.Along(t))));
                radius *= 1 - 0.07f * (1 - MathF.Cos(across / radius * strands * MathF.PI));
            }
            var squared = offset.LengthSquared() + inward * inward * (1 / (flat * flat) - 1);
            return (MathF.Sqrt(squared) - radius) * flat;
        }
    }

    /// <summary>Extrudes a flat outline along z. It has no useful bounding sphere, so use it only to cut other solids.</summary>
    public static Shape Prism(Func<float, float, float> drawing, float from, float to) =>
        new(p => MathF.Max(drawing(p.X, p.Y), MathF.Max(from - p.Z, p.Z - to)), Vector3.Zero, 99);

    /// <summary>Combines several shapes, with smooth transitions of the given width.</summary>
    public static Shape Melt(float width, params IReadOnlyList<Shape> shapes)
    {
        if (shapes.Count == 1) return shapes[0];
        var low = shapes.Select(s => s.Centre - new Vector3(s.Radius)).Aggregate(Vector3.Min);
        var high = shapes.Select(s => s.Centre + new Vector3(s.Radius)).Aggregate(Vector3.Max);
        var middle = (low + high) / 2;
        var all = shapes.ToArray();
        return new(Distance, middle, all.Max(s => Vector3.Distance(s.Centre, middle) + s.Radius) + width / 4);

        float Distance(Vector3 p)
        {
            var best = float.MaxValue;
            foreach (var shape in all)
                if (best == float.MaxValue || Vector3.Distance(p, shape.Centre) - shape.Radius < best + width)
                    best = Blend(best, shape.At(p), width);
            return best;
        }
    }

    public Shape With(Shape other, float width) => Melt(width, this, other);

    /// <summary>Removes another solid from this one. Far outside, the distance to this one is a sufficient approximation.</summary>
    public Shape Without(Shape other, float width = 0.01f) => new(p =>
    {
        var plain = At(p);
        return plain > 0.12f ? plain : -Blend(-plain, other.At(p), width);
    }, centre, radius);

    public Shape Within(Shape other, float width = 0.01f) => new(p => -Blend(-At(p), -other.At(p), width),
        other.Radius < radius ? other.Centre : centre, MathF.Min(other.Radius, radius));

    /// <summary>Makes the solid thicker (or thinner), for clothes around a body.</summary>
    public Shape Grown(float by) => new(p => At(p) - by, centre, radius + MathF.Max(0, by));

    /// <summary>Keeps only a shell of the given thickness.</summary>
    public Shape Hollow(float thickness) => new(p => MathF.Abs(At(p)) - thickness, centre, radius + thickness);

    /// <summary>Adds small dents and bumps for folds, grooves and knitting.</summary>
    public Shape Carved(Func<Vector3, float> depth, float most = 0.05f) => new(p =>
    {
        var plain = At(p);
        return plain > most * 3 ? plain - most : plain + depth(p);
    }, centre, radius + most);

    /// <summary>
    /// Caches the last result on each thread. Several clothes are built around the same body, and ask for its distance at the same
    /// position.
    /// </summary>
    public Shape Remembered()
    {
        var last = new ThreadLocal<(Vector3 Place, float Distance)[]>(() => [(new(float.MaxValue), 0)]);
        return new(p =>
        {
            ref var known = ref last.Value![0];
            if (known.Place != p) known = (p, distance(p));
            return known.Distance;
        }, centre, radius);
    }

    public Shape Moved(Pose pose) => new(p => At(pose.Inside(p)), pose.Outside(centre), radius);

    public static float Blend(float a, float b, float width)
    {
        if (b > a + width) return a;
        var near = MathF.Max(width - MathF.Abs(a - b), 0) / width;
        return MathF.Min(a, b) - near * near * width / 4;
    }

    private static Func<Vector3, float> Distance(Vector3 centre, Vector3 half, float round) => p =>
    {
        var q = Vector3.Abs(p - centre) - half + new Vector3(round);
        return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - round;
    };
}

/// <summary>Rotation and position of a part within a figure. The rotation is applied first.</summary>
public readonly record struct Pose(Quaternion Turn, Vector3 Place)
{
    public static readonly Pose None = new(Quaternion.Identity, Vector3.Zero);

    public Vector3 Inside(Vector3 p) => Vector3.Transform(p - Place, Quaternion.Conjugate(Turn));
    public Vector3 Outside(Vector3 p) => Vector3.Transform(p, Turn) + Place;

    /// <summary>Returns the pose of something that is attached to a thing with this pose.</summary>
    public Pose Holding(Pose inner) => new(Turn * inner.Turn, Outside(inner.Place));
}
