using System.Numerics;

namespace Harborside.Engine;

/// <summary>Something that a canvas draws. Its mesh is only built again after <see cref="Change"/>.</summary>
public abstract class Graphic : Component
{
    public Colour Colour
    {
        get;
        set => Set(ref field, value);
    } = Colour.White;

    public Material Material
    {
        get;
        set => Set(ref field, value);
    } = Material.Plain;

    /// <summary>Whether pointers can hit the graphic. Mere decoration lets them through.</summary>
    public bool CatchesPointer { get; set; }

    /// <summary>Whether the graphic fills its canvas and is opaque. Then nothing behind it is drawn.</summary>
    public bool CoversCanvas { get; init; }

    /// <summary>
    /// Whether the graphic's pictures have no fine details, like clouds and shadows. They look the same at half of the resolution.
    /// </summary>
    public bool HasNoFineDetails { get; init; }

    /// <summary>Whether the mesh is aligned to whole pixels, which keeps letters sharp.</summary>
    internal virtual bool AlignsToPixels => false;

    internal UIMesh Mesh { get; } = new();

    /// <summary>The resolution that the graphic's pictures need, as a fraction of that of the screen.</summary>
    internal float Sharpness => HasNoFineDetails ? 0.5f : 1;

    internal bool HasChanged { get; private set; } = true;

    /// <summary>Causes the mesh to be rebuilt before it is drawn next.</summary>
    public void Change() => HasChanged = true;

    /// <summary>Whether a point in the coordinates of the rectangle hits the graphic.</summary>
    public virtual bool IsHit(Vector2 point) => Object.Rect.Rect.Contains(point);

    /// <param name="mesh">The mesh to fill, which is empty.</param>
    /// <param name="pixelsPerUnit">How many pixels of the screen show one unit of the rectangle, along one side.</param>
    protected abstract void BuildMesh(UIMesh mesh, float pixelsPerUnit);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        HasChanged = true;
    }

    protected internal override void OnEnabled() => Application.Current.Canvases.MarkChanged();

    protected internal override void OnDisabled() => Application.Current.Canvases.MarkChanged();

    protected internal override void OnSizeChanged() => HasChanged = true;

    internal void Refresh(float pixelsPerUnit)
    {
        HasChanged = false;
        Mesh.Clear();
        BuildMesh(Mesh, pixelsPerUnit);
        var components = Object.Components;
        for (var index = 0; index < components.Count; index++)
        {
            if (components[index] is IMeshModifier modifier && components[index].IsEnabled)
                modifier.Modify(Mesh);
        }
    }
}
