using Harborside.Engine;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>What a player sees of a game: islands, map, clouds between them and the HUD.</summary>
internal sealed record GameScreen(IslandsManagerView Islands, CinematicEffect Clouds)
{
    public static GameScreen Show(GrownCity city)
    {
        city.Application.OpenWindow(new WindowOptions("Benchmark", IsOffscreen: true));
        var scene = city.Application.Scenes.Lasting;
        var clouds = CinematicEffectTemplate.Create(scene);
        var world = scene.Add(new SceneObject("World"));
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        var hud = HUDViewTemplate.Create(screen);
        var (islands, input) = (world.Add(new IslandsManagerView()), world.Add(new InputDisableRequestHandler()));
        var regions = world.Add(new HUDRegionUpdater { HudRegions = [.. hud.Object.GetInChildren<HUDRegion>()] });
        islands.Initialize(city.Game.IslandsManager, new IslandViewDependencies(
            city.Game.Timing, new InputFilters(), new GridTileViewDependencies(city.Game), input, world.Add(new IslandInputLayerMask()),
            regions, PopupManagerView.Create(screen), CinematicHUD.Create(screen)));
        WorldMapTemplate.Create(world).Initialize(
            city.Game.Timing, city.Game.PopupManager, islands, city.Game.WorldMap, city.Game.CurrenciesTrader, input, regions);
        hud.Initialize(city.Game, islands, input);
        return new GameScreen(islands, clouds);
    }
}
