namespace Harborside.Game.UI;

/// <summary>Makes a view at least as wide as its widest child, so that long amounts of neighbouring rewards don't overlap.</summary>
public sealed class ChildSizeLayoutElement : Component, ILayoutElement
{
    int ILayoutElement.LayoutPriority => 1;

    LayoutSize ILayoutElement.Width
    {
        get
        {
            var width = 0f;
            for (var index = 0; index < Object.Children.Count; index++)
            {
                if (Object.Children[index].IsActive)
                    width = Math.Max(width, Object.Children[index].GetLayoutSize(Axis.Horizontal).Preferred);
            }
            return new LayoutSize(width, width);
        }
    }

    LayoutSize ILayoutElement.Height => LayoutSize.None;
}
