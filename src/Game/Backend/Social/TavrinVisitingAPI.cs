using System.Text.Json;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The islands that friends may visit.</summary>
public sealed class TavrinVisitingAPI(TavrinWebservice webservice)
{
    /// <param name="getVisitingData">May be called on another thread.</param>
    /// <param name="customProfileData">Goes into the player's profile together with the islands.</param>
    public void PushVisitingData(
        int dataVersion, string saveGuid, Func<string> getVisitingData, StringDictionaryBuilder customProfileData,
        Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall(
            "visiting/v1/updateVisitingData",
            () =>
            {
                var form = new StringDictionaryBuilder()
                    .SetString("gameVersion", TavrinBackendInstance.GameVersion)
                    .SetLong("dataVersion", dataVersion)
                    .SetString("saveGuid", saveGuid)
                    .SetString("visitingDataBlob", TavrinStringCompression.Pack(getVisitingData()));
                return customProfileData.Fields.Count == 0
                    ? form
                    : form.SetString("optionalCustomProfileDataJson", JsonSerializer.Serialize(customProfileData.Fields));
            },
            onSuccess,
            onError);

    public void GetVisitingData(
        string userId, int dataVersion, IReadOnlyCollection<string> customProfileKeys, Action<TavrinGetVisitingDataResponse> onSuccess,
        Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall(
            "visiting/v1/getVisitingData",
            () =>
            {
                var form = new StringDictionaryBuilder().SetString("userId", userId).SetLong("dataVersion", dataVersion);
                return customProfileKeys.Count == 0
                    ? form
                    : form.SetString("optionalCustomProfileKeysJson", JsonSerializer.Serialize(customProfileKeys));
            },
            onSuccess,
            onError);

    public void AddLike(string userId, Action<TavrinVisitingGameProfileResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Count("addLike", userId, onSuccess, onError);

    public void AddUniqueVisit(string userId, Action<TavrinVisitingGameProfileResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Count("addUniqueVisit", userId, onSuccess, onError);

    private void Count(string name, string userId, Action<TavrinVisitingGameProfileResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall($"visiting/v1/{name}", () => new StringDictionaryBuilder().SetString("userId", userId), onSuccess, onError);
}
