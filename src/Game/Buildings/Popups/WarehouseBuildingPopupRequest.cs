using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Shows a building that waits in a warehouse, ready to be placed.</summary>
public abstract class WarehouseBuildingPopupRequest(
    IBuildingProperties properties, IBuildingImageData imageData, BuildingObtainSource source, bool isNewBuilding)
    : BuildingPopupRequest(properties, imageData, source)
{
    public bool NewBuilding => isNewBuilding;

    /// <param name="durationSeconds">0 to have it at once.</param>
    public abstract BuildingBuilderRequest CreateBuilderRequest(Currency price, int durationSeconds);
}

/// <inheritdoc/>
public sealed class WarehouseBuildingPopupRequest<T>(StoredBuilding<T> storedBuilding, IBuildingWarehouseManager<T> warehouse, bool isNewBuilding)
    : WarehouseBuildingPopupRequest(
        storedBuilding.BuildingProperties, storedBuilding.BuildingImageData, storedBuilding.Source, isNewBuilding)
    where T : class, IBuildingProperties
{
    public override BuildingBuilderRequest CreateBuilderRequest(Currency price, int durationSeconds) =>
        new WarehouseBuildingBuilderRequest<T>(warehouse, storedBuilding, price, durationSeconds, NewBuilding);
}
