using Harborside.Game.Buildings;

namespace Harborside.Game.Popups;

public sealed class WarehouseCurrencyAnimatorTrigger : CurrencyAnimatorTrigger
{
    private readonly BuildingWarehouseManager _warehouse;

    public WarehouseCurrencyAnimatorTrigger(BuildingWarehouseManager warehouse)
    {
        _warehouse = warehouse;
        warehouse.WarehouseBuildingAddedEvent += OnBuildingAdded;
    }

    public override void Release() => _warehouse.WarehouseBuildingAddedEvent -= OnBuildingAdded;

    private void OnBuildingAdded(BuildingProperties properties, IBuildingImageData imageData, object? earnSource) =>
        Show(new FlyingBuildingData(properties, imageData, BuildingSource.Warehouse, Amount: 1, earnSource));
}
