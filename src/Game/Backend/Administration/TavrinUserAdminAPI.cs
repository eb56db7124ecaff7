using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Looks up accounts, marks cheaters and appoints administrators. If a request has an id and a display name, both must match.</summary>
public sealed class TavrinUserAdminAPI(TavrinWebservice webservice)
{
    public void PostSetUserAdmin(string userId, string displayName, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Mark("setUserAdmin", userId, displayName, onSuccess, onError);

    public void PostRevokeUserAdmin(string userId, string displayName, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Mark("revokeUserAdmin", userId, displayName, onSuccess, onError);

    public void PostMarkUserAsCheater(string userId, string displayName, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Mark("markUserAsCheater", userId, displayName, onSuccess, onError);

    public void PostUnmarkUserAsCheater(string userId, string displayName, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Mark("unmarkUserAsCheater", userId, displayName, onSuccess, onError);

    public void PostGetUserMetadataById(string userId, Action<GetMasterAccountMetadataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Get("getUserMetadataById", "userId", userId, onSuccess, onError);

    public void PostGetUserMetadataByUsername(string username, Action<GetMasterAccountMetadataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Get("getUserMetadataByUsername", "username", username, onSuccess, onError);

    public void PostGetUserMetadataByDisplayName(string displayName, Action<GetMasterAccountMetadataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Get("getUserMetadataByDisplayName", "displayName", displayName, onSuccess, onError);

    /// <summary>The account and all that are linked to it.</summary>
    public void PostGetAllMasterAccountMetadatasById(string userId, Action<GetMasterAccountsMetadataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Get("getAllMasterAccountMetadatasById", "userId", userId, onSuccess, onError);

    public void PostGetAllMasterAccountMetadatasByUsername(
        string username, Action<GetMasterAccountMetadataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Get("getAllMasterAccountMetadatasByUsername", "username", username, onSuccess, onError);

    public void PostGetAllMasterAccountMetadatasByDisplayName(
        string displayName, Action<GetMasterAccountMetadataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        Get("getAllMasterAccountMetadatasByDisplayName", "displayName", displayName, onSuccess, onError);

    private void Mark(string name, string userId, string displayName, Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall(
            $"admin/users/{name}", () => new StringDictionaryBuilder().SetString("userId", userId).SetString("displayName", displayName), onSuccess, onError);

    private void Get<T>(string name, string field, string value, Action<T> onSuccess, Action<TavrinErrorResponse> onError)
        where T : TavrinBaseAPIResponse =>
        webservice.MakeAuthenticatedAPICall($"admin/users/{name}", () => new StringDictionaryBuilder().SetString(field, value), onSuccess, onError);
}
