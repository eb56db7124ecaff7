namespace Harborside.Engine;

/// <summary>
/// A component that draws something. Every camera with the same render root draws it, in the order of layer, order, depth and age. Its mesh
/// is only rebuilt after its object has moved or <see cref="Change"/> was called.
/// </summary>
public abstract class Renderer : Component
{
    private int _transformVersion = -1;
    private bool _hasChanged = true;

    public SortingLayer SortingLayer
    {
        get;
        set => Set(ref field, value);
    } = SortingLayer.GridObjects;

    public int SortingOrder
    {
        get;
        set => Set(ref field, value);
    }

    public Material Material { get; set; } = Material.Plain;

    /// <summary>The part of the world that the object covers.</summary>
    public Rect Bounds
    {
        get
        {
            Refresh();
            return field;
        }
        private set;
    }

    protected internal SortKey Key { get; private set; }

    internal float Depth { get; private set; }

    internal SceneObject? RenderRoot { get; private set; }

    /// <summary>Returns the current sort key, even if the renderer hasn't been drawn in this frame.</summary>
    internal SortKey FindKey()
    {
        Refresh();
        return Key;
    }

    /// <summary>Causes the mesh to be rebuilt before it is drawn next.</summary>
    protected void Change() => _hasChanged = true;

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        _hasChanged = true;
    }

    /// <summary>Builds the mesh at the object's position, and returns the part of the world that it covers.</summary>
    protected abstract Rect Build();

    /// <summary>Adds the mesh to a draw list. Only called if the camera sees the <see cref="Bounds"/>.</summary>
    protected internal abstract void Draw(DrawList list);

    protected internal override void OnCreated() => Application.Current.Drawing.Add(this);

    protected internal override void OnDestroyed() => Application.Current.Drawing.Remove(this);

    private void Refresh()
    {
        var transform = Transform;
        if (!_hasChanged && _transformVersion == transform.Version)
            return;
        _hasChanged = false;
        _transformVersion = transform.Version;
        Depth = transform.WorldDepth;
        RenderRoot = transform.RenderRoot;
        Key = new SortKey(SortingLayer, SortingOrder, Depth);
        Bounds = Build();
    }
}
