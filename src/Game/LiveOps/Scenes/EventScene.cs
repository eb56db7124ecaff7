using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// A scene for a screen of 1920 × 1080. It stands on the lower edge, and all of it gets smaller where the window is narrow.
/// </summary>
public sealed class EventScene : LayoutGroup
{
    protected override LayoutSize Measure(Axis axis) => default;

    protected override void Place(Axis axis)
    {
        var (size, room) = (new Vector2(1920, 1080), Object.Rect.Size);
        var scale = MathF.Min(1, room.X / size.X);
        foreach (var view in LaidOut)
        {
            if (axis == Axis.Horizontal)
            {
                PlaceChild(view, axis, (room.X - size.X) / 2, size.X);
                continue;
            }
            PlaceChild(view, axis, GetRoom(axis) - (size.Y * (1 + scale) / 2), size.Y);
            view.Rect.Scale = new Vector2(scale);
        }
    }
}
