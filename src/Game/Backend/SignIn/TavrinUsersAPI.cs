using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The requests about accounts. Each response with another code than OK is reported as an error.</summary>
public sealed class TavrinUsersAPI(TavrinWebservice webservice, TavrinCredentialManager credentials)
{
    public void GetActiveMasterAccountData(Action<GetMasterUserAccountResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall("users/getCurrentMasterUser", OnlyOK(onSuccess, onError), onError);

    public void DeleteAccount(Action<TavrinBaseAPIResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall("users/deleteAccount", OnlyOK(onSuccess, onError), onError);

    public void RegisterAccountWithUsernamePassword(
        string username, string password, Action<CreateAccountUsernamePasswordResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeUnauthenticatedAPICall(
            "users/createUserUsernamePassword",
            new StringDictionaryBuilder().SetString("username", username).SetString("password", password),
            OnlyOK(onSuccess, onError),
            onError);

    public void GetAccountLinkCode(Action<GetAccountLinkCodeResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall("users/getLinkCode", OnlyOK(onSuccess, onError), onError);

    public void GetAccountLinkMetadata(
        string linkCode, Action<GetAccountLinkMetadataResponse> onSuccess, Action<TavrinErrorResponse> onError) =>
        webservice.MakeAuthenticatedAPICall(
            "users/getLinkCodeMetaData", () => new StringDictionaryBuilder().SetString("linkCode", linkCode), OnlyOK(onSuccess, onError), onError);

    /// <summary>Links the player's account to the one with this code. After the response, this device is signed in to that account.</summary>
    public void LinkAccount(string linkCode, Action<UserLinkAccountResponse> onSuccess, Action<TavrinErrorResponse> onError)
    {
        // Once the accounts are linked, the server refuses other requests of the old one. That can end the session before this response arrives.
        var previous = credentials.CurrentAuthenticationData;
        webservice.MakeAuthenticatedAPICall(
            "users/linkAccount",
            () => new StringDictionaryBuilder().SetString("linkCode", linkCode),
            OnlyOK<UserLinkAccountResponse>(
                response =>
                {
                    credentials.SetAuthenticated(
                        TavrinAuthenticationToken.Create(response.SessionToken, response.SessionTokenExpirationTimeStamp),
                        previous! with { MasterAccountId = response.MasterAccountData?.UserId ?? "" });
                    onSuccess(response);
                },
                onError),
            onError);
    }

    private static Action<T> OnlyOK<T>(Action<T> onSuccess, Action<TavrinErrorResponse> onError)
        where T : TavrinBaseAPIResponse =>
        response =>
        {
            if (response.ResponseCode is TavrinAPIResponseCode.OK)
                onSuccess(response);
            else
                onError(new TavrinErrorResponse(response.ResponseCode, response.ResponseMessage));
        };
}
