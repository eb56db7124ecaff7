/*
 * Builds a one-tile tree hung with paper lanterns, in two sets of colours, with a reading owl and
 * a ring of paper boats around it. Branch grows the tree by calling itself and collects places for
 * lanterns in the list hooks, so it has to run before Tree hangs them. A separate low limb carries
 * a lantern at a fixed place for the owl. The papers need at least three colours, as lanterns and
 * boats pick them by remainder of three.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class LanternTree : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("lanternTree", 1,
        () => Tree([0xFFB02E, 0xFF6AAE, 0x2FC4BC]),
        () => Tree([0xFF6A4A, 0xFFE26A, 0x9A7AF4]));

    /// <summary>A tree with lanterns on 1×1 tile, and an owl that reads beside the lowest one.</summary>
    private static Mesh Tree(uint[] papers)
    {
        var mesh = new Mesh();
        var hooks = new List<Vector3>();
        var foot = new Vector3(0.48f, 0.48f, 0);
        Branch(mesh, hooks, foot, new(0.02f, -0.02f, 0.54f), 0.080f, 0, 0);
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + 0.3f);
            mesh.Tube(Shaping.Bow(foot + new Vector3(cos * 0.03f, sin * 0.03f, 0.13f), foot + new Vector3(cos * 0.07f, sin * 0.07f, 0.05f),
                foot + new Vector3(cos * 0.11f, sin * 0.11f, 0.02f), foot + new Vector3(cos * 0.17f, sin * 0.17f, -0.02f)),
                    t => 0.040f - 0.022f * t, Paint.Trunk, 8);
        }
        for (var i = 0; i < 30; i++)
        {
            // The 5, 10 and 20 branches of the three depths leave 5 + 10 + 2 * 20 = 75 hooks. The
            // index moves on by 2.5 on average, from 0 to 72, which spreads the 30 lanterns over
            // the whole crown.
            var hook = hooks[i * hooks.Count / 30];
            var (drop, size) = (0.05f + 0.08f * Noise.Hash(i, 4), 0.054f + 0.016f * Noise.Hash(i, 5));
            Lantern(mesh, hook, drop, size, papers[i % 3]);
        }
        var lowest = new Vector3(0.72f, 0.72f, 0.50f);
        mesh.Tube(Shaping.Bow(foot + new Vector3(0, 0, 0.36f), new(0.55f, 0.55f, 0.44f), new(0.66f, 0.66f, 0.46f), lowest),
            t => 0.032f - 0.014f * t, Paint.Trunk, 10);
        Lantern(mesh, lowest, 0.07f, 0.066f, papers[0]);
        mesh.Glow(lowest - new Vector3(0, 0, 0.13f));
        mesh.Put(Birds.Owl(book: 0xE8402F), new(0.62f, 0.80f, 0), heading: 45, scale: 0.95f);
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11 + 0.1f);
            // Leaves out boats 1 and 2, at about 38 and 71 degrees, where the owl sits.
            if (sin > 0.55f && cos > 0) continue;
            // The heading is the boat's angle on the ring plus about 90 degrees, so the boats
            // follow each other around the tree.
            mesh.Put(PaperBoat(i % 3 == 0 ? 0xFFFFFF : papers[i % 3]), new(0.48f + cos * 0.40f, 0.48f + sin * 0.40f, 0),
                heading: i * 360f / 11 + 96);
        }
        return mesh.AboveGround();
    }

    /// <summary>
    /// Draws one limb and then its forks, down to depth 3. A limb of depth 1 or more leaves a hook
    /// at 62% of its way, and one of depth 3 also leaves a hook at its end and stops the recursion.
    /// </summary>
    private static void Branch(Mesh mesh, List<Vector3> hooks, Vector3 from, Vector3 way, float thick, int depth, int seed)
    {
        var to = from + way;
        var bend = new Vector3(way.Y, -way.X, 0.02f) * 0.35f;
        mesh.Tube(Shaping.Bow(from, from + way * 0.3f + bend, to - way * 0.3f - bend * 0.3f, to), t => thick * (1 - 0.34f * t),
            Paint.Trunk, 8, 8);
        // The knob has the radius of the limb's end, 0.66 of its start. The forks start at 0.62,
        // so the knob covers the joint.
        mesh.Ellipsoid(to, new(thick * 0.66f), Paint.Trunk, 8);
        if (depth > 0) hooks.Add(from + way * 0.62f);
        if (depth == 3)
        {
            hooks.Add(to);
            return;
        }
        var forks = depth == 0 ? 5 : 2;
        for (var i = 0; i < forks; i++)
        {
            // The trunk forks evenly all round. Later limbs fork 0.675 radians, about 39 degrees,
            // to either side of their own heading.
            var heading = depth == 0 ? i * MathF.Tau / forks + 0.5f : MathF.Atan2(way.Y, way.X) + (i - 0.5f) * 1.35f;
            var (sin, cos) = MathF.SinCos(heading);
            var length = 0.31f - 0.06f * depth;
            var rise = depth == 0 ? 0.60f + 0.5f * (i % 2) : 0.55f + 0.5f * Noise.Hash(i, depth, seed);
            // Normalising makes the length independent of the rise. The new seed differs among the
            // limbs of one depth, so their forks rise differently.
            Branch(mesh, hooks, to, Vector3.Normalize(new(cos, sin, rise)) * length, thick * 0.62f, depth + 1, seed * 3 + i + 1);
        }
    }

    private static void Lantern(Mesh mesh, Vector3 hook, float drop, float size, uint paper)
    {
        var ribbed = Paint.Lamp(paper) with { Glow = 0.62f, Pattern = (uv, c) => c * (0.86f + 0.20f * MathF.Abs(MathF.Sin(uv.Y * 12))) };
        // The cord is exactly "drop" long and ends at middle + size, where the upper cap ends too:
        // 0.80 + 0.20 of the size.
        var middle = hook - new Vector3(0, 0, drop + size);
        mesh.Beam(hook, middle + new Vector3(0, 0, size), 0.010f, Paint.Dark);
        mesh.Ellipsoid(middle, new(size, size, size * 0.92f), ribbed, 12);
        foreach (var z in new[] { -0.98f, 0.80f }) mesh.Lathe(middle + new Vector3(0, 0, size * z),
            [new(size * 0.42f, 0), new(size * 0.42f, size * 0.2f), new(0, size * 0.2f)], Paint.Gold, 10);
    }

    /// <summary>Builds a folded paper boat, 0.13 long, whose bow points along u.</summary>
    public static Mesh PaperBoat(uint colour)
    {
        var (mesh, paper) = (new Mesh(), Paint.Lamp(colour) with { Glow = 0.4f });
        Vector3 bow = new(0.085f, 0, 0.062f), stern = new(-0.085f, 0, 0.062f), top = new(0, 0, 0.11f);
        foreach (var side in new[] { -1, 1 })
        {
            Vector3 front = new(0.045f, side * 0.024f, 0), back = new(-0.045f, side * 0.024f, 0), rim = new(0, side * 0.044f, 0.050f);
            mesh.Flat(front, back, rim, paper);
            mesh.Flat(front, rim, bow, paper);
            mesh.Flat(back, rim, stern, paper);
            // The two sails share their lower edge and are 0.008 apart at the top, so they don't
            // lie in the same plane.
            mesh.Flat(new(0.048f, 0, 0.03f), new(-0.048f, 0, 0.03f), top + new Vector3(0, side * 0.004f, 0), paper);
        }
        return mesh;
    }
}
