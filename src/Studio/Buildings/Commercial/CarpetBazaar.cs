/*
 * Builds a small carpet market as one mesh for the studio catalogue, in two colour variants.
 * Bazaar first has Woven draw four carpet pictures, then sets up two stalls from posts, Hang and
 * Roof, and adds a stack from Roll and a hovering carpet with a tag. Hang and Roof work from a
 * corner and direction vectors, so the same code serves the long stall along u and the short one
 * along v.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class CarpetBazaar : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("carpetBazaar", 2,
        () => Bazaar(0xD8343C, 0x7A4AC0, 0xF5A92E),
        () => Bazaar(0x1F8A9A, 0xE8603C, 0xFFD468));

    /// <summary>A carpet bazaar on 2×2 tiles. One of the carpets hovers above the ground, with a price tag.</summary>
    private static Mesh Bazaar(uint red, uint violet, uint amber)
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xF6E2BC, 0.17f));
        var mesh = plot.Mesh;
        Material[] carpets = [Woven(red, amber, violet, 0), Woven(violet, 0xFFE9C0, red, 1), Woven(amber, red, violet, 2),
            Woven(0x2499A8, amber, red, 1)];
        for (var i = 0; i < 4; i++)
        {
            var u = 0.16f + i * 0.56f;
            mesh.Beam(new(u, 0.30f, 0), new(u, 0.30f, 1.00f), 0.050f, Paint.Wood);
            mesh.Beam(new(u, 0.78f, 0), new(u, 0.78f, 0.88f), 0.050f, Paint.Wood);
            // Four pairs of posts leave three gaps, so the last pass sets its posts and hangs
            // nothing. A carpet of 0.46 starting 0.05 after a post fits the spacing of 0.56.
            if (i == 3) break;
            Hang(mesh, new(u + 0.05f, 0.78f, 0.83f), new(0.46f, 0, 0), 0.70f, carpets[i]);
        }
        mesh.Beam(new(0.12f, 0.78f, 0.83f), new(1.88f, 0.78f, 0.83f), 0.036f, Paint.Wood);
        Roof(mesh, new(0.08f, 0.16f, 1.16f), new(1.84f, 0, 0), new(0, 0.60f, -0.23f), red);
        for (var i = 0; i < 2; i++)
        {
            var v = 1.22f + i * 0.62f;
            mesh.Beam(new(0.24f, v, 0), new(0.24f, v, 0.82f), 0.050f, Paint.Wood);
            mesh.Beam(new(0.62f, v, 0), new(0.62f, v, 0.73f), 0.050f, Paint.Wood);
        }
        mesh.Beam(new(0.62f, 1.20f, 0.68f), new(0.62f, 1.88f, 0.68f), 0.036f, Paint.Wood);
        Hang(mesh, new(0.62f, 1.79f, 0.68f), new(0, -0.52f, 0), 0.58f, carpets[3]);
        // The second roof runs towards lower v, so that along × down points upwards as it does for
        // the first roof. Reversing along would turn the cloth over.
        Roof(mesh, new(0.10f, 1.92f, 1.00f), new(0, -0.78f, 0), new(0.50f, 0, -0.25f), violet);

        // Stacks 4, 3 and 2 rolls. Each layer shifts by half the spacing of 0.128, and the step of
        // 0.110 lets a roll rest in the hollow between two rolls of radius 0.062.
        for (var layer = 0; layer < 3; layer++)
            for (var i = 0; i < 4 - layer; i++)
                Roll(mesh, new(1.36f + (i + layer * 0.5f) * 0.128f, 1.00f, 0.090f + layer * 0.110f),
                    ((layer + i) % 3) switch { 0 => red, 1 => violet, _ => amber });

        Vector3 corner = new(0.92f, 1.42f, 0.17f);
        mesh.Sheet((x, y) => corner + new Vector3(x * 0.74f, y * 0.42f, 0.028f * MathF.Sin(x * 9 + y)), carpets[0] with { Glow = 0.2f },
            24, 4);
        // The underside repeats the same wave 0.022 lower, which gives the carpet its thickness.
        // Keep both formulas equal, or the faces will cut through each other.
        mesh.Sheet((x, y) => corner + new Vector3(x * 0.74f, y * 0.42f, 0.028f * MathF.Sin(x * 9 + y) - 0.022f), Paint.Plaster(amber), 24,
            4);
        foreach (var end in new[] { 0, 1 })
            for (var i = 0; i < 9; i++)
            {
                // The fringe also follows the wave, at x = 0 and x = 1, and starts 0.01 down,
                // between the two faces.
                var root = corner + new Vector3(end * 0.74f, 0.02f + i * 0.047f, 0.028f * MathF.Sin(end * 9 + i / 9f) - 0.01f);
                mesh.Beam(root, root + new Vector3(end == 0 ? -0.05f : 0.05f, 0, -0.015f), 0.020f, Paint.Plaster(0xFFF0D0));
            }
        var tag = corner + new Vector3(0.66f, 0.44f, 0.02f);
        mesh.Beam(tag, tag - new Vector3(0, -0.01f, 0.03f), 0.012f, Paint.White);
        mesh.Box(tag + new Vector3(-0.055f, 0.01f, -0.14f), new(0.11f, 0, 0), new(0, 0.014f, 0), new(0, 0, 0.115f),
            Paint.Lacquer(0xF03A34));
        // This beam and the two slanting ones form an arrow pointing down. They lie at 0.028, just
        // in front of the tag, whose face is at 0.024.
        mesh.Beam(tag + new Vector3(0, 0.028f, -0.055f), tag + new Vector3(0, 0.028f, -0.115f), 0.020f, Paint.White);
        foreach (var side in new[] { -1, 1 }) mesh.Beam(tag + new Vector3(side * 0.028f, 0.028f, -0.088f),
            tag + new Vector3(0, 0.028f, -0.12f), 0.018f, Paint.White);

        foreach (var (u, v, colour) in new[] { (0.94f, 1.06f, violet), (1.12f, 1.10f, amber) })
            mesh.Ellipsoid(new(u, v, 0.075f), new(0.085f, 0.085f, 0.055f), Paint.Plaster(colour), 14);
        mesh.Lathe(new(1.80f, 1.62f, Plot.Slab), [new(0.05f, 0), new(0.09f, 0.09f), new(0.06f, 0.18f), new(0.075f, 0.21f),
            new(0.05f, 0.20f)], Paint.Plaster(0xD8704A), 20);
        return mesh;
    }

    private static void Hang(Mesh mesh, Vector3 corner, Vector3 along, float length, Material carpet)
    {
        // Finds the horizontal direction at right angles to the rail and flips it if needed, so
        // that the carpet hangs on the side of higher u + v. For along = (0, -0.52, 0) that gives
        // (1, 0, 0). A zero or vertical along has no such direction, and normalising it would give
        // NaN.
        var outward = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, along)) * -1;
        if (outward.X + outward.Y < 0) outward = -outward;
        // y is 1 at the rail and 0 at the hem. The ripple is multiplied by 1 - y, so the cloth is
        // straight at the rail and waves most at the bottom.
        mesh.Sheet((x, y) => corner + along * x - new Vector3(0, 0, (1 - y) * length) + outward
            * (0.03f + 0.012f * MathF.Sin(x * 11) * (1 - y)), carpet with { Glow = 0.25f }, 18, 6);
        for (var i = 0; i < 8; i++)
        {
            var root = corner + along * ((i + 0.5f) / 8) + outward * 0.03f - new Vector3(0, 0, length);
            mesh.Beam(root, root - new Vector3(0, 0, 0.045f), 0.020f, Paint.Plaster(0xFFF0D0));
        }
    }

    /// <summary>Adds a roof of striped cloth that hangs down between its poles, with a wavy front edge.</summary>
    private static void Roof(Mesh mesh, Vector3 corner, Vector3 along, Vector3 down, uint colour)
    {
        // Setting the lowest bit makes the number odd, so the cloth begins and ends with the same
        // colour. A length of 0.78 gives 6.78, cut to 6 and raised to 7.
        var stripes = (int)(along.Length() / 0.115f) | 1;
        var cloth = Paint.Plaster(colour) with
        {
            Glow = 0.1f,
            Pattern = (uv, c) => (int)(uv.X * stripes * 0.9999f) % 2 == 0 ? c
            : Colour.Linear(0xFFF4DC)
        };
        // The cloth sags by 0.05 halfway down the slope and by up to 0.02 more between points a
        // third of its length apart.
        Vector3 At(float x, float y) => corner + along * x + down * y - new Vector3(0, 0, 0.05f * MathF.Sin(y * MathF.PI) + 0.02f
            * MathF.Abs(MathF.Sin(x * 3 * MathF.PI)));
        mesh.Sheet(At, cloth, 48, 8);
        // The hanging edge starts from At(x, 1), so it stays joined to the roof. It is 0.055 deep
        // where stripes meet and 0.09 in the middle of each, with eight segments per stripe to
        // keep the curve round.
        mesh.Sheet((x, y) => At(x, 1) - new Vector3(0, 0, y * (0.055f + 0.035f * MathF.Abs(MathF.Sin(x * stripes * MathF.PI)))), cloth,
            stripes * 8, 2);
    }

    /// <summary>Adds a rolled-up carpet along v, whose end faces the viewer.</summary>
    private static void Roll(Mesh mesh, Vector3 foot, uint colour)
    {
        var pile = Paint.Plaster(colour) with { Pattern = (uv, c) => uv.Y % 0.15f < 0.035f ? Colour.Linear(0xFFE9C0) : c };
        mesh.Turn(foot, Vector3.UnitY, [new(0.062f, 0), new(0.062f, 0.50f)], pile, 18);
        var spiral = Paint.Plaster(colour) with
        {
            Pattern = (uv, c) =>
            {
                var place = uv - new Vector2(0.5f);
                // Radius and angle together make a spiral of four turns from the centre to the
                // edge. Atan2 can take the sum down to -0.5, and % keeps the sign in C#, so the 1
                // is added to keep the result positive. A place of (0.1, 0) gives 1.8, then 0.8,
                // and keeps the base colour.
                return (place.Length() * 8 + MathF.Atan2(place.Y, place.X) / MathF.Tau + 1) % 1 < 0.42f ? Colour.Linear(0xFFE9C0) : c;
            },
        };
        // The disc lies 0.001 beyond the roll's end at 0.50.
        mesh.Disc(foot + new Vector3(0, 0.501f, 0), new(0.062f, 0, 0), new(0, 0, 0.062f), spiral, 24);
    }

    /// <summary>
    /// Draws a bordered carpet with a column of diamonds and one more in each corner. One SKPaint
    /// serves for everything: it strokes the border first and must be switched to Fill before
    /// Diamond, which changes only its colour.
    /// </summary>
    private static Material Woven(uint ground, uint border, uint figure, int kind) =>
        Paint.Picture(Signs.Draw(0.66f, ground, (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = Tint.Of(border) };
        canvas.DrawRect(5, 5, width - 10, height - 10, paint);
        paint.Style = SKPaintStyle.Fill;
        void Diamond(float x, float y, float size, uint colour)
        {
            paint.Color = Tint.Of(colour);
            canvas.Save();
            // Canvas transforms apply to the shape in reverse order, so the square is turned
            // first, then narrowed to 0.72, then moved. Scaling after the rotation call would give
            // a tilted rectangle. Save and Restore keep the transforms from adding up between
            // calls.
            canvas.Translate(x, y);
            canvas.Scale(0.72f, 1);
            canvas.RotateDegrees(45);
            canvas.DrawRect(-size / 2, -size / 2, size, size, paint);
            canvas.Restore();
        }
        // Kind 0 gives one row, 1 gives three and any other value two. The diamonds shrink to
        // suit, with sizes of 52, about 21 and 29.
        var rows = kind == 0 ? 1 : kind == 1 ? 3 : 2;
        for (var row = 0; row < rows; row++)
        {
            var (y, size) = (height * (row + 0.5f) / rows, 46f / rows + 6);
            // Large to small is the required order, since each diamond covers the middle of the
            // one before.
            Diamond(width / 2, y, size, border);
            Diamond(width / 2, y, size * 0.66f, figure);
            Diamond(width / 2, y, size * 0.28f, border);
        }
        for (var i = 0; i < 4; i++) Diamond(i % 2 == 0 ? 15 : width - 15, i < 2 ? 17 : height - 17, 10, figure);
    }));
}
