namespace Harborside.Game.Buildings;

/// <summary>Shows a building that waits in a warehouse, ready to be placed.</summary>
public sealed class WarehouseBuildingPopupRequest<T>(
    StoredBuilding<T> storedBuilding, IBuildingWarehouseManager<T> warehouse, bool isNewBuilding)
    : BuildingPopupRequest(storedBuilding.BuildingProperties, storedBuilding.BuildingImageData, storedBuilding.Source)
    where T : class, IBuildingProperties
{
    public StoredBuilding<T> StoredBuilding => storedBuilding;

    public IBuildingWarehouseManager<T> BuildingWarehouseManager => warehouse;

    public bool NewBuilding => isNewBuilding;
}
