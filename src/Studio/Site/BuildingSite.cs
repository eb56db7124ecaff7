using System.Numerics;

namespace Harborside.Studio;

public sealed class BuildingSite : ICatalogue
{
    public IEnumerable<IStudioWork> Works
    {
        get
        {
            var crane = new SolidPicture(Category.Site, "yardCrane", new(1, 1, 0), () => [Crane()]);
            return [crane, new ShadowPicture(crane)];
        }
    }

    /// <summary>Stands in the back corner of its tile and reaches over the site.</summary>
    private static Mesh Crane()
    {
        var mesh = new Mesh();
        mesh.Box(new(0.05f, 0.05f, 0), new(0.22f, 0, 0), new(0, 0.22f, 0), new(0, 0, 0.07f), Paint.Concrete);
        Crane(mesh, new(0.10f, 0.10f, 0), Paint.Lacquer(0xFFB81E));
        return mesh;
    }

    /// <summary>2×2 building site: a half-built house, scaffolding, material and a crane.</summary>
    public static Mesh Yard()
    {
        var plot = new Plot(2, 2, Paint.Soil);
        var (mesh, yellow) = (plot.Mesh, Paint.Lacquer(0xFFB81E));
        var body = plot.Box(0.46f, 0.30f, 1.00f, 0.92f, 0.50f, Paint.Brick(0xDE8058));
        body.Left.Panel(0.14f, 0, 0.22f, 0.34f, 0.004f, Paint.Dark);
        body.Left.Panel(0.56f, 0.14f, 0.26f, 0.24f, 0.004f, Paint.Dark);
        body.Right.Panel(0.34f, 0.14f, 0.26f, 0.24f, 0.004f, Paint.Dark);
        body.Flat(Paint.Concrete, Paint.Concrete, 0.04f);
        foreach (var (u, v) in new[] { (0.50f, 1.14f), (1.38f, 1.14f), (1.38f, 0.36f), (0.50f, 0.36f), (0.94f, 1.14f), (1.38f, 0.75f) })
            mesh.Beam(new(u, v, 0.54f), new(u, v, 0.92f), 0.05f, Paint.Concrete);
        Scaffold(mesh, new(0.40f, 1.34f, 0), Vector3.UnitX, 1.16f);
        Scaffold(mesh, new(1.58f, 1.30f, 0), -Vector3.UnitY, 1.04f);
        Crane(mesh, new(0.26f, 0.24f, 0), yellow);
        for (var i = 0; i < 3; i++) plot.Box(0.30f, 1.62f + i % 2 * 0.02f, 0.52f, 0.14f, 0.035f, Paint.Wood, Plot.Slab + i * 0.037f);
        plot.Box(1.02f, 1.62f, 0.24f, 0.18f, 0.13f, Paint.Brick(0xDE8058));
        mesh.Lathe(new(1.66f, 1.66f, Plot.Slab), [new(0.19f, 0), new(0.10f, 0.09f), new(0, 0.14f)], Paint.Plaster(0xE6C988), 18);
        var rail = Paint.Stripes(0xFF7A2C, 0xFFFFFF);
        foreach (var (from, to) in new[] { (new Vector3(0.08f, 1.92f, 0), new Vector3(1.92f, 1.92f, 0)),
            (new Vector3(1.92f, 1.92f, 0), new Vector3(1.92f, 0.08f, 0)) })
            for (var i = 0; i < 4; i++)
            {
                Vector3 a = Vector3.Lerp(from, to, i / 4f + 0.02f), b = Vector3.Lerp(from, to, (i + 1) / 4f - 0.02f);
                mesh.Quad(a + new Vector3(0, 0, 0.09f), b - a, new(0, 0, 0.07f), rail);
                foreach (var post in new[] { a, b }) mesh.Beam(post, post + new Vector3(0, 0, 0.17f), 0.022f, Paint.White);
            }
        return mesh;
    }

    private static void Scaffold(Mesh mesh, Vector3 corner, Vector3 along, float length)
    {
        for (var i = 0; i <= 4; i++)
            mesh.Beam(corner + along * (length * i / 4), corner + along * (length * i / 4) + new Vector3(0, 0, 0.94f), 0.020f, Paint.Steel);
        foreach (var z in new[] { 0.42f, 0.84f })
            mesh.Beam(corner + new Vector3(0, 0, z), corner + along * length + new Vector3(0, 0, z), 0.034f, Paint.Wood);
    }

    private static void Crane(Mesh mesh, Vector3 foot, Material paint)
    {
        const float height = 2.5f;
        Truss(mesh, foot, Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, height, paint);
        mesh.Box(foot + new Vector3(-0.02f, -0.02f, height), new(0.16f, 0, 0), new(0, 0.16f, 0), new(0, 0, 0.16f),
            Paint.Glass with { Pattern = null });
        var jib = Vector3.UnitX;
        var side = new Vector3(-jib.Y, jib.X, 0);
        var top = foot + new Vector3(0.02f, 0.02f, height + 0.16f);
        Truss(mesh, top - jib * 0.55f, jib, side, Vector3.UnitZ, 2.15f, paint);
        mesh.Box(top - jib * 0.55f - new Vector3(0, 0, 0.12f), jib * 0.22f, side * 0.12f, new(0, 0, 0.16f), Paint.Concrete);
        var mast = top + new Vector3(0.06f, 0.06f, 0.42f);
        mesh.Beam(top + new Vector3(0.06f, 0.06f, 0), mast, 0.03f, paint);
        mesh.Beam(mast, top + jib * 1.45f + new Vector3(0, 0, 0.10f), 0.012f, Paint.Dark);
        mesh.Beam(mast, top - jib * 0.50f + new Vector3(0, 0, 0.10f), 0.012f, Paint.Dark);
        var hook = top + jib * 1.05f + side * 0.06f;
        mesh.Beam(hook, hook - new Vector3(0, 0, 0.95f), 0.012f, Paint.Dark);
        mesh.Box(hook - new Vector3(0.13f, 0.08f, 1.06f), new(0.26f, 0, 0), new(0, 0.16f, 0), new(0, 0, 0.09f), Paint.Wood);
    }

    /// <summary>Four bars with zigzags between them.</summary>
    public static void Truss(Mesh mesh, Vector3 start, Vector3 along, Vector3 x, Vector3 y, float length, Material paint,
        float width = 0.11f)
    {
        var bar = width * 0.18f;
        Vector3[] corners = [start, start + x * width, start + (x + y) * width, start + y * width];
        var steps = (int)(length / width / 1.25f);
        for (var side = 0; side < 4; side++)
        {
            var (from, next) = (corners[side], corners[(side + 1) % 4]);
            mesh.Beam(from, from + along * length, bar * 1.3f, paint);
            for (var i = 0; i < steps; i++)
                mesh.Beam((i % 2 == 0 ? from : next) + along * (length * i / steps),
                    (i % 2 == 0 ? next : from) + along * (length * (i + 1) / steps), bar * 0.75f, paint);
        }
    }
}
