namespace Harborside.Game.Economy;

/// <summary>When a notification reminds the player of the daily reward.</summary>
public enum DailyRewardsNotificationMode
{
    /// <summary>At noon and in the evening.</summary>
    Default = 0,

    /// <summary>Shortly before the mean time of day at which the player opens the game.</summary>
    Mean = 1,

    /// <summary>Shortly before the median time of day at which the player opens the game.</summary>
    Median = 2,
}
