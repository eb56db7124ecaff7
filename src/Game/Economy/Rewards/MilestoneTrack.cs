namespace Harborside.Game.Economy;

/// <summary>Rewards for gaining more and more of one currency. They follow the balance until the track is released.</summary>
public abstract class MilestoneTrack
{
    private readonly Balance _balance;
    private readonly string _currency;

    /// <param name="startAmount">How much the player had when it began.</param>
    protected MilestoneTrack(Balance balance, string currency, long startAmount, IEnumerable<RewardTrackMilestone> milestones)
    {
        (_balance, _currency, StartAmount) = (balance, currency, startAmount);
        Milestones = [.. milestones.OrderBy(milestone => milestone.Milestone)];
        foreach (var milestone in Milestones)
        {
            milestone.AchievedEvent += OnMilestoneAchieved;
            milestone.CollectedEvent += OnMilestoneCollected;
        }
        balance.CurrenciesEarnedEvent += OnCurrenciesEarned;
    }

    public event Action? ProgressChangedEvent;

    /// <summary>The nearest first.</summary>
    public IReadOnlyList<RewardTrackMilestone> Milestones { get; }

    protected long StartAmount { get; }

    /// <summary>What was gained since the beginning and not spent again, at the last gain.</summary>
    protected long Progress { get; private set; }

    public void Release() => _balance.CurrenciesEarnedEvent -= OnCurrenciesEarned;

    protected abstract void OnMilestoneAchieved(RewardTrackMilestone milestone);

    protected abstract void OnMilestoneCollected(RewardTrackMilestone milestone);

    protected void UpdateProgress()
    {
        Progress = _balance.GetValue(_currency) - StartAmount;
        foreach (var milestone in Milestones)
            milestone.UpdateProgress(Progress);
        ProgressChangedEvent?.Invoke();
    }

    private void OnCurrenciesEarned(Currencies earned, CurrenciesEarnedReason reason)
    {
        if (earned.GetValue(_currency) > 0)
            UpdateProgress();
    }
}
