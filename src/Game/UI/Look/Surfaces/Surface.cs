namespace Harborside.Game.UI;

public delegate void SurfaceStyle(in ShapeBrush brush, Rect area);

/// <summary>A painted ground for other views.</summary>
public sealed class Surface : ShapeGraphic
{
    public required SurfaceStyle Style
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area) => Style(brush, area);
}
