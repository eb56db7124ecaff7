using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of the reward for early players.</summary>
[BalancePropertyClass("preOrder", IsBaseKey = true)]
public sealed class PreOrderRewardProperties(IPropertyDictionary group, BuildingPropertiesList buildings) : IPropertyGroup<PreOrderRewardProperties>
{
    [BalanceBuildingReferenceProperty("buildingReward", RequiredKey = false)]
    public Reward Reward { get; } = new([], group.GetOptionalBuildingPropertiesList(buildings, "buildingReward"), []);

    [BalanceProperty("rewardByInstallingPlatforms", RequiredKey = false)]
    public IReadOnlyList<PlatformType> RewardByInstallingPlatforms { get; } =
        group.GetOptionalPropertyList<PlatformType>("rewardByInstallingPlatforms");

    /// <summary>Players who began by this date get the reward. Without a date nobody gets it.</summary>
    [BalanceProperty("rewardByInstallingEndDate", RequiredKey = false)]
    public DateTime RewardByInstallingEndDate { get; } = group.GetOptionalProperty("rewardByInstallingEndDate", DateTime.MinValue);

    public static PreOrderRewardProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("preOrder"), properties.BuildingPropertiesList);
}
