/*
 * Builds a pier with a moored submarine in two paint variants. Pier composes the scene: it merges
 * the mesh from Submarine, then adds foam, planks, posts and the ticket office from Booth.
 * Submarine derives its hull from one girth function, which also tells Eye how far from the axis a
 * porthole belongs. Periscope serves both the submarine and the lone one in the water. Heights
 * count from the water at 0, and parts reach below it until AboveGround is applied as the last
 * step.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SubmarineTours : ICatalogue
{
    private static readonly Material Brass = Paint.Metal(0xF2B436);

    public IEnumerable<IStudioWork> Works => GridObject.Building("submarineTours", 2,
        () => Pier(0xFF7A5C, 0xFFF4DC),
        () => Pier(0x2FB0A8, 0xFFF4DC));

    /// <summary>A pier for submarine tours on 2×2 tiles of water. A second periscope shows some distance behind the submarine.</summary>
    private static Mesh Pier(uint paint, uint belly)
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        mesh.Merge(Submarine(paint, belly), new(1.16f, 0.62f, 0));
        // The foam ellipse shares the submarine's position and is just larger than the hull, 0.80
        // by 0.41 against 0.78 by 0.40.
        mesh.Foam(t =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau);
            return new Vector2(1.16f + cos * 0.80f, 0.62f + sin * 0.41f);
        }, 0.05f, 3);
        Periscope(mesh, new(0.07f, 0.52f, -0.05f), 0.40f, Paint.Lacquer(0x2F9A78), -30);
        mesh.Foam(0.07f, 0.52f, 0.045f, 0.04f, 8);

        // Planks 0.088 wide at steps of 0.098 leave narrow gaps. The first eight are twice as
        // long, which makes the wide part for the booth; their top, 0.14 + 0.04, is the booth's
        // foot height of 0.18.
        for (var i = 0; i < 17; i++) plot.Box(0.14f + i * 0.098f, 1.16f, 0.088f, i < 8 ? 0.72f : 0.36f, 0.04f,
            Paint.Plaster(i % 3 == 0 ? 0xB9834Au : 0xCB955Au), 0.14f);
        foreach (var (u, v) in new[] { (0.18f, 1.88f), (0.86f, 1.88f), (1.00f, 1.52f), (1.76f, 1.52f), (1.76f, 1.20f) })
        {
            // The posts end at 0.34, the height at which the gull is placed on the fourth one.
            mesh.Lathe(new(u, v, -0.02f), [new(0.042f, 0), new(0.042f, 0.34f), new(0, 0.36f)], Paint.Trunk, 10);
            mesh.Foam(u, v, 0.045f, 0.03f, (int)(u * 9));
        }
        mesh.Rope(new(1.76f, 1.20f, 0.30f), new(1.66f, 0.86f, 0.34f), 0.05f, 0.014f);
        Booth(mesh, new(0.50f, 1.52f, 0.18f));
        mesh.Put(Animals.Gull(), new(1.76f, 1.52f, 0.34f), heading: 80, scale: 0.9f);
        mesh.Ring(new(1.22f, 1.54f, 0.10f), new(0.085f, 0, 0), new(0, 0.01f, 0.085f), 0.030f, Paint.Lacquer(0xE8403C) with
        {
            Pattern = (uv, c) => (int)(uv.Y * 1.25f) % 2 == 0 ? c : Vector3.One,
        }, 24, 8);
        // Comes last because it has to act on the finished mesh: the hull reaches down to -0.28,
        // and the posts and the far periscope also start below 0.
        return mesh.AboveGround();
    }

    /// <summary>Builds the submarine along u; its bow points to the lower right.</summary>
    private static Mesh Submarine(uint paint, uint belly)
    {
        var (mesh, coral) = (new Mesh(), Paint.Lacquer(paint));
        const float half = 0.78f, radius = 0.40f, depth = 0.12f;
        // Radius of the hull at x from -1 (stern) to 1 (bow). The higher exponent keeps the bow
        // fuller: at 0.5 it is 0.37, at -0.5 only 0.35. Max keeps the root's argument from going
        // negative, which would give NaN.
        float Girth(float x) => radius * MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(x), x > 0 ? 2.8f : 2.1f)), 0.5f);
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            var x = t * 2 - 1;
            return new(x * half, Girth(x) * cos, depth + Girth(x) * sin);
        }, coral with
        {
            Pattern = (uv, c) => uv.Y is > 0.20f and < 0.235f or > 0.82f and < 0.855f ? Colour.Linear(0xF2B436)
                : MathF.Sin(uv.X * MathF.Tau) < 0.14f ? Colour.Linear(belly) : c,
        }, 72, 72);
        foreach (var x in new[] { -0.44f, -0.17f, 0.10f, 0.37f }) Eye(mesh, new(x * half * 1.05f, 0, depth), Girth(x), 24, 0.088f);
        mesh.Turn(new(half * 0.90f, 0, depth + 0.08f), new(1, 0, 0.22f), [new(0.20f, -0.06f), new(0.20f, 0.03f), new(0.155f, 0.045f)],
            Brass, 28);
        // The glass starts at radius 0.16, slightly under the brass ring's inner edge of 0.155, so
        // no gap opens between them.
        mesh.Turn(new(half * 0.90f, 0, depth + 0.08f), new(1, 0, 0.22f), [new(0.16f, 0.03f), new(0.11f, 0.07f), new(0, 0.09f)],
            Paint.Glass with { Pattern = (uv, c) => c * (1.1f + 0.5f * MathF.Sin(uv.X * 9)) }, 28);

        // The tower starts 0.05 below the hull's top, so its flat foot sinks into the curve.
        mesh.Oval(new(-0.06f, 0, depth + radius - 0.05f), new(0.30f, 0.17f), [new(1.12f, 0), new(1, 0.06f), new(0.90f, 0.30f),
            new(1.0f, 0.31f), new(1.0f, 0.35f), new(0, 0.35f)], coral);
        mesh.Oval(new(-0.06f, 0, depth + radius + 0.25f), new(0.315f, 0.185f), [new(0.92f, 0), new(1, 0.015f), new(1, 0.045f), new(0.9f,
            0.055f)],
            Brass);
        foreach (var x in new[] { -0.14f, 0.04f })
        {
            mesh.Turn(new(x, 0.145f, depth + radius + 0.11f), Vector3.UnitY, [new(0.062f, 0), new(0.062f, 0.03f), new(0.045f, 0.035f)],
                Brass, 20, sharp: true);
            mesh.Disc(new(x, 0.172f, depth + radius + 0.11f), new(0.046f, 0, 0), new(0, 0, 0.046f), Paint.Glass, 20);
        }
        Periscope(mesh, new(0.12f, 0, depth + radius + 0.28f), 0.36f, Brass, 10);
        mesh.Flag(new(-0.28f, 0, depth + radius + 0.30f), 0.26f, 0x2499B0);
        // One upright fin and two level ones. The thickness lies along v for the upright fin and
        // along z for the others, since it has to be across the fin's plane.
        foreach (var (up, out1) in new[] { (1f, 0f), (0f, 1f), (0f, -1f) })
            mesh.Plate(new(-half * 0.86f, out1 * 0.14f, depth + up * 0.14f), new(0.13f, 0, 0), new(0, out1 * 0.20f, up * 0.24f),
                out1 == 0 ? new(0, 0.03f, 0) : new(0, 0, 0.03f), [new(-1, -0.6f), new(1.2f, -0.6f), new(0.2f, 1), new(-1, 1)], Brass);
        return mesh;
    }

    /// <summary>Adds a porthole on the round side.</summary>
    private static void Eye(Mesh mesh, Vector3 axis, float girth, float degrees, float size)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        // The two directions are at right angles, so the glass lies flat in its frame. Subtracting
        // 0.012 sinks the frame into the hull, whose round side would otherwise leave its edges
        // floating.
        Vector3 outward = new(0, cos, sin), up = new(0, -sin, cos), place = axis + outward * (girth - 0.012f);
        mesh.Turn(place, outward, [new(size * 1.3f, 0), new(size * 1.3f, 0.03f), new(size, 0.04f), new(size, 0.02f)], Brass, 24,
            sharp: true);
        mesh.Disc(place + outward * 0.022f, new(size, 0, 0), up * size, Paint.Glass, 24);
    }

    private static void Periscope(Mesh mesh, Vector3 foot, float height, Material metal, float heading)
    {
        var scope = new Mesh();
        scope.Tube(Shaping.Bow(new(0, 0, 0), new(0, 0, height), new(0, 0, height * 1.1f), new(0.10f, 0, height * 1.06f)), 0.030f, metal,
            20, 12);
        scope.Turn(new(0.07f, 0, height * 1.05f), Vector3.UnitX, [new(0.045f, 0), new(0.058f, 0.07f), new(0.046f, 0.07f)], metal, 16,
            sharp: true);
        // The lens ends at 0.068, just behind the metal lip at 0.07, so the lip frames it.
        scope.Turn(new(0.07f, 0, height * 1.05f), Vector3.UnitX, [new(0.046f, 0.062f), new(0, 0.068f)], Paint.Lamp(0x8AE0FF), 16);
        // The scope is modelled looking along u, and 45 degrees are added to the caller's heading:
        // -30 becomes 15 and 10 becomes 55.
        mesh.Put(scope, foot, heading + 45);
    }

    /// <summary>Adds the ticket office, which is a diving helmet.</summary>
    private static void Booth(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.33f, 0), new(0.33f, 0.05f), new(0.27f, 0.12f), new(0.25f, 0.13f)], Brass, 40);
        mesh.Lathe(foot, [new(0.245f, 0.10f), new(0.285f, 0.22f), new(0.295f, 0.36f), new(0.26f, 0.50f), new(0.17f, 0.61f), new(0, 0.65f)],
            Paint.Metal(0xE08A4C), 40);
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            mesh.Ellipsoid(foot + new Vector3(cos * 0.305f, sin * 0.305f, 0.07f), new(0.026f), Paint.Gold, 8);
        }
        // The large front window faces 45 degrees, and the small ones sit 73 degrees to either
        // side of it.
        foreach (var (degrees, size) in new[] { (45f, 0.150f), (118f, 0.085f), (-28f, 0.085f) })
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            Vector3 outward = new(cos, sin, 0), place = foot + outward * 0.255f + new Vector3(0, 0, 0.34f);
            mesh.Turn(place, outward, [new(size * 1.25f, 0), new(size * 1.25f, 0.07f), new(size, 0.085f), new(size, 0.05f)], Brass, 28,
                sharp: true);
            mesh.Disc(place + outward * 0.055f, new(sin * size, -cos * size, 0), new(0, 0, size), Paint.Glass, 28);
            // Only the large window gets bars. Both ends of a bar are at the same height, because
            // subtracting the vector with -up adds up again.
            if (size > 0.1f) foreach (var up in new[] { -0.05f, 0.05f })
                mesh.Beam(place + outward * 0.08f + new Vector3(sin * size, -cos * size, up), place + outward * 0.08f
                    - new Vector3(sin * size, -cos * size, -up), 0.018f, Brass);
        }
        mesh.Lathe(foot + new Vector3(0, 0, 0.64f), [new(0.05f, 0), new(0.05f, 0.05f), new(0.07f, 0.06f), new(0, 0.09f)], Brass, 16);
    }
}
