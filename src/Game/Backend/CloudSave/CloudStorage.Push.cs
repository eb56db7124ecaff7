using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>Pushes each save to the server, unless another device plays the town now.</summary>
public sealed partial class CloudStorage
{
    private static readonly TimeSpan LastPushTimeout = TimeSpan.FromSeconds(2);

    private TavrinCloudGameState? _pushed;

    // The archived save with which the player continues. It is deleted from the archive after the next push.
    private string _restoredState = "";
    private double _savedAt, _pushedAt;

    public bool IsPushing { get; private set; }

    /// <summary>Pushes the last save, unless a conflict is open or another push is running.</summary>
    public void TryPush()
    {
        if (IsPushing || !PreparePush())
            return;
        (IsPushing, _pushed) = (true, null);
        var (getSave, savedAt) = (_storageController.GetSavedCloudStorage(), _savedAt);
        _server.API.CloudSavingAPI.PushCloudStorage(
            () => _pushed = TavrinCloudGameState.Pack(getSave()),
            _cloud.Newest,
            _deviceId,
            ExpectsMoreChanges(savedAt),
            _ =>
            {
                IsPushing = false;
                OnPushed(_pushed!, savedAt);
            },
            error =>
            {
                IsPushing = false;
                OnPushFailed(error);
            });
    }

    /// <summary>Saves the town, and waits up to two seconds until the server has the save.</summary>
    public void SaveAndPush()
    {
        // While IsPushing is true, a save doesn't start a push in the background. This method pushes it itself, because it has to wait for the response.
        var wasPushing = IsPushing;
        IsPushing = true;
        _storageController.Save();
        PushBeforeLeaving();
        IsPushing = wasPushing;
    }

    /// <summary>Pushes the last save before the game ends or pauses. Waits up to two seconds, because no frames run after that.</summary>
    public void PushBeforeLeaving()
    {
        if (HasPlayed && _storageController.IsSaved)
            _countsInputAfter = _savedAt;
        if (!PreparePush())
            return;
        var state = TavrinCloudGameState.Pack(_storageController.GetSavedCloudStorage()());
        var error = Push(_cloud.Newest);

        // The server may have received the previous push although its response got lost.
        if (error is { ErrorCode: TavrinAPIResponseCode.CloudStorageNotOwned } && _pushed is { } pushed)
            error = Push(pushed.SaveStateGuid);
        if (error == null)
        {
            OnPushed(state, _savedAt);
            _unsentSince = null;
            return;
        }
        error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");
        if (error.ErrorCode is not TavrinAPIResponseCode.CloudStorageNotOwned)
            return;
        OnTakenOver();
        _storageController.Save();

        TavrinErrorResponse? Push(string lastSeen) => _server.API.CloudSavingAPI.PushAndWait(state, lastSeen, _deviceId, LastPushTimeout);
    }

    private void OnPushed(TavrinCloudGameState state, double savedAt)
    {
        (_cloud, _pushed, _pushedAt) = (_cloud with { Newest = state.SaveStateGuid }, null, savedAt);
        _unsentSince = ExpectsMoreChanges(savedAt) ? savedAt : null;
        if (_restoredState != "")
            Archive.Remove(_restoredState);
        _restoredState = "";
    }

    // Returns whether the last save can be pushed. If the cloud save couldn't be read before, tries that again.
    private bool PreparePush()
    {
        if (_cloud.IsBusy || IsPlayedElsewhere || !_server.IsAuthenticated || !_storageController.IsSaved)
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

        // Another device has pushed a newer save, which must be read first.
        if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageNotOwned)
            Pull(takesOver: false);
    }
}
