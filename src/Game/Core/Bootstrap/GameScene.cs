using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>The scene with the town, the world map and the interface.</summary>
internal static class GameScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        screen.Add(new DynamicDragThresholdEventSystem(hasMap: true));
        var world = scene.Add(new SceneObject("World"));
        world.Add(new MultiTouchInputModule());
        _ = new CinematicEffect(scene);
        screen.Add(new GameBootstrapper(world));
        yield return 1;
    }
}
