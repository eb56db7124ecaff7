using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

public sealed class TavrinRegisterPopupRequest : PopupRequest;

/// <summary>Makes an account. Where nobody has written terms, it says who runs the server instead.</summary>
internal sealed class TavrinRegisterPopup : ToggleableInteractionPopup<TavrinRegisterPopupRequest>, IPopupTemplate
{
    private TavrinAuthenticationController _controller = null!;
    private SocialLoginManager _login = null!;

    public required InputField Username { get; init; }

    public required InputField Password { get; init; }

    public required OnOffButton Terms { get; init; }

    public required QVBText Host { get; init; }

    public override string AnalyticsScreenName => "tavrin_register";

    private static bool HasTerms => QVBGameConstants.TermsOfUseUrl != "";

    public static Popup Create()
    {
        var (username, password, terms, host) = (
            Build.Input("account_name", TavrinUtils.MaxUserNameLength), Build.Input("account_password", characterLimit: 100, isSecret: true),
            Build.Toggle(), Build.Small().Quiet().Middle().Wrapped());
        var accept = Build.Row(Build.Near, Build.Link("welcome_terms", QVBGameConstants.TermsOfUseUrl), terms);
        accept.Object.IsActive = HasTerms;
        var confirm = Build.Button("account_create");
        var window = Build.Window(
            "account_new", Tone.Blue, Build.Column(Build.Near, username, password, accept, host), confirm, width: Build.Narrow);
        var popup = new TavrinRegisterPopup
        {
            CanvasGroup = window.Object.Add(new CanvasGroup()),
            Username = username,
            Password = password,
            Terms = terms,
            Host = host,
        };
        confirm.Clicked += popup.Confirm;
        return popup.In(window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_controller, _login) = (stage.Game.GameServer.TavrinServer.AuthenticationController, stage.Game.SocialLoginManager);
    }

    protected override void OnPopupOpen(TavrinRegisterPopupRequest request)
    {
        base.OnPopupOpen(request);
        (Terms.IsOn, Password.Text) = (false, "");
        Host.LocalizedString = Localization.Format(
            Localization.Key("account_host"), Localization.Literal(new Uri(Servers.Current.Backend).Authority));
    }

    private void Confirm()
    {
        if (TavrinUtils.ValidateUsernamePasswordInput(Username.Text, Password.Text, Terms.IsOn || !HasTerms) is { } fault)
        {
            Password.Text = "";
            _login.ShowMistake(fault);
            return;
        }
        Interactable = false;
        _controller.RegisterUsernamePassword(
            Username.Text,
            TavrinUtils.ToHashedString(Password.Text),
            () => _controller.SetSocialAuthenticationAllowed(
                true, () => _login.UsernameLoginSuccess(Localization.Key("ACCOUNT_CREATED")), OnFailed),
            error =>
            {
                if (error.ErrorCode is not TavrinAPIResponseCode.AccountExists)
                {
                    OnFailed();
                    return;
                }
                Interactable = true;
                _login.ShowMistake("ACCOUNT_DUPLICATE_USER");
            });
    }

    private void OnFailed()
    {
        Interactable = true;
        _login.ShowError();
    }
}
