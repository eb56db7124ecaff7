using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Game data that all types of quests have.</summary>
public abstract class QuestProperties(IPropertyDictionary group)
{
    /// <summary>The key of the quest in saves.</summary>
    [BalanceProperty("identifier", RequiredKey = false, Overridable = false)]
    public string Identifier { get; } = group.GetOptionalProperty("identifier", group.BaseKey);

    [BalanceProperty("questType", Overridable = false)]
    public QuestType QuestType { get; } = group.GetProperty<QuestType>("questType");
}

/// <summary>Game data of a quest whose target is picked from a list. Each target has its own reward.</summary>
[BalanceEquallySizedProperties("randomTargets", "randomRewards")]
public abstract class SingleQuestProperties(IPropertyDictionary group) : QuestProperties(group)
{
    /// <summary>Whole numbers are amounts; values below 1 are shares of what the player has.</summary>
    [BalanceProperty("randomTargets")]
    public IReadOnlyList<decimal> RandomTargets { get; } = group.GetPropertyList<decimal>("randomTargets");

    /// <summary>The smallest amount for a target that is a share.</summary>
    [BalanceProperty("randomTargetsMinimum", RequiredKey = false)]
    public long RandomTargetsMinimum { get; } = group.GetOptionalProperty("randomTargetsMinimum", 1L);

    [BalanceProperty("randomRewards")]
    public IReadOnlyList<Currency> RandomRewards { get; } = group.GetPropertyList<Currency>("randomRewards");
}
