using Harborside.Game.Core;
using Harborside.Game.UsageAnalytics;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>
/// Signs the player in and out, in the way that the server requires. A setting stores whether the player wants to be signed in, so that this is repeated
/// at each start.
/// </summary>
public sealed class TavrinAuthenticationController
{
    private readonly Settings _settings;
    private readonly TavrinBackendInstance _backend;
    private readonly TavrinUtils _login;
    private TavrinAuthenticationType _currentType;

    public TavrinAuthenticationController(Settings settings, TavrinBackendInstance backend, TavrinUtils login)
    {
        _settings = settings;
        _backend = backend;
        _login = login;
        DetermineAuthenticationType();
        settings.SettingChangedEvent += type =>
        {
            if (type is SettingType.SocialAuthentication)
                DetermineAuthenticationType();
        };
    }

    /// <summary>Raised after the player has signed in or out, with how they are signed in now.</summary>
    public event Action<TavrinAuthenticationType>? SocialAuthenticationToggledEvent;

    /// <summary>How players sign in to the current server.</summary>
    public TavrinAuthenticationType SocialAuthenticationType => ServerAddresses.Current.SignIn;

    public bool AuthenticationAllowed => _settings.SocialAuthenticationAllowed;

    /// <summary>Whether the player wants to be signed in, but isn't.</summary>
    public bool HasConnectionFailure => AuthenticationAllowed && !_backend.IsAuthenticated;

    private bool IsAutoAuthenticated => _currentType switch
    {
        TavrinAuthenticationType.None => _backend.AuthenticationAPI.CurrentAuthenticationData == null,
        TavrinAuthenticationType.UsernamePassword => _backend.IsAuthenticatedWith<TavrinUsernamePasswordAuthData>(),
        TavrinAuthenticationType.GooglePlay => _backend.IsAuthenticatedWith<TavrinGooglePlayAuthData>(),
        _ => false,
    };

    /// <summary>Signs the player in or out, as the setting says.</summary>
    /// <param name="onSuccess">Called with the account that is signed in; null if there is none.</param>
    public void AutoAuthenticate(Action<TavrinAuthenticationDataBase?> onSuccess, Action onError)
    {
        if (IsAutoAuthenticated)
        {
            onSuccess(_backend.AuthenticationAPI.CurrentAuthenticationData);
            return;
        }
        switch (_currentType)
        {
            // Somebody else may just be signing in on this computer. The stored login of the previous player must not replace that session.
            case TavrinAuthenticationType.UsernamePassword when _backend.AuthenticationAPI.IsAuthenticating:
                _backend.AuthenticationAPI.RunLater(() => AutoAuthenticate(onSuccess, onError));
                break;
            case TavrinAuthenticationType.UsernamePassword:
                var (username, password) = _login.LoadAccountFromStorage();
                _backend.AuthenticationAPI.AuthenticateUsernamePassword(username, password, OnCompleted, OnFailed);
                break;
            case TavrinAuthenticationType.GooglePlay:
                _backend.AuthenticationAPI.AuthenticateGooglePlay(_login.GetPlayerSecret(), registerIfNotExist: true, OnCompleted, OnFailed);
                break;
            case TavrinAuthenticationType.None:
                _backend.AuthenticationAPI.Logout();
                onSuccess(null);
                break;
            default:
                Log.Error($"Invalid {nameof(TavrinAuthenticationType)}: {_currentType}");
                onError();
                break;
        }

        void OnCompleted(UserAuthenticateResponse response)
        {
            if (IsAutoAuthenticated)
            {
                onSuccess(_backend.AuthenticationAPI.CurrentAuthenticationData);
            }
            else if (_backend.IsAuthenticated)
            {
                // The player has signed out since the request.
                _backend.AuthenticationAPI.Logout();
                onError();
            }
            else
            {
                OnFailed(new TavrinErrorResponse(response.ResponseCode, response.ResponseMessage));
            }
        }

        void OnFailed(TavrinErrorResponse error)
        {
            // The account was deleted, or its password has changed.
            if (error.ErrorCode is TavrinAPIResponseCode.AccountNotFound or TavrinAPIResponseCode.InvalidCredential)
                SetSocialAuthenticationAllowed(false);
            onError();
        }
    }

    /// <summary>Signs the player in, or signs the player out and deletes the login from this device.</summary>
    public void SetSocialAuthenticationAllowed(bool isOn, Action? onSuccess = null, Action? onError = null)
    {
        _currentType = isOn ? SocialAuthenticationType : TavrinAuthenticationType.None;

        // Changes the setting first, so that HasConnectionFailure doesn't become true while the player is being signed out.
        if (!isOn)
        {
            _settings.ToggleSocialAuthenticationAllowed(false);
            _login.DeleteAccountFromStorage();
        }
        AutoAuthenticate(
            data =>
            {
                _settings.ToggleSocialAuthenticationAllowed(isOn);
                if (data != null)
                    Analytics.TavrinLogin($"{data.AuthenticationType}", data.MasterAccountId);
                onSuccess?.Invoke();
                SocialAuthenticationToggledEvent?.Invoke(_currentType);
            },
            () =>
            {
                _settings.ToggleSocialAuthenticationAllowed(false);
                DetermineAuthenticationType();
                onError?.Invoke();
            });
    }

    /// <summary>Signs the player in, and stores the login on this device.</summary>
    /// <param name="onSuccess">Called with the name from the response of the server.</param>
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

    /// <summary>Creates an account, signs in to it, and stores the login on this device.</summary>
    public void RegisterUsernamePassword(string username, string hashedPassword, Action onSuccess, Action<TavrinErrorResponse> onError) =>
        _backend.UsersAPI.RegisterAccountWithUsernamePassword(
            username,
            hashedPassword,

            // The game may have signed in the previous player of this computer meanwhile, whose session must not be used for the new account.
            _ => AuthenticateUserName(username, hashedPassword, _ => onSuccess(), onError),
            onError);

    private void DetermineAuthenticationType() =>
        _currentType = AuthenticationAllowed ? SocialAuthenticationType : TavrinAuthenticationType.None;
}
