/*
 * Offers two clock pictures through a catalogue: StolenTime pairs each name with the Icons method
 * that draws it. Both methods turn the canvas, and both restore it before they return.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Icons for the Minute Gang, which steals the minute hands of clocks.</summary>
public sealed class StolenTime : ICatalogue
{
    /// <summary>
    /// Each read builds new IconPicture objects, so callers should not rely on getting the same
    /// instances twice.
    /// </summary>
    public IEnumerable<IStudioWork> Works =>
    [
        new IconPicture("minuteHand", Icons.MinuteHand),
        new IconPicture("robbedClock", Icons.RobbedClock),
    ];
}

public static partial class Icons
{
    /// <summary>Draws a minute hand, whose tip is a heart.</summary>
    public static void MinuteHand(SKCanvas c)
    {
        c.Save();
        // The shapes below are written with the heart at the top; 198 degrees is a half turn plus
        // 18, so the heart ends up at the bottom, slightly left.
        c.RotateDegrees(198, 50, 50);
        var gold = Tint.Of(0xFFC21E);
        c.DrawRelief(Path("M42 86 L45 34 H55 L58 86 Z"), gold, 5, 0.9f);
        c.DrawRelief(Without(Circle(50, 90, 14), Circle(50, 90, 5.5f)), gold, 5, 0.9f);
        c.DrawRelief(Path("M50 -8 C58 6 82 16 82 35 C82 54 58 56 50 39 C42 56 18 54 18 35 C18 16 42 6 50 -8 Z"), gold, 12, 0.9f);
        c.Restore();
    }

    /// <summary>Draws a town clock without its minute hand.</summary>
    public static void RobbedClock(SKCanvas c)
    {
        c.DrawRelief(Circle(50, 50, 49), Tint.Of(0xFFC21E), 9, 0.9f);
        c.DrawRelief(Circle(50, 50, 38), Tint.Of(0xFFF6E2), 3, 0.2f);
        var navy = Tint.Of(0x2A3C6E);
        for (var hour = 0; hour < 12; hour++)
        {
            // Saving for each mark keeps the angles from adding up. Hour 4 is drawn at 120 degrees
            // with the small mark, while 0, 3, 6 and 9 get the large one.
            c.Save();
            c.RotateDegrees(hour * 30, 50, 50);
            c.DrawRelief(hour % 3 == 0 ? Box(47, 15, 6, 12, 2) : Box(48.5f, 16, 3, 7, 1), navy, 1, 0.2f);
            c.Restore();
        }
        c.Save();
        // At 30 degrees per hour, 50 degrees before twelve puts the hour hand at about twenty past
        // ten.
        c.RotateDegrees(-50, 50, 50);
        c.DrawRelief(Path("M46 54 L47 26 L50 21 L53 26 L54 54 Z"), navy, 3, 0.5f);
        c.Restore();
        c.DrawRelief(Circle(50, 50, 6), navy, 3, 0.6f);
    }
}
