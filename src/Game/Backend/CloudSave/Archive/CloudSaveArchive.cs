using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The archive on the server: saves of towns that the player has replaced by others. Each is kept for 30 days.</summary>
public sealed class CloudSaveArchive(TavrinCloudSavingAPI api, StorageController storageController, string deviceId)
{
    /// <summary>Archives one of the last cloud saves. The server copies it unchanged, so this also works if it is damaged.</summary>
    public void Add(TavrinCloudSaveData save, Action onSuccess, Action onError) =>
        api.ArchiveKeptCloudStorage(save.SaveStateGuid, _ => onSuccess(), error => OnFailed(error, onError));

    /// <summary>Archives the last save of this device.</summary>
    public void AddLocal(Action onSuccess, Action onError) => Add(storageController.GetSavedCloudStorage(), onSuccess, onError);

    /// <summary>Archives a save that the server doesn't have.</summary>
    /// <param name="getSave">Called on a worker thread.</param>
    public void Add(Func<StorageDictionary> getSave, Action onSuccess, Action onError) => api.ArchiveCloudStorage(
        () => TavrinCloudGameState.Pack(getSave()), deviceId, _ => onSuccess(), error => OnFailed(error, onError));

    /// <summary>Requests all archived saves without their payloads, beginning with the newest.</summary>
    public void GetAll(Action<IReadOnlyList<TavrinCloudSaveData>> onSuccess, Action onError) =>
        api.GetArchivedCloudStorages(response => onSuccess(response.CloudSaves), error => OnFailed(error, onError));

    /// <summary>Requests an archived save with its payload.</summary>
    public void Get(TavrinCloudSaveData save, Action<TavrinCloudSaveData> onSuccess, Action onError) => api.GetArchivedCloudStorage(
        save.SaveStateGuid,
        response =>
        {
            if (response.CloudSaveData is { GamePayloadBase64: not "" } complete)
                onSuccess(complete);
            else
                onError();
        },
        error => OnFailed(error, onError));

    /// <summary>Deletes a save from the archive, because the player continues with it.</summary>
    public void Remove(string saveStateGuid) => api.DeleteArchivedCloudStorage(saveStateGuid, _ => { }, error => OnFailed(error, () => { }));

    private static void OnFailed(TavrinErrorResponse error, Action onError)
    {
        error.LogErrorResponse(nameof(CloudSaveArchive), "A request to the archive has failed.");
        onError();
    }
}
