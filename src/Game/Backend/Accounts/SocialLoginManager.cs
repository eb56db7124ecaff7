using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Opens the popups to sign in, register and sign out, and those that show the results.</summary>
public sealed class SocialLoginManager
{
    private readonly TavrinServer _server;
    private readonly PopupManager _popupManager;
    private bool _isWaiting;

    public SocialLoginManager(TavrinServer server, PopupManager popupManager)
    {
        (_server, _popupManager) = (server, popupManager);
        server.CachedMasterAccountDataChangedEvent += OnStateChanged;
        popupManager.PopupOpenedEvent += _ => OnStateChanged();
        popupManager.PopupEndedEvent += _ => OnStateChanged();
    }

    /// <summary>Raised when <see cref="IsLoggedIn"/> or <see cref="IsBusy"/> may have changed.</summary>
    public event Action? StateChangedEvent;

    /// <summary>Raised after the player has tried to sign in or out, with whether that has worked.</summary>
    public event Action<bool>? LoginResultEvent;

    public TavrinAuthenticationType AuthenticationType => _server.AuthenticationController.SocialAuthenticationType;

    public bool IsLoggedIn => _server.IsAuthenticated;

    /// <summary>Whether the player is just signing in or registering.</summary>
    public bool IsBusy =>
        _isWaiting || _popupManager.IsPopupRequested<TavrinUserPassLoginPopupRequest>()
        || _popupManager.IsPopupRequested<TavrinRegisterPopupRequest>();

    /// <summary>Asks for name and password, or signs the player in directly if the server needs none, like the embedded one.</summary>
    public void Login()
    {
        if (IsBusy)
            return;
        if (AuthenticationType is TavrinAuthenticationType.UsernamePassword)
        {
            _popupManager.RequestInActiveSequence(new TavrinUserPassLoginPopupRequest());
            return;
        }
        _isWaiting = true;
        OnStateChanged();
        _server.AuthenticationController.SetSocialAuthenticationAllowed(true, () => OnToggled(hasWorked: true), () =>
        {
            OnToggled(hasWorked: false);
            ShowError();
        });
    }

    public void Register()
    {
        if (!_popupManager.IsPopupRequested<TavrinRegisterPopupRequest>())
            _popupManager.RequestInActiveSequence(new TavrinRegisterPopupRequest());
    }

    /// <summary>Signs the player out after a confirmation.</summary>
    public void Logout() => _popupManager.RequestInActiveSequence(new GenericPopupRequest("logout_confirm")
        .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
        .SetTexts(Localization.Key("log_out"), Localization.Key("logout_confirm"))
        .SetBody2(Localization.Key("logout_warning"), TextStyleType.Shadow_RedOnBlack)
        .SetLeftButton(Localization.Key("log_out"), SignOut, ButtonStyleType.RectangleLarge_Red)
        .SetRightButton(Localization.Key("stay_logged_in"), buttonStyleType: ButtonStyleType.RectangleLarge_Green));

    /// <summary>Shows that the player is signed in, and then closes the popups with the forms.</summary>
    public void UsernameLoginSuccess(ILocalizedString message) => _popupManager.RequestInActiveSequence(
        new GenericPopupRequest("tavrin_userpass_login_success")
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("social_login"), message)
            .SetLeftOkButton(() =>
            {
                _popupManager.CloseOpenPopupsOfType<TavrinRegisterPopupRequest>();
                _popupManager.CloseOpenPopupsOfType<TavrinUserPassLoginPopupRequest>();
            }));

    /// <summary>Requests a code with which another device can be linked to the player's account.</summary>
    public void GetLinkCode(Action<AccountLinkingCode> onSuccess, Action<TavrinErrorResponse> onError) =>
        _server.API.UsersAPI.GetAccountLinkCode(response => onSuccess(response.LinkCode!), onError);

    /// <summary>Requests the name and level of the player who has this code.</summary>
    public void GetLinkCodeMetadata(string linkCode, Action<string, AccountLinkingMetadata> onSuccess, Action<TavrinErrorResponse> onError) =>
        _server.API.UsersAPI.GetAccountLinkMetadata(linkCode, response => onSuccess(response.LinkCode, response.AccountLinkMetadata!), onError);

    /// <inheritdoc cref="TavrinServer.LinkAccount"/>
    public void LinkAccount(string linkCode, Action onSuccess, Action<TavrinErrorResponse> onError) =>
        _server.LinkAccount(
            linkCode,
            response =>
            {
                Log.Info($"[SocialLoginManager]: Link account success: {response.ResponseMessage}");
                onSuccess();
            },
            onError);

    /// <summary>Call it when the game ends, because the server stays.</summary>
    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnStateChanged;

    /// <summary>Shows that a request to a server has failed, or that the player has made a mistake, such as a wrong password.</summary>
    /// <param name="key">The key of the text that explains it.</param>
    public void ShowError(string key = "social_code_error") =>
        _popupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key(key)));

    private void OnStateChanged() => StateChangedEvent?.Invoke();

    private void SignOut()
    {
        _server.SignOut();
        OnToggled(hasWorked: true);
    }

    private void OnToggled(bool hasWorked)
    {
        _isWaiting = false;
        OnStateChanged();
        LoginResultEvent?.Invoke(hasWorked);
    }
}
