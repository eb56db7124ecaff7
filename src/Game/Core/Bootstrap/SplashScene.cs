namespace Harborside.Game.Core;

/// <summary>The scene that covers the screen while the game loads.</summary>
internal static class SplashScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 100);
        _ = new SplashScreenLoader(screen);
        for (var pictures = ScreenCanvas.GetPictures(screen); pictures.KeepWaiting;)
            yield return 0;
        yield return 1;
    }
}
