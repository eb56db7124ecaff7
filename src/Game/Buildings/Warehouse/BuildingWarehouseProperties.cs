using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The prices of the slots in the warehouse.</summary>
[BalancePropertyClass("buildingWarehouse", IsBaseKey = true)]
[BalanceSortedArrayProperties("slotPrices")]
public sealed class BuildingWarehouseProperties(IPropertyDictionary group) : IPropertyGroup<BuildingWarehouseProperties>
{
    /// <summary>In cash, in the order in which the player buys the slots.</summary>
    [BalanceProperty("slotPrices")]
    public IReadOnlyList<int> Prices { get; } = group.GetPropertyList<int>("slotPrices");

    public static BuildingWarehouseProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("buildingWarehouse"));
}
