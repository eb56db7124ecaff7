using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>A save in the form in which it is sent to the server.</summary>
/// <param name="Payload">The compressed save string.</param>
public sealed record TavrinCloudGameState(string SaveGuid, string SaveStateGuid, int PlayerLevel, string Payload)
{
    public static TavrinCloudGameState Pack(StorageDictionary save) => new(
        save.Get(CloudStorage.SaveGuidKey, ""),
        save.Get(CloudStorage.SaveStateGuidKey, ""),
        GetLevel(save),
        TavrinStringCompression.Pack(StorageController.StorageToString(save)));

    public static int GetLevel(StorageDictionary save) =>
        save.GetStorageDict(StorageController.GameRootKey).GetStorageDict("XPLevel").Get("Level", 1);
}

/// <summary>The requests about cloud saves and their archive.</summary>
public sealed class TavrinCloudSavingAPI(TavrinWebservice webservice, TavrinCredentialManager credentials)
{
    private const string UpdateEndPoint = "cloudsaving/v2/updateCloudSave";

    /// <summary>Requests the newest cloud save.</summary>
    /// <param name="ownerId">The account to which the local save belongs; empty if there is none.</param>
    /// <param name="saveStateGuid">The state of the local save.</param>
    /// <param name="takesOver">Whether this device plays the town from now on. Then the server refuses saves from others.</param>
    /// <param name="awaitsNews">Whether to wait for the last changes from the device that has played the town so far.</param>
    public void GetCloudStorage(
        string deviceId, string ownerId, string saveStateGuid, bool takesOver, bool awaitsNews,
        Action<TavrinGetCloudStorageResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (!CheckCredentials(onError))
            return;
        var form = new StringDictionaryBuilder().SetString("deviceId", deviceId).SetString("ownerId", ownerId)
            .SetString("saveStateGuid", saveStateGuid).SetString("takeOver", $"{takesOver}").SetString("awaitsNews", $"{awaitsNews}");
        webservice.MakeAuthenticatedAPICall("cloudsaving/v2/getCloudSave", () => form, onSuccess, onError);
    }

    /// <summary>Asks whether this device still plays the town, or another one has taken it over.</summary>
    /// <param name="hasNews">Whether this device has changes that weren't pushed yet.</param>
    public void KeepTurn(string deviceId, bool hasNews, Action<TavrinKeepTurnResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (!CheckCredentials(onError))
            return;
        var form = new StringDictionaryBuilder().SetString("deviceId", deviceId).SetString("hasNews", $"{hasNews}");
        webservice.MakeAuthenticatedAPICall("cloudsaving/v2/keepTurn", () => form, onSuccess, onError);
    }

    /// <summary>Requests the last cloud saves of the town, beginning with the newest.</summary>
    public void GetKeptCloudStorages(Action<TavrinGetCloudStoragesResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (CheckCredentials(onError))
            webservice.MakeAuthenticatedAPICall("cloudsaving/v2/getKeptCloudSaves", onSuccess, onError);
    }

    /// <summary>Requests the archived saves without their payloads.</summary>
    public void GetArchivedCloudStorages(Action<TavrinGetCloudStoragesResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (CheckCredentials(onError))
            webservice.MakeAuthenticatedAPICall("cloudsaving/v2/getArchivedCloudSaves", onSuccess, onError);
    }

    public void GetArchivedCloudStorage(
        string saveStateGuid, Action<TavrinGetCloudStorageResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        CallArchive("cloudsaving/v2/getArchivedCloudSave", saveStateGuid, onSuccess, onError);

    public void DeleteArchivedCloudStorage(string saveStateGuid, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        CallArchive("cloudsaving/v2/deleteArchivedCloudSave", saveStateGuid, onSuccess, onError);

    /// <summary>Replaces the cloud save. The server refuses that if there is a newer one than this device has seen.</summary>
    /// <param name="getState">Called on a worker thread.</param>
    /// <param name="hasNews">Whether the player is still making changes that only the next save will contain.</param>
    public void PushCloudStorage(
        Func<TavrinCloudGameState> getState, string lastSeenStateGuid, string deviceId, bool hasNews, Action<TavrinBaseAPIResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Push(UpdateEndPoint, getState, lastSeenStateGuid, deviceId, hasNews, onSuccess, onError);

    /// <summary>Like <see cref="PushCloudStorage"/>, but blocks until the response has arrived. Returns the error, if any.</summary>
    public TavrinErrorResponse? PushAndWait(TavrinCloudGameState state, string lastSeenStateGuid, string deviceId, TimeSpan timeout) =>
        webservice.PostAndWait(UpdateEndPoint, CreateForm(state, lastSeenStateGuid, deviceId, hasNews: false, AntiCheatDateTime.UtcNow), timeout);

    /// <summary>Archives the save of a town that the player replaces by another one.</summary>
    public void ArchiveCloudStorage(
        Func<TavrinCloudGameState> getState, string deviceId, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Push("cloudsaving/v2/archiveCloudSave", getState, "", deviceId, hasNews: false, onSuccess, onError);

    /// <summary>Archives one of the last cloud saves, which the server copies itself.</summary>
    public void ArchiveKeptCloudStorage(string saveStateGuid, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        CallArchive("cloudsaving/v2/archiveKeptCloudSave", saveStateGuid, onSuccess, onError);

    private static StringDictionaryBuilder CreateForm(
        TavrinCloudGameState state, string lastSeenStateGuid, string deviceId, bool hasNews, DateTime pushed) =>
        new StringDictionaryBuilder()
            .SetString("saveGameBlob", state.Payload)
            .SetString("gameVersion", TavrinBackendInstance.GameVersion)
            .SetLong("pushedMillis", new DateTimeOffset(pushed).ToUnixTimeMilliseconds())
            .SetString("saveStateGuid", state.SaveStateGuid)
            .SetString("saveGuid", state.SaveGuid)
            .SetString("deviceId", deviceId)
            .SetLong("playerLevel", state.PlayerLevel)
            .SetString("lastSeenSaveStateGuid", lastSeenStateGuid)
            .SetString("hasNews", $"{hasNews}");

    private void CallArchive<T>(string endPoint, string saveStateGuid, Action<T> onSuccess, Action<TavrinErrorResponse> onError)
        where T : TavrinBaseAPIResponse
    {
        if (CheckCredentials(onError))
            webservice.MakeAuthenticatedAPICall(endPoint, () => new StringDictionaryBuilder().SetString("saveStateGuid", saveStateGuid), onSuccess, onError);
    }

    private void Push(
        string endPoint, Func<TavrinCloudGameState> getState, string lastSeenStateGuid, string deviceId, bool hasNews,
        Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (!CheckCredentials(onError))
            return;
        var now = AntiCheatDateTime.UtcNow;
        webservice.MakeAuthenticatedAPICall(endPoint, () => CreateForm(getState(), lastSeenStateGuid, deviceId, hasNews, now), onSuccess, onError);
    }

    private bool CheckCredentials(Action<TavrinErrorResponse> onError)
    {
        if (credentials is { IsAuthenticated: true, CurrentAuthenticationData.MasterAccountId: not "" })
            return true;
        onError(new TavrinErrorResponse(TavrinAPIResponseCode.InvalidCredential, "The user is not authenticated according to the client."));
        return false;
    }
}
