namespace Harborside.Game.Popups;

/// <summary>Shows and hides the regions of the HUD, depending on all requests that are active at the moment.</summary>
public sealed class HUDRegionUpdater : Component
{
    private readonly HashSet<HUDRegionHideRequest> _requests = [];

    public List<HUDRegion> HudRegions { get; } = [];

    /// <summary>Adds regions. They are hidden at once if an active request demands it.</summary>
    public void Add(IEnumerable<HUDRegion> regions)
    {
        HudRegions.AddRange(regions);
        Toggle(isShowing: false, instant: true);
    }

    /// <param name="area">In pixels of the screen.</param>
    public bool Covers(Rect area)
    {
        foreach (var region in HudRegions)
        {
            if (region.Covers(area))
                return true;
        }
        return false;
    }

    /// <summary>The regions that all active requests hide together.</summary>
    public HUDRegionFlags DetermineCurrentFlags() =>
        _requests.Aggregate(HUDRegionFlags.None, (flags, request) => flags | request.HUDRegionFlags);

    public void RequestHide(HUDRegionHideRequest request, bool hideInstant)
    {
        _requests.Add(request);
        Toggle(isShowing: false, hideInstant);
    }

    public void RequestShow(HUDRegionHideRequest request, bool showInstant)
    {
        _requests.Remove(request);
        Toggle(isShowing: true, showInstant);
    }

    /// <summary>Applies the active requests to all regions again, for example after the HUD was inactive.</summary>
    public void RequestRefresh(bool instant)
    {
        Toggle(isShowing: false, instant);
        Toggle(isShowing: true, instant);
    }

    // Only notifies the regions that should have this visibility.
    private void Toggle(bool isShowing, bool instant)
    {
        var hidden = DetermineCurrentFlags();
        foreach (var region in HudRegions)
        {
            if (hidden.Contains(region.HudRegionType) != isShowing)
                region.ToggleRegion(isShowing, instant);
        }
    }
}
