using Harborside.Game.Ads;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Rewards the player for coming back. Counts the days on which the player opens the game, and always has the next rewards ready.
/// </summary>
public sealed class DailyProgressManager : DailyManager, INotificationProvider
{
    private const string HasCollectedKey = "HasCollected";
    private const string DayKey = "Day";
    private const string RewardsKey = "Rewards";
    private const int CollectedRewardCount = 2;
    private const int MaxRewardCount = 5;

    private readonly Balance _balance;
    private readonly XPLevel _level;
    private readonly PopupManager _popupManager;
    private readonly BaseVideoAdsManager _videoAdsManager;
    private readonly DailyFirstAppOpenTracker _firstAppOpenTracker;
    private readonly DailyProgressManagerProperties _properties;
    private readonly List<DailyProgressReward> _rewards;

    public DailyProgressManager(
        StorageDictionary storage, RoutineRunner routineRunner, Balance balance, XPLevel level, PopupManager popupManager,
        BaseVideoAdsManager videoAdsManager, DailyFirstAppOpenTracker firstAppOpenTracker, LocalNotificationManager notifications,
        DailyProgressManagerProperties properties)
        : base(storage, routineRunner, newDayRefreshTimeOffsetMinutes: 0)
    {
        _balance = balance;
        _level = level;
        _popupManager = popupManager;
        _videoAdsManager = videoAdsManager;
        _firstAppOpenTracker = firstAppOpenTracker;
        _properties = properties;
        CurrentDay = storage.Get(DayKey, 0);
        HasCollected = storage.Get(HasCollectedKey, false);
        _rewards = storage.GetModels(RewardsKey, node => new DailyProgressReward(node, videoAdsManager, balance, popupManager));
        _rewards.ForEach(reward => reward.CollectedEvent += OnRewardCollected);
        notifications.RegisterNotificationProvider(this);
        if (IsUnlocked)
        {
            StartRewards();
            if (HasPendingReward)
                TryOpenPopup();
        }
        else
        {
            level.LevelUpEvent += OnLevelUp;
        }
    }

    public event Action? RewardCollectedEvent;

    public bool IsUnlocked => _level.LastRewardedLevel >= _properties.UnlockLevel;

    /// <summary>The number of days on which the player has opened the game since the daily rewards were unlocked.</summary>
    public int CurrentDay { get; private set; }

    /// <summary>Whether a reward was paid since the day began.</summary>
    public bool HasCollected { get; private set; }

    /// <summary>In ascending order of days; the first ones may already be collected.</summary>
    public IReadOnlyList<DailyProgressReward> Rewards => _rewards;

    public DailyProgressReward? NextReward =>
        _rewards.Find(reward => reward.State != DailyRewardState.Collected && reward.Target >= CurrentDay);

    public int NextUpcomingTarget => NextReward?.Target ?? 0;

    public int ProgressRemaining => NextUpcomingTarget - CurrentDay;

    /// <summary>The reward that the player can collect now.</summary>
    public DailyProgressReward? PendingReward => _rewards.Find(reward => reward.State == DailyRewardState.Pending);

    public bool HasPendingReward => PendingReward != null;

    public string NotificationPlace => "dailyProgress";

