using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>
/// Lets those speak whom nobody asked: lessons, events, offers and questions. One at a time, minutes apart, and only to a player who is at
/// home, has nothing open and keeps his hand still. Who has just learnt the beginning, or comes back to his town, gets to play first.
/// </summary>
public sealed class QuietMoments : IGameFeature<QuietMoments>
{
    private static readonly TimeSpan Rest = TimeSpan.FromMinutes(8);
    private static readonly TimeSpan Farewell = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan Arrival = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan Quiet = TimeSpan.FromSeconds(20);

    // In seconds. Where a ribbon hangs the hand is about to move.
    private const double ShortestPause = 3, PauseBeforeRibbons = 60;

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private readonly List<(Action Retry, Occasion Occasion)> _waiting = [];
    private readonly Queue<Action> _questions = [];
    private readonly List<Func<bool>> _speakers = [];
    private DateTime _nextTurn;
    private double _lastQuestion = double.NegativeInfinity;
    private bool _isArriving;
    private bool _isCalling;
    private Vector2 _hand;
    private double _pauseStart;

    private QuietMoments(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game) = (storage, game);
        WaitFor(Arrival);
        game.PopupManager.PopupClosedEvent += (_, _) => WaitFor(Quiet);
        game.TutorialIntermediary.TutorialFinishedEvent += tutorial =>
            WaitFor(tutorial.SequenceType is TutorialSequenceType.InitialSequence ? Farewell : Quiet);
    }

    public static string StorageKey => "QuietMoments";

    public bool IsFree =>
        _isCalling && Left <= TimeSpan.Zero && Pause >= ShortestPause && IsUndisturbed
        && (Pause >= PauseBeforeRibbons || _game.IslandsManager.CurrentIsland is not Island home || !HasRibbons(home));

    private bool CanTell => _isArriving && _game.IslandsManager.CurrentIsland is Island;

    // On an island that is new to him somebody else greets him.
    private bool CanAsk => _isArriving && Application.Current.Clock.RealTime - _lastQuestion >= Rest.TotalSeconds && IsUndisturbed
        && _game.IslandsManager.CurrentIsland is { GridObjectCollection.Buildings.Count: > 0 };

    private bool IsUndisturbed =>
        !_game.PopupManager.IsShowingPopup && !HUDHint.IsAsking && !HUDModeNote.IsAnyToolOn && !_game.TutorialIntermediary.HasActiveTutorial
        && !_speakers.Exists(static isSpeaking => isSpeaking())
        && _game.IslandsManager.CurrentIsland switch
        {
            // He looks at the map.
            null => !_game.IslandsManager.IsVisiting,
            Island home => !home.IslandCinematic.IsShowingCinematic,
            _ => false,
        };

    // A turn that is further away than any rest was set before the clock was put right.
    private TimeSpan Left => _nextTurn - AntiCheatDateTime.UtcNow is var left && left <= Rest ? left : TimeSpan.Zero;

    private double Pause => Application.Current.Clock.RealTime - _pauseStart;

    public static QuietMoments Create(StorageDictionary node, Core.Game game) => new(node, game);

    /// <summary>Arriving somewhere is a moment of its own.</summary>
    public void OnGameStarted()
    {
        _game.IslandsManager.IslandChangedEvent += _ => Arrive();
        Arrive();
    }

    /// <summary>Whether somebody waits to say what is new.</summary>
    public bool HasNews => _waiting.Exists(static waiting => waiting.Occasion is Occasion.News);

    /// <summary>Others wait while somebody has the word who needs no turn.</summary>
    public void AddSpeaker(Func<bool> isSpeaking) => _speakers.Add(isSpeaking);

    /// <param name="retry">Called when it is worth asking again.</param>
    public bool TryTake(Action retry, Occasion occasion = Occasion.News)
    {
        if (occasion switch { Occasion.Question => CanAsk, Occasion.Result => CanTell || IsFree, _ => IsFree })
        {
            if (occasion is Occasion.Question)
                _lastQuestion = Application.Current.Clock.RealTime;
            Take();
            return true;
        }
        if (occasion is Occasion.Question)
        {
            if (!_questions.Contains(retry))
                _questions.Enqueue(retry);
            return false;
        }
        if (!_waiting.Contains((retry, occasion)))
            _waiting.Add((retry, occasion));
        if (!_isCalling)
            _game.GameRoutineRunner.BeginRoutine(CallNext());
        return false;
    }

    /// <summary>Somebody speaks. All others have to wait.</summary>
    public void Take() => WaitFor(Rest);

    /// <summary>Speaks when it is quiet.</summary>
    public void Await(Action speak, Occasion occasion)
    {
        if (TryTake(() => Await(speak, occasion), occasion))
            speak();
    }

    public void GiveUp(Action retry) => _waiting.RemoveAll(waiting => waiting.Retry == retry);

    public StorageDictionary Serialize() => _storage;

    private static bool HasRibbons(Island home) =>
        home.GridObjectCollection.Buildings.Any(static building => building.State is BuildingState.WaitingForConstructionFinish);

    private void WaitFor(TimeSpan time)
    {
        if (time > Left)
            _nextTurn = AntiCheatDateTime.UtcNow + time;
    }

    private void Arrive()
    {
        WaitFor(Arrival);
        if (_game.IslandsManager.CurrentIsland != null)
            _game.GameRoutineRunner.BeginRoutine(LetAsk());
    }

    private IEnumerator LetAsk()
    {
        do
            yield return null;
        while (CinematicEffect.IsAvailable && CinematicEffect.Instance!.IsShowing);
        _isArriving = true;
        foreach (var result in _waiting.Where(static waiting => waiting.Occasion is Occasion.Result).ToList())
        {
            _waiting.Remove(result);
            result.Retry();
        }
        _isArriving = false;

        // Whom a gift greets has windows enough before he sees his town. Once he has begun to play, it is too late.
        while (!IsUndisturbed)
        {
            if (_game.PopupManager.IsShowingPopup || Application.Current.Events.Pointers[0].IsDown)
                yield break;
            yield return null;
        }
        _isArriving = true;
        if (CanAsk && _questions.TryDequeue(out var ask))
            ask();
        _isArriving = false;
    }

    private IEnumerator CallNext()
    {
        (_isCalling, _pauseStart) = (true, Application.Current.Clock.RealTime);
        while (_waiting.Count > 0)
        {
            yield return null;
            WatchHand();
            if (!IsFree || _waiting.Count == 0)
                continue;
            var next = _waiting.MinBy(static waiting => waiting.Occasion);
            _waiting.Remove(next);
            next.Retry();
        }
        _isCalling = false;
    }

    private void WatchHand()
    {
        var pointer = Application.Current.Events.Pointers[0];
        if (pointer.IsDown || pointer.Position != _hand)
            (_hand, _pauseStart) = (pointer.Position, Application.Current.Clock.RealTime);
    }
}
