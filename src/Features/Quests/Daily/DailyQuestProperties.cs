using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>A quest for one day. Its rewards are full amounts, half of which comes without a video.</summary>
[BalancePropertyClass("dailyQuest")]
[BalancePropertyClass("allDailyQuestsQuest", IsBaseKey = true)]
[BalanceFilledListProperties("randomTargets")]
[BalanceEquallySizedProperties("randomTargets", "shovelRewards", Currencies = "randomRewards")]
[BalanceCurrencyProperties("randomRewards", Minimum = 2)]
public sealed class DailyQuestProperties(IPropertyDictionary group) : SingleQuestProperties(group)
{
    /// <summary>What it pays instead while the player digs for rare decorations. Below 2 there is none.</summary>
    public IReadOnlyList<Currency> ShovelRewards { get; } =
        [.. group.GetPropertyList<long>("shovelRewards").Select(amount => new Currency(CurrencyType.Shovel, amount))];
}

/// <summary>The quests from which a day draws its own.</summary>
[BalancePropertyClass("questGroup")]
[BalanceFilledListProperties("identifiers")]
public sealed class QuestGroupProperties(IPropertyDictionary group)
{
    public IReadOnlyList<string> Identifiers { get; } = group.GetPropertyList<string>("identifiers");
}
