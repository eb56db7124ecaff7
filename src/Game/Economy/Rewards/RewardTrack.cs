using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>
/// A series of rewards for gaining a currency, counted from the amount that the player has when it begins. The feature saves it, lets the player collect the
/// rewards, and releases it at the end. <see cref="RewardTrackView"/> shows it.
/// </summary>
public sealed class RewardTrack : IStorable
{
    private const string StartAmountKey = "StartAmount", RewardsKey = "Rewards", LastShownPercentageKey = "LastShownPercentage";

    private readonly Balance _balance;
    private readonly IRewardTrackAnalytics _analytics;
    private readonly string _currency;
    private readonly long _startAmount;

    public RewardTrack(
        RewardTrackProperties properties, Balance balance, RewardDistributor rewardDistributor, IRewardTrackAnalytics analytics, string currency)
        : this(
            balance, analytics, currency, balance.GetValue(currency),
            properties.Rewards.Select(reward => new RewardTrackMilestone(reward.Milestone, reward.Reward, rewardDistributor) { TrackedCurrency = currency }))
    {
    }

    /// <summary>Loads a track from a save.</summary>
    public RewardTrack(
        StorageDictionary storage, RewardDistributor rewardDistributor, BuildingPropertiesList buildings, Balance balance,
        IRewardTrackAnalytics analytics, string currency)
        : this(
            balance, analytics, currency, storage.Get(StartAmountKey, 0L),
            storage.GetModels(RewardsKey, node => new RewardTrackMilestone(node, buildings, rewardDistributor) { TrackedCurrency = currency }))
    {
        LastShownProgressPercentage = storage.Get(LastShownPercentageKey, 0f);
        UpdateProgress();
    }

    private RewardTrack(
        Balance balance, IRewardTrackAnalytics analytics, string currency, long startAmount, IEnumerable<RewardTrackMilestone> milestones)
    {
        _balance = balance;
        _analytics = analytics;
        _currency = currency;
        _startAmount = startAmount;
        Rewards = [.. milestones.Where(milestone => milestone.IsValid).OrderBy(milestone => milestone.Milestone)];
        foreach (var milestone in Rewards)
        {
            milestone.AchievedEvent += analytics.OnMilestoneAchieved;
            milestone.CollectedEvent += OnMilestoneCollected;
        }
        balance.CurrenciesEarnedEvent += OnCurrenciesEarned;
    }

    public event Action? ProgressChangedEvent;

    /// <summary>Raised with the collected milestone, and with whether it was the last one of the track.</summary>
    public event Action<RewardTrackMilestone, bool>? RewardCollectedEvent;

    /// <summary>In ascending order.</summary>
    public IReadOnlyList<RewardTrackMilestone> Rewards { get; }

    public bool HasPendingRewards => Rewards.Any(milestone => milestone.CanCollect);

    public bool IsCompleted => Rewards.All(milestone => milestone.IsCollected);

    /// <inheritdoc cref="GetProgressPercent"/>
    public float ProgressPercentage => GetProgressPercent(Progress);

    /// <summary>The progress as a share of the last milestone.</summary>
    public float TotalProgressPercentage => Rewards is [.., var last] ? (float)Progress / last.Milestone : 0;

    /// <summary>The highest progress that the player has seen.</summary>
    public float LastShownProgressPercentage { get; private set; }

    /// <summary>The amount that was gained since the beginning and not spent again, as of the last gain.</summary>
    private long Progress { get; set; }

    /// <summary>
    /// Returns how full the progress bar is. Every milestone has an equal part of the bar, which fills between the previous milestone and
    /// this one. A part only begins to fill when the previous reward has been collected.
    /// </summary>
    public float GetProgressPercent(long progress)
    {
        if (Rewards.Count == 0)
            return 0;
        var next = Rewards.TakeWhile(milestone => milestone.IsCollected).Count();
        if (next == Rewards.Count)
            return 1;
        var (start, end) = (next == 0 ? 0 : Rewards[next - 1].Milestone, Rewards[next].Milestone);

        // If the player spends the currency, the full parts stay full.
        var share = progress >= end ? 1 : Math.Max(0, (float)(progress - start) / (end - start));
        return (next + share) / Rewards.Count;
    }

    /// <summary>Returns the milestone to show first: the next one that can be reached or collected, otherwise the last one.</summary>
    public RewardTrackMilestone? GetMostRelevantMilestone() =>
        Rewards.FirstOrDefault(milestone => !milestone.IsAchieved || !milestone.IsCollected) ?? Rewards.LastOrDefault();

    public void SetLastShowProgress(float progress) => LastShownProgressPercentage = Math.Max(LastShownProgressPercentage, progress);

    public void Release() => _balance.CurrenciesEarnedEvent -= OnCurrenciesEarned;

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(StartAmountKey, _startAmount);
        storage.Set(RewardsKey, Rewards);
        storage.Set(LastShownPercentageKey, LastShownProgressPercentage);
        return storage;
    }

    private void OnCurrenciesEarned(Currencies earned, CurrenciesEarnedReason reason)
    {
        if (earned.GetValue(_currency) > 0)
            UpdateProgress();
    }

    private void UpdateProgress()
    {
        Progress = _balance.GetValue(_currency) - _startAmount;
        foreach (var milestone in Rewards)
            milestone.UpdateProgress(Progress);
        ProgressChangedEvent?.Invoke();
    }

    private void OnMilestoneCollected(RewardTrackMilestone milestone)
    {
        _analytics.OnMilestoneCollected(milestone);
        RewardCollectedEvent?.Invoke(milestone, milestone == Rewards[^1]);
    }
}
