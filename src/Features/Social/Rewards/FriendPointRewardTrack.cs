using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Social;

/// <summary>
/// A series of rewards for friend points. The milestones are totals of all friend points that the player has ever earned.
/// </summary>
/// <param name="storage">Contains which rewards were collected. Everything else comes from the game data.</param>
/// <param name="properties">The game data of the track.</param>
/// <param name="startValue">The total of friend points at which the track begins.</param>
public sealed class FriendPointRewardTrack(StorageDictionary storage, FriendPointRewardTrackProperties properties, Game game, long startValue)
    : MilestoneTrack(
        game.Balance, CurrencyType.FriendPoint.ToCurrencyString(), startAmount: 0, CreateMilestones(storage, properties, game, startValue)),
        IStorable
{
    private const string MilestonesKey = "Milestones";

    public event Action<RewardTrackMilestone>? MilestoneCollectedEvent;

    public event Action? CollectableMilestonesChangedEvent;

    public RewardTrackMilestone LastMilestone => Milestones[^1];

    public int MilestonesCollectableCount => Milestones.Count(milestone => milestone.CanCollect);

    /// <summary>Returns the progress from the last to the next milestone, from 0 to 1.</summary>
    public float GetCurrentMilestoneProgress(long friendPoints)
    {
        var last = startValue;
        foreach (var milestone in Milestones)
        {
            if (friendPoints < milestone.Milestone)
                return (float)(friendPoints - last) / (milestone.Milestone - last);
            last = milestone.Milestone;
        }
        return 1;
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(MilestonesKey, Milestones);
        return storage;
    }

    protected override void OnMilestoneAchieved(RewardTrackMilestone milestone)
    {
        Analytics.MilestoneAchieved(milestone.Milestone);
        CollectableMilestonesChangedEvent?.Invoke();
    }

    protected override void OnMilestoneCollected(RewardTrackMilestone milestone)
    {
        MilestoneCollectedEvent?.Invoke(milestone);
        CollectableMilestonesChangedEvent?.Invoke();
    }

    // Updates the progress before the milestones are used, so that those reached earlier raise no events.
    private static IEnumerable<RewardTrackMilestone> CreateMilestones(
        StorageDictionary storage, FriendPointRewardTrackProperties properties, Game game, long startValue)
    {
        var collected = storage.GetModels(
                MilestonesKey, node => new RewardTrackMilestone(node, game.Properties.BuildingPropertiesList, game.RewardDistributor))
            .Where(milestone => milestone.IsCollected).Select(milestone => milestone.Milestone).ToHashSet();
        foreach (var reward in properties.AllMilestoneProperties)
        {
            var threshold = startValue + reward.Milestone;
            var milestone = new RewardTrackMilestone(threshold, reward.Reward, game.RewardDistributor, collected.Contains(threshold));
            milestone.UpdateProgress(game.Balance.GetValue(CurrencyType.FriendPoint));
            yield return milestone;
        }
    }
}
