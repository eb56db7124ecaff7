namespace Harborside.Game.UI;

/// <summary>Puts a window into the middle of the screen. It is as high as what it shows, and never larger than the screen.</summary>
public sealed class PopupPlacement : LayoutGroup
{
    private const float AroundWidth = 48, AroundHeight = 110, Below = 35;

    // The ribbon counts too, so the middle of the window lies a little lower.
    private const float Lower = 20;

    // The room, and where the window began in it.
    private (float Room, float Top) _last;

    /// <summary>What stands out at the side of the window: its tabs.</summary>
    public float Beside { get; init; }

    /// <summary>What stays free above the window in any case, its ribbon included, for what is shown there.</summary>
    public float Above { get; set; }

    protected override void OnDisabled() => _last = default;

    protected override LayoutSize Measure(Axis axis) => new(0, 0, -1);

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

    // The pages of a window with tabs differ in height. When the player opens a lower one, the upper edge stays where it is, and with it the
    // tabs under the pointer.
    private float FindTop(float room, float height)
    {
        var top = Math.Max(Above, ((room - height) / 2) + Lower);
        if (Beside > 0 && room == _last.Room)
            top = Math.Min(top, _last.Top);
        _last = (room, top);
        return top;
    }
}
