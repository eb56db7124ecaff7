using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

[BalancePropertyClass("dailyProgressReward")]
[BalanceCurrencyProperties("reward", Minimum = 2)]
public sealed class DailyProgressRewardProperties(IPropertyDictionary group)
{
    /// <summary>The day on which it is due, counted in days on which the player came.</summary>
    public int Target { get; } = group.GetProperty<int>("target");

    /// <summary>The full amount. Half of it comes without a video.</summary>
    public Currency Reward { get; } = group.GetProperty<Currency>("reward");

    public bool IsEnabled { get => field && Target > 0; } = group.GetProperty<bool>("enabled");
}
