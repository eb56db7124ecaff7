/*
 * Offers a bronze whale's tail on 2×2 tiles, in a basin with two rings of stone waves and a sign.
 * Tail lays the basin and then bends one sheet into the tail: Skin gives the position of each
 * point and Bronze its colour. Waves and Sign add to the same mesh, and Nose draws the sign's
 * picture. Middle and Front fix the centre and the viewing direction for all of them.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class WhaleTail : ICatalogue
{
    private static readonly Vector3 Middle = new(0.94f, 0.94f, 0), Front = Vector3.Normalize(new(1, 1, 0));

    public IEnumerable<IStudioWork> Works => GridObject.Building("whaleTail", 2, Tail);

    /// <summary>A bronze tail of a whale on 2×2 tiles, with a sign that tells where to look for its nose.</summary>
    private static Mesh Tail()
    {
        var mesh = new Mesh();
        mesh.Lathe(Middle, [new(0.92f, 0), new(0.92f, 0.045f), new(0.86f, 0.045f)], Paint.Stone(0xD4D8E0), 64, sharp: true);
        // The disc's radius of 0.87 passes the rim's inner edge at 0.86 and lies 0.005 lower, so
        // no gap opens between them.
        mesh.Disc(Middle + new Vector3(0, 0, 0.04f), new(0.87f, 0, 0), new(0, 0.87f, 0),
            Mosaics.Rings(0.87f, 0.105f, 0xA4AEBE, 0xB4BCCA, 0x9AA4B6), 64);
        mesh.Sheet(Skin, Bronze(), 120, 100);
        Waves(mesh);
        Sign(mesh, new(1.74f, 1.30f, 0.03f));
        return mesh;
    }

    /// <summary>
    /// Returns a position on the tail. Around runs once around it from its right edge, up from the ground to the rear edge of the fluke.
    /// </summary>
    private static Vector3 Skin(float around, float up)
    {
        var (sin, cos) = MathF.SinCos(around * MathF.Tau);
        // Edge holds half the width in X and the height in Y. The tail narrows from 0.44 at the
        // ground to about 0.165 near height 1.02 and widens to 1.05 at the top.
        var edge = Smooth.Through(up, new(0.44f, 0), new(0.34f, 0.34f), new(0.225f, 0.72f), new(0.165f, 1.02f), new(0.27f, 1.24f),
            new(0.60f, 1.39f), new(0.90f, 1.53f), new(1.05f, 1.72f));
        // Half the thickness; only X is used. It begins at 0.44 like the width, so the foot is
        // round, and ends at 0.012, a thin edge. Its eight points pair with those of edge, so
        // change both lists together.
        var thick = Smooth.Through(up, new(0.44f, 0), new(0.37f, 0), new(0.27f, 0), new(0.19f, 0), new(0.125f, 0), new(0.085f, 0),
            new(0.055f, 0), new(0.012f, 0)).X;
        // This weight comes in over the upper half of the sheet, so the notch and the backward
        // bend leave the stem alone.
        var fluke = Noise.Step(0.50f, 1, up);
        var side = MathF.Abs(cos);
        // Side is 0 in the middle and 1 at both tips, which keeps the halves alike. The middle of
        // the rear edge drops by 0.30, from 1.72 to 1.42, and forms the notch.
        var rear = Smooth.Through(side, new(0, -0.30f), new(0, -0.06f), new(0, 0.015f), new(0, -0.02f), new(0, -0.06f), new(0, 0)).Y;
        // At the top the middle bends back by 0.20 and the tips by 0.36.
        var back = fluke * (0.20f + 0.16f * side * side);
        return Middle + Iso.ScreenRight * (edge.X * cos) + Front * (thick * sin - back) + new Vector3(0, 0, edge.Y + fluke * rear);
    }

    /// <summary>Bronze that is green where rain runs down, and brown where it is polished by touch.</summary>
    private static Material Bronze()
    {
        var brown = Colour.Linear(0xB98A4A);
        return new(Colour.Linear(0x4FB594))
        {
            Gloss = 0.6f,
            Pattern = (uv, green) =>
            {
                // The noise is much finer around the tail than up it, so it forms long vertical
                // streaks. The weights 0.6 and 0.4 add up to 1.
                var streaks = Noise.Smooth(new Vector2(uv.X * 42, uv.Y * 5)) * 0.6f + Noise.Smooth(uv * new Vector2(14, 9), 3) * 0.4f;
                // The last few hundredths at the rear edge turn fully brown, while streaks
                // elsewhere reach three quarters at most.
                var polished = MathF.Max(Noise.Step(0.955f, 0.985f, uv.Y), 0.75f * Noise.Step(0.60f, 0.80f, streaks));
                return Vector3.Lerp(green * (0.86f + 0.26f * streaks), brown, polished);
            },
        };
    }

    /// <summary>Adds two rings of waves that roll outwards.</summary>
    private static void Waves(Mesh mesh)
    {
        // Tone does two jobs: it shades the stone and, as a share of a turn, shifts the crests of
        // one ring against the other.
        foreach (var (radius, high, crests, tone) in new[] { (0.36f, 0.42f, 9, 0.95f), (0.50f, 0.27f, 12, 1.04f) })
        {
            Vector3 At(float around, float t)
            {
                // Crest is 1 on a wave's peak and 0 between two peaks. The number of crests must
                // be whole, or the ring would not meet itself where around passes from 1 to 0.
                var crest = 0.5f + 0.5f * MathF.Cos((around * crests + tone) * MathF.Tau);
                var rise = high * (0.42f + 0.58f * crest);
                // The lip is twisted sideways with the square of t, so the foot stays in place.
                // Peaks lean most, by 0.26 radians, and troughs not at all.
                var (sin, cos) = MathF.SinCos(around * MathF.Tau + 0.26f * crest * t * t);
                // The profile runs from the foot at t = 0 to the lip at t = 1. On a peak the lip
                // reaches 0.21 outwards and drops to 0.66 of the rise, so it curls over; in a
                // trough it reaches only 0.08.
                var curl = Shaping.Bow(new(radius, 0, 0), new(radius - 0.03f, 0, rise),
                    new(radius + 0.04f + 0.08f * crest, 0, rise * 1.35f),
                    new(radius + 0.08f + 0.13f * crest, 0, rise * (0.86f - 0.20f * crest)))(t);
                return Middle + new Vector3(cos * curl.X, sin * curl.X, 0.03f + curl.Z);
            }
            // Draws four darker grooves, the first at uv.Y from about 0.12 to 0.17 and the others
            // 1 / 4.2 = 0.24 apart.
            var stone = Paint.Plaster(0xE4EAF2) with
            {
                Pattern = (uv, c) => c * tone * ((uv.Y * 4.2f + 0.5f) % 1 < 0.20f && uv.Y < 0.9f ? 0.80f : 1),
            };
            // Sixteen steps for each crest keep both rings equally smooth. The white tube below
            // uses the same number, so it follows the lip exactly.
            mesh.Sheet(At, stone, crests * 16, 20);
            mesh.Tube(t => At(t, 1), 0.024f, Paint.White, crests * 16, 8);
        }
    }

    private static void Sign(Mesh mesh, Vector3 foot)
    {
        const float wide = 0.34f, high = 0.46f;
        // The wall starts half a width to the left of foot, which centres the sign on its post.
        var wall = new Wall(mesh, foot - Iso.ScreenRight * wide / 2, Iso.ScreenRight, Front, wide, high);
        mesh.Beam(foot - Front * 0.03f, foot - Front * 0.03f + new Vector3(0, 0, 0.26f), 0.05f, Paint.Wood);
        // The picture has the sign's own ratio of width to height, so it isn't stretched. The
        // board starts at 0.18 and the post ends at 0.26, so they overlap.
        wall.Sign(0, 0.18f, wide, high, Signs.Draw(wide / high, 0x2F86C8, Nose));
    }

    /// <summary>
    /// Measures are fractions of the canvas. One paint is recoloured between steps and later shapes
    /// cover earlier ones, so the order matters: skin, nostrils, then the white arrow.
    /// </summary>
    private static void Nose(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { Color = Tint.Of(0xFFC9A0), IsAntialias = true };
        canvas.DrawRoundRect(width * 0.37f, height * 0.05f, width * 0.26f, height * 0.34f, width * 0.12f, width * 0.12f, paint);
        canvas.DrawCircle(width * 0.29f, height * 0.36f, width * 0.15f, paint);
        canvas.DrawCircle(width * 0.71f, height * 0.36f, width * 0.15f, paint);
        canvas.DrawCircle(width * 0.50f, height * 0.35f, width * 0.21f, paint);
        paint.Color = Tint.Of(0x8A4A34);
        canvas.DrawOval(width * 0.32f, height * 0.41f, width * 0.065f, height * 0.028f, paint);
        canvas.DrawOval(width * 0.68f, height * 0.41f, width * 0.065f, height * 0.028f, paint);
        paint.Color = SKColors.White;
        // The arrow's shaft ends at 0.76, below the top of its head at 0.73, so no seam shows
        // between them.
        canvas.DrawRect(width * 0.40f, height * 0.56f, width * 0.20f, height * 0.20f, paint);
        using var head = new SKPathBuilder();
        head.MoveTo(width * 0.16f, height * 0.73f);
        head.LineTo(width * 0.84f, height * 0.73f);
        head.LineTo(width * 0.50f, height * 0.95f);
        head.Close();
        using var path = head.Detach();
        canvas.DrawPath(path, paint);
    }
}
