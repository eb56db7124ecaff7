using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>
/// Milestones along the gain of one currency, counted from what the player held when the track began. It follows the balance until it is
/// released.
/// </summary>
public sealed class RewardTrack : IStorable
{
    private const string StartAmountKey = "StartAmount";
    private const string RewardsKey = "Rewards";
    private const string LastShownPercentageKey = "LastShownPercentage";

    private readonly StorageDictionary _storage;
    private readonly Balance _balance;
    private readonly IRewardTrackAnalytics _analytics;
    private readonly CurrencyType _trackedCurrency;
    private readonly long _startAmount;
    private readonly List<RewardTrackMilestone> _rewards;
    private long _progress;

    public RewardTrack(
        RewardTrackProperties properties, Balance balance, RewardDistributor rewardDistributor, IRewardTrackAnalytics analytics,
        CurrencyType trackedCurrency)
        : this(
            new StorageDictionary(), balance, analytics, trackedCurrency, balance.GetValue(trackedCurrency),
            properties.Rewards.Select(milestone => new RewardTrackMilestone(milestone, rewardDistributor)))
    {
    }

    public RewardTrack(
        StorageDictionary storage, RewardDistributor rewardDistributor, BuildingPropertiesList buildings, Balance balance,
        IRewardTrackAnalytics analytics, CurrencyType trackedCurrency)
        : this(
            storage, balance, analytics, trackedCurrency, storage.Get(StartAmountKey, 0L),
            storage.GetModels(RewardsKey, node => new RewardTrackMilestone(node, buildings, rewardDistributor)))
    {
        LastShownProgressPercentage = storage.Get(LastShownPercentageKey, 0f);
        UpdateProgress();
    }

    private RewardTrack(
        StorageDictionary storage, Balance balance, IRewardTrackAnalytics analytics, CurrencyType trackedCurrency, long startAmount,
        IEnumerable<RewardTrackMilestone> rewards)
    {
        _storage = storage;
        _balance = balance;
        _analytics = analytics;
        _trackedCurrency = trackedCurrency;
        _startAmount = startAmount;
        _rewards = [.. rewards.Where(reward => reward.IsValid).OrderBy(reward => reward.Milestone)];
        foreach (var reward in _rewards)
        {
            reward.AchievedEvent += analytics.OnMilestoneAchieved;
            reward.CollectedEvent += OnRewardCollected;
        }
        balance.CurrenciesEarnedEvent += OnCurrenciesEarned;
    }

    /// <summary>Hands over the milestone, and whether it is the last one.</summary>
    public event Action<RewardTrackMilestone, bool>? RewardCollectedEvent;

    public event Action? ProgressChangedEvent;

    /// <summary>By ascending milestone.</summary>
    public IReadOnlyList<RewardTrackMilestone> Rewards => _rewards;

    public bool HasPendingRewards => _rewards.Exists(reward => reward.CanCollect);

    public bool IsCompleted => _rewards.TrueForAll(reward => reward.IsCollected);

    /// <inheritdoc cref="GetProgressPercent"/>
    public float ProgressPercentage => GetProgressPercent(_progress);

    public float TotalProgressPercentage => _rewards.Count > 0 ? _progress / (float)_rewards[^1].Milestone : 0;

    /// <summary>How far the bar has been shown to the player; it never goes back.</summary>
    public float LastShownProgressPercentage { get; private set; }

    public void SetLastShowProgress(float percentage) => LastShownProgressPercentage = Math.Max(LastShownProgressPercentage, percentage);

    /// <summary>How full a bar is in which every milestone has an equal part. It stops at the first reward that isn't collected.</summary>
    public float GetProgressPercent(long progress)
    {
        if (_rewards.Count == 0)
            return 0;
        var index = _rewards.FindIndex(reward => !reward.IsCollected);
        if (index < 0)
            return 1;
        var (start, end) = (index > 0 ? _rewards[index - 1].Milestone : 0, _rewards[index].Milestone);
        return (index + (Math.Min(progress, end) - start) / (float)(end - start)) / _rewards.Count;
    }

    /// <summary>The next one to reach or to collect; at the end the last one.</summary>
    public RewardTrackMilestone? GetMostRelevantMilestone() => _rewards.Find(reward => !reward.IsCollected) ?? _rewards.Last();

    public void Release() => _balance.CurrenciesEarnedEvent -= OnCurrenciesEarned;

    public StorageDictionary Serialize()
    {
        _storage.Set(StartAmountKey, _startAmount);
        _storage.Set(RewardsKey, _rewards);
        _storage.Set(LastShownPercentageKey, LastShownProgressPercentage);
        return _storage;
    }

    private void OnCurrenciesEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (currencies.ContainsPositive(_trackedCurrency))
            UpdateProgress();
    }

    private void UpdateProgress()
    {
        _progress = _balance.GetValue(_trackedCurrency) - _startAmount;
        _rewards.ForEach(reward => reward.UpdateProgress(_progress));
        ProgressChangedEvent?.Invoke();
    }

    private void OnRewardCollected(RewardTrackMilestone milestone)
    {
        _analytics.OnMilestoneCollected(milestone);
        RewardCollectedEvent?.Invoke(milestone, milestone == _rewards[^1]);
    }
}
