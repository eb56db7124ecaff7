using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>Connects the views of the game scene to the running game, in the order in which they need each other.</summary>
internal sealed class GameBootstrapper : Component
{
    public required HUDView HUDView { get; init; }

    public required HUDRegionUpdater HUDRegionUpdater { get; init; }

    public required BalanceView BalanceView { get; init; }

    public required CinematicHUD CinematicHUD { get; init; }

    public required PopupManagerView PopupManagerView { get; init; }

    public required CurrencyAnimationSpawner CurrencyAnimationSpawner { get; init; }

    public required StandInVideoPlayer VideoPlayer { get; init; }

    public required BackButtonHandlerViewGame BackButtonHandler { get; init; }

    public required IslandsManagerView IslandsManagerView { get; init; }

    public required WorldMapView WorldMapView { get; init; }

    public required InputDisableRequestHandler InputDisableRequestHandler { get; init; }

    public required IslandInputLayerMask IslandInputLayerMask { get; init; }

    public required SceneLoader SceneLoader { get; init; }

    public required AutoSaver AutoSaver { get; init; }

    public required SessionRestarter SessionRestarter { get; init; }

    protected override void OnFirstFrame()
    {
        if (Loader.LastSceneRequest is not IModelSceneRequest { Model: { Game: not null } model })
        {
            Log.Error("Scene was not loaded using Scene Loader!");
            return;
        }
        var game = model.Game;
        IslandsManagerView.Initialize(game.IslandsManager, new IslandViewDependencies(
            game.Timing, game.InputFilters, new GridTileViewDependencies(game), InputDisableRequestHandler, IslandInputLayerMask,
            HUDRegionUpdater, PopupManagerView, CinematicHUD));
        WorldMapView.Initialize(
            game.Timing, game.PopupManager, IslandsManagerView, game.WorldMap, game.CurrenciesTrader, InputDisableRequestHandler,
            HUDRegionUpdater);
        HUDView.Initialize(game, IslandsManagerView, InputDisableRequestHandler);
        BalanceView.Initialize(game.Balance);
        PopupManagerView.Initialize(game.PopupManager, model, new PopupViewModel
        {
            HUDRegionUpdater = HUDRegionUpdater,
            InputDisableRequestHandler = InputDisableRequestHandler,
            InputFilters = game.InputFilters,
            SceneLoader = SceneLoader,
            IslandsManagerView = IslandsManagerView,
        });
        CurrencyAnimationSpawner.Initialize(game, IslandsManagerView);
        VideoPlayer.Initialize(game.VideoAdsManager, game.PopupManager);
        BackButtonHandler.Initialize(model.GameQuitter, PopupManagerView);
        AutoSaver.Initialize(model.StorageController);
        SessionRestarter.Initialize(model, SceneLoader);
        AudioManager.RemoveRequestMusic(MusicScene.Welcome);
        AudioManager.RequestPlayMusic(MusicScene.Game);
    }
}
