using System.Numerics;

namespace Harborside.Engine;

/// <summary>Clips everything below its object to the rectangle of the object.</summary>
public sealed class Mask : Component
{
    private ClipArea? _clip;

    /// <summary>The radius of the rounded corners.</summary>
    public float Radius { get; init; }

    /// <summary>How far beyond the rectangle graphics stay visible, such as shadows, or signs at an edge.</summary>
    public Insets Margin { get; init; }

    /// <summary>The widths over which graphics fade out at the left (X) and at the right edge (Y).</summary>
    public Vector2 Fade
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Application.Current.Canvases.MarkChanged();
        }
    }

    protected internal override void OnEnabled() => Application.Current.Canvases.MarkChanged();

    protected internal override void OnDisabled() => Application.Current.Canvases.MarkChanged();

    /// <summary>
    /// Returns the present area of the mask. It stays the same instance as long as nothing moves, because batches compare masks by
    /// reference.
    /// </summary>
    internal ClipArea GetClip(ClipArea? outer)
    {
        var scale = Transform.WorldScale;
        var rect = Object.Rect.GetWorldRect();
        var radius = Radius * scale;
        var fade = Fade * scale;
        var shape = Rect.Between(
            rect.Min - (new Vector2(Margin.Left, Margin.Bottom) * scale), rect.Max + (new Vector2(Margin.Right, Margin.Top) * scale));
        var area = outer == null ? shape : shape.Intersect(outer.Area);
        if (_clip == null || _clip.Area != area || _clip.Shape != shape || _clip.Radius != radius || _clip.Fade != fade)
            _clip = new ClipArea(area) { Shape = shape, Radius = radius, Fade = fade };
        return _clip;
    }
}
