using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

[BalancePropertyClass("rewardTrackMilestone")]
[BalanceMinimumProperties(1, "milestone")]
public sealed class RewardTrackMilestoneProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    /// <summary>How much is to be gained.</summary>
    public long Milestone { get; } = group.GetProperty<long>("milestone");

    public Reward Reward { get; } = new(
        group.GetOptionalProperty("currencyRewards", new Currencies()), group.GetOptionalBuildingPropertiesList(buildings, "buildingRewards"),
        group.GetOptionalPropertyList<RoadType>("roadRewards"));
}

/// <summary>What the group of a feature says about its <see cref="RewardTrack"/>.</summary>
public sealed class RewardTrackProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    public IReadOnlyList<RewardTrackMilestoneProperties> Rewards { get; } = group.GetAllNestedPropertyDictionariesWithType(
        "rewardTrackMilestone", node => new RewardTrackMilestoneProperties(node, buildings));
}
