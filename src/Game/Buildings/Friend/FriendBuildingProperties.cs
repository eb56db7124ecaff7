using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building that friends visit.</summary>
[BalancePropertyClass("friend")]
public sealed class FriendBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : BuildingProperties(node, xpSources, new BuildingPropertyMultipliers(multipliers, MultiplierType.Friend_TimedConstructionCostCash))
{
    public override BuildingType BuildingType => BuildingType.Friend;

    /// <summary>Friend points that the owner receives for each visit.</summary>
    [BalanceProperty("ownerReward")]
    public IReadOnlyList<int> OwnerRewardPerLevel { get; } = node.GetPropertyList<int>("ownerReward");

    /// <summary>How long a visitor has to wait before the next visit, in seconds.</summary>
    [BalanceProperty("interactionCooldown")]
    public IReadOnlyList<long> InteractionCooldownPerLevel { get; } = node.GetPropertyList<long>("interactionCooldown");

    [BalanceProperty("visitorReward")]
    public IReadOnlyList<int> VisitorRewardPerLevel { get; } = node.GetPropertyList<int>("visitorReward");
}
