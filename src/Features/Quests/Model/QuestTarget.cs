using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>How much a quest asks for, and what it pays.</summary>
public abstract class QuestTarget : IStorable
{
    /// <summary>The quest would pay something else now.</summary>
    public event Action? RewardChangedEvent;

    public abstract long TargetAmount { get; }

    public abstract VideoMultipliedReward Reward { get; }

    /// <summary>Whether the quest is finished for good.</summary>
    public abstract bool Completed { get; }

    public virtual void Release()
    {
    }

    /// <summary>Gives what is to be paid, and moves on.</summary>
    public abstract Currency Collect();

    public abstract StorageDictionary Serialize();

    protected void OnRewardChanged() => RewardChangedEvent?.Invoke();
}
