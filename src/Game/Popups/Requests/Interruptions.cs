using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Popups;

/// <summary>
/// Lets the player rest between two things that he didn't ask for: lessons, news, offers and questions. The first in line comes first, when he has
/// just closed something other than the feast of a new level, so that nobody is torn from what he does; at the latest after another rest, as soon as
/// his hands are still and no ribbon waits for him. A feast with more than one window is such a thing as well, and so is the present of the day, but
/// only every other time while others wait: whoever looks in for a few minutes a day hears of them, too. Where the data have no rest, everything comes
/// at once.
/// </summary>
public sealed class Interruptions : IGameFeature<Interruptions>
{
    private const string LastKey = "Last";
    private const string IsPresentNextKey = "IsPresentNext";

    // Whoever has done nothing for so long looks round. When he has closed a window, less tells that he didn't do it to open another one.
    private const float SecondsOfStillness = 4, SecondsOfPause = 1;

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private readonly TimeSpan _rest;
    private readonly List<Func<bool>> _waiting = [];
    private readonly RestartableRoutine _turns;
    private DateTime _last;
    private bool _isOn, _isPause, _isFeast, _isPresentNext;

    private Interruptions(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game, _rest) = (storage, game, game.Properties.Get<InterruptionsProperties>().Rest);
        _last = storage.GetPastDateTime(LastKey, DateTime.MinValue);
        _isPresentNext = storage.Get(IsPresentNextKey, true);
        _turns = new RestartableRoutine(game.GameRoutineRunner, TakeTurns);

        // The present of the day greets whoever arrives, and waits for nobody. It may be open already.
        if (game.PopupManager.IsPopupRequested<DailyProgressPopupRequest>())
            GiveTurnToPresent();
        game.PopupManager.PopupOpenedEvent += OnPopupOpened;
        game.PopupManager.PopupClosedEvent += (_, _) => GoOn(isPause: !_isFeast);
        game.TutorialIntermediary.TutorialStartedEvent += _ => _turns.StartRoutine(restartIfPlaying: true);
        game.TutorialIntermediary.TutorialStoppedEvent += _ => GoOn(isPause: true);
        game.TutorialIntermediary.TutorialFinishedEvent += _ => GoOn(isPause: true);
    }

    public static string StorageKey => "Interruptions";

    // Guests hear of what is new at home when they are back.
    private bool IsUndisturbed =>
        !_game.PopupManager.IsShowingPopup && !_game.TutorialIntermediary.HasActiveTutorial && !_game.IslandsManager.IsVisiting;

    private static bool IsBusy(float stillness) => Application.Current.Clock.RealTime - Application.Current.Events.LastUse < stillness;

    // Whoever has a new house before him wants to open it first.
    private bool HasRibbon => _game.IslandsManager.CurrentIsland?.GridObjectCollection.Buildings
        .Any(static building => building.State is BuildingState.WaitingForConstructionFinish) == true;

    private TimeSpan RestLeft => _last + _rest - AntiCheatDateTime.UtcNow;

    public static Interruptions Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted() => _game.IslandsManager.IslandChangedEvent += _ => _turns.StartRoutine(restartIfPlaying: false);

    /// <summary>Whoever asks twice waits once.</summary>
    /// <param name="tryBegin">Called when it is its turn. Whether it has begun; if not, the next one has its turn.</param>
    public void Await(Func<bool> tryBegin)
    {
        if (_rest <= TimeSpan.Zero)
        {
            tryBegin();
        }
        else if (!_waiting.Contains(tryBegin))
        {
            _waiting.Add(tryBegin);
            _turns.StartRoutine(restartIfPlaying: false);
        }
    }

    /// <summary>What it was about is over.</summary>
    public void GiveUp(Func<bool> tryBegin) => _waiting.Remove(tryBegin);

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(LastKey, _last);
        _storage.Set(IsPresentNextKey, _isPresentNext);
        return _storage;
    }

    private void OnPopupOpened(PopupRequest request)
    {
        if (request is DailyProgressPopupRequest)
            GiveTurnToPresent();
        _isOn |= _isFeast && request is not LevelUpPopupRequest;
        _isFeast |= request is LevelUpPopupRequest;
    }

    private void GiveTurnToPresent()
    {
        _isOn |= _isPresentNext;
        _isPresentNext = false;
    }

    private void GoOn(bool isPause)
    {
        _isPause = isPause;
        _turns.StartRoutine(restartIfPlaying: true);
    }

    // What disturbs now calls again when it ends.
    private IEnumerator TakeTurns()
    {
        // Another window may follow in the same moment.
        yield return null;

        // A lesson that had nothing to teach is over by now, and has disturbed nobody.
        _isOn |= _game.TutorialIntermediary.HasActiveTutorial;
        if (!IsUndisturbed)
            yield break;
        _isFeast = false;
        if (_isOn)
            (_isOn, _last) = (false, AntiCheatDateTime.UtcNow);
        var (isPause, left) = (_isPause, RestLeft);
        _isPause = false;
        isPause &= left <= TimeSpan.Zero;
        if (_waiting.Count > 0 && !isPause)
            yield return new WaitForUnscaledTimeSeconds((left > TimeSpan.Zero ? left + _rest : _rest).TotalSeconds);
        var latest = AntiCheatDateTime.UtcNow + _rest;

        // What is loading may be another session, in which everybody waits again.
        while (_waiting.Count > 0
            && (Loader.IsLoading || _game.IslandsManager.IsTravelling || IsBusy(isPause ? SecondsOfPause : SecondsOfStillness)
                || (HasRibbon && AntiCheatDateTime.UtcNow < latest)))
            yield return new WaitForUnscaledTimeSeconds(1);
        while (IsUndisturbed && _waiting is [var next, ..])
        {
            _waiting.RemoveAt(0);
            if (!next())
                continue;
            _isOn = _isPresentNext = true;
            yield break;
        }
    }
}
