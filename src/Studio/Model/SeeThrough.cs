using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Glass domes and tanks. Materials can't be transparent, so only the far side of the glass is built, and reflections on the near side. Add
/// the contents separately.
/// </summary>
public static class SeeThrough
{
    private static readonly Material Gleam = new(new Vector3(1.1f)) { Glow = 0.85f };

    /// <summary>Adds a glass dome: the part of a sphere above the ground.</summary>
    public static void GlassDome(this Mesh mesh, Vector3 middle, float radius, Material inside)
    {
        Vector3 At(float away, float around, float reach)
        {
            var (sin, cos) = MathF.SinCos(around);
            var (far, near) = MathF.SinCos(away);
            return (Iso.ToCamera * near + (Iso.ScreenRight * cos + Iso.ScreenUp * sin) * far) * reach;
        }
        var shell = new Mesh();
        shell.Sheet((around, t) => At(MathF.PI * (0.5f + t * 0.5f), around * MathF.Tau, radius), inside, 72, 24);
        mesh.Merge(shell.AboveGround(), middle);
        var gleams = new Mesh();
        foreach (var (from, to, reach, width) in new[] { (2.05f, 2.95f, 0.98f, 0.14f), (1.72f, 1.92f, 0.98f, 0.10f),
            (0.30f, 0.72f, 1.16f, 0.06f) })
            gleams.Sheet((t, across) => At(reach + (across - 0.5f) * width * MathF.Sqrt(MathF.Sin(0.02f + t * 3.1f)),
                from + (to - from) * t, radius), Gleam, 20, 2);
        mesh.Merge(gleams, middle);
    }

    /// <summary>Adds an upright glass tank.</summary>
    public static void GlassTank(this Mesh mesh, Vector3 foot, float radius, float height, Material inside)
    {
        mesh.Sheet((t, up) =>
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (0.75f + t));
            return foot + new Vector3(cos * radius, sin * radius, up * height);
        }, inside, 48, 2);
        // Reflections with rounded ends, like strokes of a brush.
        foreach (var (degrees, width, low, high) in new[] { (97f, 0.17f, 0.30f, 0.76f), (97f, 0.17f, 0.81f, 0.90f),
            (-7f, 0.07f, 0.12f, 0.44f) })
            mesh.Sheet((across, t) =>
            {
                var end = MathF.Min(t, 1 - t) * (high - low) * height / width;
                var round = MathF.Sqrt(1 - MathF.Pow(MathF.Max(0, 1 - end * 2), 2));
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees) + (across - 0.5f) * width * round / radius);
                return foot + new Vector3(cos * radius, sin * radius, (low + (high - low) * t) * height);
            }, Gleam, 4, 40);
    }
}
