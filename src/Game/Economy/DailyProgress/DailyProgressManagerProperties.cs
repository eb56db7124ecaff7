using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The rewards for opening the game on many days.</summary>
[BalancePropertyClass("dailyProgress", IsBaseKey = true)]
public sealed class DailyProgressManagerProperties(IPropertyDictionary group) : IPropertyGroup<DailyProgressManagerProperties>
{
    [BalanceProperty("minimumLevel")]
    public int UnlockLevel { get; } = group.GetProperty<int>("minimumLevel");

    [BalanceProperty("notificationMode")]
    public DailyRewardsNotificationMode NotificationMode { get; } = group.GetProperty<DailyRewardsNotificationMode>("notificationMode");

    /// <summary>Seconds that are added to the time at which the player usually opens the game.</summary>
    [BalanceProperty("notificationPreSeconds")]
    public int NotificationPreSeconds { get; } = group.GetProperty<int>("notificationPreSeconds");

    /// <summary>The rewards that are picked at random after the determined ones are used up.</summary>
    [BalanceProperty("randomStreakRewards")]
    public IReadOnlyList<Currency> RandomStreakRewards { get; } = group.GetPropertyList<Currency>("randomStreakRewards");

    /// <summary>The days between two random rewards.</summary>
    [BalanceProperty("randomStreakTargetIncrement")]
    public int RandomStreakTargetIncrement { get; } = group.GetProperty<int>("randomStreakTargetIncrement");

    /// <summary>In ascending order of days.</summary>
    public IReadOnlyList<DailyProgressRewardProperties> DeterminedRewards { get; } =
    [
        .. group.GetAllNestedPropertyDictionariesWithType("dailyProgressReward", reward => new DailyProgressRewardProperties(reward))
            .Where(reward => reward.IsEnabled)
            .OrderBy(reward => reward.Target),
    ];

    public static DailyProgressManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("dailyProgress"));
}
