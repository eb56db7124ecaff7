namespace Harborside.Game.Economy;

/// <summary>Reports what happens on a <see cref="RewardTrack"/>; every feature has names of its own for it.</summary>
public interface IRewardTrackAnalytics
{
    void OnMilestoneAchieved(RewardTrackMilestone milestone);

    void OnMilestoneCollected(RewardTrackMilestone milestone);
}
