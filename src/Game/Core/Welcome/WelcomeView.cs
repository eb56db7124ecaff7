using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>The title screen with the button to play.</summary>
internal sealed class WelcomeView : Component
{
    private const float SecondsBeforeOtherGame = 1;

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
        var version = Small(new UIText(QVBUtilities.GameVersionLocalization(includeBuild: false))).White(Tone.Blue);
        ground.Add(this)
            .Over(Play, 0.5f, 1, 0, -200)
            .Over(Row(Near, terms, privacy), 0.5f, 1, 0, -84)
            .Over(Row(Far, _playerId, version), 0.5f, 1, 0, -26);
        _intro.HideUntilFinished(ground);
        Play.Clicked += OnPlayClick;
    }

    public QVBButton Play { get; }

    [MemberNotNullWhen(false, nameof(_model))]
    public bool HasGameCrashed => _model == null;

    /// <param name="model">The loaded game; null if the start has failed.</param>
    public void Initialize(Model? model, SceneLoader sceneLoader, WelcomeScenePopupManagerView popups)
    {
        _model = model;
        _sceneLoader = sceneLoader;
        _popups = popups;
        ShowFriendCode();
        if (model?.Game is not { } game)
            return;

        // At the first start, the server sends the code only after this screen has appeared.
        var user = model.Device.User;
        Listen(ShowFriendCode, on => user.FriendCodeChangedEvent += on, on => user.FriendCodeChangedEvent -= on);
        if (Application.Current.Window != null)
            Object.Add(new PerformanceMonitorView(game));
        this.Over(SocialMediaButtons.Create(game.Properties.WelcomeSceneSocialButtonsProperties.Buttons), 0, 0, 60, 60);
        if (game.Properties.CrossPromoProperties.WelcomeSceneIconsEnabled && game.GameServer.CrossPromo?.Icons is [var otherGame, ..])
            ShowOtherGame(otherGame);
    }

    private void ShowFriendCode() => _playerId.LocalizedString = User.GetSupportId(_model?.Device.User);

    private void ShowOtherGame(CrossPromoAd game)
    {
        var icons = new WelcomeSceneCrossPromoIconsView();
        icons.ShowSingle(game);
        this.Over(icons, 1, 0, -60, 60);
        _intro.HideUntilFinished(icons.Object, SecondsBeforeOtherGame);
    }

    private void OnPlayClick()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (HasGameCrashed)
        {
            _popups?.ShowModelCrashedPopup();
            return;
        }
        // The loading screen may still be fading out, so the player has time for more clicks.
        Play.Clicked -= OnPlayClick;
        _sceneLoader?.LoadScene(new GameSceneRequest(_model));
    }
}
