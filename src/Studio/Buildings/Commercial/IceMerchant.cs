/*
 * Models an ice merchant's cart with its umbrella, ice block and drinks, in two colourings. Cart
 * builds in one plot from the bottom up: body, counter, wheels and handles, then the goods on the
 * counter. The heights low and top tie these together, as most goods are placed relative to top.
 * Flake returns a small mesh that Cart repeats along the front. The material Ice is shared by the
 * block, its drips and the falling drop.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class IceMerchant : ICatalogue
{
    private static readonly Material Ice = new(Colour.Linear(0xB8ECFF))
    {
        Gloss = 0.9f,
        Glow = 0.45f,
        Pattern = (uv, c) =>
        c * (0.92f + 0.16f * Noise.Smooth(uv * 14))
    };

    public IEnumerable<IStudioWork> Works => GridObject.Building("iceMerchant", 1,
        () => Cart(0x1FA8A8, 0xE8503C),
        () => Cart(0x8A5AD0, 0xF5A92E));

    /// <summary>The cart of an ice merchant on 1×1 tile, with a block of ice and a drink. The ice pick is a stolen minute hand.</summary>
    private static Mesh Cart(uint cloth, uint wheels)
    {
        var plot = new Plot(1, 1);
        var (mesh, white) = (plot.Mesh, Paint.Planks(0xFFFAF0));
        const float low = 0.17f, top = 0.40f;
        // The box height is top - low, 0.23, and it starts at low, so its lid meets the counter at
        // top.
        var body = plot.Box(0.20f, 0.34f, 0.60f, 0.36f, top - low, white, low);
        body.Band(0, 0.035f, Paint.Lacquer(cloth), 0.015f);
        plot.Box(0.17f, 0.31f, 0.66f, 0.42f, 0.035f, Paint.Lacquer(cloth), top);
        foreach (var x in new[] { 0.12f, 0.30f, 0.48f })
            mesh.Put(Flake(cloth), body.Left.Place(x, 0.13f, 0.012f));
        foreach (var v in new[] { 0.30f, 0.76f }) mesh.Wheel(new(0.58f, v, 0.165f), new(0.15f, 0, 0), new(0, 0, 0.15f), 0.024f,
            Paint.Lacquer(wheels));
        foreach (var v in new[] { 0.38f, 0.66f })
        {
            mesh.Beam(new(0.22f, v, 0.24f), new(0.02f, v, 0.34f), 0.032f, Paint.Wood);
            mesh.Beam(new(0.24f, v, 0.20f), new(0.24f, v, 0), 0.034f, Paint.Wood);
        }
        // At u = 0.03 the handles have risen from 0.24 to 0.335, so the crossbar is set to that
        // height.
        mesh.Beam(new(0.03f, 0.36f, 0.335f), new(0.03f, 0.68f, 0.335f), 0.030f, Paint.Wood);

        // The umbrella's foot is at 0.28, inside the body, which hides the end of the pole. The
        // gold knob is placed separately and must be moved along with it.
        mesh.Put(Umbrellas.Umbrella(cloth, 0xFFFFFF, 0.47f, 0.92f, Paint.Wood), new(0.44f, 0.38f, 0.28f));
        mesh.Lathe(new(0.44f, 0.38f, 1.21f), [new(0.02f, 0), new(0.034f, 0.03f), new(0, 0.07f)], Paint.Gold, 12);
        // The profile's first values are shares of the oval's half-widths, so 0.9 is the edge of
        // the flat floor. The block's corners come to about 0.86 and stay within it.
        mesh.Oval(new(0.36f, 0.56f, top + 0.035f), new(0.15f, 0.13f), [new(0, 0.01f), new(0.9f, 0.01f), new(1, 0.03f), new(0.95f, 0.035f)],
            Paint.Metal(0xDCE6F0));
        var block = plot.Box(0.27f, 0.48f, 0.17f, 0.15f, 0.17f, Ice, top + 0.05f);
        // A drip ends long1 below y, and its top is 0.4 of long1 above it. With y = 0.13 and long1
        // = 0.09 it runs from 0.04 to 0.166.
        foreach (var (x, y, long1) in new[] { (0.03f, 0.10f, 0.05f), (0.08f, 0.13f, 0.09f), (0.14f, 0.08f, 0.04f) })
            mesh.Ellipsoid(block.Left.Place(x, y - long1 * 0.3f, 0.004f), new(0.014f, 0.012f, long1 * 0.7f), Ice, 8);
        // The pick's point is sunk 0.03 into the block. Both heights come from block.Top, so it
        // follows the block.
        mesh.MinuteHand(new(0.37f, 0.56f, block.Top - 0.03f), new(0.24f, 0.62f, block.Top + 0.14f), 0.026f);
        foreach (var (u, v, size) in new[] { (0.32f, 0.88f, 0.062f), (0.42f, 0.83f, 0.04f) }) mesh.Ellipsoid(new(u, v, 0.002f),
            new(size, size * 0.8f, 0.006f), Paint.Water, 12);
        mesh.Ellipsoid(new(0.34f, 0.77f, 0.20f), new(0.016f, 0.016f, 0.026f), Ice, 8);
        uint[] drinks = [0xFF8A3C, 0xFF5C8A, 0x7AD85A, 0xFFD23C];
        // The limit must match the number of colours in drinks.
        for (var i = 0; i < 4; i++)
        {
            var glass = new Vector3(0.52f + i * 0.080f, 0.66f, top + 0.035f);
            mesh.Lathe(glass, [new(0.022f, 0), new(0.032f, 0.085f), new(0, 0.080f)],
                Paint.Lamp(drinks[i]) with { Glow = 0.5f, Gloss = 0.8f }, 14);
            mesh.Beam(glass + new Vector3(0, 0, 0.06f), glass + new Vector3(0.015f, -0.02f, 0.15f), 0.014f, Paint.White);
        }
        return mesh;
    }

    /// <summary>Builds a snow crystal that faces v.</summary>
    private static Mesh Flake(uint colour)
    {
        var mesh = new Mesh();
        // Three beams through the centre, 60 degrees apart, make the six arms.
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
            mesh.Beam(new(cos * -0.06f, 0, sin * -0.06f), new(cos * 0.06f, 0, sin * 0.06f), 0.020f, Paint.Lacquer(colour));
        }
        return mesh;
    }
}
