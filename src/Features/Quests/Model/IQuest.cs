using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>What the player sees of any quest.</summary>
public interface IQuest
{
    /// <summary>Hands over the previous and the new state.</summary>
    event Action<QuestState, QuestState>? StateChangedEvent;

    /// <summary>Hands over the old and the new progress.</summary>
    event Action<long, long>? ProgressChangedEvent;

    /// <summary>It would pay something else now.</summary>
    event Action? RewardChangedEvent;

    QuestType QuestType { get; }

    QuestState State { get; }

    ILocalizedString Description { get; }

    VideoMultipliedReward Reward { get; }

    long TargetAmount { get; }

    /// <summary>Never more than the target while the reward waits.</summary>
    long Progress { get; }

    /// <summary>Leads the player to where he can get on. Some quests only take time.</summary>
    QuestActions? QuestActions { get; }

    /// <summary>Pays the reward of an achieved quest, and nothing of any other.</summary>
    void Collect();
}
