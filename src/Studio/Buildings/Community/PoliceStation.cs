/*
 * Builds a police station of size 2 from two hipped blocks, a hall and a lower cell, with a porch,
 * a lamp and a bicycle around them. Station creates the plot first, because its boxes and the
 * loose details all go into the one mesh that the plot owns. Quoins decorates both blocks through
 * their walls, while Bicycle returns a separate mesh that Station places and turns.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class PoliceStation : ICatalogue
{
    /// <summary>
    /// Ten points of a five-pointed star, 36 degrees apart, with radius 1 at even and 0.48 at odd
    /// indexes. Sine comes first, so point 0 is (0, 1) and the star stands on two tips. The array
    /// is public and shared: readonly protects the reference only, and a changed element would show
    /// wherever the star is used.
    /// </summary>
    public static readonly Vector2[] Star =
    [
        .. Enumerable.Range(0, 10).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
            return new Vector2(sin, cos) * (i % 2 == 0 ? 1 : 0.48f);
        }),
    ];

    public IEnumerable<IStudioWork> Works => GridObject.Building("policeStation", 2, Station);

    /// <summary>A police station on 2×2 tiles. The key to the cell hangs outside, above slippers for guests.</summary>
    private static Mesh Station()
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var mesh = plot.Mesh;
        var wall = Paint.Plaster(0x8CCBF4);
        var slate = Paint.RoofTiles(0x5B6C92);
        var blue = Paint.Planks(0x2F62B8);
        var hall = plot.Box(0.20f, 0.22f, 1.02f, 1.06f, 0.96f, wall);
        var cell = plot.Box(1.20f, 0.36f, 0.60f, 0.86f, 0.52f, wall);
        foreach (var part in new[] { hall, cell })
        {
            part.Band(0, 0.08f, Paint.Stone(0xC9C4BE), 0.02f);
            Quoins(part);
        }
        hall.Band(0.47f, 0.045f, Paint.White, 0.025f);
        hall.Hip(0.40f, slate, 0.10f);
        cell.Hip(0.24f, slate, 0.08f);

        var porch = plot.Box(0.46f, 1.26f, 0.50f, 0.10f, 0.52f, Paint.White);
        porch.Left.Door(0.14f, blue, 0.22f, 0.36f);
        mesh.Flat(new(0.40f, 1.38f, 0.545f), new(1.02f, 1.38f, 0.545f), new(0.71f, 1.38f, 0.80f), Paint.White);
        // Two slabs fall from a common ridge at 0.80. They drop 0.30 over 0.37, nearly the slope
        // of the triangle below, and so overhang it by 0.06 on each side.
        foreach (var side in new[] { -1, 1 })
            mesh.Box(new(0.71f, 1.20f, 0.80f), new(side * 0.37f, 0, -0.30f), new(0, 0.23f, 0), new(0, 0, 0.045f), Paint.Plaster(0x5B6C92));
        mesh.Plate(new(0.71f, 1.42f, 0.655f), new(0.115f, 0, 0), new(0, 0, 0.115f), new(0, 0.04f, 0), Star, Paint.Gold);
        foreach (var x in new[] { 0.05f, 0.80f }) hall.Left.Window(x, 0.17f, 0.15f, 0.22f);
        foreach (var x in new[] { 0.14f, 0.70f }) hall.Left.Window(x, 0.60f, 0.18f, 0.22f, shutters: blue);
        hall.Right.Windows(2, 0.60f, 0.18f, 0.22f);

        cell.Left.Window(0.12f, 0.17f, 0.25f, 0.20f, cross: false, flowers: true);
        for (var i = 0; i < 4; i++) cell.Left.Panel(0.135f + i * 0.064f, 0.17f, 0.020f, 0.20f, 0.022f, Paint.Dark, 0.012f);
        cell.Right.Window(0.52f, 0.17f, 0.20f, 0.21f, shutters: blue);
        // The parts of the key are all measured from this point, 0.03 in front of the wall. The
        // shaft starts 0.045 lower, exactly at the bottom of the ring.
        var hook = cell.Right.Place(0.22f, 0.34f, 0.03f);
        mesh.Ring(hook, new(0, 0.045f, 0), new(0, 0, 0.045f), 0.014f, Paint.Gold, 16, 6);
        mesh.Beam(hook - new Vector3(0, 0, 0.045f), hook - new Vector3(0, 0, 0.19f), 0.024f, Paint.Gold);
        foreach (var z in new[] { 0.14f, 0.18f }) mesh.Beam(hook - new Vector3(0, 0, z), hook - new Vector3(0, 0.045f, z), 0.020f,
            Paint.Gold);
        foreach (var v in new[] { 0.94f, 1.04f })
        {
            mesh.Ellipsoid(new(1.89f, v, 0.045f), new(0.065f, 0.034f, 0.022f), Paint.Plaster(0xFF8AB4), 10);
            mesh.Ellipsoid(new(1.865f, v, 0.060f), new(0.036f, 0.036f, 0.030f), Paint.Plaster(0xE9508C), 10);
        }

        mesh.Lathe(new(0.28f, 1.68f, 0), [new(0.055f, 0), new(0.050f, 0.08f), new(0.020f, 0.10f), new(0.020f, 0.78f), new(0.05f, 0.80f)],
            Paint.White, 14);
        mesh.Ellipsoid(new(0.28f, 1.68f, 0.89f), new(0.105f), Paint.Lamp(0x3A8CF8), 18);
        mesh.Lathe(new(0.28f, 1.68f, 0.975f), [new(0.06f, 0), new(0.03f, 0.03f), new(0, 0.06f)], Paint.White, 14);
        mesh.Glow(new(0.28f, 1.68f, 0.89f), 0x6AB0FF);
        mesh.Put(Bicycle(), new(1.36f, 1.56f, Plot.Slab), heading: -8);
        mesh.Bush(0.14f, 1.36f, 0.09f, flowers: true);
        mesh.Bush(1.84f, 1.84f, 0.10f, seed: 2);
        mesh.Bush(1.10f, 1.40f, 0.08f, seed: 3, flowers: true);
        // The flag stands on the middle of the hall's roof: 0.20 + 1.02 / 2 = 0.71, 0.22 + 1.06 /
        // 2 = 0.75, and 0.96 + 0.40 = 1.36 for wall and roof. These sums are written out by hand,
        // so a new size for the hall must be carried over.
        mesh.Flag(new(0.71f, 0.75f, 1.36f), 0.36f, 0x2F86E0);
        return mesh;
    }

    /// <summary>Adds white corner stones, alternately long and short.</summary>
    private static void Quoins(Solid house)
    {
        const float high = 0.088f;
        var stone = Paint.White;
        // The limit stops the rows before a stone would pass the eaves. A height of 0.52 gives
        // five rows, and the last stone ends at 0.09 + 4 * 0.088 + 0.076 = 0.518.
        for (var row = 0; row * high + 0.10f < house.Size.Z - high * 0.6f; row++)
        {
            var (a, b) = row % 2 == 0 ? (0.10f, 0.055f) : (0.055f, 0.10f);
            // In even rows the near stone is 0.055 long and the far one 0.10; odd rows swap them.
            // Both reach 0.014 beyond the end of the wall, which closes the corner between two
            // faces.
            foreach (var (wall, near, far) in new[] { (house.Left, b, a), (house.Right, b, a) })
            {
                wall.Panel(-0.014f, 0.09f + row * high, near, high - 0.012f, 0.018f, stone);
                wall.Panel(wall.Width - far + 0.014f, 0.09f + row * high, far, high - 0.012f, 0.018f, stone);
            }
        }
    }

    /// <summary>Builds a bicycle that stands along u, 0.42 long.</summary>
    private static Mesh Bicycle()
    {
        var (mesh, frame) = (new Mesh(), Paint.Lacquer(0xE8402F));
        // The frame's joints are named once and shared by the tubes, so moving one keeps the frame
        // connected. The origin lies on the ground midway between the hubs.
        Vector3 back = new(-0.145f, 0, 0.10f), front = new(0.145f, 0, 0.10f), pedal = new(-0.02f, 0, 0.095f), seat = new(-0.07f, 0, 0.24f),
            head = new(0.10f, 0, 0.24f);
        foreach (var hub in new[] { back, front })
        {
            mesh.Ring(hub, new(0.092f, 0, 0), new(0, 0, 0.092f), 0.013f, Paint.Dark, 24, 6);
            mesh.Ellipsoid(hub, new(0.022f), Paint.Steel, 8);
        }
        foreach (var (a, b) in new[] { (back, pedal), (back, seat), (pedal, seat), (pedal, head), (seat, head),
            (front, head + new Vector3(-0.01f, 0, 0.07f)) }) mesh.Beam(a, b, 0.022f, frame);
        mesh.Ellipsoid(seat + new Vector3(-0.01f, 0, 0.03f), new(0.05f, 0.026f, 0.016f), Paint.Dark, 8);
        mesh.Beam(head + new Vector3(-0.01f, -0.065f, 0.07f), head + new Vector3(-0.01f, 0.065f, 0.07f), 0.020f, Paint.Dark);
        mesh.Box(head + new Vector3(0.02f, -0.05f, -0.01f), new(0.08f, 0, 0), new(0, 0.10f, 0), new(0, 0, 0.07f), Paint.Wood);
        return mesh;
    }
}
