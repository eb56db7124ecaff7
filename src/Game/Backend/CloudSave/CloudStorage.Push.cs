using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>Each save goes to the server, unless the player has gone on with his town on another computer.</summary>
public sealed partial class CloudStorage
{
    private static readonly TimeSpan LongestLastPush = TimeSpan.FromSeconds(2);

    private string _seenStateGuid = "";
    private TavrinCloudGameState? _pushed;

    // Stays in the drawer until the server has it as the town that is played.
    private string _takenOutStateGuid = "";
    private double _savedAt;

    public bool IsPushing { get; private set; }

    /// <summary>Pushes what was just saved, when nothing speaks against it.</summary>
    public void TryPush()
    {
        if (IsPushing || !PreparePush())
            return;
        (IsPushing, _pushed) = (true, null);
        var (getTown, savedAt) = (_storageController.GetSavedCloudStorage(), _savedAt);
        _server.API.CloudSavingAPI.PushCloudStorage(
            () => _pushed = TavrinCloudGameState.Pack(getTown()),
            _seenStateGuid,
            _deviceId,
            WillHaveNews(savedAt),
            _ =>
            {
                IsPushing = false;
                OnShared(_pushed!, savedAt);
            },
            error =>
            {
                IsPushing = false;
                OnPushFailed(error);
            });
    }

    /// <summary>Saves, and waits a moment until the server has it.</summary>
    public void SaveAndPush()
    {
        // Each save is pushed, but nobody could wait for that.
        var wasPushing = IsPushing;
        IsPushing = true;
        _storageController.Save();
        IsPushing = wasPushing;
        PushBeforeLeaving();
    }

    /// <summary>Pushes what was just saved while no frames run, and waits a moment for it.</summary>
    public void PushBeforeLeaving()
    {
        if (HasPlayed && _storageController.IsSaved)
            _stayBegan = _savedAt;
        if (!PreparePush())
            return;
        var state = TavrinCloudGameState.Pack(_storageController.GetSavedCloudStorage()());
        var error = Push(_seenStateGuid);

        // The push before this one may have arrived without its answer.
        if (error is { ErrorCode: TavrinAPIResponseCode.CloudStorageNotOwned } && _pushed is { } pushed)
            error = Push(pushed.SaveStateGuid);
        if (error == null)
        {
            OnShared(state, _savedAt);
            _newsSince = null;
            return;
        }
        error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");
        if (error.ErrorCode is not TavrinAPIResponseCode.CloudStorageNotOwned)
            return;
        LeaveToOther();
        _storageController.Save();

        TavrinErrorResponse? Push(string lastSeen) => _server.API.CloudSavingAPI.PushAndWait(state, lastSeen, _deviceId, LongestLastPush);
    }

    private void OnShared(TavrinCloudGameState state, double savedAt)
    {
        (_newestStateGuid, _seenStateGuid, _pushed) = (state.SaveStateGuid, state.SaveStateGuid, null);
        _newsSince = WillHaveNews(savedAt) ? savedAt : null;
        if (_takenOutStateGuid != "")
            Archive.Remove(_takenOutStateGuid);
        _takenOutStateGuid = "";
    }

    // A town that couldn't be read is tried again instead.
    private bool PreparePush()
    {
        if (_isPulling || IsPlayedElsewhere || !_server.IsAuthenticated || !_storageController.IsSaved)
            return false;
        if (HasRead)
            return LastResolutionResult is ConflictSolution.None;
        if (_pullsOnAuthenticationChange)
            Pull(takesOver: false);
        return false;
    }

    private void OnPushFailed(TavrinErrorResponse error)
    {
        error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");

        // Another device was faster: what it did must be seen first.
        if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageNotOwned)
            Pull(takesOver: false);
    }
}
