using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>The request to place a building from a warehouse. After a decoration, the next one with the same name follows.</summary>
public sealed class WarehouseBuildingBuilderRequest<T>(
    IBuildingWarehouseManager<T> warehouse, StoredBuilding<T> storedBuilding, Currency price, int durationSeconds, bool isNewBuilding)
    : BuildingBuilderRequest(storedBuilding.BuildingProperties, price, durationSeconds)
    where T : class, IBuildingProperties
{
    /// <summary>False if the building has been placed meanwhile.</summary>
    public override bool IsValid => warehouse.Contains(storedBuilding, isNewBuilding);

    public override IBuildingImageData BuildingImageData => storedBuilding.BuildingImageData;

    public override BuildingSource BuildingSource => warehouse.BuildingSource;

    public override BuildingObtainSource BuildingObtainSource => storedBuilding.Source;

    public override bool IsNewBuilding => isNewBuilding;

    public override int? AmountRemaining => BuildingProperties.BuildingType.IsDecoration()
        ? warehouse.GetBuildingCount(storedBuilding.Name, includeStored: !isNewBuilding, includeNew: isNewBuilding)
        : null;

    public override bool TryCreateNextRequest([NotNullWhen(true)] out BuildingBuilderRequest? next)
    {
        next = BuildingProperties.BuildingType.IsDecoration() && warehouse.FindBuilding(storedBuilding.Name, isNewBuilding) is { } other
            ? new WarehouseBuildingBuilderRequest<T>(warehouse, other, Price, DurationSeconds, isNewBuilding)
            : null;
        return next != null;
    }

    public override void OnBuildingBuilt(IBuilding building)
    {
        base.OnBuildingBuilt(building);
        warehouse.RemoveBuilding(storedBuilding, isNewBuilding);
        storedBuilding.Removed();
        building.BuildFromWarehouse(isNewBuilding, storedBuilding.Level);
    }
}
