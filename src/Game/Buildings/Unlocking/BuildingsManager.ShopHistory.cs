namespace Harborside.Game.Buildings;

/// <summary>Tracks which buildings the player has seen in the shop, so that the shop can mark the new ones.</summary>
public sealed partial class BuildingsManager
{
    private readonly List<string> _viewedBuildings;

    /// <summary>Raised when the player has seen new buildings in the shop, and with each new level, which unlocks further buildings.</summary>
    public event Action? ViewedShopBuildingHistoryChangedEvent;

    public bool HasViewedShopBuilding(BuildingProperties building) => _viewedBuildings.Contains(building.BaseKey);

    /// <summary>Returns false if the player had already seen the building.</summary>
    public bool AddViewedShopBuilding(BuildingProperties building)
    {
        if (HasViewedShopBuilding(building))
            return false;
        _viewedBuildings.Add(building.BaseKey);
        ViewedShopBuildingHistoryChangedEvent?.Invoke();
        return true;
    }

    public int GetNewBuildingCount(BuildingType types) =>
        _buildingPropertiesList.GetBuildings(BuildingAvailability.Shop, types, IsNew).Count;

    /// <summary>Whether the player could get the building now, but hasn't seen it in the shop.</summary>
    private bool IsNew(BuildingProperties building)
    {
        var isSwitchedOff = building is RareDecorationBuildingProperties && !_featureFlagProperties.RareDecorationsEnabled;
        if (isSwitchedOff || HasViewedShopBuilding(building))
            return false;
        var status = GetBuildingUnlockStatus(building);
        return status.UnlockStatusType is BuildingUnlockStatusType.Unlocked
            || (status.UnlockStatusType is BuildingUnlockStatusType.CurrencyLocked && _balance.CanAfford(status.UnlockCurrency));
    }
}
