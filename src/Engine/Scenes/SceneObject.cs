using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// A node of a scene: a name, a transform, children and components. A tree is inactive until it is put into a scene, or below an active
/// parent.
/// </summary>
public sealed class SceneObject
{
    // Lists that are used again, because the rows of scrolling lists are often activated and deactivated, which must not create garbage.
    [ThreadStatic]
    private static Stack<List<Component>>? _spareLists;

    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _isActive = true;

    public SceneObject(string name, SceneObject? parent = null)
        : this(name, new Transform(), parent)
    {
    }

    public SceneObject(string name, Transform transform, SceneObject? parent = null)
    {
        Name = name;
        Transform = transform;
        transform.Object = this;
        if (parent != null)
            SetParent(parent);
    }

    public string Name { get; set; }

    /// <summary>The kind of this object for hit tests. By default, that of its parent.</summary>
    public string Layer { get => field ?? Parent?.Layer ?? ""; set; }

    /// <summary>Whether this tree is a separate world: the cameras in it see nothing else, and no other camera sees it.</summary>
    public bool IsRenderRoot { get; init; }

    public Transform Transform { get; }

    /// <summary>The rectangle of a UI object.</summary>
    public UIRect Rect => (UIRect)Transform;

    public SceneObject? Parent
    {
        get;
        private set
        {
            field = value;
            Transform.Parent = value?.Transform;
            if (value != null)
                value.Transform.HasChildren = true;
        }
    }

    /// <summary>The scene that contains the object's tree, or null for a tree that is still being built.</summary>
    public Scene? Scene => Parent == null ? RootScene : Parent.Scene;

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the object itself is active. It also needs active parents, see <see cref="IsActiveInScene"/>.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value)
                return;
            _isActive = value;
            Refresh();
            Parent?.TellChildrenChanged();
        }
    }

    /// <summary>Whether the object and all its parents are active in a scene.</summary>
    public bool IsActiveInScene { get; private set; }

    /// <summary>The names from the root to this object, for messages.</summary>
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings)
                return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.TellChildrenChanged();
        }
    }

    internal Scene? RootScene { get; private set; }

    /// <summary>The children as a span, for code that runs in every frame.</summary>
    internal ReadOnlySpan<SceneObject> ChildObjects => CollectionsMarshal.AsSpan(_children);

    private List<SceneObject>? Siblings => Parent?._children ?? RootScene?.Roots;

    public T Add<T>(T component)
        where T : Component
    {
        component.Object = this;
        _components.Add(component);
        if (IsActiveInScene)
        {
            component.Create();
            component.SetLive(component.IsEnabled && IsActiveInScene);
        }
        return component;
    }

    /// <summary>Returns the first component of this type or interface on the object, or null.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    /// <summary>Returns the nearest component of this type or interface, on the object or upwards, or null.</summary>
    public T? GetInParents<T>()
        where T : class
    {
        for (var node = this; node != null; node = node.Parent)
        {
            if (node.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Returns all components of this type or interface on the object and below it, parents first.</summary>
    public IEnumerable<T> GetInChildren<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                yield return found;
        }
        foreach (var child in _children)
        {
            foreach (var found in child.GetInChildren<T>())
                yield return found;
        }
    }

    /// <summary>Whether this is the other object or one of its parents.</summary>
    public bool Contains(SceneObject? other)
    {
        while (other != null && other != this)
            other = other.Parent;
        return other != null;
    }

    /// <summary>Moves the object below another one, as its last child. Null removes it from its scene.</summary>
    public void SetParent(SceneObject? parent)
    {
        LeaveSiblings();
        var former = Parent;
        Parent = parent;
        RootScene = null;
        parent?._children.Add(this);
        Transform.OnParentChanged();
        Refresh();
        former?.TellChildrenChanged();
        parent?.TellChildrenChanged();
    }

    /// <summary>Destroys the object with all its children. Code that still refers to it can check <see cref="IsDestroyed"/>.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        DestroyChildren();
        while (_components.Count > 0)
        {
            var component = _components[^1];
            _components.RemoveAt(_components.Count - 1);
            component.End();
        }
        IsActiveInScene = false;
        LeaveSiblings();
        var former = Parent;
        Parent = null;
        RootScene = null;
        former?.TellChildrenChanged();
    }

    public void DestroyChildren()
    {
        while (_children.Count > 0)
            _children[^1].Destroy();
    }

    internal void TellSizeChanged()
    {
        for (var index = 0; index < _components.Count; index++)
        {
            if (_components[index].WasCreated)
                _components[index].OnSizeChanged();
        }
    }

    internal void SetScene(Scene scene)
    {
        SetParent(null);
        RootScene = scene;
        scene.Roots.Add(this);
        Refresh();
    }

    internal static void Refresh(ReadOnlySpan<SceneObject> roots)
    {
        List<Component>? changed = null;
        foreach (var root in roots)
        {
            var isActive = root._isActive && !root.IsDestroyed && (root.Parent?.IsActiveInScene ?? root.RootScene is { IsActivated: true });
            if (isActive != root.IsActiveInScene)
                root.SetActiveInScene(isActive, changed ??= (_spareLists ??= []).TryPop(out var spare) ? spare : []);
        }
        if (changed == null)
            return;

        // A hook may activate or deactivate objects itself, so the state is read again before each step.
        foreach (var component in changed)
        {
            if (component.Object.IsActiveInScene)
                component.Create();
        }
        foreach (var component in changed)
        {
            if (!component.Object.IsActiveInScene)
                component.StopRoutines();
            component.SetLive(component.IsEnabled && component.Object.IsActiveInScene);
        }
        changed.Clear();
        _spareLists?.Push(changed);
    }

    private void Refresh() => Refresh([this]);

    // Searches from the end, because trees are destroyed beginning with their last child.
    private void LeaveSiblings()
    {
        if (Siblings is { } siblings && siblings.LastIndexOf(this) is >= 0 and var index)
            siblings.RemoveAt(index);
    }

    private void TellChildrenChanged()
    {
        if (IsActiveInScene && Transform is UIRect)
            Application.Current.Canvases.MarkChanged();
        for (var index = 0; index < _components.Count; index++)
        {
            if (_components[index].WasCreated)
                _components[index].OnChildrenChanged();
        }
    }

    private void SetActiveInScene(bool isActive, List<Component> changed)
    {
        IsActiveInScene = isActive;
        changed.AddRange(_components);
        foreach (var child in _children)
        {
            if (child._isActive && child.IsActiveInScene != isActive)
                child.SetActiveInScene(isActive, changed);
        }
    }
}
