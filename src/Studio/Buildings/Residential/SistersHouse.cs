/*
 * Supplies three variants of a pair of joined houses on two tiles, each defined by one colour
 * scheme per half. House calls Half twice on the same plot, and the sign passed as outer decides
 * which side is exposed and which set of details is drawn. It then lays a wall frame across both
 * fronts to carry the shared balcony, and finishes with the garden. The halves meet at u = 0.96,
 * and the dividing fence stands on that line too.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SistersHouse : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("sistersHouse", 2,
        () => House(new(0xFFA088, 0x3F74C8, 0xFFE08A), new(0xA8E4BC, 0xD8402F, 0x2499B0)),
        () => House(new(0xFFD468, 0x7A52B8, 0xE9508C), new(0xBFE3F7, 0xF08A2C, 0x2F6FB8)),
        () => House(new(0xD0C0F4, 0x2F9A78, 0xF5A92E), new(0xFFF0CC, 0x4C5C8C, 0xD8402F)));

    /// <summary>A semi-detached house on 2×2 tiles, whose halves look different. A line of chalk divides the balcony.</summary>
    private static Mesh House(Scheme left, Scheme right)
    {
        var plot = new Plot(2, 2, Paint.Lawn);
        const float middle = 0.96f, half = 0.76f;
        Half(plot, left, middle - half, middle, outer: -1);
        Half(plot, right, middle, middle + half, outer: 1);
        // This frame spans both fronts, so that the balcony can be measured across the joint. Its
        // depth, position and height repeat the values in Half and must follow them.
        var front = new Solid(plot.Mesh, new(middle - half, 0.24f, Plot.Slab), new(half * 2, 0.86f, 0.98f));
        front.Left.Balcony(0.38f, 0.50f, 0.76f, Paint.White, Paint.White, 0.24f);
        // The panels end at 0.742 and begin again at 0.778. The gap between them is centred on
        // 0.76, the joint between the houses, and forms the dividing line.
        foreach (var (x, scheme) in new[] { (0.40f, left), (half + 0.018f, right) })
            front.Left.Panel(x, 0.535f, 0.342f, 0.085f, 0.012f, Paint.Planks(scheme.Roof), 0.236f);
        // The second value picks the blossom. The pot at 0.84 stands past the joint at 0.76 yet
        // has the same blossom as the two on the left.
        foreach (var (x, blossom) in new[] { (0.46f, 0), (0.60f, 0), (0.84f, 0), (1.02f, 1) })
        {
            var pot = front.Left.Place(x, 0.64f, 0.19f);
            plot.Mesh.Lathe(pot, [new(0.03f, 0), new(0.045f, 0.06f), new(0, 0.05f)], Paint.Plaster(0xD8704A), 12);
            plot.Mesh.Ellipsoid(pot + new Vector3(0, 0, 0.085f), new(0.05f, 0.05f, 0.04f), Paint.Hedge, 7);
            // Subtracting 1.5 centres the four flowers on the pot, from -0.045 to 0.045.
            for (var i = 0; i < 4; i++) plot.Mesh.Ellipsoid(pot + new Vector3(0.03f * (i - 1.5f), 0.03f, 0.11f), new(0.022f),
                Plants.Blossom(blossom), 6);
        }
        // Both paths line up with the doors: the left door starts at 0.20 + 0.20 = 0.40 and the
        // right one at 0.96 + 0.34 = 1.30.
        plot.Path(0.38f, 1.12f, 0.24f, 0.78f);
        plot.Path(1.30f, 1.12f, 0.24f, 0.78f);
        plot.Mesh.Fence(new(0.96f, 1.34f, 0), new(0.96f, 1.92f, 0), Paint.White);
        for (var i = 0; i < 3; i++) plot.Mesh.Bush(0.16f, 1.30f + i * 0.22f, 0.10f, seed: 1, flowers: true);
        for (var i = 0; i < 4; i++) plot.Mesh.Lathe(new(1.72f, 1.24f + i * 0.18f, Plot.Slab),
            [new(0.07f, 0), new(0.075f, 0.10f), new(0, 0.26f)], Paint.Hedge, 12);
        return plot.Mesh;
    }

    /// <summary>
    /// Builds one half between two u positions. A negative outer means the left house, and the sign
    /// also shifts the chimney towards the outside.
    /// </summary>
    private static void Half(Plot plot, Scheme scheme, float from, float to, int outer)
    {
        const float back = 0.24f, deep = 0.86f, rise = 0.52f, over = 0.10f;
        var wall = outer < 0 ? Paint.Plaster(scheme.Wall) : Paint.Siding(scheme.Wall);
        var trim = Paint.White;
        var accent = Paint.Planks(scheme.Accent);
        var body = plot.Box(from, back, to - from, deep, 0.98f, wall);
        body.Band(0, 0.07f, Paint.Stone(0xC9BFB2), 0.02f);
        var mesh = plot.Mesh;
        var top = body.Top;
        var edge = outer < 0 ? from : to;
        // The roof overhangs at the free end alone. At the shared end it stops at the joint, where
        // the other roof takes over with the same rise.
        var (start, end) = outer < 0 ? (from - over, to) : (from, to + over);
        // The gable triangle is needed just at the free end, since the other end is closed off by
        // the neighbour.
        mesh.Flat(new(edge, back, top), new(edge, back + deep, top), new(edge, back + deep / 2, top + rise), wall);
        foreach (var side in new[] { -1, 1 })
        {
            // Across runs from 0 at the ridge to 1 at the eaves. The extra factor lengthens the
            // drop in step with the overhang: 0.52 becomes about 0.641 over 0.53, the same slope
            // as 0.52 over 0.43.
            Vector3 At(float u, float across) => new(u, back + deep / 2 + side * across * (deep / 2 + over),
                top + rise - across * rise * (1 + over * 2 / deep));
            mesh.Slope(At(start, 1), At(end, 1), At(end, 0), At(start, 0), Paint.RoofTiles(scheme.Roof));
            mesh.Beam(At(outer < 0 ? start : end, 1), At(outer < 0 ? start : end, 0), 0.045f, trim);
        }
        mesh.Beam(new(start, back + deep / 2, top + rise + 0.02f), new(end, back + deep / 2, top + rise + 0.02f), 0.05f,
            Paint.RoofTiles(scheme.Roof));
        // The u suffix is needed because the choice between two plain literals would be an int,
        // which does not convert to uint by itself.
        var chimney = plot.Box((from + to) / 2 + outer * 0.14f, 0.42f, 0.15f, 0.15f, 0.66f, Paint.Brick(outer < 0 ? 0xD8704Au : 0xF0E0C8u),
            top + 0.05f);
        chimney.Band(0.60f, 0.05f, trim, 0.02f);
        mesh.Smoke(chimney.Min + chimney.Size * new Vector3(0.5f, 0.5f, 1));
        var dormer = plot.Box((from + to) / 2 - 0.16f, 0.74f, 0.32f, 0.34f, 0.36f, wall, top - 0.02f);
        if (outer < 0)
        {
            body.Left.ArchedDoor(0.20f, accent, 0.22f, 0.40f);
            body.Left.Porthole(0.62f, 0.27f, 0.075f);
            body.Left.Arched(0.08f, 0.60f, 0.20f, 0.28f);
            dormer.Left.Porthole(0.16f, 0.18f, 0.075f);
            dormer.Gable(0.18f, Paint.RoofTiles(scheme.Roof), wall, alongV: true, overhang: 0.05f);
        }
        else
        {
            body.Left.Door(0.34f, accent, 0.22f, 0.36f);
            body.Left.Window(0.08f, 0.16f, 0.18f, 0.22f);
            body.Left.Window(0.50f, 0.60f, 0.18f, 0.24f, shutters: null);
            dormer.Left.Windows(1, 0.10f, 0.18f, 0.18f);
            dormer.Hip(0.15f, Paint.RoofTiles(scheme.Roof), 0.04f, trim);
            // Side windows belong to this branch because the right wall of the left house is the
            // shared one.
            body.Right.Windows(2, 0.16f, shutters: accent);
            body.Right.Windows(2, 0.60f, flowers: true);
            body.Right.Window(0.34f, 1.06f, 0.18f, 0.16f);
        }
    }
}
