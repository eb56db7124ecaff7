using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The parts of a quest that views need.</summary>
public interface IQuest
{
    /// <summary>Raised with the previous and the new state.</summary>
    event Action<QuestState, QuestState>? StateChangedEvent;

    /// <summary>Raised with the old and the new progress.</summary>
    event Action<long, long>? ProgressChangedEvent;

    event Action? RewardChangedEvent;

    QuestType QuestType { get; }

    QuestState State { get; }

    ILocalizedString Description { get; }

    VideoMultipliedReward Reward { get; }

    long TargetAmount { get; }

    /// <summary>Equal to the target amount while the reward can be collected.</summary>
    long Progress { get; }

    /// <summary>Whether the player has opened the reward. Then it is theirs, even if they don't collect it in time.</summary>
    bool IsOpened { get; set; }

    /// <summary>Pays the reward if the quest is achieved, and otherwise does nothing.</summary>
    void Collect();
}
