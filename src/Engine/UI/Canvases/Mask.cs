namespace Harborside.Engine;

/// <summary>Cuts off what stands below it and outside its rectangle.</summary>
public sealed class Mask : Component
{
    private ClipArea? _clip;

    /// <summary>How far the corners are rounded off.</summary>
    public float Radius { get; init; }

    protected internal override void OnEnabled() => Application.Current.Canvases.ChangeOrder();

    protected internal override void OnDisabled() => Application.Current.Canvases.ChangeOrder();

    /// <summary>The mask as it stands now: the same instance as long as nothing moved.</summary>
    internal ClipArea GetClip(ClipArea? outer)
    {
        var area = Object.Rect.GetWorldRect();
        var radius = Radius * Transform.WorldPlace.Scale.X;
        if (outer != null)
        {
            var common = area.Intersect(outer.Area);
            (area, radius) = (common, common == area ? radius : 0);
        }
        if (_clip == null || _clip.Area != area || _clip.Radius != radius)
            _clip = new ClipArea(area) { Radius = radius };
        return _clip;
    }
}
