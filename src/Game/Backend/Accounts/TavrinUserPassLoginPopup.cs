using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

public sealed class TavrinUserPassLoginPopupRequest : PopupRequest;

/// <summary>Asks for name and password, and signs the player in.</summary>
internal sealed class TavrinUserPassLoginPopup : ToggleableInteractionPopup<TavrinUserPassLoginPopupRequest>
{
    private readonly TavrinAuthenticationController _controller;
    private readonly SocialLoginManager _login;

    public TavrinUserPassLoginPopup(GameStage stage)
    {
        (_controller, _login) = (stage.Game.GameServer.TavrinServer.AuthenticationController, stage.Game.SocialLoginManager);
        var text = Localization.Format(Localization.Key("login_text"), QVBGameConstants.GetSocialName(_controller.SocialAuthenticationType));
        var (confirm, register) = (Build.Button("sign_in"), Build.Button("account_new", Tone.Blue));
        confirm.Clicked += Confirm;
        Password.Submitted += _ => Confirm();
        register.Clicked += _login.Register;
        var window = Build.PopupFrame(
            "sign_in",
            Tone.Blue,
            Build.Column(Build.Near, Build.Body(new UIText(text)).Middle().Wrapped(), Username, Password),
            Build.Row(Build.Near, register, confirm),
            width: Build.Narrow);
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public InputField Username { get; } = Build.Input("account_name", TavrinUtils.MaxTypedUserNameLength);

    public InputField Password { get; } = Build.Input("account_password", characterLimit: 100, isSecret: true);

    public override string AnalyticsScreenName => "tavrin_userpass_login";

    protected override void OnPopupOpen(TavrinUserPassLoginPopupRequest request)
    {
        base.OnPopupOpen(request);
        Password.Text = "";
    }

    private void Confirm()
    {
        if (TavrinUtils.ValidateUsernamePasswordInput(Username.Text, Password.Text, isTermsAccepted: true) is { } mistake)
        {
            _login.ShowError(mistake);
            return;
        }
        Interactable = false;
        _controller.AuthenticateUserName(
            Username.Text,
            SecurityUtils.ToHashedString(Password.Text),
            name => _controller.SetSocialAuthenticationAllowed(
                true,
                () => _login.UsernameLoginSuccess(Localization.Format(Localization.Key("login_user_success"), Localization.Literal(name))),
                OnFailed),
            error =>
            {
                if (error.ErrorCode is not (TavrinAPIResponseCode.AccountNotFound or TavrinAPIResponseCode.InvalidCredential))
                {
                    error.LogErrorResponse(nameof(TavrinUserPassLoginPopup), "Unhandled login errorcode");
                    OnFailed();
                    return;
                }
                Interactable = true;
                _login.ShowError("ACCOUNT_INVALID_USERNAME_OR_PASSWORD");
            });
    }

    private void OnFailed()
    {
        Interactable = true;
        _login.ShowError();
    }
}
