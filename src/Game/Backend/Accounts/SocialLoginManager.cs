using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The player's ways into his account and out of it.</summary>
public sealed class SocialLoginManager(TavrinServer server, PopupManager popupManager)
{
    public bool IsLoggedIn => server.IsAuthenticated;

    /// <summary>Asks for name and password, or just signs the player in where he is known anyway.</summary>
    public void Login()
    {
        if (server.AuthenticationController.SocialAuthenticationType is TavrinAuthenticationType.UsernamePassword)
            popupManager.RequestInActiveSequence(new TavrinUserPassLoginPopupRequest());
        else
            server.AuthenticationController.SetSocialAuthenticationAllowed(true, onError: () => ShowError());
    }

    /// <summary>Asks for the code that another computer shows.</summary>
    public void UseCode() => popupManager.RequestInActiveSequence(new LinkUseCodePopupRequest());

    public void Register()
    {
        if (!popupManager.IsPopupRequested<TavrinRegisterPopupRequest>())
            popupManager.RequestInActiveSequence(new TavrinRegisterPopupRequest());
    }

    /// <summary>Signs the player out, if he says so.</summary>
    public void Logout() => popupManager.RequestInActiveSequence(new GenericPopupRequest("logout_confirm")
        .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
        .SetTexts(Localization.Key("log_out"), Localization.Key("logout_confirm"))
        .SetBody2(Localization.Key("logout_warning"))
        .SetLeftButton(Localization.Key("log_out"), SignOut, ButtonStyleType.RectangleLarge_Red)
        .SetRightButton(Localization.Key("stay_logged_in"), buttonStyleType: ButtonStyleType.RectangleLarge_Green));

    // On his other computers he finds what he did here until now.
    private void SignOut()
    {
        server.CloudStorage.SaveAndPush();
        server.AuthenticationController.SetSocialAuthenticationAllowed(false);
    }

    /// <summary>Tells who has signed in, and leaves the forms in which he did.</summary>
    public void UsernameLoginSuccess(ILocalizedString message) => popupManager.RequestInActiveSequence(
        new GenericPopupRequest("tavrin_userpass_login_success")
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("account_title"), message)
            .SetLeftOkButton(() =>
            {
                popupManager.CloseOpenPopupsOfType<TavrinRegisterPopupRequest>();
                popupManager.CloseOpenPopupsOfType<LinkUseCodePopupRequest>();
                popupManager.CloseOpenPopupsOfType<TavrinUserPassLoginPopupRequest>();
            }));

    /// <summary>The player can mend it himself.</summary>
    /// <param name="key">The text that tells what is wrong.</param>
    public void ShowMistake(string key) => popupManager.RequestInActiveSequence(
        new GenericPopupRequest("account_mistake").SetTexts(Localization.Key("look_again"), Localization.Key(key)).SetLeftOkButton());

    /// <summary>A server gave no answer, or a bad one.</summary>
    /// <param name="key">The text that tells what is wrong.</param>
    public void ShowError(string key = "social_code_error") =>
        popupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key(key)));
}
