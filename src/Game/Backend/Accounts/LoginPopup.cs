using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Asks the player to sign in for a feature that needs an account.</summary>
/// <param name="descriptionText">Explains why the player should sign in.</param>
/// <param name="loggedInPopupRequest">Opens when the player is signed in, and replaces all open popups. Without it, this one stays open.</param>
public sealed class LoginPopupRequest(ILocalizedString descriptionText, PopupRequest? loggedInPopupRequest = null)
    : PopupRequest(PopupDismissableType.All, hiddenHudRegions: HUDRegionFlags.All)
{
    public ILocalizedString DescriptionText => descriptionText;

    public PopupRequest? LoggedInPopupRequest => loggedInPopupRequest;
}

internal sealed class LoginPopup : Popup<LoginPopupRequest>
{
    private readonly Game _game;
    private readonly TavrinServer _server;
    private readonly Settings _settings;
    private readonly QVBText _description = Build.Heading().Middle().Wrapped();

    // Shown while the player wants to be signed in, but isn't.
    private readonly QVBText _error = Build.Body("account_offline").Quiet().Middle().Wrapped();

    public LoginPopup(GameStage stage)
    {
        (_game, _server, _settings) = (stage.Game, stage.Game.GameServer.TavrinServer, stage.Model.Device.Settings);
        var login = SocialLoginButton.On(Build.Button("sign_in", icon: "check"), stage);
        this.In(Build.PopupFrame(
            "sign_in", Tone.Blue, Build.Column(Build.Near, Build.Icon("friends", 150).Centred(), _description, _error), login, width: Build.Narrow));
    }

    public override string AnalyticsScreenName => "tavrin_login";

    protected override void OnPopupOpen(LoginPopupRequest request)
    {
        _description.LocalizedString = request.DescriptionText;
        Listen(ShowState, on => _server.CachedMasterAccountDataChangedEvent += on, on => _server.CachedMasterAccountDataChangedEvent -= on);
        Listen<Action<SettingType>>(_ => ShowState(), on => _settings.SettingChangedEvent += on, on => _settings.SettingChangedEvent -= on);
        ShowState();
    }

    private void ShowState()
    {
        _description.Object.IsActive = !_server.IsAuthenticated;
        _error.Object.IsActive = _server.AuthenticationController.HasConnectionFailure;
        if (Request?.LoggedInPopupRequest is not { } next || !_server.IsAuthenticated)
            return;
        _game.PopupManager.CloseAllOpenPopups();
        _game.PopupManager.RequestInActiveSequence(next);
    }
}
