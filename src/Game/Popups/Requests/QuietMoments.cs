using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Popups;

/// <summary>Why somebody speaks unasked. Whoever stands further up goes first.</summary>
public enum Occasion
{
    News = 0,
    Offer = 1,
    Question = 2,
}

/// <summary>
/// Lets those speak whom nobody asked: events, offers and questions. One at a time, with a good rest in between, never over a popup or a
/// tutorial, nor right after one. Whoever comes back to their town gets what is theirs at once, and then gets to play.
/// </summary>
public sealed class QuietMoments : IGameFeature<QuietMoments>
{
    private static readonly TimeSpan Rest = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan Arrival = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan Quiet = TimeSpan.FromSeconds(20);

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private readonly List<(Action Retry, Occasion Occasion)> _waiting = [];
    private DateTime _nextTurn;
    private bool _isCalling;

    private QuietMoments(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game) = (storage, game);
        WaitFor(Arrival);
        game.PopupManager.PopupClosedEvent += (_, _) => WaitFor(Quiet);
        game.TutorialIntermediary.TutorialStoppedEvent += _ => WaitFor(Quiet);
        game.TutorialIntermediary.TutorialFinishedEvent += _ => WaitFor(Quiet);
    }

    /// <summary>Somebody speaks. Others may want to wait as well.</summary>
    public event Action? TakenEvent;

    public static string StorageKey => "QuietMoments";

    // Nobody wants to be spoken to in the middle of a movement.
    private bool IsFree =>
        !_game.PopupManager.IsShowingPopup && !_game.TutorialIntermediary.HasActiveTutorial && Left <= TimeSpan.Zero
        && !Application.Current.Events.Pointers[0].IsDown;

    // A turn that is further away than any rest was set before the clock was put right.
    private TimeSpan Left => _nextTurn - AntiCheatDateTime.UtcNow is var left && left <= Rest ? left : TimeSpan.Zero;

    public static QuietMoments Create(StorageDictionary node, Core.Game game) => new(node, game);

    /// <summary>Arriving somewhere is a moment of its own.</summary>
    public void OnGameStarted() => _game.IslandsManager.IslandChangedEvent += _ => WaitFor(Quiet);

    /// <param name="retry">Called when it is worth asking again.</param>
    public bool TryTake(Action retry, Occasion occasion = Occasion.News)
    {
        if (IsFree)
        {
            WaitFor(Rest);
            TakenEvent?.Invoke();
            return true;
        }
        if (!_waiting.Contains((retry, occasion)))
            _waiting.Add((retry, occasion));
        if (!_isCalling)
            _game.GameRoutineRunner.BeginRoutine(CallNext());
        return false;
    }

    /// <summary>Speaks when it is quiet, be it now or later.</summary>
    public void Await(Action speak, Occasion occasion)
    {
        if (TryTake(() => Await(speak, occasion), occasion))
            speak();
    }

    public void GiveUp(Action retry) => _waiting.RemoveAll(waiting => waiting.Retry == retry);

    public StorageDictionary Serialize() => _storage;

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
            var next = _waiting.MinBy(static waiting => waiting.Occasion);
            _waiting.Remove(next);
            next.Retry();
        }
        _isCalling = false;
    }
}
