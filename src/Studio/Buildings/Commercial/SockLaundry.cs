/*
 * Builds the mesh of a laundry and offers it as a catalogue work. Works hands the Laundry method
 * to GridObject.Building, and Laundry fills one mesh with walls, roof, chimneys and washing lines,
 * which Vault, Drum and Hang extend in place. The ropes and Hang share the posts at u 0.14 and
 * 1.86 and the same sag, so these numbers must change together. Sock colours come from an index
 * into one table, so its order and length decide which socks match.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SockLaundry : ICatalogue
{
    private static readonly uint[] Colours = [0xE8503C, 0xFFC23C, 0x3F86D0, 0x3FA08C, 0xE9608C, 0x9A62D8, 0xFF8A3C, 0x7DB538, 0xFFF4E0];
    private static readonly Material Copper = Copperware.Copper;

    public IEnumerable<IStudioWork> Works => GridObject.Building("sockLaundry", 2, Laundry);

    /// <summary>A laundry on 2×2 tiles, full of single socks. Only at the end of the last line hangs a matching pair.</summary>
    private static Mesh Laundry()
    {
        var plot = Copperware.Yard(2);
        var (mesh, brick) = (plot.Mesh, Paint.Brick(0xC8603E));
        var hall = plot.Box(0.14f, 0.14f, 1.34f, 0.78f, 1.08f, brick);
        hall.Band(0, 0.08f, Paint.Stone(0x8E8A98), 0.025f);
        hall.Band(1.02f, 0.07f, Paint.Plaster(0xF4DFC0), 0.035f);
        Vault(mesh, hall);
        var wing = plot.Box(1.48f, 0.20f, 0.38f, 0.60f, 0.50f, Paint.Brick(0xDA7A4E));
        wing.Flat(Paint.Concrete, Paint.Plaster(0xF4DFC0));
        wing.Left.Door(0.09f, Paint.Planks(0x2F8F96), 0.20f, 0.35f);
        wing.Right.Windows(1, 0.15f, 0.28f, 0.22f);
        hall.Right.Windows(1, 0.72f, 0.30f, 0.16f, cross: false);

        // The drum sits at 0.67, half of the hall's 1.34, and the arches at 0.06 and 1.11 leave
        // 0.06 free at either end.
        Drum(hall.Left, 0.67f, 0.60f, 0.33f);
        foreach (var x in new[] { 0.06f, 1.11f }) hall.Left.Arched(x, 0.34f, 0.17f, 0.46f, Paint.Plaster(0xF4DFC0));
        for (var i = 0; i < 3; i++)
        {
            // The feet start 0.16 above the walls, where the vault is already about 0.22 high, so
            // the tin hides the open lower ends.
            var (foot, height) = (new Vector3(0.40f + i * 0.41f, 0.36f, hall.Top + 0.16f), 0.60f - 0.07f * i);
            mesh.Lathe(foot, [new(0.105f, 0), new(0.078f, 0.10f), new(0.078f, height - 0.10f), new(0.115f, height - 0.04f),
                new(0.115f, height), new(0.07f, height), new(0.06f, height - 0.10f)], Copper, 24);
            mesh.Ring(foot + new Vector3(0, 0, height * 0.45f), new(0.082f, 0, 0), new(0, 0.082f, 0), 0.016f, Paint.Lacquer(0x5A4A58),
                24, 8);
            mesh.Smoke(foot + new Vector3(0, 0, height + 0.02f));
        }
        mesh.Tube(Shaping.Bow(new(1.62f, 0.34f, 0.52f), new(1.62f, 0.34f, 1.00f), new(1.62f, 0.34f, 0.94f), new(1.44f, 0.34f, 0.94f)),
            0.042f, Copper, 20, 10);

        // The counter runs on from line to line, giving the 21 loose socks the indices 0 to 20
        // instead of starting again on each rope.
        var sock = 0;
        foreach (var (v, height, count) in new[] { (1.24f, 0.46f, 8), (1.54f, 0.44f, 8), (1.84f, 0.42f, 5) })
        {
            foreach (var u in new[] { 0.14f, 1.86f })
                mesh.Lathe(new(u, v, Plot.Slab), [new(0.040f, 0), new(0.024f, 0.04f), new(0.022f, height + 0.04f),
                    new(0, height + 0.06f)], Paint.Lacquer(0x3F6F86), 10);
            mesh.Rope(new(0.14f, v, height), new(1.86f, v, height), 0.03f, 0.010f, Paint.White);
            // Five socks on the last line end at u 1.08, which leaves room for the pair at 1.46
            // and 1.74.
            for (var i = 0; i < count; i++, sock++) Hang(mesh, 0.26f + i * 0.205f, v, height, sock);
        }
        mesh.Lathe(new(1.66f, 1.06f, Plot.Slab), [new(0.09f, 0), new(0.12f, 0.12f), new(0.10f, 0.12f), new(0, 0.09f)], Paint.Wood, 16);
        // The matching pair, toe to toe.
        Hang(mesh, 1.46f, 1.84f, 0.42f, 0);
        // Index 0 again gives the same three colours as its partner; v and height must equal those
        // of the third line.
        Hang(mesh, 1.74f, 1.84f, 0.42f, 0, heading: 180);
        mesh.Plate(new(1.60f, 1.86f, 0.32f), new(0.055f, 0, 0), new(0, 0, 0.065f), new(0, 0.020f, 0),
            [new(0, -1), new(0.9f, 0.2f), new(0.62f, 0.8f), new(0, 0.42f), new(-0.62f, 0.8f), new(-0.9f, 0.2f)], Paint.Lacquer(0xFF4A6A));
        return mesh;
    }

    private static void Hang(Mesh mesh, float u, float v, float height, int index, float heading = 0)
    {
        // A parabola that is 0 at both posts and 0.12 / 4 = 0.03 in the middle, the sag given to
        // the rope.
        var sag = 0.12f * (u - 0.14f) / 1.72f * (1.86f - u) / 1.72f;
        var wool = Colours[index % 9];
        // Wool and heel repeat after nine socks, but index / 9 moves the stripe on by one: indices
        // 0, 9 and 18 share wool 0 and heel 7 and get stripes 3, 4 and 5.
        var stripe = Colours[(index * 2 + 3 + index / 9) % 9];
        var heel = Colours[(index * 5 + 7) % 9];
        mesh.Put(Wool.Sock(wool, stripe, heel), new(u, v, height - sag + 0.02f), heading, scale: 0.27f);
        mesh.Box(new(u - 0.010f, v - 0.02f, height - sag - 0.015f), new(0.020f, 0, 0), new(0, 0.045f, 0), new(0, 0, 0.05f), Paint.Wood);
    }

    /// <summary>Adds a round window with a copper drum behind it.</summary>
    private static void Drum(Wall wall, float x, float y, float radius)
    {
        var (mesh, middle) = (wall.Mesh, wall.Place(x, y, 0));
        mesh.Turn(middle, wall.Out, [new(radius * 1.22f, 0), new(radius * 1.22f, 0.05f), new(radius * 1.02f, 0.085f), new(radius, 0.03f)],
            Paint.Plaster(0xF4DFC0), 44);
        mesh.Disc(middle + wall.Out * 0.012f, wall.Along * radius, Vector3.UnitZ * radius, Paint.Lacquer(0x7A3E28), 40);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + 0.3f);
            // Each rib ends 0.65 radians further round than it starts, which gives the drum its
            // swirl.
            var (nextSin, nextCos) = MathF.SinCos(i * MathF.Tau / 6 + 0.95f);
            var (start, end) = (radius * (wall.Along * cos + Vector3.UnitZ * sin),
                radius * (wall.Along * nextCos + Vector3.UnitZ * nextSin));
            mesh.Tube(Shaping.Bow(middle + start * 0.16f, middle + start * 0.5f, middle + end * 0.7f, middle + end * 0.97f), 0.030f, Copper,
                10, 8);
            // The i % 3 term puts the laundry at about 0.49, 0.59 or 0.68 of the radius, so the
            // lumps don't form a neat ring.
            var tumble = middle + (start + end) * (0.26f + 0.05f * (i % 3)) + wall.Out * 0.035f;
            mesh.Ellipsoid(tumble, new(0.060f, 0.035f, 0.045f), Paint.Plaster(Colours[i]), 10);
        }
        mesh.Ring(middle + wall.Out * 0.03f, wall.Along * radius * 0.97f, Vector3.UnitZ * radius * 0.97f, 0.034f, Copper, 40, 8);
        mesh.Turn(middle, wall.Out, [new(0.075f, 0.02f), new(0.06f, 0.06f), new(0, 0.075f)], Copper, 18);
    }

    /// <summary>Adds a round roof of slate-blue sheet metal, highest in the middle.</summary>
    private static void Vault(Mesh mesh, Solid hall)
    {
        var tin = Paint.Lacquer(0x66789E) with { Pattern = (uv, c) => uv.X / 0.13f - MathF.Floor(uv.X / 0.13f) < 0.15f ? c * 0.72f : c };
        Vector3 At(float along, float across)
        {
            // Half a turn from eave to eave: across 0 and 1 lie at wall height, 0.03 outside the
            // walls, and 0.5 is the ridge, 0.24 higher.
            var (sin, cos) = MathF.SinCos(MathF.PI * across);
            return new(hall.Min.X - 0.05f + along * (hall.Size.X + 0.10f), hall.Min.Y
                + hall.Size.Y * 0.5f - cos * (hall.Size.Y * 0.5f + 0.03f),
                hall.Top + sin * 0.24f);
        }
        mesh.Sheet(At, tin, 2, 22, new(hall.Size.X + 0.10f, 1));
        // Closes the arch under the tin: up 0 is the wall top and up 1 the roof curve. At 0.03 and
        // 0.97 the sheets stand just outside the end walls, yet inside the roof's edge.
        foreach (var end in new[] { 0.03f, 0.97f })
            mesh.Sheet((across, up) => At(end, across) with { Z = float.Lerp(hall.Top, At(end, across).Z, up) }, Paint.Brick(0xC8603E),
                20, 1,
                new(hall.Size.Y, 0.24f));
        foreach (var end in new[] { 0, 1 }) mesh.Tube(t => At(end, t), 0.028f, Paint.Plaster(0xF4DFC0), 18, 6);
    }
}
