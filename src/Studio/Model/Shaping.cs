using System.Numerics;

namespace Harborside.Studio;

/// <summary>Builds curved sheets, pipes and cut-out plates, and places parts with a rotation.</summary>
public static class Shaping
{
    /// <summary>
    /// Adds a part that was built around its own origin. Heading rotates it from u towards v, then lean tilts its top towards v; both in
    /// degrees.
    /// </summary>
    public static void Put(this Mesh mesh, Mesh part, Vector3 place, float heading = 0, float lean = 0, float scale = 1)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(heading));
        var tip = Quaternion.CreateFromAxisAngle(-Vector3.UnitX, float.DegreesToRadians(lean));
        mesh.Merge(part.Posed(new(tip * turn, place), scale), Vector3.Zero);
    }

    /// <summary>Like <see cref="Mesh.Lathe"/>, but around any axis: for wheels, clock faces and barrels that lie.</summary>
    public static void Turn(this Mesh mesh, Vector3 foot, Vector3 axis, ReadOnlySpan<Vector2> profile, Material material, int sides = 24,
        bool sharp = false)
    {
        var part = new Mesh();
        part.Lathe(Vector3.Zero, profile, material, sides, sharp);
        mesh.Triangles.AddRange(part.Posed(new(FromUp(Vector3.Normalize(axis)), foot)).Triangles);
    }

    /// <summary>Adds a smooth sheet. Place returns the position for two numbers from 0 to 1. With a size, uv is in tiles.</summary>
    public static void Sheet(this Mesh mesh, Func<float, float, Vector3> place, Material material, int columns = 12, int rows = 8,
        Vector2? size = null)
    {
        var scale = size ?? Vector2.One;
        var net = new Vertex[(columns + 1) * (rows + 1)];
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                float x = column / (float)columns, y = row / (float)rows;
                net[row * (columns + 1) + column] = new(place(x, y), Normal(x, y), new Vector2(x, y) * scale);
            }
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var i = row * (columns + 1) + column;
                var a = net[i];
                var b = net[i + 1];
                var c = net[i + columns + 2];
                var d = net[i + columns + 1];
                mesh.Add(a, b, c, material);
                mesh.Add(a, c, d, material);
            }

        Vector3 Normal(float x, float y)
        {
            const float step = 0.004f;   // stays inside the sheet, because all points of its edge may be the same
            x = Math.Clamp(x, step * 2, 1 - step * 2);
            y = Math.Clamp(y, step * 2, 1 - step * 2);
            var normal = Vector3.Cross(place(x + step, y) - place(x - step, y), place(x, y + step) - place(x, y - step));
            return normal.LengthSquared() > 0 ? Vector3.Normalize(normal) : Vector3.UnitZ;
        }
    }

    /// <summary>
    /// Adds a round pipe or rope along a path; the radius may depend on the position (0 to 1). A path that becomes nearly vertical gets a
    /// crease there. To avoid it for a path in one plane, pass the normal of that plane as across.
    /// </summary>
    public static void Tube(this Mesh mesh, Func<float, Vector3> path, Func<float, float> radius, Material material, int steps = 16,
        int sides = 8, Vector3? across = null)
    {
        mesh.Sheet((around, t) =>
        {
            var along = Vector3.Normalize(path(t + 0.005f) - path(t - 0.005f));
            var side = across ?? Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) > 0.95f ? Vector3.UnitX : Vector3.UnitZ));
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            return path(t) + (side * cos + Vector3.Cross(along, side) * sin) * radius(t);
        }, material, sides, steps, new(radius(0) * MathF.Tau, steps * 0.1f));
    }

    public static void Tube(this Mesh mesh, Func<float, Vector3> path, float radius, Material material, int steps = 16, int sides = 8) =>
        mesh.Tube(path, _ => radius, material, steps, sides);

    /// <summary>Adds a ring in the plane of x and y: a lifebelt, a rim, a loop of rope.</summary>
    public static void Ring(this Mesh mesh, Vector3 centre, Vector3 x, Vector3 y, float thickness, Material material, int steps = 32,
        int sides = 10)
    {
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau);
            return centre + x * cos + y * sin;
        }, thickness, material, steps, sides);
    }

    /// <summary>Returns a cubic Bézier curve with two control points.</summary>
    public static Func<float, Vector3> Bow(Vector3 from, Vector3 leave, Vector3 arrive, Vector3 to) => t =>
    {
        var rest = 1 - t;
        return from * (rest * rest * rest) + leave * (3 * rest * rest * t) + arrive * (3 * rest * t * t) + to * (t * t * t);
    };

    /// <summary>Adds an open channel with rounded rims: a slide, a gutter, a chute.</summary>
    public static void Channel(this Mesh mesh, Func<float, Vector3> path, float radius, Material material, Material rim, int steps = 24)
    {
        Vector3 At(float around, float t)
        {
            var along = Vector3.Normalize(path(t + 0.01f) - path(t - 0.01f));
            var side = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitZ));
            var (sin, cos) = MathF.SinCos(MathF.PI * around);
            return path(t) + (side * cos - Vector3.Cross(side, along) * sin) * radius;
        }
        mesh.Sheet(At, material, 10, steps);
        foreach (var side in new[] { 0, 1 }) mesh.Tube(t => At(side, t), radius * 0.16f, rim, steps, 6);
    }

    /// <summary>Like <see cref="Mesh.Lathe"/>, but oval: for tubs, baskets and hats. The end towards +u can be higher.</summary>
    public static void Oval(this Mesh mesh, Vector3 foot, Vector2 radii, Vector2[] profile, Material material, float raised = 0) =>
        mesh.Sheet((around, t) =>
        {
            var place = t * (profile.Length - 1);
            var part = Math.Min((int)place, profile.Length - 2);
            var (reach, z) = (Vector2.Lerp(profile[part], profile[part + 1], place - part).X,
                Vector2.Lerp(profile[part], profile[part + 1], place - part).Y);
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            return foot + new Vector3(cos * radii.X * reach, sin * radii.Y * reach, z + raised * z * (1 + cos) * (1 + cos) / 4);
        }, material, 40, (profile.Length - 1) * 3);

    /// <summary>Adds a flat round face. Its uv runs from 0 to 1 over the square around it, as needed for pictures.</summary>
    public static void Disc(this Mesh mesh, Vector3 middle, Vector3 x, Vector3 y, Material material, int sides = 40)
    {
        var normal = Vector3.Normalize(Vector3.Cross(x, y));
        Vertex Rim(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            return new(middle + x * cos + y * sin, normal, new(0.5f + cos / 2, 0.5f + sin / 2));
        }
        for (var i = 0; i < sides; i++) mesh.Add(new(middle, normal, new(0.5f)), Rim(i), Rim(i + 1), material);
    }

    /// <summary>
    /// Adds a flat shape with a thickness: outline in the directions x and y, extruded by depth. The whole outline must be visible from its
    /// middle.
    /// </summary>
    public static void Plate(this Mesh mesh, Vector3 middle, Vector3 x, Vector3 y, Vector3 depth, IReadOnlyList<Vector2> outline,
        Material material,
        Material? rim = null)
    {
        var front = Vector3.Normalize(depth);
        for (var i = 0; i < outline.Count; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Count]);
            Vertex At(Vector2 p, Vector3 offset) => new(middle + x * p.X + y * p.Y + offset, front,
                new(p.X * x.Length(), p.Y * y.Length()));
            mesh.Add(At(Vector2.Zero, depth), At(a, depth), At(b, depth), material);
            mesh.Add(At(Vector2.Zero, Vector3.Zero), At(a, Vector3.Zero), At(b, Vector3.Zero), material);
            mesh.Quad(middle + x * a.X + y * a.Y, x * (b.X - a.X) + y * (b.Y - a.Y), depth, rim ?? material);
        }
    }

    private static Quaternion FromUp(Vector3 axis)
    {
        if (axis.Z < -0.9999f) return Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);
        return Quaternion.Normalize(new(Vector3.Cross(Vector3.UnitZ, axis), 1 + axis.Z));
    }
}
