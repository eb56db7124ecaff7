using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

[BalancePropertyClass("dailyProgressReward")]
public sealed class DailyProgressRewardProperties(IPropertyDictionary group)
{
    /// <summary>The day on which the reward is due. Only days on which the player opens the game count.</summary>
    [BalanceProperty("target")]
    public int Target { get; } = group.GetProperty<int>("target");

    /// <summary>The full amount. Without a video, the player gets half of it.</summary>
    [BalanceProperty("reward")]
    public Currency Reward { get; } = group.GetProperty<Currency>("reward");

    [BalanceProperty("enabled")]
    public bool IsEnabled { get => field && Target > 0; } = group.GetProperty<bool>("enabled");
}
