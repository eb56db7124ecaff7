namespace Harborside.Game.Popups;

/// <summary>Shows and hides the parts of the HUD by all requests that are held at the moment.</summary>
public sealed class HUDRegionUpdater : Component
{
    private readonly HashSet<HUDRegionHideRequest> _requests = [];

    public List<HUDRegion> HudRegions { get; } = [];

    /// <summary>They hide at once where somebody has asked for it before they came.</summary>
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

    /// <summary>What all requests hide together.</summary>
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

    /// <summary>Sets every region right, such as those of a HUD that slept.</summary>
    public void RequestRefresh(bool instant)
    {
        Toggle(isShowing: false, instant);
        Toggle(isShowing: true, instant);
    }

    // Only those that the call is about are told.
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
