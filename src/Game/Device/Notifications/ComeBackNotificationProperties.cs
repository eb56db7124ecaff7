using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>The rewards for players who stay away for several days.</summary>
[BalancePropertyClass("comeBackNotification", IsBaseKey = true)]
public sealed class ComeBackNotificationProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
    : IPropertyGroup<ComeBackNotificationProperties>
{
    [BalanceProperty("notificationMode")]
    public DailyRewardsNotificationMode NotificationMode { get; } = group.GetProperty<DailyRewardsNotificationMode>("notificationMode");

    /// <summary>In ascending order of their days.</summary>
    public IReadOnlyList<ComeBackRewardProperties> RewardProperties { get; } =
    [
        .. group.GetAllNestedPropertyDictionariesWithType("comebackNotificationReward", node => new ComeBackRewardProperties(node, buildings))
            .OrderBy(reward => reward.Days),
    ];

    public bool HasRewards => RewardProperties.Any(static reward => reward.IsEnabled);

    public static ComeBackNotificationProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("comeBackNotification"), properties.BuildingPropertiesList);
}

[BalancePropertyClass("comebackNotificationReward")]
public sealed class ComeBackRewardProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    private readonly bool _isEnabled = group.GetProperty<bool>("enabled");

    /// <summary>The number of days after the player has begun the game.</summary>
    [BalanceProperty("days")]
    public int Days { get; } = group.GetProperty<int>("days");

    [BalanceProperty("currencyReward", RequiredKey = false, ParseType = typeof(Currencies))]
    [BalanceBuildingReferenceProperty("buildingReward", RequiredKey = false)]
    [BalanceProperty("roadReward", RequiredKey = false, ParseType = typeof(IReadOnlyList<RoadType>))]
    public Reward Reward { get; } = new(
        group.GetOptionalProperty("currencyReward", new Currencies()), group.GetOptionalBuildingPropertiesList(buildings, "buildingReward"),
        group.GetOptionalPropertyList<RoadType>("roadReward"));

    /// <summary>False also for a reward without content.</summary>
    [BalanceProperty("enabled")]
    public bool IsEnabled => _isEnabled && Days >= 0 && !Reward.IsEmpty;
}
