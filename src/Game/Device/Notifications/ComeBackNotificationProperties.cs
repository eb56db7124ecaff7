using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>What waits for a player who stays away.</summary>
public sealed class ComeBackNotificationProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
    : IPropertyGroup<ComeBackNotificationProperties>
{
    public DailyRewardsNotificationMode NotificationMode { get; } = group.GetProperty<DailyRewardsNotificationMode>("notificationMode");

    /// <summary>The soonest first.</summary>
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
    /// <summary>After the first day of play.</summary>
    public int Days { get; } = group.GetProperty<int>("days");

    public Reward Reward { get; } = new(
        group.GetOptionalProperty("currencyReward", new Currencies()), group.GetOptionalBuildingPropertiesList(buildings, "buildingReward"),
        group.GetOptionalPropertyList<RoadType>("roadReward"));

    public bool IsEnabled { get; } = group.GetProperty<bool>("enabled");
}
