namespace Harborside.Game.UI;

/// <summary>Paints the background of a view.</summary>
public delegate void SurfaceStyle(in ShapeBrush brush, Rect area);

/// <summary>A background for other views, painted by a <see cref="SurfaceStyle"/>.</summary>
public sealed class Surface(SurfaceStyle style) : ShapeGraphic
{
    public SurfaceStyle Style
    {
        get;
        set => Set(ref field, value);
    } = style;

    protected override void Paint(in ShapeBrush brush, Rect area) => Style(brush, area);
}
