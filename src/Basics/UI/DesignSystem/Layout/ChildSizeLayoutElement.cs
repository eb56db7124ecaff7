namespace Harborside.Game.UI;

/// <summary>Makes a view as large as its largest child, so that long amounts of neighbouring rewards don't overlap.</summary>
public sealed class ChildSizeLayoutElement : CalculatedLayoutElement
{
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
