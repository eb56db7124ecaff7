/*
 * Models a fishing hut on an ice floe, in two colourings. Hut builds the house with its runners
 * and chimney around the origin of a separate plot, then puts that mesh on the floe with a turn
 * and a lean, so all of it tips together. The fishing hole, rods, lantern and bucket go straight
 * into the tile's mesh and stay level. The floe's top is at 0.10, the height from which they are
 * placed.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class IceFishing : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("iceFishing", 1,
        () => Hut(0xD8402F, 0x2F86C8),
        () => Hut(0x2F8F96, 0xF5A92E));

    /// <summary>
    /// A hut for ice fishing on 1×1 tile of water. The rod is a stolen minute hand, and a smaller rod comes out of the water.
    /// </summary>
    private static Mesh Hut(uint wall, uint door)
    {
        var mesh = new Mesh();
        mesh.Floe(0.49f, 0.49f, 0.47f, 0.10f, 3);
        var (plot, boards) = (new Plot(1, 1), Paint.Planks(wall));
        var hut = plot.Box(-0.20f, -0.19f, 0.40f, 0.38f, 0.46f, boards, 0.07f);
        hut.Gable(0.26f, Paint.RoofTiles(0x56607C), boards, alongV: true, overhang: 0.055f);
        // Rise, direction and overhang repeat those of the roof above; if they differ, the snow no
        // longer lies on the tiles.
        hut.SnowOnGable(0.26f, alongV: true, overhang: 0.055f, reach: 0.76f, thickness: 0.075f, seed: 5);
        hut.Left.Door(0.04f, Paint.Planks(door), 0.15f, 0.29f);
        hut.Left.LitPorthole(0.295f, 0.22f, 0.055f);
        hut.Right.Lit(0.11f, 0.15f, 0.16f, 0.17f);
        foreach (var u in new[] { -0.15f, 0.15f })
            plot.Mesh.Tube(Shaping.Bow(new(u, -0.26f, 0.02f), new(u, 0.10f, 0.02f), new(u, 0.36f, 0), new(u, 0.31f, 0.13f)), 0.022f,
                Paint.Wood, 18, 8);
        var pipe = Paint.Lacquer(0x4A5468);
        plot.Mesh.Tube(Shaping.Bow(new(0.10f, -0.08f, 0.55f), new(0.10f, -0.08f, 0.98f), new(0.20f, -0.14f, 0.74f),
            new(0.21f, -0.14f, 1.02f)), 0.036f, pipe, 24, 10);
        plot.Mesh.Lathe(new(0.21f, -0.14f, 1.00f), [new(0.055f, 0), new(0.055f, 0.03f), new(0, 0.07f)], pipe, 14);
        plot.Mesh.Smoke(new(0.21f, -0.14f, 1.09f));
        // Parts of the hut belong in plot.Mesh before this line, in the hut's own coordinates.
        mesh.Put(plot.Mesh, new(0.36f, 0.34f, 0.10f), heading: -5, lean: -8);

        var hole = new Vector3(0.66f, 0.72f, 0.102f);
        mesh.Lathe(hole, [new(0.155f, 0), new(0.140f, 0.018f), new(0.115f, 0.018f), new(0.110f, 0.002f)], Snow.White, 26);
        // The water is a disc laid on the ice, not a cut through it. Its radius of 0.113 passes
        // the snow ring's inner edge at 0.110, so no ice shows between them.
        mesh.Disc(hole + new Vector3(0, 0, 0.003f), new(0.113f, 0, 0), new(0, 0.113f, 0), new Material(Colour.Linear(0x1F7FC0))
        { Gloss = 0.8f, Glow = 0.4f }, 26);
        var tip = hole + new Vector3(-0.02f, 0.03f, 0.34f);
        mesh.MinuteHand(new(0.84f, 0.46f, 0.11f), tip, 0.034f);
        // Line and float use the same sideways offset as tip, so the line hangs straight down.
        mesh.Beam(tip, hole + new Vector3(-0.02f, 0.03f, 0), 0.011f, Paint.White);
        mesh.Ellipsoid(hole + new Vector3(-0.02f, 0.03f, 0.03f), new(0.024f), Paint.Lacquer(0xFF4A3A), 10);
        var small = hole + new Vector3(0.06f, -0.03f, 0);
        // This rod starts about 0.067 from the hole's centre, well inside the water, and leans out
        // over the snow.
        mesh.Beam(small, small + new Vector3(0.08f, 0.07f, 0.17f), 0.018f, Paint.Lacquer(0x3FA08C));
        mesh.Beam(small + new Vector3(0.08f, 0.07f, 0.17f), small + new Vector3(0.08f, 0.07f, 0.07f), 0.010f, Paint.White);
        mesh.Ring(small + new Vector3(0.08f, 0.07f, 0.055f), new(0.012f, -0.012f, 0), new(0, 0, 0.018f), 0.006f, Paint.Steel, 12, 6);
        mesh.Put(WinterThings.Lantern(door), new(0.40f, 0.80f, 0.10f), heading: 45, scale: 0.95f);
        // The profile goes up the outside, over the rim and down to a floor at 0.05, so the bucket
        // looks half full.
        mesh.Lathe(new(0.18f, 0.74f, 0.10f), [new(0.045f, 0), new(0.060f, 0.09f), new(0.050f, 0.09f), new(0.048f, 0.05f), new(0, 0.05f)],
            Paint.Steel, 16);
        foreach (var side in new[] { -1, 1 })
            mesh.Ellipsoid(new(0.18f + side * 0.016f, 0.74f, 0.19f), new(0.015f, 0.024f, 0.05f), Paint.Lacquer(0x7FB0D8), 8);
        return mesh;
    }
}
