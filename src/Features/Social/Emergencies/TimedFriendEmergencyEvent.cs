using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>An emergency with a time limit.</summary>
public abstract class TimedFriendEmergencyEvent : BaseFriendEmergencyEvent
{
    private readonly RestartableRoutine _playTime;

    protected TimedFriendEmergencyEvent(TimedFriendEmergencyProperties properties, Game game, Friend otherPlayer, VisitingIsland island)
        : base(properties, game, otherPlayer, island)
    {
        TimedProperties = properties;
        _playTime = new RestartableRoutine(game.GameRoutineRunner, WaitForEnd);
    }

    public DateTime EventEndTime { get; private set; }

    public TimedFriendEmergencyProperties TimedProperties { get; }

    protected override void OnStartPlaying()
    {
        EventEndTime = AntiCheatDateTime.UtcNow.AddSeconds(TimedProperties.EventPlayDurationSeconds);
        _playTime.StartRoutine(restartIfPlaying: true);
    }

    protected override void OnStopEvent() => _playTime.StopRoutine();

    private IEnumerator WaitForEnd()
    {
        yield return new WaitUntilUTCDateTime(EventEndTime);
        StopEvent(showEndDialog: true);
    }
}
