using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>A kind of people, cars or boats. Its key also names its pictures.</summary>
[BalancePropertyClass("walker")]
[BalanceMinimumProperties(0.05, "speed")]
public sealed class WalkerProperties(IPropertyDictionary node, BuildingPropertiesList buildings)
{
    public string BaseKey { get; } = node.BaseKey;

    public ILocalizedString LocalizedName { get; } = node.GetProperty<ILocalizedString>("stringReference");

    public WalkerType WalkerType { get; } = node.GetProperty<WalkerType>("walkerType");

    public WalkerAvailability Availability { get; } = node.GetProperty<WalkerAvailability>("availability");

    /// <summary>How it usually goes, in tiles a second.</summary>
    public float Speed { get; } = node.GetProperty<float>("speed");

    public RoadAgentBehaviourSettings Behaviour { get; } = new(node);

    /// <summary>One of these buildings must stand on the island, if there are any.</summary>
    public IReadOnlyList<BuildingProperties> UnlockBuildings { get; } =
        node.GetOptionalBuildingPropertiesList(buildings, "unlockBuildings");
}
