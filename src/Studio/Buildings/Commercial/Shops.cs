using System.Numerics;

namespace Harborside.Studio;

public sealed class Shops : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("cornerCafe", 1,
            () => Corner(new(0xFFF0CF, 0xE8693C, 0x27A38B), "CAFÉ"),
            () => Corner(new(0xBFE3F7, 0xD84A3E, 0xF5A92E), "CAFÉ"),
            () => Corner(new(0xFFDF98, 0x3FA08C, 0xE9508C), "CAFÉ")),
        .. GridObject.Building("flowerShop", 1,
            () => Corner(new(0xFFD3DC, 0x7A62C8, 0xE9508C), "ROSES"),
            () => Corner(new(0xFFF2DA, 0x4C78C8, 0xF5A92E), "ROSES"),
            () => Corner(new(0xB4E8C8, 0xE9508C, 0x7A62C8), "ROSES")),
        .. GridObject.Building("bakery", 2,
            () => Bakery(new(0xFFE6B8, 0xB5573C, 0xE4573D)),
            () => Bakery(new(0xFFE6B8, 0xB5573C, 0x2F8FC0))),
        .. GridObject.Building("officeTower", 2, () => Office(new(0xC7CCD6, 0xFFFFFF, 0xFFB52E))),
        .. GridObject.Building("hotel", 3,
            () => Hotel(new(0xFFF3E0, 0xE9457A, 0xFFC46B)),
            () => Hotel(new(0xFFF3E0, 0x2F8FC0, 0x7FD0C0))),
    ];

    /// <summary>1×1 corner shop: big windows, awnings, a sign and a flat above.</summary>
    public static Mesh Corner(Scheme scheme, string name)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var (wall, trim) = (Paint.Plaster(scheme.Wall), Paint.Plaster(scheme.Trim));
        var cloth = Paint.Stripes(scheme.Accent, 0xFFFFFF);
        var body = plot.Box(0.12f, 0.12f, 0.72f, 0.68f, 0.98f, wall);
        body.Band(0.52f, 0.04f, trim);
        body.Left.ShopWindow(0.36f, 0.30f, 0.24f);
        body.Left.Door(0.08f, Paint.Planks(scheme.Accent), glass: true);
        body.Right.ShopWindow(0.08f, 0.52f, 0.24f);
        body.Left.Awning(0.02f, 0.50f, 0.68f, cloth);
        body.Right.Awning(0.02f, 0.50f, 0.64f, cloth);
        body.Left.Sign(0.10f, 0.56f, 0.52f, 0.15f, Signs.Word(name, scheme.Accent, 0xFFFFFF, 3.6f));
        body.Left.Windows(2, 0.74f, 0.17f, 0.17f);
        body.Right.Windows(2, 0.66f, 0.18f, 0.22f, flowers: true);
        body.Hip(0.28f, Paint.RoofTiles(scheme.Roof), 0.06f, trim);
        return plot.Mesh;
    }

    /// <summary>2×2 bakery with an oven chimney and tables outside.</summary>
    public static Mesh Bakery(Scheme scheme)
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var (wall, trim, roof) = (Paint.Plaster(scheme.Wall), Paint.Plaster(scheme.Trim), Paint.RoofTiles(scheme.Roof));
        var cloth = Paint.Stripes(scheme.Accent, 0xFFFFFF);
        var oven = plot.Box(0.20f, 0.24f, 0.40f, 0.36f, 1.50f, Paint.Brick(0xD0714E));
        oven.Band(1.44f, 0.07f, trim, 0.03f);
        var body = plot.Box(0.18f, 0.34f, 1.50f, 0.94f, 0.62f, wall);
        body.Band(0, 0.08f, Paint.Stone(0xC2A98F), 0.02f);
        body.Gable(0.50f, roof, wall, overhang: 0.10f);
        body.Left.Door(0.64f, Paint.Planks(scheme.Accent), 0.24f, 0.36f, glass: true);
        body.Left.ShopWindow(0.10f, 0.44f, 0.24f);
        body.Left.ShopWindow(0.98f, 0.44f, 0.24f);
        body.Left.Awning(0.04f, 0.50f, 0.56f, cloth);
        body.Left.Awning(0.92f, 0.50f, 0.56f, cloth);
        body.Right.Windows(2, 0.18f, 0.22f, 0.26f, shutters: Paint.Planks(scheme.Accent));
        body.Right.Sign(0.24f, 0.62f, 0.46f, 0.17f, Signs.Word("BREAD", scheme.Accent, 0xFFF3C8, 2.8f));
        Doughnut(plot.Mesh, new(0.93f, 1.30f, 0.92f));
        plot.Parasol(0.42f, 1.68f, scheme.Accent);
        plot.Parasol(1.30f, 1.68f, scheme.Accent);
        plot.Mesh.Bush(1.84f, 1.84f, 0.09f, seed: 3, flowers: true);
        return plot.Mesh;
    }

    /// <summary>2×2 glass office tower.</summary>
    public static Mesh Office(Scheme scheme, int storeys = 9)
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var trim = Paint.Plaster(scheme.Trim);
        var height = storeys * 0.26f;
        var hall = plot.Box(0.18f, 0.18f, 1.54f, 1.54f, 0.40f, Paint.Stone(scheme.Wall));
        foreach (var face in hall.Walls)
        {
            face.Windows(4, 0.04f, 0.26f, 0.28f, cross: false);
            face.Panel(0.40f, 0.34f, face.Width - 0.80f, 0.05f, 0.22f, Paint.Plaster(scheme.Accent));
        }
        hall.Flat(Paint.Lawn, trim);
        var low = plot.Box(0.28f, 0.62f, 1.32f, 0.98f, height * 0.66f, Paint.Curtain, z: 0.42f);
        low.Flat(Paint.Concrete, trim, 0.06f);
        new Solid(plot.Mesh, low.Min + new Vector3(1.0f, 0, 0), low.Size with { X = 0.3f }).Machines(1);
        var tall = plot.Box(0.28f, 0.28f, 1.00f, 0.90f, height, Paint.Curtain, z: 0.42f);
        tall.Flat(Paint.Concrete, trim, 0.08f);
        plot.Box(0.50f, 0.50f, 0.36f, 0.30f, 0.16f, Paint.Concrete, z: tall.Top);
        plot.Mesh.Beam(new(0.95f, 0.45f, tall.Top), new(0.95f, 0.45f, tall.Top + 0.55f), 0.03f, Paint.White);
        plot.Mesh.Ellipsoid(new(0.95f, 0.45f, tall.Top + 0.57f), new(0.035f), Paint.Lamp(0xFF4A3C), 8);
        foreach (var i in Enumerable.Range(0, 3)) plot.Mesh.Bush(1.84f, 0.40f + i * 0.50f, 0.09f, seed: i);
        return plot.Mesh;
    }

    /// <summary>3×3 beach hotel: stepped wings, balconies, a roof sign.</summary>
    public static Mesh Hotel(Scheme scheme)
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var (wall, trim, accent) = (Paint.Plaster(scheme.Wall), Paint.Plaster(scheme.Trim), Paint.Plaster(scheme.Accent));
        var wing = plot.Box(0.16f, 0.20f, 2.60f, 1.06f, Solid.StoreyHeight * 4, wall);
        var core = plot.Box(1.02f, 0.16f, 0.90f, 1.24f, Solid.StoreyHeight * 6, accent);
        wing.Band(0, 0.10f, Paint.Stone(0xC9BFB2), 0.02f);
        for (var storey = 0; storey < 4; storey++)
        {
            var floor = storey * Solid.StoreyHeight;
            foreach (var x in new[] { 0.08f, 0.48f, 1.84f, 2.24f })
            {
                wing.Left.Window(x, floor + 0.09f, 0.26f, 0.26f, cross: false);
                if (storey > 0) wing.Left.Balcony(x - 0.03f, floor, 0.32f, trim, trim, 0.13f);
            }
            wing.Right.Windows(3, floor + 0.11f, 0.20f, 0.24f);
        }
        for (var storey = 1; storey < 6; storey++)
        {
            core.Left.Windows(2, storey * Solid.StoreyHeight + 0.10f, 0.28f, 0.26f, cross: false);
            if (storey > 3) core.Right.Windows(3, storey * Solid.StoreyHeight + 0.10f, 0.24f, 0.26f, cross: false);
        }
        core.Left.Door(0.27f, accent, 0.36f, 0.32f, glass: true);
        core.Left.Awning(0.10f, 0.46f, 0.70f, Paint.Stripes(scheme.Roof, 0xFFFFFF), 0.30f);
        wing.Flat(Paint.Tiles(0xE8B98A, 0.14f), trim);
        core.Machines(2, seed: 3);
        core.Flat(Paint.Concrete, trim, 0.10f, 0.05f);
        var roof = plot.Box(1.08f, 1.18f, 0.78f, 0.06f, 0.30f, Paint.Plaster(scheme.Roof), core.Top + 0.05f);
        roof.Left.Sign(0.02f, 0.02f, 0.74f, 0.26f, Signs.Word("HOTEL", scheme.Roof, 0xFFFFFF, 2.8f));
        foreach (var u in new[] { 0.24f, 0.66f, 2.20f, 2.62f }) plot.Mesh.Palm(u, 1.66f, 0.62f, seed: (int)(u * 10));
        return plot.Mesh;
    }

    /// <summary>A giant doughnut facing the street.</summary>
    private static void Doughnut(Mesh mesh, Vector3 centre)
    {
        var (dough, icing) = (Paint.Lacquer(0xE2A255), Paint.Lacquer(0xFF6FA8));
        const int parts = 30;
        for (var i = 0; i < parts; i++)
        {
            var angle = i * MathF.Tau / parts;
            var ring = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            mesh.Ellipsoid(centre + ring * 0.17f, new(0.088f), dough, 8);
            mesh.Ellipsoid(centre + ring * 0.17f + new Vector3(0, 0.022f, 0), new(0.082f + 0.008f * MathF.Sin(angle * 5)), icing, 8);
            var sprinkle = centre + ring * (0.15f + 0.05f * (i % 3)) + new Vector3(0, 0.100f - 0.012f * (i % 3), 0);
            mesh.Ellipsoid(sprinkle, new(0.014f), Plants.Blossom(i + i / 6), 5);
        }
    }
}
