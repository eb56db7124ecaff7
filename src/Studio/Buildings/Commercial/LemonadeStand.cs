/*
 * Builds two variants of a lemonade stand for the catalogue. Each calls Stand with its own colours
 * and a delegate; Stand places the counter, posts, glasses and stools in the coordinates of one
 * tile, adds HalfLemon and Jug, and calls the delegate last to fill the free front corner with
 * Crate or Board. HalfLemon returns a mesh with its origin under the peel, while the other helpers
 * add to the mesh they are given.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class LemonadeStand : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("lemonadeStand", 1,
        () => Stand(0x2499B0, 0xE23B3B, Crate),
        () => Stand(0xE9508C, 0x3FA08C, Board));

    /// <summary>A lemonade stand on 1×1 tile below half a lemon.</summary>
    private static Mesh Stand(uint paint, uint stools, Action<Mesh> atTheDoor)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var mesh = plot.Mesh;
        var counter = plot.Box(0.16f, 0.46f, 0.66f, 0.22f, 0.30f, Paint.Planks(0xE0A058));
        counter.Band(0.27f, 0.045f, Paint.White, 0.035f);
        counter.Left.Panel(0.03f, 0.05f, 0.60f, 0.16f, 0.015f, Paint.Planks(paint));
        // The posts end at 0.98, inside the lemon: it is put at 0.78, but this far from its middle
        // the round peel starts only at about 0.88.
        foreach (var u in new[] { 0.18f, 0.80f }) mesh.Beam(new(u, 0.50f, 0), new(u, 0.50f, 0.98f), 0.045f, Paint.White);
        plot.Box(0.16f, 0.26f, 0.66f, 0.05f, 0.86f, Paint.Planks(paint));
        mesh.Put(HalfLemon(), new(0.49f, 0.60f, 0.78f));
        Jug(mesh, new(0.34f, 0.57f, counter.Top + 0.02f));
        foreach (var u in new[] { 0.62f, 0.71f }) mesh.Lathe(new(u, 0.60f, counter.Top + 0.02f),
            [new(0.024f, 0), new(0.032f, 0.08f), new(0, 0.08f)], Lemonade, 12);
        foreach (var u in new[] { 0.30f, 0.62f })
        {
            mesh.Lathe(new(u, 0.86f, Plot.Slab), [new(0.05f, 0), new(0.018f, 0.02f), new(0.018f, 0.17f)], Paint.Steel, 12);
            mesh.Lathe(new(u, 0.86f, Plot.Slab + 0.17f), [new(0.075f, 0), new(0.085f, 0.025f), new(0.07f, 0.045f), new(0, 0.05f)],
                Paint.Lacquer(stools), 18);
        }
        // The second stool reaches u = 0.705, so whatever the delegate adds has to stay beyond
        // that.
        atTheDoor(mesh);
        return mesh;
    }

    private static readonly Material Lemonade = new(Colour.Linear(0xFFE24A)) { Gloss = 0.6f, Glow = 0.45f };

    /// <summary>Builds half a lemon that stands on its peel; the cut side faces v.</summary>
    private static Mesh HalfLemon()
    {
        var mesh = new Mesh();
        const float wide = 0.48f, high = 0.38f;
        var peel = Paint.Lacquer(0xFFCB14) with { Pattern = (uv, c) => c * (0.90f + 0.16f * Noise.Smooth(uv * new Vector2(90, 60))) };
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // Shrinks the ring from full size at the cut (t = 0) to cos 1.5 = 0.07 of it at the
            // back. With reach = 1 the lowest point is high - high = 0, so the lemon stands on its
            // origin.
            var reach = MathF.Cos(t * 1.5f);
            return new(cos * reach * wide, -0.50f * MathF.Sin(t * 1.571f), high + sin * reach * high);
        }, peel, 40, 12);
        mesh.Disc(new(0, 0.012f, high), new(wide, 0, 0), new(0, 0, high), Paint.Picture(Fruit.Cut(0xFFC414, 0xFFFBE0, 0xFFE14A, 10)));
        mesh.Ring(new(0, 0.004f, high), new(wide, 0, 0), new(0, 0, high), 0.02f, peel, 48, 6);
        mesh.Sheet((x, y) => new(0.10f + 0.34f * y, -0.16f + (x - 0.5f) * 0.24f * MathF.Sin(y * 3),
            high * 2 + 0.02f + 0.14f * MathF.Sin(y * 2.4f) - 0.06f * MathF.Abs(x - 0.5f)),
            Paint.Lacquer(0x4FAE3A), 4, 10);
        return mesh;
    }

    /// <summary>Adds a jug, with a stolen minute hand as its spoon.</summary>
    private static void Jug(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.075f, 0), new(0.085f, 0.05f), new(0.070f, 0.14f)], Lemonade, 20);
        // The profile climbs the outside, turns over the lip at 0.21 and goes down inside to
        // 0.145, so that the neck looks open.
        mesh.Lathe(foot, [new(0.071f, 0.14f), new(0.062f, 0.18f), new(0.072f, 0.21f), new(0.062f, 0.21f), new(0.055f, 0.15f),
            new(0, 0.145f)], Paint.Railing, 20);
        mesh.Ring(foot + new Vector3(-0.09f, 0, 0.11f), new(0.045f, 0, 0), new(0, 0, 0.05f), 0.013f, Paint.Railing, 14, 6);
        mesh.MinuteHand(foot + new Vector3(0, 0, 0.10f), foot + new Vector3(0.11f, 0.02f, 0.34f), 0.03f);
    }

    private static void Crate(Mesh mesh)
    {
        mesh.Box(new(0.80f, 0.76f, Plot.Slab), new(0.15f, 0, 0), new(0, 0.15f, 0), new(0, 0, 0.08f), Paint.Wood);
        // Integer division sorts the fruit: i % 2 gives the column, i / 2 the row, and i / 4 is 1
        // only for the last one, which lies 0.03 higher.
        for (var i = 0; i < 5; i++) mesh.Ellipsoid(new(0.835f + i % 2 * 0.08f, 0.80f + i / 2 * 0.035f, 0.12f + i / 4 * 0.03f),
            new(0.042f, 0.034f, 0.034f), Paint.Lacquer(0xFFD21E), 8);
    }

    /// <summary>
    /// Plants a flowering bush where the other variant has its crate.
    /// </summary>
    private static void Board(Mesh mesh) => mesh.Bush(0.88f, 0.84f, 0.08f, seed: 1, flowers: true);
}
