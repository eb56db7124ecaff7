/*
 * Paints a lighthouse between two waves on a rounded tile, as a single picture of 256 by 256.
 * Paint works from back to front: border, sky, rays, far wave, tower, near wave. The clip set at
 * the start lasts to the end, while the tower's own scaling is undone before the near wave is
 * painted.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icon of the program on the desktop: a lighthouse above the sea.</summary>
public sealed class GameIcon : ICatalogue
{
    private const int Size = 256;

    public IEnumerable<IStudioWork> Works => [new FlatPicture(Category.Interface, "ui-gameIcon", Size, Size, Paint)];

    private static void Paint(SKCanvas canvas)
    {
        canvas.Fill(new(2, 2, 254, 254), 60, Tint.Of(0x14306A));
        using var face = new SKRoundRect(new(12, 12, 244, 244), 50);
        // Leaves 10 of the dark tile as a border and cuts off the waves, which run across the full
        // 256.
        canvas.ClipRoundRect(face, antialias: true);
        canvas.Gradient(new(12, 12, 244, 244), 0, Tint.Of(0x3CB4F0), Tint.Of(0xE4F8FF));
        canvas.Rays(128, 92, 300, Tint.Of(0xFFF6C0, 0.42f));

        Part(canvas, "M0 190 Q32 172 64 188 T128 188 T192 188 T256 188 V256 H0 Z", 0x2AA6E2, 8);
        canvas.Save();
        // Read together, the three calls scale the tower around its foot: the point (128, 230)
        // lands on (118, 240).
        canvas.Translate(118, 240);
        canvas.Scale(1.36f, 0.98f);   // wider than in other pictures, so that it is recognisable at small sizes
        canvas.Translate(-128, -230);
        Part(canvas, "M70 222 Q66 196 92 192 Q128 180 166 192 Q192 198 188 222 Z", 0xA9B2C4, 9);
        for (var band = 0; band < 4; band++)
        {
            // Each band's upper edge, high - 2, is the next one's lower edge: 206 to 182, then 182
            // to 158, and so on up to 110. Both bands get the same width there, so the sides run
            // on without steps.
            var (low, high) = (206 - band * 24, 184 - band * 24);
            var (wide, slim) = (Half(low), Half(high - 2));
            Part(canvas, $"M{128 - wide} {low} L{128 - slim} {high - 2} H{128 + slim} L{128 + wide} {low} Z",
                band % 2 == 0 ? 0xF04432u : 0xFFFAF0, 7);
        }
        Part(canvas, "M100 98 H156 V112 H100 Z", 0xFFFAF0, 4);
        Part(canvas, "M110 74 H146 V99 H110 Z", 0xFFD84A, 5);
        Part(canvas, "M98 78 Q102 44 128 40 Q154 44 158 78 Z", 0xF04432, 9);
        Part(canvas, "M125 41 L166 18 L171 26 L131 48 Z M160 10 Q172 4 176 14 Q187 14 184 26 Q180 34 166 32 Z", 0xFFC21E, 3);
        canvas.Restore();

        // The near wave is the far one moved down by 32, and it covers the tower's foot.
        Part(canvas, "M0 222 Q32 204 64 220 T128 220 T192 220 T256 220 V256 H0 Z", 0x1E86D0, 8);
        return;

        // Half the tower's width at height y: 20 at the top, y 110, and 20 + 96 / 6 = 36 at the
        // bottom, y 206. Band edges are 24 apart, so the whole-number division loses nothing.
        static int Half(int y) => 20 + (y - 110) / 6;
    }

    private static void Part(SKCanvas canvas, string outline, uint colour, float bevel)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        canvas.DrawRelief(path, Tint.Of(colour), bevel, 0.5f);
    }
}
