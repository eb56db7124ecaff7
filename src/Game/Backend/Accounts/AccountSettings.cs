using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>
/// The line in the settings that shows who is signed in, with buttons to sign in and out. Linking devices and deleting the account have lines of their own.
/// </summary>
public sealed class AccountSettings : Component
{
    private readonly GameStage _stage;
    private readonly TavrinServer _server;
    private readonly QVBText _name = Build.Strong().Wrapped();
    private readonly QVBButton _login, _link = Build.SmallButton("show_me");

    // Says why the button is disabled.
    private readonly HoverTooltip _explanation;

    public AccountSettings(GameStage stage)
    {
        (_stage, _server) = (stage, stage.Game.GameServer.TavrinServer);
        _login = SocialLoginButton.On(Build.SmallButton("sign_in", icon: "check"), stage);
        _link.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new LinkDevicePopupRequest());
        _explanation = _link.Object.Add(new HoverTooltip(() => new(Invitation)));
        Linking = Line("laptop", Build.Strong("link_device").Wrapped(), _link);
        Deletion = Line("bin", Build.Strong("account_deletion").Wrapped(), AccountsDeleterButton.Create(stage));
        Line("people", _name, _login).Object.Add(this);
        Listen(ShowAccount, on => _server.CachedMasterAccountDataChangedEvent += on, on => _server.CachedMasterAccountDataChangedEvent -= on);
        var settings = stage.Model.Device.Settings;
        Listen<Action<SettingType>>(_ => ShowAccount(), on => settings.SettingChangedEvent += on, on => settings.SettingChangedEvent -= on);
    }

    public Component Linking { get; }

    public Component Deletion { get; }

    private static ILocalizedString Invitation => Localization.Format(Localization.Key("login_text"), Localization.Key("your_account"));

    protected override void OnEnabled() => ShowAccount();

    private static PaddingBox Line(string icon, Component name, params ReadOnlySpan<Component?> end) => Build.Line(Build.Icon(icon, 54), name, end).High(84);

    private void ShowAccount()
    {
        var (account, hasOwnBackend) = (_server.IsAuthenticated ? _server.CachedMasterAccountUserData : null, ServerAddresses.Current.HasOwnBackend);
        _name.LocalizedString = account switch
        {
            null when !_server.AuthenticationController.HasConnectionFailure => Invitation,
            not null when hasOwnBackend => Localization.Key("account_here"),
            { DisplayName: var name } when !string.IsNullOrWhiteSpace(name) =>
                Localization.Format(Localization.Key("VEXA_LOGGED_IN_AS"), Localization.Literal(name)),
            _ => Localization.Key("tessaro.general_error"),
        };
        _login.Object.IsActive = account == null || !hasOwnBackend;
        Linking.Object.IsActive = !hasOwnBackend;
        _link.IsInteractable = account != null;
        _explanation.IsEnabled = account == null;
        Deletion.Object.IsActive = account != null || _stage.Game.GameServer.AccountsDeleter.IsUnfinished;
    }
}
