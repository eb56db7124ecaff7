using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Quests;

/// <summary>Who is told how the quests of a family fare.</summary>
public interface IQuestAnalytics
{
    void QuestAchieved(string identifier);

    void RewardCollected(string identifier, Currencies reward);
}

/// <summary>Counts the rewards of daily and ongoing quests.</summary>
public sealed class QuestAnalytics(GameStats gameStats) : IQuestAnalytics
{
    public void QuestAchieved(string identifier)
    {
    }

    public void RewardCollected(string identifier, Currencies reward) => gameStats.QuestRewardClaimed(identifier);
}
