using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The milestones of a track. The feature that owns the track names its group of the game data.</summary>
public sealed class RewardTrackProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    public IReadOnlyList<RewardTrackMilestoneProperties> Rewards { get; } = group.GetAllNestedPropertyDictionariesWithType(
        "rewardTrackMilestone", milestone => new RewardTrackMilestoneProperties(milestone, buildings));
}

public sealed class RewardTrackMilestoneProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    /// <summary>How much of the currency must have been gained.</summary>
    public long Milestone { get; } = group.GetProperty<long>("milestone");

    public Reward Reward { get; } = new(
        group.GetOptionalProperty("currencyRewards", new Currencies()),
        group.GetOptionalBuildingPropertiesList(buildings, "buildingRewards"),
        group.GetOptionalPropertyList<RoadType>("roadRewards"));
}
