/*
 * Offers a one-tile street clock in two colours of iron, each with its own blossom. OnPost stacks
 * the paving, the post, the clock case and its roof round the tile's centre, and calls Basket
 * twice to hang flowers from the post. Heights build on each other, so moving one part means
 * checking those above it.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class StreetClock : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("streetClock", 1,
        () => OnPost(0x2C8A5E, 0),
        () => OnPost(0x2F6FB8, 3));

    /// <summary>A street clock on 1×1 tile, whose four faces show different times.</summary>
    private static Mesh OnPost(uint iron, int blossom)
    {
        var (plot, paint) = (new Plot(1, 1), Paint.Lacquer(iron));
        var mesh = plot.Mesh;
        mesh.Lathe(new(0.5f, 0.5f, 0), [new(0.42f, 0), new(0.42f, 0.025f), new(0.38f, 0.04f), new(0, 0.04f)], Paint.Tiles(0xE9D9BE, 0.10f),
            36, sharp: true);
        mesh.Lathe(new(0.5f, 0.5f, 0.04f), [new(0.13f, 0), new(0.13f, 0.06f), new(0.09f, 0.09f), new(0.055f, 0.14f), new(0.042f, 0.20f),
            new(0.038f, 0.56f),
            new(0.062f, 0.58f), new(0.062f, 0.62f), new(0.038f, 0.64f), new(0.038f, 0.84f), new(0.10f, 0.90f)], paint, 20);
        // The case is centred on the post, as 0.32 + 0.36 / 2 = 0.5. It starts at 0.93 while the
        // post ends at 0.04 + 0.90 = 0.94, so the two overlap.
        var cube = plot.Box(0.32f, 0.32f, 0.36f, 0.36f, 0.36f, paint, 0.93f);
        cube.Left.Clock(0.18f, 0.18f, 0.165f, Paint.Gold, hour: 10);
        cube.Right.Clock(0.18f, 0.18f, 0.165f, Paint.Gold, hour: 4.5f);
        cube.Band(-0.015f, 0.035f, Paint.Gold, 0.02f);
        cube.Hip(0.17f, Paint.Gold, 0.05f, Paint.Gold);
        // The 0.17 repeats the height given to Hip, so the ornament stands on the tip of the roof.
        mesh.Lathe(new(0.5f, 0.5f, cube.Top + 0.17f), [new(0.035f, 0), new(0.02f, 0.04f), new(0.045f, 0.08f), new(0, 0.15f)], Paint.Gold,
            14);
        foreach (var (u, v) in new[] { (0.78f, 0.5f), (0.5f, 0.78f) }) Basket(mesh, new(u, v, 0.60f), paint, blossom);
        return mesh;
    }

    private static void Basket(Mesh mesh, Vector3 middle, Material iron, int blossom)
    {
        // The arm leaves the post's axis 0.20 above the basket and runs level until it is over the
        // middle; a thinner rod then drops down.
        var post = new Vector3(0.5f, 0.5f, middle.Z + 0.20f);
        mesh.Beam(post, middle with { Z = post.Z }, 0.024f, iron);
        mesh.Beam(middle with { Z = post.Z }, middle, 0.018f, iron);
        mesh.Lathe(middle - new Vector3(0, 0, 0.09f), [new(0, 0), new(0.06f, 0.02f), new(0.095f, 0.08f)], Paint.Wood, 16);
        mesh.Crown(middle, new(0.115f, 0.115f, 0.07f), 0x4F9E38, blossom);
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // Gives reaches of 0.05, 0.0875 and 0.125 in turn. The product is a float before it is
            // divided, so i % 3 loses nothing. Farther blossoms sit lower, which rounds the bunch.
            var reach = 0.05f + 0.075f * (i % 3) / 2;
            mesh.Ellipsoid(middle + new Vector3(cos * reach, sin * reach, 0.075f - reach * 0.55f), new(0.026f), Plants.Blossom(blossom), 6);
        }
    }
}
