/*
 * Builds the mesh of a hotel from three blocks of six, four and two storeys, in two colour
 * schemes. Hotel sets up the blocks, gives them windows and balconies in one shared loop, and then
 * adds the sign, the painting, the pool and the plants. The blocks overlap on the ground plan, so
 * the loop leaves out storeys that a neighbour hides. What stands on the two lower roofs is built
 * on small plots with coordinates of their own and merged in at the end.
 */
using SkiaSharp;

namespace Harborside.Studio;

public sealed class SeaviewHotel : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("hotel", 3,
        () => Hotel(new(0xFFF3E0, 0xE9457A, 0xF5A92E)),
        () => Hotel(new(0xFFF3E0, 0x2F8FC0, 0x3FB8A0)));

    /// <summary>
    /// A hotel on 3×3 tiles, which descends to its pool in three steps. In front of one window hangs a painting of the sea.
    /// </summary>
    public static Mesh Hotel(Scheme scheme)
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var mesh = plot.Mesh;
        var wall = Paint.Plaster(scheme.Wall);
        var accent = Paint.Plaster(scheme.Accent);
        var tall = plot.Box(0.20f, 0.20f, 1.30f, 1.10f, Solid.StoreyHeight * 6, wall);
        var right = plot.Box(1.46f, 0.26f, 1.24f, 1.00f, Solid.StoreyHeight * 4, wall);
        var left = plot.Box(0.26f, 1.26f, 1.06f, 0.98f, Solid.StoreyHeight * 2 + 0.04f, wall);
        // The tall block starts two storeys up, since the two-storey block stands against its left
        // face; if that block's height changes, the 2 must follow. On the right face the neighbour
        // is four storeys high, which the test against right.Size.Z handles.
        foreach (var (block, first, storeys) in new[] { (tall, 2, 6), (right, 0, 4), (left, 0, 2) })
        {
            block.Band(0, 0.09f, Paint.Stone(0xC9BFB2), 0.02f);
            block.Flat(Paint.Tiles(0xE8C49A, 0.14f), Paint.White, 0.08f, 0.05f);
            foreach (var (face, floor) in block.Storeys(storeys, first))
            {
                if (block == tall && face == tall.Right && floor < right.Size.Z) continue;
                var rooms = face.Width > 1.2f ? 3 : 2;
                for (var i = 0; i < rooms; i++)
                {
                    var x = face.Width * (i + 0.5f) / rooms;
                    face.Window(x - 0.12f, floor + 0.10f, 0.24f, 0.25f, cross: false);
                    // The ground floor gets no balcony, nor does right.Right, where the painting
                    // hangs. A balcony is 0.34 wide, so x - 0.17 centres it on the window.
                    if (floor > 0 && face != right.Right) Balcony(face, x - 0.17f, floor, accent);
                }
            }
        }
        tall.Machines(1, seed: 3);
        var board = plot.Box(0.40f, 1.14f, 0.92f, 0.07f, 0.52f, Paint.Plaster(scheme.Roof), tall.Top + 0.04f);
        board.Left.Sign(0.03f, 0.03f, 0.86f, 0.46f, BedUnderWave(scheme.Roof), Paint.Plaster(scheme.Roof));
        // This face is 1.00 wide and has two windows per storey, the second centred at 0.75. A
        // painting 0.40 wide from 0.56 therefore covers that window, two storeys up.
        Painting(right.Right, 0.56f, Solid.StoreyHeight * 2 + 0.03f);

        left.Right.Door(0.32f, accent, 0.34f, 0.34f, glass: true);
        left.Right.Awning(0.18f, 0.50f, 0.62f, Paint.Stripes(scheme.Roof, 0xFFFFFF), 0.26f);
        plot.Pool(1.70f, 1.62f, 1.04f, 0.72f);
        plot.Parasol(1.80f, 2.60f, scheme.Roof);
        plot.Parasol(2.36f, 2.60f, scheme.Accent);
        mesh.Palm(2.84f, 1.50f, 0.80f, seed: 4);
        mesh.Palm(1.42f, 2.70f, 0.80f, seed: 6);
        mesh.Palm(0.40f, 2.58f, 0.92f, seed: 2);
        for (var i = 0; i < 4; i++) mesh.Bush(0.74f + i * 0.18f, 2.50f, 0.10f, seed: i, flowers: true);
        var terrace = new Plot(1, 1);
        var garden = new Plot(1, 1);
        garden.Box(0.12f, 0.14f, 1.00f, 0.16f, 0.05f, Paint.Wood, 0);
        for (var i = 0; i < 6; i++) garden.Mesh.Bush(0.20f + i * 0.17f, 0.22f, 0.11f, seed: i, flowers: i % 2 == 0);
        garden.Pool(0.34f, 0.48f, 0.56f, 0.34f);
        // The garden's coordinates count from the corner of this roof: Min gives u and v, and the
        // replaced Z lifts everything up, sunk by 0.01 into the roof.
        mesh.Merge(garden.Mesh, right.Min with { Z = right.Top - 0.01f });
        terrace.Parasol(0.30f, 0.30f, scheme.Accent);
        terrace.Parasol(0.62f, 0.62f, scheme.Roof);
        mesh.Merge(terrace.Mesh, left.Min with { Z = left.Top });
        return mesh;
    }

    private static void Balcony(Wall face, float x, float floor, Material colour)
    {
        face.Panel(x, floor, 0.34f, 0.035f, 0.13f, Paint.White);
        // The front rail starts 0.10 from the wall and the two ends are 0.11 deep, so they meet at
        // the corners, within the slab's depth of 0.13.
        face.Panel(x + 0.01f, floor + 0.03f, 0.32f, 0.09f, 0.025f, colour, 0.10f);
        foreach (var end in new[] { x + 0.01f, x + 0.305f }) face.Panel(end, floor + 0.03f, 0.025f, 0.09f, 0.11f, colour);
    }

    private static SKBitmap BedUnderWave(uint board) => Signs.Draw(1.9f, board, (canvas, width, height) =>
    {
        using var paint = new SKPaint
        {
            Color = SKColors.White,
            IsAntialias = true,
            StrokeWidth = height * 0.10f,
            StrokeCap = SKStrokeCap.Round,
            Style = SKPaintStyle.Stroke
        };
        using var wave = new SKPathBuilder();
        wave.MoveTo(width * 0.14f, height * 0.30f);
        // RCubicTo counts from the current point, so the three equal waves join up and run from
        // 0.14 to 0.86 of the width.
        for (var i = 0; i < 3; i++) wave.RCubicTo(width * 0.08f, -height * 0.24f, width * 0.16f, height * 0.24f, width * 0.24f, 0);
        using var path = wave.Detach();
        canvas.DrawPath(path, paint);
        canvas.DrawLine(width * 0.20f, height * 0.50f, width * 0.20f, height * 0.88f, paint);
        canvas.DrawLine(width * 0.20f, height * 0.76f, width * 0.80f, height * 0.76f, paint);
        canvas.DrawLine(width * 0.80f, height * 0.76f, width * 0.80f, height * 0.88f, paint);
        paint.Style = SKPaintStyle.Fill;
        canvas.DrawCircle(width * 0.32f, height * 0.62f, height * 0.085f, paint);
        canvas.DrawRoundRect(width * 0.42f, height * 0.56f, width * 0.38f, height * 0.18f, height * 0.06f, height * 0.06f, paint);
    });

    /// <summary>Adds a painting on two arms in front of a window.</summary>
    private static void Painting(Wall wall, float x, float y)
    {
        foreach (var arm in new[] { 0.03f, 0.33f }) wall.Panel(x + arm, y + 0.30f, 0.025f, 0.025f, 0.22f, Paint.Dark);
        // A copy of the wall, moved 0.18 outwards, on which x and y still mean the same place as
        // on the wall itself.
        var outside = wall with { Corner = wall.Corner + wall.Out * 0.18f };
        outside.Sign(x, y, 0.40f, 0.30f, Signs.Draw(1.35f, 0x8ED4F4, (canvas, width, height) =>
        {
            using var paint = new SKPaint { Color = Tint.Of(0x1E8AC8), IsAntialias = true };
            canvas.DrawRect(0, height * 0.55f, width, height, paint);
            paint.Color = Tint.Of(0xFFE070);
            canvas.DrawCircle(width * 0.78f, height * 0.26f, height * 0.13f, paint);
            paint.Color = SKColors.White;
            canvas.DrawRect(width * 0.34f, height * 0.24f, width * 0.16f, height * 0.34f, paint);
            canvas.DrawOval(width * 0.40f, height * 0.66f, width * 0.18f, height * 0.07f, paint);
        }), Paint.Gold);
    }
}
