using System.Collections;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>Shows the splash screen with a line of text during a change of scenes.</summary>
internal sealed class SplashScreenLoader : Loader
{
    private const int Lines = 3;

    private readonly ProgressBarWithText _bar = Progress(height: 30).Wide(620);
    private readonly SplashScreenAnimationView _animation;

    public SplashScreenLoader(SceneObject screen)
    {

        // The name of the game stays where the player sees it on the title screen before the game, or will see it first after a start.
        _animation = new SplashScreenAnimationView(
            screen, coversAtOnce: !HasOldScenes, LastSceneRequest is GameSceneRequest ? 0 : WelcomeIntro.Lowering);
        var line = new UIText(Localization.Key($"loading_line_{GameRandom.Shared.Next(1, Lines + 1)}"));
        screen.Add(this).Over(Column(Near, Heading(line).White(Tone.Blue).Middle(), _bar), 0.5f, 1, 0, -90);
    }

    protected override void SetProgress(float progress) => _bar.SetProgress((long)(progress * 100), 100);

    protected override void OnStartIntro()
    {
        _animation.StartIntroAnimation();
        if (!HasOldScenes)
            AudioManager.PlayClip(Clip.SplashTessaro);
    }

    protected override IEnumerator DoIntroAnimation()
    {
        while (_animation.LoadingState != SplashScreenAnimationView.State.Loading)
            yield return null;
    }

    protected override void OnStartOutro() => _animation.StartOutroAnimation();

    protected override IEnumerator DoOutroAnimation()
    {
        while (_animation.LoadingState == SplashScreenAnimationView.State.Outro)
            yield return null;
    }
}
