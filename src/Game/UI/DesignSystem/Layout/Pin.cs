using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Holds a view on a point of the one that it lies in.</summary>
/// <param name="point">In shares from the upper left.</param>
public sealed class Pin(Vector2 point) : Component, ILayoutController
{
    /// <summary>Which point of the view itself lies there.</summary>
    public Vector2 Hold { get; init; } = new(0.5f);

    /// <summary>How far to the right and below it does.</summary>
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
            rect.AnchorMin = rect.AnchorMax = FromBelow(point);
            rect.Pivot = FromBelow(Hold);
            rect.SizeDelta = rect.SizeDelta with { X = size };
            rect.AnchoredPosition = new Vector2(TextDirection.IsRightToLeft ? -Offset.X : Offset.X, -Offset.Y);
        }
        else
        {
            rect.SizeDelta = rect.SizeDelta with { Y = size };
        }
    }

    private static Vector2 FromBelow(Vector2 point) => new(TextDirection.IsRightToLeft ? 1 - point.X : point.X, 1 - point.Y);

    protected override void OnEnabled() => Application.Current.Canvases.Layout.Change(Object);
}
