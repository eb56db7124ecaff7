namespace Harborside.Game.Economy;

/// <summary>Reports the progress on a <see cref="RewardTrack"/> to analytics. Each feature uses its own event names.</summary>
public interface IRewardTrackAnalytics
{
    void OnMilestoneAchieved(RewardTrackMilestone milestone);

    void OnMilestoneCollected(RewardTrackMilestone milestone);
}
