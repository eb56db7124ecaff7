/*
 * Builds a cinema with one rounded corner, a tall sign, a film reel on the roof and a drawn
 * poster. Cinema stacks bands from Ring to form the body, then lays flat walls over its straight
 * sides to position doors, windows and signs. Fin, Reel and the loose items in front are added to
 * the same mesh afterwards. The edge constants are shared by the body, the walls and the sign, so
 * moving an edge moves what hangs on it, while offsets along a wall stay fixed numbers.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class PictureHouse : ICatalogue
{
    /// <summary>
    /// Edges of the body on the plot, and the radius of its rounded corner. Ring needs Corner to be
    /// smaller than the width and the depth.
    /// </summary>
    private const float Left = 0.16f, Back = 0.18f, Right = 1.78f, Front = 1.42f, Corner = 0.42f;

    public IEnumerable<IStudioWork> Works => GridObject.Building("cinema", 2, Cinema);

    /// <summary>A cinema on 2×2 tiles. Its poster shows the cinema itself.</summary>
    private static Mesh Cinema()
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var mesh = plot.Mesh;
        var coral = Paint.Plaster(0xFF8E76);
        var cream = Paint.Plaster(0xFFF4DC);
        const float height = 0.98f;
        Ring(mesh, 0, 0, height, coral);
        Ring(mesh, 0.02f, 0, 0.07f, Paint.Stone(0xC9BFB2));
        // Each trim band grows a little further than the body at 0, because surfaces at the same
        // distance would coincide.
        foreach (var z in new[] { 0.56f, 0.66f, 0.76f }) Ring(mesh, 0.022f, z, 0.045f, cream);
        Ring(mesh, 0.045f, height - 0.01f, 0.08f, cream);
        mesh.Disc(new((Left + Right) / 2, (Back + Front) / 2, height + 0.02f), new(0.70f, 0, 0), new(0, 0.52f, 0), Paint.Plaster(0xE8D0B8));
        var hall = plot.Box(Left + 0.10f, Back + 0.10f, 0.78f, 0.62f, 0.30f, coral, height);
        hall.Flat(Paint.Plaster(0xE8D0B8), cream, 0.05f);

        // Ring yields plain triangles without walls, so these two are laid over it by hand. Both
        // span the full side including the rounded corner: the front is straight only up to x =
        // 1.62 - 0.42 = 1.20, and the side only from x = 0.42 on. Flat details have to keep to
        // those ranges.
        var front = new Wall(mesh, new(Left, Front, Plot.Slab), Vector3.UnitX, Vector3.UnitY, Right - Left, height);
        var side = new Wall(mesh, new(Right, Front, Plot.Slab), -Vector3.UnitY, Vector3.UnitX, Front - Back, height);
        foreach (var x in new[] { 0.42f, 0.63f }) front.Door(x, Paint.Lacquer(0xD8282E), 0.185f, 0.36f, Paint.Gold, glass: true);
        front.Panel(0.34f, 0.45f, 0.86f, 0.10f, 0.20f, cream);
        front.Panel(0.33f, 0.445f, 0.88f, 0.025f, 0.215f, Paint.Lacquer(0xE23B36));
        for (var i = 0; i < 10; i++) mesh.Ellipsoid(front.Place(0.385f + i * 0.086f, 0.505f, 0.205f), new(0.024f), Paint.Lamp(0xFFE070), 8);
        for (var i = 0; i < 2; i++) mesh.Ellipsoid(front.Place(1.205f, 0.505f, 0.06f + i * 0.09f), new(0.024f), Paint.Lamp(0xFFE070), 8);
        front.Sign(0.93f, 0.09f, 0.22f, 0.29f, Poster(), Paint.Gold);
        side.Sign(0.50f, 0.12f, 0.24f, 0.31f, Poster(), Paint.Gold);
        side.Porthole(0.92f, 0.30f, 0.085f, cream);
        foreach (var x in new[] { 0.52f, 0.74f, 0.96f }) side.Window(x, 0.83f, 0.14f, 0.09f, cream, cross: false);
        // These windows share the centre and radius of the rounded corner. Steps of 19° on a
        // radius of 0.42 are 0.139 apart, which leaves a gap of about 0.03 between windows 0.11
        // wide.
        foreach (var degrees in new[] { 26f, 45, 64 })
            Wall.Facing(mesh, new(Right - Corner, Front - Corner, Plot.Slab), Corner, degrees, 0.11f).Window(0, 0.16f, 0.11f, 0.32f, cream,
                cross: false);

        Fin(plot, cream);
        Reel(mesh, new(1.20f, 0.74f, height + 0.05f));
        foreach (var u in new[] { 0.50f, 0.98f })
            mesh.Lathe(new(u, 1.84f, Plot.Slab), [new(0.035f, 0), new(0.012f, 0.02f), new(0.012f, 0.17f), new(0.024f, 0.19f),
                new(0, 0.21f)], Paint.Gold, 12);
        mesh.Rope(new(0.50f, 1.84f, 0.20f), new(0.98f, 1.84f, 0.20f), 0.06f, 0.016f, Paint.Plaster(0xD8282E));
        plot.Box(0.58f, Front, 0.42f, 0.34f, 0.010f, Paint.Plaster(0xD8282E));
        // The seeds come from the position, 15 and 16 here, so the two bushes differ.
        foreach (var (u, v) in new[] { (1.70f, 1.72f), (1.86f, 1.50f) }) mesh.Bush(u, v, 0.10f, seed: (int)(u * 9), flowers: true);
        mesh.Bush(0.14f, 1.80f, 0.09f, seed: 4);
        return mesh;
    }

    /// <summary>Adds a band around the building, whose front corner is a quarter of a circle.</summary>
    private static void Ring(Mesh mesh, float grown, float z, float height, Material material)
    {
        // The outline goes round in order: front left, back left, back right, then the arc from
        // the right side to the front. The arc keeps its centre and only its radius grows, so at
        // angle 0 it meets the straight edge at Right + grown and the band stands out evenly.
        List<Vector2> outline = [new(Left - grown, Front + grown), new(Left - grown, Back - grown), new(Right + grown, Back - grown)];
        for (var i = 0; i <= 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 32);
            outline.Add(new Vector2(Right - Corner, Front - Corner) + new Vector2(cos, sin) * (Corner + grown));
        }
        var middle = new Vector3((Left + Right) / 2, (Back + Front) / 2, z + Plot.Slab);
        // The plate takes its points relative to its origin, so the middle is subtracted from
        // each.
        mesh.Plate(middle, Vector3.UnitX, Vector3.UnitY, new(0, 0, height), [.. outline.Select(p => p - new Vector2(middle.X, middle.Y))],
            material);
    }

    /// <summary>Adds the vertical sign at the front, with light bulbs along its edge.</summary>
    private static void Fin(Plot plot, Material cream)
    {
        const float wide = 0.28f, high = 1.84f, from = 0.20f;
        var red = Paint.Lacquer(0xE23B36);
        var slab = plot.Box(from, Front - 0.02f, wide, 0.14f, high, cream);
        // The red box stands 0.01 in front of the cream slab and leaves a border of 0.05 at the
        // sides and 0.10 at the top, where the bulbs sit.
        plot.Box(from + 0.05f, Front - 0.01f, wide - 0.10f, 0.14f, high - 0.10f, red);
        // A full disc centred on the top edge of the slab gives the sign its round head. Its lower
        // half disappears inside the slab, which has the same thickness.
        plot.Mesh.Turn(new(from + wide / 2, Front - 0.02f, slab.Top), Vector3.UnitY,
            [new(0, 0), new(wide / 2, 0), new(wide / 2, 0.14f), new(0, 0.14f)], cream, 28, sharp: true);
        for (var i = 0; i < 16; i++)
            foreach (var x in new[] { 0.026f, wide - 0.026f })
                plot.Mesh.Ellipsoid(slab.Left.Place(x, 0.10f + i * 0.115f, 0.008f), new(0.021f), Paint.Lamp(0xFFE070), 8);
        for (var i = 0; i < 5; i++)
        {
            // The half step puts the bulbs at 18°, 54°, 90°, 126° and 162°, so none lands at 0° or
            // 180° beside the top bulbs of the two columns.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 5);
            plot.Mesh.Ellipsoid(slab.Left.Place(wide / 2 + cos * 0.115f, high + sin * 0.115f, 0.008f), new(0.021f), Paint.Lamp(0xFFE070),
                8);
        }
        // Ten points alternate between radius 1 and 0.46, which gives five tips. Point 0 is (0,
        // 1), so one tip points up.
        Vector2[] star = [.. Enumerable.Range(0, 10).Select(i => new Vector2(MathF.Sin(i * MathF.PI / 5), MathF.Cos(i * MathF.PI / 5))
            * (i % 2 == 0 ? 1 : 0.46f))];
        foreach (var y in new[] { 0.86f, 1.18f, 1.50f })
            plot.Mesh.Plate(slab.Left.Place(wide / 2, y, 0.010f), new(0.082f, 0, 0), new(0, 0, 0.082f), new(0, 0.03f, 0), star, Paint.Gold);
        plot.Mesh.Glow(slab.Left.Place(wide / 2, high, 0.02f));
    }

    /// <summary>Adds a film reel on the roof, whose film hangs down.</summary>
    private static void Reel(Mesh mesh, Vector3 foot)
    {
        // The reel is modelled flat around the origin, because tilting has to happen there. Moving
        // it first would swing it away from its stand.
        var part = new Mesh();
        var steel = Paint.Metal(0xD4DEE8);
        var dark = Paint.Plaster(0x4A4560);
        const float radius = 0.46f;
        part.Lathe(Vector3.Zero, [new(0, 0), new(radius, 0), new(radius, 0.035f)], steel, 48, sharp: true);
        part.Lathe(Vector3.Zero, [new(radius * 0.84f, 0.03f), new(radius * 0.84f, 0.13f)], dark, 48);
        part.Lathe(new(0, 0, 0.13f), [new(radius, 0), new(radius, 0.035f), new(0, 0.035f)], steel, 48, sharp: true);
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + 0.3f);
            // The upper flange ends at 0.13 + 0.035 = 0.165. The dark discs lie just above it and
            // look like holes without any cutting.
            Vector3 hole = new(cos * radius * 0.58f, sin * radius * 0.58f, 0.167f);
            part.Disc(hole, new(radius * 0.24f, 0, 0), new(0, radius * 0.24f, 0), dark);
            part.Ring(hole, new(radius * 0.24f, 0, 0), new(0, radius * 0.24f, 0), 0.014f, steel, 28, 6);
        }
        part.Lathe(new(0, 0, 0.16f), [new(0.06f, 0), new(0.06f, 0.03f), new(0, 0.035f)], Paint.Lacquer(0xE23B36), 20);
        // Tilting by 0.30 lowers the rim by 0.46 * sin 0.30 = 0.136, so the lift of 0.15 keeps it
        // just above the foot.
        mesh.Triangles.AddRange(part.Tilted(Vector3.Zero, Vector3.Normalize(new(-1, 1, 0)),
            0.30f).Moved(foot + new Vector3(0, 0, 0.15f)).Triangles);
        mesh.Lathe(foot, [new(0.16f, 0), new(0.10f, 0.10f)], steel, 16);
        // The outer 16% on both sides alternate between white and dark 26 times per unit of uv.Y,
        // as perforations. Between them lie 9 bright frames per unit, each followed by a dark gap
        // of 16%.
        var film = dark with
        {
            Pattern = (uv, c) => uv.X is < 0.16f or > 0.84f ? uv.Y * 26 % 1 < 0.5f ? Vector3.One : c : uv.Y
            * 9 % 1 < 0.84f ? Colour.Linear(0xFFD890) : c
        };
        // The last point lies 0.07 outside the right wall, beyond the cornice that stands out
        // 0.045, so the film hangs clear of the building.
        var way = Shaping.Bow(foot + new Vector3(0.36f, -0.02f, 0.17f), foot + new Vector3(0.56f, 0, 0.24f),
            foot + new Vector3(0.68f, 0, 0.10f), new(Right + 0.07f, foot.Y + 0.02f, 0.66f));
        mesh.Sheet((x, t) => way(t) + new Vector3(0, (x - 0.5f) * 0.13f, 0), film, 4, 24);
    }

    private static SKBitmap Poster() => Signs.Draw(0.76f, 0x2E6FB0, (canvas, width, height) =>
    {
        // One paint serves all shapes, so its colour has to be set before each group. Later shapes
        // cover earlier ones: body, band, vertical sign, door, then people.
        using var paint = new SKPaint { IsAntialias = true, Color = Tint.Of(0xFFE08A) };
        canvas.DrawCircle(width * 0.74f, 17, 10, paint);
        paint.Color = Tint.Of(0xFF8E76);
        canvas.DrawRoundRect(SKRect.Create(8, 30, 42, 34), 7, 7, paint);
        paint.Color = Tint.Of(0xFFF4DC);
        canvas.DrawRect(8, 39, 42, 4, paint);
        canvas.DrawRect(10, 12, 9, 52, paint);
        paint.Color = Tint.Of(0xD8282E);
        canvas.DrawRect(25, 48, 13, 16, paint);
        uint[] coats = [0xFFD23C, 0xFF6AAE, 0x6ADCA0, 0xFFFFFF, 0xFF8A3C];
        for (var i = 0; i < 11; i++)
        {
            // The first five people stand 5 apart with bodies 8 wide, so they overlap as a queue.
            // The other six stand 12 apart in a lower row.
            var (x, y) = i < 5 ? (width - 8 - i * 5 + 2f, 62f) : (width - 6 - (i - 5) * 12f, 82f);
            paint.Color = Tint.Of(coats[i % 5]);
            canvas.DrawRoundRect(SKRect.Create(x - 4, y - 4, 8, 13), 4, 4, paint);
            paint.Color = Tint.Of(0xFFD0A8);
            canvas.DrawCircle(x, y - 7, 4, paint);
        }
    });
}
