using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>One save of a town on its way to the server.</summary>
/// <param name="Payload">The save string, packed.</param>
public sealed record TavrinCloudGameState(string SaveGuid, string SaveStateGuid, int PlayerLevel, string Payload)
{
    public static TavrinCloudGameState Pack(StorageDictionary town) => new(
        town.Get(CloudStorage.SaveGuidKey, ""),
        town.Get(CloudStorage.SaveStateGuidKey, ""),
        GetLevel(town),
        TavrinStringCompression.Pack(StorageController.StorageToString(town)));

    public static int GetLevel(StorageDictionary town) =>
        town.GetStorageDict(StorageController.GameRootKey).GetStorageDict("XPLevel").Get("Level", 1);
}

/// <summary>Fetches and pushes towns.</summary>
public sealed class TavrinCloudSavingAPI(TavrinWebservice webservice, TavrinCredentialManager credentials)
{
    private const string UpdateEndPoint = "cloudsaving/v2/updateCloudSave";

    /// <param name="ownerId">Whose town is on this device, "" for nobody's.</param>
    /// <param name="saveStateGuid">What this device has now.</param>
    /// <param name="takesOver">The player plays here from now on: other devices are refused.</param>
    /// <param name="awaitsNews">Whether the device that had the town so far may still send what was done there last.</param>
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

    /// <summary>Asks whether the town is still played here.</summary>
    /// <param name="hasNews">Whether something was done on this device that the server lacks.</param>
    public void KeepTurn(string deviceId, bool hasNews, Action<TavrinKeepTurnResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (!CheckCredentials(onError))
            return;
        var form = new StringDictionaryBuilder().SetString("deviceId", deviceId).SetString("hasNews", $"{hasNews}");
        webservice.MakeAuthenticatedAPICall("cloudsaving/v2/keepTurn", () => form, onSuccess, onError);
    }

    /// <summary>The last saves of the town that is played, the newest first.</summary>
    public void GetKeptCloudStorages(Action<TavrinGetCloudStoragesResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (CheckCredentials(onError))
            webservice.MakeAuthenticatedAPICall("cloudsaving/v2/getKeptCloudSaves", onSuccess, onError);
    }

    /// <summary>The towns that were laid aside, without their payloads.</summary>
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

    /// <summary>Puts a save in the place of the one that this device has seen last. When there is a newer one, the server refuses.</summary>
    /// <param name="getState">Called on another core.</param>
    /// <param name="hasNews">Whether the player is doing something on this device that will come with the next save only.</param>
    public void PushCloudStorage(
        Func<TavrinCloudGameState> getState, string lastSeenStateGuid, string deviceId, bool hasNews, Action<TavrinBaseAPIResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Push(UpdateEndPoint, getState, lastSeenStateGuid, deviceId, hasNews, onSuccess, onError);

    /// <summary>The same for a game that is about to end. Gives what went wrong.</summary>
    public TavrinErrorResponse? PushAndWait(TavrinCloudGameState state, string lastSeenStateGuid, string deviceId, TimeSpan longest) =>
        webservice.PostAndWait(UpdateEndPoint, CreateForm(state, lastSeenStateGuid, deviceId, hasNews: false, AntiCheatDateTime.UtcNow), longest);

    /// <summary>Lays a town aside that its player gives up for another one.</summary>
    public void ArchiveCloudStorage(
        Func<TavrinCloudGameState> getState, string deviceId, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Push("cloudsaving/v2/archiveCloudSave", getState, "", deviceId, hasNews: false, onSuccess, onError);

    /// <summary>Lays one of the last saves aside. The server has it already.</summary>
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
