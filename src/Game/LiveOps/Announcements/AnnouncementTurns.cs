using System.Collections;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Lets events speak one at a time, with a good rest in between: never over a popup or a tutorial, nor right after one. Whoever comes back
/// to their town is greeted by others first, and then gets to play.
/// </summary>
public sealed class AnnouncementTurns
{
    private static readonly TimeSpan Rest = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan Quiet = TimeSpan.FromSeconds(20);

    private readonly PopupManager _popupManager;
    private readonly TutorialIntermediary _tutorialIntermediary;
    private readonly RoutineRunner _routineRunner;
    private readonly List<Action> _waiting = [];
    private DateTime _nextTurn;
    private bool _isCalling;

    public AnnouncementTurns(PopupManager popupManager, TutorialIntermediary tutorialIntermediary, RoutineRunner routineRunner)
    {
        (_popupManager, _tutorialIntermediary, _routineRunner) = (popupManager, tutorialIntermediary, routineRunner);
        WaitFor(Quiet);
        popupManager.PopupClosedEvent += (_, _) => WaitFor(Quiet);
        tutorialIntermediary.TutorialStoppedEvent += _ => WaitFor(Quiet);
        tutorialIntermediary.TutorialFinishedEvent += _ => WaitFor(Quiet);
    }

    private bool IsFree => !_popupManager.IsShowingPopup && !_tutorialIntermediary.HasActiveTutorial && Left <= TimeSpan.Zero;

    // A turn that is further away than any rest was set before the clock was put right.
    private TimeSpan Left => _nextTurn - AntiCheatDateTime.UtcNow is var left && left <= Rest ? left : TimeSpan.Zero;

    /// <param name="retry">Called when it is worth asking again.</param>
    public bool TryTake(Action retry)
    {
        if (IsFree)
        {
            WaitFor(Rest);
            return true;
        }
        if (!_waiting.Contains(retry))
            _waiting.Add(retry);
        if (!_isCalling)
            _routineRunner.BeginRoutine(CallNext());
        return false;
    }

    public void GiveUp(Action retry) => _waiting.Remove(retry);

    private void WaitFor(TimeSpan time)
    {
        if (time > Left)
            _nextTurn = AntiCheatDateTime.UtcNow + time;
    }

    private IEnumerator CallNext()
    {
        _isCalling = true;
        while (_waiting.Count > 0)
        {
            yield return null;
            if (!IsFree || _waiting.Count == 0)
                continue;
            var retry = _waiting[0];
            _waiting.RemoveAt(0);
            retry();
        }
        _isCalling = false;
    }
}
