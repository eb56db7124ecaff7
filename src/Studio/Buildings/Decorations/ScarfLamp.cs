/*
 * Builds a street lamp in a snowy yard, dressed with a scarf and mittens, in three colourings.
 * Lamp works upwards from foot, which stands on the slab of the yard, and derives the crossbar,
 * the lantern and the scarf from that point. Snow heaps and a bench at fixed places on the tile
 * complete the mesh that Snow.Yard supplied.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class ScarfLamp : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("scarfLamp", 1,
        () => Lamp(0xE0402F, 0x2F6FC8),
        () => Lamp(0x2F8FA0, 0xF08A2C),
        () => Lamp(0x8A4FB8, 0xE0503C));

    /// <summary>A lamp with a scarf and two left mittens, on 1×1 tile.</summary>
    private static Mesh Lamp(uint scarf, uint mittens)
    {
        var (mesh, iron) = (Snow.Yard(1).Mesh, Paint.Lacquer(0x3F5070));
        var (foot, right) = (new Vector3(0.46f, 0.46f, Plot.Slab), Iso.ScreenRight);
        mesh.Lathe(foot, [new(0.17f, 0), new(0.17f, 0.05f), new(0.11f, 0.08f), new(0.085f, 0.18f), new(0.056f, 0.24f), new(0.048f, 1.12f),
            new(0.09f, 1.14f), new(0.09f, 1.17f), new(0, 1.17f)], iron, 20);
        var bar = foot + new Vector3(0, 0, 0.88f);
        mesh.Beam(bar - right * 0.36f, bar + right * 0.36f, 0.040f, iron);
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Ellipsoid(bar + right * (side * 0.37f), new(0.034f), iron, 10);
            // Both sides use the same model with the same heading, not a mirrored one, which is
            // why the two mittens are for the same hand.
            mesh.Put(Wool.Mitten(mittens), bar + right * (side * 0.29f) + new Vector3(0.01f, 0.01f, 0.05f), heading: 45, scale: 0.38f);
        }

        // This height equals the top of the post's profile, so the lantern stands right on it.
        // Change the two together.
        var head = foot + new Vector3(0, 0, 1.17f);
        mesh.Lathe(head, [new(0.105f, 0), new(0.165f, 0.29f)], Paint.Lamp(0xFFC04A), 6);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            // The bars follow the slope of the glass but stay 0.003 outside it, so they aren't
            // buried in it.
            mesh.Beam(head + new Vector3(cos * 0.108f, sin * 0.108f, 0), head + new Vector3(cos * 0.168f, sin * 0.168f, 0.30f), 0.026f,
                iron);
        }
        mesh.Lathe(head + new Vector3(0, 0, 0.29f), [new(0.205f, 0), new(0.205f, 0.03f), new(0.06f, 0.10f), new(0, 0.11f)], iron, 18);
        // The snow is widest at 0.345, above the rim that ends at 0.32, and its radius of 0.200 is
        // less than the rim's 0.205, so an edge of iron stays visible.
        mesh.Ellipsoid(head + new Vector3(0, 0, 0.345f), new(0.200f, 0.200f, 0.105f), Snow.White, 18);
        mesh.Glow(head + new Vector3(0, 0, 0.12f), 0xFFC860);

        var knit = Wool.Striped(0.055f, true, scarf, scarf, 0xFFF6E8);
        // The opposite signs of 0.015 tilt the two loops, so they look wound and not level.
        foreach (var (z, radius) in new[] { (0.64f, 0.090f), (0.73f, 0.082f) })
            mesh.Ring(foot + new Vector3(0, 0, z), new(radius, 0, 0.015f), new(0, radius, -0.015f), 0.062f, knit, 32, 10);
        // An invisible wall gives the scarf ends a flat surface in front of the post. It starts
        // 0.10 to the right and runs left, so the post's axis is at 0.10 along it.
        var front = new Wall(mesh, foot + right * 0.10f + new Vector3(0.105f, 0.105f, 0), -right, Vector3.Normalize(new(1, 1, 0)), 0.3f,
            1);
        front.ScarfEnd(-0.02f, 0.66f, 0.13f, 0.36f, Wool.Striped(0.055f, false, scarf, scarf, 0xFFF6E8), scarf);
        front.ScarfEnd(0.09f, 0.62f, 0.13f, 0.24f, Wool.Striped(0.055f, false, scarf, scarf, 0xFFF6E8), scarf, 0.03f);
        mesh.SnowHeap(0.46f, 0.46f, 0.24f, 0.05f);
        mesh.SnowHeap(0.84f, 0.22f, 0.11f);
        mesh.SnowHeap(0.18f, 0.86f, 0.09f, 0.06f);
        mesh.Bench(0.52f, 0.80f);
        mesh.SnowOn(new(0.53f, 0.80f, 0.09f), 0.28f, 0.10f, 0.035f);
        return mesh;
    }
}
