namespace Harborside.Game.UI;

/// <summary>Makes a view as large as its largest child, so that long amounts of neighbouring rewards don't overlap.</summary>
public sealed class ChildSizeLayoutElement : CalculatedLayoutElement, ILayoutController
{
    // There is nothing to place. But the layout around a view is only updated with its children if the view is a controller.
    void ILayoutController.Measure(Axis axis)
    {
    }

    void ILayoutController.Place(Axis axis)
    {
    }

    protected override LayoutSize Calculate(Axis axis)
    {
        var size = 0f;
        for (var index = 0; index < Object.Children.Count; index++)
        {
            if (Object.Children[index].IsActive)
                size = Math.Max(size, Object.Children[index].GetLayoutSize(axis).Preferred);
        }
        return new LayoutSize(size, size);
    }
}
