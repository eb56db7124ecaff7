namespace Harborside.Game.UI;

public delegate void SurfaceStyle(in ShapeBrush brush, Rect area);

/// <summary>A painted ground for other views.</summary>
public sealed class Surface(SurfaceStyle style) : ShapeGraphic
{
    public SurfaceStyle Style
    {
        get;
        set => Set(ref field, value);
    } = style;

    protected override void Paint(in ShapeBrush brush, Rect area) => Style(brush, area);
}
