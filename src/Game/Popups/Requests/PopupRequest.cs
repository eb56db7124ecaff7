namespace Harborside.Game.Popups;

/// <summary>
/// What a feature wants to show. The view that shows it is found by the class of the request, so features know nothing of views.
/// </summary>
public abstract class PopupRequest(
    PopupDismissableType dismissable = PopupDismissableType.All,
    bool showModalBackground = true,
    bool fastDisappear = false,
    HUDRegionFlags? hiddenHudRegions = null)
{
    /// <summary>The button bars vanish; level, currencies and population stay.</summary>
    public static HUDRegionFlags DefaultHUDRegionFlags =>
        HUDRegionFlags.Bottom | HUDRegionFlags.TopLeftButtons | HUDRegionFlags.TopRightButtons;

    public PopupDismissableType Dismissable { get; protected set; } = dismissable;

    public bool ShowModalBackground { get; } = showModalBackground;

    /// <summary>Whether the hidden HUD regions vanish without their animation.</summary>
    public bool FastDisappear { get; } = fastDisappear;

    public HUDRegionHideRequest HiddenHudRegion { get; } = new(HUDRegionHideRequestSource.Popup, hiddenHudRegions ?? DefaultHUDRegionFlags);

    /// <summary>
    /// Whether it is still worth showing. Asked when its turn comes, and again when the player comes back to it from a window above, so the answer
    /// must come from the present.
    /// </summary>
    public virtual bool IsValid => true;

    /// <summary>What it is about. One window about it is enough: while there is one, or one waits, no other of its class comes.</summary>
    public virtual object? Subject => null;

    /// <summary>Whether it comes back after a window for which it had to make way: the player has no button that opens it.</summary>
    public virtual bool ComesBack => false;

    /// <summary>
    /// Called once when it is closed, whoever closes it, and when it is dropped before its turn has come. Who still waits for an answer, or
    /// for what it would have paid, gets it here.
    /// </summary>
    public virtual void End()
    {
    }
}
