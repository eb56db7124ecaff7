namespace Harborside.Game.Buildings;

/// <summary>What the player has seen in the shop, so that the shop can tell what is new.</summary>
public sealed partial class BuildingsManager
{
    private readonly List<string> _viewedBuildings;

    /// <summary>Also raised with each new level and island, which bring new buildings.</summary>
    public event Action? ViewedShopBuildingHistoryChangedEvent;

    public bool HasViewedShopBuilding(BuildingProperties building) => _viewedBuildings.Contains(building.BaseKey);

    /// <summary>False when the player had seen it before.</summary>
    public bool AddViewedShopBuilding(BuildingProperties building) => AddViewedShopBuildings([building]);

    /// <summary>False when the player had seen all of them before.</summary>
    public bool AddViewedShopBuildings(IEnumerable<BuildingProperties> buildings)
    {
        string[] unknown = [.. buildings.Select(building => building.BaseKey).Except(_viewedBuildings)];
        if (unknown.Length == 0)
            return false;
        _viewedBuildings.AddRange(unknown);
        ViewedShopBuildingHistoryChangedEvent?.Invoke();
        return true;
    }

    public int GetNewBuildingCount(BuildingType types) =>
        _buildingPropertiesList.GetBuildings(BuildingAvailability.Shop, types, IsNew).Count;

    /// <summary>Whether the player could have it now and hasn't seen it yet.</summary>
    public bool IsNew(BuildingProperties building)
    {
        var isSwitchedOff = building is RareDecorationBuildingProperties && !_featureFlagProperties.RareDecorationsEnabled;
        if (isSwitchedOff || HasViewedShopBuilding(building) || !_islandsManager.HasGround(building))
            return false;
        var status = GetBuildingUnlockStatus(building);
        return status.UnlockStatusType is BuildingUnlockStatusType.Unlocked
            || (status.UnlockStatusType is BuildingUnlockStatusType.CurrencyLocked && _balance.CanAfford(status.UnlockCurrency));
    }

    // What stands in the town is no news, wherever it came from.
    private void OnBuildingAdded(IBuilding building)
    {
        if (building.BuildingProperties is BuildingProperties properties)
            AddViewedShopBuilding(properties);
    }
}
