namespace Harborside.Engine;

/// <summary>What an object wants when all of its components have been heard.</summary>
public static class LayoutSizes
{
    public static LayoutSize GetLayoutSize(this SceneObject node, Axis axis)
    {
        var (min, preferred, flexible) = (new Opinion(), new Opinion(), new Opinion());
        for (var index = 0; index < node.Components.Count; index++)
        {
            if (node.Components[index] is not ILayoutElement element || !node.Components[index].IsEnabled)
                continue;
            var size = axis == Axis.Horizontal ? element.Width : element.Height;
            min.Hear(size.Min, element.LayoutPriority);
            preferred.Hear(size.Preferred, element.LayoutPriority);
            flexible.Hear(size.Flexible, element.LayoutPriority);
        }
        return new LayoutSize(min.Value, Math.Max(min.Value, preferred.Value), flexible.Value);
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

    /// <summary>The largest value among those of the greatest priority.</summary>
    private struct Opinion()
    {
        private int _priority = int.MinValue;

        public float Value { get; private set; }

        public void Hear(float value, int priority)
        {
            if (value < 0 || priority < _priority)
                return;
            Value = priority > _priority ? value : Math.Max(Value, value);
            _priority = priority;
        }
    }
}
