using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>
/// A reward that the player can collect while they have a certain amount of a currency. <see cref="RewardTrackMilestone"/> is for currencies that the player
/// also spends.
/// </summary>
public abstract class BaseRewardTrackMilestone : IStorable
{
    private const string MilestoneKey = "Milestone", IsCollectedKey = "IsCollected", RewardKey = "Reward";

    private readonly Balance _balance;
    private readonly RewardDistributor _rewardDistributor;
    private readonly long _milestone;

    protected BaseRewardTrackMilestone(BaseMilestoneProperties properties, Balance balance, RewardDistributor rewardDistributor)
    {
        _balance = balance;
        _rewardDistributor = rewardDistributor;
        _milestone = properties.Milestone;
        Reward = new Reward(properties.Reward);
    }

    protected BaseRewardTrackMilestone(
        StorageDictionary storage, Balance balance, RewardDistributor rewardDistributor, BuildingPropertiesList buildings)
    {
        _balance = balance;
        _rewardDistributor = rewardDistributor;
        _milestone = storage.Get(MilestoneKey, 0L);
        IsCollected = storage.Get(IsCollectedKey, false);
        Reward = storage.GetReward(RewardKey, buildings);
    }

    public event Action<BaseRewardTrackMilestone>? CollectedEvent;

    public abstract CurrencyType CurrencyType { get; }

    public abstract BuildingObtainSource BuildingObtainSource { get; }

    public abstract CurrenciesEarnedReason CurrenciesEarnedReason { get; }

    /// <summary>The amount that the player needs.</summary>
    public virtual long Milestone => _milestone;

    public Reward Reward { get; }

    public bool IsCollected { get; private set; }

    /// <summary>The amount that the player has.</summary>
    public long Progress => _balance.GetValue(CurrencyType);

    public bool IsReached => Progress >= Milestone;

    /// <summary>The amount that is missing; negative if the player has more than needed.</summary>
    public long Remaining => Milestone - Progress;

    public bool CanCollect => IsReached && !IsCollected;

    /// <summary>Collects the reward. Returns false if the player can't have it now.</summary>
    public bool TryCollect(object? earnSource = null)
    {
        if (!CanCollect)
            return false;
        ForceCollect(earnSource);
        return true;
    }

    /// <summary>Collects the reward even if the player doesn't have the amount yet, but not twice.</summary>
    /// <param name="earnSource">The object from which the reward flies; null for the milestone itself.</param>
    public void ForceCollect(object? earnSource = null)
    {
        if (IsCollected)
            return;
        IsCollected = true;
        _rewardDistributor.AddPendingReward(Reward, BuildingObtainSource, CurrenciesEarnedReason, earnSource: earnSource ?? this);
        CollectedEvent?.Invoke(this);
    }

    /// <summary>Changes whether the reward was collected, without paying it.</summary>
    public void UpdateCollected(bool isCollected) => IsCollected = isCollected;

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(MilestoneKey, Milestone);
        storage.Set(IsCollectedKey, IsCollected);
        storage.Set(RewardKey, Reward);
        return storage;
    }
}
