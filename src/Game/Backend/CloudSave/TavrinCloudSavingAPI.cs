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
        save.GetStorageDict(StorageController.GameRootKey).GetStorageDict("XPLevel").Get("Level", 1),
        TavrinStringCompression.Pack(StorageController.StorageToString(save)));
}

/// <summary>
/// The requests about cloud saves. They exist in several versions; a request that the version doesn't contain reports an error and throws an exception.
/// </summary>
public sealed class TavrinCloudSavingAPI
{
    private readonly int _apiVersion;
    private readonly TavrinWebservice _webservice;
    private readonly TavrinCredentialManager _credentials;

    /// <param name="apiVersion">1 or 2.</param>
    public TavrinCloudSavingAPI(int apiVersion, TavrinWebservice webservice, TavrinCredentialManager credentials)
    {
        if (apiVersion is not (1 or 2))
            throw new ArgumentOutOfRangeException(nameof(apiVersion));
        _apiVersion = apiVersion;
        _webservice = webservice;
        _credentials = credentials;
    }

    private string UpdateEndPoint => $"cloudsaving/v{_apiVersion}/updateCloudSave";

    public void GetCloudStorage(Action<TavrinGetCloudStorageResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        CheckVersion(nameof(GetCloudStorage), 2, 3, onError);
        if (CheckCredentials(nameof(GetCloudStorage), onError))
            _webservice.MakeAuthenticatedAPICall($"cloudsaving/v{_apiVersion}/getCloudSave", onSuccess, onError);
    }

    /// <summary>Replaces the cloud save. The server refuses that if it has a newer one than this device has seen.</summary>
    /// <param name="getState">Called on a worker thread.</param>
    /// <param name="seenStateGuid">The newest cloud save that this device has pushed or read; empty if there is none.</param>
    public void PushCloudStorage(
        Func<TavrinCloudGameState> getState, string seenStateGuid, string deviceId, Action<TavrinBaseAPIResponse> onSuccess,
        Action<TavrinErrorResponse> onError)
    {
        const string Context = $"{nameof(PushCloudStorage)} (v2)";
        CheckVersion(Context, 2, 2, onError);
        if (!CheckCredentials(Context, onError))
            return;
        var now = AntiCheatDateTime.UtcNow;
        _webservice.MakeAuthenticatedAPICall(UpdateEndPoint, () => CreateForm(getState(), seenStateGuid, deviceId, now), onSuccess, onError);
    }

    /// <summary>Like <see cref="PushCloudStorage"/>, but blocks until the response has arrived. Returns the error, if any.</summary>
    public TavrinErrorResponse? PushAndWait(TavrinCloudGameState state, string seenStateGuid, string deviceId, TimeSpan timeout) =>
        _webservice.PostAndWait(UpdateEndPoint, CreateForm(state, seenStateGuid, deviceId, AntiCheatDateTime.UtcNow), timeout);

    internal void CheckVersion(string context, int lowest, int highest, Action<TavrinErrorResponse> onError)
    {
        if (_apiVersion >= lowest && _apiVersion <= highest)
            return;
        onError(new TavrinErrorResponse(
            TavrinAPIResponseCode.Unauthorized, $"The client attempted to call an incompatible {nameof(TavrinCloudSavingAPI)}."));
        var supported = lowest == highest ? $"in v{lowest}" : $"between v{lowest} and v{highest}";
        throw new InvalidOperationException($"{context} cannot be called when using API version {_apiVersion}, it is only supported {supported}");
    }

    private static StringDictionaryBuilder CreateForm(TavrinCloudGameState state, string seenStateGuid, string deviceId, DateTime pushed) =>
        new StringDictionaryBuilder()
            .SetString("saveGameBlob", state.Payload)
            .SetString("gameVersion", TavrinBackendInstance.GameVersion)
            .SetLong("pushedMillis", new DateTimeOffset(pushed).ToUnixTimeMilliseconds())
            .SetString("saveStateGuid", state.SaveStateGuid)
            .SetString("saveGuid", state.SaveGuid)
            .SetString("deviceId", deviceId)
            .SetLong("playerLevel", state.PlayerLevel)
            .SetString("lastSeenSaveStateGuid", seenStateGuid);

    private bool CheckCredentials(string context, Action<TavrinErrorResponse> onError)
    {
        if (_credentials.HasValidSessionToken && !string.IsNullOrWhiteSpace(_credentials.CurrentAuthenticationData?.MasterAccountId))
            return true;
        Log.Error($"[{nameof(TavrinCloudSavingAPI)}]: Cannot call {context} whilst not authenticated!");
        onError(new TavrinErrorResponse(TavrinAPIResponseCode.InvalidCredential, "The user is not authenticated according to the client."));
        return false;
    }
}
