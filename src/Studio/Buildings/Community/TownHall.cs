/*
 * Builds the mesh of a town hall and offers it to the studio's catalogue, with the colours fixed
 * in the Scheme that Works passes to Hall. Hall adds the wings, the main block, the porch with its
 * balcony and the forecourt to one plot, and calls Tower and FlowerBed for the parts that have
 * their own layout. Wings, columns and door are arranged evenly about u = 1.48, so moving one of
 * them means moving its counterpart.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class TownHall : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("townHall", 3, () => Hall(new(0xFFF0D0, 0x7A5CC8, 0x7A4424)));

    /// <summary>
    /// The outline runs once around the chair, from -1 to 1 on both axes, and is mirrored left to
    /// right. Hall scales it with half widths and half heights.
    /// </summary>
    private static readonly Vector2[] Armchair =
    [
        new(-0.42f, -1), new(0.42f, -1), new(0.42f, -0.86f), new(1, -0.86f), new(1, -0.02f), new(0.92f, 0.12f), new(0.74f, 0.14f),
            new(0.62f, 0.04f),
        new(0.62f, 0.62f), new(0.50f, 0.86f), new(0.24f, 1), new(-0.24f, 1), new(-0.50f, 0.86f), new(-0.62f, 0.62f), new(-0.62f, 0.04f),
        new(-0.74f, 0.14f), new(-0.92f, 0.12f), new(-1, -0.02f), new(-1, -0.86f), new(-0.42f, -0.86f),
    ];

    /// <summary>The town hall on 3×3 tiles, with a door in the shape of an armchair.</summary>
    private static Mesh Hall(Scheme scheme)
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var mesh = plot.Mesh;
        var wall = Paint.Plaster(scheme.Wall);
        var trim = Paint.White;
        var tiles = Paint.RoofTiles(scheme.Roof);
        // Each wing runs 0.10 into the main block, which spans 0.80 to 2.16, so the joint stays
        // hidden.
        foreach (var (u, size) in new[] { (0.18f, 0.72f), (2.06f, 0.72f) })
        {
            var wing = plot.Box(u, 0.46f, size, 1.10f, 0.78f, Paint.Brick(0xE07A54));
            wing.Band(0, 0.09f, Paint.Stone(0xE6DCC8), 0.02f);
            wing.Band(0.72f, 0.07f, trim, 0.03f);
            wing.Hip(0.34f, tiles, 0.07f, trim);
            wing.Left.Arched(0.10f, 0.20f, 0.20f, 0.38f);
            wing.Left.Arched(0.42f, 0.20f, 0.20f, 0.38f);
            foreach (var x in new[] { 0.10f, 0.45f, 0.80f }) wing.Right.Arched(x, 0.20f, 0.20f, 0.38f);
        }
        // This is a height from zero, while the steps below count from Plot.Slab. If the steps or
        // the slab change, it has to follow.
        const float floor = 0.24f;
        var hall = plot.Box(0.80f, 0.34f, 1.36f, 1.34f, 1.36f, wall);
        hall.Band(0, 0.12f, Paint.Stone(0xE6DCC8), 0.02f);
        hall.Band(0.80f, 0.05f, trim, 0.03f);
        hall.Band(1.28f, 0.08f, trim, 0.05f);
        hall.Hip(0.62f, tiles, 0.10f, trim);
        foreach (var x in new[] { 0.10f, 0.43f, 0.75f, 1.08f }) hall.Left.Arched(x, 0.92f, 0.18f, 0.32f);
        foreach (var x in new[] { 0.12f, 0.46f, 0.80f, 1.08f }) hall.Right.Window(x, 0.94f, 0.18f, 0.26f);
        Tower(plot, new(1.27f, 0.72f, 1.50f), scheme);

        // All four steps start at the same back edge and each is 0.12 shorter than the one
        // beneath, which leaves the treads in front.
        for (var step = 0; step < 4; step++) plot.Box(0.86f, 1.62f, 1.24f, 0.94f - step * 0.12f, 0.055f, trim, Plot.Slab + step * 0.055f);
        var porch = plot.Box(0.92f, 1.66f, 1.12f, 0.36f, 0.62f, wall, floor);
        porch.Right.Arched(0.09f, 0.14f, 0.18f, 0.36f);
        var door = porch.Left.Place(0.56f, 0.29f, 0.005f);
        mesh.Plate(door, new(0.255f, 0, 0), new(0, 0, 0.285f), new(0, 0.03f, 0), Armchair, Paint.Gold);
        // The wooden chair is smaller than the golden one but 0.015 thicker, so it stands out and
        // leaves a golden frame around it.
        mesh.Plate(door - new Vector3(0, 0, 0.010f), new(0.218f, 0, 0), new(0, 0, 0.255f), new(0, 0.045f, 0), Armchair,
            Paint.Planks(scheme.Accent));
        mesh.Ellipsoid(door + new Vector3(0.05f, 0.05f, -0.02f), new(0.022f), Paint.Gold, 8);
        foreach (var u in new[] { 0.94f, 1.14f, 1.82f, 2.02f })
            mesh.Lathe(new(u, 2.08f, floor), [new(0.062f, 0), new(0.062f, 0.04f), new(0.046f, 0.06f), new(0.040f, 0.54f),
                new(0.062f, 0.58f), new(0.062f, 0.62f)], trim, 18);
        plot.Box(0.84f, 1.66f, 1.28f, 0.50f, 0.08f, trim, floor + 0.62f);
        var balcony = plot.Box(0.84f, 1.66f, 1.28f, 0.50f, 0.01f, Paint.Tiles(0xE9D9BE, 0.12f), floor + 0.70f);
        foreach (var face in balcony.Walls)
        {
            // A width of 1.28 gives 11 gaps and so 12 posts, with one at each end. A face narrower
            // than 0.11 would give 0 gaps and a division by zero.
            var posts = (int)(face.Width / 0.11f);
            for (var i = 0; i <= posts; i++) face.Panel((face.Width - 0.035f) * i / posts, 0, 0.035f, 0.12f, 0.035f, trim, -0.045f);
            face.Panel(0, 0.12f, face.Width, 0.03f, 0.05f, trim, -0.05f);
        }
        foreach (var (u, colour) in new[] { (0.94f, 0xF5A92Eu), (1.48f, scheme.Roof), (2.02f, 0x2499B0u) }) mesh.Flag(new(u, 2.10f,
            floor + 0.80f), 0.44f, colour);
        foreach (var u in new[] { 0.20f, 2.20f }) FlowerBed(plot, u, 1.98f);
        mesh.Lamp(0.80f, 2.74f);
        mesh.Lamp(2.14f, 2.74f);
        mesh.LivePerson(new(1.50f, 2.78f, Plot.Slab), "formClerk-look-sw");
        return mesh;
    }

    private static void Tower(Plot plot, Vector3 corner, Scheme scheme)
    {
        const float wide = 0.40f;
        var (mesh, trim) = (plot.Mesh, Paint.White);
        var shaft = plot.Box(corner.X, corner.Y, wide, wide, 0.92f, Paint.Plaster(scheme.Wall), corner.Z);
        foreach (var face in shaft.Walls) face.Clock(wide / 2, 0.72f, 0.145f, Paint.Gold, hour: 11);
        shaft.Band(0.90f, 0.05f, trim, 0.05f);
        var top = shaft.Top + 0.04f;
        foreach (var u in new[] { 0, wide - 0.06f })
            foreach (var v in new[] { 0, wide - 0.06f }) plot.Box(corner.X + u, corner.Y + v, 0.06f, 0.06f, 0.28f, trim, top);
        mesh.Lathe(new(corner.X + wide / 2, corner.Y + wide / 2, top + 0.04f),
            [new(0.115f, 0), new(0.085f, 0.05f), new(0.07f, 0.14f), new(0.03f, 0.19f), new(0, 0.20f)],
            Paint.Gold, 20);
        // The box is as high as the four posts, 0.28, so the roof begins on their tops. The ball
        // on the next line depends on it too: 0.28 + 0.52 is the tip at 0.80, and its centre lies
        // 0.04 above.
        new Solid(mesh, new(corner.X, corner.Y, top), new(wide, wide, 0.28f)).Hip(0.52f, Paint.RoofTiles(scheme.Roof), 0.06f, trim);
        mesh.Ellipsoid(new(corner.X + wide / 2, corner.Y + wide / 2, top + 0.84f), new(0.045f), Paint.Gold, 10);
    }

    private static void FlowerBed(Plot plot, float u, float v)
    {
        plot.Box(u, v, 0.58f, 0.58f, 0.06f, Paint.Stone(0xE6DCC8));
        plot.Box(u + 0.05f, v + 0.05f, 0.48f, 0.48f, 0.02f, Paint.Soil, Plot.Slab + 0.055f);
        for (var i = 0; i < 36; i++)
        {
            var (x, y) = (i % 6, i / 6);
            // Counts how far a plant is from the nearest edge, from 0 to 2. Plant 14 is at x = 2,
            // y = 2 and gets 2, so it stands 0.04 above the border; the bed swells to its middle
            // and changes blossom ring by ring.
            var ring = Math.Min(Math.Min(x, 5 - x), Math.Min(y, 5 - y));
            var place = new Vector3(u + 0.09f + x * 0.08f, v + 0.09f + y * 0.08f, 0.125f + ring * 0.02f);
            plot.Mesh.Ellipsoid(place - new Vector3(0, 0, 0.025f), new(0.042f), Paint.Hedge, 6);
            plot.Mesh.Ellipsoid(place, new(0.034f, 0.034f, 0.026f), Plants.Blossom(ring switch { 0 => 5, 1 => 2, _ => 1 }), 6);
        }
    }
}
