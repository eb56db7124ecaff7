using System.Globalization;
namespace Harborside.Game.Core;

/// <summary>Registers all scenes of the game.</summary>
public static class GameScenes
{
    /// <summary>Starts to decode the pictures of the title screen while the window opens.</summary>
    public static void ReadAhead() => Task.Run(() => Resources.Pictures.StartDecoding(TitleBackdrop.Pictures));

    /// <summary>If the current culture is a language without a region, uses the most common region, for this thread and for new ones.</summary>
    public static void FixCulture()
    {
        if (CultureInfo.CurrentCulture is { IsNeutralCulture: true, Name: var language })
            CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CreateSpecificCulture(language);
    }

    /// <summary>
    /// Registers the scenes and loads the first one. The splash screen is followed by the title screen and then the game.
    /// </summary>
    public static void Start(Application application)
    {
        application.Scenes.Register(SceneNames.Splash, scene => LoaderScene.Build(scene, screen => new SplashScreenLoader(screen)));
        application.Scenes.Register(SceneNames.Loading, scene => LoaderScene.Build(scene, screen => new KORV2Loader(screen)));
        application.Scenes.Register(SceneNames.Welcome, WelcomeScene.Build);
        application.Scenes.Register(SceneNames.Game, GameScene.Build);
        FPSLimiter.Initialize();
        Loader.LoadScene(new WelcomeSceneRequest(model: null));
    }
}
