/*
 * Builds the mesh of a bakery in two schemes that differ in one colour only. Bakery sets up the
 * chimney and the house on one Plot, and then places the shop front and the signs on the walls of
 * the house. Doughnut and HoleForSale add their parts to the same mesh, at a point that Bakery
 * gives them.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Shops : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("bakery", 2,
            () => Bakery(new(0xFFE6B8, 0xB5573C, 0xE4573D)),
            () => Bakery(new(0xFFE6B8, 0xB5573C, 0x2F8FC0))),
    ];

    /// <summary>A bakery on 2×2 tiles with a chimney and tables outside.</summary>
    public static Mesh Bakery(Scheme scheme)
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var wall = Paint.Plaster(scheme.Wall);
        var trim = Paint.Plaster(scheme.Trim);
        var roof = Paint.RoofTiles(scheme.Roof);
        var cloth = Paint.Stripes(scheme.Accent, 0xFFFFFF);
        var oven = plot.Box(0.20f, 0.24f, 0.40f, 0.36f, 1.50f, Paint.Brick(0xD0714E));
        oven.Band(1.44f, 0.07f, trim, 0.03f);
        plot.Mesh.Smoke(new(0.40f, 0.42f, 1.54f));
        var body = plot.Box(0.18f, 0.34f, 1.50f, 0.94f, 0.62f, wall);
        body.Band(0, 0.08f, Paint.Stone(0xC2A98F), 0.02f);
        body.Gable(0.50f, roof, wall, overhang: 0.10f);
        // v = 0.81 is the middle of the house, where the ridge runs, and 0.51 puts the gull just
        // above the gable's height of 0.50.
        plot.Mesh.LiveGull(new(1.64f, 0.81f, body.Top + 0.51f));
        body.Left.Door(0.64f, Paint.Planks(scheme.Accent), 0.24f, 0.36f, glass: true);
        body.Left.ShopWindow(0.10f, 0.44f, 0.24f);
        body.Left.ShopWindow(0.98f, 0.44f, 0.24f);
        body.Left.Awning(0.04f, 0.50f, 0.56f, cloth);
        body.Left.Awning(0.92f, 0.50f, 0.56f, cloth);
        body.Right.Windows(2, 0.18f, 0.22f, 0.26f, shutters: Paint.Planks(scheme.Accent));
        body.Right.Panel(0.26f, 0.60f, 0.42f, 0.22f, 0.05f, Paint.Plaster(scheme.Accent));
        plot.Mesh.Croissant(body.Right.Place(0.47f, 0.70f, 0.075f), new(0, -0.125f, 0), new(0, 0, 0.125f));
        Doughnut(plot.Mesh, new(0.93f, 1.30f, 0.92f));
        HoleForSale(plot.Mesh, new(0.88f, 1.70f, Plot.Slab));
        plot.Parasol(0.42f, 1.68f, scheme.Accent);
        plot.Parasol(1.30f, 1.68f, scheme.Accent);
        plot.Mesh.Bush(1.84f, 1.84f, 0.09f, seed: 3, flowers: true);
        return plot.Mesh;
    }

    /// <summary>Adds a pedestal with the piece from the hole of the doughnut on the roof.</summary>
    private static void HoleForSale(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.10f, 0), new(0.08f, 0.03f), new(0.08f, 0.08f), new(0.11f, 0.10f), new(0, 0.10f)], Paint.White, 20);
        // The dough starts at 0.09, slightly inside the plate at 0.10. The icing is a flatter ball
        // 0.02 further up: its top at 0.29 covers the dough's at 0.28, while the dough still shows
        // below.
        mesh.Ellipsoid(foot + new Vector3(0, 0, 0.185f), new(0.095f), Paint.Lacquer(0xE2A255), 14);
        mesh.Ellipsoid(foot + new Vector3(0, 0, 0.205f), new(0.094f, 0.094f, 0.085f), Paint.Lacquer(0xFF6FA8), 14);
    }

    /// <summary>Adds a giant doughnut that faces the street.</summary>
    private static void Doughnut(Mesh mesh, Vector3 centre)
    {
        var (dough, icing) = (Paint.Lacquer(0xE2A255), Paint.Lacquer(0xFF6FA8));
        const int parts = 30;
        for (var i = 0; i < parts; i++)
        {
            var angle = i * MathF.Tau / parts;
            var ring = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            // The beads are 0.036 apart and have a radius of 0.088, so they merge into one ring.
            mesh.Ellipsoid(centre + ring * 0.17f, new(0.088f), dough, 8);
            // The icing sits 0.022 nearer to the street, so the dough shows at the back. Its
            // radius changes between 0.074 and 0.090 in five waves, which makes the edge uneven.
            mesh.Ellipsoid(centre + ring * 0.17f + new Vector3(0, 0.022f, 0), new(0.082f + 0.008f * MathF.Sin(angle * 5)), icing, 8);
            var sprinkle = centre + ring * (0.15f + 0.05f * (i % 3)) + new Vector3(0, 0.100f - 0.012f * (i % 3), 0);
            mesh.Ellipsoid(sprinkle, new(0.014f), Plants.Blossom(i + i / 6), 5);
        }
    }
}
