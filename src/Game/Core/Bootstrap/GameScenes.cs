namespace Harborside.Game.Core;

/// <summary>All scenes of the game and what builds them.</summary>
public static class GameScenes
{
    /// <summary>Reads the first pictures while the window opens.</summary>
    public static void ReadAhead() => Task.Run(() => Resources.Pictures.DecodeAhead(TitleBackdrop.Pictures));

    /// <summary>Registers the scenes and sets the game going: splash, welcome, town.</summary>
    public static void Start(Application application)
    {
        application.Scenes.Register(SceneNames.Splash, SplashScene.Build);
        application.Scenes.Register(SceneNames.Loading, SplashScene.Build);
        application.Scenes.Register(SceneNames.Welcome, WelcomeScene.Build);
        application.Scenes.Register(SceneNames.Game, GameScene.Build);
        FPSLimiter.Initialize();
        Loader.LoadScene(new WelcomeSceneRequest(model: null));
    }
}
