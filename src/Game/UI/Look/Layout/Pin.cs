using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Holds a sign on a point of the view that it hangs on.</summary>
public sealed class Pin : Component, ILayoutController
{
    /// <summary>In shares from the upper left.</summary>
    public required Vector2 Point { get; init; }

    /// <summary>How far the middle of the sign lies to the right and below the point.</summary>
    public Vector2 Offset { get; init; }

    bool ILayoutController.PlacesItself => true;

    void ILayoutController.Measure(Axis axis)
    {
    }

    void ILayoutController.Place(Axis axis)
    {
        var rect = Object.Rect;
        var size = Object.GetLayoutSize(axis).Preferred;
        if (axis == Axis.Horizontal)
        {
            var x = Reading.IsRightToLeft ? 1 - Point.X : Point.X;
            (rect.AnchorMin, rect.AnchorMax) = (new Vector2(x, 1 - Point.Y), new Vector2(x, 1 - Point.Y));
            rect.SizeDelta = rect.SizeDelta with { X = size };
            rect.AnchoredPosition = new Vector2(Reading.IsRightToLeft ? -Offset.X : Offset.X, -Offset.Y);
        }
        else
        {
            rect.SizeDelta = rect.SizeDelta with { Y = size };
        }
    }

    protected override void OnEnabled() => Application.Current.Canvases.Layout.Change(Object);
}
