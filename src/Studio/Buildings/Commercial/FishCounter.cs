/*
 * Models a fish counter whose shop is a big fish with an open mouth, in two colourings. Stall
 * places the result of Fish on a plot, sets crates and a lit slab before it, and adds herrings and
 * gulls. Fish and Herring are shaped with Clay.Model, where y is height and z points to the face,
 * unlike the plot, where z is height. Herring is built once and shared by both variants, so it
 * must not be changed after that.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class FishCounter : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("fishCounter", 1,
        () => Stall(0x22A6A8, 0xFFB43C, 0xF0644A),
        () => Stall(0xF0784A, 0x3F86D0, 0xFFC83C));

    /// <summary>A fish counter on 1×1 tile inside a fat fish, with its customers.</summary>
    private static Mesh Stall(uint scales, uint fins, uint lips)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        mesh.Put(Fish(scales, fins, lips), new(0.48f, 0.38f, 0), heading: 72);
        plot.Box(0.12f, 0.70f, 0.62f, 0.17f, 0.17f, Paint.Wood, 0);
        plot.Box(0.10f, 0.68f, 0.66f, 0.21f, 0.035f, Paint.Lamp(0xE6F6FF), 0.17f);
        // The herrings lie 0.02 above the slab, whose top is at 0.205, and turn by 9 degrees from
        // one to the next, so the row looks laid by hand.
        for (var i = 0; i < 5; i++) mesh.Put(Herring, new(0.18f + i * 0.125f, 0.785f, 0.225f), heading: 70 + i * 9);
        plot.Box(0.02f, 0.42f, 0.16f, 0.20f, 0.13f, Paint.Wood, 0);
        mesh.Put(Herring, new(0.10f, 0.53f, 0.15f), heading: 40);
        mesh.Put(Animals.Gull(), new(0.86f, 0.80f, 0), heading: 170);
        mesh.Put(Animals.Gull(0x8C9AB0), new(0.93f, 0.46f, 0), heading: 60, scale: 0.9f);
        mesh.Put(Animals.Gull(), new(0.88f, 0.22f, 0), heading: 80, scale: 0.9f);
        return mesh;
    }

    private static readonly Mesh Herring = Clay.Model(0.1f, figure =>
    {
        var silver = new FigureMaterial(0xB8CCDC) { Gloss = 1 };
        figure.Add(Shape.Ball(Vector3.Zero, new Vector3(0.30f, 0.22f, 0.70f)), silver);
        figure.Add(Shape.Limb(new(0, 0, -0.6f), new(0.2f, 0.02f, -1.0f), 0.08f, 0.14f), silver);
        figure.Add(Shape.Limb(new(0, 0, -0.6f), new(-0.2f, 0.02f, -1.0f), 0.08f, 0.14f), silver);
        figure.Add(Shape.Ball(new(0, 0.16f, 0.42f), 0.10f), new(0x2A3A50));
    }, 0.08f);

    private static Mesh Fish(uint scales, uint fins, uint lips) => Clay.Model(1, figure =>
    {
        var belly = Colour.Linear(0xFFF0D0);
        var skin = new FigureMaterial(scales)
        {
            Gloss = 0.5f,
            Pattern = (p, c) =>
            {
                // Rows are 0.085 high, and each is shifted by half a scale against the one below.
                // Within a scale, x runs from -0.5 to 0.5 and y from 0 to 1. The test darkens the
                // sides and the bottom: x = 0, y = 1 gives 0 and stays light, while x = 0.5 gives
                // at least 0.6 and turns dark.
                var row = MathF.Floor(p.Y / 0.085f);
                var along = (MathF.Atan2(p.X, p.Z + 0.3f) / 0.24f) + row * 0.5f;
                var (x, y) = (along - MathF.Floor(along) - 0.5f, p.Y / 0.085f - row);
                var scale = x * x * 2.4f + (1 - y) * (1 - y) * 0.5f > 0.46f ? 0.74f : 1.06f;
                return Vector3.Lerp(belly, c * scale, Noise.Step(0.10f, 0.16f, p.Y));
            },
        };
        var (fin, lip) = (new FigureMaterial(fins) { Gloss = 0.4f }, new FigureMaterial(lips) { Gloss = 0.6f });
        var mouth = Shape.Ball(new(0, 0.36f, 0.42f), new Vector3(0.25f, 0.17f, 0.36f));
        // The mouth is cut after body and tail have melted together, so the blend can't fill it
        // again.
        figure.Add(Shape.Melt(0.12f, Shape.Ball(new(0, 0.46f, 0), new Vector3(0.38f, 0.43f, 0.36f)),
            Shape.Limb(new(0, 0.56f, -0.2f), new(0, 0.92f, -0.36f), 0.2f, 0.07f)).Without(mouth), skin);
        // This dark red lining is wider and higher than the mouth and closes it at the back, so
        // the skin colour doesn't show there.
        figure.Add(Shape.Ball(new(0, 0.36f, 0.10f), new Vector3(0.27f, 0.20f, 0.10f)), new(0x7A2A3A));
        figure.Add(Shape.Ring(new(0, 0.36f, 0.30f), 0.25f, 0.17f, 0.045f), lip);
        foreach (var side in new[] { -1, 1 })
        {
            // The tail fin is shaped at the origin because it is turned first and moved
            // afterwards. The sign of side mirrors the turn, which spreads the two fins into a V.
            figure.Add(Shape.Ball(Vector3.Zero, new Vector3(0.085f, 0.20f, 0.035f)), fin,
                new(Quaternion.CreateFromAxisAngle(Vector3.UnitZ, side * -0.75f), new(side * 0.12f, 1.05f, -0.38f)));
            figure.Add(Shape.Ball(new(side * 0.43f, 0.58f, 0.10f), new Vector3(0.16f, 0.035f, 0.19f)), fin);
            figure.Add(Shape.Ball(new(side * 0.20f, 0.72f, 0.24f), 0.105f), new(0xFFFFFF));
            // The pupil reaches 0.03 further forward than the white of the eye, or it would be
            // hidden inside.
            figure.Add(Shape.Ball(new(side * 0.205f, 0.73f, 0.32f), 0.055f), new(0x2A2230) { Gloss = 1 });
        }
        figure.Add(Shape.Ball(new(0, 0.90f, -0.04f), new Vector3(0.035f, 0.15f, 0.24f)), fin);
    }, 0.022f);
}
