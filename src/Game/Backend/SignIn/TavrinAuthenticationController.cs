using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>
/// Decides how the player is signed in, and does it. The setting remembers whether he wants to be; it is only changed when the server has
/// answered.
/// </summary>
public sealed class TavrinAuthenticationController
{
    private readonly Settings _settings;
    private readonly TavrinBackendInstance _backend;
    private readonly TavrinUtils _login;
    private TavrinAuthenticationType _currentType;

    public TavrinAuthenticationController(Settings settings, TavrinBackendInstance backend, TavrinUtils login)
    {
        (_settings, _backend, _login) = (settings, backend, login);
        DetermineAuthenticationType();
    }

    /// <summary>A newer version of the game keeps the accounts here: nobody can sign in before this one is updated.</summary>
    public event Action? OutdatedEvent;

    /// <inheritdoc cref="OutdatedEvent"/>
    public bool IsOutdated { get; private set; }

    /// <summary>How players prove who they are on this server.</summary>
    public TavrinAuthenticationType SocialAuthenticationType => ServerAddresses.Current.SignIn;

    public bool AuthenticationAllowed => _settings.SocialAuthenticationAllowed;

    /// <summary>The player wants to be signed in, but isn't.</summary>
    public bool HasConnectionFailure => AuthenticationAllowed && !_backend.IsAuthenticated;

    private bool IsAutoAuthenticated => _currentType is TavrinAuthenticationType.None
        ? _backend.AuthenticationAPI.CurrentAuthenticationData == null
        : _backend.IsAuthenticatedWith(_currentType);

    /// <summary>Brings about what the setting says.</summary>
    /// <param name="onSuccess">Gets who is signed in; null for nobody.</param>
    public void AutoAuthenticate(Action<TavrinAuthenticationData?> onSuccess, Action onError)
    {
        if (IsAutoAuthenticated)
        {
            onSuccess(_backend.AuthenticationAPI.CurrentAuthenticationData);
            return;
        }
        switch (_currentType)
        {
            case TavrinAuthenticationType.UsernamePassword:
                var (username, password) = _login.LoadAccountFromStorage();
                _backend.AuthenticationAPI.AuthenticateUsernamePassword(username, password, OnCompleted, OnFailed);
                break;
            case TavrinAuthenticationType.GooglePlay:
                _backend.AuthenticationAPI.AuthenticateGooglePlay(_login.GetPlayerSecret(), registerIfNotExist: true, OnCompleted, OnFailed);
                break;
            default:
                _backend.AuthenticationAPI.Logout();
                _login.DeleteAccountFromStorage();
                onSuccess(null);
                break;
        }

        void OnCompleted(UserAuthenticateResponse response)
        {
            if (_backend.IsAuthenticated)
                onSuccess(_backend.AuthenticationAPI.CurrentAuthenticationData);
            else
                OnFailed(new TavrinErrorResponse(response.ResponseCode, response.ResponseMessage));
        }

        void OnFailed(TavrinErrorResponse error)
        {
            // The account is gone, or its password is another one now.
            if (error.ErrorCode is TavrinAPIResponseCode.AccountNotFound or TavrinAPIResponseCode.InvalidCredential)
                SetSocialAuthenticationAllowed(false);
            if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageIncompatibleSystemVersion)
            {
                IsOutdated = true;
                OutdatedEvent?.Invoke();
            }
            onError();
        }
    }

    /// <summary>Signs the player in, or out and forgets his login.</summary>
    public void SetSocialAuthenticationAllowed(bool isOn, Action? onSuccess = null, Action? onError = null)
    {
        _currentType = isOn ? SocialAuthenticationType : TavrinAuthenticationType.None;

        // Whoever signs out doesn't miss the server while that happens.
        if (!isOn)
            _settings.ToggleSocialAuthenticationAllowed(false);
        AutoAuthenticate(
            data =>
            {
                _settings.ToggleSocialAuthenticationAllowed(isOn);
                DetermineAuthenticationType();
                if (data != null)
                    AnalyticsEvents.TavrinLogin($"{data.AuthenticationType}", data.MasterAccountId);
                onSuccess?.Invoke();
            },
            () =>
            {
                _settings.ToggleSocialAuthenticationAllowed(false);
                DetermineAuthenticationType();
                onError?.Invoke();
            });
    }

    /// <param name="onSuccess">Gets the name as the server knows it.</param>
    public void AuthenticateUserName(string username, string hashedPassword, Action<string> onSuccess, Action<TavrinErrorResponse> onError) =>
        _backend.AuthenticationAPI.AuthenticateUsernamePassword(
            username,
            hashedPassword,
            response =>
            {
                if (response.ResponseCode is not TavrinAPIResponseCode.OK)
                {
                    onError(new TavrinErrorResponse(response.ResponseCode, response.ResponseMessage));
                    return;
                }
                _login.SaveAccountToStorage(username, hashedPassword);
                onSuccess(((UserAuthenticateUsernamePasswordResponse)response).Username);
            },
            onError);

    /// <inheritdoc cref="AuthenticateUserName"/>
    /// <param name="linkCode">What another computer of the player shows.</param>
    public void AuthenticateLinkCode(string linkCode, Action<string> onSuccess, Action<TavrinErrorResponse> onError)
    {
        var password = TavrinUtils.CreateSecret();
        _backend.AuthenticationAPI.AuthenticateLinkCode(
            linkCode,
            password,
            response =>
            {
                if (response is not UserAuthenticateUsernamePasswordResponse { ResponseCode: TavrinAPIResponseCode.OK } login)
                {
                    onError(new TavrinErrorResponse(response.ResponseCode, response.ResponseMessage));
                    return;
                }
                _login.SaveAccountToStorage(login.Username, password);
                onSuccess(login.MasterAccountData?.DisplayName ?? "");
            },
            onError);
    }

    public void RegisterUsernamePassword(string username, string hashedPassword, Action onSuccess, Action<TavrinErrorResponse> onError) =>
        _backend.UsersAPI.RegisterAccountWithUsernamePassword(
            username,
            hashedPassword,
            _ =>
            {
                _login.SaveAccountToStorage(username, hashedPassword);
                onSuccess();
            },
            onError);

    private void DetermineAuthenticationType() =>
        _currentType = AuthenticationAllowed ? SocialAuthenticationType : TavrinAuthenticationType.None;
}
