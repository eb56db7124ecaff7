using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Opens the popups to sign in, register and sign out, and those that show the results.</summary>
public sealed class SocialLoginManager(TavrinServer server, PopupManager popupManager)
{
    public bool IsLoggedIn => server.IsAuthenticated;

    /// <summary>Asks for name and password, or signs the player in directly if the server needs none, like the embedded one.</summary>
    public void Login()
    {
        if (server.AuthenticationController.SocialAuthenticationType is TavrinAuthenticationType.UsernamePassword)
            popupManager.RequestInActiveSequence(new TavrinUserPassLoginPopupRequest());
        else
            server.AuthenticationController.SetSocialAuthenticationAllowed(true, onError: () => ShowError());
    }

    public void Register()
    {
        if (!popupManager.IsPopupRequested<TavrinRegisterPopupRequest>())
            popupManager.RequestInActiveSequence(new TavrinRegisterPopupRequest());
    }

    /// <summary>Signs the player out after a confirmation.</summary>
    public void Logout() => popupManager.RequestInActiveSequence(new GenericPopupRequest("logout_confirm")
        .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
        .SetTexts(Localization.Key("log_out"), Localization.Key("logout_confirm"))
        .SetBody2(Localization.Key("logout_warning"))
        .SetLeftButton(Localization.Key("log_out"), server.SignOut, ButtonStyleType.RectangleLarge_Red)
        .SetRightButton(Localization.Key("stay_logged_in"), buttonStyleType: ButtonStyleType.RectangleLarge_Green));

    /// <summary>Shows that the player is signed in, and then closes the popups with the forms.</summary>
    public void UsernameLoginSuccess(ILocalizedString message) => popupManager.RequestInActiveSequence(
        new GenericPopupRequest("tavrin_userpass_login_success")
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("account_title"), message)
            .SetLeftOkButton(() =>
            {
                popupManager.CloseOpenPopupsOfType<TavrinRegisterPopupRequest>();
                popupManager.CloseOpenPopupsOfType<TavrinUserPassLoginPopupRequest>();
            }));

    /// <summary>Shows a mistake that the player can correct, such as a wrong password.</summary>
    /// <param name="key">The key of the text that explains it.</param>
    public void ShowMistake(string key) => popupManager.RequestInActiveSequence(
        new GenericPopupRequest("account_mistake").SetTexts(Localization.Key("look_again"), Localization.Key(key)).SetLeftOkButton());

    /// <summary>Shows that a request to a server has failed.</summary>
    /// <param name="key">The key of the text that explains it.</param>
    public void ShowError(string key = "social_code_error") =>
        popupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key(key)));
}
