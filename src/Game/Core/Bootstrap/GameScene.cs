using Harborside.Game.CityLife;

namespace Harborside.Game.Core;

/// <summary>The scene with the town, the world map and the interface.</summary>
internal static class GameScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        var world = scene.Add(new SceneObject("World"));
        world.Add(new MultiTouchInputModule());
        _ = new CinematicEffect(scene);
        screen.Add(new GameBootstrapper(world));
        yield return 1;
    }
}
