using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Social;

/// <summary>What help has earned. It is kept until the player has taken it, and is only so much a day.</summary>
public sealed partial class FriendEmergenciesManager
{
    private const string PendingRewardsKey = "PendingRewards", EarnedFriendPointsKey = "earnedFriendPoints", EarningDayKey = "EarningDay";

    private readonly List<Reward> _pendingRewards;
    private long _earnedFriendPoints;
    private DateTime _earningDay;

    private bool CanEarnMoreFriendPoints
    {
        get
        {
            ForgetPointsOfYesterday();
            return _earnedFriendPoints < _properties.MaxEarnableFriendPointsPerDay;
        }
    }

    private void ForgetPointsOfYesterday()
    {
        var today = AntiCheatDateTime.UtcNow.Date;
        if (_earningDay != today)
            (_earningDay, _earnedFriendPoints) = (today, 0);
    }

    private void OnRewardEarned(Reward reward)
    {
        ForgetPointsOfYesterday();
        _pendingRewards.Add(reward);
        _earnedFriendPoints += reward.Currencies.GetValue(CurrencyType.FriendPoint);
        _game.SaveSoon();
    }

    // From here on they have a window, and are saved until the player has taken them.
    private void HandOverRewards(bool isExpected)
    {
        foreach (var reward in _pendingRewards)
            _game.Get<UncollectedRewards>().Give(
                reward, CurrenciesEarnedReason.FriendEmergency, BuildingObtainSource.CatchingCrooks, isExpected: isExpected);
        _pendingRewards.Clear();
    }
}
