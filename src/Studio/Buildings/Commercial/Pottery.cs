/*
 * Builds a leaning kiln with a painted vase as its chimney, surrounded by shelves, pots, a
 * potter's wheel and a small walled corner. Kiln places parts of two kinds: Oven, Vase and Pot
 * return meshes modelled around the origin, which can be tilted before they are put in place,
 * while the others add directly to the plot at a given corner or foot. The glaze colour runs
 * through the vase and some of the pots, and seeds decide how the pots differ.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Pottery : ICatalogue
{
    /// <summary>Horizontal direction to the viewer. Rotating something about it tilts it to the left or right of the picture.</summary>
    private static readonly Vector3 Towards = Vector3.Normalize(new(1, 1, 0));

    public IEnumerable<IStudioWork> Works => GridObject.Building("pottery", 2,
        () => Kiln(0xA8683E, 0x2F66C0, 0x2499B0),
        () => Kiln(0xC07A48, 0x1F8F8A, 0xD84A3E));

    /// <summary>A pottery on 2×2 tiles. All pots are crooked, except for one that stands alone in the corner.</summary>
    private static Mesh Kiln(uint clay, uint glaze, uint door)
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xD0A272, 0.20f), Paint.Plaster(0x9A6A48));
        var mesh = plot.Mesh;
        var middle = new Vector3(0.80f, 0.80f, Plot.Slab);
        mesh.Put(Oven(clay, door).Tilted(Vector3.Zero, Towards, -0.15f), middle);
        // The oven leans by 0.15, which shifts its opening by about 0.165 to the side at a height
        // of 1.05. The vase has to start there, so this offset changes with the oven's tilt. The
        // vase itself leans the other way.
        mesh.Put(Vase(glaze).Tilted(Vector3.Zero, Towards, 0.17f), middle + Iso.ScreenRight * -0.165f + new Vector3(0, 0, 1.05f));

        Shelves(plot, new(1.60f, 0.16f, Plot.Slab), glaze);
        Corner(plot, new(0.10f, 1.36f, Plot.Slab));
        Wheel(mesh, new(1.62f, 1.66f, Plot.Slab));
        // Seeds from 20 on keep these pots apart from those on the shelves, which use 0 to 14.
        for (var i = 0; i < 4; i++)
            mesh.Put(Pot(i + 20, glaze), new(0.84f + i * 0.14f, 1.82f + 0.03f * (i % 2), Plot.Slab), scale: 0.9f);
        return mesh;
    }

    private static Mesh Oven(uint clay, uint door)
    {
        var mesh = new Mesh();
        var brick = Paint.Brick(clay);
        var iron = Paint.Lacquer(0x5A4A50);
        mesh.Lathe(Vector3.Zero, [new(0.60f, 0), new(0.60f, 0.08f), new(0.56f, 0.10f), new(0.55f, 0.52f), new(0.48f, 0.76f),
            new(0.34f, 0.96f), new(0.27f, 1.08f), new(0.31f, 1.13f), new(0.31f, 1.19f), new(0.22f, 1.19f)], brick, 56);
        // Each radius is slightly larger than the oven's own at that height, so the ring shows
        // outside the brick while its inner edge stays buried.
        foreach (var (z, radius) in new[] { (0.16f, 0.565f), (0.54f, 0.555f), (0.92f, 0.385f) })
            mesh.Lathe(new(0, 0, z), [new(radius - 0.03f, 0), new(radius + 0.012f, 0), new(radius + 0.004f, 0.045f),
                new(radius - 0.05f, 0.045f)], iron, 56, sharp: true);
        Wall.Facing(mesh, Vector3.Zero, 0.572f, 86, 0.28f).ArchedDoor(0.02f, Paint.Planks(door), 0.24f, 0.42f);
        var mouth = Wall.Facing(mesh, Vector3.Zero, 0.572f, 45, 0.30f);
        mouth.Arched(0.03f, 0.06f, 0.24f, 0.28f, Paint.Stone(0x8A7A78), cross: false, pane: Paint.Lamp(0xFF8A1E));
        mesh.Glow(mouth.Place(0.15f, 0.16f, 0.02f), 0xFFB04A);
        foreach (var degrees in new[] { 66f, 24f, 104f })
            Wall.Facing(mesh, new(0, 0, 0.62f), 0.552f, degrees, 0.2f).LitPorthole(0.1f, 0, 0.07f);
        return mesh;
    }

    /// <summary>Builds the vase above the oven, which serves as its chimney.</summary>
    private static Mesh Vase(uint glaze)
    {
        var mesh = new Mesh();
        var blue = Colour.Linear(glaze);
        var china = Paint.Lacquer(0xFFFFFF) with
        {
            Pattern = (uv, white) =>
            {
                // Dividing by the circumference at the widest radius, 0.44, turns uv.X into 12
                // cells around the vase.
                var (x, z) = (uv.X / (MathF.Tau * 0.44f) * 12, uv.Y);
                // Distance from the middle of the cell: 0 in the middle, 1 at its edges. The rows
                // of leaves get their points from it. The lower row, for example, reaches 0.235 in
                // the middle and 0.135 at the edges.
                var leaf = MathF.Abs(x - MathF.Floor(x) - 0.5f) * 2;
                // The first line holds plain bands, the next two the lower and upper leaves, then
                // a wavy line and the blossoms. Halving x gives the wave and the blossoms a period
                // of two cells, so there are six of each.
                var isBlue = z is < 0.05f or > 0.10f and < 0.125f or > 0.62f and < 0.65f or > 0.98f
                    || z is > 0.125f and < 0.24f && z < 0.235f - leaf * 0.10f
                    || z is > 0.52f and < 0.62f && z > 0.53f + leaf * 0.08f
                    || z is > 0.70f and < 0.92f && MathF.Abs(z - 0.81f - 0.045f * MathF.Sin(x * MathF.Tau / 2)) < 0.018f
                    || Flower(x / 2, (z - 0.38f) / 0.105f);
                return isBlue ? blue : white;
            },
        };
        // The profile runs up the outside, over the lip at 1.05 and a little way down the inside,
        // so the opening looks hollow.
        mesh.Lathe(Vector3.Zero, [new(0.20f, 0), new(0.21f, 0.04f), new(0.24f, 0.08f), new(0.39f, 0.24f), new(0.44f, 0.38f),
            new(0.40f, 0.53f), new(0.26f, 0.68f), new(0.18f, 0.78f), new(0.17f, 0.88f), new(0.22f, 0.98f), new(0.27f, 1.03f),
            new(0.25f, 1.05f), new(0.16f, 0.98f), new(0.14f, 0.86f)], china, 64);
        mesh.Smoke(new(0, 0, 1.06f));
        return mesh;
    }

    /// <summary>Returns whether a position belongs to one of six blossoms around the vase.</summary>
    private static bool Flower(float x, float y)
    {
        // Wraps x to one cell around its centre. A sixth of the circumference is 0.461, and
        // divided by the caller's 0.105 that is about 4.4, so x and y share a scale and the
        // blossoms come out round.
        x = (x - MathF.Floor(x) - 0.5f) * 4.4f;
        var (reach, angle) = (MathF.Sqrt(x * x + y * y), MathF.Atan2(y, x));
        // The outer limit swings five times per turn between 0.28 and 0.96, which makes five
        // petals. Between them it falls to the inner limit, so the petals are separate, and the
        // centre stays white.
        return reach > 0.28f && reach < 0.62f + 0.34f * MathF.Cos(angle * 5);
    }

    private static Mesh Pot(int seed, uint glaze)
    {
        uint[] glazes = [0xD9703C, glaze, 0xF5B04A, 0xE9E0D0, 0xC0563A, 0x6FB8A0];
        var mesh = new Mesh();
        // Each trait reads its own index for the same seed, so a trait can be changed without
        // shifting the others.
        float Vary(int i) => Noise.Hash(seed, i);
        var belly = 0.060f + 0.022f * Vary(1);
        var neck = 0.030f + 0.018f * Vary(2);
        var height = 0.15f + 0.08f * Vary(3);
        // The seed must not be negative, because the remainder would then be a negative index.
        // Seed 20, for example, takes glaze 2. The last points lead back into the neck.
        mesh.Lathe(Vector3.Zero, [new(belly * 0.65f, 0), new(belly, height * 0.4f), new(neck, height * 0.8f), new(neck * 1.45f, height),
            new(neck, height), new(neck * 0.8f, height * 0.8f)], Paint.Lacquer(glazes[seed % 6]), 20);
        if (Vary(4) > 0.5f) mesh.Ring(new Vector3(0.7f, -0.7f, 0) * belly + new Vector3(0, 0, height * 0.58f), new(0.025f, -0.025f, 0),
            new(0, 0, height * 0.2f), 0.012f, Paint.Lacquer(glazes[seed % 6]), 14, 6);
        return mesh.Tilted(Vector3.Zero, Towards, (Vary(5) > 0.5f ? 1 : -1) * (0.14f + 0.16f * Vary(6)));
    }

    /// <summary>Adds crooked shelves that are open towards u.</summary>
    private static void Shelves(Plot plot, Vector3 corner, uint glaze)
    {
        var mesh = plot.Mesh;
        foreach (var v in new[] { 0, 1.12f })
            mesh.Beam(corner + new Vector3(0.02f, v, 0), corner + new Vector3(0.02f, v, 0.74f), 0.045f, Paint.Trunk);
        for (var row = 0; row < 3; row++)
        {
            // Rows slope in turn to one side and the other. The board starts lower by slant and
            // rises by twice that over its length, so its middle stays at the row's height.
            var slant = row % 2 == 0 ? 0.035f : -0.035f;
            var board = corner + new Vector3(0, -0.04f, 0.06f + row * 0.25f - slant);
            mesh.Box(board, new(0.20f, 0, 0), new(0, 1.20f, slant * 2), new(0, 0, 0.025f), Paint.Wood);
            // Each pot is raised by the slope at its own position, in addition to the board's
            // thickness of 0.025. In row 0 that is 0.033 for the first and 0.086 for the last, so
            // the pots neither float nor sink.
            for (var i = 0; i < 5; i++)
                mesh.Put(Pot(row * 5 + i, glaze), board + new Vector3(0.10f, 0.14f + i * 0.225f,
                    0.025f + slant * 2 * (0.14f + i * 0.225f) / 1.2f));
        }
    }

    private static void Corner(Plot plot, Vector3 corner)
    {
        var wall = Paint.Brick(0xD8A070);
        plot.Box(corner.X, corner.Y, 0.07f, 0.52f, 0.30f, wall);
        plot.Box(corner.X, corner.Y, 0.50f, 0.07f, 0.30f, wall);
        plot.Box(corner.X - 0.015f, corner.Y - 0.015f, 0.10f, 0.55f, 0.03f, Paint.White, corner.Z + 0.30f);
        plot.Box(corner.X - 0.015f, corner.Y - 0.015f, 0.53f, 0.10f, 0.03f, Paint.White, corner.Z + 0.30f);
        // This pot is turned here directly, because Pot tilts whatever it returns and this one has
        // to stand straight.
        plot.Mesh.Lathe(corner + new Vector3(0.21f, 0.21f, 0), [new(0.055f, 0), new(0.085f, 0.09f), new(0.045f, 0.19f), new(0.045f, 0.21f),
            new(0.065f, 0.24f), new(0.040f, 0.24f), new(0.03f, 0.2f)], Paint.Lacquer(0xFFC23C), 24);
    }

    private static void Wheel(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.15f, 0), new(0.15f, 0.03f), new(0.03f, 0.03f), new(0.03f, 0.15f), new(0.13f, 0.15f), new(0.13f, 0.18f),
            new(0, 0.18f)], Paint.Wood, 28, sharp: true);
        // The clay starts 0.01 below the top of the wheel, so no gap shows. Its radius shrinks
        // from 0.075 to 0.045 about a third of the way up and then widens to 0.104, while the sine
        // shifts it from side to side.
        mesh.Tube(t => foot + new Vector3(0.025f * MathF.Sin(t * 9), -0.025f * MathF.Sin(t * 9), 0.17f + t * 0.20f),
            t => 0.075f - 0.030f * MathF.Sin(t * 5), Paint.Lacquer(0xA8704A), 20, 18);
    }
}
