using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Popups;

/// <summary>
/// Queue of everything that opens without being asked for (tutorials, news, offers, questions), with a minimum rest between two.
/// <para>
/// After the rest, the next one opens when the player closes a popup other than that of a new level; if they close none, after a second rest.
/// In both cases it waits until the player is idle. A finished building that waits to be opened delays it by one more rest at most.
/// </para>
/// <para>
/// A new level that opens more than one popup starts a new rest, too. So does the daily reward, but only if something from the queue has
/// opened since the last one: otherwise a player who plays for a few minutes a day would never see the queue. With a rest of 0 everything
/// opens at once.
/// </para>
/// </summary>
public sealed class InterruptionQueue : IGameFeature<InterruptionQueue>
{
    private const string LastKey = "Last";
    private const string RewardStartsRestKey = "IsPresentNext";

    // How long the player must be idle. After closing a popup, less is enough to see that they aren't opening the next one.
    private const float IdleSeconds = 4, IdleSecondsAfterPopup = 1;

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly TimeSpan _rest;
    private readonly List<Func<bool>> _queue = [];
    private readonly RestartableRoutine _queueRoutine;
    private DateTime _restStart;
    private bool _isInterrupted, _hasClosedPopup, _isNewLevel, _rewardStartsRest;

    private InterruptionQueue(StorageDictionary storage, Game game)
    {
        (_storage, _game, _rest) = (storage, game, game.Properties.Get<InterruptionQueueProperties>().Rest);
        _restStart = storage.GetPastDateTime(LastKey, DateTime.MinValue);
        _rewardStartsRest = storage.Get(RewardStartsRestKey, true);
        _queueRoutine = new RestartableRoutine(game.GameRoutineRunner, RunQueue);

        // The daily reward doesn't wait in this queue. Its popup may have been requested before this object exists.
        if (game.PopupManager.IsPopupRequested<DailyProgressPopupRequest>())
            OnDailyRewardOpened();
        game.PopupManager.PopupOpenedEvent += OnPopupOpened;
        game.PopupManager.PopupClosedEvent += (_, _) => RestartQueue(hasClosedPopup: !_isNewLevel);
        game.TutorialIntermediary.TutorialStartedEvent += _ => _queueRoutine.StartRoutine(restartIfPlaying: true);
        game.TutorialIntermediary.TutorialStoppedEvent += _ => RestartQueue(hasClosedPopup: true);
        game.TutorialIntermediary.TutorialFinishedEvent += _ => RestartQueue(hasClosedPopup: true);
    }

    public static string StorageKey => "Interruptions";

    private bool CanInterrupt =>
        !_game.PopupManager.IsShowingPopup && !_game.TutorialIntermediary.HasActiveTutorial && !_game.IslandsManager.IsVisiting;

    private static bool IsPlayerActive(float idleSeconds) => Application.Current.Clock.RealTime - Application.Current.Events.LastUse < idleSeconds;

    private bool HasBuildingToOpen => _game.IslandsManager.CurrentIsland?.GridObjectCollection.Buildings
        .Any(static building => building.State is BuildingState.WaitingForConstructionFinish) == true;

    private TimeSpan RemainingRest => _restStart + _rest - AntiCheatDateTime.UtcNow;

    public static InterruptionQueue Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted() => _game.IslandsManager.IslandChangedEvent += _ => _queueRoutine.StartRoutine(restartIfPlaying: false);

    /// <summary>Adds something to the queue, unless the same delegate is in it already.</summary>
    /// <param name="tryBegin">Called when its turn comes. Returns whether it has opened something; if not, the next one is called.</param>
    public void Add(Func<bool> tryBegin)
    {
        if (_rest <= TimeSpan.Zero)
        {
            tryBegin();
        }
        else if (!_queue.Contains(tryBegin))
        {
            _queue.Add(tryBegin);
            _queueRoutine.StartRoutine(restartIfPlaying: false);
        }
    }

    /// <summary>Removes something from the queue.</summary>
    public void Remove(Func<bool> tryBegin) => _queue.Remove(tryBegin);

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(LastKey, _restStart);
        _storage.Set(RewardStartsRestKey, _rewardStartsRest);
        return _storage;
    }

    private void OnPopupOpened(PopupRequest request)
    {
        if (request is DailyProgressPopupRequest)
            OnDailyRewardOpened();
        _isInterrupted |= _isNewLevel && request is not LevelUpPopupRequest;
        _isNewLevel |= request is LevelUpPopupRequest;
    }

    private void OnDailyRewardOpened()
    {
        _isInterrupted |= _rewardStartsRest;
        _rewardStartsRest = false;
    }

    private void RestartQueue(bool hasClosedPopup)
    {
        _hasClosedPopup = hasClosedPopup;
        _queueRoutine.StartRoutine(restartIfPlaying: true);
    }

    // Ends at once while a popup or tutorial is open or the player visits a friend. It is started again afterwards.
    private IEnumerator RunQueue()
    {
        // Another popup may open in the same frame.
        yield return null;

        // Checked after that frame: a tutorial that had nothing to show has ended by now, and doesn't count.
        _isInterrupted |= _game.TutorialIntermediary.HasActiveTutorial;
        if (!CanInterrupt)
            yield break;
        _isNewLevel = false;
        if (_isInterrupted)
            (_isInterrupted, _restStart) = (false, AntiCheatDateTime.UtcNow);
        var (hasClosedPopup, remaining) = (_hasClosedPopup, RemainingRest);
        _hasClosedPopup = false;
        hasClosedPopup &= remaining <= TimeSpan.Zero;
        if (_queue.Count > 0 && !hasClosedPopup)
            yield return new WaitForUnscaledTimeSeconds((remaining > TimeSpan.Zero ? remaining + _rest : _rest).TotalSeconds);
        var deadline = AntiCheatDateTime.UtcNow + _rest;

        // Loading may end this session. The next one fills its own queue.
        while (_queue.Count > 0
            && (Loader.IsLoading || _game.IslandsManager.IsTravelling || IsPlayerActive(hasClosedPopup ? IdleSecondsAfterPopup : IdleSeconds)
                || (HasBuildingToOpen && AntiCheatDateTime.UtcNow < deadline)))
            yield return new WaitForUnscaledTimeSeconds(1);
        while (CanInterrupt && _queue is [var next, ..])
        {
            _queue.RemoveAt(0);
            if (!next())
                continue;
            _isInterrupted = _rewardStartsRest = true;
            yield break;
        }
    }
}
