using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

public sealed class TavrinRegisterPopupRequest : PopupRequest;

/// <summary>Creates an account. Shows on which server, and asks the player to accept the terms of use if there are any.</summary>
internal sealed class TavrinRegisterPopup : ToggleableInteractionPopup<TavrinRegisterPopupRequest>
{
    private readonly TavrinAuthenticationController _controller;
    private readonly SocialLoginManager _login;
    private readonly AnimatedToggle _terms = Build.Toggle();
    private readonly QVBText _host = Build.Small().Quiet().Middle().Wrapped();

    public TavrinRegisterPopup(GameStage stage)
    {
        (_controller, _login) = (stage.Game.GameServer.TavrinServer.AuthenticationController, stage.Game.SocialLoginManager);
        var accept = Build.Row(Build.Near, Build.Link("welcome_terms", QVBGameConstants.TermsOfUseUrl), _terms);
        accept.Object.IsActive = HasTerms;
        var confirm = Build.Button("account_create");
        confirm.Clicked += Confirm;
        Password.Submitted += _ => Confirm();
        var window = Build.PopupFrame(
            "account_new", Tone.Blue, Build.Column(Build.Near, Username, Password, accept, _host), confirm, width: Build.Narrow);
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public InputField Username { get; } = Build.Input("account_name", TavrinUtils.MaxTypedUserNameLength);

    public InputField Password { get; } = Build.Input("account_password", characterLimit: 100, isSecret: true);

    public override string AnalyticsScreenName => "tavrin_register";

    private static bool HasTerms => QVBGameConstants.TermsOfUseUrl != "";

    protected override void OnPopupOpen(TavrinRegisterPopupRequest request)
    {
        base.OnPopupOpen(request);
        (_terms.IsOn, Password.Text) = (false, "");

        // An IP address would mean nothing to the player.
        var server = new Uri(ServerAddresses.Current.Backend);
        _host.LocalizedString = server is { HostNameType: UriHostNameType.Dns, IsLoopback: false }
            ? Localization.Format(Localization.Key("account_host"), Localization.Literal(server.Host))
            : Localization.Key("account_host_nearby");
    }

    private void Confirm()
    {
        // The server removes spaces around the name, and refuses it if too little is left.
        var username = Username.Text.Trim();
        if (TavrinUtils.ValidateUsernamePasswordInput(username, Password.Text, _terms.IsOn || !HasTerms) is { } mistake)
        {
            _login.ShowError(mistake);
            return;
        }
        Interactable = false;
        _controller.RegisterUsernamePassword(
            username,
            SecurityUtils.ToHashedString(Password.Text),
            () => _controller.SetSocialAuthenticationAllowed(
                true, () => _login.UsernameLoginSuccess(Localization.Key("ACCOUNT_CREATED")), OnFailed),
            error =>
            {
                if (error.ErrorCode is not TavrinAPIResponseCode.AccountExists)
                {
                    error.LogErrorResponse(nameof(TavrinRegisterPopup), "Unhandled login errorcode");
                    OnFailed();
                    return;
                }
                Interactable = true;
                _login.ShowError("ACCOUNT_DUPLICATE_USER");
            });
    }

    private void OnFailed()
    {
        Interactable = true;
        _login.ShowError();
    }
}
