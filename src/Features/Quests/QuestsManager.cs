using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Manages the daily and the ongoing quests.</summary>
public sealed class QuestsManager : DailyManager, IGameFeature<QuestsManager>
{
    private const string OngoingQuestsManagerKey = "OngoingQuestsManager";
    private const string DailyQuestsManagerKey = "DailyQuestsManager";

    public QuestsManager(StorageDictionary storage, Game game, QuestsManagerProperties properties)
        : base(storage, game.GameRoutineRunner, newDayRefreshTimeOffsetMinutes: 0)
    {
        var factory = new QuestFactory(game);
        OngoingQuestsManager = new OngoingQuestsManager(storage.GetStorageDict(OngoingQuestsManagerKey), properties.OngoingQuests, factory);
        DailyQuestsManager = new DailyQuestsManager(
            storage.GetStorageDict(DailyQuestsManagerKey), properties, factory, game.GameStats, this);
    }

    public static string StorageKey => "QuestsManager";

    public OngoingQuestsManager OngoingQuestsManager { get; }

    public DailyQuestsManager DailyQuestsManager { get; }

    public static QuestsManager Create(StorageDictionary node, Game game) => new(node, game, game.Properties.QuestsManagerProperties);

    public void OnGameStarted()
    {
        TryLapseDay();
        StartLapseDayRoutine();
    }

    protected override void OnDayLapsed(TimeSpan elapsed) => DailyQuestsManager.OnDayLapsed();

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(OngoingQuestsManagerKey, OngoingQuestsManager);
        storage.Set(DailyQuestsManagerKey, DailyQuestsManager);
    }
}
