using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>The scene with the title screen, before the game.</summary>
internal static class WelcomeScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        screen.Add(new DynamicDragThresholdEventSystem());
        ShaderWarmup.Create(scene);
        _ = new WelcomeBootstrapper(screen);
        for (var pictures = ScreenCanvas.GetPictures(screen); pictures.KeepWaiting;)
            yield return 0;
        yield return 1;
    }
}
