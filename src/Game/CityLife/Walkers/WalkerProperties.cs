using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>The game data of a kind of person, car or boat. Its key is also the prefix of its picture names.</summary>
[BalancePropertyClass("walker")]
public sealed class WalkerProperties(IPropertyDictionary node, BuildingPropertiesList buildings)
{
    public string BaseKey { get; } = node.BaseKey;

    [BalanceProperty("stringReference")]
    public ILocalizedString LocalizedName { get; } = node.GetProperty<ILocalizedString>("stringReference");

    [BalanceProperty("walkerType")]
    public WalkerType WalkerType { get; } = node.GetProperty<WalkerType>("walkerType");

    [BalanceProperty("availability")]
    public WalkerAvailability Availability { get; } = node.GetProperty<WalkerAvailability>("availability");

    /// <summary>Whether each copy has another colour.</summary>
    [BalanceProperty("colorable", Overridable = false)]
    public bool IsColorable { get; } = node.GetProperty<bool>("colorable");

    /// <summary>The usual speed in tiles per second.</summary>
    [BalanceProperty("speed")]
    public float Speed { get; } = node.GetProperty<float>("speed");

    public RoadAgentBehaviourSettings Behaviour { get; } = new(node);

    /// <summary>If the list isn't empty, one of these buildings must be on the island.</summary>
    [BalanceBuildingReferenceProperty("unlockBuildings", RequiredKey = false)]
    public IReadOnlyList<BuildingProperties> UnlockBuildings { get; } =
        node.GetOptionalBuildingPropertiesList(buildings, "unlockBuildings");
}
