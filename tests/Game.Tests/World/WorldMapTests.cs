using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UsageAnalytics;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The world map, and travelling from island to island.</summary>
public sealed class WorldMapTests : IDisposable
{
    private readonly GameDriver _driver = new();

    private WorldMapView Map => _driver.Map;

    private IslandsManager Islands => _driver.Game.IslandsManager;

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Player_travels_over_the_map_to_another_island()
    {
        Islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        OpenMap();
        _driver.Game.PopupManager.CloseAllPopups(instant: true);
        _driver.Frames(30);
        Assert.True(Map.IsVisible);
        Assert.Null(_driver.View.CurrentIslandView);
        Assert.Equal("worldmap", ScreenView.ScreenBreadcrumbTrail[^1]);
        _driver.Picture("map");

        _driver.Click(OnScreen(IslandId.IslandB));
        WaitForArrival();
        Assert.Equal(IslandId.IslandB, _driver.Island.IslandId);
        Assert.False(Map.IsVisible);
        Assert.False(Map.Root.IsActive);
        Assert.Equal("island_IslandB", ScreenView.ScreenBreadcrumbTrail[^1]);
        _driver.Picture("map-arrived");
    }

    [Fact]
    public void Escape_returns_from_the_map_to_the_last_opened_island()
    {
        Islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        Islands.OpenIsland(IslandId.IslandB);
        WaitForArrival();
        Islands.CloseCurrentIsland();
        WaitForArrival();
        _driver.Picture("map-home");

        // The first Escape begins the journey. The second must not ask whether to quit.
        PressEscape();
        PressEscape();
        WaitForArrival();
        Assert.Equal((IslandId.IslandB, null), (_driver.Island.IslandId, _driver.Game.PopupManager.TopPopupRequest));
        PressEscape();
        Assert.True(_driver.Game.PopupManager.TopPopupRequest is GenericPopupRequest);

        void PressEscape()
        {
            _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
            _driver.Frames(10);
        }
    }

    [Fact]
    public void Islands_that_can_be_reached_are_revealed_when_no_popup_covers_the_map()
    {
        _driver.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("test"));
        Islands.CloseCurrentIsland();
        _driver.Frames(200);
        Assert.All(Map.Islands.Skip(1), island => Assert.True(!island.IsVisible && CountClouds(island) > 0));
        _driver.Picture("map-covered");

        _driver.Game.PopupManager.CloseAllPopups();
        _driver.Frames(120);
        _driver.Picture("map-parting");

