using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Keeps a view at a point of its parent.</summary>
/// <param name="point">The point, from (0, 0) in the upper left to (1, 1).</param>
public sealed class Pin(Vector2 point) : Component, ILayoutController
{
    public Vector2 Point
    {
        get;
        set
        {
            field = value;
            Application.Current.Canvases.Layout.Change(Object);
        }
    } = point;

    /// <summary>The point of the view that is placed there; by default its centre.</summary>
    public Vector2 Hold { get; init; } = new(0.5f);

    /// <summary>An additional offset to the right and down.</summary>
    public Vector2 Offset { get; set; }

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
            rect.AnchorMin = rect.AnchorMax = ToAnchor(Point);
            rect.Pivot = ToAnchor(Hold);
            rect.SizeDelta = rect.SizeDelta with { X = size };
            rect.AnchoredPosition = new Vector2(TextDirection.IsRightToLeft ? -Offset.X : Offset.X, -Offset.Y);
        }
        else
        {
            rect.SizeDelta = rect.SizeDelta with { Y = size };
        }
    }

    private static Vector2 ToAnchor(Vector2 point) => new(TextDirection.IsRightToLeft ? 1 - point.X : point.X, 1 - point.Y);

    protected override void OnEnabled() => Application.Current.Canvases.Layout.Change(Object);
}
