namespace Harborside.Game.Economy;

/// <summary>When the player is reminded of the daily reward.</summary>
public enum DailyRewardsNotificationMode
{
    /// <summary>At noon and in the evening.</summary>
    Default = 0,

    /// <summary>Shortly before the mean time of day at which he comes.</summary>
    Mean = 1,

    /// <summary>Shortly before the median time of day at which he comes.</summary>
    Median = 2,
}
