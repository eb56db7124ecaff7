using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The rewards for coming back on many days.</summary>
[BalancePropertyClass("dailyProgress", IsBaseKey = true)]
[BalanceCurrencyProperties("randomStreakRewards", Minimum = 2)]
[BalanceFilledListProperties("randomStreakRewards")]
[BalanceMinimumProperties(1, "randomStreakTargetIncrement")]
public sealed class DailyProgressManagerProperties(IPropertyDictionary group) : IPropertyGroup<DailyProgressManagerProperties>
{
    public int UnlockLevel { get; } = group.GetProperty<int>("minimumLevel");

    public DailyRewardsNotificationMode NotificationMode { get; } = group.GetProperty<DailyRewardsNotificationMode>("notificationMode");

    /// <summary>Added to the time at which the player usually comes.</summary>
    public int NotificationPreSeconds { get; } = group.GetProperty<int>("notificationPreSeconds");

    /// <summary>Drawn from when the determined rewards are used up.</summary>
    public IReadOnlyList<Currency> RandomStreakRewards { get; } = group.GetPropertyList<Currency>("randomStreakRewards");

    /// <summary>The days between two random rewards.</summary>
    public int RandomStreakTargetIncrement { get; } = group.GetProperty<int>("randomStreakTargetIncrement");

    /// <summary>By ascending day.</summary>
    public IReadOnlyList<DailyProgressRewardProperties> DeterminedRewards { get; } =
    [
        .. group.GetAllNestedPropertyDictionariesWithType("dailyProgressReward", reward => new DailyProgressRewardProperties(reward))
            .Where(reward => reward.IsEnabled)
            .OrderBy(reward => reward.Target),
    ];

    public static DailyProgressManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("dailyProgress"));
}
