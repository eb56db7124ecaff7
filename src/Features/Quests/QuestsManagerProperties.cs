using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>All quests of the game.</summary>
public sealed class QuestsManagerProperties(IPropertyDictionaryRoot root) : IPropertyGroup<QuestsManagerProperties>
{
    public IReadOnlyList<OngoingQuestProperties> OngoingQuests { get; } =
        root.GetPropertyDictionariesWithType("ongoingQuest", group => new OngoingQuestProperties(group));

    public IReadOnlyList<DailyQuestProperties> DailyQuests { get; } =
        root.GetPropertyDictionariesWithType("dailyQuest", group => new DailyQuestProperties(group));

    /// <summary>A day takes its quests from the next group, and in the end always from the last one.</summary>
    public IReadOnlyList<QuestGroupProperties> QuestGroups { get; } =
        root.GetPropertyDictionariesWithType("questGroup", group => new QuestGroupProperties(group));

    /// <summary>Asks for a number of daily quests.</summary>
    public DailyQuestProperties AllDailyQuestsQuest { get; } = new(root.GetPropertyDictionary("allDailyQuestsQuest"));

    public static QuestsManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root);
}
