/*
 * Builds three public buildings: a fire station of size 2 and a hospital and an opera house of
 * size 3. Each public method creates a plot, sets its main blocks, and then adds roofs and details
 * whose heights mostly come from those blocks. Flame, Trampoline and CrackedPane add to a mesh
 * that they are given, while Helipad draws a bitmap that Hospital lays on a roof. Opera takes the
 * colour of its dome as an argument, so Works wraps it in a lambda.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class Services : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("fireStation", 2, FireStation),
        .. GridObject.Building("hospital", 3, Hospital),
        .. GridObject.Building("opera", 3, () => Opera(0x2FA08C)),
    ];

    /// <summary>A fire station on 2×2 tiles with two gates and a tower for hoses.</summary>
    public static Mesh FireStation()
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xD6D2CC, 0.25f));
        var wall = Paint.Brick(0xD8553F);
        var trim = Paint.White;
        var red = Paint.Lacquer(0xE8402F);
        var tower = plot.Box(0.18f, 0.18f, 0.52f, 0.52f, 1.90f, wall);
        var garage = plot.Box(0.18f, 0.48f, 1.52f, 0.94f, 0.86f, wall);
        garage.Band(0, 0.07f, Paint.Stone(0xB9B2AA), 0.02f);
        garage.Band(0.72f, 0.08f, trim, 0.03f);
        // The gates are 0.58 wide and leave a pier from 0.68 to 0.80 between them. The flame above
        // is centred on the wall at 1.52 / 2 = 0.76.
        foreach (var x in new[] { 0.10f, 0.80f })
        {
            garage.Left.Door(x, Paint.Siding(0xF2F0EA), 0.58f, 0.50f, frame: red);
            garage.Left.Panel(x + 0.03f, 0.28f, 0.52f, 0.10f, 0.016f, Paint.Glass with { Pattern = null });
        }
        Flame(garage.Left, 0.76f, 0.76f);
        garage.Right.Windows(3, 0.22f, 0.20f, 0.30f);
        garage.Flat(Paint.Concrete, trim);
        garage.Machines(2, seed: 8);
        tower.Band(1.50f, 0.05f, trim, 0.03f);
        foreach (var face in tower.Walls) face.Windows(1, 1.58f, 0.26f, 0.24f);
        tower.Hip(0.34f, Paint.RoofTiles(0x55627C), 0.07f, trim);
        // Stands on the garage roof, so its height follows garage.Top.
        Trampoline(plot.Mesh, new(0.46f, 1.02f, garage.Top + 0.02f));
        plot.Mesh.Merge(Vehicles.FireEngine(), new(0.42f, 1.46f, Plot.Slab));
        return plot.Mesh;
    }

    private static void Flame(Wall wall, float x, float y)
    {
        Vector2[] tongue = [new(0, -1), new(0.55f, -0.84f), new(0.80f, -0.35f), new(0.66f, 0.10f), new(0.62f, 0.62f), new(0.34f, 0.28f),
            new(0.06f, 1.15f), new(-0.24f, 0.42f), new(-0.52f, 0.70f), new(-0.60f, 0.12f), new(-0.80f, -0.35f), new(-0.55f, -0.84f)];
        // Subtracting 0.27 and adding size keeps the bottoms level: the centres lie at y, y - 0.08
        // and y - 0.17, but each outline starts at y - 0.27. The smaller flames are deeper, so
        // they stand out in front of the larger ones and stay visible.
        foreach (var (size, depth, colour) in new[] { (0.27f, 0.05f, 0xFFB01Eu), (0.19f, 0.07f, 0xF0502Cu), (0.10f, 0.09f, 0xFFE46Au) })
            wall.Mesh.Plate(wall.Place(x, y - 0.27f + size, 0.01f), wall.Along * size, Vector3.UnitZ * size, wall.Out * depth, tongue,
                Paint.Lacquer(colour));
    }

    /// <summary>Adds a trampoline below the window of the tower.</summary>
    private static void Trampoline(Mesh mesh, Vector3 foot)
    {
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            mesh.Beam(foot + new Vector3(cos * 0.17f, sin * 0.17f, 0), foot + new Vector3(cos * 0.17f, sin * 0.17f, 0.09f), 0.022f,
                Paint.Steel);
        }
        mesh.Lathe(foot + new Vector3(0, 0, 0.09f), [new(0.155f, 0), new(0, -0.01f)], Paint.Dark, 28);
        mesh.Ring(foot + new Vector3(0, 0, 0.095f), new(0.18f, 0, 0), new(0, 0.18f, 0), 0.026f, Paint.Lacquer(0x2F9AD8), 32, 8);
    }

    /// <summary>A hospital on 3×3 tiles with a helipad on its roof.</summary>
    public static Mesh Hospital()
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var wall = Paint.Plaster(0xFFFDF8);
        var blue = Paint.Plaster(0x7CCBE6);
        var red = Paint.Plaster(0xEE4B46);
        var back = plot.Box(0.20f, 0.20f, 2.56f, 1.16f, Solid.StoreyHeight * 5, wall);
        var front = plot.Box(0.20f, 1.20f, 1.20f, 1.30f, Solid.StoreyHeight * 3, wall);
        // The storey counts repeat the factors used for the block heights above, and both must
        // change together. Counting starts at storey 1 because the ground floor gets its doors and
        // windows by hand further down.
        foreach (var (block, storeys) in new[] { (back, 5), (front, 3) })
        {
            block.Band(0, 0.07f, Paint.Stone(0xB9C2CA), 0.02f);
            foreach (var (face, floor) in block.Storeys(storeys, first: 1))
            {
                face.Panel(0, floor - 0.02f, face.Width, 0.07f, 0.02f, blue);
                // The cast rounds down, so the long wall of 2.56 gets 7 windows and one of 1.20
                // gets 3. A wall narrower than 0.36 would get none.
                face.Windows((int)(face.Width / 0.36f), floor + 0.12f, 0.24f, 0.22f, cross: false);
            }
            block.Flat(Paint.Concrete, blue, 0.09f);
        }
        back.Machines(4, seed: 5);
        back.Left.Door(1.60f, blue, 0.44f, 0.34f, glass: true);
        back.Left.Panel(1.40f, 0.38f, 0.84f, 0.05f, 0.42f, red);
        front.Right.Windows(3, 0.11f, 0.30f, 0.24f, cross: false);
        front.Left.Windows(3, 0.11f, 0.26f, 0.24f, cross: false);
        back.Left.Sign(1.62f, 1.58f, 0.40f, 0.40f, Signs.Cross(0xFFFFFF, 0xEE3B36), red);
        front.Left.Sign(0.42f, 0.84f, 0.36f, 0.36f, Signs.Cross(0xFFFFFF, 0xEE3B36), red);
        back.Right.Windows(3, 0.11f, 0.26f, 0.24f, cross: false);
        plot.Mesh.Lathe(new(0.80f, 1.85f, front.Top), [new(0.50f, 0.02f), new(0.50f, 0.05f), new(0, 0.05f)], Paint.White, 40);
        // The picture lies 0.004 above the white slab, whose top is at 0.05, and is slightly
        // smaller, so a white rim remains. Both are centred on the front block.
        plot.Mesh.Disc(new(0.80f, 1.85f, front.Top + 0.054f), new(0.47f, 0, 0), new(0, 0.47f, 0), Paint.Picture(Helipad()), 48);
        plot.Box(1.98f, 1.50f, 0.80f, 1.28f, 0.014f, Paint.Lawn);
        plot.Box(1.46f, 1.50f, 0.46f, 1.28f, 0.008f, Paint.Plaster(0xA8AEBA));
        plot.Mesh.Merge(Vehicles.Ambulance().Turned(1), new(1.56f, 1.98f, Plot.Slab));
        plot.Mesh.Tree(2.56f, 2.50f, 0.70f, seed: 8);
        plot.Mesh.Tree(2.62f, 1.78f, 0.62f, 0x8CCB3A, seed: 9);
        for (var i = 0; i < 4; i++) plot.Mesh.Bush(2.10f, 1.78f + i * 0.26f, 0.085f, seed: i, flowers: true);
        plot.Mesh.Bench(2.20f, 2.64f);
        plot.Mesh.LivePerson(new(1.00f, 2.76f, Plot.Slab), "gentleNurse-wave-sw");
        return plot.Mesh;
    }

    /// <summary>Draws the helipad, with a hopscotch court in chalk on it.</summary>
    private static SKBitmap Helipad()
    {
        // The bitmap is returned without being disposed, so it passes to the caller; only the
        // canvas and the paint end here. The ring's outer edge is at 172 + 11 = 183 of 200 pixels,
        // inside the round disc that shows the picture.
        var pad = new SKBitmap(400, 400, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(pad);
        canvas.Clear(Tint.Of(0x5FB84E));
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 22 };
        canvas.DrawCircle(200, 200, 172, paint);
        canvas.DrawLine(112, 90, 112, 222, paint);
        canvas.DrawLine(200, 90, 200, 222, paint);
        canvas.DrawLine(112, 156, 200, 156, paint);
        (paint.StrokeWidth, paint.Color) = (7, Tint.Of(0xFFF08A));
        // Moves the origin to the start of the court before turning, so the court rotates around
        // its own first square. In the other order the offset would be turned as well.
        canvas.Translate(40, 282);
        canvas.RotateDegrees(-12);
        int[] rows = [1, 1, 2, 1, 2, 1, 2];
        // Squares are 40 wide and centred on the court's axis: a single one spans -20 to 20, a
        // pair -40 to 0 and 0 to 40.
        for (var row = 0; row < rows.Length; row++)
            for (var i = 0; i < rows[row]; i++)
                canvas.DrawRect(row * 40 + 22, (i - rows[row] / 2f) * 40, 40, 40, paint);
        return pad;
    }

    /// <summary>An opera house on 3×3 tiles with steps, a row of columns and a dome.</summary>
    public static Mesh Opera(uint dome)
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var mesh = plot.Mesh;
        var stone = Paint.Stone(0xF0E2CA);
        var trim = Paint.White;
        // Each step is a full slab on top of the last, 0.09 less deep. Four times 0.055 gives the
        // 0.22 that is used for the floor below, so the number and height of the steps are tied to
        // it.
        for (var step = 0; step < 4; step++)
            plot.Box(0.22f, 0.22f, 2.50f, 2.52f - step * 0.09f, 0.055f, trim, Plot.Slab + step * 0.055f);
        const float floor = Plot.Slab + 0.22f;
        var hall = plot.Box(0.36f, 0.36f, 2.20f, 1.62f, 1.02f, stone, floor);
        hall.Band(0.94f, 0.12f, trim, 0.05f);
        foreach (var face in hall.Walls)
            for (var i = 0; i < 5; i++)
            {
                // Divides each wall into five equal bays, with x in the middle of a bay. The
                // middle bay of the left wall takes the door, and a pilaster marks the start of
                // each bay.
                var x = face.Width * (i + 0.5f) / 5;
                if (i == 2 && face == hall.Left) face.Door(x - 0.16f, Paint.Planks(0xB23A3A), 0.32f, 0.52f);
                else face.Window(x - 0.11f, 0.18f, 0.22f, 0.50f);
                face.Panel(face.Width * i / 5 - 0.03f, 0, 0.07f, 0.94f, 0.04f, trim);
            }
        hall.Flat(Paint.Concrete, trim, 0.06f, 0.06f);

        // Six columns run from 0.80 to 2.12, centred at 1.46 like the porch. They are 0.88 high,
        // which is also the height at which the porch starts.
        for (var i = 0; i < 6; i++)
            mesh.Lathe(new(0.80f + i * 0.264f, 2.28f, floor), [new(0.075f, 0), new(0.075f, 0.05f), new(0.056f, 0.07f), new(0.048f, 0.80f),
                new(0.075f, 0.84f), new(0.075f, 0.88f)], trim, 20);
        var porch = plot.Box(0.68f, 1.96f, 1.56f, 0.42f, 0.12f, trim, floor + 0.88f);
        porch.Gable(0.34f, Paint.RoofTiles(dome), Paint.Plaster(0xFFD9A0), alongV: true, overhang: 0.05f, trim: trim);

        var centre = new Vector3(1.46f, 1.16f, hall.Top);
        mesh.Lathe(centre, [new(0.72f, 0), new(0.72f, 0.10f), new(0.64f, 0.10f), new(0.64f, 0.40f), new(0.72f, 0.42f), new(0.72f, 0.48f)],
            stone, 48, sharp: true);
        foreach (var wall in Wall.Around(mesh, centre + new Vector3(0, 0, 0.14f), 0.645f, 0.11f, 16)) wall.Window(0, 0, 0.11f, 0.20f,
            cross: false);
        var ribs = new Vector2[13];
        // Traces a quarter arc in 13 points from the drum's top at 0.48. The last angle is 1.5
        // radians, short of a right angle, so a hole of radius 0.048 remains at the top. The gold
        // lantern covers it: it starts at 1.12, a little below the arc's end at about 1.14.
        for (var i = 0; i < ribs.Length; i++) ribs[i] = new(MathF.Cos(i * 0.125f) * 0.68f, 0.48f + MathF.Sin(i * 0.125f) * 0.66f);
        mesh.Lathe(centre, ribs, Paint.Lacquer(dome) with
        {
            Pattern = (uv, c) => MathF.Abs(uv.X * 3 - MathF.Round(uv.X * 3)) < 0.07f
            ? c * 1.5f : c
        }, 48);
        CrackedPane(mesh, centre + new Vector3(0, 0, 0.48f));
        mesh.Lathe(centre + new Vector3(0, 0, 1.12f), [new(0.13f, 0), new(0.11f, 0.14f), new(0.15f, 0.16f), new(0, 0.34f)], Paint.Gold, 20);
        foreach (var (u, v) in new[] { (0.34f, 2.66f), (2.56f, 2.66f), (2.84f, 2.40f), (2.84f, 0.50f) }) mesh.Bush(u + 0.10f, v + 0.10f,
            0.10f, seed: (int)(u * 9), flowers: true);
        return mesh;
    }

    /// <summary>Adds a cracked pane in the dome.</summary>
    private static void CrackedPane(Mesh mesh, Vector3 middle)
    {
        // Finds a point on the dome from a turn around it and an angle upwards. The radii 0.68 and
        // 0.66 repeat those of the dome's arc, and the caller passes the height where that arc
        // starts; a change to the dome must be made here too, or the pane floats or sinks.
        Vector3 On(float turn, float up, float lift = 0.012f)
        {
            var ((sin, cos), (high, flat)) = (MathF.SinCos(turn), MathF.SinCos(up));
            return middle + new Vector3(cos * flat * (0.68f + lift), sin * flat * (0.68f + lift), high * (0.66f + lift));
        }
        const float turn = 1.12f, up = 0.46f;
        // The pane lies 0.006 above the dome and the cracks 0.012, so the cracks show on top of
        // the glass.
        mesh.Sheet((x, y) => On(turn + (x - 0.5f) * 0.36f, up + (y - 0.5f) * 0.46f, 0.006f), Paint.Glass with { Pattern = null }, 8, 8);
        var crack = Paint.Lamp(0xFFFFFF);
        for (var ray = 0; ray < 6; ray++)
        {
            // Six rays leave the centre about 60 degrees apart, each with a bend at knee. They end
            // at most 0.15 sideways and 0.19 upwards, within the pane's half sizes of 0.18 and
            // 0.23.
            var (sin, cos) = MathF.SinCos(ray * 1.05f + 0.3f);
            var knee = On(turn + cos * 0.08f + sin * 0.02f, up + sin * 0.09f);
            mesh.Beam(On(turn, up), knee, 0.016f, crack);
            mesh.Beam(knee, On(turn + cos * 0.15f, up + sin * 0.19f), 0.014f, crack);
        }
    }
}
