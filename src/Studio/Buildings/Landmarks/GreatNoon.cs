/*
 * Builds a sundial square as one mesh and offers it to the catalogue as a building. Square stacks
 * the steps, adds arcades and pavilions, and lays the dial on top; Needle and Loan then add the
 * leaning hand and its label. Middle, the centre of the top step, is the origin for the dial, hour
 * marks and hand. The shadow is painted into the dial's pattern along Noon rather than cast, so it
 * does not follow the hand if that is moved.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class GreatNoon : ICatalogue
{
    private const uint Violet = 0x8A5AD0, Coral = 0xFF8E76;
    private const float Top = 0.40f, Field = 1.46f, Length = 2.95f;
    private static readonly Vector3 Middle = new(2, 2, Top), Up = Vector3.UnitZ;
    private static readonly Material White = Paint.Plaster(0xFFFAF0);

    /// <summary>Direction of twelve o'clock, in which the painted shadow lies.</summary>
    private static readonly Vector3 Noon = Vector3.Normalize(new(-0.08f, 1, 0));

    public IEnumerable<IStudioWork> Works => GridObject.Building("greatNoon", 4, Square);

    /// <summary>A sundial on 4×4 tiles. Its pointer is a huge minute hand, with a label that says it is on loan.</summary>
    private static Mesh Square()
    {
        var plot = new Plot(4, 4);
        var mesh = plot.Mesh;
        const int steps = 4;
        for (var i = 0; i < steps; i++)
        {
            // Rims of 0.05, 0.18, 0.31 and 0.44 leave a top step from 0.44 to 3.56. It has to hold
            // the dial, which spans 0.54 to 3.46.
            var rim = 0.05f + i * 0.13f;
            var step = plot.Box(rim, rim, 4 - rim * 2, 4 - rim * 2, Top / steps, White, i * Top / steps);
            var glaze = Paint.Tiles(i % 2 == 0 ? 0x3F86E0u : 0xFFB49Cu, 0.05f);
            foreach (var wall in step.Walls) wall.Panel(0, 0.018f, wall.Width, 0.050f, 0.004f, glaze);
        }
        // Arcades with shade for visitors.
        const float back = 0.62f;
        mesh.Arcade(new(back, back, Top), new(3.40f, back, Top), 0.62f, 8, Paint.Plaster(Coral), 0.12f, 0.08f);
        mesh.Arcade(new(back, back, Top), new(back, 3.40f, Top), 0.62f, 8, Paint.Plaster(Coral), 0.12f, 0.08f);
        foreach (var (u, v, half) in new[] { (back, back, 0.24f), (3.40f, back, 0.17f), (back, 3.40f, 0.17f) })
        {
            var (high, door) = (0.60f + half * 0.8f, half * 0.9f);
            var pavilion = plot.Box(u - half, v - half, half * 2, half * 2, high, White, Top);
            pavilion.Band(high, 0.04f, Paint.Plaster(Coral));
            foreach (var wall in pavilion.Walls) wall.ArchedDoor(half - door / 2, Paint.Planks(Violet), door, 0.36f + half * 0.4f);
            mesh.Dome(new(u, v, pavilion.Top + 0.04f), half * 0.92f, White, 1.1f);
        }
        // The 0.004 keeps the dial from coinciding with the top of the steps. Its axes are plain X
        // and Y because Dial's pattern turns uv back into plot directions on that assumption.
        mesh.Disc(Middle + Up * 0.004f, new(Field, 0, 0), new(0, Field, 0), Dial(), 96);
        mesh.Ring(Middle, new(Field, 0, 0), new(0, Field, 0), 0.022f, Paint.Lacquer(Coral), 96, 6);
        for (var hour = 0; hour < 12; hour++)
        {
            var place = Middle + Vector3.Transform(Noon, Quaternion.CreateFromAxisAngle(Up, hour * MathF.Tau / 12)) * 1.28f;
            var size = hour == 0 ? 0.160f : 0.118f;
            mesh.Lathe(place, [new(size, 0), new(size, 0.03f), new(size * 0.7f, 0.05f), new(size * 0.7f, 0.07f)], White, 24);
            mesh.Ellipsoid(place + Up * (0.05f + size * 0.95f), new(size), Paint.Lacquer(Violet), 20);
        }
        var lean = Vector3.Normalize(Up - Iso.ScreenRight * 0.33f - new Vector3(0.08f, 0.08f, 0));
        mesh.Lathe(Middle, [new(0.24f, 0), new(0.24f, 0.04f), new(0.19f, 0.06f), new(0.16f, 0.12f), new(0, 0.15f)],
            Paint.Lacquer(Violet), 36);
        Needle(mesh, Middle + Up * 0.06f, lean);
        Loan(mesh, Middle + lean * 1.26f);

        // People who sleep in the sun, one of them on the painted shadow.
        mesh.Put(Sleepers.Sleeper(0xFF8E76, 0xFFF4E0), Middle + Noon * 0.48f + Up * 0.01f, heading: 95, scale: 1.10f);
        mesh.Put(Sleepers.Sleeper(0x2F74D0, 0x2A4A80), new(3.26f, 3.36f, Top + 0.01f), heading: -38, scale: 1.2f);
        foreach (var (u, v) in new[] { (3.42f, 1.02f), (1.02f, 3.42f) })
        {
            mesh.Lathe(new(u, v, Top), [new(0.08f, 0), new(0.12f, 0.12f), new(0.135f, 0.12f), new(0.135f, 0.15f), new(0, 0.14f)], White);
            mesh.Agave(new(u, v, Top + 0.13f), 0.18f);
        }
        return mesh;
    }

    private static Material Dial()
    {
        var stone = Mosaics.Rings(Field, 0.085f, 0xFFF2DA, 0xFFF2DA, 0xF8E2BC, 0xFFF2DA, 0xFFF2DA, 0xFFD0BC);
        var shadow = Mosaics.Rings(Field, 0.085f, 0x2F74D0, 0x3F86E0);
        return stone with
        {
            Pattern = (uv, _) =>
            {
                // Turns uv into an offset from the centre, which is then split into a part along
                // Noon and a part across it. The shadow's strip narrows from a half width of 0.16
                // at the centre to 0.064 at 0.80.
                var place = (uv * 2 - Vector2.One) * Field;
                var (along, across) = (place.X * Noon.X + place.Y * Noon.Y, place.X * Noon.Y - place.Y * Noon.X);
                var tip = new Vector2(across, 0.86f - along) / 0.20f;
                var round = tip.LengthSquared() - 1;
                // Tests for the heart (x² + y² - 1)³ < x²y³. tip.Y grows towards the dial's
                // centre, so the lobes face inwards and the point lies at 0.86 + 0.20 = 1.06, the
                // same way round as on the hand. The strip ends at 0.80, beyond the notch at 0.66,
                // so the two join.
                var isHeart = round * round * round < tip.X * tip.X * tip.Y * tip.Y * tip.Y;
                return isHeart || along is > 0 and < 0.80f && MathF.Abs(across) < 0.16f - 0.12f * along ? shadow.At(uv) : stone.At(uv);
            },
        };
    }

    /// <summary>Adds the minute hand: a flat plate with a ridge along its middle and a heart at its tip.</summary>
    private static void Needle(Mesh mesh, Vector3 foot, Vector3 along)
    {
        var side = Vector3.Normalize(Vector3.Cross(along, Iso.ToCamera));   // turns its front towards the camera
        // Needs no Normalize, as side and along are perpendicular unit vectors. That requires a
        // unit along which is not parallel to Iso.ToCamera.
        var front = Vector3.Cross(side, along);
        var gold = Paint.Metal(0xFFCC34);
        (float Way, float Half)[] blade = [(0, 0.10f), (0.12f, 0.135f), (0.52f, 0.105f), (0.80f, 0.040f), (0.90f, 0.040f)];
        for (var i = 0; i + 1 < blade.Length; i++)
        {
            var (from, to) = (blade[i], blade[i + 1]);
            // Way is a fraction of Length and Half a half width. Depth is scaled by Half too, so
            // the ridge sinks as the blade narrows: 0.7 * 0.135 is about 0.095 at the widest
            // place, 0.028 at the neck.
            Vector3 At((float Way, float Half) place, float x, float depth) =>
                foot + along * (place.Way * Length) + side * (x * place.Half) + front * (depth * place.Half);
            foreach (var edge in new[] { -1, 1 })
                foreach (var ridge in new[] { 0.7f, -0.7f })
                {
                    mesh.Flat(At(from, edge, 0), At(from, 0, ridge), At(to, edge, 0), gold);
                    mesh.Flat(At(to, edge, 0), At(from, 0, ridge), At(to, 0, ridge), gold);
                }
        }
        const int points = 48;
        var heart = foot + along * (Length * 0.90f);
        Vector3 Edge(int i, float reach, float depth)
        {
            var t = i * MathF.Tau / points;
            var wide = MathF.Pow(MathF.Sin(t), 3) * 16 / 17;
            // Divided by 17 so that the heart's point, at t = π, comes to -1. Since along is
            // subtracted below, that point leads, 0.9 * 0.36 = 0.324 beyond the centre. The notch
            // lies about 0.14 behind the centre, so the blade's end is buried in the heart.
            var high = (13 * MathF.Cos(t) - 5 * MathF.Cos(2 * t) - 2 * MathF.Cos(3 * t) - MathF.Cos(4 * t)) / 17;
            return heart + (side * wide * 0.32f - along * (high + 0.1f) * 0.36f) * reach + front * depth;
        }
        for (var i = 0; i < points; i++)
            foreach (var face in new[] { 1, -1 })
            {
                Vector3 a = Edge(i, 1, 0.02f * face), b = Edge(i + 1, 1, 0.02f * face), c = Edge(i + 1, 0.70f, 0.075f * face),
                    d = Edge(i, 0.70f, 0.075f * face);
                mesh.Flat(a, b, c, gold);
                mesh.Flat(a, c, d, gold);
                mesh.Flat(d, c, heart + front * 0.085f * face, gold);
                // The rim spans both faces, from depth 0.02 to -0.02, so only one pass adds it;
                // otherwise it would be there twice.
                if (face > 0) mesh.Quad(a, b - a, front * -0.04f, gold);
            }
    }

    /// <summary>Adds the label on a string.</summary>
    private static void Loan(Mesh mesh, Vector3 place)
    {
        Vector3 right = Iso.ScreenRight, front = Vector3.Normalize(new(1, 1, 0)), knot = place + front * 0.12f;
        // The string has to clear the blade. At 1.26 of 2.95, about 0.43 of the length, the
        // blade's half width is about 0.11 and its ridge 0.08, against radii of 0.135 and 0.10
        // here.
        mesh.Ring(place, right * 0.135f, front * 0.10f, 0.014f, Paint.Lacquer(0xE8503C), 24, 6);
        var hole = knot + right * 0.42f - Up * 0.16f + front * 0.06f;
        mesh.Rope(knot + right * 0.05f, hole, 0.04f, 0.013f, Paint.Lacquer(0xE8503C));
        var (x, y) = (Vector3.Normalize(right + Up * 0.16f), Vector3.Normalize(Up - right * 0.16f));
        var middle = hole - y * 0.25f;
        Vector2[] paper = [new(-1, -1), new(1, -1), new(1, 0.62f), new(0.5f, 1), new(-0.5f, 1), new(-1, 0.62f)];
        mesh.Plate(middle, x * 0.21f, y * 0.31f, front * 0.024f, paper, Paint.Plaster(0xFFF0CC), Paint.Plaster(0xD8A868));
        // Lies 0.002 in front of the paper's surface. It covers -0.26 to 0.08 along y, which
        // leaves the hole at 0.25 free.
        mesh.Quad(middle + front * 0.026f - x * 0.17f - y * 0.26f, x * 0.34f, y * 0.34f, Paint.Picture(GiveBack()), Vector2.One);
        mesh.Turn(hole, front, [new(0.045f, 0.02f), new(0.045f, 0.032f), new(0.018f, 0.032f)], Paint.Lacquer(0xE8503C), 16);
    }

    private static SKBitmap GiveBack() => Signs.Draw(1, 0xFFF0CC, (canvas, width, height) =>
    {
        using var pen = new SKPaint { Color = Tint.Of(0xE8503C), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 14 };
        using var ink = new SKPaint { Color = Tint.Of(0xE8503C), IsAntialias = true };
        // Angles run clockwise from the right, so the arc starts at the upper left and ends at
        // 135°, the lower left. It scales with the canvas, whereas the arrow head at its start has
        // fixed pixel positions; check both if the canvas size changes.
        canvas.DrawArc(new(16, 18, width - 16, height - 14), -150, 285, false, pen);
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(2, 40), new(44, 44), new(18, 6)]);
        using var head = builder.Detach();
        canvas.DrawPath(head, ink);
    });
}
