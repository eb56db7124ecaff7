using Harborside.Game.Ads;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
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
        var hud = HUDViewTemplate.Create(screen);
        screen.Add(new GameBootstrapper
        {
            HUDView = hud,
            HUDRegionUpdater = world.Add(new HUDRegionUpdater { HudRegions = [.. hud.Object.GetInChildren<HUDRegion>()] }),
            BalanceView = world.Add(new BalanceView()),
            CinematicHUD = CinematicHUD.Create(screen),
            PopupManagerView = PopupManagerView.Create(screen),
            CurrencyAnimationSpawner = CurrencyAnimationSpawner.Create(screen),
            VideoPlayer = screen.Add(new StandInVideoPlayer()),
            BackButtonHandler = screen.Add(new BackButtonHandlerViewGame()),
            IslandsManagerView = world.Add(new IslandsManagerView()),
            WorldMapView = WorldMapTemplate.Create(world),
            InputDisableRequestHandler = world.Add(new InputDisableRequestHandler()),
            IslandInputLayerMask = world.Add(new IslandInputLayerMask()),
            SceneLoader = screen.Add(new SceneLoader()),
            AutoSaver = screen.Add(new AutoSaver()),
            SessionRestarter = screen.Add(new SessionRestarter()),
        });
        yield return 1;
    }
}
