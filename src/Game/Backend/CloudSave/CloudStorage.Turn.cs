using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// The town is played on one computer at a time. While something was done here that the server lacks, it knows so: then the next computer
/// waits a moment, and is handed over all of it.
/// </summary>
public sealed partial class CloudStorage
{
    private const double SecondsBetweenLooks = 2, SecondsBetweenIdleLooks = 10, SecondsBetweenPulls = 0.3;

    // A hand that has moved so recently will go on.
    private const double LongestPause = 2;

    // A look, a save and its way, also where the connection is slow.
    private const double LongestHandover = 6;

    // Who comes back clicks before he can see that his town is elsewhere. That is no reason to ask him later which of two he wants.
    private const double LongestUnnoticed = 3;

    private string? _takenOverUserId;
    private double? _newsSince;
    private double _playedAt = double.NegativeInfinity;
    private double _lastLook;
    private double _stayBegan = double.PositiveInfinity;
    private bool _hasPlayedAlone;

    /// <summary>The player goes on with this town on another computer.</summary>
    public event Action? PlayedElsewhereEvent;

    /// <summary>Until the player says that he goes on here, what happens to the town here doesn't count.</summary>
    public bool IsPlayedElsewhere { get; private set; }

    // What he began goes on while his hand rests, so it lasts until he leaves.
    private bool HasPlayed => Application.Current.Events.LastUse > _stayBegan;

    /// <summary>The player is in his town. What he presses from now on may change it.</summary>
    public void OnArrived() => _stayBegan = Math.Min(_stayBegan, Application.Current.Clock.RealTime);

    /// <summary>The player's hand is at work here. To be called in each frame in which it is.</summary>
    public void OnPlayed()
    {
        _playedAt = Application.Current.Clock.RealTime;
        if (_newsSince == null)
            (_newsSince, _lastLook) = (_playedAt, double.NegativeInfinity);
    }

    /// <summary>Finds out in time whether he has gone to another computer. To be called in each frame.</summary>
    public void LookAround()
    {
        var interval = _newsSince == null ? SecondsBetweenIdleLooks : SecondsBetweenLooks;
        if (Application.Current.Clock.RealTime < _lastLook + interval || !MayLook)
            return;
        _lastLook = double.PositiveInfinity;
        _server.API.CloudSavingAPI.KeepTurn(
            _deviceId,
            hasNews: _newsSince != null,
            response =>
            {
                _lastLook = Application.Current.Clock.RealTime;
                if (!response.IsPlayedElsewhere || !MayLook)
                    return;
                if (response.IsAwaited)
                    SaveAndPush();
                LeaveToOther();
            },
            error =>
            {
                _lastLook = Application.Current.Clock.RealTime + SecondsBetweenIdleLooks;
                error.LogErrorResponse(nameof(CloudStorage), "Failed to keep the turn");
            });
    }

    /// <summary>The player is back. With the next start he goes on with what he did on the other computer; until then nothing is pushed.</summary>
    public void ReturnHere()
    {
        _storageController.Save();
        (IsPlayedElsewhere, _takenOverUserId, _readUserId, _newsSince) = (false, null, null, null);
    }

    private bool MayLook => HasRead && !_isPulling && !IsPushing && !IsPlayedElsewhere && LastResolutionResult is ConflictSolution.None;

    private bool WillHaveNews(double savedAt) => _playedAt > savedAt - LongestPause;

    private void LeaveToOther()
    {
        if (IsPlayedElsewhere)
            return;
        IsPlayedElsewhere = true;
        _hasPlayedAlone = _newsSince < Application.Current.Clock.RealTime - LongestUnnoticed && (HasPlayed || SavedStateGuid != _seenStateGuid);
        _storageController.SaveSoon();
        PlayedElsewhereEvent?.Invoke();
    }
}
