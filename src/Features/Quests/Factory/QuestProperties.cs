using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>What all quests have in the game data.</summary>
public abstract class QuestProperties(IPropertyDictionary group)
{
    /// <summary>The name by which saves know it.</summary>
    public string Identifier { get; } = group.GetOptionalProperty("identifier", group.BaseKey);

    public QuestType QuestType { get; } = group.GetProperty<QuestType>("questType");
}

/// <summary>A quest whose target is drawn from a list, each with its own reward.</summary>
public abstract class SingleQuestProperties(IPropertyDictionary group) : QuestProperties(group)
{
    /// <summary>Whole amounts, or shares below 1 of what the player has.</summary>
    public IReadOnlyList<decimal> RandomTargets { get; } = group.GetPropertyList<decimal>("randomTargets");

    /// <summary>The least that a share may ask for.</summary>
    public long RandomTargetsMinimum { get; } = group.GetOptionalProperty("randomTargetsMinimum", 1L);

    public IReadOnlyList<Currency> RandomRewards { get; } = group.GetPropertyList<Currency>("randomRewards");
}
