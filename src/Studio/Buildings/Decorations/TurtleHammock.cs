/*
 * Offers a one-tile hammock between two palms, in three sets of colours, with a sleeping turtle
 * and a drink. Hammock defines the cloth by one local function, At, and takes the sheet, its hems,
 * the ropes and the turtle's place from it, so they stay together when the curve changes. Palm
 * adds a leaning tree to the given mesh, and Turtle returns a clay model.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class TurtleHammock : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("hammock", 1,
        () => Hammock(0xF5A92E, 0xFFF0D0, 0x7AD85A),
        () => Hammock(0xE9508C, 0xFFE0EC, 0xFF9A3C),
        () => Hammock(0x2FA8B8, 0xE4FBF6, 0xFF6A8A)).WithNearShadows();

    /// <summary>A hammock on 1×1 tile in which a turtle sleeps.</summary>
    private static Mesh Hammock(uint cloth, uint stripe, uint drink)
    {
        var mesh = new Mesh();
        Vector3 left = new(0.10f, 0.74f, 0), right = new(0.74f, 0.10f, 0), along = Vector3.Normalize(right - left);
        // The second palm gets the opposite direction, so the two lean towards each other.
        Palm(mesh, left, along, 1);
        Palm(mesh, right, -along, 4);
        Vector3 from = left + along * 0.05f + new Vector3(0, 0, 0.52f), to = right - along * 0.05f + new Vector3(0, 0, 0.52f);
        var across = new Vector3(0.7071f, 0.7071f, 0);
        // Takes t from 0 to 1 along the hammock and side from −1 to 1 across it. Its half width
        // grows from about 0.065 at the ends to 0.21 in the middle.
        Vector3 At(float t, float side)
        {
            var wide = 0.21f * MathF.Pow(MathF.Sin(MathF.PI * (0.06f + 0.88f * t)), 0.7f);
            var belly = 1 - side * side;
            // The cloth covers 0.10 to 0.90 of the span and leaves the rest to the ropes. In the
            // middle it hangs 0.225 + 0.05 + 0.09 = 0.365 below the knots at 0.52, so its lowest
            // point is at 0.155; the hems there stay 0.09 higher.
            return Vector3.Lerp(from, to, 0.10f + 0.80f * t) + across * side * wide - new Vector3(0, 0,
                0.30f * 4 * t * (1 - t) * 0.75f + 0.05f + 0.09f * belly * MathF.Sin(MathF.PI * t));
        }
        // The sheet counts its second coordinate from 0 to 1, so it is stretched to −1 to 1 for
        // At.
        mesh.Sheet((t, side) => At(t, side * 2 - 1), Paint.Stripes(cloth, stripe) with { Glow = 0.3f }, 30, 10, new(0.94f, 0.4f));
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Tube(t => At(t, side), 0.014f, Paint.Plaster(stripe), 24, 6);
            mesh.Beam(from, At(0, side), 0.016f, Ropes.Hemp);
            mesh.Beam(to, At(1, side), 0.016f, Ropes.Hemp);
        }
        mesh.Put(Turtle(), At(0.5f, 0) + new Vector3(0, 0, 0.03f), heading: -45);

        mesh.Lathe(new(0.86f, 0.70f, 0), [new(0.055f, 0), new(0.02f, 0.02f), new(0.02f, 0.13f), new(0.095f, 0.14f), new(0.095f, 0.165f),
            new(0, 0.165f)], Paint.Wood, 20, sharp: true);
        // The glass stands at 0.165, the height of the table's top.
        mesh.Lathe(new(0.86f, 0.70f, 0.165f), [new(0.028f, 0), new(0.042f, 0.09f), new(0, 0.085f)], Paint.Lamp(drink), 14);
        mesh.Beam(new(0.86f, 0.70f, 0.22f), new(0.89f, 0.66f, 0.33f), 0.018f, Paint.Lacquer(0xE8402F));
        foreach (var (u, v) in new[] { (0.42f, 0.88f), (0.54f, 0.84f), (0.24f, 0.92f) }) mesh.Ellipsoid(new(u, v, 0.035f), new(0.052f),
            Paint.Plaster(0x8A5630), 10);
        return mesh.AboveGround();
    }

    private static void Palm(Mesh mesh, Vector3 foot, Vector3 towards, int seed)
    {
        var palm = new Mesh();
        palm.Palm(0, 0, 1.24f, seed);
        // The axis is level and at right angles to the lean, which is 0.07 radians or about 4°.
        // The palm is tilted while its foot is at the origin and moved afterwards; the other order
        // would shift the foot.
        var tilted = palm.Tilted(Vector3.Zero, Vector3.Cross(Vector3.UnitZ, towards), 0.07f);
        mesh.Triangles.AddRange(tilted.Moved(foot).Triangles);
    }

    /// <summary>Builds a turtle that lies on its belly, 0.3 long.</summary>
    private static Mesh Turtle() => Clay.Model(0.17f, figure =>
    {
        // The product of the sines is above 0.15 only where both have the same sign, so lighter
        // patches alternate with plain ones on a grid of π / 11, about 0.29.
        var (skin, shell) = (new FigureMaterial(0x9AD060), new FigureMaterial(0x3F9A58)
        {
            Gloss = 0.5f,
            Pattern = (p, c) => MathF.Sin(p.X * 11) * MathF.Sin(p.Z * 11) > 0.15f ? c * 1.45f : c,
        });
        figure.Add(Shape.Ball(new(0, 0.24f, 0), new Vector3(0.62f, 0.46f, 0.74f)), shell);
        figure.Add(Shape.Melt(0.1f, Shape.Ball(new(0, 0.26f, 1.04f), new Vector3(0.25f, 0.23f, 0.27f)),
            Shape.Limb(new(0, 0.18f, 0.6f), new(0, 0.24f, 0.95f), 0.14f, 0.14f)), skin);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(side * 0.45f, 0.12f, 0.45f), new(side * 0.82f, 0.24f, 0.66f), 0.13f, 0.09f), skin);
            figure.Add(Shape.Limb(new(side * 0.45f, 0.12f, -0.45f), new(side * 0.74f, 0.2f, -0.70f), 0.12f, 0.08f), skin);
            figure.Add(Shape.Limb(new(side * 0.21f, 0.30f, 1.10f), new(side * 0.15f, 0.27f, 1.24f), 0.025f, 0.025f), new(0x2A4A2A));
        }
    });
}
