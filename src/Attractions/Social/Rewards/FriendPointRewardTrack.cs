using Harborside.Game.Analytics;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>
/// Rewards for so many friend points. Their milestones are counted from the player's very first point on. It follows the balance until it
/// is released.
/// </summary>
public sealed class FriendPointRewardTrack : IStorable
{
    private const string MilestonesKey = "Milestones";

    private readonly Balance _balance;

    /// <param name="storage">Says what has been collected already; everything else is the game data's.</param>
    /// <param name="startValue">With how many points the track begins.</param>
    public FriendPointRewardTrack(StorageDictionary storage, FriendPointRewardTrackProperties properties, Core.Game game, long startValue)
    {
        _balance = game.Balance;
        var collected = storage.GetModels(
                MilestonesKey, node => new RewardTrackMilestone(node, game.Properties.BuildingPropertiesList, game.RewardDistributor))
            .Where(milestone => milestone.IsCollected).Select(milestone => milestone.Milestone).ToHashSet();
        Milestones =
        [
            .. properties.AllMilestoneProperties.Select(milestone => (Milestone: startValue + milestone.Milestone, milestone.Reward))
                .OrderBy(milestone => milestone.Milestone)
                .Select(milestone => new RewardTrackMilestone(
                    milestone.Milestone, milestone.Reward, game.RewardDistributor, collected.Contains(milestone.Milestone))),
        ];
        foreach (var milestone in Milestones)
        {
            milestone.UpdateProgress(_balance.GetValue(CurrencyType.FriendPoint));
            milestone.AchievedEvent += OnMilestoneAchieved;
            milestone.CollectedEvent += OnMilestoneCollected;
        }
        _balance.BalanceChangedEvent += OnBalanceChanged;
    }

    public event Action<RewardTrackMilestone>? MilestoneCollectedEvent;

    public event Action? CollectableMilestonesChangedEvent;

    /// <summary>The nearest first.</summary>
    public IReadOnlyList<RewardTrackMilestone> Milestones { get; }

    public RewardTrackMilestone LastMilestone => Milestones[^1];

    public int MilestonesCollectableCount => Milestones.Count(milestone => milestone.CanCollect);

    public void Release() => _balance.BalanceChangedEvent -= OnBalanceChanged;

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(MilestonesKey, Milestones);
        return storage;
    }

    private static void OnMilestoneAchieved(RewardTrackMilestone milestone) => AnalyticsEvents.FriendPointMilestoneAchieved(milestone.Milestone);

    private void OnMilestoneCollected(RewardTrackMilestone milestone)
    {
        MilestoneCollectedEvent?.Invoke(milestone);
        CollectableMilestonesChangedEvent?.Invoke();
    }

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flyingData)
    {
        var points = now.GetValue(CurrencyType.FriendPoint);
        if (points == before.GetValue(CurrencyType.FriendPoint))
            return;
        var count = MilestonesCollectableCount;
        foreach (var milestone in Milestones)
            milestone.UpdateProgress(points);
        if (MilestonesCollectableCount != count)
            CollectableMilestonesChangedEvent?.Invoke();
    }
}
