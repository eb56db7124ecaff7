namespace Harborside.Game.UI;

/// <summary>Gives a view a size in layouts that is measured at other objects.</summary>
public abstract class CalculatedLayoutElement : Component, ILayoutElement
{
    /// <summary>Whether the height is measured, too, and not only the width.</summary>
    public bool HasHeight { get; init; }

    int ILayoutElement.LayoutPriority => 1;

    LayoutSize ILayoutElement.Width => Calculate(Axis.Horizontal);

    LayoutSize ILayoutElement.Height => HasHeight ? Calculate(Axis.Vertical) : LayoutSize.None;

    protected abstract LayoutSize Calculate(Axis axis);
}
