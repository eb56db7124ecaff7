using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>The rewards for players who stay away for several days.</summary>
public sealed class ComeBackNotificationProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
    : IPropertyGroup<ComeBackNotificationProperties>
{
    public DailyRewardsNotificationMode NotificationMode { get; } = group.GetProperty<DailyRewardsNotificationMode>("notificationMode");

    /// <summary>In ascending order of their days.</summary>
    public IReadOnlyList<ComeBackRewardProperties> RewardProperties { get; } =
    [
        .. group.GetAllNestedPropertyDictionariesWithType("comebackNotificationReward", node => new ComeBackRewardProperties(node, buildings))
            .OrderBy(reward => reward.Days),
    ];

    public static ComeBackNotificationProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("comeBackNotification"), properties.BuildingPropertiesList);
}

public sealed class ComeBackRewardProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    /// <summary>The number of days after the player has begun the game.</summary>
    public int Days { get; } = group.GetProperty<int>("days");

    public Reward Reward { get; } = new(
        group.GetOptionalProperty("currencyReward", new Currencies()), group.GetOptionalBuildingPropertiesList(buildings, "buildingReward"),
        group.GetOptionalPropertyList<RoadType>("roadReward"));

    public bool IsEnabled { get; } = group.GetProperty<bool>("enabled");
}
