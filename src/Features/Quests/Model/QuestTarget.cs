using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>The amount that a quest asks for, and the reward.</summary>
public abstract class QuestTarget : IStorable
{
    public event Action? RewardChangedEvent;

    public abstract long TargetAmount { get; }

    public abstract VideoMultipliedReward Reward { get; }

    /// <summary>Whether the quest is finished for good.</summary>
    public abstract bool Completed { get; }

    public virtual void Release()
    {
    }

    /// <summary>Returns the reward to be paid, and moves on to the next target if there is one.</summary>
    public abstract Currency Collect();

    public abstract StorageDictionary Serialize();

    protected void OnRewardChanged() => RewardChangedEvent?.Invoke();
}
