/*
 * Builds a bath on 2×2 tiles as one mesh, offered through Works. Bath sets a round basin at
 * middle, curves an arcade behind it, and adds a domed hut, palms, benches and a board that
 * reaches out over the water. The camel is modelled on its own by Camel and placed on that board,
 * so its position is worked out from the board's two ends.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class OasisBath : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("oasisBath", 2, Bath);

    /// <summary>A bath on 2×2 tiles at an oasis, with a camel in front.</summary>
    private static Mesh Bath()
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xF6E2BC, 0.17f));
        var (mesh, white) = (plot.Mesh, Paint.Plaster(0xFFFAF0));
        var middle = new Vector3(0.98f, 0.98f, Plot.Slab);
        mesh.Lathe(middle, [new(0.62f, 0), new(0.62f, 0.075f), new(0.54f, 0.075f), new(0.53f, 0.04f)], white, 56, sharp: true);
        // The water lies 0.023 below the rim and above the basin's last profile point at 0.04, so
        // it covers the open bottom. Its edge runs slightly into the wall and leaves no gap.
        mesh.Disc(middle + new Vector3(0, 0, 0.052f), new(0.54f, 0, 0), new(0, 0.54f, 0),
            Paint.Water with { Colour = Colour.Linear(0x2FD0D4) }, 56);
        const int bays = 16;
        Vector3 Post(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / bays + MathF.PI / 4);
            return middle + new Vector3(cos * 0.81f, sin * 0.81f, 0);
        }
        // Posts are 22.5° apart and post 0 points at 45°. Ten arches from post 3 (112.5°) to post
        // 13 (337.5°) leave 135° open around that direction. The balls below mark the two free
        // ends and repeat these numbers.
        for (var i = 3; i < 13; i++) mesh.Arcade(Post(i), Post(i + 1), 0.56f, 1, white, 0.10f, 0.08f);
        foreach (var i in new[] { 3, 13 }) mesh.Ellipsoid(Post(i) + new Vector3(0, 0, 0.64f), new(0.07f), Paint.Lacquer(0x2499B0), 14);

        var hut = plot.Box(0.12f, 0.12f, 0.46f, 0.46f, 0.70f, Paint.Plaster(0xFF9C84));
        hut.Band(0.66f, 0.05f, white, 0.03f);
        mesh.Lathe(new(0.35f, 0.35f, hut.Top), [new(0.21f, 0), new(0.21f, 0.07f), new(0.19f, 0.17f), new(0.11f, 0.27f), new(0, 0.31f)],
            Paint.Lacquer(0x2FA8B8), 32);
        mesh.Lathe(new(0.35f, 0.35f, hut.Top + 0.30f), [new(0.02f, 0), new(0.035f, 0.04f), new(0, 0.10f)], Paint.Gold, 12);

        mesh.Palm(0.15f, 1.28f, 1.22f, 2);
        mesh.Palm(1.42f, 0.16f, 1.30f, 5);
        mesh.Palm(0.17f, 1.68f, 0.92f, 9);
        foreach (var (u, v, du, dv) in new[] { (0.34f, 1.74f, 0.46f, 0.15f), (1.74f, 0.98f, 0.15f, 0.46f) })
        {
            plot.Box(u, v, du, dv, 0.10f, Paint.Plaster(0xFF8A70));
            plot.Box(u - 0.015f, v - 0.015f, du + 0.03f, dv + 0.03f, 0.03f, white, 0.115f);
        }
        // 0.145 is the top of the bench's white slab, 0.115 + 0.03.
        plot.Box(0.42f, 1.75f, 0.20f, 0.13f, 0.03f, Paint.Stripes(0x2FA8B8, 0xFFFFFF), 0.145f);

        // The board starts outside the basin and ends about 0.30 from its middle, over the water.
        // across is at right angles to it and half its width.
        Vector3 root = new(1.66f, 0.70f, 0.34f), end = new(1.12f, 1.24f, 0.38f), across = new(0.065f, 0.065f, 0);
        // The four legs stand in the first third only, so the far end hangs free.
        foreach (var t in new[] { 0.06f, 0.30f })
            foreach (var side in new[] { -1, 1 })
            {
                var head = Vector3.Lerp(root, end, t) + across * side * 0.8f;
                mesh.Beam(head with { Z = Plot.Slab }, head, 0.045f, Paint.Lacquer(0x2499B0));
            }
        mesh.Box(root - across, end - root, across * 2, new(0, 0, 0.030f), Paint.Lacquer(0xFFB42E));
        mesh.Put(Camel(), Vector3.Lerp(root, end, 0.74f) + new Vector3(0, 0, 0.03f), heading: 128);
        mesh.Agave(new(1.82f, 1.82f, 0.02f), 0.14f);
        mesh.Put(Animals.Duck(), new(0.72f, 0.98f, 0.085f), heading: 20);
        return mesh;
    }

    /// <summary>
    /// In the figure y is the height and z points forwards, unlike the plot, where z is the height.
    /// </summary>
    private static Mesh Camel() => Clay.Model(0.30f, figure =>
    {
        FigureMaterial fur = new(0xE0A860), dark = new(0x2A2230) { Gloss = 1 };
        figure.Add(Shape.Melt(0.18f, Shape.Limb(new(0, 0.92f, -0.42f), new(0, 0.94f, 0.36f), 0.27f, 0.27f),
            Shape.Ball(new(0, 1.26f, -0.28f), new Vector3(0.18f, 0.24f, 0.19f)),
            Shape.Ball(new(0, 1.26f, 0.16f), new Vector3(0.18f, 0.24f, 0.19f)),
                Shape.Lock(new(0, 0.98f, 0.52f), new(0, 0.92f, 0.98f), new(0, 1.56f, 0.92f), 0.17f, 0.12f),
            Shape.Limb(new(0, 1.62f, 0.92f), new(0, 1.54f, 1.24f), 0.16f, 0.12f)), fur);
        foreach (var side in new[] { -1, 1 })
        {
            foreach (var z in new[] { -0.48f, 0.42f })
            {
                figure.Add(Shape.Limb(new(side * 0.16f, 0.8f, z), new(side * 0.17f, 0.08f, z), 0.11f, 0.07f), fur);
                figure.Add(Shape.Ball(new(side * 0.17f, 0.05f, z + 0.03f), new Vector3(0.10f, 0.06f, 0.12f)), new(0x8A5A34));
            }
            figure.Add(Shape.Ball(new(side * 0.13f, 1.70f, 1.02f), 0.062f), new(0xFFFFFF));
            // The pupil sits further out than the white ball and shows about 0.02 beyond it. At
            // the same centre the larger ball would swallow it.
            figure.Add(Shape.Ball(new(side * 0.15f, 1.69f, 1.06f), 0.038f), dark);
            figure.Add(Shape.Limb(new(side * 0.11f, 1.74f, 0.84f), new(side * 0.17f, 1.88f, 0.78f), 0.05f, 0.03f), fur);
        }
        figure.Add(Shape.Drum(new(0, 1.30f, -0.06f), 0.22f, 0.27f, 0.03f), new(0xE9508C));
        figure.Add(Shape.Limb(new(0, 1.0f, -0.66f), new(0, 0.6f, -0.74f), 0.035f, 0.05f), new(0x8A5A34));
    });
}
