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

    /// <summary>Builds the crane. It stands in the back corner of its tile and reaches over the site.</summary>
    private static Mesh Crane()
    {
        var mesh = new Mesh();
        mesh.Box(new(0.05f, 0.05f, 0), new(0.22f, 0, 0), new(0, 0.22f, 0), new(0, 0, 0.07f), Paint.Concrete);
        Crane(mesh, new(0.10f, 0.10f, 0), Paint.Lacquer(0xFFB81E));
        return mesh;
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

    /// <summary>Adds a lattice of four bars with diagonal struts.</summary>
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
