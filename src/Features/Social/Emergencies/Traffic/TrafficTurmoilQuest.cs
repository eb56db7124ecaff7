using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>The question of one driver: the player must click a building of the wanted kind before the time is up.</summary>
public sealed class TrafficTurmoilQuest
{
    private readonly RestartableRoutine _timer;

    public TrafficTurmoilQuest(VisitingBuilding targetBuilding, int questTime, RoutineRunner runner)
    {
        (TargetBuilding, QuestTime) = (targetBuilding, questTime);
        _timer = new RestartableRoutine(runner, WaitForAnswer);
    }

    public event Action<TrafficTurmoilQuest>? QuestStartedEvent;

    public event Action<TrafficTurmoilQuest>? QuestEndedEvent;

    /// <summary>The building that is asked for. Any other of the same kind counts too.</summary>
    public VisitingBuilding TargetBuilding { get; }

    /// <summary>The building that the player has clicked, or null if the time was up.</summary>
    public VisitingBuilding? SelectedBuilding { get; private set; }

    /// <summary>In seconds.</summary>
    public int QuestTime { get; }

    public DateTime EndTime { get; private set; }

    public TimeSpan TimeLeft => EndTime - AntiCheatDateTime.UtcNow;

    /// <summary>The part of the time that is left: 1 at the start, 0 at the end.</summary>
    public float TimeLeftProgress => QuestTime == 0 ? 0 : Math.Clamp((float)TimeLeft.TotalSeconds / QuestTime, 0, 1);

    /// <summary>Whether the driver waits for an answer.</summary>
    public bool IsActive => _timer.IsPlaying;

    public bool QuestEnded { get; private set; }

    public bool QuestSucceeded { get; private set; }

    public void StartQuest()
    {
        EndTime = AntiCheatDateTime.UtcNow.AddSeconds(QuestTime);
        _timer.StartRoutine(restartIfPlaying: true);
        QuestStartedEvent?.Invoke(this);
    }

    public bool IsWanted(VisitingBuilding building) => building.Properties == TargetBuilding.Properties;

    /// <summary>Answers the question with a building, and ends the quest.</summary>
    public void SelectBuilding(VisitingBuilding building)
    {
        if (QuestEnded)
            return;
        (SelectedBuilding, QuestSucceeded) = (building, IsWanted(building));
        EndQuest();
    }

    /// <summary>Ends the quest with its present result.</summary>
    public void EndQuest()
    {
        _timer.StopRoutine();
        QuestEnded = true;
        QuestEndedEvent?.Invoke(this);
    }

    /// <summary>Stops the timer without a result.</summary>
    public void Stop() => _timer.StopRoutine();

    private IEnumerator WaitForAnswer()
    {
        yield return new WaitUntilUTCDateTime(EndTime);
        EndQuest();
    }
}