    public IEnumerable<NotificationData> GetNotifications()
    {
        if (!IsUnlocked || EndTimestampUTC is not { } dayEnd)
            return [];
        var now = Application.Current.Clock.DeviceUtc;
        dayEnd = ToDeviceTime(dayEnd);
        var noon = MoveAhead(dayEnd.AddDays(-0.5));
        var evening = MoveAhead(dayEnd.AddDays(-0.25));
        IEnumerable<DateTime> times = _properties.NotificationMode switch
        {
            DailyRewardsNotificationMode.Mean => InOrder(_firstAppOpenTracker.GetMeanDailyFirstAppOpenUTC()),
            DailyRewardsNotificationMode.Median => InOrder(_firstAppOpenTracker.GetMedianDailyFirstAppOpenUTC()),
            DailyRewardsNotificationMode.Default => [noon, evening],
            _ => FallBack(),
        };
        return times.Select(Remind);

        DateTime[] FallBack()
        {
            Log.Error($"Invalid {nameof(DailyRewardsNotificationMode)}: '{_properties.NotificationMode}'. "
                + $"Falling back to {DailyRewardsNotificationMode.Default}");
            return [noon, evening];
        }

        IEnumerable<DateTime> InOrder(DateTime usualTime) =>
            new[] { MoveAhead(ToDeviceTime(usualTime).AddSeconds(_properties.NotificationPreSeconds)), evening }.Order();

        // Moves a notification to the next day if there is nothing left to collect today, or the time has passed.
        DateTime MoveAhead(DateTime time) => HasCollected || time <= now ? time.AddDays(1) : time;

        NotificationData Remind(DateTime time, int index) => new(
            NotificationId.DailyRewards, NotificationChannelId.FreeRewards, (int)(time - now).TotalSeconds,
            Localization.Key($"notification_progress_reward{index + 1}"));
    }

    public void ShowNotificationPlace(Game game) => TryOpenPopup(isAskedFor: true);

    /// <summary>Begins a new day: there may be a new reward, and the popup opens.</summary>
    public void IncrementDay()
    {
        HasCollected = false;
        CurrentDay++;
        UpdateRewards();

        // A popup that is still open shows yesterday's progress.
        _popupManager.CloseOpenPopupsOfType<DailyProgressPopupRequest>();
        TryOpenPopup();
    }

    protected override void OnDayLapsed(TimeSpan elapsed)
    {
        if (IsUnlocked)
            IncrementDay();
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(HasCollectedKey, HasCollected);
        storage.Set(DayKey, CurrentDay);
        storage.Set(RewardsKey, _rewards);
    }

    private static DateTime ToDeviceTime(DateTime time) => AntiCheatDateTime.ConvertToSystemDateTime(time, DateTimeKind.Utc);

    private void OnLevelUp(int level)
    {
        if (!IsUnlocked)
            return;
        _level.LevelUpEvent -= OnLevelUp;
        StartRewards();
    }

    private void StartRewards()
    {
        UpdateRewards();
        TryLapseDay();
        StartLapseDayRoutine();
    }

    private void UpdateRewards()
    {
        // Rewards whose day has passed are paid automatically, which changes the list.
        foreach (var reward in _rewards.ToList())
        {
            reward.UpdateState(CurrentDay);
            reward.TryAutoCollect(CurrentDay);
        }
        while (_rewards.Count(reward => reward.State == DailyRewardState.Collected) > CollectedRewardCount)
        {
            _rewards[0].CollectedEvent -= OnRewardCollected;
            _rewards.RemoveAt(0);
        }
        while (_rewards.Count < MaxRewardCount)
        {
            var reward = CreateNextReward();
            reward.UpdateState(CurrentDay);
            reward.CollectedEvent += OnRewardCollected;
            _rewards.Add(reward);
        }
    }

    private DailyProgressReward CreateNextReward()
    {
        var start = _rewards.Last()?.Target ?? 0;
        var determined = _properties.DeterminedRewards.First(reward => reward.Target > start);
        return new DailyProgressReward(
            determined?.Reward ?? _properties.RandomStreakRewards.PickRandom(),
            start,
            determined?.Target ?? start + _properties.RandomStreakTargetIncrement,
            _videoAdsManager, _level, _balance, _popupManager);
    }

    private void OnRewardCollected()
    {
        HasCollected = true;
        UpdateRewards();
        RewardCollectedEvent?.Invoke();
    }

    // No popup opens on a day that began with the automatic payment of an older reward.
    private void TryOpenPopup(bool isAskedFor = false)
    {
        if (IsUnlocked && (!HasCollected || (isAskedFor && HasPendingReward)) && !_popupManager.IsPopupRequested<DailyProgressPopupRequest>())
            _popupManager.RequestSinglePopup(new DailyProgressPopupRequest());
    }
}
