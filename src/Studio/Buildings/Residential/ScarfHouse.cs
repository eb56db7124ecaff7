/*
 * Supplies three variants of a snowy two-tile house with a knitted scarf round its walls, each
 * with its own colours and object by the door. House draws in order the body, the scarf, the
 * dormer, the openings, the chimney and the garden, into the mesh of one plot. Wall openings use
 * distances along their wall, while garden objects use tile positions, so moving the body shifts
 * the former and not the latter.
 */
namespace Harborside.Studio;

public sealed class ScarfHouse : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("scarfHouse", 2,
        () => House(new(0x9FD6F4, 0x4F78B0, 0xE0352C), WinterThings.Sledge(0xF5A92E)),
        () => House(new(0xFFD27A, 0x8A5A48, 0x2F7FB8), WinterThings.Skis(0xE8503C)),
        () => House(new(0xF4B0B8, 0x6A5A94, 0x2F9A78), WinterThings.Lantern(0x2F66B8)));

    /// <summary>A house with a scarf on 2×2 tiles, and a snowman without a scarf in its garden.</summary>
    private static Mesh House(Scheme scheme, Mesh atDoor)
    {
        var plot = Snow.Yard(2);
        var mesh = plot.Mesh;
        var wall = Paint.Siding(scheme.Wall);
        var tiles = Paint.RoofTiles(scheme.Roof);
        var body = plot.Box(0.18f, 0.20f, 1.58f, 0.84f, 0.98f, wall);
        body.Band(0, 0.07f, Paint.Stone(0xA9B2C2), 0.025f);
        body.Gable(0.66f, tiles, wall, overhang: 0.10f);
        body.SnowOnGable(0.66f, overhang: 0.10f, reach: 0.78f, thickness: 0.10f);
        // Naming the accent three times before the pale colour makes the accent stripes outnumber
        // the pale ones by three to one.
        var knit = Wool.Striped(0.16f, true, scheme.Accent, scheme.Accent, scheme.Accent, 0xFFF6E8);
        body.Wrap(0.46f, 0.26f, knit, 0.09f);

        // The base at 0.92 is below the top of the main walls, so no gap shows. The front reaches
        // 1.14, which is 0.10 past the wall and level with the roof overhang.
        var dormer = plot.Box(0.62f, 0.62f, 0.48f, 0.52f, 0.34f, wall, 0.92f);
        dormer.Gable(0.30f, tiles, wall, alongV: true, overhang: 0.07f);
        dormer.SnowOnGable(0.30f, alongV: true, overhang: 0.07f, reach: 0.80f, thickness: 0.07f, seed: 3);
        dormer.Left.Lit(0.14f, 0.08f, 0.20f, 0.23f);
        var front = body.Left;
        front.Door(0.56f, Paint.Planks(0xFFB02E), 0.24f, 0.38f);
        // The two ends hang from 0.70, within the wrap that spans 0.46 to 0.72. They cover 0.24 to
        // 0.48 and 0.86 to 1.10 and so leave the door free between them.
        front.ScarfEnd(0.24f, 0.70f, 0.24f, 0.48f, Wool.Striped(0.10f, false, scheme.Accent, scheme.Accent, 0xFFF6E8), scheme.Accent,
            0.13f);
        front.ScarfEnd(0.86f, 0.70f, 0.24f, 0.48f, Wool.Striped(0.10f, false, scheme.Accent, scheme.Accent, 0xFFF6E8), scheme.Accent,
            0.13f);
        front.Lit(1.24f, 0.14f, 0.20f, 0.22f);
        front.Lit(0.05f, 0.14f, 0.13f, 0.22f);
        foreach (var x in new[] { 0.13f, 0.53f }) body.Right.Lit(x, 0.15f, 0.18f, 0.22f);
        body.Right.Lit(0.32f, 0.98f, 0.20f, 0.24f);

        plot.Box(0.40f, 0.42f, 0.15f, 0.15f, 0.46f, Paint.Brick(0xC96A4C), 1.46f).Band(0.42f, 0.05f, Paint.White, 0.02f);
        // The chimney ends at 1.46 + 0.46 = 1.92, so the snow and the smoke depend on its numbers.
        mesh.SnowOn(new(0.38f, 0.40f, 1.93f), 0.19f, 0.19f, 0.05f);
        mesh.Smoke(new(0.475f, 0.495f, 1.97f));
        mesh.Put(Snowmen.Snowman(), new(1.80f, 1.26f, Plot.Slab), heading: 215, scale: 0.66f);
        var hat = Paint.Lacquer(0x4A4E6C);
        // The hat is separate from the snowman and repeats its position. Its height suits the
        // scale of 0.66, so change them together.
        mesh.Lathe(new(1.80f, 1.26f, 0.70f), [new(0.13f, 0), new(0.13f, 0.02f), new(0.085f, 0.02f), new(0.090f, 0.15f), new(0, 0.15f)],
            hat, 18, sharp: true);
        mesh.Pine(0.24f, 1.52f, 0.80f, seed: 2);
        mesh.Put(atDoor, new(1.22f, 1.44f, Plot.Slab), heading: 30, scale: 1.1f);
        // The gap from 0.66 to 1.04 faces the door, which spans 0.74 to 0.98 on the tile.
        mesh.Fence(new(0.10f, 1.90f, 0), new(0.66f, 1.90f, 0), Paint.White);
        mesh.Fence(new(1.04f, 1.90f, 0), new(1.90f, 1.90f, 0), Paint.White);
        mesh.Fence(new(1.90f, 1.90f, 0), new(1.90f, 1.16f, 0), Paint.White);
        mesh.SnowHeap(1.74f, 1.72f, 0.13f);
        mesh.SnowHeap(0.46f, 1.72f, 0.12f);
        return mesh;
    }
}
