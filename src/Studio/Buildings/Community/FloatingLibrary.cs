/*
 * Builds a library on a barge as one mesh, in two colour schemes. Barge sets the hull, the deck
 * and the room, and then hands fixed places to the helpers: OpenBook covers the room, Shelf fills
 * its boards with books, and Tentacle rises beside the hull, while Armchair returns a model for
 * Barge to place. Rim and Printed are pure functions, one for the line of foam round the hull and
 * one for the print on the roof.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class FloatingLibrary : ICatalogue
{
    private static readonly uint[] Covers = [0xE2504A, 0x2F86D8, 0xF5A92E, 0x3FA070, 0x8A5AD0, 0xE9508C, 0x2FB0B8];

    public IEnumerable<IStudioWork> Works => GridObject.Building("floatingLibrary", 2,
        () => Barge(new(0xB4E8C8, 0xD8452E, 0x2F9A8C)),
        () => Barge(new(0xFFD9B8, 0x2F6FB8, 0xE9508C)));

    /// <summary>A library on 2×2 tiles of water, on a barge. A tentacle reaches out of the water with a book.</summary>
    private static Mesh Barge(Scheme scheme)
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        var hull = plot.Box(0.16f, 0.22f, 1.66f, 1.40f, 0.18f, Paint.Siding(0xB4764A), -0.02f);
        hull.Band(0.15f, 0.05f, Paint.White, 0.03f);
        plot.Box(0.19f, 0.25f, 1.60f, 1.34f, 0.012f, Paint.Planks(0xD8A262), 0.17f);
        mesh.Foam(t => Rim(t, new(0.16f, 0.22f), new(1.66f, 1.40f)), 0.05f);
        // The planks end at 0.17 + 0.012 = 0.182, so whatever stands at this height sinks 0.002
        // into them and shows no gap.
        const float deck = 0.18f;
        var room = plot.Box(0.44f, 0.38f, 1.10f, 0.74f, 0.60f, Paint.Plaster(scheme.Wall), deck);
        room.Band(0, 0.05f, Paint.White, 0.02f);
        room.Left.ArchedDoor(0.44f, Paint.Planks(scheme.Accent), 0.22f, 0.42f);
        foreach (var x in new[] { 0.10f, 0.78f }) room.Left.Arched(x, 0.14f, 0.22f, 0.34f);
        foreach (var x in new[] { 0.10f, 0.42f }) room.Right.Arched(x, 0.14f, 0.22f, 0.34f);
        OpenBook(mesh, new(0.99f, 0.75f, room.Top), scheme.Roof);
        // This shelf ends at u = 0.74 and the next starts at 1.20, which keeps the door, from 0.88
        // to 1.10, free.
        Shelf(plot, new(0.24f, 1.24f, deck), 0.50f, 1);
        Shelf(plot, new(1.20f, 1.24f, deck), 0.50f, 4);
        foreach (var (u, colour) in new[] { (0.86f, scheme.Roof), (1.08f, scheme.Accent) }) mesh.Put(Armchair(colour), new(u, 1.42f, deck),
            heading: 90);
        Tentacle(mesh, new(0.62f, 1.86f, 0));
        return mesh;
    }

    /// <summary>
    /// Walks round the rectangle as t grows: a quarter of t is one side, and along is the share
    /// covered of that side. For the hull, t = 0.375 gives 1.5, which is halfway along the second
    /// side, at (1.82, 0.92).
    /// </summary>
    private static Vector2 Rim(float t, Vector2 corner, Vector2 size)
    {
        var side = t * 4;
        var along = side - MathF.Floor(side);
        return corner + size * ((int)side switch
        {
            0 => new(along, 0),
            1 => new(1, along),
            2 => new(1 - along, 1),
            _ =>
            new Vector2(0, 1 - along)
        });
    }

    /// <summary>Adds the roof, an open book. Its spine runs along v, so that both pages are visible.</summary>
    private static void OpenBook(Mesh mesh, Vector3 spine, uint cover)
    {
        const float deep = 0.52f;
        var lines = Paint.Plaster(0xFFFBEE) with { Pattern = (uv, c) => Printed(uv) ? c * new Vector3(0.42f, 0.50f, 0.70f) : c };
        foreach (var side in new[] { -1, 1 })
        {
            // Gives a point on a page, with x from the spine to the outer edge and y along the
            // spine; side mirrors it. The square root lets the paper rise steeply at the spine: at
            // x = 0.25 it is 0.14 up, where the cover is at 0.055, but at x = 1 it is 0.27 against
            // 0.25.
            Vector3 Page(float x, float y, float up) => spine
                + new Vector3(side * x * 0.74f, (y * 2 - 1) * deep, up + 0.02f + 0.20f * MathF.Sqrt(x) * (1 - 0.42f * x) + 0.13f * x);
            // A leaf lies 0.022 higher than the one below and is 2% of the page narrower, so the
            // edges show as steps. The top one, leaf 3, carries the print, and its height of 0.066
            // returns below where the ends of the block are closed.
            for (var leaf = 0; leaf < 4; leaf++)
                mesh.Sheet((x, y) => Page(x * (1 - 0.02f * leaf), y, leaf * 0.022f), leaf == 3 ? lines : Paint.White, 16, 2);
            mesh.Sheet((x, y) => spine + new Vector3(side * x * 0.80f, (y * 2 - 1) * (deep + 0.05f), -0.01f + 0.26f * x),
                Paint.Lacquer(cover), 8, 2);
            foreach (var end in new[] { 0, 1 })
                mesh.Sheet((x, up) => Vector3.Lerp(Page(x, end, 0.066f),
                    spine + new Vector3(side * x * 0.78f, (end * 2 - 1) * deep, 0.26f * x), up), Paint.White with
                    {
                        Pattern = (uv, c) => (int)(uv.Y * 9) % 2 == 0 ? c * 0.86f : c,
                    }, 16, 1);
            mesh.Beam(spine + new Vector3(side * 0.80f, -deep - 0.05f, 0.25f), spine + new Vector3(side * 0.80f, deep + 0.05f, 0.25f),
                0.03f, Paint.Lacquer(cover));
            mesh.Beam(spine + new Vector3(0, deep + 0.05f, 0), spine + new Vector3(side * 0.80f, deep + 0.05f, 0.25f), 0.03f,
                Paint.Lacquer(cover));
        }
        mesh.Sheet((x, y) => spine + new Vector3(0.03f + x * 0.07f, deep + 0.02f + 0.02f * y, 0.10f - y * 0.26f), Paint.Lacquer(0xFFC21E),
            2, 4);
    }

    /// <summary>
    /// Tells whether a spot on the page has ink. Inside the margins a row is a ninth of uv.Y, inked
    /// in its first 30%, and the hash leaves out single cells as gaps. uv.Y = 0.46 gives 4.14 and
    /// can have ink, 0.50 gives 4.50 and has none.
    /// </summary>
    private static bool Printed(Vector2 uv) =>
        uv.X is > 0.14f and < 0.90f && uv.Y is > 0.10f and < 0.90f && (uv.Y * 9 - MathF.Floor(uv.Y * 9)) < 0.30f
            && Noise.Hash((int)(uv.X * 9), (int)(uv.Y * 9)) > 0.14f;

    private static void Shelf(Plot plot, Vector3 corner, float length, int seed)
    {
        plot.Box(corner.X, corner.Y, length, 0.05f, 0.36f, Paint.Wood, corner.Z);
        foreach (var z in new[] { 0f, 0.17f, 0.34f }) plot.Box(corner.X, corner.Y, length, 0.16f, 0.022f, Paint.Wood, corner.Z + z);
        for (var row = 0; row < 2; row++)
            for (var u = 0.02f; u < length - 0.05f;)
            {
                // The thickness moves u on, so it must stay above 0 for the loop to end. As long
                // as Noise.Hash gives 1 at most, a book takes up to 0.052 with its gap of 0.004,
                // so one that starts just before length - 0.05 still fits on the board.
                var (thick, index) = (0.034f + 0.018f * Noise.Hash((int)(u * 100), row, seed), (int)(u * 100) + seed + row);
                plot.Box(corner.X + u, corner.Y + 0.05f, thick - 0.004f, 0.10f, 0.10f + 0.035f * Noise.Hash(index, 2),
                    Paint.Lacquer(Covers[index % Covers.Length]),
                    corner.Z + 0.022f + row * 0.17f);
                u += thick;
            }
    }

    private static Mesh Armchair(uint colour) => Clay.Model(0.20f, figure =>
    {
        var velvet = new FigureMaterial(colour);
        figure.Add(Shape.Box(new(0, 0.28f, 0), new(0.36f, 0.20f, 0.34f), 0.10f), velvet);
        figure.Add(Shape.Box(new(0, 0.58f, -0.30f), new(0.38f, 0.46f, 0.14f), 0.12f), velvet);
        foreach (var side in new[] { -1, 1 }) figure.Add(Shape.Box(new(side * 0.38f, 0.40f, 0), new(0.11f, 0.30f, 0.36f), 0.10f), velvet);
    });

    private static void Tentacle(Mesh mesh, Vector3 water)
    {
        var skin = Paint.Lacquer(0x9A5AD0);
        var way = Shaping.Bow(water, water + new Vector3(-0.16f, 0.10f, 0.62f), water + new Vector3(0.20f, -0.16f, 0.90f),
            water + new Vector3(0.34f, -0.24f, 0.46f));
        mesh.Tube(way, t => 0.085f - 0.055f * t, skin, 24, 12);
        // The ball has the radius of the tube at t = 1, 0.085 - 0.055 = 0.03, and so rounds off
        // its end.
        mesh.Ellipsoid(way(1), new(0.03f), skin, 8);
        for (var i = 1; i < 9; i++)
        {
            var t = i / 9f;
            mesh.Ellipsoid(way(t) + new Vector3(-0.02f, 0.075f - 0.05f * t, 0), new(0.022f), Paint.Lacquer(0xFFC0DC), 6);
        }
        mesh.Foam(water.X, water.Y, 0.10f, 0.04f, seed: 5);
        var book = new Mesh();
        book.Box(new(-0.09f, -0.02f, -0.13f), new(0.18f, 0, 0), new(0, 0.055f, 0), new(0, 0, 0.24f), Paint.Lacquer(0xFFC21E));
        // The pages stick out of the cover by 0.006 in u and by 0.008 at the bottom, where they
        // show, and stay 0.01 inside it on both faces.
        book.Box(new(-0.08f, -0.010f, -0.138f), new(0.176f, 0, 0), new(0, 0.035f, 0), new(0, 0, 0.235f), Paint.White);
        mesh.Put(book, way(1) - new Vector3(0, 0, 0.05f), heading: 10, lean: 12);
    }
}
