/*
 * Builds a one-tile ornament in two colour schemes: a ship's bow that rises from sand, with a
 * mermaid at its tip and a crab beside it. Works hands GridObject.Building one delegate per
 * scheme, and both lead to Mermaid. Mermaid assembles the bow in a mesh of its own so that it can
 * be tilted as a whole, then adds the sand, the crab and the figure that Carving models. The tail
 * and hair colours pass on to Carving, while the hull colour stays with the bow.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Figurehead : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("figurehead", 1,
        () => Mermaid(0x2FB0A0, 0xFFC83C, 0xB0703E),
        () => Mermaid(0x8A6AE0, 0xF0703C, 0x4C7CA8));

    /// <summary>A mermaid from the bow of a ship with reading glasses, on 1×1 tile.</summary>
    private static Mesh Mermaid(uint tail, uint hair, uint hull)
    {
        var (mesh, bow) = (new Mesh(), new Mesh());
        bow.Merge(new Hull(1.30f, 0.56f, 0.34f) { Sheer = 0.16f, Draught = 0.16f }.Build(Paint.Siding(hull), Paint.Wood, Paint.Gold,
            Paint.Lacquer(0xFFF0D0), 0.08f), Vector3.Zero);
        bow.Beam(new(0.36f, 0, 0.40f), new(0.98f, 0, 0.62f), 0.060f, Paint.Trunk);
        // The unit vector "along" points at -45 degrees, like the heading of the bow below. The
        // hull moves back by 0.14 on it and the mermaid forward by 0.36, so they stay in line when
        // the middle moves. Another heading needs another vector.
        var (middle, along) = (new Vector3(0.46f, 0.46f, 0), new Vector3(0.7071f, -0.7071f, 0));
        mesh.Put(bow.Tilted(Vector3.Zero, Vector3.UnitY, -0.54f), middle - along * 0.14f - new Vector3(0, 0, 0.19f), heading: -45);
        mesh.Dune(0.34f, 0.62f, 0.38f, 0.22f, 5, 0xFFE6A8);
        mesh.Put(Carving(tail, hair).Tilted(Vector3.Zero, Vector3.UnitY, 0.12f), middle + along * 0.36f + new Vector3(0.03f, 0.03f, 0.36f),
            heading: 24);
        mesh.Put(Animals.Crab(), new(0.58f, 0.84f, 0.01f), heading: 60, scale: 0.7f);
        return mesh.AboveGround();
    }

    private static Mesh Carving(uint tail, uint hair) => Clay.Model(0.30f, figure =>
    {
        FigureMaterial skin = new(0xF4BC8E) { Gloss = 0.25f }, locks = new(hair) { Gloss = 0.5f, Tinted = 0.5f },
            rim = new(0x2E3A60) { Gloss = 0.4f };
        // The product of the two sines is positive where both have the same sign, so bright and
        // plain patches alternate like a chessboard. With X at 0.07 and Y + Z at 0.08 both sines
        // are near 1, and the colour is multiplied by 1.4.
        FigureMaterial scales = new(tail)
        {
            Gloss = 0.5f,
            Pattern = (p, c) => MathF.Sin(p.X * 22) * MathF.Sin((p.Y + p.Z) * 20) > 0.2f ? c * 1.4f : c,
        };
        figure.Add(Shape.Lock(new(0, 0.46f, 0.12f), new(0, -0.30f, 0.10f), new(0, -0.95f, -0.55f), 0.33f, 0.10f), scales);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(0, -0.92f, -0.52f), new(side * 0.36f, -1.16f, -0.50f), 0.10f, 0.05f), scales);
            figure.Add(Shape.Lock(new(side * 0.30f, 1.14f, 0.22f), new(side * 0.62f, 0.80f, 0.10f), new(side * 0.40f, 0.44f, -0.12f),
                0.11f, 0.08f), skin);
            figure.Add(Shape.Lock(new(side * 0.20f, 1.82f, 0.34f), new(side * 0.52f, 1.40f, 0.10f), new(side * 0.34f, 0.72f, -0.32f),
                0.19f, 0.07f, strands: 3), locks);
            figure.Add(Shape.Ring(new(side * 0.145f, 1.60f, 0.83f), 0.125f, 0.115f, 0.030f), rim);
            figure.Add(Shape.Ball(new(side * 0.145f, 1.60f, 0.80f), new Vector3(0.11f, 0.10f, 0.04f)), new(0xFFFFFF) { Gloss = 0.8f });
            // The pupil reaches a depth of 0.835 + 0.045 = 0.88, past the white at 0.84, or it
            // would be hidden.
            figure.Add(Shape.Ball(new(side * 0.14f, 1.59f, 0.835f), 0.045f), new(0x2A2230));
        }
        figure.Add(Shape.Melt(0.15f, Shape.Limb(new(0, 0.44f, 0.12f), new(0, 1.02f, 0.28f), 0.27f, 0.29f),
            Shape.Limb(new(0, 1.1f, 0.30f), new(0, 1.45f, 0.44f), 0.12f, 0.12f),
            Shape.Ball(new(0, 1.62f, 0.52f), new Vector3(0.32f, 0.34f, 0.33f))), skin);
        figure.Add(Shape.Ball(new(0, 0.84f, 0.25f), new Vector3(0.33f, 0.27f, 0.33f)), new(0xFF8A7A) { Gloss = 0.3f });
        figure.Add(Shape.Ball(new(0, 1.76f, 0.40f), new Vector3(0.37f, 0.33f, 0.36f)).Without(Shape.Ball(new(0, 1.50f, 0.86f), 0.36f)),
            locks);
        figure.Add(Shape.Ball(new(0, 1.42f, 0.82f), new Vector3(0.07f, 0.03f, 0.03f)), new(0xE8504A));
    }, 0.055f);
}
