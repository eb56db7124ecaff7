using System.Numerics;

namespace Harborside.Engine;

/// <summary>Something that a canvas shows. Its mesh is built again only when it says that it changed.</summary>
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

    /// <summary>Whether pointers can hit it; what is only there to be seen lets them through.</summary>
    public bool CatchesPointer { get; set; }

    /// <summary>Whether it fills its canvas, and nothing can be seen through it. What lies behind isn't drawn then.</summary>
    public bool CoversCanvas { get; init; }

    /// <summary>Whether its pictures show nothing fine, as clouds and shadows do. With half as many pixels in length they look the same.</summary>
    public bool IsSoft { get; init; }

    /// <summary>Whether the mesh stands on whole pixels, as letters want to.</summary>
    internal virtual bool IsOnPixels => false;

    internal UIMesh Mesh { get; } = new();

    /// <summary>How sharp its pictures must be, as a share of what can be seen.</summary>
    internal float Sharpness => IsSoft ? 0.5f : 1;

    internal bool HasChanged { get; private set; } = true;

    /// <summary>Says that the mesh must be built again before the next drawing.</summary>
    public void Change() => HasChanged = true;

    /// <summary>Whether a point in the coordinates of the rectangle hits the graphic.</summary>
    public virtual bool IsHit(Vector2 point) => Object.Rect.Rect.Contains(point);

    /// <param name="mesh">Empty, to be filled.</param>
    /// <param name="pixelsPerUnit">How many pixels of the screen a unit of the rectangle takes.</param>
    protected abstract void BuildMesh(UIMesh mesh, float pixelsPerUnit);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        HasChanged = true;
    }

    protected internal override void OnEnabled() => Application.Current.Canvases.ChangeOrder();

    protected internal override void OnDisabled() => Application.Current.Canvases.ChangeOrder();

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
