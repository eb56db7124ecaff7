using Harborside.Engine;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>The visible parts of a game: islands, map, the clouds between them, and the HUD.</summary>
internal sealed record GameScreen(IslandsManagerView Islands, CinematicEffect Clouds)
{
    public static GameScreen Show(GrownCity city)
    {
        city.Application.OpenWindow(new WindowOptions("Benchmark", IsOffscreen: true));
        var scene = city.Application.Scenes.Persistent;
        var clouds = new CinematicEffect(scene);
        var world = scene.Add(new SceneObject("World"));
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        var stage = new GameStage(city.Model, world, screen);
        return new GameScreen(stage.IslandsManagerView, clouds);
    }

    /// <summary>Returns whether the clouds hide everything: they have closed, and not begun to open.</summary>
    public static bool IsCovered(CinematicEffect clouds) => clouds is { IsShowing: true, CanvasGroup.Alpha: 1 };
}
