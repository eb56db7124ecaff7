using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>
/// A reward for gaining a certain amount of a currency. Once achieved, it stays achieved even if the player spends the currency.
/// </summary>
public sealed class RewardTrackMilestone : IStorable
{
    private const string MilestoneKey = "Milestone";
    private const string IsAchievedKey = "IsAchieved";
    private const string IsCollectedKey = "IsCollected";
    private const string RewardKey = "Reward";

    private readonly RewardDistributor _rewardDistributor;
    private long _progress;

    public RewardTrackMilestone(long milestone, Reward reward, RewardDistributor rewardDistributor, bool isCollected = false)
    {
        _rewardDistributor = rewardDistributor;
        Milestone = milestone;
        Reward = new Reward(reward);
        IsCollected = isCollected;
    }

    public RewardTrackMilestone(StorageDictionary storage, BuildingPropertiesList buildings, RewardDistributor rewardDistributor)
    {
        _rewardDistributor = rewardDistributor;
        Milestone = storage.Get(MilestoneKey, -1L);
        IsAchieved = storage.Get(IsAchievedKey, false);
        IsCollected = storage.Get(IsCollectedKey, false);
        Reward = storage.GetReward(RewardKey, buildings);
    }

    public event Action<RewardTrackMilestone>? AchievedEvent;

    public event Action<RewardTrackMilestone>? CollectedEvent;

    public event Action? ProgressChangedEvent;

    /// <summary>The name of the currency that is to be gained.</summary>
    public string TrackedCurrency { get; init; } = "";

    public long Milestone { get; }

    public Reward Reward { get; }

    public bool IsAchieved { get; private set; }

    public bool IsCollected { get; private set; }

    public bool CanCollect => IsAchieved && !IsCollected;

    public long ProgressRemaining => Math.Max(0, Milestone - _progress);

    /// <summary>Whether the milestone can be reached and has a reward.</summary>
    public bool IsValid => Milestone > 0 && !Reward.IsEmpty;

    public void UpdateProgress(long progress)
    {
        _progress = progress;
        var isReached = !IsAchieved && progress >= Milestone;
        IsAchieved |= isReached;
        ProgressChangedEvent?.Invoke();
        if (isReached)
            AchievedEvent?.Invoke(this);
    }

    /// <inheritdoc cref="RewardDistributor.AddPendingReward"/>
    public void Collect(BuildingObtainSource source, CurrenciesEarnedReason reason, decimal xpMultiplier = 1) =>
        Collect(reward => _rewardDistributor.AddPendingReward(reward, source, reason, xpMultiplier, earnSource: this));

    /// <param name="give">Pays the reward.</param>
    public void Collect(Action<Reward> give)
    {
        if (IsCollected)
        {
            Log.Warning("RewardTrackMilestone has already been collected. It cannot be earned again.");
            return;
        }
        IsCollected = true;
        give(Reward);
        CollectedEvent?.Invoke(this);
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(MilestoneKey, Milestone);
        storage.Set(IsAchievedKey, IsAchieved);
        storage.Set(IsCollectedKey, IsCollected);
        storage.Set(RewardKey, Reward);
        return storage;
    }
}
