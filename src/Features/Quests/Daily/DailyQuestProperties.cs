using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Game data of a daily quest. The player gets the full reward for watching a video, otherwise half of it.</summary>
[BalancePropertyClass("dailyQuest")]
[BalancePropertyClass("allDailyQuestsQuest", IsBaseKey = true)]
[BalanceEquallySizedProperties("shovelRewards", "randomRewards")]
public sealed class DailyQuestProperties(IPropertyDictionary group) : SingleQuestProperties(group)
{
    /// <summary>
    /// Rewards in shovels, which replace the normal ones while the player digs for rare decorations. Amounts below 2 aren't used.
    /// </summary>
    [BalanceProperty("shovelRewards", ParseType = typeof(IReadOnlyList<long>))]
    public IReadOnlyList<Currency> ShovelRewards { get; } =
        [.. group.GetPropertyList<long>("shovelRewards").Select(amount => Currency.ShovelCurrency(amount))];
}

/// <summary>The quests from which those of a day are drawn.</summary>
[BalancePropertyClass("questGroup")]
public sealed class QuestGroupProperties(IPropertyDictionary group)
{
    [BalanceProperty("identifiers")]
    public IReadOnlyList<string> Identifiers { get; } = group.GetPropertyList<string>("identifiers");
}
