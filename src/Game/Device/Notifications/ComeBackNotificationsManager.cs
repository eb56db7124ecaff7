using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>
/// Rewards players who stay away for several days in their first weeks, and notifies them of each reward. Later it only sends reminders now
/// and then. Players get the rewards even if they haven't seen the notification. Each reward is paid only once, so that changing the
/// computer's clock doesn't give more of them.
/// </summary>
public sealed class ComeBackNotificationsManager : IGameFeature<ComeBackNotificationsManager>, INotificationProvider
{
    private const string ScheduledRewardsKey = "ScheduledRewards";
    private const string PendingRewardKey = "PendingReward";
    private const string PaidDaysKey = "PaidDays";
    private const int Texts = 7;

    private static readonly int[] DaysAway = [7, 15, 30, 60, 120, 240];

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly ComeBackNotificationProperties _properties;
    private readonly List<ScheduledComeBackReward> _scheduled;
    private Reward _pending;

    // The days of the latest reward that was paid. Storing a date instead would exclude players whose clock was ahead once.
    private int _paidDays;

    private ComeBackNotificationsManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _properties = game.Properties.ComeBackNotificationProperties;
        var buildings = game.Properties.BuildingPropertiesList;
        _scheduled = storage.GetModels(ScheduledRewardsKey, node => new ScheduledComeBackReward(node, buildings));
        _pending = storage.GetReward(PendingRewardKey, buildings);
        _paidDays = storage.Get(PaidDaysKey, 0);
    }

    public static string StorageKey => "ComeBackNotificationStorage";

    public static ComeBackNotificationsManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _game.LocalNotificationManager.RegisterNotificationProvider(this);
        GiveEarnedRewards();
    }

    public void ApplicationPaused(bool isPaused)
    {
        if (!isPaused)
            GiveEarnedRewards();
    }

    public IEnumerable<NotificationData> GetNotifications()
    {
        _scheduled.RemoveAll(reward => reward.Date > AntiCheatDateTime.UtcNow);
        var rewards = GetExpectedRewards();
        _scheduled.AddRange(rewards);
        var text = Localization.Format(Localization.Key("come_back_reward_notification"), QVBUtilities.GameTitleLocalization);
        return rewards.Count == 0 ? CreateReminders() : rewards.Select(reward => CreateNotification(reward.Date, text));
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(ScheduledRewardsKey, _scheduled);
        _storage.Set(PendingRewardKey, _pending);
        _storage.Set(PaidDaysKey, _paidDays);
        return _storage;
    }

    private DateTime UsualTime
    {
        get
        {
            var tracker = _game.Trackers.DailyFirstAppOpenTracker;
            return _properties.NotificationMode switch
            {
                DailyRewardsNotificationMode.Mean => tracker.GetMeanDailyFirstAppOpenUTC(),
                DailyRewardsNotificationMode.Median => tracker.GetMedianDailyFirstAppOpenUTC(),
                _ => AntiCheatDateTime.Today.AddHours(12).ToUniversalTime(),
            };
        }
    }

    // Rewards that are due, but not paid yet, are still scheduled. They and earlier ones aren't scheduled again, so no player gets one twice.
    private List<ScheduledComeBackReward> GetExpectedRewards()
    {
        if (!_game.Properties.FeatureFlagProperties.ComeBackRewardNotificationsEnabled || !_properties.HasRewards)
            return [];
        var (usualTime, daysPlayed) = (UsualTime, _game.GameStats.TotalDaysSinceCleanGame);
        var lastDays = _scheduled.Select(reward => reward.Days).Append(_paidDays).Append(daysPlayed).Max();
        return
        [
            .. _properties.RewardProperties.Where(reward => reward.IsEnabled && reward.Days > lastDays).Select(reward =>
                new ScheduledComeBackReward(usualTime.AddDays(reward.Days - daysPlayed), reward.Days, reward.Reward)),
        ];
    }

    private IEnumerable<NotificationData> CreateReminders()
    {
        var texts = Enumerable.Range(1, Texts).ToList().ShuffleNonAlloc();
        return DaysAway.Select((days, index) =>
            CreateNotification(UsualTime.AddDays(days), Localization.Key($"come_back_notification{texts[index]}")));
    }

    private static NotificationData CreateNotification(DateTime date, ILocalizedString text) => new(
        NotificationId.ComeBack, NotificationChannelId.General, (int)(date - AntiCheatDateTime.UtcNow).TotalSeconds, text);

    private void GiveEarnedRewards()
    {
        var now = AntiCheatDateTime.UtcNow;
        foreach (var (_, days, reward) in _scheduled.Where(reward => reward.Date < now))
            (_pending, _paidDays) = (_pending + reward, Math.Max(_paidDays, days));
        _scheduled.RemoveAll(reward => reward.Date < now);
        _game.Get<UncollectedRewards>().Give(
            _pending, CurrenciesEarnedReason.ComeBackNotification, BuildingObtainSource.ComeBackNotification);
        _pending = new Reward();
    }
}

/// <summary>A reward for a player who stays away.</summary>
/// <param name="Date">The player gets it if they return after this time.</param>
/// <param name="Days">The number of days after the player has begun the game.</param>
internal sealed record ScheduledComeBackReward(DateTime Date, int Days, Reward Reward) : IStorable
{
    private const string DateKey = "Date", DaysKey = "Days", RewardKey = "Reward";

    public ScheduledComeBackReward(StorageDictionary node, BuildingPropertiesList buildings)
        : this(node.GetDateTime(DateKey, DateTime.MaxValue), node.Get(DaysKey, 0), new Reward(node.GetStorageDict(RewardKey), buildings))
    {
    }

    public StorageDictionary Serialize()
    {
        var node = new StorageDictionary();
        node.SetDateTime(DateKey, Date);
        node.Set(DaysKey, Days);
        node.Set(RewardKey, Reward);
        return node;
    }
}
