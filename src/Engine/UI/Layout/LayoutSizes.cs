namespace Harborside.Engine;

/// <summary>Combines the sizes that all components of an object need.</summary>
public static class LayoutSizes
{
    public static LayoutSize GetLayoutSize(this SceneObject node, Axis axis)
    {
        var (min, preferred) = (new PriorityMaximum(), new PriorityMaximum());
        for (var index = 0; index < node.Components.Count; index++)
        {
            if (node.Components[index] is not ILayoutElement element || !node.Components[index].IsEnabled)
                continue;
            var size = axis == Axis.Horizontal ? element.Width : element.Height;
            min.Include(size.Min, element.LayoutPriority);
            preferred.Include(size.Preferred, element.LayoutPriority);
        }
        return new LayoutSize(min.Value, Math.Max(min.Value, preferred.Value));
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

    /// <summary>The largest of the values with the highest priority.</summary>
    private struct PriorityMaximum()
    {
        private int _priority = int.MinValue;

        public float Value { get; private set; }

        public void Include(float value, int priority)
        {
            if (value < 0 || priority < _priority)
                return;
            Value = priority > _priority ? value : Math.Max(Value, value);
            _priority = priority;
        }
    }
}
