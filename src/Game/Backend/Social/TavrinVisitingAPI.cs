using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The requests about visits: they store the player's islands for visitors, and load those of other players.</summary>
public sealed class TavrinVisitingAPI(TavrinWebservice webservice)
{
    /// <param name="getVisitingData">Called on a worker thread, unless this call blocks.</param>
    /// <param name="customProfileData">Is added to the player's profile.</param>
    /// <param name="maxWait">If set, the call blocks for up to this time until the response has arrived, for a game that is about to end.</param>
    public void PushVisitingData(
        int dataVersion, string saveGuid, Func<string> getVisitingData, StringDictionaryBuilder customProfileData,
        Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError, TimeSpan? maxWait = null)
    {
        const string EndPoint = "visiting/v1/updateVisitingData";

        // A copy, because the caller may change the fields before the worker thread reads them.
        var profileData = customProfileData.Build();
        if (maxWait is not { } timeout)
            webservice.MakeAuthenticatedAPICall(EndPoint, CreateForm, onSuccess, onError);
        else if (webservice.PostAndWait(EndPoint, CreateForm(), timeout) is { } error)
            onError(error);
        else
            onSuccess(new TavrinBaseAPIResponse { ResponseCode = TavrinAPIResponseCode.OK });

        StringDictionaryBuilder CreateForm()
        {
            var form = new StringDictionaryBuilder()
                .SetString("gameVersion", TavrinBackendInstance.GameVersion)
                .SetLong("dataVersion", dataVersion)
                .SetString("saveGuid", saveGuid)
                .SetString("visitingDataBlob", TavrinStringCompression.Pack(getVisitingData()));
            return profileData.Count == 0 ? form : form.SetDictionary("optionalCustomProfileDataJson", profileData);
        }
    }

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

    private void Count(string name, string userId, Action<TavrinVisitingGameProfileResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall($"visiting/v1/{name}", () => new StringDictionaryBuilder().SetString("userId", userId), onSuccess, onError);
}
