/*
 * Builds a house with a dome and an outside stair on 1×1 tile, in four colour schemes. Works
 * passes one function per scheme to GridObject.Building, and House does the work on the mesh of a
 * single plot. Heights on the roof derive from the constant height, and the stair divides that
 * same height into equal steps, so the stair still reaches the roof when it changes. Deep adds
 * windows straight to a wall of the house, while Slipper returns a separate mesh that House puts
 * on the stair.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class DomeHouse : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("domeHouse", 1,
        () => House(new(0xFFDF90, 0xFFFFFF, 0x8A5AD0)),
        () => House(new(0xFFAE92, 0xFFF6E4, 0x2499B0)),
        () => House(new(0xFFF2DA, 0x8AD4DC, 0xE8603C)),
        () => House(new(0xF4B8C8, 0xFFFFFF, 0x3F6FC0)));

    /// <summary>A house with a dome on 1×1 tile, with a slipper on each of two steps.</summary>
    private static Mesh House(Scheme scheme)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        var wall = Paint.Plaster(scheme.Wall);
        var violet = Paint.Planks(scheme.Accent);
        const float height = 0.52f;
        var cube = plot.Box(0.10f, 0.10f, 0.62f, 0.66f, height, wall, 0);
        cube.Band(0, 0.05f, Paint.Stone(0xE4CFA8), 0.02f);
        var roof = height + 0.004f;
        // The four strips form the parapet. The last one starts at v = 0.36 instead of 0.08, which
        // leaves an opening where the stair arrives: the top step lies between v = 0.10 and 0.29.
        foreach (var (u, v, du, dv) in new[] { (0.08f, 0.08f, 0.66f, 0.06f), (0.08f, 0.08f, 0.06f, 0.70f), (0.08f, 0.72f, 0.66f, 0.06f),
            (0.68f, 0.36f, 0.06f, 0.42f) })
            plot.Box(u, v, du, dv, 0.085f, Paint.White, height - 0.005f);
        plot.Box(0.12f, 0.12f, 0.58f, 0.62f, 0.01f, Paint.Tiles(0xF0D8B0, 0.09f), roof);
        mesh.Lathe(new(0.33f, 0.33f, roof), [new(0.215f, 0), new(0.215f, 0.10f), new(0.205f, 0.19f), new(0.165f, 0.27f),
            new(0.10f, 0.325f), new(0, 0.345f)], Paint.Plaster(scheme.Roof), 36);
        mesh.Lathe(new(0.33f, 0.33f, roof + 0.335f), [new(0.022f, 0), new(0.012f, 0.04f), new(0.028f, 0.07f), new(0, 0.11f)], Paint.Gold,
            12);

        cube.Left.ArchedDoor(0.10f, violet, 0.19f, 0.36f);
        Deep(cube.Left, 0.37f, 0.24f, wall);
        Deep(cube.Left, 0.51f, 0.24f, wall);
        Deep(cube.Right, 0.08f, 0.32f, wall);
        Wall.Facing(mesh, new(0.33f, 0.33f, roof), 0.205f, 62, 0.08f).Arched(0, 0.05f, 0.075f, 0.12f, cross: false);

        const int steps = 7;
        // The steps are stacked slabs that share their back edge at v = 0.10. Each is 0.105
        // shorter than the one below, so a tread of that depth stays free. Slab 6 ends at the roof
        // height of 0.52.
        for (var i = 0; i < steps; i++) plot.Box(0.72f, 0.10f, 0.17f, 0.82f - i * 0.105f, height / steps, wall, i * height / steps);
        // The white treads use the same 0.105 as the slabs, so change both together. Each projects
        // 0.005 beyond its slab and sinks 0.005 into it.
        for (var i = 0; i < steps; i++) plot.Box(0.72f, 0.92f - i * 0.105f - 0.115f, 0.175f, 0.12f, 0.014f, Paint.White,
            (i + 1) * height / steps - 0.005f);
        // The place follows from the step number. For step 1, v = 0.87 - 0.105 + 0.02 = 0.785, on
        // a tread that runs from 0.70 to 0.82, and the height is that of the top of slab 1 plus
        // 0.01.
        foreach (var (step, u, turn) in new[] { (1, 0.78f, 0.02f), (3, 0.84f, -0.02f) })
            mesh.Put(Slipper(scheme.Accent), new(u, 0.87f - step * 0.105f + turn, (step + 1) * height / steps + 0.01f),
                heading: 100 + step * 20);

        // The bed stands in the corner of the parapet, with 0.01 free on both sides. The mattress
        // and pillow take their height from bed.Top.
        var bed = plot.Box(0.50f, 0.42f, 0.17f, 0.29f, 0.05f, Paint.Wood, roof);
        plot.Box(0.51f, 0.43f, 0.15f, 0.27f, 0.035f, Paint.Plaster(scheme.Accent), bed.Top);
        mesh.Ellipsoid(new(0.585f, 0.47f, bed.Top + 0.055f), new(0.065f, 0.040f, 0.030f), Paint.White, 10);
        mesh.Agave(new(0.22f, 0.90f, 0), 0.13f);
        mesh.Lathe(new(0.52f, 0.86f, 0), [new(0.045f, 0), new(0.075f, 0.07f), new(0.055f, 0.14f), new(0.065f, 0.16f), new(0.04f, 0.15f)],
            Paint.Plaster(0xD8704A), 18);
        return mesh;
    }

    /// <summary>Adds a small window in a thick wall.</summary>
    private static void Deep(Wall wall, float x, float y, Material plaster)
    {
        // Nothing is cut out of the wall. Frame, dark recess and glass are layers at 0.018, 0.020
        // and 0.021 from the wall, and this order keeps each one visible in front of the last.
        wall.Panel(x - 0.02f, y - 0.02f, 0.115f, 0.135f, 0.018f, Paint.White);
        wall.Panel(x, y, 0.075f, 0.095f, 0.020f, plaster with { Colour = plaster.Colour * 0.5f });
        // The glass is 0.012 narrower and 0.015 lower than the dark panel. The strip that stays
        // visible at one side and at the top looks like the shaded depth of the wall.
        wall.Mesh.Quad(wall.Place(x + 0.012f, y, 0.021f), wall.Along * 0.063f, new(0, 0, 0.080f), Paint.Glass, Vector2.One);
    }

    private static Mesh Slipper(uint colour)
    {
        var mesh = new Mesh();
        mesh.Ellipsoid(new(0, 0, 0.006f), new(0.062f, 0.030f, 0.012f), Paint.Plaster(0xFFE9C0), 10);
        mesh.Ellipsoid(new(0.028f, 0, 0.018f), new(0.034f, 0.031f, 0.022f), Paint.Lacquer(colour), 10);
        return mesh;
    }
}
