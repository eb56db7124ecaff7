using System.Numerics;

namespace Harborside.Engine;

/// <summary>Cuts off what stands below it and outside its rectangle.</summary>
public sealed class Mask : Component
{
    private ClipArea? _clip;

    /// <summary>How far the corners are rounded off.</summary>
    public float Radius { get; init; }

    /// <summary>How far beyond the rectangle things may still be seen: shadows, signs that hang on an edge.</summary>
    public Insets Margin { get; init; }

    /// <summary>Over what width everything fades out at the left (X) and at the right edge (Y).</summary>
    public Vector2 Fade
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Application.Current.Canvases.ChangeOrder();
        }
    }

    protected internal override void OnEnabled() => Application.Current.Canvases.ChangeOrder();

    protected internal override void OnDisabled() => Application.Current.Canvases.ChangeOrder();

    /// <summary>The mask as it stands now: the same instance as long as nothing moved.</summary>
    internal ClipArea GetClip(ClipArea? outer)
    {
        var scale = Transform.WorldPlace.Scale.X;
        var (rect, radius, fade) = (Object.Rect.GetWorldRect(), Radius * scale, Fade * scale);
        var area = Rect.Between(
            rect.Min - (new Vector2(Margin.Left, Margin.Bottom) * scale), rect.Max + (new Vector2(Margin.Right, Margin.Top) * scale));
        if (outer != null)
        {
            var common = area.Intersect(outer.Area);
            (area, radius, fade) = common == area ? (area, radius, fade) : (common, 0, Vector2.Zero);
        }
        if (_clip == null || _clip.Area != area || _clip.Radius != radius || _clip.Fade != fade)
            _clip = new ClipArea(area) { Radius = radius, Fade = fade };
        return _clip;
    }
}
