using Harborside.Game.Popups;

namespace Harborside.Game.Core;

/// <summary>The title screen between the start and the game.</summary>
internal static class WelcomeScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        for (var pictures = TitleBackdrop.Pictures; pictures.KeepWaiting;)
            yield return 0;
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        Rehearsal.Create(scene);
        screen.Add(new WelcomeBootstrapper
        {
            WelcomeView = new WelcomeView(screen),
            PopupManagerView = new WelcomeScenePopupManagerView(screen),
            BackButtonHandler = screen.Add(new BackButtonHandlerViewWelcome()),
            SceneLoader = screen.Add(new SceneLoader()),
            AutoSaver = screen.Add(new AutoSaver()),
        });
        yield return 1;
    }
}
