using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>The title screen with the button to play.</summary>
internal sealed class WelcomeView : Component
{
    private const float IconSize = 100, SecondsBeforeOtherGame = 1;

    private readonly WelcomeIntro _intro;
    private readonly QVBText _playerId = Small().White(Tone.Blue);
    private Model? _model;
    private SceneLoader? _sceneLoader;
    private WelcomeScenePopupManagerView? _popups;

    public WelcomeView(SceneObject screen)
    {
        _intro = new WelcomeIntro(screen);
        var ground = new SceneObject("Title", new UIRect(), screen);
        ground.Rect.Fill();

        var name = Heading("welcome_play");
        Play = Pressable(Tone.Green, Row(Near, Icon("play", 70), name), 70, 128, [name]).Wide(430);
        var terms = Link("welcome_terms", QVBGameConstants.TermsOfUseUrl);
        var privacy = Link("welcome_privacy", QVBGameConstants.PrivacyPolicyUrl);
        var version = Small(new UIText(QVBGameConstants.GameVersionLocalization(includeBuild: false))).White(Tone.Blue);
        ground.Add(this)
            .Over(Play, 0.5f, 1, 0, -200)
            .Over(Row(Near, terms, Language, privacy), 0.5f, 1, 0, -84)
            .Over(Row(Far, _playerId, version), 0.5f, 1, 0, -26);
        _intro.HideUntilFinished(ground);
        Play.Clicked += OnPlayClick;
        Language.Clicked += () => _popups?.ShowLanguageSelectPopup();
    }

    public QVBButton Play { get; }

    public QVBButton Language { get; } = RoundButton("globe", size: 76);

    /// <param name="model">The loaded game; null if the start has failed.</param>
    public void Initialize(Model? model, SceneLoader sceneLoader, WelcomeScenePopupManagerView popups)
    {
        (_model, _sceneLoader, _popups, Language.Object.IsActive) = (model, sceneLoader, popups, model != null);
        if (model?.Forever.GameServer.WebService is { } service)
            Listen(OnPlayerKnown, on => service.PullRequestCompletedEvent += on, on => service.PullRequestCompletedEvent -= on);
        if (model?.Forever.GameServer.TavrinServer is { } accounts)
            Listen(ShowPlayer, on => accounts.CachedMasterAccountDataChangedEvent += on, on => accounts.CachedMasterAccountDataChangedEvent -= on);
        ShowPlayer();
        if (model?.Game is not { } game)
            return;
        if (game.GameServer.TavrinServer.AuthenticationController is
            { AuthenticationAllowed: false, SocialAuthenticationType: TavrinAuthenticationType.UsernamePassword }
            && game.XPLevel.Level == 1)
            OfferSignIn(game);
        this.Over(SocialMediaButtons.Create(game.Properties.Get<WelcomeSceneSocialButtonsProperties>().Buttons), 0, 0, 60, 60);
        if (game.Properties.Get<CrossPromoProperties>().WelcomeSceneIconsEnabled)
            ShowOtherGame(game.GameServer.CrossPromo?.Icon);
    }

    // Players whose town is on another computer can sign in instead of beginning a new one.
    private void OfferSignIn(Game game)
    {
        var signIn = SmallButton("welcome_sign_in");
        signIn.Clicked += () =>
        {
            game.SocialLoginManager.Login();
            OnPlayClick();
        };
        this.Over(signIn, 0.5f, 1, 0, -340);
    }

    private void ShowOtherGame(CrossPromoAd? game)
    {
        if (game == null)
            return;
        var icon = new PromotedGame(IconSize, IconSize);
        icon.Show(game);
        var sign = Column(Near, Strong("ad").White(Tone.Blue).Middle(), icon);
        this.Over(sign, 1, 0, -60, 60);
        _intro.HideUntilFinished(sign.Object, SecondsBeforeOtherGame);
    }

    // On the very first start, the player's ID is only known after the server has responded.
    private void OnPlayerKnown(IReadOnlyDictionary<string, string> reply) => ShowPlayer();

    // Shows the name that the player has chosen or, if there is none, the ID for support.
    private void ShowPlayer() => _playerId.LocalizedString =
        !ServerAddresses.Current.HasOwnBackend && _model?.Forever.GameServer.TavrinServer.CachedMasterAccountUserData is { DisplayName: { Length: > 0 } name }
            ? Localization.Literal(name)
            : User.GetSupportId(_model?.Device.User);

    private void OnPlayClick()
    {
        var terms = new TermsOfUse(QVBGameConstants.TermsOfUseUrl);
        if (_model is not { } model)
            _popups?.ShowModelCrashedPopup();
        else if (terms.IsAccepted)
            _sceneLoader?.LoadScene(new GameSceneRequest(model));
        else
            _popups?.ShowGenericPopup(terms.CreateQuestion(onAccepted: OnPlayClick));
    }
}
