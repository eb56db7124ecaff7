using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Game data of all daily and ongoing quests.</summary>
public sealed class QuestsManagerProperties(IPropertyDictionaryRoot root) : IPropertyGroup<QuestsManagerProperties>
{
    public IReadOnlyList<OngoingQuestProperties> OngoingQuests { get; } =
        root.GetPropertyDictionariesWithType("ongoingQuest", group => new OngoingQuestProperties(group));

    public IReadOnlyList<DailyQuestProperties> DailyQuests { get; } =
        root.GetPropertyDictionariesWithType("dailyQuest", group => new DailyQuestProperties(group));

    /// <summary>
    /// The groups from which the daily quests are drawn. Each day uses the next group; when there is none, the last one is used again.
    /// </summary>
    public IReadOnlyList<QuestGroupProperties> QuestGroups { get; } =
        root.GetPropertyDictionariesWithType("questGroup", group => new QuestGroupProperties(group));

    /// <summary>The quest for completing all quests of a day.</summary>
    public DailyQuestProperties AllDailyQuestsQuest { get; } = new(root.GetPropertyDictionary("allDailyQuestsQuest"));

    public static QuestsManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root);
}
