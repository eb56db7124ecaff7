using System.Collections;
using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

[BalancePropertyClass("splashScreen", IsBaseKey = true)]
public sealed class SplashScreenTriggerProperties(IPropertyDictionary node) : IPropertyGroup<SplashScreenTriggerProperties>
{
    [BalanceProperty("showAfterReturnFromBackgroundSeconds")]
    public float ShowAfterReturnFromBackgroundSeconds { get; } = node.GetProperty<float>("showAfterReturnFromBackgroundSeconds");

    public static SplashScreenTriggerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("splashScreen"));
}

/// <summary>Shows the splash screen when the player returns after a while, unless the game starts a new session then.</summary>
internal sealed class SplashScreenTriggerView(GameStage stage) : Component, IGameView
{
    private const float SecondsToSee = 1.2f;

    private static readonly InputDisableRequest NoInput = new(InputDisableRequestSource.SplashScreen, InputHandlerFlags.IslandAndWorldMap);

    private DateTime? _pausedAt;

    public static int Order => 10;

    public static void Add(GameStage stage) => stage.Screen.Add(new SplashScreenTriggerView(stage));

    protected override void OnPaused(bool isPaused)
    {
        if (isPaused)
        {
            _pausedAt = AntiCheatDateTime.UtcNow;
            return;
        }
        var (properties, away) = (stage.Game.Properties, AntiCheatDateTime.UtcNow - _pausedAt);
        _pausedAt = null;
        if (!properties.FeatureFlagProperties.SessionRestarterEnabled && !stage.Game.CriticalProcesses.HasCriticalProcess
            && away?.TotalSeconds > properties.SplashScreenTriggerProperties.ShowAfterReturnFromBackgroundSeconds)
            Show();
    }

    private void Show()
    {
        var screen = new SceneObject("Splash", new UIRect(), stage.Screen);
        screen.Rect.Fill();
        var animation = new SplashScreenAnimationView(screen, coversAtOnce: false);
        animation.LoadingStateChangedEvent += state =>
        {
            if (state == SplashScreenAnimationView.State.Loading)
                animation.Invoke(animation.StartOutroAnimation, SecondsToSee);
            else if (state == SplashScreenAnimationView.State.Finished)
                End();
        };
        stage.InputDisableRequestHandler.RequestDisableInput(NoInput);
        StartRoutine(Begin());

        IEnumerator Begin()
        {
            yield return ScreenCanvas.GetPictures(screen);
            animation.StartIntroAnimation();
            AudioManager.PlayClip(Clip.SplashScreen);
        }

        void End()
        {
            stage.InputDisableRequestHandler.RequestEnableInput(NoInput);
            screen.Destroy();
        }
    }
}
