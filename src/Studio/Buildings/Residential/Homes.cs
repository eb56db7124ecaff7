using System.Numerics;

namespace Harborside.Studio;

/// <summary>Colours of one building; a variation is another scheme.</summary>
public sealed record Scheme(uint Wall, uint Roof, uint Accent, uint Trim = 0xFFF8EC);

public sealed class Homes : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("cottage", 1,
            () => Cottage(Sunny, level: 2),
            () => Cottage(Coral, level: 2),
            () => Cottage(Mint, level: 2),
            () => Cottage(Sky, level: 2)),
        .. GridObject.Building("townhouse", 1,
            () => Townhouse(new(0xE58A62, 0x5B6C92, 0x2E8F86)),
            () => Townhouse(new(0xF2C07A, 0xC8503C, 0x3A6FA8), storeys: 4),
            () => Townhouse(new(0xD8553F, 0x3FA08C, 0xF5A92E)),
            () => Townhouse(new(0xBFE3F7, 0x7A62C8, 0xE9508C), storeys: 4)),
        .. GridObject.Building("villa", 2,
            () => Villa(new(0xFFF2DA, 0xEE6A34, 0x1FA3B4)),
            () => Villa(new(0xFFD9C2, 0x4F86C6, 0xF2A03C)),
            () => Villa(new(0xB4E8C8, 0xD84A3E, 0xF5A92E)).Mirrored(),
            () => Villa(new(0xFFDF98, 0x3FA08C, 0xE9508C)).Mirrored()),
        .. GridObject.Building("balconyHouse", 2,
            () => Apartments(new(0xFFE7C2, 0xFFFFFF, 0xF2775A)),
            () => Apartments(new(0xD6ECF6, 0xFFFFFF, 0x4FA8C8), storeys: 4),
            () => Apartments(new(0xFFD3DC, 0xFFFFFF, 0x7A62C8)),
            () => Apartments(new(0xD8F0C0, 0xFFFFFF, 0xF5A92E), storeys: 4)),
        .. GridObject.Building("roundTower", 2,
            () => Tower(new(0xE6DCCC, 0xFFFFFF, 0xFF9A5C)),
            () => Tower(new(0xE6DCCC, 0xFFFFFF, 0x3FA08C))),
    ];

    public static readonly Scheme Sunny = new(0xFFDF98, 0xEE5A34, 0x2499B0);
    public static readonly Scheme Coral = new(0xFFAE92, 0x4C78C8, 0xFFE9B8);
    public static readonly Scheme Mint = new(0xB4E8C8, 0xD84A3E, 0xF5A92E);
    public static readonly Scheme Sky = new(0xBFE3F7, 0xF08A2C, 0xE2504A);

    /// <summary>1×1. Level 2 adds a chimney, a fence, flowers and a letterbox for sixty years of letters.</summary>
    public static Mesh Cottage(Scheme scheme, int level = 1)
    {
        var plot = new Plot(1, 1, Paint.Lawn);
        var (wall, roof, accent, trim) = (Paint.Siding(scheme.Wall), Paint.RoofTiles(scheme.Roof), Paint.Planks(scheme.Accent),
            Paint.Plaster(scheme.Trim));
        var body = plot.Box(0.15f, 0.14f, 0.66f, 0.60f, 0.50f, wall);
        body.Band(0, 0.06f, Paint.Stone(0xC9BFB2), 0.02f);
        body.Gable(0.36f, roof, wall, alongV: true, overhang: 0.08f, trim: trim);
        body.Left.Door(0.08f, accent);
        body.Left.Window(0.38f, 0.15f, 0.19f, 0.22f, flowers: level > 1);
        body.Left.Window(0.26f, 0.52f, 0.14f, 0.14f);
        body.Right.Windows(1, 0.13f, 0.22f, 0.20f, shutters: accent);
        plot.Path(0.23f, 0.74f, 0.20f, 0.22f);
        if (level > 1) plot.Mesh.Fence(new(0.46f, 0.94f, 0), new(0.94f, 0.94f, 0), trim);
        if (level > 1) plot.Mesh.Fence(new(0.94f, 0.94f, 0), new(0.94f, 0.08f, 0), trim);
        if (level > 1) plot.Mesh.Smoke(new(0.67f, 0.27f, 0.99f));
        if (level > 1) plot.Box(0.62f, 0.22f, 0.10f, 0.10f, 0.50f, Paint.Brick(0xC96A4C), z: 0.48f).Band(0.46f, 0.04f, trim, 0.015f);
        if (level > 1) plot.Mesh.Put(Post.Letterbox(0xE23B3B), new(0.13f, 0.88f, Plot.Slab - 0.08f), heading: -20, scale: 1.55f);
        plot.Mesh.Bush(0.90f, 0.66f, 0.08f, seed: 1, flowers: true);
        plot.Mesh.Bush(0.91f, 0.42f, 0.07f, seed: 2);
        plot.Mesh.Bush(0.62f, 0.88f, 0.07f, seed: 3, flowers: level > 1);
        return plot.Mesh;
    }

    /// <summary>2×2, an L-shaped house with a pool.</summary>
    public static Mesh Villa(Scheme scheme)
    {
        var plot = new Plot(2, 2, Paint.Lawn);
        var (wall, roof, accent) = (Paint.Plaster(scheme.Wall), Paint.RoofTiles(scheme.Roof), Paint.Planks(scheme.Accent));
        var main = plot.Box(0.16f, 0.16f, 1.20f, 0.74f, 0.92f, wall);
        var wing = plot.Box(0.20f, 0.82f, 0.66f, 0.62f, 0.50f, wall);
        main.Band(0, 0.06f, Paint.Stone(0xC9BFB2), 0.02f);
        wing.Band(0, 0.06f, Paint.Stone(0xC9BFB2), 0.02f);
        main.Hip(0.36f, roof);
        wing.Gable(0.30f, roof, wall, alongV: true);
        wing.Left.ShopWindow(0.13f, 0.40f, 0.24f);
        main.Left.Door(0.80f, accent);
        main.Left.Window(0.79f, 0.57f);
        main.Left.Balcony(0.70f, 0.46f, 0.42f, Paint.White, Paint.White);
        main.Right.Windows(2, 0.14f, shutters: accent);
        main.Right.Windows(2, 0.57f, shutters: accent);
        plot.Pool(1.06f, 1.16f, 0.66f, 0.58f);
        plot.Parasol(1.80f, 1.02f, scheme.Accent);
        plot.Mesh.Palm(0.42f, 1.74f, 0.86f, seed: 4);
        foreach (var i in Enumerable.Range(0, 4))
            plot.Mesh.Bush(1.52f + i * 0.11f, 0.20f + i % 2 * 0.05f, 0.09f, seed: i, flowers: i % 2 == 0);
        return plot.Mesh;
    }

    /// <summary>1×1, narrow brick house.</summary>
    public static Mesh Townhouse(Scheme scheme, int storeys = 3)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var (wall, trim, accent) = (Paint.Brick(scheme.Wall), Paint.Plaster(scheme.Trim), Paint.Planks(scheme.Accent));
        var body = plot.Box(0.12f, 0.12f, 0.72f, 0.70f, storeys * Solid.StoreyHeight + 0.04f, wall);
        body.Band(0, 0.07f, Paint.Stone(0xB9B2AA), 0.02f);
        body.Band(storeys * Solid.StoreyHeight - 0.02f, 0.07f, trim, 0.05f);
        body.Hip(0.26f, Paint.RoofTiles(scheme.Roof), 0.05f, trim);
        body.Left.Door(0.08f, accent);
        body.Left.Window(0.42f, Wall.Sill);
        body.Right.Windows(2);
        foreach (var (face, floor) in body.Storeys(storeys, first: 1))
            face.Windows(2, floor + 0.12f, 0.18f, 0.24f, frame: trim, flowers: floor < 0.5f && face == body.Left);
        plot.Mesh.Bush(0.92f, 0.90f, 0.07f, seed: 5, flowers: true);
        return plot.Mesh;
    }

    /// <summary>2×2, flats with balconies and a garden on the roof.</summary>
    public static Mesh Apartments(Scheme scheme, int storeys = 5)
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var (wall, trim, accent) = (Paint.Plaster(scheme.Wall), Paint.Plaster(scheme.Trim), Paint.Plaster(scheme.Accent));
        var height = storeys * Solid.StoreyHeight;
        var body = plot.Box(0.20f, 0.20f, 1.46f, 1.46f, height, wall);
        var bay = plot.Box(0.20f + 0.50f, 0.26f, 0.46f, 1.46f, height + 0.12f, accent);
        body.Band(0, 0.10f, Paint.Stone(0xB9B2AA), 0.02f);
        foreach (var (face, floor) in body.Storeys(storeys, first: 1))
        {
            face.Window(0.10f, floor + 0.10f, 0.28f, 0.25f, cross: false);
            face.Window(face.Width - 0.38f, floor + 0.10f, 0.28f, 0.25f, cross: false);
            face.Balcony(0.05f, floor, 0.38f, trim, trim);
            face.Balcony(face.Width - 0.43f, floor, 0.38f, trim, trim);
            if (face == body.Right) face.Windows(1, floor + 0.10f, 0.34f, 0.25f);
        }
        for (var storey = 1; storey < storeys; storey++) bay.Left.Windows(1, storey * Solid.StoreyHeight + 0.08f, 0.32f, 0.28f);
        body.Left.ShopWindow(0.08f, 0.34f);
        body.Left.ShopWindow(1.04f, 0.34f);
        bay.Left.Door(0.10f, accent, 0.26f, glass: true);
        body.Right.Windows(3, 0.12f, 0.30f, 0.24f);
        body.Flat(Paint.Lawn, trim);
        bay.Flat(Paint.Concrete, trim);
        bay.Machines(1, seed: 2);
        var garden = new Mesh();
        for (var i = 0; i < 3; i++) garden.Bush(1.42f, 0.50f + i * 0.36f, 0.12f, seed: i);
        plot.Mesh.Merge(garden, new(0, 0, body.Top));
        return plot.Mesh;
    }

    /// <summary>2×2 round tower of flats with a terrace on every storey.</summary>
    public static Mesh Tower(Scheme scheme, int storeys = 11)
    {
        const float storey = 0.26f, radius = 0.62f;
        var plot = new Plot(2, 2, Paint.Lawn);
        var (mesh, trim, accent) = (plot.Mesh, Paint.Plaster(scheme.Trim), Paint.Plaster(scheme.Accent));
        var foot = plot.Box(0.20f, 0.20f, 1.56f, 1.56f, 0.34f, Paint.Stone(scheme.Wall));
        foreach (var face in foot.Walls) face.Windows(4, 0.05f, 0.26f, 0.22f, cross: false);
        foot.Flat(Paint.Lawn, trim);
        var centre = new Vector3(0.98f, 0.98f, foot.Top);
        var top = storeys * storey;
        mesh.Lathe(centre, [new(radius, 0), new(radius, top)], Paint.Curtain, 48);
        for (var i = 1; i < storeys; i++)
        {
            var floor = centre + new Vector3(0, 0, i * storey);
            mesh.Lathe(floor, [new(radius, -0.05f), new(0.74f, -0.05f), new(0.74f, 0), new(radius, 0)], i % 4 == 0 ? accent : trim, 48,
                sharp: true);
            mesh.Lathe(floor, [new(0.725f, 0), new(0.725f, 0.075f)], Paint.Railing, 48);
        }
        var roof = centre + new Vector3(0, 0, top);
        mesh.Lathe(roof, [new(radius, -0.06f), new(0.78f, -0.06f), new(0.78f, 0.06f), new(0.70f, 0.06f), new(0.70f, 0), new(0, 0)], accent,
            48, sharp: true);
        mesh.Lathe(roof, [new(0.40f, 0), new(0.40f, 0.05f), new(0.33f, 0.05f), new(0.33f, 0.03f)], Paint.White, 36, sharp: true);
        mesh.Lathe(roof, [new(0.33f, 0.035f), new(0, 0.035f)], Paint.Water, 36);
        var garden = new Mesh();
        for (var i = 0; i < 5; i++) garden.Bush(0.98f - 0.53f * MathF.Cos(i * 0.5f), 0.98f - 0.53f * MathF.Sin(i * 0.5f), 0.10f, seed: i);
        mesh.Merge(garden, new(0, 0, roof.Z));
        return mesh;
    }
}
