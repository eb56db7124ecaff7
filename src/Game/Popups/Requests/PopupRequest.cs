namespace Harborside.Game.Popups;

/// <summary>
/// Asks <see cref="PopupManager"/> to show a popup. The class of the request selects the view, so features don't depend on views.
/// </summary>
public abstract class PopupRequest(
    PopupDismissableType dismissable = PopupDismissableType.All,
    bool showModalBackground = true,
    bool fastDisappear = false,
    HUDRegionFlags? hiddenHudRegions = null)
{
    /// <summary>The HUD regions that popups hide by default: the buttons, but not level, currencies and population.</summary>
    public static HUDRegionFlags DefaultHUDRegionFlags =>
        HUDRegionFlags.Bottom | HUDRegionFlags.TopLeftButtons | HUDRegionFlags.TopRightButtons;

    public PopupDismissableType Dismissable { get; protected set; } = dismissable;

    public bool ShowModalBackground { get; } = showModalBackground;

    /// <summary>Whether the hidden HUD regions vanish without their animation.</summary>
    public bool FastDisappear { get; } = fastDisappear;

    public HUDRegionHideRequest HiddenHudRegion { get; } = new(HUDRegionHideRequestSource.Popup, hiddenHudRegions ?? DefaultHUDRegionFlags);

    /// <summary>
    /// Whether the popup is still worth showing. Asked when it is about to open, and again when the popup above it closes.
    /// </summary>
    public virtual bool IsValid => true;

    /// <summary>
    /// Called once, when the popup is closed or dropped before it has opened, but not when the scene ends. Override it to answer callbacks that still
    /// wait, or to pay rewards that the player hasn't collected.
    /// </summary>
    public virtual void End()
    {
    }
}
