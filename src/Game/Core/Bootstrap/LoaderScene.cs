using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>A scene that covers the screen while the game loads.</summary>
internal static class LoaderScene
{
    public static IEnumerable<float> Build(Scene scene, Func<SceneObject, Loader> createLoader)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 100);
        screen.Add(new DynamicDragThresholdEventSystem());
        createLoader(screen);
        for (var pictures = ScreenCanvas.GetPictures(screen); pictures.KeepWaiting;)
            yield return 0;
        yield return 1;
    }
}
