using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>Draws single doors of the advent calendar, or the presents that replace them.</summary>
public static class CalendarDoor
{
    private static readonly Dictionary<AdventCalendarEvent.PresentColours, string> Doors = new()
    {
        [AdventCalendarEvent.PresentColours.Red] = "ui-door-1",
        [AdventCalendarEvent.PresentColours.Blue] = "ui-door-2",
        [AdventCalendarEvent.PresentColours.Green] = "ui-door-3",
        [AdventCalendarEvent.PresentColours.Yellow] = "ui-door-4",
    };

    // Size of a present in the wall, similar to that of a door.
    private static readonly Vector2 PresentRoom = new(142, 150);

    /// <summary>
    /// Whether the reward behind this door is the main building. That building is the door itself, so an empty door frame is shown.
    /// </summary>
    public static bool IsMainReward(AdventCalendarEvent calendar, int door, Reward opened) =>
        calendar.GetPresentSpriteForItemIndex(door) == null && opened.Buildings.First()?.BuildingProperties == calendar.HelpPopupBuilding;

    /// <summary>Adds a door with its number to the wall. The bottom of the door is at (x, y).</summary>
    /// <param name="opened">The reward behind the door, if the door is open.</param>
    /// <param name="isAjar">Whether the door is slightly open, with light coming out.</param>
    /// <returns>The picture of the door, for clicks. Null for a present that is open, because nothing is shown there.</returns>
    public static Image? PutDoor(
        this Surface wall, AdventCalendarEvent calendar, int door, float x, float y, float scale = 1, Reward? opened = null, bool isAjar = false)
    {
        if (calendar.GetPresentSpriteForItemIndex(door) is { } present)
            return opened == null ? wall.Place(present.Present, PresentRoom * scale, x, y) : null;
        var closed = Doors[calendar.GetColour(door)];
        var name = isAjar ? "ui-door-today-ajar"
            : opened == null ? closed
            : IsMainReward(calendar, door, opened) ? "ui-door-stuck"
            : $"{closed}-open";
        var picture = wall.Put(name, x, y, scale);
        if (isAjar)
            wall.With(EventScreenParts.Halo(210, Colour.Hex(0xFFD25A)), 0, 0, x + (TextDirection.IsRightToLeft ? -74 : 74), y - 130);
        wall.With(Text(UIText.Literal($"{door + 1}"), new TextSize(24 * scale, true)).Ink(Palette.Navy).Middle(), 0, 0, x, y - (157 * scale));
        return picture;
    }

    /// <summary>Adds a large present. If it is open, the lid flies off.</summary>
    public static void PutPresent(this Surface ground, AdventCalendarEventPresentAssets present, float x, float y, float height, bool isOpen)
    {
        var width = height / ((present.Top.Size.Y / present.Top.Size.X) + (present.Bottom.Size.Y / present.Bottom.Size.X));
        var (box, lid) = (GetRoom(present.Bottom), GetRoom(present.Top));
        ground.Place(present.Bottom, box, x, y);
        var top = ground.Place(present.Top, lid, x, y - box.Y);
        if (isOpen)
        {
            top.Object.Add(new Tweener(
                Tween.Shift(Vector2.Zero, new Vector2(-height, height)).Over(0.5f, Ease.Out),
                Tween.Rotation(0, 70).Over(0.5f),
                Tween.Fade(1, 0).After(0.3f).Over(0.2f))
            { PlayOnStart = true });
        }

        Vector2 GetRoom(Sprite picture) => new(width, width * picture.Size.Y / picture.Size.X);
    }

    private static Image Place(this Surface ground, Sprite sprite, Vector2 room, float x, float y)
    {
        var picture = Picture(sprite, room.X, room.Y);
        ground.With(picture, 0, 0, x, y - (room.Y / 2));
        return picture;
    }
}
