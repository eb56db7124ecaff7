/*
 * Builds a tree with three cabins, a rope bridge and a slide on 2×2 tiles, in two colourings. Tree
 * creates the plot, and the helpers add to the mesh of that plot. The parts are placed by separate
 * constants that have to agree: the slide starts at the platform of the lowest cabin, the bridge
 * joins two platforms, and the struts of the cabins lean towards the trunk. Moving one of them
 * means adjusting its neighbours too.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class TreeHouse : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("treeHouse", 2,
        () => Tree(0x5CA832, 0x2F86E0, 0xD8402F, 0xF5A92E),
        () => Tree(0xF08CB0, 0x2FA890, 0x7A62C8, 0xFFD468));

    /// <summary>Tree houses on 2×2 tiles. The tree has its own letterbox.</summary>
    private static Mesh Tree(uint leaves, uint slide, uint low, uint middle)
    {
        var plot = new Plot(2, 2, Paint.Lawn);
        var mesh = plot.Mesh;
        var foot = new Vector3(0.90f, 0.86f, Plot.Slab);
        Trunk(mesh, foot);
        for (var i = 0; i < 9; i++)
        {
            // Steps of 2.4 radians are close to the golden angle, so the crowns don't line up in
            // spokes. The square root spreads them evenly over the area, with a reach from 0.16 to
            // about 0.54, and the outer ones hang lower.
            var (sin, cos) = MathF.SinCos(i * 2.4f + 0.4f);
            var reach = 0.16f + 0.40f * MathF.Sqrt(i / 9f);
            mesh.Crown(foot + new Vector3(cos * reach - 0.08f, sin * reach - 0.08f, 1.98f - 0.30f * i / 9f), new(0.40f, 0.40f, 0.34f),
                leaves, i);
        }
        Cabin(plot, new(0.42f, 1.14f, 0.66f), low, Paint.Planks(0xC98B4E));
        Cabin(plot, new(1.26f, 0.60f, 0.98f), middle, Paint.Siding(0xD8A262));
        Cabin(plot, new(0.72f, 0.72f, 2.25f), 0xFFF6E4, Paint.Planks(0xB87C48), small: true);
        // The ends lie at the edges of the two platforms, whose tops are at 0.70 and 1.02, and
        // have to move with those cabins.
        Bridge(mesh, new(0.86f, 1.40f, 0.68f), new(1.44f, 1.04f, 1.00f));
        mesh.Channel(t =>
        {
            // The slide winds around the trunk by 2.9 radians while its radius grows from 0.46 to
            // 0.62. It starts 0.72 above the foot, just over the platform of the first cabin, and
            // ends at 0.06.
            var (sin, cos) = MathF.SinCos(2.5f - t * 2.9f);
            return foot + new Vector3(cos * (0.46f + 0.16f * t), sin * (0.46f + 0.16f * t), 0.66f * (1 - t) + 0.06f);
        }, 0.085f, Paint.Lacquer(slide), Paint.White);
        mesh.Put(Post.Letterbox(0xE23B3B), new(0.44f, 1.78f, Plot.Slab));
        mesh.Put(Post.Letterbox(0x3F9A3A), new(0.66f, 1.78f, Plot.Slab));
        for (var i = 0; i < 5; i++)
            mesh.Lathe(new(1.06f + 0.05f * MathF.Sin(i * 2f), 1.36f + i * 0.125f, Plot.Slab),
                [new(0.075f, 0), new(0.07f, 0.012f), new(0, 0.014f)], Paint.Concrete, 9);
        mesh.Ellipsoid(new(1.46f, 1.62f, 0.085f), new(0.065f), Paint.Lacquer(0xFFC83C), 12);
        for (var i = 0; i < 4; i++) mesh.Bush(1.80f, 0.26f + i * 0.20f, 0.09f, seed: i, flowers: i % 2 == 0);
        return mesh;
    }

    private static void Trunk(Mesh mesh, Vector3 foot)
    {
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // Six roots swell out at the ground, by up to 0.26, and the sixth power lets them fade
            // fast: halfway up at most 0.004 is left. The factors 6 and 14 have to be whole, or
            // the bark would not close after a full turn.
            var root = 0.13f * MathF.Pow(1 - t, 6) * (1 + MathF.Sin(around * MathF.Tau * 6));
            var reach = 0.27f - 0.06f * t + root + 0.012f * MathF.Sin(around * MathF.Tau * 14 + t * 6);
            return foot + new Vector3(cos * reach, sin * reach, t * 1.75f);
        }, Paint.Plaster(0xA0683C), 84, 20);
        foreach (var (u, v, z) in new[] { (-0.44f, 0.34f, 1.46f), (0.46f, -0.10f, 1.52f), (0.20f, 0.44f, 1.42f) })
            mesh.Tube(Shaping.Bow(foot + new Vector3(0, 0, 1.0f), foot + new Vector3(u * 0.3f, v * 0.3f, 1.2f),
                foot + new Vector3(u * 0.8f, v * 0.8f, 1.3f), foot + new Vector3(u, v, z)),
                t => 0.10f - 0.05f * t, Paint.Plaster(0xA0683C), 10);
        mesh.Ellipsoid(foot + new Vector3(0.12f, 0.245f, 0.42f), new(0.075f, 0.04f, 0.10f), Paint.Plaster(0x5A3620), 12);
    }

    private static void Cabin(Plot plot, Vector3 corner, uint wall, Material roof, bool small = false)
    {
        var size = small ? 0.34f : 0.42f;
        plot.Box(corner.X - 0.06f, corner.Y - 0.06f, size + 0.12f, size + 0.14f, 0.04f, Paint.Wood, corner.Z);
        // The struts run 55 percent of the way to the axis of the trunk and drop by 0.34. The
        // numbers 0.90 and 0.86 repeat the foot from Tree and have to change with it. For the
        // first cabin, the strut from (0.42, 1.61) ends near (0.68, 1.20). The small cabin gets
        // none.
        foreach (var (u, v) in new[] { (0f, size + 0.05f), (size, size + 0.05f), (size + 0.02f, 0f) })
            if (!small) plot.Mesh.Beam(corner + new Vector3(u, v, 0),
                new(float.Lerp(corner.X + u, 0.90f, 0.55f), float.Lerp(corner.Y + v, 0.86f, 0.55f), corner.Z - 0.34f), 0.04f, Paint.Trunk);
        var cabin = plot.Box(corner.X, corner.Y, size, size - 0.04f, 0.34f, Paint.Planks(wall), corner.Z + 0.04f);
        cabin.Gable(0.20f, roof, Paint.Planks(wall), alongV: true, overhang: 0.06f);
        if (small) cabin.Left.Porthole(size / 2, 0.18f, 0.07f);
        else cabin.Left.ArchedDoor(0.05f, Paint.Planks(0x2499B0), 0.13f, 0.26f);
        if (!small) cabin.Left.Window(0.25f, 0.12f, 0.12f, 0.13f);
        cabin.Right.Windows(1, 0.11f, 0.15f, 0.14f);
    }

    /// <summary>Adds a bridge of planks on ropes, which hangs down in the middle.</summary>
    private static void Bridge(Mesh mesh, Vector3 from, Vector3 to)
    {
        Vector3 Way(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 0, 0.14f * MathF.Sin(t * MathF.PI));
        // The cross product gives the horizontal direction across the bridge, as half of its
        // width. The ends must not lie exactly above each other, because the product would then be
        // zero and have no direction.
        var side = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitZ)) * 0.09f;
        const int planks = 9;
        for (var i = 0; i < planks; i++)
        {
            var place = Way((i + 0.5f) / planks);
            mesh.Box(place - side - new Vector3(0.025f, 0, 0), side * 2, new(0.05f, 0, 0), new(0, 0, 0.02f), Paint.Wood);
        }
        foreach (var rail in new[] { -1, 1 })
        {
            mesh.Tube(t => Way(t) + side * rail + new Vector3(0, 0, 0.14f), 0.013f, Paint.Plaster(0xE8D0A0), 12, 6);
            for (var i = 0; i < 5; i++) mesh.Beam(Way(i / 4f) + side * rail, Way(i / 4f) + side * rail + new Vector3(0, 0, 0.14f), 0.016f,
                Paint.Plaster(0xE8D0A0));
        }
    }
}
