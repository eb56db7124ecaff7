/*
 * Builds a snowy shop with a giant ball of wool on its roof as one mesh, in two variants that
 * differ in colours and in the object at the door. Shop stacks the roof, chimney, ball and scarf
 * from body.Top upwards, so they follow when the height of the body changes. Display and Scarf add
 * to that mesh, while Basket returns one of its own for Shop to place. The windows, the basket and
 * the loose ball outside take their colours from Skeins.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class WoolShop : ICatalogue
{
    private static readonly uint[] Skeins = [0xF0503C, 0xFFB82E, 0x3FA08C, 0x3F7FD0, 0xE9508C, 0x9A62D8, 0x7DB538];

    public IEnumerable<IStudioWork> Works => GridObject.Building("woolShop", 2,
        () => Shop(0xF0609C, 0x2F6FC0, WinterThings.Sledge()),
        () => Shop(0x35AEB4, 0xD8483C, WinterThings.Skis(0xF5A92E)));

    /// <summary>A wool shop on 2×2 tiles. Two needles, one of them a stolen minute hand, knit a scarf for the shop.</summary>
    private static Mesh Shop(uint wool, uint shutters, Mesh atDoor)
    {
        var plot = Snow.Yard(2);
        var mesh = plot.Mesh;
        var timber = Paint.Siding(0xA8683C);
        var blue = Paint.Planks(shutters);
        var body = plot.Box(0.22f, 0.20f, 1.40f, 1.28f, 0.56f, timber);
        body.Band(0, 0.07f, Paint.Stone(0xA9B2C2), 0.03f);
        // The body spans 0.22 to 1.62 in u and 0.20 to 1.48 in v. Three of its corners get a post,
        // centred on the corner; the one at (0.22, 0.20) gets none.
        foreach (var (u, v) in new[] { (0.22f, 1.48f), (1.62f, 1.48f), (1.62f, 0.20f) })
            mesh.Box(new(u - 0.035f, v - 0.035f, Plot.Slab), new(0.07f, 0, 0), new(0, 0.07f, 0), new(0, 0, 0.56f),
                Paint.Planks(0x7E4A28));
        plot.Box(0.10f, 0.08f, 1.64f, 1.52f, 0.06f, Paint.Planks(0x8A5230), body.Top);
        mesh.SnowOn(new(0.07f, 0.05f, body.Top + 0.06f), 1.70f, 1.58f, 0.11f);

        var front = body.Left;
        front.Door(0.60f, blue, 0.22f, 0.36f);
        Display(front, 0.10f, 0.38f, 0);
        Display(front, 0.94f, 0.36f, 3);
        front.Awning(0.06f, 0.47f, 0.46f, Paint.Stripes(wool, 0xFFFFFF), 0.13f);
        front.Awning(0.90f, 0.47f, 0.44f, Paint.Stripes(wool, 0xFFFFFF), 0.13f);
        foreach (var x in new[] { 0.22f, 0.78f }) body.Right.Lit(x, 0.17f, 0.21f, 0.22f, shutters: blue);
        plot.Box(0.76f, 1.51f, 0.34f, 0.20f, 0.05f, Paint.Planks(0x8A5230));
        mesh.SnowOn(new(0.75f, 1.50f, 0.075f), 0.36f, 0.22f, 0.025f);

        // The heights build on each other: the band ends at 0.38 + 0.05 = 0.43, the snow lies
        // there with a height of 0.05, and the smoke starts at 0.48.
        plot.Box(0.30f, 1.10f, 0.17f, 0.17f, 0.42f, Paint.Brick(0xC96A4C), body.Top).Band(0.38f, 0.05f, Paint.White, 0.02f);
        mesh.SnowOn(new(0.28f, 1.08f, body.Top + 0.43f), 0.21f, 0.21f, 0.05f);
        mesh.Smoke(new(0.385f, 1.185f, body.Top + 0.48f));
        // With its radius of 0.56 the ball reaches down to 0.62 - 0.56 = 0.06 above body.Top. That
        // is the upper side of the roof boards, so it rests on them and sinks into the snow.
        var ball = new Vector3(0.84f, 0.72f, body.Top + 0.62f);
        mesh.Ball(ball, 0.56f, wool, 8);
        var (right, up) = (Iso.ScreenRight, Vector3.UnitZ);
        mesh.MinuteHand(ball + right * 0.42f - up * 0.28f, ball - right * 0.52f + up * 1.00f, 0.076f);
        var (foot, tip) = (ball - right * 0.42f - up * 0.28f, ball + right * 0.52f + up * 0.94f);
        mesh.Beam(foot, tip, 0.062f, Paint.Lacquer(0xC98B4E));
        mesh.Ellipsoid(tip, new(0.085f), Paint.Lacquer(shutters), 14);

        Scarf(mesh, ball, body, wool);
        mesh.Put(Basket(), new(1.34f, 1.70f, Plot.Slab));
        mesh.Put(atDoor, new(0.44f, 1.76f, Plot.Slab), heading: 20, scale: 1.15f);
        mesh.Ball(new(1.78f, 1.12f, 0.12f), 0.10f, Skeins[3], 5);
        mesh.SnowHeap(1.80f, 0.62f, 0.12f, 0.10f);
        mesh.Pine(1.81f, 0.24f, 0.62f, seed: 4);
        mesh.SnowHeap(0.18f, 1.78f, 0.12f);
        return mesh;
    }

    /// <summary>Adds a wide window full of wool.</summary>
    private static void Display(Wall wall, float x, float width, int first)
    {
        wall.Lit(x, 0.12f, width, 0.27f, snow: false);
        for (var i = 0; i < 8; i++)
        {
            // The integer division i / 4 gives the row before it is multiplied, and i % 4 gives
            // the column. Ball 5 is in row 1 and column 1, at a height of 0.165 + 0.115 = 0.28.
            var place = wall.Place(x + width * (i % 4 + 0.5f) / 4, 0.165f + i / 4 * 0.115f, 0.035f);
            wall.Mesh.Ellipsoid(place, new(0.042f), Paint.Plaster(Skeins[(i + first) % Skeins.Length]), 8);
        }
    }

    /// <summary>Adds the unfinished scarf, which hangs from the needles over the ball of wool and the eave.</summary>
    private static void Scarf(Mesh mesh, Vector3 ball, Solid body, uint wool)
    {
        var knit = Wool.Striped(0.11f, false, 0xFFF6E8, 0x3F7FD0, 0xFFF6E8, wool);
        var eave = new Vector3(1.80f, 0.90f, body.Top + 0.14f);
        var path = Shaping.Bow(ball + new Vector3(-0.02f, -0.02f, 0.60f), ball + new Vector3(0.80f, 0.10f, 0.72f),
            eave + new Vector3(-0.30f, 0, 0.10f), eave);
        // Up to t = 0.72 the scarf follows the bow to the eave, and the rest hangs straight down
        // by 0.32; t = 0.86 is halfway, 0.16 down. Dividing by 0.72 and 0.28 stretches each part
        // to a full 0 to 1, so the two numbers must add up to 1.
        mesh.Sheet((across, t) =>
        {
            var place = t < 0.72f ? path(t / 0.72f) : eave + new Vector3(0.012f, 0, -0.32f * (t - 0.72f) / 0.28f);
            return place + new Vector3(0, 0.15f - across * 0.30f, 0.02f * MathF.Sin(across * MathF.PI));
        }, knit, 8, 40, new(0.30f, 1.2f));
    }

    private static Mesh Basket()
    {
        var mesh = new Mesh();
        mesh.Lathe(Vector3.Zero, [new(0.11f, 0), new(0.14f, 0.11f), new(0.15f, 0.11f), new(0.15f, 0.13f), new(0.12f, 0.13f)],
            Paint.Planks(0xD8A262), 18);
        foreach (var (i, u, v) in new[] { (0, 0.05f, 0.05f), (1, -0.06f, 0.04f), (2, 0.04f, -0.06f), (4, -0.04f, -0.05f) })
            mesh.Ball(new(u, v, 0.15f), 0.075f, Skeins[i], 4, i);
        return mesh;
    }
}
