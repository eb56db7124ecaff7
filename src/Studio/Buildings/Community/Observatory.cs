/*
 * Builds an observatory on 3×3 tiles as one mesh, offered through Works. OnTheHill places two
 * round buildings with Drum, sets a dome on each, and then adds the telescope, stairs, chart and
 * planting. OpenDome and Telescope both turn by Looks and are placed on the great drum's axis,
 * which is why the tube comes out through the slit. Drum and Stairs are tied too: Drum leaves out
 * the lower windows where the stairs and door stand. SnowCap lays snow on both domes.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class Observatory : ICatalogue
{
    /// <summary>
    /// Slit is half the width of the opening, which runs from -0.19 to 0.19. It has to stay above
    /// 0.178, the telescope's widest radius. Looks is in degrees, from the x axis towards y.
    /// </summary>
    private const float Slit = 0.19f, Looks = 66;
    private static readonly Material Plaster = Paint.Plaster(0xFFFFFF) with { Glow = 0.16f }, Stone = Paint.Stone(0xCCD2DE);
    /// <summary>
    /// The seams repeat every 0.16 of uv.X and darken the first 9% of each strip. For example, 0.33
    /// / 0.16 = 2.06 leaves 0.06, so the colour drops to 0.70. Elsewhere a slow wave along uv.Y
    /// varies it between 0.88 and 1.04.
    /// </summary>
    private static readonly Material Blue = Paint.Metal(0x3F7CD0) with
    {
        Pattern = (uv, c) => c * (uv.X / 0.16f - MathF.Floor(uv.X / 0.16f) < 0.09f ? 0.70f : 0.96f + 0.08f * MathF.Sin(uv.Y * 5)),
    };

    public IEnumerable<IStudioWork> Works => GridObject.Building("observatory", 3, OnTheHill);

    /// <summary>An observatory on 3×3 tiles. Its telescope points at the sea.</summary>
    private static Mesh OnTheHill()
    {
        var mesh = Snow.Yard(3).Mesh;
        Vector3 great = new(1.06f, 1.06f, Plot.Slab), small = new(2.28f, 0.64f, Plot.Slab);
        Drum(mesh, great, 0.78f, 1.26f, 2);
        Drum(mesh, small, 0.47f, 0.80f, 1);
        // 1.36 is the drum's height of 1.26 plus the 0.10 by which its cornice rises above that.
        // The small dome follows the same sum, 0.80 + 0.10, so a new drum height needs a new dome
        // height.
        OpenDome(mesh, great + new Vector3(0, 0, 1.36f), 0.77f);
        mesh.Lathe(small + new Vector3(0, 0, 0.90f), Smooth.Profile(16, new(0.46f, 0), new(0.43f, 0.18f), new(0.32f, 0.34f),
            new(0.15f, 0.43f), new(0, 0.455f)), Blue, 48);
        SnowCap(mesh, small + new Vector3(0, 0, 0.90f), 0.47f, new(-0.1f, -0.25f, 1), 0.62f, 3);
        mesh.Lathe(small + new Vector3(0, 0, 1.34f), [new(0.04f, 0), new(0.02f, 0.05f), new(0.02f, 0.22f), new(0, 0.24f)], Paint.Gold, 10);
        mesh.Ellipsoid(small + new Vector3(0, 0, 1.50f), new(0.05f), Paint.Gold, 10);

        Telescope(mesh, great + new Vector3(0, 0, 1.64f));
        Stairs(mesh, great);
        Chart(mesh, new(2.42f, 1.98f, Plot.Slab));
        mesh.Put(WinterAnimals.Penguin(0xE8503C, points: true), new(2.86f, 1.72f, Plot.Slab), heading: 52, scale: 1.1f);
        // The seed comes from the position, which gives these four trees the different seeds 4, 7,
        // 25 and 26.
        foreach (var (u, v, height) in new[] { (0.26f, 2.60f, 0.84f), (0.56f, 2.78f, 0.60f), (2.80f, 0.24f, 0.90f), (2.84f, 1.14f, 0.58f) })
            mesh.Pine(u, v, height, seed: (int)(u * 9 + v));
        foreach (var (u, v, size) in new[] { (0.24f, 2.22f, 0.15f), (2.80f, 2.76f, 0.17f), (2.50f, 2.80f, 0.11f), (2.80f, 0.86f, 0.14f),
            (1.10f, 2.78f, 0.14f) })
            mesh.SnowHeap(u, v, size, size * 0.65f);
        return mesh;
    }

    /// <summary>Adds a white round building with rows of lit windows and snow on its cornice.</summary>
    private static void Drum(Mesh mesh, Vector3 foot, float radius, float height, int rows)
    {
        mesh.Lathe(foot, [new(radius + 0.045f, 0), new(radius + 0.045f, 0.10f), new(radius, 0.13f)], Stone, 64, sharp: true);
        mesh.Lathe(foot, [new(radius, 0.12f), new(radius, height)], Plaster, 64);
        mesh.Lathe(foot, [new(radius, height - 0.06f), new(radius + 0.07f, height), new(radius + 0.07f, height + 0.06f),
            new(radius - 0.05f, height + 0.10f)], Stone, 64, sharp: true);
        // The snow's thickness varies between 0.018 and 0.066, so it can't reach zero. The 7 and
        // 17 waves are whole numbers, so the ring closes without a step.
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau);
            return foot + new Vector3(cos * (radius + 0.025f), sin * (radius + 0.025f), height + 0.065f);
        }, t => 0.042f + 0.016f * MathF.Sin(t * MathF.Tau * 7) + 0.008f * MathF.Sin(t * MathF.Tau * 17), Snow.White, 110, 10);
        for (var row = 0; row < rows; row++)
            for (var i = 0; i < 7; i++)
            {
                var degrees = -42 + i * (rows == 1 ? 32f : 26f);
                // With two rows the angles run from -42 to 114 in steps of 26, and the lower row
                // keeps just those two ends, clear of the stairs. With one row the steps are 32,
                // and the last window, at 150, is dropped.
                if (row == 0 && rows > 1 && degrees is > -20 and < 100 || degrees > 136) continue;
                var wall = Wall.Facing(mesh, foot + new Vector3(0, 0, rows == 1 ? 0.26f : 0.24f + row * 0.47f), radius, degrees,
                    0.15f);
                wall.Arched(0, 0, 0.15f, 0.31f, Paint.Plaster(0xDCE6F2), pane: WarmWindows.Amber);
                // The snow on the sill overhangs the 0.15 window by 0.03 at each end. The clamp
                // keeps the sine from turning negative and thinning the tube if t falls outside 0
                // to 1.
                mesh.Tube(t => wall.Place(-0.03f + t * 0.21f, 0.008f, 0.034f),
                    t => 0.006f + 0.017f * MathF.Sin(Math.Clamp(t, 0, 1) * MathF.PI),
                    Snow.White, 10, 8);
            }
    }

    /// <summary>Adds a dome with a slit from its base to beyond its top.</summary>
    private static void OpenDome(Mesh mesh, Vector3 foot, float radius)
    {
        const float open = 0.60f;   // as a share of the way across the dome
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Looks));
        Vector3 ahead = new(cos, sin, 0), aside = new(sin, -cos, 0);
        // Gives a point at distance reach from foot. x is the offset to the side, and over counts
        // half turns from the horizon ahead: 0.5 is the top and 1 the horizon behind. The slit's
        // end at 0.60 is thus 108°, or 18° past the top. Max guards the root against rounding when
        // x equals reach.
        Vector3 At(float x, float over, float reach)
        {
            var ring = MathF.Sqrt(MathF.Max(0, reach * reach - x * x));
            return foot + aside * x + (ahead * MathF.Cos(over * MathF.PI) + Vector3.UnitZ * MathF.Sin(over * MathF.PI)) * ring;
        }
        foreach (var side in new[] { -1, 1 })
        {
            // Equal steps of the angle keep the edge round.
            var start = MathF.Asin(Slit / radius);
            // Each half runs from the slit to the dome's side. At x = 0 the sine gives back Slit
            // exactly, so the sheet meets the trim, and at x = 1 the offset is the full radius,
            // where the rows shrink to a point.
            mesh.Sheet((x, over) => At(side * radius * MathF.Sin(float.Lerp(start, MathF.PI / 2, x)), over, radius), Blue, 30, 50,
                new(radius * 1.3f, 2));
            mesh.Tube(t => At(side * Slit, open * Math.Clamp(t, 0, 1), radius + 0.012f), 0.034f, Paint.White, 40, 8);
            // A strip 0.09 deep along the opening gives the thin shell a visible thickness.
            mesh.Sheet((t, deep) => At(side * Slit, open * t, radius - 0.09f * deep), Paint.White, 40, 1);
        }
        // Closes the band between the two halves from the slit's end down to the horizon behind.
        mesh.Sheet((x, over) => At((x * 2 - 1) * Slit, open + (1 - open) * over, radius), Blue, 6, 20, new(Slit * 2, 1));
        mesh.Tube(t => At((t * 2 - 1) * Slit, open, radius + 0.012f), 0.034f, Paint.White, 6, 8);
        mesh.Lathe(foot, [new(0.70f, 0.01f), new(0, 0.01f)], Paint.Plaster(0x2C3E66), 30);
        // The two caps lean to opposite sides. Their middles lie about 47° and 45° from the slit's
        // plane and they spread at most 26.5°, so they stay clear of its edge at about 14°. A
        // larger width could hang snow across the opening.
        SnowCap(mesh, foot, radius, aside * 0.95f + new Vector3(0, 0, 0.85f) - ahead * 0.2f, 0.42f, 5);
        SnowCap(mesh, foot, radius, -aside * 0.95f + new Vector3(0, 0, 0.95f) - ahead * 0.1f, 0.42f, 8);
    }

    /// <summary>Adds a layer of snow on a sphere, around a direction from its middle.</summary>
    private static void SnowCap(Mesh mesh, Vector3 middle, float radius, Vector3 towards, float wide, int seed)
    {
        var axis = Vector3.Normalize(towards);
        // x and y complete a frame around axis. towards must be neither zero nor parallel to the x
        // axis, or normalizing yields NaN.
        var x = Vector3.Normalize(Vector3.Cross(axis, Vector3.UnitX));
        var y = Vector3.Cross(axis, x);
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // Scales the cap's width by 0.46 to 1.10 around its edge. Whole numbers of waves make
            // the outline close.
            var frayed = 0.78f + 0.22f * MathF.Sin(around * MathF.Tau * 3 + seed) + 0.10f * MathF.Sin(around * MathF.Tau * 7 + seed);
            var reach = t * wide * frayed;
            var (far, near) = MathF.SinCos(reach);
            // The snow stands 0.045 above the radius in the middle and ends 0.01 below it, so its
            // edge sinks into the dome.
            return middle + (axis * near + (x * cos + y * sin) * far) * (radius - 0.01f + 0.055f * MathF.Sqrt(MathF.Max(0, 1 - t * t)));
        }, Snow.White, 60, 14);
    }

    /// <summary>Adds a brass telescope of three sections, tilted down towards the sea.</summary>
    private static void Telescope(Mesh mesh, Vector3 mount)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Looks));
        var along = Vector3.Normalize(new(cos, sin, -0.13f));
        var brass = Paint.Metal(0xF8B93C);
        // The tube starts 0.2 behind the mount, so the lengths below count from its rear end.
        var from = mount - along * 0.2f;
        // Each section begins 0.06 before the one behind it ends, and is wider, so the joints show
        // no gap.
        foreach (var (start, end, radius) in new[] { (0f, 0.86f, 0.105f), (0.80f, 1.32f, 0.130f), (1.26f, 1.74f, 0.158f) })
        {
            mesh.Turn(from + along * start, along, [new(0, 0), new(radius, 0), new(radius, end - start)], brass, 30, sharp: true);
            foreach (var ring in new[] { start, end - 0.05f })
                mesh.Turn(from + along * ring, along, [new(radius, 0), new(radius + 0.020f, 0), new(radius + 0.020f, 0.05f),
                    new(radius, 0.05f)], Paint.Metal(0xC07A2C), 30, sharp: true);
        }
        mesh.Turn(from + along * 1.74f, along, [new(0.178f, -0.02f), new(0.178f, 0.03f), new(0.145f, 0.03f), new(0.145f, 0.005f)],
            Paint.Metal(0xC07A2C), 30, sharp: true);
        // The glass is 0.15 wide against the rim's inner 0.145, which hides its edge. Its bulge
        // ends level with the rim's front at 1.77.
        mesh.Turn(from + along * 1.745f, along, [new(0.15f, 0), new(0.09f, 0.018f), new(0, 0.025f)], new Material(Colour.Linear(0x8FD8F8))
        {
            Gloss = 1,
            Glow = 0.45f,
        }, 24);
        mesh.Tube(t => from + along * (0.72f + 0.62f * t) + new Vector3(0, 0, 0.125f),
            t => 0.008f + 0.030f * MathF.Sin(Math.Clamp(t, 0, 1) * MathF.PI), Snow.White, 14, 8);
    }

    /// <summary>Adds the stairs along the wall to a blue door.</summary>
    private static void Stairs(Mesh mesh, Vector3 foot)
    {
        const int steps = 10;
        // Angles in degrees and distances from the drum's axis. The steps take 104° to 40° (to +
        // 18) and the landing 40° to 8° (to - 14), which centres it on the door at 24° (to + 2).
        // inner is less than the drum's 0.78, so the blocks run into the wall.
        const float from = 104, to = 22, inner = 0.76f, outer = 1.10f, rise = 0.40f;
        Vector3 At(float degrees, float reach, float up)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            return foot + new Vector3(cos * reach, sin * reach, up);
        }
        // Adds a curved block from its top, two long sides and two ends. It has no underside,
        // since it stands on the ground.
        void Block(float start, float end, float near, float far, float high, Material material)
        {
            mesh.Sheet((x, t) => At(float.Lerp(start, end, t), float.Lerp(near, far, x), high), material, 1, 6, new(far - near, 0.2f));
            foreach (var reach in new[] { near, far })
                mesh.Sheet((t, up) => At(float.Lerp(start, end, t), reach, high * up), material, 6, 1, new(0.2f, high));
            foreach (var side in new[] { start, end })
                mesh.Quad(At(side, near, 0), At(side, far, 0) - At(side, near, 0), new(0, 0, high), material);
        }
        for (var i = 0; i < steps; i++)
        {
            float start = float.Lerp(from, to + 18, i / (float)steps), end = float.Lerp(from, to + 18, (i + 1f) / steps);
            // Each step is a full block from the ground, 0.04 higher than the last. The tenth gets
            // to 0.40, level with the landing.
            var high = rise * (i + 1) / steps;
            Block(start, end, inner, outer, high, i % 2 == 0 ? Stone : Paint.Plaster(0xDDE3EC));
            mesh.Beam(At((start + end) / 2, outer - 0.03f, high), At((start + end) / 2, outer - 0.03f, high + 0.17f), 0.024f, Paint.White);
        }
        Block(to + 18, to - 14, inner, outer, rise, Stone);
        // The rail spans 96° but climbs over the first 64° only: t * 96 / 64 gets to 1 at t = 2/3,
        // and the clamp then keeps it level along the landing. The lower limit of 0.06 holds its
        // start just above the foot of the stairs.
        mesh.Tube(t => At(float.Lerp(from, to - 14, t), outer - 0.03f, rise * Math.Clamp(t * (from - to + 14) / (from - to - 18), 0.06f,
            1) + 0.17f), 0.022f, Blue, 50, 8);
        var door = Wall.Facing(mesh, foot + new Vector3(0, 0, rise), 0.775f, to + 2, 0.22f);
        door.ArchedDoor(0, Paint.Planks(0x2F68B8), 0.22f, 0.40f, Stone);
    }

    /// <summary>Adds a map of the island, with a second island as a dotted outline.</summary>
    private static void Chart(Mesh mesh, Vector3 foot)
    {
        const float wide = 0.62f, high = 0.42f;
        var front = Vector3.Normalize(new(1, 1, 0));
        // foot is the middle of the chart's base, so the wall starts half a width to the left of
        // it.
        var wall = new Wall(mesh, foot - Iso.ScreenRight * wide / 2, Iso.ScreenRight, front, wide, high);
        foreach (var x in new[] { 0.06f, wide - 0.06f }) mesh.Beam(wall.Place(x, 0, 0.03f), wall.Place(x, 0.3f, 0.03f), 0.045f, Paint.Wood);
        // The drawing gets the sign's own ratio of width to height, so the picture isn't
        // stretched.
        wall.Sign(0, 0.17f, wide, high, Signs.Draw(wide / high, 0x3FB4DC, Mittens), Paint.Wood);
        mesh.Tube(t => wall.Place(-0.02f + t * (wide + 0.04f), 0.17f + high + 0.01f, 0.035f),
            t => 0.018f + 0.026f * MathF.Sqrt(MathF.Max(0, MathF.Sin(t * MathF.PI))), Snow.White, 16, 8);
    }

    private static void Mittens(SKCanvas canvas, float width, float height)
    {
        using var fill = new SKPaint { Color = SKColors.White, IsAntialias = true };
        // Dashes of 0.01 with round caps of 0.06 come out as dots, with centres 0.125 of the
        // height apart.
        using var dots = new SKPaint
        {
            Color = SKColors.White,
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = height * 0.06f,
            StrokeCap = SKStrokeCap.Round,
            PathEffect = SKPathEffect.CreateDash([height * 0.01f, height * 0.115f], 0),
        };
        foreach (var (side, paint) in new[] { (1f, fill), (-1f, dots) })
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(-0.20f, 0.40f);
            outline.LineTo(-0.24f, -0.10f);
            outline.CubicTo(-0.26f, -0.50f, 0.20f, -0.50f, 0.18f, -0.08f);
            outline.CubicTo(0.24f, -0.26f, 0.44f, -0.20f, 0.38f, -0.02f);
            outline.LineTo(0.18f, 0.24f);
            outline.LineTo(0.18f, 0.40f);
            outline.Close();
            using var path = outline.Detach();
            // The outline is in units of the height. A side of -1 flips it, so the filled shape on
            // the left and the dotted one on the right face each other. The path is scaled and not
            // the canvas, which leaves the stroke and dash lengths in canvas units.
            path.Transform(SKMatrix.CreateScaleTranslation(height * side, height, width * (0.5f - side * 0.26f), height * 0.52f));
            canvas.DrawPath(path, paint);
        }
    }
}
