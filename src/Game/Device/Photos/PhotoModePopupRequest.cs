using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Opens the photo mode, and hides the HUD.</summary>
public sealed class PhotoModePopupRequest(PhotoModeView photoMode)
    : PopupRequest(showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public PhotoModeView PhotoMode => photoMode;
}
