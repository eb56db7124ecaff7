namespace Harborside.Engine;

/// <summary>Sizes that are set by hand. They have priority over those that the object's contents need.</summary>
public class LayoutElement : Component, ILayoutElement
{
    public float MinWidth
    {
        get;
        set => Set(ref field, value);
    } = -1;

    public float MinHeight
    {
        get;
        set => Set(ref field, value);
    } = -1;

    public float PreferredWidth
    {
        get;
        set => Set(ref field, value);
    } = -1;

    public float PreferredHeight
    {
        get;
        set => Set(ref field, value);
    } = -1;

    public bool IgnoresLayout
    {
        get;
        set => Set(ref field, value);
    }

    int ILayoutElement.LayoutPriority => 1;

    LayoutSize ILayoutElement.Width => new(MinWidth, PreferredWidth);

    LayoutSize ILayoutElement.Height => new(MinHeight, PreferredHeight);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsLive)
            Application.Current.Canvases.Layout.Change(Object);
    }
}
