/*
 * Supplies four variants of a snowy one-tile cottage, each a lambda that pairs a colour scheme
 * with a winter object for beside the door. Cottage draws the house, its knitted wrap and the yard
 * into the mesh of one plot and returns that mesh. Positions are fractions of the tile, so the
 * body, chimney, thread and props must be moved together.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class KnittedCottage : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("knittedCottage", 1,
        () => Cottage(new(0xFFF6E8, 0xD8402F, 0x2F66B8), WinterThings.Sledge()),
        () => Cottage(new(0xFFE2B0, 0x2F7F9C, 0xD8453A), WinterThings.Skis()),
        () => Cottage(new(0xCFE8F4, 0xE87A2C, 0x7A4FB0), WinterThings.Lantern()),
        () => Cottage(new(0xFFD0C4, 0x4A9A68, 0x2F8F96), WinterThings.Shovel()));

    /// <summary>
    /// A cottage on 1×1 tile that wears a jumper from the windows to the eaves. A cat watches the loose thread at its corner.
    /// </summary>
    private static Mesh Cottage(Scheme scheme, Mesh atDoor)
    {
        var plot = Snow.Yard(1);
        var mesh = plot.Mesh;
        var wall = Paint.Siding(scheme.Wall);
        var door = Paint.Planks(scheme.Accent);
        var body = plot.Box(0.14f, 0.12f, 0.62f, 0.58f, 0.70f, wall);
        body.Band(0, 0.05f, Paint.Stone(0xA9B2C2), 0.02f);
        body.Wrap(0.37f, 0.25f, Wool.Knit(scheme.Accent, 0xFFFFFF, Wool.Stars, 0.027f));
        body.Gable(0.46f, Paint.RoofTiles(scheme.Roof), wall, alongV: true, overhang: 0.08f);
        // The rise, direction and overhang repeat those of the gable above, so that the snow lies
        // on the roof. Change both calls together.
        body.SnowOnGable(0.46f, alongV: true, overhang: 0.08f, reach: 0.58f);
        body.Left.Door(0.07f, door, 0.17f, 0.31f);
        body.Left.Lit(0.36f, 0.12f, 0.18f, 0.19f);
        body.Left.LitPorthole(0.31f, 0.82f, 0.070f);
        body.Right.Lit(0.08f, 0.12f, 0.16f, 0.19f);
        body.Right.Lit(0.34f, 0.12f, 0.16f, 0.19f);
        var chimney = new Vector3(0.60f, 0.30f, 0.86f);
        // The profile climbs to 0.44 and then turns inward and down to 0.36, which gives the
        // chimney an open mouth. The smoke starts at 0.46, just above the rim.
        mesh.Lathe(chimney, [new(0.075f, 0), new(0.080f, 0.34f), new(0.092f, 0.37f), new(0.088f, 0.43f), new(0.055f, 0.44f),
            new(0.05f, 0.36f)], Wool.Striped(0.075f, false, scheme.Roof, 0xFFFFFF), 20);
        mesh.Smoke(chimney + new Vector3(0, 0, 0.46f));

        // The with binds before the additions, so this is the wall corner at 0.39 above the body's
        // base, near the lower edge of the wrap at 0.37.
        var corner = body.Min + body.Size with { Z = 0.39f } + new Vector3(0.03f, 0.03f, 0);
        mesh.Tube(Shaping.Bow(corner, corner + new Vector3(0.07f, 0.04f, -0.10f), new(0.80f, 0.70f, 0.04f), new(0.86f, 0.86f, 0.045f)),
            0.012f,
            Paint.Plaster(scheme.Accent), 20, 6);
        mesh.Ball(new(0.87f, 0.87f, 0.065f), 0.05f, scheme.Accent, 3);
        mesh.Put(WinterAnimals.Cat(), new(0.90f, 0.56f, Plot.Slab), heading: 75);
        mesh.Put(atDoor, new(0.50f, 0.86f, Plot.Slab), heading: 25);
        mesh.SnowHeap(0.12f, 0.88f, 0.09f);
        mesh.SnowHeap(0.90f, 0.20f, 0.08f);
        return mesh;
    }
}
