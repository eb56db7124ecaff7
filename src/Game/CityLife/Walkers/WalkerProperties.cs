using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>A kind of people, cars or boats. Its key also names its pictures.</summary>
public sealed class WalkerProperties(IPropertyDictionary node, BuildingPropertiesList buildings)
{
    public string BaseKey { get; } = node.BaseKey;

    public WalkerType WalkerType { get; } = node.GetProperty<WalkerType>("walkerType");

    public WalkerAvailability Availability { get; } = node.GetProperty<WalkerAvailability>("availability");

    /// <summary>One of these buildings must stand on the island, if there are any.</summary>
    public IReadOnlyList<BuildingProperties> UnlockBuildings { get; } =
        node.GetOptionalBuildingPropertiesList(buildings, "unlockBuildings");
}
