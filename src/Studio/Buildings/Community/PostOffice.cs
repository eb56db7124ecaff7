/*
 * Builds a post office of size 2 in one colour scheme, with a porch, a pile of mail sacks and a
 * chute. Hall creates the plot and passes it on to Chute, which adds its dormer, slide and basket
 * to the same plot. The building is made only when the lambda in Works is called.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class PostOffice : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("postOffice", 2, () => Hall(new(0xFFF2DA, 0xD84A3E, 0x2499B0)));

    /// <summary>A post office on 2×2 tiles below a heap of letters, which leave the building through a chute.</summary>
    private static Mesh Hall(Scheme scheme)
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var wall = Paint.Plaster(scheme.Wall);
        var trim = Paint.Plaster(scheme.Trim);
        var teal = Paint.Lacquer(scheme.Accent);
        var hall = plot.Box(0.20f, 0.18f, 1.30f, 1.02f, 1.02f, wall);
        hall.Band(0, 0.09f, Paint.Stone(0xC9BFB2), 0.02f);
        hall.Band(0.50f, 0.045f, teal, 0.025f);
        hall.Hip(0.52f, Paint.RoofTiles(scheme.Roof), 0.10f, trim);
        var porch = plot.Box(0.52f, 1.06f, 0.66f, 0.24f, 1.08f, wall);
        porch.Band(0.50f, 0.045f, teal, 0.025f);
        porch.Gable(0.30f, Paint.RoofTiles(scheme.Roof), wall, alongV: true, overhang: 0.06f, trim: trim);
        porch.Left.Door(0.17f, Paint.Planks(scheme.Accent), 0.32f, 0.38f, glass: true);
        foreach (var x in new[] { 0.06f, 1.04f })
        {
            hall.Left.Window(x, 0.16f, 0.18f, 0.26f);
            hall.Left.Window(x, 0.64f, 0.18f, 0.24f);
        }
        hall.Right.Windows(3, 0.16f, 0.18f, 0.26f, shutters: Paint.Planks(scheme.Accent));
        hall.Right.Windows(3, 0.64f, 0.18f, 0.24f);
        plot.Mesh.Put(Post.Envelope(Paint.Gold, 0.66f), new(0.85f, 1.33f, 0.92f));
        for (var step = 0; step < 2; step++) plot.Box(0.46f, 1.30f, 0.78f, 0.30f - step * 0.14f, 0.045f, trim, Plot.Slab + step * 0.045f);
        Chute(plot, scheme);
        // A sack's u also picks its variant and heading: 0.24 gives variant 4 and 216 degrees.
        // Moving a sack along u therefore changes its look as well. The fourth sack is raised by
        // 0.22 to lie on top of the others.
        foreach (var (u, v, z, size) in new[] { (0.24f, 1.42f, 0f, 0.29f), (0.52f, 1.52f, 0.06f, 0.28f), (0.28f, 1.74f, 0f, 0.27f),
            (0.36f, 1.56f, 0.22f, 0.25f),
            (0.62f, 1.76f, 0f, 0.26f) })
            plot.Mesh.Put(Post.Sack((int)(u * 20)), new(u, v, Plot.Slab + z), heading: u * 900, scale: size);
        // The tree is placed by ground position only, so it is built at the origin of its own mesh
        // and then lifted. It shares u and v with the raised sack, and the two must move together
        // to keep it growing from there.
        var sprout = new Mesh();
        sprout.Tree(0, 0, 0.50f, 0x7DB538, seed: 2);
        plot.Mesh.Merge(sprout, new(0.36f, 1.56f, 0.46f));
        plot.Mesh.Bush(1.80f, 0.32f, 0.11f, seed: 1, flowers: true);
        plot.Mesh.Bush(1.80f, 0.56f, 0.09f, seed: 3, flowers: true);
        return plot.Mesh;
    }

    /// <summary>Adds the chute from the roof into a basket.</summary>
    private static void Chute(Plot plot, Scheme scheme)
    {
        var mesh = plot.Mesh;
        plot.Box(1.16f, 0.50f, 0.28f, 0.34f, 0.30f, Paint.Plaster(scheme.Wall), 1.16f).Gable(0.14f, Paint.RoofTiles(scheme.Roof),
            Paint.White, overhang: 0.04f);
        // The first point lies inside the dormer and the last one just short of the basket, above
        // its rim. The letters below take their places from the same curve, so they follow if the
        // chute is reshaped.
        var way = Shaping.Bow(new(1.36f, 0.67f, 1.30f), new(1.92f, 0.62f, 1.22f), new(1.84f, 1.02f, 0.62f), new(1.74f, 1.44f, 0.40f));
        mesh.Channel(way, 0.10f, Paint.Lacquer(scheme.Accent), Paint.White);
        foreach (var t in new[] { 0.24f, 0.44f, 0.62f, 0.84f })
            mesh.Put(Post.Letter((int)(t * 10)), way(t) - new Vector3(0, 0, 0.04f), heading: 90 * t, lean: 34);

        var basket = new Vector3(1.72f, 1.60f, Plot.Slab);
        mesh.Lathe(basket, [new(0.13f, 0), new(0.17f, 0.20f), new(0.19f, 0.20f), new(0.19f, 0.235f), new(0.16f, 0.235f), new(0.15f, 0.16f)],
            Paint.Stripes(0xD9A05A, 0xC08442), 20);
        for (var i = 0; i < 12; i++)
        {
            // A step of 2.4 radians, about 137.5 degrees, keeps successive letters from lining up,
            // while the small rise for each letter stacks them into a heap.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            mesh.Put(Post.Letter(i), basket + new Vector3(cos * 0.08f, sin * 0.08f, 0.20f + i * 0.007f), heading: i * 50, lean: 10 + i * 3);
        }
    }
}
