using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Opens a warehouse, by default that of the main islands.</summary>
public class BuildingWarehousePopupRequest(IBuildingWarehouse? warehouse = null) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public IBuildingWarehouse? Warehouse => warehouse;

    /// <summary>The screen name in analytics, if the tabs don't have their own.</summary>
    public virtual string? AnalyticsScreenName => null;
}