        // The islands are revealed one after the other.
        Assert.InRange(Map.Islands.Count(static island => island.IsVisible), 1, Map.Islands.Count - 1);
        Polling.Until(() => !Map.IsShowingNewIslands, () => _driver.Frames());
        Assert.All(Map.Islands, island => Assert.True(island.WorldMapIsland.HasBeenRevealed && CountClouds(island) == 0));
        _driver.Picture("map-parted");
    }

    [Fact]
    public void Clouds_that_were_fading_when_the_player_left_the_map_are_gone_afterwards()
    {
        Islands.CloseCurrentIsland();
        Polling.Until(() => Map.Islands.Any(static island => island is { IsVisible: true, WorldMapIsland.HasBeenRevealed: false }), () => _driver.Frames());
        Islands.OpenIsland(IslandId.IslandA);
        WaitForArrival();
        Islands.CloseCurrentIsland();
        WaitForArrival();
        Assert.All(Map.Islands, island => Assert.True(island.IsVisible && CountClouds(island) == 0));
    }

    [Fact]
    public void Islands_that_were_opened_without_the_map_have_no_clouds_on_it()
    {
        Islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        _driver.Game.PopupManager.CloseAllPopups();
        Islands.OpenIsland(IslandId.IslandB);
        WaitForArrival();
        _driver.Game.PopupManager.CloseAllPopups();
        Islands.CloseCurrentIsland();
        WaitForArrival();
        Assert.All(Map.Islands, island => Assert.True(island.IsVisible && CountClouds(island) == 0));
    }

    [Fact]
    public void Shop_on_the_map_has_no_tabs_with_buildings()
    {
        OpenMap();
        _driver.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Gold));
        _driver.Frames(60);
        var tabs = _driver.Find<ShopPopup>().TabController;
        Assert.Equal(
            (false, true), (tabs.GetTab(ShopMenuTabs.Commercial)!.Object.IsActiveInScene, tabs.GetTab(ShopMenuTabs.Gold)!.Object.IsActiveInScene));
    }

    [Fact]
    public void Click_on_a_locked_island_explains_how_to_reach_it_and_a_drag_does_nothing()
    {
        OpenMap();
        var requests = new List<PopupRequest>();
        _driver.Game.PopupManager.PopupOpenedEvent += requests.Add;

        var point = OnScreen(IslandId.IslandC);
        _driver.Down(point);
        _driver.Frames();
        _driver.Move(point + new Vector2(-60, 0));
        _driver.Frames();
        _driver.Up(point + new Vector2(-60, 0));
        _driver.Frames(90);
        Assert.Empty(requests);

        _driver.Click(OnScreen(IslandId.IslandC));
        Assert.Equal(IslandId.IslandC, Assert.IsType<IslandPopupRequest>(Assert.Single(requests)).IslandId);
        Assert.Null(Islands.CurrentIsland);

        // The island can't be bought on the map, even if its portal is accessible and the player has enough gold.
        _driver.Game.Balance.EarnCurrencies(Currency.GoldCurrency(10000), CurrenciesEarnedReason.Unknown);
        UnlockAllLand();
        _driver.Game.PopupManager.CloseAllPopups();
        _driver.Frames(90);
        _driver.Click(OnScreen(Map.Islands.Single(static view => view.IslandId == IslandId.IslandC).Sign));
        _driver.Frames(30);
        _driver.Picture("map-locked");
        _driver.Click(_driver.Find<IslandPopup>().InstantButton);
        Assert.Equal(IslandLockState.Locked, Islands.GetIsland(IslandId.IslandC)!.LockState);
        Assert.IsType<IslandPopupRequest>(_driver.Game.PopupManager.TopPopupRequest);
    }

    [Fact]
    public void Camera_flies_at_the_full_frame_rate_each_time_the_map_opens()
    {
        for (var visit = 0; visit < 2; visit++)
        {
            Islands.CloseCurrentIsland();
            Polling.Until(() => Map.CameraOperatorView.IsAnimating, () => _driver.Frames());
            _driver.Frames(2);
            Assert.Equal(60, _driver.Application.TargetFrameRate);
            Islands.OpenIsland(IslandId.IslandA);
            WaitForArrival();
        }
    }

    [Fact]
    public void Map_zooms_towards_the_pointer_and_never_shows_its_edge()
    {
        OpenMap();
        var camera = Map.CameraOperatorView;
        var point = _driver.Centre + new Vector2(200, 100);
        var seen = camera.CameraToOperate.ScreenToWorld(point);
        _driver.Wheel(point, 3);
        _driver.Frames(90);
        Assert.InRange(camera.Zoom, WorldMapCameraOperatorView.SoftMaxZoom, 1100);
        Assert.True(Vector2.Distance(seen, camera.CameraToOperate.ScreenToWorld(point)) < 1);

        for (var turn = 0; turn < 4; turn++)
            _driver.Wheel(point, -5);
        _driver.Frames(200);
        Assert.Equal(WorldMapCameraOperatorView.SoftMinZoom, camera.Zoom, 0.01f);
        var view = camera.CameraToOperate.GetView();
        Assert.Equal(view, view.Intersect(WorldMapLayout.CameraBounds.Grow(0.1f)));
        _driver.Picture("map-far");
    }

    [Fact]
    public void Last_requested_island_opens_if_requests_follow_each_other_quickly()
    {
        var arrivals = new List<IslandId?>();
        _driver.View.IslandChangedEvent += view => arrivals.Add(view?.Island.IslandId);
        Islands.CloseCurrentIsland();
        _driver.Frames(10);
        Islands.OpenIsland(IslandId.IslandA);
        WaitForArrival();
        Assert.Equal([IslandId.IslandA], arrivals);
        Assert.False(_driver.View.IsLoading);
    }

    [Fact]
    public void Spinner_disappears_if_the_scene_ends_while_an_island_is_loading()
    {
        Islands.CloseCurrentIsland();
        Polling.Until(() => SpinnerManager.IsShowing, () => _driver.Frames());
        foreach (var view in (Component[])[_driver.View, CinematicEffect.Instance!])
            view.Object.Destroy();
        Assert.False(SpinnerManager.IsShowing);
    }

    [Fact]
    public void Roads_button_gets_its_badge_for_a_road_that_was_won_on_the_map_right_after_the_start()
    {
        OpenMap();
        _driver.Restart(TimeSpan.FromMinutes(5));
        Assert.Null(Islands.CurrentIsland);
        _driver.Game.RoadsManager.UnlockRoadType(RoadType.Path);
        _driver.Frames(120);
        Assert.True(_driver.Application.Scenes.FindAll<HUDRoadsButton>().Single().Badge.Object.IsActive);
    }

    /// <summary>Opens the map and waits until all islands are revealed.</summary>
    private void OpenMap()
    {
        _driver.Game.PopupManager.CloseAllPopups();
        _driver.Click(_driver.Find<HUDMapButton>().Button);
        WaitForArrival();
        Map.CameraOperatorView.CameraPosition = Vector2.Zero;
    }

    private void UnlockAllLand()
    {
        while (Islands.Islands[0].ExpansionManager.HasExpansionsLeft)
        {
            foreach (var block in Islands.Islands[0].ExpansionManager.AllExpansionBlocks)
                block.TryPurchase(Currency.Invalid);
        }
    }

    private void WaitForArrival()
    {
        _driver.Frames(90);
        Polling.Until(() => !_driver.View.IsLoading && !Map.IsShowingNewIslands && !CinematicEffect.Instance!.IsShowing, () => _driver.Frames());
        _driver.Frames(90);
    }

    private Vector2 OnScreen(IslandId id) => OnScreen(Map.Islands.Single(view => view.IslandId == id));

    private Vector2 OnScreen(Component view) => Map.CameraOperatorView.CameraToOperate.WorldToScreen(view.Transform.WorldPosition);

    private int CountClouds(WorldMapIslandView island) =>
        Map.CloudController.GetCloudsAround(island).Count(cloud => cloud.IsVisible);
}
