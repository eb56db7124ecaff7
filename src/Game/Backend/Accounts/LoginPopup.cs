using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Asks the player to sign in, because something needs it.</summary>
/// <param name="descriptionText">What it is good for.</param>
/// <param name="loggedInPopupRequest">Opens when he is signed in, in place of everything that is open.</param>
public sealed class LoginPopupRequest(ILocalizedString descriptionText, PopupRequest loggedInPopupRequest)
    : PopupRequest(PopupDismissableType.All, hiddenHudRegions: HUDRegionFlags.All)
{
    public ILocalizedString DescriptionText => descriptionText;

    public PopupRequest LoggedInPopupRequest => loggedInPopupRequest;
}

internal sealed class LoginPopup : Popup<LoginPopupRequest>, IPopupTemplate
{
    private GameStage _stage = null!;
    private TavrinServer? _server;

    public required QVBText Description { get; init; }

    /// <summary>Shown while the player wants to be signed in, but isn't.</summary>
    public required QVBText ErrorText { get; init; }

    public override string AnalyticsScreenName => "tavrin_login";

    public static Popup Create()
    {
        var (description, error) = (Build.Heading().Middle().Wrapped(), Build.Body("account_offline").Quiet().Middle().Wrapped());
        var login = Build.Button("sign_in");
        var popup = new LoginPopup { Description = description, ErrorText = error };
        login.Clicked += () => popup._stage.Game.SocialLoginManager.Login();
        return popup.In(Build.Window(
            "sign_in", Tone.Blue, Build.Column(Build.Near, Build.Icon("friends", 150).Centred(), description, error), login, width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_stage, _server) = (stage, stage.Game.GameServer.TavrinServer);
        _server.CachedMasterAccountDataChangedEvent += ShowState;
    }

    protected override void OnPopupOpen(LoginPopupRequest request)
    {
        Description.LocalizedString = request.DescriptionText;
        ShowState();
    }

    protected override void OnDestroyed()
    {
        _server?.CachedMasterAccountDataChangedEvent -= ShowState;
        base.OnDestroyed();
    }

    private void ShowState()
    {
        ErrorText.Object.IsActive = _server!.AuthenticationController.HasConnectionFailure;
        if (Request == null || !_server.IsAuthenticated)
            return;
        var next = Request.LoggedInPopupRequest;
        _stage.Game.PopupManager.RequestInActiveSequence(next);
        _stage.Game.PopupManager.CloseAllPopupsBelow(next);
    }
}
