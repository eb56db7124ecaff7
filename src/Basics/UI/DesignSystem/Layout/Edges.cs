namespace Harborside.Game.UI;

/// <summary>Keeps a view at fixed distances from the edges of its parent. Left and right are swapped in right-to-left languages.</summary>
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
