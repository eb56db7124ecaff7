namespace Harborside.Engine;

/// <summary>A graphic that consists of boxes and other simple shapes, which are sharp at any size of the window.</summary>
public abstract class ShapeGraphic : Graphic
{
    protected sealed override void BuildMesh(UIMesh mesh, float pixelsPerUnit) =>
        Paint(new ShapeBrush(mesh, Application.Current.Canvases.Shapes, pixelsPerUnit, Colour), Object.Rect.Rect);

    /// <param name="area">The rectangle to fill, in its own coordinates.</param>
    protected abstract void Paint(in ShapeBrush brush, Rect area);
}
