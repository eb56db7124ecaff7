using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>A daily or an ongoing quest.</summary>
public sealed class Quest(
    StorageDictionary storage, QuestProperties properties, QuestTarget target, QuestProgressor progressor, QuestDescription description,
    QuestActions? questActions, Balance balance, LiveOpsEventQueryManager liveOpsEventQueryManager, GameStats gameStats)
    : BaseQuest<QuestProperties, QuestTarget>(
        storage, properties, target, progressor, description, questActions, new QuestAnalytics(gameStats), balance,
        liveOpsEventQueryManager, CurrenciesEarnedReason.Quest);
