using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Manages the ongoing quests, whose targets rise each time the player reaches them.</summary>
public sealed class OngoingQuestsManager : IStorable
{
    private const string OngoingQuestsKey = "OngoingQuests";

    private readonly List<Quest> _ongoingQuests = [];

    public OngoingQuestsManager(StorageDictionary storage, IReadOnlyList<OngoingQuestProperties> properties, QuestFactory questFactory)
    {
        var quests = storage.GetStorageDict(OngoingQuestsKey);
        foreach (var quest in properties)
        {
            if (questFactory.CreateOngoingQuest(quests.GetStorageDict(quest.Identifier), quest) is { } created)
                Add(created);
        }
        HadUncollectedQuestAtStart = HasUncollectedQuest;
    }

    /// <summary>Raised with the number of rewards that can be collected.</summary>
    public event Action<int>? AchievedQuestCountChangedEvent;

    public event Action? QuestCollectedEvent;

    public IReadOnlyList<Quest> OngoingQuests => _ongoingQuests;

    public int OngoingQuestsAchievedCount => _ongoingQuests.Count(quest => quest.State == QuestState.Achieved);

    public bool HasUncollectedQuest => _ongoingQuests.Exists(quest => quest.State == QuestState.Achieved);

    public bool HadUncollectedQuestAtStart { get; }

    /// <summary>Sorts the quests by progress, the nearly completed ones first.</summary>
    public void SortQuests() => _ongoingQuests.OrderByNonAlloc(
        quest => quest.ProgressPercent, false, quest => quest.Identifier.Length, true, quest => quest.Identifier, true);

    public StorageDictionary Serialize()
    {
        var quests = new StorageDictionary();
        foreach (var quest in _ongoingQuests)
            quests.Set(quest.Identifier, quest);
        var storage = new StorageDictionary();
        storage.Set(OngoingQuestsKey, quests);
        return storage;
    }

    private void Add(Quest quest)
    {
        quest.StateChangedEvent += (_, _) => AchievedQuestCountChangedEvent?.Invoke(OngoingQuestsAchievedCount);
        quest.RewardCollectedEvent += () => QuestCollectedEvent?.Invoke();
        _ongoingQuests.Add(quest);
    }
}
