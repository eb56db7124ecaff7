using Harborside.Game.Core;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Reports the player's progress in the tutorials.</summary>
public static class TutorialAnalytics
{
    /// <param name="number">The position of the tutorial in its sequence.</param>
    /// <param name="newCount">How often this has happened, in all tutorials together.</param>
    public static void TutorialStarted(TutorialType type, TutorialSequenceType sequence, int number, int newCount) =>
        Log("tutorial_begin", type, sequence, number, newCount);

    /// <inheritdoc cref="TutorialStarted"/>
    public static void TutorialRestarted(TutorialType type, TutorialSequenceType sequence, int number, int newCount) =>
        Log("tutorial_restart", type, sequence, number, newCount);

    /// <inheritdoc cref="TutorialStarted"/>
    public static void TutorialStepReached(TutorialType type, TutorialSequenceType sequence, int number, int step, int newCount) =>
        Log("tutorial_step_reached", type, sequence, number, newCount, ("step", step));

    /// <inheritdoc cref="TutorialStarted"/>
    public static void TutorialFinished(TutorialType type, TutorialSequenceType sequence, int number, int newCount) =>
        Log("tutorial_complete", type, sequence, number, newCount);

    /// <inheritdoc cref="TutorialStarted"/>
    public static void TutorialStopped(TutorialType type, TutorialSequenceType sequence, int number, int newCount) =>
        Log("tutorial_stopped", type, sequence, number, newCount);

    /// <summary>Reports that the player has skipped a tutorial for good.</summary>
    public static void TutorialQuit(TutorialType type, TutorialSequenceType sequence, int number) =>
        Analytics.LogEvent(
            "tutorial_quit", ("type", type), ("sequence_number", sequence), ("tutorial_number", number), ("delta", 0), ("abs_value", 0));

    /// <summary>Reports that the player has paid to shorten a waiting time during the initial tutorial.</summary>
    public static void SpeedupDuringTutorial() => Analytics.LogEvent("speedup_in_tutorial");

    private static void Log(
        string name, TutorialType type, TutorialSequenceType sequence, int number, int newCount,
        params IEnumerable<(string, object?)> more) =>
        Analytics.LogCount(name, newCount, [("type", type), ("sequence_number", sequence), ("tutorial_number", number), .. more]);
}
