using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

[BalancePropertyClass("rewardTrackMilestone")]
public sealed class RewardTrackMilestoneProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    /// <summary>The amount of the currency that the player has to gain.</summary>
    [BalanceProperty("milestone")]
    public long Milestone { get; } = group.GetProperty<long>("milestone");

    [BalanceProperty("currencyRewards", RequiredKey = false, ParseType = typeof(Currencies))]
    [BalanceBuildingReferenceProperty("buildingRewards", RequiredKey = false)]
    [BalanceProperty("roadRewards", RequiredKey = false, ParseType = typeof(IReadOnlyList<RoadType>))]
    public Reward Reward { get; } = new(
        group.GetOptionalProperty("currencyRewards", new Currencies()), group.GetOptionalBuildingPropertiesList(buildings, "buildingRewards"),
        group.GetOptionalPropertyList<RoadType>("roadRewards"));
}

/// <summary>The game data of the <see cref="RewardTrack"/> of a feature.</summary>
public sealed class RewardTrackProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    public IReadOnlyList<RewardTrackMilestoneProperties> Rewards { get; } = group.GetAllNestedPropertyDictionariesWithType(
        "rewardTrackMilestone", node => new RewardTrackMilestoneProperties(node, buildings));
}
