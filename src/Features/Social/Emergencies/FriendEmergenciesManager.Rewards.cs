using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Social;

/// <summary>Rewards for emergencies. They are saved until they are handed over, and limited per day.</summary>
public sealed partial class FriendEmergenciesManager
{
    private const string PendingRewardsKey = "PendingRewards", EarnedFriendPointsKey = "earnedFriendPoints", EarningDayKey = "EarningDay";

    private readonly List<Reward> _pendingRewards;
    private long _earnedFriendPoints;
    private DateTime _earningDay;

    public bool CanEarnMoreFriendPoints
    {
        get
        {
            ResetPointsOnNewDay();
            return _earnedFriendPoints < _properties.MaxEarnableFriendPointsPerDay;
        }
    }

    private void ResetPointsOnNewDay()
    {
        var today = AntiCheatDateTime.UtcNow.Date;
        if (_earningDay != today)
            (_earningDay, _earnedFriendPoints) = (today, 0);
    }

    private void OnRewardEarned(Reward reward)
    {
        ResetPointsOnNewDay();
        _pendingRewards.Add(reward);
        _earnedFriendPoints += reward.Currencies.GetValue(CurrencyType.FriendPoint);
        _game.SaveSoon();
    }

    // UncollectedRewards shows the rewards in popups, and saves them until the player has collected them.
    private void HandOverRewards(bool isExpected)
    {
        foreach (var reward in _pendingRewards)
            _game.Get<UncollectedRewards>().Give(
                reward, CurrenciesEarnedReason.FriendEmergency, BuildingObtainSource.CatchingCrooks, isExpected: isExpected);
        _pendingRewards.Clear();
    }
}
