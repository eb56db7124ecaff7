/*
 * Builds ship's fittings from the tubes, rings, beams and turned profiles of Shaping and Mesh.
 * Most are added to the caller's mesh at given points, while Anchor returns a mesh around its own
 * origin, to be placed afterwards. A rope hangs in a parabola, and sag is its drop below the
 * straight line at the middle.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Parts of ships: ropes, chains, rope ladders, barrels and anchors.</summary>
public static class Ropes
{
    public static readonly Material Hemp = Paint.Plaster(0xEAD2A0);

    /// <summary>Adds a rope that hangs between two points.</summary>
    public static void Rope(this Mesh mesh, Vector3 from, Vector3 to, float sag = 0.04f, float thickness = 0.012f,
        Material? material = null) =>
        mesh.Tube(t => Vector3.Lerp(from, to, t) - new Vector3(0, 0, sag * 4 * t * (1 - t)), thickness, material ?? Hemp, 12, 6);

    /// <summary>Adds a taut chain, whose links alternately stand on edge and lie flat.</summary>
    public static void Chain(this Mesh mesh, Vector3 from, Vector3 to, Material iron, float link = 0.085f)
    {
        var along = Vector3.Normalize(to - from);
        // Needs a chain that isn't vertical, because the cross product with UnitZ has no direction
        // there.
        var side = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitZ));
        // Links are fitted to whole numbers: a length of 1.0 gives 12. Less than half a link gives
        // none.
        var count = (int)MathF.Round((to - from).Length() / link);
        // Each link is about 1.32 spacings long, so neighbours reach into each other.
        for (var i = 0; i < count; i++)
            mesh.Ring(Vector3.Lerp(from, to, (i + 0.5f) / count), along * link * 0.66f,
                (i % 2 == 0 ? side : Vector3.Cross(along, side)) * link * 0.38f, link * 0.15f, iron, 14, 6);
    }

    /// <summary>Adds a ladder of two ropes with wooden rungs.</summary>
    public static void RopeLadder(this Mesh mesh, Vector3 foot, Vector3 top, Vector3 across, int rungs)
    {
        foreach (var side in new[] { Vector3.Zero, across }) mesh.Beam(foot + side, top + side, 0.020f, Hemp);
        for (var i = 0; i < rungs; i++)
        {
            var place = Vector3.Lerp(foot, top, (i + 0.5f) / rungs);
            // Across is the full distance between the ropes, not a direction; rungs stick out by
            // 12% of it on both sides.
            mesh.Beam(place - across * 0.12f, place + across * 1.12f, 0.026f, Paint.Wood);
        }
    }

    /// <summary>Adds a barrel with two hoops, standing or lying along any axis.</summary>
    public static void Barrel(this Mesh mesh, Vector3 foot, Vector3 axis, float radius, float length, uint wood = 0xB8783E,
        Material? hoops = null, bool isOpen = false)
    {
        var staves = Paint.Planks(wood);
        mesh.Turn(foot, axis, [new(0, 0), new(radius * 0.80f, 0), new(radius * 0.94f, length * 0.2f), new(radius, length * 0.5f),
            new(radius * 0.94f, length * 0.8f), new(radius * 0.80f, length)], staves, 28);
        // Continues from the last point of the staves: over the rim, then down to a lid just below
        // it or, when open, to a dark floor halfway down.
        mesh.Turn(foot, axis, isOpen ? [new(radius * 0.80f, length), new(radius * 0.68f, length), new(radius * 0.68f, length * 0.55f),
            new(0, length * 0.55f)] : [new(radius * 0.80f, length), new(radius * 0.68f, length), new(radius * 0.68f, length * 0.95f),
            new(0, length * 0.95f)], isOpen ? Paint.Plaster(0x5A3A28) : staves, 28, sharp: true);
        // The outer radius must clear the bulging staves: the lower hoop has 0.955, where they
        // reach at most 0.948.
        foreach (var (at, wide) in new[] { (0.14f, 0.91f), (0.76f, 0.965f) })
            mesh.Turn(foot, axis, [new(radius * wide, length * at), new(radius * (wide + 0.045f), length * at),
                new(radius * (wide + 0.045f), length * (at + 0.10f)), new(radius * wide, length * (at + 0.10f))], hoops ?? Paint.Dark, 28,
                sharp: true);
    }

    /// <summary>An anchor that stands on its crown and faces v; about one unit high.</summary>
    public static Mesh Anchor(Material iron)
    {
        var mesh = new Mesh();
        mesh.Beam(new(0, 0, 0.06f), new(0, 0, 0.84f), 0.10f, iron);
        mesh.Beam(new(-0.26f, 0, 0.68f), new(0.26f, 0, 0.68f), 0.09f, iron);
        mesh.Ring(new(0, 0, 0.94f), new(0.10f, 0, 0), new(0, 0, 0.10f), 0.035f, iron, 16, 6);
        // The arc ends at x = ±0.38 and z = 0.33, where the flukes sit. Its steepest direction has
        // a z of 0.949, just under the 0.95 at which Tube changes its reference axis and creases.
        mesh.Tube(t => new(0.40f * MathF.Sin((t * 2 - 1) * 1.25f), 0, 0.46f - 0.40f * MathF.Cos((t * 2 - 1) * 1.25f)), 0.055f, iron, 16, 6);
        foreach (var side in new[] { -1, 1 })
            mesh.Plate(new(side * 0.38f, -0.03f, 0.36f), new(0.12f, 0, 0), new(0, 0, 0.14f), new(0, 0.06f, 0),
                [new(-1, -0.4f), new(1, -0.4f), new(side * 0.3f, 1)], iron);
        return mesh;
    }
}
