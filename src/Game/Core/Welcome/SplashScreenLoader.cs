using System.Collections;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>Shows the splash screen with a line of text at the start of the program and of each new session.</summary>
internal sealed class SplashScreenLoader : Loader
{
    private readonly ProgressBar _bar = Share(height: 30).Wide(620);
    private readonly SplashScreenAnimationView _animation;

    public SplashScreenLoader(SceneObject screen)
    {
        // The name of the game stays where the player will see it first on the title screen.
        _animation = new SplashScreenAnimationView(screen, coversAtOnce: !HasOldScenes, WelcomeIntro.Lowering);
        screen.Add(this).Over(LoadingLine.Above(_bar), 0.5f, 1, 0, -90);
    }

    protected override void SetProgress(float progress) => _bar.SetProgress(progress);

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
