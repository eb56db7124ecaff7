using Harborside.Game.Buildings;
using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Opens the shop.</summary>
/// <param name="tab">Null for the tab that the player has used last.</param>
public sealed class ShopPopupRequest(ShopMenuTabs? tab = null) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    /// <summary>Opens the shop and scrolls to a building.</summary>
    public ShopPopupRequest(BuildingProperties buildingProperties)
        : this(buildingProperties.BuildingType.ToShopMenuTab()) =>
        BuildingProperties = buildingProperties;

    /// <summary>Opens the tab where the player can get a currency.</summary>
    public ShopPopupRequest(CurrencyType currency)
        : this(currency.ToShopMenuTab())
    {
    }

    public ShopMenuTabs? Tab => tab;

    public BuildingProperties? BuildingProperties { get; }
}
