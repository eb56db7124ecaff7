using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>Replaces the usual HUD while the player is on an event island.</summary>
public sealed class EventIslandHUDView : Component, IGameView
{
    // The icon of the first counter projects to the left by this distance.
    private const float IconOverhang = 20;

    private readonly GameStage _stage;
    private HUDView? _hud;

    private EventIslandHUDView(GameStage stage)
    {
        (_stage, var islands) = (stage, stage.IslandsManagerView);
        Listen<Action<BaseIslandView?>>(OnIslandChanged, on => islands.IslandChangedEvent += on, on => islands.IslandChangedEvent -= on);
    }

    // After PhotoModeView, because the HUD contains a button for it.
    public static int Order => 30;

    public static void Add(GameStage stage) =>
        stage.BehindPopups.Add(new EventIslandHUDView(stage)).OnIslandChanged(stage.IslandsManagerView.CurrentIslandView);

    private void OnIslandChanged(BaseIslandView? islandView)
    {
        var islandEvent = islandView?.Island is EventIsland ? _stage.Game.EventIslandEventManager.CurrentEvent : null;
        _hud?.Object.Destroy();
        _hud = null;
        if (islandEvent == null)
            return;
        _hud = new HUDView(Object, InputHandlerFlags.EventIslandHUD, insteadOf: _stage.HUD);
        Fill(_hud, islandEvent);
    }

    private void Fill(HUDView hud, EventIslandEvent islandEvent)
    {
        var game = _stage.Game;
        var shells = new CurrencyBarView(game.Balance, CurrencyType.EventIsland_Currency1, 204, getsMore: false);
        var gold = new CurrencyBarView(game.Balance, CurrencyType.Gold, 160)
            .Over(HUDCurrencyBars.CreateSaleBanner(_stage, CurrencyType.Gold), 0, 1, 0, HUDCurrencyBars.BannerBelow);
        foreach (var bar in (ReadOnlySpan<CurrencyBarView>)[shells, gold])
            hud.FlyingPictureTargets.CurrencyTargets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
        gold.PlusButton.Clicked += () => game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(CurrencyType.Gold));
        var cranes = new EventIslandHUDCraneCurrencyBar(islandEvent.CraneManager!);
        hud.FlyingPictureTargets.CurrencyTargets[CurrencyType.EventIsland_Crane] = cranes.Target;
        var crates = new EventIslandHUDWarehouseButton(game.PopupManager, islandEvent.BuildingWarehouseManager!);
        hud.FlyingPictureTargets.BuildingTargets[BuildingSource.EventIslandWarehouse] = crates.Target;

        var home = Build.RoundButton("map");
        home.Clicked += GoHome;
        HomeButtonMarker.Mark(home);

        var balances = Build.Row(0, Build.Gap(IconOverhang), Build.Row(HUDView.CounterGap, shells, cranes, gold));
        var photos = new HUDPhotoModeToggle(_stage);
        photos.Initialize(_stage.Screen.GetInChildren<PhotoModeView>().First());
        hud.Fill(
            _stage,
            (new(HUDCorner.Wealth, 0, HUDRegionType.CurrencyBars), balances),
            (new(HUDCorner.Title, 0, HUDRegionType.EventIslandHUDEventBanner), EventIslandHUDBanner.Create(islandEvent)),
            (new(HUDCorner.City, 0, HUDRegionType.PopulationBars), new EventIslandHUDCityProgressBars(game, islandEvent)),
            (HUDSettingsButton.Place, new HUDSettingsButton(_stage)),
            (HUDMagnifyingGlassToggle.Place, new HUDMagnifyingGlassToggle()),
            (HUDUpgradeToggle.Place, new HUDUpgradeToggle(_stage)),
            (HUDPhotoModeToggle.Place, photos),
            (new(HUDCorner.Building, 0, HUDRegionType.WarehouseButton), crates),
            (HUDRoadsButton.Place, new HUDRoadsButton(_stage)),
            (new(HUDCorner.Building, 2, HUDRegionType.MapButton), Build.Captioned(home, "hud_home")));
        _stage.HUDRegionUpdater.RequestRefresh(instant: true);
    }

    // Opens the island from which the player came, or the world map if there is none.
    private void GoHome()
    {
        var islands = _stage.Game.IslandsManager;
        if (islands.LastOpenedIsland is IslandId.None)
            HUDMapButton.OpenWorldMap(_stage.IslandsManagerView);
        else
            islands.OpenIsland(islands.LastOpenedIsland);
    }
}
