using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Quests;

/// <summary>Reports achieved quests and collected rewards.</summary>
public interface IQuestAnalytics
{
    void QuestAchieved(string identifier, long targetAmount, Currency reward);

    void RewardCollected(string identifier, Currencies reward);
}

/// <summary>Counts the collected rewards of daily and ongoing quests in the statistics of the game.</summary>
public sealed class QuestAnalytics(GameStats gameStats) : IQuestAnalytics
{
    public void QuestAchieved(string identifier, long targetAmount, Currency reward)
    {
    }

    public void RewardCollected(string identifier, Currencies reward) => gameStats.QuestRewardClaimed(identifier);
}
