using Harborside.Game.Analytics;
using Harborside.Game.CityLife;

namespace Harborside.Game.Core;

public sealed partial class GameStats
{
    private readonly TrackedIntProperty _balloonsTapped = counters.Int("WalkerBalloonsTappedCount");
    private readonly Dictionary<WalkerType, TrackedIntProperty> _balloonsTappedOfWalker =
        LoadTaps(counters.Group("WalkerBalloonsTappedCountPerSource"));

    private readonly TrackedIntProperty _questsAccepted = counters.Int("QuestsAccepted");
    private readonly TrackedIntProperty _questRewardsClaimed = counters.Int("QuestRewardsClaimed");
    private readonly TrackedIntProperty _tutorialsStarted = counters.Int("TutorialsStarted");
    private readonly TrackedIntProperty _tutorialsRestarted = counters.Int("TutorialsRestarted");
    private readonly TrackedIntProperty _tutorialStepsReached = counters.Int("TutorialStepsReached");
    private readonly TrackedIntProperty _tutorialsFinished = counters.Int("TutorialsFinished");
    private readonly TrackedIntProperty _tutorialsStopped = counters.Int("TutorialsStopped");

    public TrackedPropertyReadOnly<int> WalkerBalloonsTappedCount => _balloonsTapped;

    public TrackedPropertyReadOnly<int> QuestRewardsClaimed => _questRewardsClaimed;

    /// <summary>How many of the daily quests are completed today. The daily quests update it.</summary>
    public TrackedIntProperty DailyQuestsCompletedToday { get; } = counters.Int("DailyQuestsCompletedToday");

    public TrackedPropertyReadOnly<int> GetWalkerBalloonTapCountProperty(WalkerType type) => _balloonsTappedOfWalker[type];

    public void WalkerBalloonTapped(WalkerType type)
    {
        _balloonsTappedOfWalker[type].Increment();
        _balloonsTapped.Increment();
    }

    public void QuestAccepted(string quest) => AnalyticsEvents.QuestAccepted(quest, _questsAccepted.Increment());

    public void QuestRewardClaimed(string quest) => AnalyticsEvents.QuestRewardClaimed(quest, _questRewardsClaimed.Increment());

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

    private static Dictionary<WalkerType, TrackedIntProperty> LoadTaps(SavedCounters group) =>
        Enum.GetValues<WalkerType>().ToDictionary(type => type, type => group.Int($"{type:D}"));
}
