using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>A driver looks for a building, and has a little time.</summary>
public sealed class TrafficTurmoilQuest
{
    private readonly RestartableRoutine _waiting;

    public TrafficTurmoilQuest(VisitingBuilding targetBuilding, int questTime, RoutineRunner runner)
    {
        (TargetBuilding, QuestTime) = (targetBuilding, questTime);
        _waiting = new RestartableRoutine(runner, WaitForAnswer);
    }

    public event Action<TrafficTurmoilQuest>? QuestStartedEvent;

    public event Action<TrafficTurmoilQuest>? QuestEndedEvent;

    /// <summary>Any building of this kind will do.</summary>
    public VisitingBuilding TargetBuilding { get; }

    /// <summary>What the player has shown him, if he has.</summary>
    public VisitingBuilding? SelectedBuilding { get; private set; }

    /// <summary>In seconds.</summary>
    public int QuestTime { get; }

    public DateTime EndTime { get; private set; }

    public bool QuestEnded { get; private set; }

    public bool QuestSucceeded { get; private set; }

    public void StartQuest()
    {
        EndTime = AntiCheatDateTime.UtcNow.AddSeconds(QuestTime);
        _waiting.StartRoutine(restartIfPlaying: true);
        QuestStartedEvent?.Invoke(this);
    }

    /// <summary>The player shows him a building.</summary>
    public void SelectBuilding(VisitingBuilding building)
    {
        if (QuestEnded)
            return;
        SelectedBuilding = building;
        End(building.Properties == TargetBuilding.Properties);
    }

    /// <summary>Nobody waits any longer.</summary>
    public void Stop() => _waiting.StopRoutine();

    private IEnumerator WaitForAnswer()
    {
        yield return new WaitUntilUTCDateTime(EndTime);
        End(hasSucceeded: false);
    }

    private void End(bool hasSucceeded)
    {
        _waiting.StopRoutine();
        (QuestEnded, QuestSucceeded) = (true, hasSucceeded);
        QuestEndedEvent?.Invoke(this);
    }
}
