/*
 * Builds a wind-up gramophone half settled in sand, with a ribbed shell for a horn. InTheSand
 * stacks plinth, box and lid through a Plot, draws everything else straight into the mesh of that
 * Plot, and takes most heights from the box it gets back. Horn sweeps a widening ring along a path
 * that InTheSand prepares, so the path sets where the shell goes and Horn sets its shape.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class ShellGramophone : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("shellGramophone", 1, InTheSand);

    /// <summary>A gramophone with a shell as its horn, on 1×1 tile. A crab dances on the record.</summary>
    private static Mesh InTheSand()
    {
        var plot = new Plot(1, 1);
        var (mesh, wood) = (plot.Mesh, Paint.Planks(0xB4683A));
        mesh.Dune(0.48f, 0.50f, 0.46f, 0.05f, 4, 0xFFE6A8);
        plot.Box(0.18f, 0.20f, 0.60f, 0.60f, 0.06f, Paint.Planks(0x8A4A28), 0.02f);
        var box = plot.Box(0.22f, 0.24f, 0.52f, 0.52f, 0.36f, wood, 0.06f);
        plot.Box(0.18f, 0.20f, 0.60f, 0.60f, 0.045f, Paint.Planks(0x8A4A28), box.Top);
        foreach (var wall in box.Walls)
        {
            // The layers grow in depth, 0.012 for the gold, 0.016 for the wood and 0.019 for the
            // slats below, so each shows in front of the last. The wood is inset by 0.02 on all
            // sides, which leaves a gold frame.
            wall.Panel(0.05f, 0.07f, 0.42f, 0.22f, 0.012f, Paint.Gold);
            wall.Panel(0.07f, 0.09f, 0.38f, 0.18f, 0.016f, Paint.Planks(0xD89050));
        }
        for (var i = 0; i < 5; i++) box.Left.Panel(0.12f + i * 0.06f, 0.11f, 0.026f, 0.14f, 0.019f, Paint.Planks(0x7A4222));
        // The lid is 0.045 thick, so this is its upper surface, on which the record, the horn's
        // foot and one mound of sand rest.
        var top = box.Top + 0.045f;
        var disc = new Vector3(0.53f, 0.55f, top);
        mesh.Lathe(disc, [new(0.215f, 0), new(0.215f, 0.022f), new(0, 0.022f)], Paint.Lacquer(0x30304A), 40, sharp: true);
        foreach (var radius in new[] { 0.12f, 0.15f, 0.18f }) mesh.Ring(disc + new Vector3(0, 0, 0.022f), new(radius, 0, 0),
            new(0, radius, 0), 0.004f, Paint.Lacquer(0x5A5A7A), 40, 6);
        // The label ends 0.004 above the record's surface at 0.022, so the two don't coincide.
        mesh.Lathe(disc, [new(0.075f, 0.026f), new(0, 0.026f)], Paint.Lacquer(0xE8503C), 24);
        mesh.Put(Animals.Crab(), disc + new Vector3(0.01f, 0.02f, 0.03f), heading: 62, lean: 0, scale: 0.95f);

        Vector3 root = new(0.27f, 0.29f, top), mouth = new(0.42f, 0.42f, top + 0.62f);
        var way = Shaping.Bow(root, root + new Vector3(-0.14f, -0.14f, 0.42f), mouth - new Vector3(0.34f, 0.34f, -0.06f), mouth);
        mesh.Lathe(root, [new(0.06f, 0), new(0.045f, 0.05f)], Paint.Gold, 16);
        Horn(mesh, way);
        // The arm ends about 0.094 from the centre of the record, between the label's edge at
        // 0.075 and the first groove at 0.12.
        mesh.Tube(Shaping.Bow(root + new Vector3(0.02f, 0.02f, 0.05f), new(0.34f, 0.30f, top + 0.14f), new(0.42f, 0.40f, top + 0.14f),
            disc + new Vector3(-0.05f, -0.08f, 0.03f)), 0.018f, Paint.Gold, 12);

        Vector3 axle = box.Right.Place(0.34f, 0.22f, 0), handle = axle + new Vector3(0.10f, 0, 0);
        mesh.Beam(axle, handle, 0.030f, Paint.Gold);
        mesh.Beam(handle, handle + new Vector3(0, -0.05f, 0.12f), 0.030f, Paint.Gold);
        mesh.Beam(handle + new Vector3(0, -0.05f, 0.12f), handle + new Vector3(0.09f, -0.05f, 0.12f), 0.042f, Paint.Wood);
        foreach (var (u, v, z) in new[] { (0.24f, 0.80f, 0.08f), (0.78f, 0.78f, 0.08f), (0.75f, 0.24f, top), (0.80f, 0.30f, 0.08f) })
            mesh.Ellipsoid(new(u, v, z), new(0.085f, 0.065f, 0.035f), Paint.Plaster(0xFFE6A8) with { Glow = 0.2f }, 10);
        return mesh.AboveGround();
    }

    /// <summary>Adds the horn. Its ribs make the edge wavy.</summary>
    private static void Horn(Mesh mesh, Func<float, Vector3> way)
    {
        Vector3 At(float around, float t, float scale)
        {
            // The direction comes from two nearby points, so the path is also read at -0.01 and
            // 1.01 and must be defined slightly beyond both ends.
            var along = Vector3.Normalize(way(t + 0.01f) - way(t - 0.01f));
            var side = Vector3.Normalize(Vector3.Cross(along, new(0.7071f, -0.7071f, 0)));
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // The radius grows slowly, then quickly: 0.035 at the root, about 0.088 halfway and
            // 0.375 at the mouth.
            var flare = 0.035f + 0.30f * MathF.Pow(t, 3.2f) + 0.04f * t;
            // Eleven ribs fade in with t. At the mouth they vary the radius from about 0.34 to
            // 0.41. The 88 steps around give every rib eight, so a new rib count needs a matching
            // step count.
            var ribs = 1 + 0.09f * t * MathF.Cos(around * 11 * MathF.Tau);
            return way(t) + (side * cos + Vector3.Cross(along, side) * sin) * flare * ribs * scale;
        }
        var pink = Paint.Lacquer(0xFF9CB4) with
        {
            Pattern = (uv, c) =>
            Vector3.Lerp(c, Colour.Linear(0xFFE8D8), 0.5f + 0.5f * MathF.Sin(uv.Y * 46))
        };
        mesh.Sheet((x, t) => At(x, t, 1), pink, 88, 40);
        mesh.Sheet((x, t) => At(x, t, 0.94f), Paint.Lacquer(0xFF7E9E) with
        {
            Glow = 0.2f,
            Pattern = (uv, c) =>
            Vector3.Lerp(c * 0.8f, Colour.Linear(0xFFD8D0), MathF.Pow(uv.Y, 6))
        }, 88, 40);
        // The edge runs at 0.97, midway between the outer skin at 1 and the lining at 0.94, and
        // covers the gap between them.
        mesh.Tube(a => At(a, 1, 0.97f), 0.016f, Paint.Lacquer(0xFFF0E4), 100, 6);
    }
}
