using Harborside.Game.CityLife;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>The town, the map and everything that lies over them.</summary>
internal static class GameScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        var world = scene.Add(new SceneObject("World"));
        world.Add(new MultiTouchInputModule());
        CinematicEffectTemplate.Create(scene);
        screen.Add(new GameBootstrapper
        {
            IslandsManagerView = world.Add(new IslandsManagerView()),
            InputDisableRequestHandler = world.Add(new InputDisableRequestHandler()),
            IslandInputLayerMask = world.Add(new IslandInputLayerMask()),
            SceneLoader = screen.Add(new SceneLoader()),
            AutoSaver = screen.Add(new AutoSaver()),
            SessionRestarter = screen.Add(new SessionRestarter()),
        });
        yield return 1;
    }
}
