using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Opens the shop.</summary>
/// <param name="tab">Nothing for the tab that the player saw last.</param>
public sealed class ShopPopupRequest(ShopMenuTabs? tab = null) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public ShopMenuTabs? Tab => tab;
}
