using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>What early players get.</summary>
[BalancePropertyClass("preOrder", IsBaseKey = true)]
public sealed class PreOrderRewardProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    public Reward Reward { get; } = new([], group.GetOptionalBuildingPropertiesList(buildings, "buildingReward"), []);

    public IReadOnlyList<PlatformType> RewardByInstallingPlatforms { get; } =
        group.GetOptionalPropertyList<PlatformType>("rewardByInstallingPlatforms");

    /// <summary>Whoever played before gets the reward. Without a date that is nobody.</summary>
    public DateTime RewardByInstallingEndDate { get; } = group.GetOptionalProperty("rewardByInstallingEndDate", DateTime.MinValue);
}
