using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A layout for views that are designed for 1920 × 1080. In smaller windows everything is scaled down.</summary>
/// <param name="isCentred">
/// Whether the views are centred vertically in a higher window. Otherwise they are aligned to the bottom, where characters stand.
/// </param>
public sealed class EventScene(bool isCentred) : LayoutGroup
{
    protected override LayoutSize Measure(Axis axis) => default;

    protected override void Place(Axis axis)
    {
        var (size, room) = (new Vector2(1920, 1080), Object.Rect.Size);
        var scale = MathF.Min(1, MathF.Min(room.X / size.X, room.Y / size.Y));
        foreach (var view in LaidOut)
        {
            if (axis == Axis.Horizontal)
            {
                PlaceChild(view, axis, (room.X - size.X) / 2, size.X);
                continue;
            }
            var above = room.Y - (size.Y * scale);
            PlaceChild(view, axis, room.Y - (size.Y * (1 + scale) / 2) - (isCentred ? above / 2 : 0), size.Y);
            view.Rect.Scale = new Vector2(scale);
        }
    }
}
