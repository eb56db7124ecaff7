namespace Harborside.Game.Economy;

/// <summary>A series of rewards for gaining a currency. Follows the balance until <see cref="Release"/> is called.</summary>
public abstract class MilestoneTrack
{
    private readonly Balance _balance;
    private readonly string _currency;

    /// <param name="startAmount">The amount that the player had when the track began.</param>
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

    /// <summary>In ascending order.</summary>
    public IReadOnlyList<RewardTrackMilestone> Milestones { get; }

    protected long StartAmount { get; }

    /// <summary>The amount that was gained since the beginning and not spent again, as of the last gain.</summary>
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
