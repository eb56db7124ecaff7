using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Makes sure that only one device plays the town at a time. This device tells the server when it has changes that weren't pushed yet. If another
/// device takes the town over then, that one waits a few seconds for these changes.
/// </summary>
public sealed partial class CloudStorage
{
    private const double SecondsBetweenChecks = 2, SecondsBetweenIdleChecks = 10, SecondsBetweenPulls = 0.3;

    // A player whose last input is more recent than this is expected to continue, so the town will change again.
    private const double MaxPauseSeconds = 2;

    // Enough for the other device to check the server, save and push, even with a slow connection.
    private const double MaxHandoverSeconds = 6;

    // A player who returns to this device may click before the popup says that the town is played elsewhere. That isn't worth a question.
    private const double MaxUnnoticedSeconds = 3;

    // The account whose town this device has taken over.
    private string? _takenOverUserId;

    // Since when there are changes that weren't pushed; null if there are none.
    private double? _unsentSince;

    private double _playedAt = double.NegativeInfinity;
    private double _lastCheck;

    // Only input after this time counts in HasPlayed: since the game was shown, or since the last save before a pause.
    private double _countsInputAfter = double.PositiveInfinity;

    private LostTurnChanges _lostTurnChanges;

    /// <summary>Raised when another device has taken the town over.</summary>
    public event Action? PlayedElsewhereEvent;

    /// <summary>Whether another device plays the town. Then changes on this one aren't pushed, until the player returns.</summary>
    public bool IsPlayedElsewhere { get; private set; }

    // Whether the player has used the game. It stays true during pauses, because what the player has begun continues.
    private bool HasPlayed => Application.Current.Events.LastUse > _countsInputAfter;

    /// <summary>Call it when the game is shown. Input from now on may change the town.</summary>
    public void OnGameShown() => _countsInputAfter = Math.Min(_countsInputAfter, Application.Current.Clock.RealTime);

    // From now on, somebody else may be playing.
    private void ForgetInput()
    {
        if (_countsInputAfter < double.PositiveInfinity)
            _countsInputAfter = Application.Current.Clock.RealTime;
    }

    /// <summary>Call it in each frame in which the player moves the mouse or presses something.</summary>
    public void OnInput()
    {
        _playedAt = Application.Current.Clock.RealTime;
        if (_unsentSince == null)
            (_unsentSince, _lastCheck) = (_playedAt, double.NegativeInfinity);
    }

    /// <summary>Asks the server every few seconds whether another device has taken the town over. Call it in each frame.</summary>
    public void CheckForOtherDevices()
    {
        var interval = _unsentSince == null ? SecondsBetweenIdleChecks : SecondsBetweenChecks;
        if (Application.Current.Clock.RealTime < _lastCheck + interval || !CanCheck)
            return;
        _lastCheck = double.PositiveInfinity;
        _server.API.CloudSavingAPI.KeepTurn(
            _deviceId,
            hasNews: _unsentSince != null,
            response =>
            {
                _lastCheck = Application.Current.Clock.RealTime;
                if (!response.IsPlayedElsewhere || !CanCheck)
                    return;
                if (response.IsAwaited)
                    SaveAndPush();
                OnTakenOver();
            },
            error =>
            {
                _lastCheck = Application.Current.Clock.RealTime + SecondsBetweenIdleChecks;
                error.LogErrorResponse(nameof(CloudStorage), "Failed to keep the turn");
            });
    }

    /// <summary>
    /// Prepares to continue on this device. The next start reads the changes from the other one and takes the town over; until then, nothing is
    /// pushed.
    /// </summary>
    public void ReturnHere()
    {
        _storageController.Save();
        (IsPlayedElsewhere, _takenOverUserId, _unsentSince, _cloud) = (false, null, null, _cloud with { UserId = null });
    }

    private bool CanCheck => HasRead && !_cloud.IsBusy && !IsPushing && !IsPlayedElsewhere && LastResolutionResult is ConflictSolution.None;

    private bool ExpectsMoreChanges(double savedAt) => _playedAt > savedAt - MaxPauseSeconds;

    private void OnTakenOver()
    {
        if (IsPlayedElsewhere)
            return;
        IsPlayedElsewhere = true;
        _lostTurnChanges =
            LastResolutionResult is ConflictSolution.AskPlayer
                || (_unsentSince < Application.Current.Clock.RealTime - MaxUnnoticedSeconds && (HasPlayed || History.State != _cloud.Newest))
                ? LostTurnChanges.Conflicting
            : Application.Current.Events.LastUse > Math.Max(_pushedAt, _countsInputAfter) ? LostTurnChanges.Unnoticed
            : LostTurnChanges.None;
        _storageController.SaveSoon();
        PlayedElsewhereEvent?.Invoke();
    }

    /// <summary>What the player had done on this device, but not pushed, when another one took the town over.</summary>
    private enum LostTurnChanges
    {
        /// <summary>Nothing. The next cloud save replaces the town.</summary>
        None,

        /// <summary>A few clicks. The town is archived before the next cloud save replaces it.</summary>
        Unnoticed,

        /// <summary>More than that. The player chooses between the two towns.</summary>
        Conflicting,
    }
}
