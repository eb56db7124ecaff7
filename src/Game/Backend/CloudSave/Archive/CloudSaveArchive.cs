using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Where the server keeps the towns that their player has given up for others, each for a month.</summary>
public sealed class CloudSaveArchive(TavrinCloudSavingAPI api, StorageController storageController, string deviceId)
{
    /// <summary>Lays a save of the town aside that the server still has, as it is: it may be damaged.</summary>
    public void Add(TavrinCloudSaveData town, Action onSuccess, Action onError) =>
        api.ArchiveKeptCloudStorage(town.SaveStateGuid, _ => onSuccess(), error => OnFailed(error, onError));

    /// <summary>Lays the town of this device aside, as it was last saved.</summary>
    public void AddLocal(Action onSuccess, Action onError)
    {
        var getTown = storageController.GetSavedCloudStorage();
        api.ArchiveCloudStorage(
            () => TavrinCloudGameState.Pack(getTown()), deviceId, _ => onSuccess(), error => OnFailed(error, onError));
    }

    /// <summary>All that lie there, the newest first, without what is in them.</summary>
    public void GetAll(Action<IReadOnlyList<TavrinCloudSaveData>> onSuccess, Action onError) =>
        api.GetArchivedCloudStorages(response => onSuccess(response.CloudSaves), error => OnFailed(error, onError));

    /// <summary>One of them whole.</summary>
    public void Get(TavrinCloudSaveData town, Action<TavrinCloudSaveData> onSuccess, Action onError) => api.GetArchivedCloudStorage(
        town.SaveStateGuid,
        response =>
        {
            if (response.CloudSaveData is { GamePayloadBase64: not "" } whole)
                onSuccess(whole);
            else
                onError();
        },
        error => OnFailed(error, onError));

    /// <summary>Its player lives in it again.</summary>
    public void Remove(string saveStateGuid) => api.DeleteArchivedCloudStorage(saveStateGuid, _ => { }, error => OnFailed(error, () => { }));

    private static void OnFailed(TavrinErrorResponse error, Action onError)
    {
        error.LogErrorResponse(nameof(CloudSaveArchive), "The drawer can't be reached.");
        onError();
    }
}
