/*
 * Supplies the colour scheme used by the houses and builds two of them, a cottage on 1×1 tile and
 * a villa on 2×2 tiles. Works joins both series, each with four colour variations, and two villas
 * are mirrored after they are built. Cottage and Villa are public and static, so other code can
 * build a single house without the catalogue. Both start from a lawn plot, add walls and roofs as
 * solids, attach doors and windows to the faces of those solids, and return the plot's mesh.
 */
namespace Harborside.Studio;

/// <summary>Colours of a building. Each variation has its own.</summary>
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
        .. GridObject.Building("villa", 2,
            () => Villa(new(0xFFF2DA, 0xEE6A34, 0x1FA3B4)),
            () => Villa(new(0xFFD9C2, 0x4F86C6, 0xF2A03C)),
            () => Villa(new(0xB4E8C8, 0xD84A3E, 0xF5A92E)).Mirrored(),
            () => Villa(new(0xFFDF98, 0x3FA08C, 0xE9508C)).Mirrored()),
    ];

    /// <summary>
    /// The cottages in Works use these four schemes. They are public, so a change of colour also
    /// reaches any other code that uses them.
    /// </summary>
    public static readonly Scheme Sunny = new(0xFFDF98, 0xEE5A34, 0x2499B0);
    public static readonly Scheme Coral = new(0xFFAE92, 0x4C78C8, 0xFFE9B8);
    public static readonly Scheme Mint = new(0xB4E8C8, 0xD84A3E, 0xF5A92E);
    public static readonly Scheme Sky = new(0xBFE3F7, 0xF08A2C, 0xE2504A);

    /// <summary>A cottage on 1×1 tile. Level 2 adds a chimney, a fence, flowers and a letterbox.</summary>
    public static Mesh Cottage(Scheme scheme, int level = 1)
    {
        var plot = new Plot(1, 1, Paint.Lawn);
        var wall = Paint.Siding(scheme.Wall);
        var roof = Paint.RoofTiles(scheme.Roof);
        var accent = Paint.Planks(scheme.Accent);
        var trim = Paint.Plaster(scheme.Trim);
        var body = plot.Box(0.15f, 0.14f, 0.66f, 0.60f, 0.50f, wall);
        body.Band(0, 0.06f, Paint.Stone(0xC9BFB2), 0.02f);
        body.Gable(0.36f, roof, wall, alongV: true, overhang: 0.08f, trim: trim);
        body.Left.Door(0.08f, accent);
        body.Left.Window(0.38f, 0.15f, 0.19f, 0.22f, flowers: level > 1);
        body.Left.Window(0.26f, 0.52f, 0.14f, 0.14f);
        body.Right.Windows(1, 0.13f, 0.22f, 0.20f, shutters: accent);
        // The path starts at the front wall, v = 0.14 + 0.60 = 0.74, and at u = 0.15 + 0.08 =
        // 0.23, where the door begins. Move it together with the door.
        plot.Path(0.23f, 0.74f, 0.20f, 0.22f);
        // The fence begins at u = 0.46, just past the path that ends at 0.43, so the way to the
        // door stays open. The next stretch continues from the same corner.
        if (level > 1) plot.Mesh.Fence(new(0.46f, 0.94f, 0), new(0.94f, 0.94f, 0), trim);
        if (level > 1) plot.Mesh.Fence(new(0.94f, 0.94f, 0), new(0.94f, 0.08f, 0), trim);
        // The smoke starts 0.01 above the chimney, which ends at 0.48 + 0.50 = 0.98, and over its
        // middle.
        if (level > 1) plot.Mesh.Smoke(new(0.67f, 0.27f, 0.99f));
        // The chimney starts at 0.48, around the top of the walls, so that it passes through the
        // sloping roof without a gap below.
        if (level > 1) plot.Box(0.62f, 0.22f, 0.10f, 0.10f, 0.50f, Paint.Brick(0xC96A4C), z: 0.48f).Band(0.46f, 0.04f, trim, 0.015f);
        if (level > 1) plot.Mesh.Put(Post.Letterbox(0xE23B3B), new(0.13f, 0.88f, Plot.Slab - 0.08f), heading: -20, scale: 1.55f);
        plot.Mesh.Bush(0.90f, 0.66f, 0.08f, seed: 1, flowers: true);
        plot.Mesh.Bush(0.91f, 0.42f, 0.07f, seed: 2);
        // Each level has this bush, but it blooms only from level 2. The tests are for level > 1,
        // so a higher level gives the same result as 2.
        plot.Mesh.Bush(0.62f, 0.88f, 0.07f, seed: 3, flowers: level > 1);
        return plot.Mesh;
    }

    /// <summary>An L-shaped villa with a pool on 2×2 tiles.</summary>
    public static Mesh Villa(Scheme scheme)
    {
        var plot = new Plot(2, 2, Paint.Lawn);
        var wall = Paint.Plaster(scheme.Wall);
        var roof = Paint.RoofTiles(scheme.Roof);
        var accent = Paint.Planks(scheme.Accent);
        var main = plot.Box(0.16f, 0.16f, 1.20f, 0.74f, 0.92f, wall);
        // The wing starts at v = 0.82, inside the main block that ends at 0.90. The overlap closes
        // the joint between the two.
        var wing = plot.Box(0.20f, 0.82f, 0.66f, 0.62f, 0.50f, wall);
        main.Band(0, 0.06f, Paint.Stone(0xC9BFB2), 0.02f);
        wing.Band(0, 0.06f, Paint.Stone(0xC9BFB2), 0.02f);
        main.Hip(0.36f, roof);
        wing.Gable(0.30f, roof, wall, alongV: true);
        wing.Left.ShopWindow(0.13f, 0.40f, 0.24f);
        // The wing covers the main front up to u = 0.86. The door starts at 0.16 + 0.80 = 0.96, so
        // it stays clear of it, and the balcony above has the window at 0.57 behind it.
        main.Left.Door(0.80f, accent);
        main.Left.Window(0.79f, 0.57f);
        main.Left.Balcony(0.70f, 0.46f, 0.42f, Paint.White, Paint.White);
        main.Right.Windows(2, 0.14f, shutters: accent);
        main.Right.Windows(2, 0.57f, shutters: accent);
        plot.Pool(1.06f, 1.16f, 0.66f, 0.58f);
        plot.Mesh.Put(Post.Letterbox(0xE23B3B), new(1.40f, 1.42f, 0), heading: -20, scale: 1.15f);   // the letterbox floats in the pool
        // The ring has the same centre as the letterbox, so move the two together.
        plot.Mesh.Ring(new(1.40f, 1.42f, 0.065f), new(0.055f, 0, 0), new(0, 0.055f, 0), 0.010f, Paint.Lamp(0xFFFFFF), 18, 6);
        plot.Parasol(1.80f, 1.02f, scheme.Accent);
        plot.Mesh.Palm(0.42f, 1.74f, 0.86f, seed: 4);
        // The remainder is taken before the multiplication, so v alternates between 0.20 and 0.25
        // and the bushes stand in a zigzag.
        foreach (var i in Enumerable.Range(0, 4))
            plot.Mesh.Bush(1.52f + i * 0.11f, 0.20f + i % 2 * 0.05f, 0.09f, seed: i, flowers: i % 2 == 0);
        return plot.Mesh;
    }
}
