using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Manages the three quests of each day, and one more for completing all of them.</summary>
public sealed class DailyQuestsManager : IStorable
{
    public const int MaxDailyQuests = 3;
    private const string DailyQuestsKey = "DailyQuests";
    private const string DailyQuestGroupIndexKey = "DailyQuestGroupIndex";
    private const string AllDailyQuestsQuestKey = "AllDailyQuestsQuest";
    private const string ShownHUDBadgeKey = "ShownHUDBadge";

    private readonly QuestsManagerProperties _properties;
    private readonly QuestFactory _questFactory;
    private readonly GameStats _gameStats;
    private readonly DailyManager _questsManager;
    private readonly List<Quest> _dailyQuests = [];
    private int? _dailyQuestGroupIndex;
    private bool _hasShownHUDBadgeToday;

    public DailyQuestsManager(
        StorageDictionary storage, QuestsManagerProperties properties, QuestFactory questFactory, GameStats gameStats, DailyManager questsManager)
    {
        _properties = properties;
        _questFactory = questFactory;
        _gameStats = gameStats;
        _questsManager = questsManager;
        if (storage.Contains(DailyQuestGroupIndexKey))
            _dailyQuestGroupIndex = storage.Get(DailyQuestGroupIndexKey, 0);
        _hasShownHUDBadgeToday = storage.Get(ShownHUDBadgeKey, false);
        var quests = storage.GetStorageDict(DailyQuestsKey);
        foreach (var identifier in quests.InternalDictionary.Keys.ToList())
            TryAdd(quests.GetStorageDict(identifier), identifier);
        UpdateCompletedToday();
        AllDailyQuestsQuest = CreateAllDailyQuestsQuest(storage.GetStorageDict(AllDailyQuestsQuestKey));
    }

    /// <summary>Raised when a new day has brought new quests.</summary>
    public event Action? DailyQuestsChangedEvent;

    public event Action? RequiresAttentionChangedEvent;

    public IReadOnlyList<Quest> DailyQuests => _dailyQuests;

    /// <summary>The quest for completing the others.</summary>
    public Quest AllDailyQuestsQuest { get; private set; }

    public bool AreAllQuestsCompleted => DailyQuestsCompleted == _dailyQuests.Count && AllDailyQuestsQuest.State == QuestState.Completed;

    /// <summary>Whether a reward can be collected, or the player hasn't looked at the quests today.</summary>
    public bool RequiresAttention => !_hasShownHUDBadgeToday
        || AllDailyQuestsQuest.State == QuestState.Achieved || _dailyQuests.Exists(quest => quest.State == QuestState.Achieved);

    /// <summary>When the next daily quests begin.</summary>
    public DateTime? EndTimestampUTC => _questsManager.EndTimestampUTC;

    public int DailyQuestsCompleted => _dailyQuests.Count(quest => quest.State == QuestState.Completed);

    /// <summary>Remembers that the player has seen today's quests.</summary>
    public void SetHasShownHUDBadge()
    {
        _hasShownHUDBadgeToday = true;
        RequiresAttentionChangedEvent?.Invoke();
    }

    public StorageDictionary Serialize()
    {
        var quests = new StorageDictionary();
        foreach (var quest in _dailyQuests)
            quests.Set(quest.Identifier, quest);
        var storage = new StorageDictionary();
        storage.Set(AllDailyQuestsQuestKey, AllDailyQuestsQuest);
        storage.Set(DailyQuestsKey, quests);
        if (_dailyQuestGroupIndex is { } group)
            storage.Set(DailyQuestGroupIndexKey, group);
        storage.Set(ShownHUDBadgeKey, _hasShownHUDBadgeToday);
        return storage;
    }

    internal void OnDayLapsed()
    {
        GenerateDailyQuests();
        _hasShownHUDBadgeToday = false;
        RequiresAttentionChangedEvent?.Invoke();
    }

    private void GenerateDailyQuests()
    {
        foreach (var quest in _dailyQuests)
            Remove(quest);
        _dailyQuests.Clear();
        Remove(AllDailyQuestsQuest);

        _dailyQuestGroupIndex = Math.Min(_dailyQuestGroupIndex + 1 ?? 0, _properties.QuestGroups.Count - 1);
        foreach (var identifier in _properties.QuestGroups[_dailyQuestGroupIndex.Value].Identifiers.Shuffle())
        {
            if (_dailyQuests.Count < MaxDailyQuests && TryAdd(new StorageDictionary(), identifier))
                _gameStats.QuestAccepted(identifier);
        }
        UpdateCompletedToday();
        AllDailyQuestsQuest = CreateAllDailyQuestsQuest(new StorageDictionary());
        _gameStats.QuestAccepted(AllDailyQuestsQuest.Identifier);
        DailyQuestsChangedEvent?.Invoke();
    }

    private bool TryAdd(StorageDictionary storage, string identifier)
    {
        if (_properties.DailyQuests.First(properties => properties.Identifier == identifier) is not { } found
            || _questFactory.CreateDailyQuest(storage, found, QuestProgressOriginType.Current) is not { } quest)
            return false;
        quest.StateChangedEvent += OnStateChanged;
        _dailyQuests.Add(quest);
        return true;
    }

    private Quest CreateAllDailyQuestsQuest(StorageDictionary storage)
    {
        var quest = _questFactory.CreateDailyQuest(storage, _properties.AllDailyQuestsQuest, QuestProgressOriginType.Zero)
            ?? throw new InvalidDataException("The game data has no quest for doing all daily quests.");
        quest.StateChangedEvent += OnStateChanged;
        return quest;
    }

    private void Remove(Quest quest)
    {
        quest.StateChangedEvent -= OnStateChanged;
        quest.CollectOpened();
        quest.Release();
    }

    private void UpdateCompletedToday() => _gameStats.DailyQuestsCompletedToday.UpdateValue(DailyQuestsCompleted);

    private void OnStateChanged(QuestState previous, QuestState state)
    {
        UpdateCompletedToday();
        if (state != QuestState.InProgress)
            RequiresAttentionChangedEvent?.Invoke();
    }
}
