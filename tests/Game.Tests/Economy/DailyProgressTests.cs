using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class DailyProgressTests : IDisposable
{
    private const string DailyData =
        """
        dailyProgress.minimumLevel = 1
        dailyProgress.notificationMode = Median
        dailyProgress.notificationPreSeconds = -900
        dailyProgress.randomStreakRewards = [SilverKey,4]
        dailyProgress.randomStreakTargetIncrement = 7
        dailyProgress.c.type = dailyProgressReward
        dailyProgress.c.enabled = true
        dailyProgress.c.target = 3
        dailyProgress.c.reward = Gold,10
        dailyProgress.a.type = dailyProgressReward
        dailyProgress.a.enabled = true
        dailyProgress.a.target = 1
        dailyProgress.a.reward = Gold,25
        dailyProgress.off.type = dailyProgressReward
        dailyProgress.off.enabled = false
        dailyProgress.off.target = 2
        dailyProgress.off.reward = Gold,99
        dailyFirstAppOpenTracker.stackSize = 3
        """;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private readonly TestEconomy _economy = new();
    private readonly TestVideos _videos = new() { IsAvailable = true };
    private readonly PropertyDictionary _data = TestEconomy.Parse(DailyData);
    private readonly StorageDictionary _trackerSave = new();
    private DailyProgressManager _daily;

    public DailyProgressTests() => _daily = Load(new StorageDictionary());

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void There_is_always_another_daily_reward_ahead()
    {
        Assert.Equal(1, _daily.CurrentDay);
        Assert.IsType<DailyProgressPopupRequest>(_economy.Popups.TopPopupRequest);
        Assert.Equal([(0, 1), (1, 3), (3, 10), (10, 17), (17, 24)], _daily.Rewards.Select(reward => (reward.Start, reward.Target)));
        Assert.Equal([DailyRewardState.Pending, DailyRewardState.Locked], _daily.Rewards.Take(2).Select(reward => reward.State));
        Assert.Equal("SilverKey:2", $"{_daily.Rewards[4].Reward.Currency}");
    }

    [Fact]
    public void Video_doubles_a_daily_reward_and_a_second_click_does_not_pay_it_again()
    {
        var reward = _daily.Rewards[0];
        Assert.Equal("Gold:12", $"{reward.Reward.Currency}");
        reward.Collect();
        reward.Reward.MultiplyWithVideo();
        _videos.Finish(true);
        var offer = Assert.IsType<CollectVideoMultipliedRewardPopupRequest>(_economy.Popups.TopPopupRequest);
        offer.OnCollect!();
        offer.OnCollect!();
        Assert.Equal(25, _economy.Balance.GetValue(CurrencyType.Gold));
        Assert.False(_daily.HasPendingReward);
        Assert.Equal(2, _daily.ProgressRemaining);
    }

    [Fact]
    public void Uncollected_daily_reward_is_paid_on_the_next_day()
    {
        var left = _daily.Rewards[0];
        _economy.Popups.CloseAllPopups();
        _economy.Time.Pass(Day);
        _economy.Time.Frames();
        Assert.Equal((2, 12), (_daily.CurrentDay, _economy.Balance.GetValue(CurrencyType.Gold)));
        Assert.False(_economy.Popups.IsPopupRequested<DailyProgressPopupRequest>());
        left.Collect();
        Assert.Equal(12, _economy.Balance.GetValue(CurrencyType.Gold));

        // However long the player stays away, only one day is added.
        var save = _daily.Serialize();
        _economy.Time.Restart(later: 5 * Day);
        _daily = Load(save);
        Assert.Equal((3, true), (_daily.CurrentDay, _daily.HasPendingReward));
        Assert.True(_economy.Popups.IsPopupRequested<DailyProgressPopupRequest>());
        Assert.Equal([DailyRewardState.Collected, DailyRewardState.Pending], _daily.Rewards.Take(2).Select(reward => reward.State));
    }

    [Fact]
    public void Video_that_runs_past_midnight_still_doubles_the_reward()
    {
        var reward = _daily.Rewards[0];
        reward.Collect();
        reward.Reward.MultiplyWithVideo();
        _economy.Time.Pass(Day);
        _economy.Time.Frames();
        Assert.Equal(12, _economy.Balance.GetValue(CurrencyType.Gold));
        _videos.Finish(true);
        ((CollectVideoMultipliedRewardPopupRequest)_economy.Popups.TopPopupRequest!).OnCollect!();
        Assert.Equal(25, _economy.Balance.GetValue(CurrencyType.Gold));
    }

    [Fact]
    public void Daily_popup_that_is_still_open_at_midnight_opens_again_for_the_new_day()
    {
        _daily.Rewards[0].Collect();
        ((CollectVideoMultipliedRewardPopupRequest)_economy.Popups.TopPopupRequest!).OnCollect!();
        _economy.Popups.CloseAllPopups();
        _economy.Time.Pass(Day);
        _economy.Time.Frames();
        var yesterday = Assert.IsType<DailyProgressPopupRequest>(_economy.Popups.TopPopupRequest);
        _economy.Time.Pass(Day);
        _economy.Time.Frames();
        Assert.NotSame(yesterday, Assert.IsType<DailyProgressPopupRequest>(_economy.Popups.TopPopupRequest));
    }

    [Fact]
    public void Notifications_come_shortly_before_the_player_usually_starts_the_game()
    {
        Assert.Equal([10, 23.75], GetNotificationHours());
        _daily.Rewards[0].Collect();
        ((CollectVideoMultipliedRewardPopupRequest)_economy.Popups.TopPopupRequest!).OnCollect!();
        Assert.Equal([23.75, 34], GetNotificationHours());
    }

    [Fact]
    public void Usual_time_is_computed_from_the_first_start_of_each_day()
    {
        _economy.Time.Restart(later: TimeSpan.FromHours(2));
        Track();
        _economy.Time.Restart(later: TimeSpan.FromHours(23));
        Track();
        _economy.Time.Restart(later: TimeSpan.FromHours(38.5));
        var tracker = Track();
        var today = AntiCheatDateTime.UtcNow.Date;
        Assert.Equal(today.AddHours(9), tracker.GetMedianDailyFirstAppOpenUTC());
        Assert.Equal(today.AddHours((8 + 9 + 23.5) / 3), tracker.GetMeanDailyFirstAppOpenUTC());
        _economy.Time.Restart(later: Day);
        Assert.Equal(today.AddDays(1).AddHours(23.5), Track().GetMedianDailyFirstAppOpenUTC());
    }

    private IEnumerable<double> GetNotificationHours() => _daily.GetNotifications().Select(notification => notification.Seconds / 3600.0);

    private DailyFirstAppOpenTracker Track()
    {
        var properties = new DailyFirstAppOpenTrackerProperties(_data.GetPropertyDictionary("dailyFirstAppOpenTracker"));
        var tracker = new DailyFirstAppOpenTracker(_trackerSave, properties);
        tracker.Serialize();
        return tracker;
    }

    private DailyProgressManager Load(StorageDictionary storage) => new(
        storage, new RoutineRunner("Game"), _economy.Balance, _economy.CreateLevel(), _economy.Popups, _videos, Track(),
        new LocalNotificationManager(), new DailyProgressManagerProperties(_data.GetPropertyDictionary("dailyProgress")));
}
