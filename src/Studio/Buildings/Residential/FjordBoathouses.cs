/*
 * Builds a row of four snowy boathouses on piles above 2×2 tiles of water, in three colour
 * combinations. Each function in Works passes four wall colours and a new mesh for the object on
 * the jetty to Houses. Houses takes the height and depth of each house from parallel arrays, then
 * adds the outer side wall, chimney, boat, tail and jetty at fixed places that match those
 * numbers. Pile, Boat and Tail supply the parts that stand or float in the water, whose surface is
 * at height zero.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class FjordBoathouses : ICatalogue
{
    private const uint Red = 0xD8402F, Amber = 0xF5AE34, White = 0xFFF4E4, Blue = 0x3F7FC4, Green = 0x4FA382, Plum = 0x9A5AA8;

    public IEnumerable<IStudioWork> Works => GridObject.Building("fjordBoathouses", 2,
        () => Houses(Red, Amber, White, Blue, WinterThings.Lantern()),
        () => Houses(Green, White, Red, Amber, WinterThings.Skis()),
        () => Houses(Amber, Blue, Plum, White, WinterThings.Sledge()));

    /// <summary>A row of boathouses on 2×2 tiles of water. The tail of a whale shows in the last one.</summary>
    private static Mesh Houses(uint first, uint second, uint third, uint fourth, Mesh atDoor)
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        var walls = new[] { first, second, third, fourth };
        // These arrays and walls share one index, the house number. The fronts differ, so the row
        // has a staggered face.
        var (heights, fronts) = (new[] { 1.06f, 0.84f, 1.00f, 0.78f }, new[] { 1.40f, 1.50f, 1.36f, 1.44f });
        const float width = 0.43f;
        for (var i = 0; i < 4; i++)
        {
            var (wall, u) = (Paint.Planks(walls[i]), 0.10f + i * width);
            // Each house is 0.012 narrower than its pitch of 0.43, which leaves a slit between
            // neighbours. The floor is 0.13 above the water.
            var house = plot.Box(u, 0.18f, width - 0.012f, fronts[i] - 0.18f, heights[i], wall, 0.13f);
            house.Gable(0.52f, Paint.RoofTiles(i % 2 == 0 ? 0x56607Cu : 0x7A5244u), wall, alongV: true, overhang: 0.035f);
            // The snow repeats the rise, direction and overhang of the gable. If these differ, it
            // no longer follows the roof.
            house.SnowOnGable(0.52f, alongV: true, overhang: 0.035f, reach: 0.74f, thickness: 0.16f, seed: i * 7);
            var front = house.Left;
            // Houses 1 and 3 get a dark surface that reads as an open gate: the boat lies in front
            // of one and the tail rises near the other. The other two have plank doors.
            var gate = i is 1 or 3 ? Paint.Plaster(0x2E2C44) : Paint.Planks(i == 0 ? 0x7E4A28u : 0x3F6FA8u);
            front.Arched(0.075f, -0.09f, 0.27f, 0.44f, Paint.White, cross: false, pane: gate);
            front.Lit(0.125f, 0.47f, 0.16f, 0.17f);
            // The upper window ends at 0.80 + 0.15 = 0.95, so only walls higher than that, those
            // of houses 0 and 2, have room for it.
            if (heights[i] > 0.95f) front.Lit(0.135f, 0.80f, 0.14f, 0.15f);
            front.LitPorthole(0.209f, heights[i] + 0.17f, 0.050f);
            foreach (var pile in new[] { u + 0.03f, u + width - 0.03f }) Pile(mesh, pile, fronts[i] - 0.02f, 0.16f);
        }
        // This wall describes the outer side of house 3, starting at its front corner and running
        // back. Its width is 1.44 - 0.18 = 1.26 and its height that of the house, so adjust both
        // literals when the arrays change.
        var side = new Wall(mesh, new(0.10f + width * 4 - 0.012f, fronts[3], 0.13f), -Vector3.UnitY, Vector3.UnitX, 1.26f, 0.78f);
        foreach (var x in new[] { 0.14f, 0.52f, 0.90f }) side.Lit(x, 0.22f, 0.19f, 0.22f, shutters: Paint.Planks(walls[1]));
        foreach (var v in new[] { 0.22f, 0.62f, 1.02f }) Pile(mesh, 1.80f, v, 0.16f);
        plot.Box(0.68f, 0.46f, 0.12f, 0.12f, 0.50f, Paint.Brick(0xC96A4C), 1.20f).Band(0.46f, 0.04f, Paint.White, 0.018f);
        // The chimney ends at 1.20 + 0.50 = 1.70. The snow cap starts there and projects 0.015 on
        // each side.
        mesh.SnowOn(new(0.665f, 0.445f, 1.70f), 0.15f, 0.15f, 0.045f);
        mesh.Smoke(new(0.74f, 0.52f, 1.74f));

        mesh.Merge(Boat(), new(0.745f, 1.62f, 0));
        mesh.Put(Tail(), new(1.70f, 1.72f, 0), heading: 45);
        mesh.Foam(1.575f, 1.595f, 0.135f, 0.06f, 4);
        var jetty = plot.Box(0.12f, 1.42f, 0.36f, 0.42f, 0.035f, Paint.Planks(0xB07A48), 0.10f);
        // These piles rise 0.065 above the jetty, whose top is at 0.135.
        foreach (var (u, v) in new[] { (0.15f, 1.80f), (0.45f, 1.80f) }) Pile(mesh, u, v, 0.20f);
        mesh.Put(atDoor, new(0.30f, 1.68f, jetty.Top), heading: 60, scale: 0.95f);
        mesh.Floe(1.20f, 1.84f, 0.12f, 0.035f, 2);
        return mesh;
    }

    private static void Pile(Mesh mesh, float u, float v, float height)
    {
        mesh.Lathe(new(u, v, 0), [new(0.032f, 0), new(0.030f, height), new(0, height)], Paint.Trunk, 10);
        // The foam seed depends on u alone, so piles in one line along v share it.
        mesh.Foam(u, v, 0.034f, 0.025f, (int)(u * 50));
    }

    private static Mesh Boat()
    {
        var (mesh, hull) = (new Mesh(), new Hull(0.56f, 0.21f, 0.10f) { Sheer = 0.05f });
        mesh.Merge(hull.Build(Paint.Lacquer(0xE8503C), Paint.Wood, Paint.White), Vector3.Zero);
        foreach (var u in new[] { -0.10f, 0.08f }) mesh.Box(new(u, -0.08f, 0.085f), new(0.05f, 0, 0), new(0, 0.16f, 0),
            new(0, 0, 0.015f), Paint.Wood);
        // The foam takes its outline from the hull and is added before the boat is turned, so both
        // turn together.
        mesh.Foam(hull, 0.03f);
        return mesh.Facing(1);
    }

    /// <summary>Builds the tail of the whale above the water; its back is along u.</summary>
    private static Mesh Tail() => Clay.Model(0.46f, figure =>
    {
        var skin = new FigureMaterial(0x5C6E92) { Gloss = 0.5f };
        // The back and two mirrored flukes meet at (0, 0.92, 0.02) and melt into one shape. The
        // function -p.Y is negative above the water, so Within keeps that part and cuts off the
        // start of the back at Y = -0.20.
        figure.Add(Shape.Melt(0.12f, Shape.Lock(new(0, -0.20f, -0.42f), new(0, 0.36f, -0.30f), new(0, 0.92f, 0.02f), 0.30f, 0.09f),
            Shape.Lock(new(0, 0.92f, 0.02f), new(-0.28f, 0.98f, 0.06f), new(-0.60f, 1.26f, 0.02f), 0.13f, 0.04f),
            Shape.Lock(new(0, 0.92f, 0.02f), new(0.28f, 0.98f, 0.06f), new(0.60f, 1.26f, 0.02f), 0.13f, 0.04f))
            .Within(new Shape(p => -p.Y, new(0, 9, 0), 9)), skin);
    }, 0.05f);
}
