using Harborside.Game.Buildings;
using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Opens the shop.</summary>
/// <param name="tab">Nothing for the tab that the player saw last.</param>
public sealed class ShopPopupRequest(ShopMenuTabs? tab = null) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All), IChestPopup
{
    /// <summary>Opens it at a building.</summary>
    public ShopPopupRequest(BuildingProperties buildingProperties)
        : this(buildingProperties.BuildingType.ToShopMenuTab()) =>
        BuildingProperties = buildingProperties;

    /// <summary>Opens it where there is more of a currency.</summary>
    public ShopPopupRequest(CurrencyType currency)
        : this(currency.ToShopMenuTab())
    {
    }

    public ShopMenuTabs? Tab => tab;

    public BuildingProperties? BuildingProperties { get; }

    public PopupRequest WayBack => new ShopPopupRequest(ShopMenuTabs.Chests);
}
