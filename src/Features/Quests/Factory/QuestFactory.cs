using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// Creates quests, either new ones from the game data or those of a save. The methods return null if the player can't complete the quest.
/// </summary>
public sealed partial class QuestFactory(Game game)
{
    private const string TargetKey = "Target";

    /// <param name="origin">Which progress counts.</param>
    public Quest? CreateDailyQuest(StorageDictionary storage, DailyQuestProperties properties, QuestProgressOriginType origin)
    {
        const VideoSource Source = VideoSource.DoubleDailyQuestReward;
        if (FindKind(properties) is not { } kind)
            return null;
        DailyQuestTarget target;
        if (storage.TryGetStorageDict(TargetKey, out var node))
            target = new DailyQuestTarget(node, game.VideoAdsManager, Source, game.BuildingsManager);
        else if (PickTarget(properties) is var (index, amount))
            target = new DailyQuestTarget(
                game.VideoAdsManager, Source, game.XPLevel, game.BuildingsManager, amount, properties.RandomRewards[index],
                properties.ShovelRewards[index]);
        else
            return null;
        return CreateQuest(storage, properties, target, kind, origin);
    }

    public Quest? CreateOngoingQuest(StorageDictionary storage, OngoingQuestProperties properties)
    {
        if (FindKind(properties) is not { } kind)
            return null;
        var target = new OngoingQuestTarget(storage.GetStorageDict(TargetKey), properties, game.VideoAdsManager, game.XPLevel);
        return CreateQuest(storage, properties, target, kind, QuestProgressOriginType.Zero);
    }

    public WeeklyChallenge? CreateWeeklyChallenge(
        StorageDictionary storage, WeeklyChallengeQuestProperties properties, LiveOpsEvent liveOpsEvent)
    {
        if (FindKind(properties) is not { } kind)
            return null;
        WeeklyChallengeQuestTarget target;
        if (storage.TryGetStorageDict(TargetKey, out var node))
            target = new WeeklyChallengeQuestTarget(node, game.VideoAdsManager);
        else if (PickTarget(properties) is var (index, amount))
            target = new WeeklyChallengeQuestTarget(
                game.VideoAdsManager, game.XPLevel, amount, properties.RandomRewards[index], properties.EventReward[index]);
        else
            return null;
        return new WeeklyChallenge(
            storage, properties, target, CreateProgressor(storage, kind, QuestProgressOriginType.Current),
            CreateDescription(kind, QuestProgressOriginType.Current), GetQuestActions(properties), game.Balance, game.Sales, liveOpsEvent);
    }

    /// <summary>Creates what shows the player where to make progress. Returns null if they can only wait.</summary>
    public QuestActions? GetQuestActions(QuestProperties properties) => GetKind(properties.QuestType)?.ShowMe;

    private static QuestProgressor CreateProgressor(StorageDictionary storage, QuestKind kind, QuestProgressOriginType origin) =>
        kind.Statistic.Follow(storage.GetStorageDict("Progressor"), origin is QuestProgressOriginType.Zero ? kind.Statistic.Value : 0);

    private static QuestDescription CreateDescription(QuestKind kind, QuestProgressOriginType origin) => new(
        amount => Localization.PluralKey(origin is QuestProgressOriginType.Zero ? kind.Key : kind.KeyFromNow, amount),
        kind.Surface == null ? [] : [kind.Surface]);

    private QuestKind? FindKind(QuestProperties properties)
    {
        var kind = GetKind(properties.QuestType);
        if (kind == null)
            Log.Error($"Unkown quest type: {properties.QuestType}");
        return kind;
    }

    private Quest CreateQuest(
        StorageDictionary storage, QuestProperties properties, QuestTarget target, QuestKind kind, QuestProgressOriginType origin) =>
        new(
            storage, properties, target, CreateProgressor(storage, kind, origin), CreateDescription(kind, origin), game.Balance,
            game.Sales, game.GameStats);

    /// <summary>Picks one of the targets that the player can still reach, and computes its amount. Returns null if there is none.</summary>
    private (int Index, long Amount)? PickTarget(SingleQuestProperties properties)
    {
        var max = properties.QuestType switch
        {
            QuestType.UnlockIsland => game.IslandsManager.IslandsLocked,
            QuestType.LevelUp => game.XPLevel.MaxLevel - game.XPLevel.Level,
            QuestType.BuyExpansions => game.IslandsManager.GetTotalLockedExpansionCount(),
            _ => decimal.MaxValue,
        };
        var targets = properties.RandomTargets;
        var indices = Enumerable.Range(0, targets.Count).Where(index => targets[index] <= max).ToList();
        if (indices.Count == 0)
            return null;
        var index = indices.PickRandom();
        return GetAmount(properties, targets[index]) is { } amount ? (index, amount) : null;
    }

    private long? GetAmount(SingleQuestProperties properties, decimal target)
    {
        if (target is <= 0 or >= 1)
            return target.ToLongSafe();
        long? total = properties.QuestType switch
        {
            QuestType.SpendGold => game.Balance.GetValue(CurrencyType.Gold),
            QuestType.Population => game.GameState.GlobalPopulation.Value,
            QuestType.Employees => game.GameState.GlobalEmployees.Value,
            _ => null,
        };
        if (total == null)
            Log.Warning($"Quest of type {properties.QuestType} does not support a percentile target!");
        return total == null ? null : Math.Max(properties.RandomTargetsMinimum, (total.Value * target).ToLongSafe());
    }
}
