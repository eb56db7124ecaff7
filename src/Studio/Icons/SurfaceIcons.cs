/*
 * Draws round pieces of land: each public method first calls Land for the coloured disc and then
 * puts its own feature on top. Land has to come first, because it would cover anything drawn
 * before it.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The types of land on which people build: a round piece of ground with something that is typical of it.</summary>
public static partial class Icons
{
    public static void Grass(SKCanvas c)
    {
        Land(c, 0x7CC23A);
        foreach (var (x, lean, height) in new[] { (34f, -14f, 34f), (50f, 4f, 48f), (64f, 16f, 32f) })
        {
            // This is the left edge, from the base up to the tip; the next line adds the right
            // edge and closes the blade. For the middle blade the base runs from x 42 to 58 and
            // the tip is at (54, 30).
            var left = $"M{x - 8} 78 Q{x} {78 - (height * 0.6f)} {x + lean} {78 - height}";
            c.DrawRelief(Path($"{left} Q{x + (lean * 0.5f) + 8} {78 - (height * 0.4f)} {x + 8} 78 Z"), Tint.Of(0x3F8F22), 4, 0.4f);
        }
    }

    public static void Beach(SKCanvas c)
    {
        Land(c, 0xF6DDA4);
        c.DrawRelief(StarPath(50, 52, 33, 0.46f), Tint.Of(0xF2783C), 8, 0.5f);
    }

    public static void Water(SKCanvas c)
    {
        Land(c, 0x27A8E6);
        foreach (var y in new[] { 34f, 54f, 74f })
        {
            // The upper edge runs left to right and the lower one returns 9 units beneath it,
            // which closes a wavy band. T mirrors the previous control point, so crests and
            // troughs alternate without being spelled out.
            var (above, below) = ($"M18 {y} Q28 {y - 14} 39 {y} T60 {y} T82 {y}", $"V{y + 9} Q71 {y - 5} 60 {y + 9} T39 {y + 9} T18 {y + 9}");
            c.DrawRelief(Path($"{above} {below} Z"), Paper, 3, 0.2f);
        }
    }

    public static void Sand(SKCanvas c)
    {
        Land(c, 0xFFD668);
        c.DrawRelief(Path("M9 62 Q30 34 52 50 Q70 62 91 46 Q88 74 66 86 Q40 96 20 78 Q10 70 9 62 Z"), Tint.Of(0xE8A838), 6, 0.3f);
    }

    public static void Rock(SKCanvas c)
    {
        Land(c, 0xB4C2D0);
        c.DrawRelief(Path("M20 74 L28 46 L46 28 L66 36 L80 58 L78 74 Z"), Tint.Of(0x6E7F92), 9, 0.5f);
    }

    public static void Mud(SKCanvas c)
    {
        Land(c, 0x9A6236);
        c.DrawRelief(Path("M18 60 Q20 46 40 48 Q58 36 72 48 Q88 54 80 68 Q64 82 44 76 Q20 78 18 60 Z"), Tint.Of(0x5E3618), 6, 0.8f);
        c.DrawRelief(Circle(36, 30, 7), Tint.Of(0x5E3618), 4, 0.8f);
    }

    public static void Snow(SKCanvas c)
    {
        Land(c, 0x8CC8F2);
        // Each bar passes through the centre, so three bars 60 degrees apart make six arms.
        for (var arm = 0; arm < 3; arm++)
        {
            c.Save();
            c.RotateDegrees(60 * arm, 50, 50);
            c.DrawRelief(Box(45, 16, 10, 68, 5), Paper, 3, 0.2f);
            c.Restore();
        }
    }

    private static void Land(SKCanvas c, uint colour) => c.DrawRelief(Circle(50, 50, 46), Tint.Of(colour), 9, 0.5f);
}
