namespace Harborside.Game.UI;

/// <summary>Centres a popup on the screen. It is as high as its content requires, but never larger than the screen.</summary>
public sealed class PopupPlacement : LayoutGroup
{
    private const float AroundWidth = 48, AroundHeight = 110, Below = 35;

    // The ribbon is above the popup's rectangle, so the popup is placed a little lower to look centred.
    private const float DownOffset = 20;

    // The available height and the upper edge of the popup in the last layout pass.
    private (float Room, float Top) _last;

    /// <summary>The width of the tabs, which are outside the popup's rectangle.</summary>
    public float Beside { get; init; }

    /// <summary>The minimum distance from the top of the screen to the popup's rectangle, for popups with something above them.</summary>
    public float Above { get; set; }

    protected override void OnDisabled() => _last = default;

    protected override LayoutSize Measure(Axis axis) => new(0, 0);

    protected override void Place(Axis axis)
    {
        var room = GetRoom(axis);
        foreach (var window in LaidOut)
        {
            var wanted = window.GetLayoutSize(axis).Preferred;
            if (axis == Axis.Horizontal)
            {
                var width = Math.Min(wanted, room - AroundWidth - Beside);
                var left = (room - width - Beside) / 2;
                PlaceChild(window, axis, TextDirection.IsRightToLeft ? left : left + Beside, width);
            }
            else
            {
                var height = Math.Min(wanted, room - Math.Max(AroundHeight, Above + Below));
                PlaceChild(window, axis, FindTop(room, height), height);
            }
        }
    }

    // The tabs of a popup differ in height. When the player selects a lower one, the upper edge doesn't move, so that the tabs stay under
    // the pointer.
    private float FindTop(float room, float height)
    {
        var top = Math.Max(Above, ((room - height) / 2) + DownOffset);
        if (Beside > 0 && room == _last.Room)
            top = Math.Min(top, _last.Top);
        _last = (room, top);
        return top;
    }
}
