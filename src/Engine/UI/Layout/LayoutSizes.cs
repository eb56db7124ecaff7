namespace Harborside.Engine;

/// <summary>What an object wants when all of its components have been heard.</summary>
public static class LayoutSizes
{
    public static LayoutSize GetLayoutSize(this SceneObject node, Axis axis)
    {
        var min = Decide(node, axis, static size => size.Min);
        var preferred = Decide(node, axis, static size => size.Preferred);
        return new LayoutSize(min, Math.Max(min, preferred), Decide(node, axis, static size => size.Flexible));
    }

    public static bool IgnoresLayout(this SceneObject node)
    {
        for (var index = 0; index < node.Components.Count; index++)
        {
            if (node.Components[index] is ILayoutElement { IgnoresLayout: true })
                return true;
        }
        return false;
    }

    private static float Decide(SceneObject node, Axis axis, Func<LayoutSize, float> part)
    {
        var (decided, priority) = (0f, int.MinValue);
        for (var index = 0; index < node.Components.Count; index++)
        {
            if (node.Components[index] is not ILayoutElement element || !node.Components[index].IsEnabled)
                continue;
            var value = part(axis == Axis.Horizontal ? element.Width : element.Height);
            if (value < 0 || element.LayoutPriority < priority)
                continue;
            decided = element.LayoutPriority > priority ? value : Math.Max(decided, value);
            priority = element.LayoutPriority;
        }
        return decided;
    }
}
