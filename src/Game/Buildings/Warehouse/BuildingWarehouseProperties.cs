using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>What the slots of the warehouse cost.</summary>
[BalancePropertyClass("buildingWarehouse", IsBaseKey = true)]
[BalanceSortedArrayProperties("slotPrices")]
public sealed class BuildingWarehouseProperties(IPropertyDictionary group) : IPropertyGroup<BuildingWarehouseProperties>
{
    /// <summary>In cash, one after the other.</summary>
    public IReadOnlyList<int> Prices { get; } = group.GetPropertyList<int>("slotPrices");

    public static BuildingWarehouseProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("buildingWarehouse"));
}
