/*
 * Models a plane and the visible part of a whale out of rounded shapes. Each method gathers shapes
 * and their materials in a figure, then casts it into a new mesh, so calls share no state. Inside
 * a figure, the nose points towards positive z, y is up, and x goes from wing to wing.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Ships, planes and a whale for the world map; they face u.</summary>
public static class Traffic
{
    public static Mesh Plane(uint stripe)
    {
        var (white, accent) = (new FigureMaterial(0xFFFFFF) { Gloss = 0.6f }, new FigureMaterial(stripe) { Gloss = 0.6f });
        var figure = new Figure();
        // Melting the body and the nose together hides the seam between them; the wings and fins
        // are separate shapes that overlap the body.
        figure.Add(Shape.Melt(0.1f, Shape.Limb(new(0, 0, -0.9f), new(0, 0, 0.75f), 0.11f, 0.19f),
            Shape.Ball(new(0, 0, 0.80f), new Vector3(0.19f, 0.19f, 0.32f))), white);
        figure.Add(Shape.Ball(new(0, -0.03f, 0.12f), new Vector3(1.15f, 0.045f, 0.22f)), accent);
        figure.Add(Shape.Ball(new(0, 0.05f, -0.88f), new Vector3(0.42f, 0.035f, 0.13f)), accent);
        figure.Add(Shape.Ball(new(0, 0.22f, -0.90f), new Vector3(0.04f, 0.26f, 0.16f)), accent);
        figure.Add(Shape.Ball(new(0, 0.13f, 0.78f), new Vector3(0.12f, 0.10f, 0.17f)), new(0x2E5A8C) { Gloss = 1 });
        // Mirrors the engine at x = -0.45 and 0.45, just below the wing at y = -0.03.
        foreach (var side in new[] { -1, 1 }) figure.Add(Shape.Limb(new(side * 0.45f, -0.09f, 0.02f), new(side * 0.45f, -0.09f, 0.36f),
            0.07f, 0.09f), white);
        var mesh = new Mesh();
        mesh.Cast(figure, 0.05f);
        return mesh;
    }

    /// <summary>Builds the back and the tail of a whale. The rest is under water.</summary>
    public static Mesh Whale()
    {
        var skin = new FigureMaterial(0x3E6EA8) { Gloss = 0.7f };
        // Negative above y = 0, which is the inside of a shape, so Within cuts off what is under
        // water. The ball of the back, for example, would reach down to 0.06 - 0.46 = -0.40.
        var surface = new Shape(p => -p.Y, new(0, 9, 0), 9);
        var figure = new Figure();
        var (back, tail) = (new Vector3(0, 0.10f, -0.62f), new Vector3(0, 0.62f, -0.95f));
        figure.Add(Shape.Melt(0.12f, Shape.Ball(new(0, 0.06f, 0.32f), new Vector3(0.46f, 0.46f, 0.80f)),
            Shape.Limb(new(0, 0.06f, -0.1f), back, 0.32f, 0.17f), Shape.Limb(back, tail, 0.17f, 0.08f),
            Shape.Lock(tail, tail + new Vector3(0.30f, 0.34f, 0.10f), tail + new Vector3(0.72f, 0.22f, -0.05f), 0.15f, 0.04f),
            Shape.Lock(tail, tail + new Vector3(-0.30f, 0.34f, 0.10f), tail + new Vector3(-0.72f, 0.22f, -0.05f), 0.15f,
            0.04f)).Within(surface), skin);
        // The eyes needn't be cut, as they end at 0.27 - 0.07 = 0.20, above the water.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            figure.Add(Shape.Ball(new(side * 0.33f, 0.27f, 0.72f), new Vector3(0.07f)), new FigureMaterial(0x101C38) { Gloss = 1 });
        var mesh = new Mesh();
        mesh.Cast(figure, 0.05f);
        return mesh;
    }
}
