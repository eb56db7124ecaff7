using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>A daily or an ongoing quest.</summary>
public sealed class Quest(
    StorageDictionary storage, QuestProperties properties, QuestTarget target, QuestProgressor progressor, QuestDescription description,
    Balance balance, ISales sales, GameStats gameStats)
    : BaseQuest<QuestProperties, QuestTarget>(
        storage, properties, target, progressor, description, new QuestAnalytics(gameStats), balance, sales,
        CurrenciesEarnedReason.Quest);
