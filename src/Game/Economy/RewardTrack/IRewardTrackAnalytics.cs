namespace Harborside.Game.Economy;

/// <summary>How the owner of a track reports what happens on it.</summary>
public interface IRewardTrackAnalytics
{
    void OnMilestoneAchieved(RewardTrackMilestone milestone);

    void OnMilestoneCollected(RewardTrackMilestone milestone);
}
