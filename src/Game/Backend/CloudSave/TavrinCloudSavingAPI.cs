using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>One save of a town on its way to the server.</summary>
/// <param name="Payload">The save string, packed.</param>
public sealed record TavrinCloudGameState(string SaveGuid, string SaveStateGuid, int PlayerLevel, string Payload);

/// <summary>Fetches and pushes towns.</summary>
public sealed class TavrinCloudSavingAPI(TavrinWebservice webservice, TavrinCredentialManager credentials)
{
    private const string UpdateEndPoint = "cloudsaving/v2/updateCloudSave";

    public void GetCloudStorage(Action<TavrinGetCloudStorageResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (CheckCredentials(onError))
            webservice.MakeAuthenticatedAPICall("cloudsaving/v2/getCloudSave", onSuccess, onError);
    }

    /// <summary>The town that was laid aside last.</summary>
    public void GetArchivedCloudStorage(Action<TavrinGetCloudStorageResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (CheckCredentials(onError))
            webservice.MakeAuthenticatedAPICall("cloudsaving/v2/getArchivedCloudSave", onSuccess, onError);
    }

    /// <summary>Puts a save in the place of the one that this device has seen last. When there is a newer one, the server refuses.</summary>
    /// <param name="getState">Called on another core.</param>
    public void PushCloudStorage(
        Func<TavrinCloudGameState> getState, string lastSeenStateGuid, string deviceId, Action<TavrinBaseAPIResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        Push(UpdateEndPoint, getState, lastSeenStateGuid, deviceId, onSuccess, onError);

    /// <summary>The same for a game that is about to end. Gives what went wrong.</summary>
    public TavrinErrorResponse? PushAndWait(TavrinCloudGameState state, string lastSeenStateGuid, string deviceId, TimeSpan longest) =>
        webservice.PostAndWait(UpdateEndPoint, CreateForm(state, lastSeenStateGuid, deviceId, AntiCheatDateTime.UtcNow), longest);

    /// <summary>Lays a town aside that its player gives up for another one.</summary>
    public void ArchiveCloudStorage(
        Func<TavrinCloudGameState> getState, string deviceId, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Push("cloudsaving/v2/archiveCloudSave", getState, "", deviceId, onSuccess, onError);

    private static StringDictionaryBuilder CreateForm(TavrinCloudGameState state, string lastSeenStateGuid, string deviceId, DateTime pushed) =>
        new StringDictionaryBuilder()
            .SetString("saveGameBlob", state.Payload)
            .SetString("gameVersion", TavrinBackendInstance.GameVersion)
            .SetLong("pushedMillis", new DateTimeOffset(pushed).ToUnixTimeMilliseconds())
            .SetString("saveStateGuid", state.SaveStateGuid)
            .SetString("saveGuid", state.SaveGuid)
            .SetString("deviceId", deviceId)
            .SetLong("playerLevel", state.PlayerLevel)
            .SetString("lastSeenSaveStateGuid", lastSeenStateGuid);

    private void Push(
        string endPoint, Func<TavrinCloudGameState> getState, string lastSeenStateGuid, string deviceId,
        Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        if (!CheckCredentials(onError))
            return;
        var now = AntiCheatDateTime.UtcNow;
        webservice.MakeAuthenticatedAPICall(endPoint, () => CreateForm(getState(), lastSeenStateGuid, deviceId, now), onSuccess, onError);
    }

    private bool CheckCredentials(Action<TavrinErrorResponse> onError)
    {
        if (credentials is { IsAuthenticated: true, CurrentAuthenticationData.MasterAccountId: not "" })
            return true;
        onError(new TavrinErrorResponse(TavrinAPIResponseCode.InvalidCredential, "The user is not authenticated according to the client."));
        return false;
    }
}
