using System.Collections;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Lets events speak one at a time: never over something else, and with a good rest in between.</summary>
public sealed class AnnouncementTurns(PopupManager popupManager, RoutineRunner routineRunner)
{
    private static readonly TimeSpan Rest = TimeSpan.FromMinutes(10);

    private readonly List<Action> _waiting = [];
    private DateTime _nextTurn;
    private bool _isCalling;

    private bool IsFree => !popupManager.IsShowingPopup && _nextTurn <= AntiCheatDateTime.UtcNow;

    /// <param name="retry">Called when it is worth asking again.</param>
    public bool TryTake(Action retry)
    {
        if (IsFree)
        {
            _nextTurn = AntiCheatDateTime.UtcNow + Rest;
            return true;
        }
        if (!_waiting.Contains(retry))
            _waiting.Add(retry);
        if (!_isCalling)
            routineRunner.BeginRoutine(CallNext());
        return false;
    }

    public void GiveUp(Action retry) => _waiting.Remove(retry);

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
