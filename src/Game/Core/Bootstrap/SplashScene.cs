namespace Harborside.Game.Core;

/// <summary>What is seen while the game loads.</summary>
internal static class SplashScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        _ = new SplashLoader(ScreenCanvas.Create(scene, sortingOrder: 100));
        yield return 1;
    }
}
