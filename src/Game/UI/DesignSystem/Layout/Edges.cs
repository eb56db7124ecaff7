namespace Harborside.Game.UI;

/// <summary>Holds a view at fixed distances from the edges of the one that it lies in. Left and right change with the language.</summary>
public sealed class Edges(Insets distances) : Component, ILayoutController
{
    bool ILayoutController.PlacesItself => true;

    void ILayoutController.Measure(Axis axis)
    {
    }

    void ILayoutController.Place(Axis axis)
    {
        if (axis == Axis.Horizontal)
            Object.Rect.Fill(TextDirection.IsRightToLeft ? distances with { Left = distances.Right, Right = distances.Left } : distances);
    }

    protected override void OnEnabled() => Application.Current.Canvases.Layout.Change(Object);
}
