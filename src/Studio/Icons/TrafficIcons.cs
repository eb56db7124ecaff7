/*
 * Offers a single traffic light picture through a catalogue, which hands the drawing method
 * Icons.TrafficLight to IconPicture.
 */
using SkiaSharp;

namespace Harborside.Studio;

public sealed class TrafficIcons : ICatalogue
{
    public IEnumerable<IStudioWork> Works => [new IconPicture("trafficLight", Icons.TrafficLight)];
}

public static partial class Icons
{
    /// <summary>Draws a traffic light that shows red and green at the same time.</summary>
    public static void TrafficLight(SKCanvas c)
    {
        // One path holds both side flaps, mirrored around x 50. They are drawn before the housing,
        // which covers their inner ends.
        c.DrawRelief(Path("M16 12 L34 20 L34 32 L16 26 Z M84 12 L66 20 L66 32 L84 26 Z"), Tint.Of(0x34466E), 4, 0.5f);
        c.DrawRelief(Path("M16 42 L34 50 L34 62 L16 56 Z M84 42 L66 50 L66 62 L84 56 Z"), Tint.Of(0x34466E), 4, 0.5f);
        c.DrawRelief(Box(27, 1, 46, 98, 15), Tint.Of(0x44567C), 9, 0.6f);
        // The lamps sit 31 units apart, which leaves gaps of 5, and differ only in height and
        // colour.
        c.DrawRelief(Circle(50, 19, 13), Tint.Of(0xFF4A3C), 6, 0.9f);
        c.DrawRelief(Circle(50, 50, 13), Tint.Of(0xFFC62E), 6, 0.9f);
        c.DrawRelief(Circle(50, 81, 13), Tint.Of(0x5CD83C), 6, 0.9f);
    }
}
