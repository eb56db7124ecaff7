using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Shows a building that waits in a warehouse, ready to be placed.</summary>
public abstract class WarehouseBuildingPopupRequest(
    IBuildingProperties properties, IBuildingImageData imageData, BuildingObtainSource source, int durationSeconds)
    : BuildingPopupRequest(properties, imageData, source)
{
    /// <summary>The construction time; 0 if the building needs none.</summary>
    public int DurationSeconds => durationSeconds;

    /// <param name="durationSeconds">The construction time; 0 to finish the building at once.</param>
    public abstract BuildingBuilderRequest CreateBuilderRequest(Currency price, int durationSeconds);
}

/// <inheritdoc/>
public sealed class WarehouseBuildingPopupRequest<T>(
    StoredBuilding<T> storedBuilding, IBuildingWarehouseManager<T> warehouse, int durationSeconds, bool isNewBuilding)
    : WarehouseBuildingPopupRequest(
        storedBuilding.BuildingProperties, storedBuilding.BuildingImageData, storedBuilding.Source, durationSeconds)
    where T : class, IBuildingProperties
{
    public StoredBuilding<T> StoredBuilding => storedBuilding;

    public IBuildingWarehouseManager<T> BuildingWarehouseManager => warehouse;

    public bool NewBuilding => isNewBuilding;

    public override bool IsValid => warehouse.Contains(storedBuilding, isNewBuilding);

    public override BuildingBuilderRequest CreateBuilderRequest(Currency price, int durationSeconds) =>
        new WarehouseBuildingBuilderRequest<T>(warehouse, storedBuilding, price, durationSeconds, isNewBuilding);
}
