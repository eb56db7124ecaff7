/*
 * Offers a one-tile door in a white frame, in three pairs of door and berry colours, with snow on
 * and around it. Door builds upwards from two stone steps and keeps the closed leaf as a box,
 * whose Left face then gives the places for panels, knob, lock and wreath. The open second leaf is
 * a slanted box behind the frame.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class StuckDoor : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("stuckDoor", 1,
        () => Door(0x2F7FD8, 0xE8283C),
        () => Door(0xD8402F, 0xFFC21E),
        () => Door(0x2F9A6C, 0xFF8AC0));

    /// <summary>A door that is stuck in its frame, on 1×1 tile. Behind it is a second one that is open.</summary>
    private static Mesh Door(uint colour, uint berries)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        var paint = Paint.Lacquer(colour);
        var deep = Paint.Lacquer(colour) with { Colour = Colour.Linear(colour) * 0.72f };
        plot.Box(0.14f, 0.34f, 0.72f, 0.44f, 0.05f, Paint.Stone(0xD4D0CC), 0);
        plot.Box(0.20f, 0.40f, 0.60f, 0.28f, 0.05f, Paint.Stone(0xD4D0CC), 0.05f);
        // The floor is the top of the two steps, each 0.05 high. Frame, leaf and the second door
        // all start from it.
        const float floor = 0.10f, height = 0.82f;
        var leaf = plot.Box(0.29f, 0.44f, 0.42f, 0.05f, height, paint, floor);
        // The posts are 0.02 taller than the leaf and so reach into the lintel, which starts at
        // floor + height.
        foreach (var u in new[] { 0.20f, 0.71f }) plot.Box(u, 0.41f, 0.09f, 0.12f, height + 0.02f, Paint.White, floor);
        plot.Box(0.17f, 0.39f, 0.66f, 0.16f, 0.07f, Paint.White, floor + height);
        plot.Box(0.14f, 0.37f, 0.72f, 0.20f, 0.035f, Paint.White, floor + height + 0.07f);
        foreach (var (x, y, high) in new[] { (0.05f, 0.07f, 0.26f), (0.23f, 0.07f, 0.26f), (0.05f, 0.42f, 0.33f), (0.23f, 0.42f, 0.33f) })
            leaf.Left.Panel(x, y, 0.14f, high, 0.012f, deep);
        var knob = leaf.Left.Place(0.365f, 0.38f, 0.03f);
        leaf.Left.Panel(0.335f, 0.24f, 0.06f, 0.18f, 0.014f, Paint.Gold);
        mesh.Ellipsoid(knob + new Vector3(0, 0.015f, 0), new(0.034f), Paint.Gold, 12);
        leaf.Left.Panel(0.353f, 0.27f, 0.024f, 0.045f, 0.020f, Paint.Lamp(0xFFE070));
        mesh.Glow(leaf.Left.Place(0.365f, 0.29f, 0.03f));

        // The wreath hangs at 0.21, half the leaf's width of 0.42. Place turns positions on the
        // face into points for the mesh, so these parts follow the leaf if it moves.
        var wreath = leaf.Left.Place(0.21f, 0.60f, 0.035f);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            var place = wreath + new Vector3(cos * 0.105f, 0, sin * 0.105f);
            mesh.Crown(place, new(0.040f), 0x3F9F46, i);
            // Every second tuft gets a berry, six in all, moved forward by 0.045 so that the
            // leaves don't hide it.
            if (i % 2 == 0) mesh.Ellipsoid(place + new Vector3(-0.01f, 0.045f, 0.01f), new(0.021f), Paint.Lacquer(berries), 8);
        }
        foreach (var side in new[] { -1, 1 })
            mesh.Beam(wreath + new Vector3(0, 0.05f, -0.10f), wreath + new Vector3(side * 0.055f, 0.05f, -0.20f), 0.034f,
                Paint.Lacquer(berries));

        // The first edge runs 0.33 backwards and 0.10 sideways, so this leaf stands open at about
        // 17° from straight back. The knob below sits about four fifths of the way along it.
        mesh.Box(new(0.76f, 0.41f, floor), new(0.10f, -0.33f, 0), new(0.035f, 0.012f, 0), new(0, 0, height), paint);
        mesh.Ellipsoid(new(0.885f, 0.14f, floor + 0.38f), new(0.032f), Paint.Gold, 10);
        var snow = Paint.Plaster(0xFFFFFF) with { Glow = 0.25f };
        foreach (var (u, v, z, size) in new[] { (0.26f, 0.66f, 0.10f, 0.10f), (0.40f, 0.69f, 0.09f, 0.07f), (0.74f, 0.64f, 0.10f, 0.09f),
            (0.24f, 0.80f, 0.01f, 0.12f),
            (0.80f, 0.82f, 0.01f, 0.10f), (0.62f, 0.80f, 0.02f, 0.08f), (0.28f, 0.47f, 1.02f, 0.13f), (0.50f, 0.47f, 1.02f, 0.16f),
                (0.73f, 0.47f, 1.02f, 0.12f) })
            mesh.Ellipsoid(new(u, v, z), new(size, size * (z > 1 ? 0.62f : 0.75f), size * 0.36f), snow, 12);
        return mesh.AboveGround();
    }
}
