namespace Harborside.Engine;

/// <summary>
/// Updates the layout of everything that has changed, once before each frame is drawn. A layout pass sets all widths of a subtree and then
/// all heights, because the height of a text depends on its width.
/// </summary>
public sealed class LayoutQueue
{
    private readonly List<SceneObject> _changed = [];
    private readonly List<SceneObject> _roots = [];

    /// <summary>Whether a layout pass is running. Changes that it causes itself don't start another one.</summary>
    public bool IsUpdating { get; private set; }

    /// <summary>Adds an object that needs another size or has other children.</summary>
    public void Change(SceneObject node)
    {
        if (!IsUpdating && !_changed.Contains(node))
            _changed.Add(node);
    }

    public void Update()
    {
        if (IsUpdating || _changed.Count == 0)
            return;
        FindRoots();
        foreach (var root in _roots)
            Rebuild(root);
    }

    /// <summary>Updates the layout of one subtree at once.</summary>
    public void Rebuild(SceneObject root)
    {
        if (root.IsDestroyed)
            return;
        var wasUpdating = IsUpdating;
        IsUpdating = true;
        foreach (var axis in (ReadOnlySpan<Axis>)[Axis.Horizontal, Axis.Vertical])
        {
            Measure(root, axis);
            Place(root, axis);
        }
        IsUpdating = wasUpdating;
    }

    // The size that an object needs affects the groups above it, so a pass begins at the highest one.
    private void FindRoots()
    {
        _roots.Clear();
        foreach (var node in _changed)
        {
            if (node.IsDestroyed)
                continue;
            var root = node;
            while (root.Parent is { } parent && parent.Get<ILayoutController>() != null)
                root = parent;
            if (!_roots.Contains(root))
                _roots.Add(root);
        }
        _changed.Clear();
    }

    private static void Measure(SceneObject node, Axis axis)
    {
        if (!node.IsActive)
            return;
        for (var index = 0; index < node.Children.Count; index++)
            Measure(node.Children[index], axis);
        for (var index = 0; index < node.Components.Count; index++)
        {
            if (node.Components[index] is ILayoutController controller && node.Components[index].IsEnabled)
                controller.Measure(axis);
        }
    }

    private static void Place(SceneObject node, Axis axis)
    {
        if (!node.IsActive)
            return;
        Place(node, axis, itself: true);
        Place(node, axis, itself: false);
        for (var index = 0; index < node.Children.Count; index++)
            Place(node.Children[index], axis);
    }

    private static void Place(SceneObject node, Axis axis, bool itself)
    {
        for (var index = 0; index < node.Components.Count; index++)
        {
            if (node.Components[index] is ILayoutController controller && controller.PlacesItself == itself && node.Components[index].IsEnabled)
                controller.Place(axis);
        }
    }
}
