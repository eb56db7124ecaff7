/*
 * Builds a department store on four by four tiles. Store sets up two overlapping wings that leave
 * one corner of the square free, Front decorates the street side of each wing, and Rounded fills
 * the corner with a glass cylinder, entrance and dome. Boat, Piano and Giraffe are modelled around
 * their own origins and put on the roof. Display and EggCup draw the bitmaps that Front hangs in
 * the shop windows. The constants Storey and Corner keep walls, glass and windows in line.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class NearlyEverything : ICatalogue
{
    /// <summary>
    /// Corner is both the side of the square left free by the wings and the radius of the glass
    /// cylinder; its outside is flush with the fronts only because the two are equal.
    /// </summary>
    private const float Storey = 0.44f, Corner = 1.06f;
    private static readonly Material Teal = Paint.Plaster(0x1F9AA0), Cream = Paint.Plaster(0xFFF1D4);

    public IEnumerable<IStudioWork> Works => GridObject.Building("nearlyEverything", 4, Store);

    /// <summary>A department store on 4×4 tiles. Its last shop window contains only a card with an egg cup on it.</summary>
    private static Mesh Store()
    {
        var plot = new Plot(4, 4, Paint.Paving);
        var mesh = plot.Mesh;
        const float low = 0.24f, size = 3.42f, height = Storey * 4;
        // Each wing is 3.42 long and 2.36 deep, and they overlap at the back. The free square
        // starts at 0.24 + 2.36 = 2.60, which is the centre of the cylinder; 2.60 + 1.06 = 3.66 is
        // the line of both fronts.
        var left = plot.Box(low, low, size - Corner, size, height, Cream);
        var right = plot.Box(low, low, size, size - Corner, height, Cream);
        foreach (var (wing, wall, isLeft) in new[] { (left, left.Left, true), (right, right.Right, false) })
        {
            Front(wall, isLeft);
            plot.Box(wing.Min.X - 0.05f, wing.Min.Y - 0.05f, wing.Size.X + 0.10f, wing.Size.Y + 0.10f, 0.02f, Paint.Tiles(0xE8D2B0,
                0.16f), wing.Top);
        }
        Rounded(mesh, new(low + size - Corner, low + size - Corner, Plot.Slab), height);

        var roof = height + Plot.Slab + 0.02f;
        const float edge = low - 0.05f, far = low + size - 0.02f, thick = 0.07f, length = size - Corner + 0.05f;
        // The parapet runs along the full length of the two rear sides. On the street sides it
        // stops at 0.19 + 2.41 = 2.60, where the rounded corner takes over. It starts 0.02 below
        // the roof level, at the underside of the tiles.
        foreach (var (u, v, sizeU, sizeV) in new[] { (edge, edge, size + 0.10f, thick), (edge, edge, thick, size + 0.10f),
            (far, edge, thick, length), (edge, far, length, thick) })
            plot.Box(u, v, sizeU, sizeV, 0.11f, Teal, roof - 0.02f);
        // The lift of 0.14 is the height of the blocks under the hull, which reach down to -0.14
        // in Boat.
        mesh.Put(Boat(), new(0.98f, 2.72f, roof + 0.14f), heading: 158);
        mesh.Put(Piano(), new(2.66f, 0.96f, roof), heading: 0, scale: 1.35f);
        // The statement after this one copies the wing with a smaller base and a top at roof
        // level, so that the machines keep to a patch between the figures; the wing itself is
        // unchanged.
        mesh.Put(Giraffe(), new(0.92f, 1.36f, roof), heading: 0);
        (left with { Min = new(1.00f, 0.26f, 0), Size = new(1.1f, 0.8f, roof - 0.01f) }).Machines(2, seed: 4);

        foreach (var (u, v) in new[] { (1.01f, 3.84f), (2.19f, 3.84f), (3.84f, 1.01f), (3.84f, 2.19f) })
        {
            mesh.Lathe(new(u, v, Plot.Slab), [new(0.07f, 0), new(0.09f, 0.10f), new(0.07f, 0.10f)], Teal, 14);
            mesh.Ellipsoid(new(u, v, 0.22f), new(0.10f), Paint.Hedge, 12);
        }
        mesh.Lamp(2.80f, 3.84f);
        mesh.Lamp(3.84f, 2.80f);
        return mesh;
    }

    /// <summary>Adds the front of a wall: shop windows below, tall windows between pilasters above.</summary>
    private static void Front(Wall wall, bool isLeft)
    {
        const int bays = 4;
        // Both fronts are 2.36 wide, which gives bays of 0.59; the fixed offsets for windows and
        // pilasters below are chosen for that width.
        var bay = wall.Width / bays;
        wall.Panel(0, 0, wall.Width, 0.05f, 0.03f, Paint.Stone(0xB8B0A8));
        for (var i = 0; i < bays; i++)
        {
            var x = i * bay;
            // Only the right front has the window with the card. The other seven get the indices 0
            // to 3 on the left and 4 to 6 on the right.
            var isLast = !isLeft && i == bays - 1;
            // The window measures 0.45 by 0.30, the ratio of 1.5 with which both bitmaps are
            // drawn; another bay width would stretch them.
            wall.Sign(x + 0.09f, 0.06f, bay - 0.14f, 0.30f, isLast ? EggCup() : Display(i + (isLeft ? 0 : 4)), Teal);
            wall.Awning(x + 0.05f, 0.50f, bay - 0.06f, Paint.Stripes(0x1F9AA0, 0xFFF8EC), 0.19f);
            for (var floor = 1; floor < 4; floor++)
                foreach (var at in new[] { 0.12f, 0.35f })
                    wall.Window(x + at, floor * Storey + 0.09f, 0.16f, 0.27f, Paint.White, cross: floor != 2);
            wall.Panel(x - 0.01f, Storey + 0.04f, 0.07f, Storey * 3 - 0.04f, 0.045f, Teal);
        }
        // The bands stand out 0.05 and the pilasters 0.045, so the bands pass in front.
        for (var floor = 1; floor < 4; floor++) wall.Panel(0, floor * Storey, wall.Width, floor == 1 ? 0.06f : 0.035f, 0.05f, Paint.White);
        wall.Panel(0, Storey * 4 - 0.07f, wall.Width, 0.07f, 0.07f, Paint.White);
    }

    /// <summary>Adds the glass corner with the entrance and a small golden dome.</summary>
    private static void Rounded(Mesh mesh, Vector3 foot, float height)
    {
        const float high = 0.30f;
        var top = height + high;
        var panes = new Material(Colour.Linear(0x4AB4DC))
        {
            Glow = 0.42f,
            Gloss = 0.5f,
            Pattern = (uv, c) =>
            {
                // Turns lengths on the glass into fractions of a column, 40 to the full circle,
                // and of a storey. The columns are tested first, so the white bars run unbroken
                // from bottom to top and the teal bands lie between them.
                float column = uv.X / (MathF.Tau * Corner / 40) % 1, floor = uv.Y / Storey % 1;
                if (column < 0.10f) return Colour.Linear(0xFFF8EC);
                if (floor is < 0.13f or > 0.95f) return Colour.Linear(0x1F9AA0);
                var gleam = (uv.X + uv.Y * 0.6f) * 0.8f % 1 is > 0.55f and < 0.80f ? 0.36f : 0;
                return Vector3.Lerp(c * (0.70f + 0.45f * floor), new(0.88f, 0.98f, 1), gleam);
            },
        };
        // The wings hide most of the cylinder, but it rises 0.30 above them, and there it is seen
        // all round.
        mesh.Lathe(foot, [new(Corner, 0.02f), new(Corner, top)], panes, 80);
        mesh.Lathe(foot + new Vector3(0, 0, top), [new(Corner + 0.02f, -0.05f), new(Corner + 0.10f, 0), new(Corner + 0.10f, 0.09f),
            new(Corner, 0.09f),
            new(Corner, 0.02f), new(0, 0.02f)], Paint.White, 80, sharp: true);
        mesh.Lathe(foot + new Vector3(0, 0, Storey), [new(Corner, -0.02f), new(Corner + 0.17f, 0.0f), new(Corner + 0.17f, 0.05f),
            new(Corner, 0.07f)],
            Teal, 80, sharp: true);
        mesh.Lathe(foot + new Vector3(0, 0, top + 0.02f), [new(0.60f, 0), new(0.60f, 0.20f), new(0.66f, 0.22f), new(0.66f, 0.27f),
            new(0.5f, 0.27f)], Cream, 48,
            sharp: true);
        foreach (var wall in Wall.Around(mesh, foot + new Vector3(0, 0, top + 0.05f), 0.60f, 0.13f, 14)) wall.Window(0, 0, 0.13f, 0.13f,
            cross: false);
        var dome = foot + new Vector3(0, 0, top + 0.28f);
        mesh.Lathe(dome, [new(0.58f, 0), new(0.57f, 0.14f), new(0.48f, 0.32f), new(0.31f, 0.46f), new(0.10f, 0.54f), new(0, 0.55f)],
            Paint.Gold, 56);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            // The ribs run just outside the dome, 0.585 against 0.58 at the foot. They end 0.04
            // from the axis at a height of 0.545, inside the ornament that starts at 0.53 with a
            // radius of 0.07.
            mesh.Tube(t => dome + new Vector3(cos * 0.585f * MathF.Cos(t * 1.5f), sin * 0.585f * MathF.Cos(t * 1.5f),
                0.545f * MathF.Sin(t * 1.56f)), 0.017f,
                Paint.Metal(0xFFD95C), 16, 6);
        }
        mesh.Lathe(dome + new Vector3(0, 0, 0.53f), [new(0.07f, 0), new(0.03f, 0.05f), new(0.06f, 0.11f), new(0, 0.17f)], Paint.Gold, 16);

        // The door faces 45 degrees, halfway between the two fronts. It is flat: at its sides,
        // 0.31 from the middle, the round glass lies about 0.05 behind it.
        var door = Wall.Facing(mesh, foot, Corner + 0.005f, 45, 0.62f);
        door.Panel(-0.03f, 0, 0.68f, 0.40f, 0.05f, Paint.Gold, -0.05f);
        for (var i = 0; i < 2; i++) door.Panel(0.02f + i * 0.30f, 0.02f, 0.28f, 0.34f, 0.02f, Paint.Lamp(0xFFE9A8));
        // The handles lie on either side of 0.31, the line where the two leaves meet.
        for (var i = 0; i < 2; i++) door.Panel(0.26f + i * 0.08f, 0.12f, 0.02f, 0.14f, 0.05f, Paint.Gold);
    }

    /// <summary>Draws the contents of a shop window, in different colours for each.</summary>
    private static SKBitmap Display(int index) => Signs.Draw(1.5f, 0xFFE6A8, (canvas, width, height) =>
    {
        uint[] colours = [0xE8503C, 0x2F86D8, 0x3FA870, 0xE9508C, 0x7A5AD0, 0xF59A1E];
        using var paint = new SKPaint { IsAntialias = true, Color = Tint.Of(0xC98B4E) };
        canvas.DrawRect(0, height * 0.84f, width, height * 0.16f, paint);
        for (var i = 0; i < 3; i++)
        {
            // With a width of 1.5 heights the centres are 0.45 heights apart. The widest
            // neighbours, the circle (0.24) and the box (0.21), then just touch.
            float x = width * (0.20f + i * 0.30f), foot = height * 0.84f, size = height * 0.30f;
            // Steps of 2 through six colours give three different ones in each window. Index 0
            // takes 0, 2, 4 and index 1 takes 5, 1, 3, so windows with successive indices share
            // none. It must be set on each pass, because the box leaves the paint white.
            paint.Color = Tint.Of(colours[(index * 5 + i * 2) % 6]);
            // Three successive shapes out of four, so each window lacks a different one than the
            // next.
            switch ((index + i) % 4)
            {
                case 0:
                    canvas.DrawCircle(x, foot - size * 0.8f, size * 0.8f, paint);
                    break;
                case 1:
                    canvas.DrawRect(x - size * 0.7f, foot - size * 1.2f, size * 1.4f, size * 1.2f, paint);
                    paint.Color = SKColors.White;
                    canvas.DrawRect(x - size * 0.12f, foot - size * 1.2f, size * 0.24f, size * 1.2f, paint);
                    break;
                case 2:
                    canvas.DrawRect(x - size * 0.08f, foot - size * 1.5f, size * 0.16f, size * 1.5f, paint);
                    canvas.DrawOval(x, foot - size * 1.6f, size * 0.75f, size * 0.5f, paint);
                    break;
                default:
                    canvas.DrawRoundRect(x - size * 0.5f, foot - size * 1.7f, size, size * 1.7f, size * 0.45f, size * 0.45f, paint);
                    break;
            }
        }
    });

    private static SKBitmap EggCup() => Signs.Draw(1.5f, 0x3E5878, (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        // Moves the origin to the middle before turning, so that the card tilts about its own
        // centre and all that follows tilts with it.
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(-5);
        canvas.DrawRect(-height * 0.36f, -height * 0.40f, height * 0.72f, height * 0.80f, paint);
        paint.Color = Tint.Of(0x2F86D8);
        // Angles run clockwise from the right, so this is the lower half of the oval: the bowl,
        // from -0.11 down to 0.12. The stem starts at 0.08 and overlaps it.
        canvas.DrawArc(SKRect.Create(-height * 0.22f, -height * 0.34f, height * 0.44f, height * 0.46f), 0, 180, true, paint);
        canvas.DrawRect(-height * 0.04f, height * 0.08f, height * 0.08f, height * 0.14f, paint);
        canvas.DrawRect(-height * 0.16f, height * 0.20f, height * 0.32f, height * 0.07f, paint);
    });

    private static Mesh Boat()
    {
        var hull = new Hull(1.10f, 0.44f, 0.22f) { Sheer = 0.10f, Draught = 0.10f };
        var mesh = hull.Build(Paint.Lacquer(0xE8503C), Paint.Planks(0xDCA664), Paint.White, Paint.White);
        mesh.Beam(new(0.04f, 0, 0.16f), new(0.04f, 0, 1.10f), 0.040f, Paint.Wood);
        // The factor 1 - y draws the cloth together to a point at the top, and the sine gives it a
        // belly between its two edges.
        mesh.Sheet((x, y) => new(0.02f - x * 0.44f * (1 - y), 0.10f * MathF.Sin(x * 3) * (1 - y), 0.34f + y * 0.70f),
            Paint.Plaster(0xFFF8EC) with { Glow = 0.15f }, 12, 12);
        mesh.Sheet((x, y) => new(0.07f + x * 0.36f * (1 - y), 0.08f * MathF.Sin(x * 3) * (1 - y), 0.32f + y * 0.60f),
            Paint.Plaster(0xFFC22E) with { Glow = 0.15f }, 12, 12);
        foreach (var u in new[] { -0.30f, 0.26f }) mesh.Box(new(u, -0.20f, -0.14f), new(0.06f, 0, 0), new(0, 0.40f, 0), new(0, 0, 0.14f),
            Paint.Wood);
        return mesh;
    }

    /// <summary>Builds a grand piano whose keys face v.</summary>
    private static Mesh Piano()
    {
        var (mesh, black) = (new Mesh(), Paint.Lacquer(0x34364A) with { Gloss = 0.9f });
        Vector2[] wing = [new(-1, 1), new(-1, -1), new(-0.75f, -1.25f), new(-0.35f, -1.2f), new(-0.05f, -0.7f), new(0.45f, -0.3f),
            new(0.9f, -0.05f),
            new(1, 0.3f), new(1, 1)];
        mesh.Plate(new(0, -0.06f, 0.20f), new(0.27f, 0, 0), new(0, 0.25f, 0), new(0, 0, 0.11f), wing, Paint.Plaster(0xD89A4C), black);
        // Shifts the outline so that its straight side lies at x = 0 and becomes the hinge. The
        // slanted axis is about 0.276 long, close to the 0.27 of the case, so the open lid keeps
        // the size of the piano.
        Vector2[] lid = [.. wing.Select(p => new Vector2(p.X + 1, p.Y))];
        mesh.Plate(new(-0.27f, -0.06f, 0.33f), new(0.20f, 0, 0.19f), new(0, 0.25f, 0), new(-0.014f, 0, 0.014f), lid, black);
        // At u = 0.08 the lid is 0.33 + 1.75 * 0.19 = 0.66 high; the prop ends just below it.
        mesh.Beam(new(0.16f, 0.02f, 0.30f), new(0.08f, 0.02f, 0.64f), 0.018f, black);
        mesh.Box(new(-0.27f, 0.19f, 0.20f), new(0.54f, 0, 0), new(0, 0.10f, 0), new(0, 0, 0.05f), black);
        // The keys are a pattern on a sheet 0.003 above the board. Over a length of 0.48, steps of
        // 0.04 give twelve black keys, which stop at 0.05 of the depth of 0.08.
        mesh.Quad(new(-0.24f, 0.20f, 0.253f), new(0.48f, 0, 0), new(0, 0.08f, 0), new(Vector3.One)
        {
            Glow = 0.3f,
            Pattern = (uv, c) => uv.X / 0.04f % 1 < 0.36f && uv.Y < 0.05f ? new Vector3(0.03f) : c,
        });
        foreach (var (u, v) in new[] { (-0.22f, 0.22f), (0.22f, 0.22f), (-0.16f, -0.26f) }) mesh.Beam(new(u, v, 0), new(u, v, 0.21f),
            0.045f, black);
        mesh.Box(new(-0.12f, 0.38f, 0.11f), new(0.24f, 0, 0), new(0, 0.12f, 0), new(0, 0, 0.04f), Paint.Lacquer(0xE8503C));
        foreach (var u in new[] { -0.10f, 0.08f }) mesh.Box(new(u, 0.42f, 0), new(0.025f, 0, 0), new(0, 0.04f, 0), new(0, 0, 0.11f), black);
        return mesh;
    }

    /// <summary>Builds a giraffe, 1.2 high. It faces v, so that its spots are visible.</summary>
    private static Mesh Giraffe() => Clay.Model(0.62f, figure =>
    {
        FigureMaterial hide = new(0xFFCB5A)
        {
            Pattern = (p, c) =>
            {
                // Where the two values are nearly equal, between neighbouring spots, the yellow
                // remains as a seam. Depth is ignored, so both flanks match, and below 0.5 there
                // are no spots.
                var (nearest, next) = Noise.Spots(new Vector2(p.X, p.Y) * 4.6f);
                return next - nearest > 0.16f && p.Y > 0.5f ? Colour.Linear(0xB86A2C) : c;
            },
        }, horn = new(0x8A5230), dark = new(0x2A2230) { Gloss = 1 };
        figure.Add(Shape.Melt(0.14f, Shape.Limb(new(-0.30f, 0.92f, 0), new(0.24f, 1.02f, 0), 0.20f, 0.22f),
            Shape.Limb(new(0.32f, 1.08f, 0), new(0.56f, 1.88f, 0), 0.16f, 0.09f)), hide);
        // The head, legs and ears take the plain yellow instead of hide, which keeps them free of
        // spots.
        figure.Add(Shape.Limb(new(0.56f, 1.92f, 0), new(0.82f, 1.82f, 0), 0.12f, 0.085f), new(0xFFCB5A));
        figure.Add(Shape.Ball(new(0.86f, 1.81f, 0), new Vector3(0.08f, 0.075f, 0.085f)), new(0xFFE9C0));
        foreach (var side in new[] { -1, 1 })
        {
            foreach (var x in new[] { -0.38f, 0.32f })
            {
                figure.Add(Shape.Limb(new(x, 0.9f, side * 0.12f), new(x, 0.05f, side * 0.12f), 0.085f, 0.055f), new(0xFFCB5A));
                figure.Add(Shape.Ball(new(x, 0.05f, side * 0.12f), new Vector3(0.075f, 0.06f, 0.075f)), horn);
            }
            figure.Add(Shape.Limb(new(0.52f, 2.00f, side * 0.05f), new(0.50f, 2.18f, side * 0.06f), 0.028f, 0.042f), horn);
            figure.Add(Shape.Limb(new(0.50f, 1.96f, side * 0.10f), new(0.44f, 1.98f, side * 0.24f), 0.05f, 0.035f), new(0xFFCB5A));
            figure.Add(Shape.Ball(new(0.66f, 1.93f, side * 0.10f), 0.035f), dark);
        }
        figure.Add(Shape.Limb(new(-0.48f, 1.0f, 0), new(-0.58f, 0.58f, 0), 0.03f, 0.05f), horn);
    }, 0.035f);
}
