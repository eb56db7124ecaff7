using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Sends the requests that sign players in and out. Only one sign-in runs at a time; others wait for it.</summary>
public sealed class TavrinAuthenticationAPI
{
    private readonly TavrinCredentialManager _credentials;
    private readonly TavrinWebservice _webservice;
    private readonly Queue<Action> _waiting = [];

    public TavrinAuthenticationAPI(TavrinCredentialManager credentials, TavrinWebservice webservice)
    {
        (_credentials, _webservice) = (credentials, webservice);
        webservice.SessionLostEvent += OnSessionLost;
    }

    /// <summary>Raised when a sign-in has begun or ended, and when the session has ended.</summary>
    public event Action? AuthenticatingStateChangedEvent;

    /// <summary>Raised when the server has ended the session. The player didn't sign out, so they should be signed in again.</summary>
    public event Action? SessionLostEvent;

    public bool IsAuthenticating { get; private set; }

    public TavrinAuthenticationDataBase? CurrentAuthenticationData => _credentials.CurrentAuthenticationData;

    public TavrinAuthenticationType CurrentAuthenticationType => _credentials.CurrentAuthenticationType;

    public void AuthenticateUsernamePassword(
        string username, string password, Action<UserAuthenticateResponse>? onCompleted, Action<TavrinErrorResponse>? onError) =>
        Authenticate<UserAuthenticateUsernamePasswordResponse>(
            response => new TavrinUsernamePasswordAuthData(response.MasterAccountUserId, response.Username),
            "auth/authenticateUsernamePassword",
            new StringDictionaryBuilder().SetString("username", username).SetString("password", password),
            onCompleted,
            onError);

    public void AuthenticateGooglePlay(
        string serverAuthCode, bool registerIfNotExist, Action<UserAuthenticateResponse>? onCompleted, Action<TavrinErrorResponse>? onError) =>
        Authenticate<UserAuthenticateGooglePlayResponse>(
            response => new TavrinGooglePlayAuthData(response.MasterAccountUserId, response.GooglePlayUserId),
            "auth/authenticateGooglePlay",
            new StringDictionaryBuilder()
                .SetString("serverAuthCode", serverAuthCode).SetString("registerIfNotExist", registerIfNotExist ? "True" : "False"),
            onCompleted,
            onError);

    public void Logout()
    {
        if (_credentials is { IsAuthenticated: true, AuthenticationToken.Token: var token })
        {
            _webservice.MakeUnauthenticatedAPICall<TavrinBaseAPIResponse>(
                "auth/signOut", new StringDictionaryBuilder().SetString("sessionToken", token), null, null);
        }
        _credentials.RemoveAllAuthentication();
        AuthenticatingStateChangedEvent?.Invoke();
    }

    /// <summary>Runs an action after all sign-ins that run or wait now. Call it only while <see cref="IsAuthenticating"/> is true.</summary>
    public void RunLater(Action action) => _waiting.Enqueue(action);

    private void Authenticate<T>(
        Func<T, TavrinAuthenticationDataBase> getData, string endPoint, StringDictionaryBuilder form, Action<UserAuthenticateResponse>? onCompleted,
        Action<TavrinErrorResponse>? onError)
        where T : UserAuthenticateResponse
    {
        if (IsAuthenticating)
        {
            RunLater(() => Authenticate(getData, endPoint, form, onCompleted, onError));
            return;
        }
        _webservice.MakeUnauthenticatedAPICall<T>(endPoint, form, OnAnswered, OnFailed);
        SetAuthenticating(true);

        void OnAnswered(T response)
        {
            if (response.ResponseCode is TavrinAPIResponseCode.OK)
            {
                var data = getData(response);
                Log.Info($"[TavrinAuthenticationAPI]: {response.ResponseMessage}");
                Log.Info($"[TavrinAuthenticationAPI]: Auth successful {data.AuthenticationType}, setting auth data in credential manager..");
                _credentials.SetAuthenticated(
                    TavrinAuthenticationToken.Create(response.SessionToken, response.SessionTokenExpirationTimeStamp), data);
            }
            else
                Warn(response.ResponseCode, response.ResponseMessage);
            End(() => onCompleted?.Invoke(response));
        }

        void OnFailed(TavrinErrorResponse error)
        {
            Warn(error.ErrorCode, error.ErrorMessage);
            End(() => onError?.Invoke(error));
        }
    }

    private void OnSessionLost()
    {
        _credentials.RemoveAllAuthentication();
        AuthenticatingStateChangedEvent?.Invoke();
        SessionLostEvent?.Invoke();
    }

    private void End(Action callback)
    {
        SetAuthenticating(false);
        try
        {
            callback();
        }
        finally
        {
            while (!IsAuthenticating && _waiting.TryDequeue(out var next))
                next();
        }
    }

    private static void Warn(TavrinAPIResponseCode code, string message) =>
        Log.Warning($"[TavrinAuthenticationAPI]: Could not authenticate: ({(int)code}-{code}) {message}");

    private void SetAuthenticating(bool isAuthenticating)
    {
        if (IsAuthenticating == isAuthenticating)
            return;
        IsAuthenticating = isAuthenticating;
        AuthenticatingStateChangedEvent?.Invoke();
    }
}
