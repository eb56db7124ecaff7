using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>Draws single doors of the advent calendar.</summary>
public static class CalendarDoor
{
    // In the pictures: the height of the ledge on which the door stands, and the distance from the middle to the hinges.
    private const float Ledge = 20.5f, Hinges = 52;

    /// <summary>Adds a door with its number to the wall. The bottom of the door is at (x, y).</summary>
    /// <returns>The picture of the door, for clicks.</returns>
    public static Image PutDoor(
        this Surface wall, AdventCalendarEvent calendar, int door, float x, float y, float scale = 1, bool isOpen = false)
    {
        var present = calendar.GetPresentSpriteForItemIndex(door);
        var picture = wall.PutPicture(isOpen ? present.Bottom : present.Present, x, y, scale);
        wall.With(Text(UIText.Literal($"{door + 1}"), new TextSize(24 * scale, true)).Ink(Palette.Navy).Middle(), 0, 0, x, y - (157 * scale));
        return picture;
    }

    /// <summary>Hangs a wreath on a closed door, which can be opened today.</summary>
    public static Image PutWreath(this Surface wall, float x, float y, float scale) =>
        wall.Put("ui-door-wreath", x, y, scale);

    /// <summary>Adds a closed door with its wreath in front of an open one. It opens at once.</summary>
    public static void PutOpeningDoor(this Surface wall, AdventCalendarEventPresentAssets present, float x, float y, float scale)
    {
        foreach (var picture in new[] { wall.PutPicture(present.Top, x, y, scale), wall.PutWreath(x, y, scale) })
        {
            picture.Object.Add(new Tweener(
                Tween.Scale(Vector2.One, new Vector2(0, 1)).Over(0.35f, Ease.In),
                Tween.Shift(Vector2.Zero, new Vector2(-Hinges * scale, 0)).Over(0.35f, Ease.In))
            { PlayOnStart = true });
        }
    }

    // Pictures of packs have twice the resolution of the screen.
    private static Image PutPicture(this Surface wall, Sprite picture, float x, float y, float scale) =>
        wall.Put(picture, x, y + ((Ledge - (picture.Size.Y / 4)) * scale), scale / 2);
}
