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

    /// <summary>In tiles a second.</summary>
    public float Speed { get; } = node.GetProperty<float>("speed");

    /// <summary>The seconds after which it stands still for a while; nothing for those who never do.</summary>
    public Range<float>? WalkDuration { get; } = node.GetOptionalProperty<Range<float>?>("walkDuration", null);

    public Range<float> RestDuration { get; } = node.GetOptionalProperty("restDuration", default(Range<float>));

    /// <summary>One of these buildings must stand on the island, if there are any.</summary>
    public IReadOnlyList<BuildingProperties> UnlockBuildings { get; } =
        node.GetOptionalBuildingPropertiesList(buildings, "unlockBuildings");
}
