using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building that friends visit.</summary>
[BalancePropertyClass("friend")]
public sealed class FriendBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : BuildingProperties(node, xpSources, GetMultipliers(multipliers)), IFriendBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Friend;

    [BalanceProperty("ownerReward")]
    public IReadOnlyList<int> OwnerRewardPerLevel { get; } = node.GetPropertyList<int>("ownerReward");

    [BalanceProperty("interactionCooldown")]
    public IReadOnlyList<long> InteractionCooldownPerLevel { get; } = node.GetPropertyList<long>("interactionCooldown");

    [BalanceProperty("visitorReward")]
    public IReadOnlyList<int> VisitorRewardPerLevel { get; } = node.GetPropertyList<int>("visitorReward");

    public static BuildingPropertyMultipliers GetMultipliers(MultiplierProperties multipliers) =>
        new(multipliers, MultiplierType.Friend_TimedConstructionCostCash);

    public static IReadOnlyList<FriendBuildingProperties> CreateAll(
        IPropertyDictionaryRoot root, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("friend", node => new FriendBuildingProperties(node, xpSources, multipliers));
}
