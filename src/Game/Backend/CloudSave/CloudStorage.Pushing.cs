using Harborside.Protocol;
using static Harborside.Game.Backend.CloudSaveStep;

namespace Harborside.Game.Backend;

/// <summary>Sends the saves of the town to the server.</summary>
public sealed partial class CloudStorage
{
    /// <summary>How long the game waits for a response before it ends.</summary>
    public static readonly TimeSpan LastPushTimeout = TimeSpan.FromSeconds(2);

    // The newest cloud save that this device has read or pushed. The server refuses others than those that continue it.
    private string _cloudStateGuid = "";

    // The save that this device has sent last. The server may have it, although no response has arrived.
    private string _sentStateGuid = "";

    public bool IsPushing { get; private set; }

    /// <summary>Whether a save of this town can be pushed now.</summary>
    public bool IsAllowedToPush => !IsPushing && IsTownOfAccount;

    private bool HasSaveToPush => _storageController.IsSaved && SaveStateGuid != _cloudStateGuid;

    /// <summary>Pushes the last local save, if this is allowed now. If the cloud save couldn't be read before, tries that again.</summary>
    public void TryPush()
    {
        if (Step is NotRead)
            Pull();
        if (!IsAllowedToPush || !HasSaveToPush)
            return;
        var getSave = _storageController.GetSavedCloudStorage();
        IsPushing = true;
        _server.API.CloudSavingAPI.PushCloudStorage(
            () =>
            {
                var state = TavrinCloudGameState.Pack(getSave());
                _sentStateGuid = state.SaveStateGuid;
                return state;
            },
            _cloudStateGuid,
            _deviceId,
            _ => (IsPushing, _cloudStateGuid) = (false, _sentStateGuid),
            error =>
            {
                IsPushing = false;
                error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");

                // The server has a newer save, which must be read first.
                if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageNotOwned)
                    Pull();
            });
    }

    /// <summary>
    /// Pushes the last local save before the player leaves. Waits up to two seconds, because no frames or no session may follow. Returns whether
    /// the server has received a new save.
    /// </summary>
    public bool PushBeforeLeaving()
    {
        if (!IsTownOfAccount || !HasSaveToPush)
            return false;
        var state = TavrinCloudGameState.Pack(_storageController.GetSavedCloudStorage()());
        var error = Push(_cloudStateGuid);
        if (error?.ErrorCode is TavrinAPIResponseCode.CloudStorageNotOwned)
            error = Push(_sentStateGuid);
        if (error == null)
            _cloudStateGuid = state.SaveStateGuid;
        else
            error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");
        return error == null;

        TavrinErrorResponse? Push(string seenStateGuid) =>
            _server.API.CloudSavingAPI.PushAndWait(state, seenStateGuid, _deviceId, LastPushTimeout);
    }

    /// <summary>Call it when the server no longer links this town with the account. Nothing is pushed until a player signs in again.</summary>
    public void OnPlayerUnlinked() => Step = Unlinked;
}
