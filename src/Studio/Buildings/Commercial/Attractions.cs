/*
 * Builds a big wheel with its ticket booth, boarding platform and surroundings as one mesh for the
 * studio catalogue. BigWheel creates the plot, places wheel parts through its local Rim function,
 * and then calls Platform, which adds to the same plot. The cabin numbered Home gets Curtains in
 * place of a railing, plus a small white box.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Attractions : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("bigWheel", 3, BigWheel).WithNearShadows(),
    ];

    /// <summary>A big wheel on 3×3 tiles, which faces the lower left. One of its cabins is furnished as a home.</summary>
    public static Mesh BigWheel()
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var (mesh, white) = (plot.Mesh, Paint.Lacquer(0xFFFFFF));
        var hub = new Vector3(1.5f, 1.06f, 1.68f);
        const float radius = 1.28f, half = 0.16f;
        const int cabins = 12;
        // Turns a fraction of a full turn into a point on the wheel: 0 points along u, 0.25
        // straight up and 0.75 straight down. The side value shifts the point along v, from one
        // ring to the other.
        Vector3 Rim(float part, float reach, float side) =>
            hub + new Vector3(MathF.Cos(part * MathF.Tau) * reach, side, MathF.Sin(part * MathF.Tau) * reach);

        foreach (var side in new[] { -half, half })
        {
            // Each ring is drawn as 36 straight beams. The number is even, so the red and white
            // pieces still alternate where the ring closes.
            for (var i = 0; i < cabins * 3; i++)
            {
                float from = i / (cabins * 3f), to = (i + 1) / (cabins * 3f);
                mesh.Beam(Rim(from, radius, side), Rim(to, radius, side), 0.050f, i % 2 == 0 ? Paint.Lacquer(0xF0503C) : white);
                mesh.Beam(Rim(from, radius * 0.55f, side), Rim(to, radius * 0.55f, side), 0.026f, white);
            }
            for (var i = 0; i < cabins; i++) mesh.Beam(hub + new Vector3(0, side, 0), Rim(i / (float)cabins, radius, side), 0.026f, white);
            foreach (var foot in new[] { -0.80f, 0.80f })
                mesh.Beam(new(hub.X + foot, hub.Y + side * 3.0f, 0), hub + new Vector3(0, side * 1.7f, 0), 0.075f, Paint.Lacquer(0x3C8FE0));
        }
        mesh.Beam(hub - new Vector3(0, 0.28f, 0), hub + new Vector3(0, 0.28f, 0), 0.12f, Paint.Gold);
        mesh.Ellipsoid(hub + new Vector3(0, 0.28f, 0), new(0.15f, 0.05f, 0.15f), Paint.Gold, 12);

        uint[] colours = [0xFF5A4A, 0xFFC22E, 0x4CC25A, 0x38A8F0, 0xA86BE8, 0xFF7FB4];
        for (var i = 0; i < cabins; i++)
        {
            // The 0.17 is taken off in z whatever the angle, so cabins hang upright below the rim.
            // The lowest one, number 9, has its floor at 1.68 - 1.28 - 0.17 - 0.09 = 0.14, which
            // limits how far the hub can drop or the radius grow above the platform.
            var place = Rim(i / (float)cabins, radius, 0) - new Vector3(0, 0, 0.17f);
            // With 12 cabins and 6 colours, opposite cabins share a colour.
            var paint = Paint.Lacquer(colours[i % colours.Length]);
            mesh.Lathe(place, [new(0.06f, -0.09f), new(0.125f, -0.06f), new(0.13f, 0.01f)], paint, 16);
            mesh.Lathe(place, [new(0.115f, 0.01f), new(0.115f, 0.09f)], i == Home ? Curtains : Paint.Railing, 16);
            mesh.Lathe(place, [new(0.145f, 0.09f), new(0.10f, 0.14f), new(0, 0.16f)], paint, 16);
            if (i == Home) mesh.Box(place + new Vector3(-0.045f, 0.125f, -0.05f), new(0.09f, 0, 0), new(0, 0.05f, 0), new(0, 0, 0.06f),
                Paint.Lacquer(0xFFFFFF));
        }
        var booth = plot.Box(2.22f, 1.92f, 0.46f, 0.42f, 0.42f, Paint.Plaster(0xFFE3A3));
        booth.Band(0.12f, 0.03f, Paint.White, 0.03f);
        booth.Hip(0.24f, Paint.RoofTiles(0xF0503C), 0.08f);
        foreach (var face in booth.Walls) face.Windows(1, 0.17f, 0.24f, 0.16f, cross: false);
        Platform(plot);
        mesh.Merge(Decor.FlowerBed(), new(0.26f, 1.86f, 0));
        foreach (var (u, v) in new[] { (0.20f, 2.80f), (2.80f, 2.80f), (2.80f, 1.60f) }) mesh.Lamp(u, v, 0.62f);
        foreach (var u in new[] { 0.34f, 2.36f }) mesh.Bench(u, 2.78f);
        for (var i = 0; i < 5; i++) mesh.Bush(2.82f, 0.24f + i * 0.24f, 0.10f, seed: i, flowers: true);
        return mesh;
    }

    /// <summary>
    /// Must stay below the 12 cabins, or no cabin is furnished. Number 10 sits at 300 degrees, one
    /// place past the lowest cabin towards higher u.
    /// </summary>
    private const int Home = 10;

    private static readonly Material Curtains = Paint.Stripes(0xFFFFFF, 0xE8503C) with
    {
        Pattern = (uv, c) => MathF.Sin(uv.X * 60) > 0 ? c : Colour.Linear(0xF0907C),
    };

    /// <summary>Adds the platform at which visitors get in, with a carpet and railings.</summary>
    private static void Platform(Plot plot)
    {
        plot.Box(1.10f, 1.46f, 0.80f, 0.40f, 0.10f, Paint.Wood);
        plot.Box(1.30f, 1.86f, 0.40f, 0.14f, 0.05f, Paint.Wood);
        // The carpet starts at v 1.99, so it overlaps the step, which ends at 2.00, by 0.01 and
        // leaves no gap.
        plot.Box(1.34f, 1.99f, 0.32f, 0.92f, 0.008f, Paint.Plaster(0xE8503C));
        foreach (var u in new[] { 1.24f, 1.76f })
        {
            for (var i = 0; i < 4; i++)
                plot.Mesh.Lathe(new(u, 2.06f + i * 0.27f, Plot.Slab),
                    [new(0.035f, 0), new(0.014f, 0.02f), new(0.014f, 0.17f), new(0.026f, 0.19f), new(0, 0.21f)], Paint.Gold, 10);
            // The rope spans 0.81, three post gaps of 0.27. The absolute sine is zero at t = 0,
            // 1/3, 2/3 and 1, so the rope is at full height at the posts and sags 0.05 between
            // them. Change the number of posts and the factor 3 together.
            plot.Mesh.Tube(t => new(u, 2.06f + t * 0.81f, 0.20f - 0.05f * MathF.Abs(MathF.Sin(t * 3 * MathF.PI))), 0.013f,
                Paint.Lacquer(0xD83A50), 24, 6);
        }
    }
}
