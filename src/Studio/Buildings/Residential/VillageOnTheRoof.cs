/*
 * Builds a block of flats on 3×3 tiles with a small village on its roof and a lift at its side, in
 * two colourings. Block sets up the plot and the storeys, then takes the height of the roof from
 * the finished box, and everything above depends on that height. Village models the roof around an
 * origin of its own, and Block merges it onto the lawn, while Lift adds directly to the plot. The
 * cow is modelled separately and put into the village.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class VillageOnTheRoof : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("roofVillage", 3,
        () => Block([0xFFC9A0, 0xBFE3F7, 0xFFE08A, 0xF7B7C8, 0xB4E8C8], 0xE8503C),
        () => Block([0xB4E8C8, 0xFFE9C4, 0xF7B7C8, 0xFFC07A, 0xC9C4F4], 0x2F86C8));

    /// <summary>
    /// A block of flats on 3×3 tiles with cottages on its roof. A cow stands in front of the lift, which is too small for it.
    /// </summary>
    private static Mesh Block(uint[] cottages, uint lift)
    {
        // With six storeys of 0.34 and a parapet of 0.06 the block is 2.10 high. Lift repeats the
        // 0.34 and the count for its crossbars, so a change here has to be made there too.
        const int storeys = 6;
        const float storey = 0.34f;
        var plot = new Plot(3, 3, Paint.Paving);
        var (mesh, plain) = (plot.Mesh, Paint.Plaster(0xF7F3EA));
        var block = plot.Box(0.24f, 0.24f, 2.34f, 2.30f, storeys * storey + 0.06f, plain);
        block.Band(0, 0.08f, Paint.Plaster(0xC4C2BE), 0.012f);
        foreach (var (wall, floor) in block.Storeys(storeys, 0, storey))
        {
            for (var i = 0; i < 7; i++)
            {
                // The last column of the left wall stays empty on all floors, because the lift
                // stands in front of it. Column 2 is left out only on the ground floor, where its
                // window, from 0.77 to 0.94, would collide with the door from 0.74 to 1.00. The
                // comparison with 0 works because Storeys is told to start at 0.
                if (wall == block.Left && (i == 6 || floor == 0 && i == 2)) continue;
                wall.Window(0.12f + i * 0.325f, floor + 0.10f, 0.17f, 0.19f, plain, cross: false);
            }
        }
        block.Left.Door(0.74f, Paint.Planks(0x8A8F9A), 0.26f, 0.33f, plain);

        var lawn = block.Top;
        // Soil and lawn stick out 0.06 beyond the walls on each side. The lawn begins 0.02 below
        // the top of the soil and ends at 0.11, which is the height at which the village is
        // merged.
        plot.Box(0.18f, 0.18f, 2.46f, 2.42f, 0.10f, Paint.Soil, lawn - 0.02f);
        plot.Box(0.18f, 0.18f, 2.46f, 2.42f, 0.05f, Paint.Lawn, lawn + 0.06f);
        mesh.Merge(Village(cottages), new(0.18f, 0.18f, lawn + 0.11f));

        Lift(plot, new(2.22f, 2.54f, Plot.Slab), lawn + 0.10f, lift);
        mesh.Tree(2.80f, 0.46f, 0.72f, seed: 3);
        for (var i = 0; i < 5; i++) mesh.Bush(2.80f, 1.00f + i * 0.34f, 0.10f, seed: i, flowers: i % 2 == 0);
        mesh.Bench(0.42f, 2.70f);
        mesh.Put(Post.Letterbox(0xE23B3B), new(1.40f, 2.72f, 0), heading: -10, scale: 1.1f);
        return mesh;
    }

    private static Mesh Village(uint[] paints)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        // The size of the lawn in Block, repeated here because the village has its own origin.
        // Both have to change together.
        const float u = 2.46f, v = 2.42f;
        // The fence stops at 1.98 to leave an opening for the lift, which spans 2.04 to 2.38 in
        // these coordinates. The first path starts in that opening.
        mesh.Fence(new(0.05f, v - 0.05f, 0), new(1.98f, v - 0.05f, 0), Paint.White, 0.15f);
        mesh.Fence(new(u - 0.05f, v - 0.05f, 0), new(u - 0.05f, 0.05f, 0), Paint.White, 0.15f);
        mesh.Tube(Shaping.Bow(new(2.20f, 2.34f, 0), new(2.10f, 1.4f, 0), new(1.2f, 1.7f, 0), new(1.16f, 0.74f, 0)), 0.07f,
            Paint.Plaster(0xF2DDB0), 30, 8);
        mesh.Tube(Shaping.Bow(new(1.5f, 1.50f, 0), new(1.0f, 1.5f, 0), new(0.8f, 1.4f, 0), new(0.6f, 1.3f, 0)), 0.05f,
            Paint.Plaster(0xF2DDB0), 20, 8);
        uint[] roofs = [0xEE5A34, 0x4C78C8, 0xD84A3E, 0x3FA08C, 0x7A62C8];
        (float U, float V, bool AlongV, float High)[] places = [(0.16f, 0.16f, true, 0.34f), (0.88f, 0.12f, true, 0.48f),
            (1.66f, 0.18f, false, 0.34f), (0.14f, 0.94f, false, 0.32f), (1.74f, 0.96f, true, 0.32f)];
        // Block has to pass at least as many paints as there are places, five, since each cottage
        // takes the paint with its own index.
        for (var i = 0; i < places.Length; i++)
        {
            var (at, to, alongV, high) = places[i];
            var house = plot.Box(at, to, 0.48f, 0.46f, high, Paint.Siding(paints[i]), 0);
            house.Gable(0.26f, Paint.RoofTiles(roofs[i]), Paint.Siding(paints[i]), alongV, 0.06f);
            // Door and window swap sides from one cottage to the next, which keeps them apart:
            // 0.07 to 0.20 and 0.29 to 0.40, or the other way round. The door borrows the roof
            // colour of another cottage; the last one takes that of index 1.
            house.Left.Door(i % 2 == 0 ? 0.07f : 0.27f, Paint.Planks(roofs[(i + 2) % 5]), 0.13f, 0.22f);
            house.Left.Window(i % 2 == 0 ? 0.29f : 0.08f, 0.10f, 0.11f, 0.12f);
            house.Right.Window(0.16f, 0.10f, 0.13f, 0.12f, flowers: i % 2 == 1);
            if (i % 2 != 0) continue;
            plot.Box(at + 0.08f, to + 0.06f, 0.08f, 0.08f, 0.30f, Paint.Brick(0xC96A4C), high);
            mesh.Smoke(new(at + 0.12f, to + 0.10f, high + 0.32f));
        }

        mesh.Oval(new(0.56f, 1.94f, 0), new(0.36f, 0.24f), [new(1.08f, 0), new(1.04f, 0.025f), new(0.94f, 0.025f)], Paint.Stone(0xD8D0C4));
        // The water reaches to 0.96 of the radius, under the inner edge of the stone at 0.94, so
        // that no lawn shows between them. The duck is put slightly below the surface.
        mesh.Oval(new(0.56f, 1.94f, 0), new(0.36f, 0.24f), [new(0.96f, 0.014f), new(0, 0.016f)], Paint.Water);
        mesh.Put(Animals.Duck(), new(0.50f, 1.98f, 0.01f), heading: 40, scale: 0.7f);
        mesh.Put(Cow(), new(1.34f, 2.10f, 0), heading: 12);
        mesh.Tree(0.72f, 1.18f, 0.50f, seed: 2);
        mesh.Tree(2.34f, 1.62f, 0.44f, 0xF08CB0, 5);
        mesh.Tree(1.50f, 0.28f, 0.52f, seed: 7);
        foreach (var (x, y) in new[] { (1.78f, 2.24f), (0.20f, 1.62f), (1.60f, 1.24f), (0.20f, 2.22f) })
            mesh.Bush(x, y, 0.06f, seed: (int)(x * 7), flowers: true);
        return mesh;
    }

    /// <summary>Adds the lift, whose shaft is made of glass.</summary>
    private static void Lift(Plot plot, Vector3 corner, float height, uint paint)
    {
        const float wide = 0.34f, deep = 0.26f;
        var (mesh, frame) = (plot.Mesh, Paint.Lacquer(paint));
        foreach (var (u, v) in new[] { (0f, 0f), (wide, 0f), (0f, deep), (wide, deep) })
            mesh.Beam(corner + new Vector3(u, v, 0), corner + new Vector3(u, v, height + 0.36f), 0.040f, frame);
        // This pane stands on the side of the wall of the block. The other sides stay open between
        // the posts, so that the cabin can be seen.
        mesh.Box(corner, new(wide, 0, 0), new(0, 0.01f, 0), new(0, 0, height + 0.34f), new(Colour.Linear(0xBDEBFA))
        {
            Glow = 0.4f,
            Gloss = 0.4f
        });
        for (var i = 1; i < 7; i++)
            foreach (var (from, along) in new[] { (new Vector3(0, deep, 0), new Vector3(wide, 0, 0)), (new(wide, 0, 0), new(0, deep, 0)) })
                mesh.Beam(corner + from + new Vector3(0, 0, i * 0.34f), corner + from + along + new Vector3(0, 0, i * 0.34f), 0.024f,
                    frame);
        // The cabin hangs at a fixed height of 1.08 and is 0.30 high. The cable below starts 1.36
        // above the foot of the lift, so both numbers belong together.
        var cabin = plot.Box(corner.X + 0.03f, corner.Y + 0.02f, wide - 0.06f, deep - 0.04f, 0.30f, Paint.Lacquer(0xFFC83C), 1.08f);
        cabin.Left.Panel(0.04f, 0.05f, cabin.Size.X - 0.08f, 0.19f, 0.006f, Paint.Lamp(0xFFF4C8));
        cabin.Right.Panel(0.04f, 0.05f, cabin.Size.Y - 0.08f, 0.19f, 0.006f, Paint.Lamp(0xFFE9A0));
        mesh.Beam(corner + new Vector3(wide / 2, deep / 2, 1.36f), corner + new Vector3(wide / 2, deep / 2, height + 0.34f), 0.02f,
            Paint.Dark);
        // The posts end at 0.36 above the given height, inside this roof, which reaches from 0.34
        // to 0.39. The box on top starts exactly there.
        plot.Box(corner.X - 0.04f, corner.Y - 0.04f, wide + 0.08f, deep + 0.08f, 0.05f, Paint.White, corner.Z + height + 0.34f);
        plot.Box(corner.X + 0.05f, corner.Y + 0.03f, wide - 0.10f, deep - 0.06f, 0.09f, frame, corner.Z + height + 0.39f);
        plot.Box(corner.X - 0.04f, corner.Y - 0.02f, wide + 0.08f, deep + 0.06f, 0.05f, Paint.Concrete);
    }

    private static Mesh Cow() => Clay.Model(0.30f, figure =>
    {
        FigureMaterial hide = new(0xFFFFFF)
        {
            Pattern = (p, c) => Noise.Smooth(new Vector2(p.X * 1.2f + 7 * MathF.Sign(p.Z),
                p.Y * 2.6f + 3)) > 0.56f ? Colour.Linear(0x4A3A3C) : c,
        }, pink = new(0xFFB0A8), dark = new(0x2A2230) { Gloss = 1 }, patch = new(0x4A3A3C);
        figure.Add(Shape.Melt(0.16f, Shape.Limb(new(0, 0.66f, -0.36f), new(0, 0.68f, 0.30f), 0.29f, 0.28f),
            Shape.Limb(new(0, 0.80f, 0.42f), new(0, 0.96f, 0.62f), 0.17f, 0.16f)), new(0xFFFFFF));
        // The body is plain white, and its patches are balls sunk into it, of which only the part
        // that breaks through the surface shows. The first lies 0.23 from the axis with a size of
        // 0.17 and so reaches 0.40, beyond the body's 0.29.
        foreach (var (x, y, z, size) in new[] { (0.20f, 0.78f, -0.32f, 0.17f), (-0.20f, 0.74f, 0.02f, 0.18f), (0.20f, 0.68f, 0.16f, 0.14f),
            (-0.16f, 0.80f, -0.44f, 0.15f), (0.02f, 0.88f, -0.06f, 0.13f) })
            figure.Add(Shape.Ball(new(x, y, z), size), patch);
        figure.Add(Shape.Ball(new(0, 1.00f, 0.66f), new Vector3(0.17f, 0.18f, 0.20f)), hide);
        figure.Add(Shape.Ball(new(0, 0.92f, 0.84f), new Vector3(0.15f, 0.12f, 0.11f)), pink);
        figure.Add(Shape.Ball(new(0, 0.36f, -0.22f), new Vector3(0.13f, 0.09f, 0.13f)), pink);
        foreach (var side in new[] { -1, 1 })
        {
            foreach (var z in new[] { -0.42f, 0.32f })
                figure.Add(Shape.Limb(new(side * 0.18f, 0.5f, z), new(side * 0.18f, 0.05f, z), 0.10f, 0.07f), new(0xFFFFFF));
            figure.Add(Shape.Ball(new(side * 0.13f, 1.05f, 0.78f), 0.045f), dark);
            figure.Add(Shape.Limb(new(side * 0.15f, 1.08f, 0.60f), new(side * 0.34f, 1.06f, 0.58f), 0.05f, 0.06f), patch);
            figure.Add(Shape.Limb(new(side * 0.09f, 1.14f, 0.60f), new(side * 0.15f, 1.30f, 0.62f), 0.04f, 0.02f), new(0xFFE9B0));
        }
        figure.Add(Shape.Lock(new(0, 0.86f, -0.62f), new(0, 0.80f, -0.80f), new(0, 0.40f, -0.74f), 0.035f, 0.05f), patch);
    });
}
