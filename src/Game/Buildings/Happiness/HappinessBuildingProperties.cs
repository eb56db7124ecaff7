using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building that adds happiness to the island.</summary>
[BalanceSortedArrayProperties("happiness")]
public abstract class HappinessBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, BuildingPropertyMultipliers multipliers)
    : BuildingProperties(node, xpSources, multipliers), IHappinessBuildingProperties
{
    [BalanceProperty("happiness")]
    public IReadOnlyList<int> HappinessPerLevel { get; } = node.GetPropertyList<int>("happiness");
}
