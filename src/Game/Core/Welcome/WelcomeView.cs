using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>The title screen: the name of the game, two friends, and the way in.</summary>
internal sealed class WelcomeView : Component
{
    private const int MostIcons = 3;
    private const float IconSize = 100;

    private Model? _model;
    private SceneLoader _sceneLoader = null!;
    private WelcomeScenePopupManagerView _popups = null!;

    public required QVBButton Play { get; init; }

    public required QVBButton Support { get; init; }

    public required QVBButton Language { get; init; }

    public required QVBText PlayerId { get; init; }

    public static WelcomeView Create(SceneObject screen)
    {
        new TitleBackdrop(screen).Stage
            .Over(Person("dot-welcome", 620), 0, 1, 60)
            .Over(Person("hetty-proud", 620), 1, 1, -60)
            .Over(Picture(Resources.Pictures["lighthouse"], 220, 330), 0.5f, 0, 0, 20)
            .Over(Picture(Resources.Pictures["ui-logo"], 975, 345), 0.5f, 0, 0, 210);
        var ground = new SceneObject("Title", new UIRect(), screen);
        ground.Rect.Fill();

        var name = Heading("welcome_play");
        var play = Pressable(Tone.Green, Row(Near, Icon("play", 70), name), 70, 128, [name]).Wide(430);
        var (support, language) = (Round("support", size: 76), Round("globe", size: 76));
        var terms = Link("welcome_terms", QVBGameConstants.TermsOfUseUrl);
        var privacy = Link("welcome_privacy", QVBGameConstants.PrivacyPolicyUrl);
        var playerId = Small().White(Tone.Blue);
        var version = Small(new UIText(QVBGameConstants.GameVersionLocalization(includeBuild: false))).White(Tone.Blue);
        var view = new WelcomeView { Play = play, Support = support, Language = language, PlayerId = playerId };
        ground.Add(view)
            .Over(play, 0.5f, 1, 0, -200)
            .Over(Row(Near, terms, support, language, privacy), 0.5f, 1, 0, -84)
            .Over(Row(Far, playerId, version), 0.5f, 1, 0, -26);
        play.Clicked += view.OnPlayClick;
        support.Clicked += () => view._popups.ShowSupportFormPopup();
        language.Clicked += () => view._popups.ShowLanguageSelectPopup();
        return view;
    }

    /// <param name="model">None after a start that failed.</param>
    public void Initialize(Model? model, SceneLoader sceneLoader, WelcomeScenePopupManagerView popups)
    {
        (_model, _sceneLoader, _popups, Language.Object.IsActive) = (model, sceneLoader, popups, model != null);
        if (model != null)
            model.Forever.GameServer.WebService.PullRequestCompletedEvent += OnPlayerKnown;
        PlayerId.LocalizedString = User.GetSupportId(model?.Device.User);
        if (model?.Game is not { } game)
            return;
        if (game.XPLevel.Level == 1 && game.GameServer.TavrinServer is
            { IsAuthenticated: false, AuthenticationController.SocialAuthenticationType: TavrinAuthenticationType.UsernamePassword })
            OfferSignIn(game);
        this.Over(SocialMediaButtons.Create(game.Properties.WelcomeSceneSocialButtonsProperties.Buttons), 0, 0, 60, 60);
        if (game.Properties.Get<CrossPromoProperties>().WelcomeSceneIconsEnabled)
            ShowMoreGames(game.GameServer.CrossPromo?.Icons ?? []);
    }

    protected override void OnDestroyed()
    {
        if (_model != null)
            _model.Forever.GameServer.WebService.PullRequestCompletedEvent -= OnPlayerKnown;
    }

    // Whoever has a town on another computer needn't begin a new one here.
    private void OfferSignIn(Game game)
    {
        var signIn = Little("welcome_sign_in");
        signIn.Clicked += () =>
        {
            game.SocialLoginManager.Login();
            OnPlayClick();
        };
        this.Over(signIn, 0.5f, 1, 0, -340);
    }

    private void ShowMoreGames(IReadOnlyList<CrossPromoAd> games)
    {
        if (games.Count == 0)
            return;
        var icons = games.Take(MostIcons).Select(_ => new PromotedGame(IconSize, IconSize)).ToArray();
        foreach (var (icon, game) in icons.Zip(games))
            icon.Show(game);
        this.Over(Column(Near, Strong("more_games").White(Tone.Blue), Row(Near, icons)), 1, 0, -60, 60);
    }

    // On the very first start the server has yet to give him an id.
    private void OnPlayerKnown(IReadOnlyDictionary<string, string> reply) => PlayerId.LocalizedString = User.GetSupportId(_model!.Device.User);

    private void OnPlayClick()
    {
        var terms = new TermsOfUse(QVBGameConstants.TermsOfUseUrl);
        if (_model is not { } model)
            _popups.ShowModelCrashedPopup();
        else if (terms.IsAccepted)
            _sceneLoader.LoadScene(new GameSceneRequest(model));
        else
            _popups.ShowGenericPopup(terms.CreateQuestion(onAccepted: OnPlayClick));
    }
}
