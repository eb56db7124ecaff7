using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Social;

/// <summary>A series of rewards for friend points. Follows the balance until <see cref="Release"/> is called.</summary>
public sealed class FriendPointRewardTrack : IStorable
{
    private const string MilestonesKey = "Milestones";

    private readonly Game _game;
    private readonly long _startValue;

    /// <param name="storage">Contains which rewards were collected. Everything else comes from the game data.</param>
    /// <param name="startValue">The total of friend points at which the track begins.</param>
    public FriendPointRewardTrack(StorageDictionary storage, FriendPointRewardTrackProperties properties, Game game, long startValue)
    {
        (_game, _startValue) = (game, startValue);
        var collected = storage.GetModels(MilestonesKey, node => new FriendPointRewardsMilestone(node, game))
            .Where(milestone => milestone.IsCollected).Select(milestone => milestone.Milestone).ToHashSet();
        Milestones = [.. properties.AllMilestoneProperties.Select(milestone => new FriendPointRewardsMilestone(milestone, game, startValue))
            .OrderBy(milestone => milestone.Milestone)];
        foreach (var milestone in Milestones)
        {
            milestone.UpdateCollected(collected.Contains(milestone.Milestone));
            milestone.CollectedEvent += OnMilestoneCollected;
        }
        game.Balance.BalanceChangedEvent += OnBalanceChanged;
    }

    public event Action<FriendPointRewardsMilestone>? MilestoneCollectedEvent;

    /// <inheritdoc cref="FriendPointRewardsManager.CanCollectMilestoneChangedEvent"/>
    public event Action<bool>? CanCollectMilestoneChangedEvent;

    /// <summary>In ascending order.</summary>
    public IReadOnlyList<FriendPointRewardsMilestone> Milestones { get; }

    public FriendPointRewardsMilestone LastMilestone => Milestones[^1];

    public bool CanCollectMilestone => Milestones.Any(milestone => milestone.CanCollect);

    public int MilestonesCollectableCount => Milestones.Count(milestone => milestone.CanCollect);

    /// <summary>Returns the progress from the last to the next milestone, from 0 to 1.</summary>
    public float GetCurrentMilestoneProgress(long friendPoints)
    {
        var last = _startValue;
        foreach (var milestone in Milestones)
        {
            if (friendPoints < milestone.Milestone)
                return (float)(friendPoints - last) / (milestone.Milestone - last);
            last = milestone.Milestone;
        }
        return 1;
    }

    public void Release() => _game.Balance.BalanceChangedEvent -= OnBalanceChanged;

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(MilestonesKey, Milestones);
        return storage;
    }

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        var (old, points) = (before.GetValue(CurrencyType.FriendPoint), now.GetValue(CurrencyType.FriendPoint));
        var reached = Milestones.Where(milestone => old < milestone.Milestone && milestone.Milestone <= points).ToList();
        reached.ForEach(milestone => Analytics.MilestoneAchieved(milestone.Milestone));
        if (reached.Count > 0)
            CanCollectMilestoneChangedEvent?.Invoke(CanCollectMilestone);
    }

    private void OnMilestoneCollected(BaseRewardTrackMilestone milestone)
    {
        MilestoneCollectedEvent?.Invoke((FriendPointRewardsMilestone)milestone);
        CanCollectMilestoneChangedEvent?.Invoke(CanCollectMilestone);
    }
}
