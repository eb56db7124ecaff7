using System.Numerics;

namespace Harborside.Engine;

/// <summary>Gives its object the size that the object's contents need.</summary>
public sealed class SizeFitter : Component, ILayoutController
{
    public bool FitsWidth { get; init; }

    public bool FitsHeight { get; init; }

    bool ILayoutController.PlacesItself => true;

    void ILayoutController.Measure(Axis axis)
    {
    }

    void ILayoutController.Place(Axis axis)
    {
        var size = Object.Rect.Size;
        if (axis == Axis.Horizontal && FitsWidth)
            Object.Rect.Size = new Vector2(Object.GetLayoutSize(axis).Preferred, size.Y);
        else if (axis == Axis.Vertical && FitsHeight)
            Object.Rect.Size = new Vector2(size.X, Object.GetLayoutSize(axis).Preferred);
    }

    protected internal override void OnEnabled() => Application.Current.Canvases.Layout.Change(Object);
}
