using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The requests about visits: they store the player's islands for visitors, and load those of other players.</summary>
public sealed class TavrinVisitingAPI(TavrinWebservice webservice)
{
    private const string UpdateEndPoint = "visiting/v1/updateVisitingData";

    /// <param name="getVisitingData">Called on a worker thread.</param>
    /// <param name="customProfileData">Is added to the player's profile.</param>
    public void PushVisitingData(
        int dataVersion, string saveGuid, Func<string> getVisitingData, StringDictionaryBuilder customProfileData,
        Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall(
            UpdateEndPoint, () => CreateForm(dataVersion, saveGuid, getVisitingData(), customProfileData), onSuccess, onError);

    /// <summary>Like <see cref="PushVisitingData"/>, but blocks until the response has arrived. Returns the error, if any.</summary>
    public TavrinErrorResponse? PushAndWait(
        int dataVersion, string saveGuid, string visitingData, StringDictionaryBuilder customProfileData, TimeSpan timeout) =>
        webservice.PostAndWait(UpdateEndPoint, CreateForm(dataVersion, saveGuid, visitingData, customProfileData), timeout);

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
                    : form.SetList("optionalCustomProfileKeysJson", customProfileKeys);
            },
            onSuccess,
            onError);

    public void AddLike(string userId, Action<TavrinVisitingGameProfileResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Count("addLike", userId, onSuccess, onError);

    public void AddUniqueVisit(string userId, Action<TavrinVisitingGameProfileResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Count("addUniqueVisit", userId, onSuccess, onError);

    private static StringDictionaryBuilder CreateForm(
        int dataVersion, string saveGuid, string visitingData, StringDictionaryBuilder customProfileData)
    {
        var form = new StringDictionaryBuilder()
            .SetString("gameVersion", TavrinBackendInstance.GameVersion)
            .SetLong("dataVersion", dataVersion)
            .SetString("saveGuid", saveGuid)
            .SetString("visitingDataBlob", TavrinStringCompression.Pack(visitingData));
        return customProfileData.IsEmpty ? form : form.SetDictionary("optionalCustomProfileDataJson", customProfileData.Build());
    }

    private void Count(string name, string userId, Action<TavrinVisitingGameProfileResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall($"visiting/v1/{name}", () => new StringDictionaryBuilder().SetString("userId", userId), onSuccess, onError);
}
