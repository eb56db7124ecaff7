using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Opens a warehouse: that of the main islands if no other is given.</summary>
public class BuildingWarehousePopupRequest(IBuildingWarehouse? warehouse = null) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public IBuildingWarehouse? Warehouse => warehouse;

    /// <summary>What it is called in reports, if its tabs don't have names of their own there.</summary>
    public virtual string? AnalyticsScreenName => null;
}
