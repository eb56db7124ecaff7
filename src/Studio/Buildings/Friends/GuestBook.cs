/*
 * Builds the mesh of a pavilion with a giant guest book and offers it to the catalogue as one
 * building. Pavilion lays steps, columns and roof, then puts the mesh from Book on a pedestal,
 * while Carpet and Feather write straight into the mesh they are given. Book in turn sets the
 * result of Snail at the end of a trail. The methods share no state, but their numbers depend on
 * each other: the carpet, the book and the gap between the columns use the same diagonal.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class GuestBook : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("guestBook", 2, Pavilion);

    /// <summary>A pavilion on 2×2 tiles with a huge guest book. A snail has left its trail across both pages.</summary>
    private static Mesh Pavilion()
    {
        var plot = new Plot(2, 2, Paint.Lawn);
        var mesh = plot.Mesh;
        var white = Paint.Plaster(0xFFFDF6);
        var violet = Paint.RoofTiles(0x8A5AD0);
        Vector3 middle = new(0.86f, 0.86f, Plot.Slab);
        mesh.Lathe(middle, [new(0.78f, 0), new(0.78f, 0.05f), new(0.70f, 0.05f), new(0.70f, 0.10f), new(0, 0.10f)],
            Paint.Plaster(0xF4E8D4), 8, sharp: true);
        var floor = middle + new Vector3(0, 0, 0.10f);
        const float eave = 1.12f;
        // Gives a corner of an octagon round the floor's centre, 45 degrees per step: i = 2 lies
        // at (0, reach). Corner 8 falls on corner 0 again, up to rounding, so the roof loop can
        // ask for i + 1 without wrapping it.
        Vector3 Corner(int i, float reach, float z)
        {
            var (sin, cos) = MathF.SinCos((i + 0.0f) * MathF.PI / 4);
            return floor + new Vector3(cos * reach, sin * reach, z);
        }
        for (var i = 0; i < 8; i++)
        {
            // Corner 1 lies at 45 degrees, where the carpet comes out, so its column is left out
            // to keep the way open. The roof still spans this corner.
            if (i == 1) continue;
            var foot = Corner(i, 0.62f, 0);
            mesh.Lathe(foot, [new(0.060f, 0), new(0.060f, 0.05f), new(0.036f, 0.07f), new(0.032f, eave - 0.08f), new(0.055f, eave - 0.04f),
                new(0.055f, eave)], white, 16);
        }
        for (var i = 0; i < 8; i++)
        {
            mesh.Beam(Corner(i, 0.62f, eave), Corner(i + 1, 0.62f, eave), 0.075f, white);
            mesh.Slope(Corner(i, 0.76f, eave + 0.02f), Corner(i + 1, 0.76f, eave + 0.02f), Corner(i + 1, 0.30f, eave + 0.32f),
                Corner(i, 0.30f, eave + 0.32f), violet);
            // Both upper corners are the centre, so each face is a triangle. The lower edge, at
            // 0.31, lies slightly outside and below the 0.30 edge of the slope beneath, which
            // makes the two roofs overlap.
            mesh.Slope(Corner(i, 0.31f, eave + 0.31f), Corner(i + 1, 0.31f, eave + 0.31f), Corner(0, 0, eave + 0.86f),
                Corner(0, 0, eave + 0.86f), violet);
            mesh.Beam(Corner(i, 0.77f, eave + 0.03f), Corner(i + 1, 0.77f, eave + 0.03f), 0.045f, Paint.Gold);
            mesh.Beam(Corner(i, 0.76f, eave + 0.04f), Corner(i, 0.30f, eave + 0.34f), 0.035f, violet);
        }
        mesh.Ellipsoid(floor + new Vector3(0, 0, eave + 0.90f), new(0.06f), Paint.Gold, 14);

        // The book rests on the white pedestal, so 0.16 here must stay equal to the pedestal's
        // height in the next call.
        mesh.Put(Book(), floor + new Vector3(0.10f, 0.10f, 0.16f), heading: 45);
        mesh.Box(floor + new Vector3(-0.12f, -0.06f, 0), new(0.30f, 0, 0), new(0, 0.24f, 0), new(0, 0, 0.16f), white);
        Carpet(mesh, middle);
        Feather(mesh, new(0.34f, 1.66f, Plot.Slab));
        foreach (var (u, v) in new[] { (1.74f, 0.36f), (1.80f, 0.58f), (1.80f, 1.00f) }) mesh.Bush(u, v, 0.11f, seed: (int)(v * 9),
            flowers: true);
        mesh.Bush(0.80f, 1.80f, 0.10f, seed: 3, flowers: true);
        return mesh;
    }

    /// <summary>Adds a carpet from the book down the steps to the road.</summary>
    private static void Carpet(Mesh mesh, Vector3 middle)
    {
        Vector3 ahead = new(0.7071f, 0.7071f, 0), across = new(0.7071f, -0.7071f, 0);
        // Each pair holds a distance from the centre and a height. 0.106 and 0.056 are 0.006 above
        // the treads at 0.10 and 0.05, so the cloth stays clear of them.
        var (red, steps) = (Paint.Plaster(0xE0343C), new Vector2[] { new(0.46f, 0.106f), new(0.705f, 0.106f), new(0.80f, 0.056f),
            new(0.92f, 0.010f), new(1.46f, 0.010f) });
        for (var i = 0; i + 1 < steps.Length; i++)
        {
            Vector3 At(int k, float side, float up) => middle + ahead * steps[k].X + across * side + new Vector3(0, 0, steps[k].Y + up);
            mesh.Quad(At(i, -0.15f, 0), At(i + 1, -0.15f, 0) - At(i, -0.15f, 0), across * 0.30f, red);
            // The gold edges lie 0.004 above the red, because coplanar faces would flicker. The
            // second starts at 0.12, so that its width of 0.03 ends flush with the carpet at 0.15.
            foreach (var side in new[] { -0.15f, 0.12f }) mesh.Quad(At(i, side, 0.004f), At(i + 1, side, 0.004f) - At(i, side, 0.004f),
                across * 0.03f, Paint.Gold);
        }
    }

    /// <summary>Builds the book, whose lower edge faces u.</summary>
    private static Mesh Book()
    {
        var mesh = new Mesh();
        // The pattern writes 11 rows inside the margins, with ink on the first 26% of each. The
        // hash of column and row leaves some of the 8 columns blank, which breaks the rows into
        // words.
        var paper = Paint.Lamp(0xFFFBEE) with
        {
            Glow = 0.3f,
            Pattern = (uv, c) => uv.X is > 0.12f and < 0.88f && uv.Y is > 0.10f and < 0.90f && uv.Y * 11 % 1 < 0.26f
                && Noise.Hash((int)(uv.X * 8), (int)(uv.Y * 11)) > 0.3f ? Colour.Linear(0x5A6AA8) : c,
        };
        foreach (var side in new[] { -1, 1 })
        {
            // Maps x from the spine to the outer edge and y from the lower edge to the upper. The
            // bulge peaks near x = 0.54 and is level beyond x = 2/3, where Min stops it. The top
            // and both edge sheets use this function, so they meet.
            Vector3 Page(float x, float y, float up) =>
                new(0.30f - y * 0.58f, side * x * 0.43f, up + y * 0.16f + 0.075f * MathF.Sin(MathF.Min(1, x * 1.5f) * MathF.PI * 0.62f));
            mesh.Sheet((x, y) => Page(x, y, 0.045f), paper, 16, 4);
            mesh.Sheet((x, up) => Page(x, 0, 0.045f * up),
                Paint.White with { Pattern = (uv, c) => (int)(uv.Y * 5) % 2 == 0 ? c * 0.8f : c }, 16, 1);
            mesh.Sheet((y, up) => Page(1, y, 0.045f * up), Paint.White, 4, 1);
            // The cover rises 0.176 over 0.64, the same slope as the page's 0.16 over 0.58, and
            // juts out 0.03 past the paper.
            mesh.Box(new(0.33f, 0, -0.03f), new(-0.64f, 0, 0.176f), new(0, side * 0.46f, 0.02f), new(0, 0, 0.028f),
                Paint.Lacquer(0xC8323C));
        }
        // At t = 1 the trail reaches about (-0.04, -0.24), beside the snail's place in the next
        // call. Move both together.
        mesh.Tube(t => new(0.20f - 0.26f * t + 0.03f * MathF.Sin(t * 21), 0.34f - 0.58f * t,
            0.125f + 0.07f * t + 0.02f * MathF.Sin(t * 3.1f)), 0.014f, Paint.Lamp(0xB8F0F8), 30, 6);
        mesh.Put(Snail(), new(-0.06f, -0.26f, 0.20f), heading: -110);
        return mesh;
    }

    private static Mesh Snail() => Clay.Model(0.13f, figure =>
    {
        var skin = new FigureMaterial(0xF0C080);
        figure.Add(Shape.Melt(0.1f, Shape.Limb(new(0, 0.10f, -0.5f), new(0, 0.12f, 0.35f), 0.10f, 0.15f),
            Shape.Limb(new(0, 0.15f, 0.35f), new(0, 0.48f, 0.55f), 0.14f, 0.15f)), skin);
        // The pattern measures the distance from the ball's centre in the YZ plane, so 0.48 and
        // 0.1 repeat that centre. Rings come every 2π / 34, about 0.18.
        figure.Add(Shape.Ball(new(0, 0.48f, -0.10f), new Vector3(0.26f, 0.40f, 0.40f)), new(0xE8603C)
        {
            Gloss = 0.5f,
            Pattern = (p, c) => MathF.Sin(new Vector2(p.Y - 0.48f, p.Z + 0.1f).Length() * 34) > 0.2f ? c * 1.5f : c,
        });
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(side * 0.06f, 0.56f, 0.58f), new(side * 0.13f, 0.80f, 0.66f), 0.035f, 0.03f), skin);
            figure.Add(Shape.Ball(new(side * 0.13f, 0.83f, 0.67f), 0.065f), new(0x2A2230));
        }
    });

    /// <summary>Adds a golden quill in an inkwell.</summary>
    private static void Feather(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.15f, 0), new(0.16f, 0.12f), new(0.10f, 0.17f), new(0.11f, 0.21f), new(0.07f, 0.21f), new(0.06f, 0.16f),
            new(0, 0.16f)], Paint.Lacquer(0x4A3AA8), 28);
        Vector3 across = new(0.7071f, -0.7071f, 0);
        var way = Shaping.Bow(foot + new Vector3(0, 0, 0.14f), foot + new Vector3(0, 0, 0.8f),
            foot - across * 0.02f + new Vector3(0, 0, 1.3f), foot - across * 0.26f + new Vector3(0, 0, 1.80f));
        mesh.Tube(way, t => 0.026f - 0.014f * t, Paint.Lacquer(0xFFF0C0), 24, 8);
        foreach (var side in new[] { -1, 1 })
            mesh.Sheet((x, t) =>
            {
                var at = 0.26f + 0.74f * t;
                // The sine's argument stays below π, since a negative base would make Pow return
                // NaN. The vane is wider on one side and narrows towards the tip.
                var wide = (side < 0 ? 0.13f : 0.19f) * MathF.Pow(MathF.Sin(MathF.PI * MathF.Min(0.99f, 0.06f + 0.93f * t)), 0.55f);
                // The notches grow with x, from none at the shaft to 20% at the rim; adding side
                // shifts them, so that the two vanes differ.
                var notch = 1 - 0.20f * MathF.Max(0, MathF.Sin(t * 31 + side)) * x;
                return way(at) + across * (side * x * wide * notch) + new Vector3(0.02f, 0.02f, 0.10f * x);
            }, Paint.Gold with { Gloss = 0.4f, Glow = 0.15f, Pattern = (uv, c) => c * (0.96f + 0.08f * MathF.Sin(uv.Y * 90 - uv.X * 9)) },
                6, 44);
    }
}
