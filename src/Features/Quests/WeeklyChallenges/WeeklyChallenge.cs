using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>A quest that also pays laps, the points of the weekly challenges. The player can pay to complete it at once.</summary>
public sealed class WeeklyChallenge(
    StorageDictionary storage, WeeklyChallengeQuestProperties properties, WeeklyChallengeQuestTarget target, QuestProgressor progressor,
    QuestDescription description, QuestActions? questActions, Balance balance, ISales sales,
    LiveOpsEvent liveOpsEvent)
    : BaseQuest<WeeklyChallengeQuestProperties, WeeklyChallengeQuestTarget>(
        storage, properties, target, progressor, description, new WeeklyChallengesEventChallengeAnalytics(liveOpsEvent), balance, sales,
        CurrenciesEarnedReason.WeeklyChallengesEventChallenge)
{
    public Currency SkipPrice => Properties.SkipPrice;

    public Currency EventReward => Target.EventReward;

    /// <summary>Shows the player where to make progress; null if they can only wait.</summary>
    public QuestActions? QuestActions => questActions;

    /// <summary>
    /// Completes the challenge for its price. The event may end while the player is still buying the missing gold, so that is checked
    /// again.
    /// </summary>
    public void SkipChallenge() => Balance.SpendCurrencies(
        SkipPrice,
        CurrenciesSpentReason.WeeklyChallengeSkip,
        isPaid =>
        {
            if (!isPaid)
                return;
            LiveOpsAnalyticsEvents.ChallengeSkipped(liveOpsEvent, Identifier, SkipPrice);
            ForceCollect();
        },
        isForSale: () => State is QuestState.InProgress && liveOpsEvent.IsActive);

    public override void Release()
    {
        base.Release();
        questActions?.Release();
    }

    protected override Currencies EarnRewards() => base.EarnRewards() + Earn(EventReward);
}

/// <summary>Reports what the player does with the challenges of an event.</summary>
public sealed class WeeklyChallengesEventChallengeAnalytics(LiveOpsEvent liveOpsEvent) : IQuestAnalytics
{
    public void QuestAchieved(string identifier, long targetAmount, Currency reward) =>
        LiveOpsAnalyticsEvents.ChallengeAchieved(liveOpsEvent, identifier);

    public void RewardCollected(string identifier, Currencies reward) =>
        LiveOpsAnalyticsEvents.ChallengeCollected(liveOpsEvent, identifier, $"{reward}");
}
