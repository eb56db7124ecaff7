using Harborside.Game.CityLife;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

public sealed partial class GameStats
{
    private readonly TrackedIntProperty _balloonsTapped = counters.Int("WalkerBalloonsTappedCount");
    private readonly TrackedDictionaryIntProperty _balloonsTappedOfWalker = counters.DictionaryInt("WalkerBalloonsTappedCountPerSource");

    private readonly TrackedIntProperty _questsAccepted = counters.Int("QuestsAccepted");
    private readonly TrackedIntProperty _questsCompleted = counters.Int("QuestsCompleted");
    private readonly TrackedIntProperty _questRewardsClaimed = counters.Int("QuestRewardsClaimed");
    private readonly TrackedIntProperty _dailyBonusStreaksCompleted = counters.Int("NumberOfDailyBonusStreaksCompleted");
    private readonly TrackedIntProperty _tutorialsStarted = counters.Int("TutorialsStarted");
    private readonly TrackedIntProperty _tutorialsRestarted = counters.Int("TutorialsRestarted");
    private readonly TrackedIntProperty _tutorialStepsReached = counters.Int("TutorialStepsReached");
    private readonly TrackedIntProperty _tutorialsFinished = counters.Int("TutorialsFinished");
    private readonly TrackedIntProperty _tutorialsStopped = counters.Int("TutorialsStopped");

    public TrackedPropertyReadOnly<int> WalkerBalloonsTappedCount => _balloonsTapped;

    public int QuestsAccepted => _questsAccepted.Value;

    public int QuestsCompleted => _questsCompleted.Value;

    public TrackedPropertyReadOnly<int> QuestRewardsClaimed => _questRewardsClaimed;

    public int NumberOfDailyBonusStreaksCompleted => _dailyBonusStreaksCompleted.Value;

    public int TutorialsStarted => _tutorialsStarted.Value;

    public int TutorialsRestarted => _tutorialsRestarted.Value;

    public int TutorialStepsReached => _tutorialStepsReached.Value;

    public int TutorialsFinished => _tutorialsFinished.Value;

    public int TutorialsStopped => _tutorialsStopped.Value;

    /// <summary>How many of the daily quests are completed today. The daily quests update it.</summary>
    public TrackedIntProperty DailyQuestsCompletedToday { get; } = counters.Int("DailyQuestsCompletedToday");

    public TrackedPropertyReadOnly<int> GetWalkerBalloonTapCountProperty(WalkerType type) => _balloonsTappedOfWalker.GetValue(type.ToGameStatsKey());

    public void WalkerBalloonTapped(WalkerType type)
    {
        _balloonsTappedOfWalker.GetValue(type.ToGameStatsKey()).Increment();
        _balloonsTapped.Increment();
    }

    public void QuestAccepted(string quest) => Analytics.QuestAccepted(quest, _questsAccepted.Increment());

    public void QuestCompleted() => _questsCompleted.Increment();

    public void QuestRewardClaimed(string quest) => Analytics.QuestRewardClaimed(quest, _questRewardsClaimed.Increment());

    public void DailyRewardStreakCompleted() => Analytics.DailyBonusStreakCompleted(_dailyBonusStreaksCompleted.Increment());

    /// <param name="number">The position of the tutorial in its sequence.</param>
    public void TutorialStarted(TutorialType type, TutorialSequenceType sequence, int number) =>
        TutorialAnalytics.TutorialStarted(type, sequence, number, _tutorialsStarted.Increment());

    /// <inheritdoc cref="TutorialStarted"/>
    public void TutorialRestarted(TutorialType type, TutorialSequenceType sequence, int number) =>
        TutorialAnalytics.TutorialRestarted(type, sequence, number, _tutorialsRestarted.Increment());

    /// <inheritdoc cref="TutorialStarted"/>
    public void TutorialStepReached(TutorialType type, TutorialSequenceType sequence, int number, int step) =>
        TutorialAnalytics.TutorialStepReached(type, sequence, number, step, _tutorialStepsReached.Increment());

    /// <inheritdoc cref="TutorialStarted"/>
    public void TutorialFinished(TutorialType type, TutorialSequenceType sequence, int number) =>
        TutorialAnalytics.TutorialFinished(type, sequence, number, _tutorialsFinished.Increment());

    /// <inheritdoc cref="TutorialStarted"/>
    public void TutorialStopped(TutorialType type, TutorialSequenceType sequence, int number) =>
        TutorialAnalytics.TutorialStopped(type, sequence, number, _tutorialsStopped.Increment());
}
