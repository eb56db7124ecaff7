using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Clears the view for a photo.</summary>
public sealed class PhotoModePopupRequest(PhotoModeView photoMode)
    : PopupRequest(showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public PhotoModeView PhotoMode => photoMode;
}
