using System.Numerics;
using Harborside.Game.Analytics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The world map, and travelling from island to island.</summary>
public sealed class WorldMapTests : IDisposable
{
    private readonly Town _town = new();

    private WorldMapView Map => _town.Map;

    private IslandsManager Islands => _town.Game.IslandsManager;

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Player_travels_over_the_map_to_another_island()
    {
        Islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        OpenMap();
        _town.Game.PopupManager.CloseAllPopups(instant: true);
        _town.Frames(30);
        Assert.True(Map.IsVisible);
        Assert.Null(_town.View.CurrentIslandView);
        Assert.Equal("worldmap", ScreenView.CurrentScreen);
        _town.Picture("map");

        _town.Click(OnScreen(IslandId.IslandB));
        WaitForArrival();
        Assert.Equal(IslandId.IslandB, _town.Island.IslandId);
        Assert.False(Map.IsVisible);
        Assert.False(Map.Root.IsActive);
        Assert.Equal("island_IslandB", ScreenView.CurrentScreen);
        _town.Picture("map-arrived");
    }

    [Fact]
    public void Map_button_and_island_sign_count_unopened_buildings_on_other_islands()
    {
        var properties = _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        IBuilding? house = null;
        _town.Island.BuyBuilding(
            properties, new GridArea(new GridIndex(38, 39), properties.Size), Currency.Invalid, instant: true, isNewBuilding: true,
            isFlipped: false, BuildingObtainSource.Initial, building => house = building);
        var badge = _town.Find<HUDMapButton>().Badge;
        Assert.NotEqual("1", badge.Text.Text);

        Islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        Islands.OpenIsland(IslandId.IslandB);
        WaitForArrival();
        Assert.Equal((true, "1"), (badge.Object.IsActive, badge.Text.Text));

        Islands.CloseCurrentIsland();
        WaitForArrival();
        Assert.Equal("1", Assert.Single(Map.Islands, island => island.Sign.Unopened.Object.IsActive).Sign.Unopened.Text.Text);
        _town.Picture("map-waiting");
        ((Building)house!).FinishConstruction(isNewBuilding: true);
        Assert.DoesNotContain(Map.Islands, island => island.Sign.Unopened.Object.IsActive);
        Assert.NotEqual("1", badge.Text.Text);
    }

    [Fact]
    public void Escape_returns_from_the_map_to_the_last_opened_island()
    {
        Islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        Islands.OpenIsland(IslandId.IslandB);
        WaitForArrival();
        Islands.CloseCurrentIsland();
        WaitForArrival();
        Assert.Equal(IslandId.IslandB, Assert.Single(Map.Islands, island => island.Sign.HomeIcon.Object.IsActive).IslandId);
        _town.Picture("map-home");

        // The first Escape begins the journey. The second must not ask whether to quit.
        PressEscape();
        PressEscape();
        WaitForArrival();
        Assert.Equal((IslandId.IslandB, null), (_town.Island.IslandId, _town.Game.PopupManager.TopPopupRequest));
        PressEscape();
        Assert.True(_town.Game.PopupManager.TopPopupRequest is GenericPopupRequest);

        void PressEscape()
        {
            _town.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
            _town.Frames(10);
        }
    }

    [Fact]
    public void Click_on_the_balloon_of_the_trader_opens_his_message()
    {
        OpenMap();
        _town.Frames(200);
        var balloon = Map.OverlayManager.Object.GetInChildren<UnlockAtLevelBalloon>().Single().Object.Rect;
        _town.Click(Map.CameraOperatorView.CameraToOperate.WorldToScreen(new Vector3(balloon.ToWorld(balloon.Rect.Centre), 0)));
        Assert.Equal(CharacterType.CurrencyTrader, Assert.IsType<CharacterWithMessagePopupRequest>(_town.Game.PopupManager.TopPopupRequest).CharacterType);
        _town.Picture("map-trader");
    }

    [Fact]
    public void Islands_that_can_be_reached_are_revealed_when_no_popup_covers_the_map()
    {
        _town.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("test"));
        Islands.CloseCurrentIsland();
        _town.Frames(200);
        Assert.All(Map.Islands.Skip(1), island => Assert.True(!island.IsVisible && CountClouds(island) > 0));
        _town.Picture("map-covered");

        _town.Game.PopupManager.CloseAllPopups();
        _town.Frames(120);
        _town.Picture("map-parting");

        // The islands are revealed one after the other.
        Assert.InRange(Map.Islands.Count(static island => island.IsVisible), 1, Map.Islands.Count - 1);
        Patience.Await(() => !Map.IsShowingNewIslands, () => _town.Frames());
        Assert.All(Map.Islands, island => Assert.True(island.WorldMapIsland.HasBeenRevealed && CountClouds(island) == 0));
        _town.Picture("map-parted");
    }

    [Fact]
    public void Islands_that_were_opened_without_the_map_have_no_clouds_on_it()
    {
        Islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        _town.Game.PopupManager.CloseAllPopups();
        Islands.OpenIsland(IslandId.IslandB);
        WaitForArrival();
        _town.Game.PopupManager.CloseAllPopups();
        Islands.CloseCurrentIsland();
        WaitForArrival();
        Assert.All(Map.Islands, island => Assert.True(island.IsVisible && CountClouds(island) == 0));
    }

    [Fact]
    public void Shop_requested_on_the_map_opens_on_an_island()
    {
        OpenMap();
        _town.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Commercial));
        WaitForArrival();
        Assert.Equal(IslandId.IslandA, _town.Island.IslandId);
        Assert.True(_town.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Commercial)!.Object.IsActiveInScene);
    }

    [Fact]
    public void Click_on_a_locked_island_explains_how_to_reach_it_and_a_drag_does_nothing()
    {
        OpenMap();
        var requests = new List<PopupRequest>();
        _town.Game.PopupManager.PopupOpenedEvent += requests.Add;

        var point = OnScreen(IslandId.IslandC);
        _town.Down(point);
        _town.Frames();
        _town.Move(point + new Vector2(-60, 0));
        _town.Frames();
        _town.Up(point + new Vector2(-60, 0));
        _town.Frames(90);
        Assert.Empty(requests);

        _town.Click(OnScreen(IslandId.IslandC));
        Assert.Equal(IslandId.IslandC, Assert.IsType<IslandPopupRequest>(Assert.Single(requests)).IslandId);
        Assert.Null(Islands.CurrentIsland);

        // The island can't be bought on the map, even if its portal is accessible and the player has enough gold.
        _town.Game.Balance.EarnCurrencies(Currency.GoldCurrency(10000), CurrenciesEarnedReason.Unknown);
        while (Islands.Islands[0].ExpansionManager.HasExpansionsLeft)
        {
            foreach (var block in Islands.Islands[0].ExpansionManager.AllExpansionBlocks)
                block.TryPurchase(Currency.Invalid);
        }
        _town.Game.PopupManager.CloseAllPopups();
        _town.Frames(90);
        _town.Click(OnScreen(IslandId.IslandC));
        _town.Frames(30);
        _town.Picture("map-locked");
        _town.Click(_town.Find<IslandPopup>().InstantButton);
        Assert.Equal(IslandLockState.Locked, Islands.GetIsland(IslandId.IslandC)!.LockState);
        Assert.IsType<IslandPopupRequest>(_town.Game.PopupManager.TopPopupRequest);
    }

    [Fact]
    public void Map_zooms_towards_the_pointer_and_never_shows_its_edge()
    {
        OpenMap();
        var camera = Map.CameraOperatorView;
        var point = _town.Centre + new Vector2(200, 100);
        var seen = camera.CameraToOperate.ScreenToWorld(point);
        _town.Wheel(point, 3);
        _town.Frames(40);
        Assert.InRange(camera.Zoom, WorldMapCameraOperatorView.SoftMaxZoom, 1100);
        Assert.True(Vector2.Distance(seen, camera.CameraToOperate.ScreenToWorld(point)) < 1);

        for (var turn = 0; turn < 4; turn++)
            _town.Wheel(point, -5);
        _town.Frames(8);
        Assert.InRange(camera.Zoom, WorldMapCameraOperatorView.SoftMinZoom, WorldMapCameraOperatorView.MinZoom);
        _town.Frames(90);
        Assert.Equal(WorldMapCameraOperatorView.SoftMinZoom, camera.Zoom, 0.01f);
        var view = camera.CameraToOperate.GetView();
        Assert.Equal(view, view.Intersect(WorldMapLayout.CameraBounds.Grow(0.1f)));
        _town.Picture("map-far");
    }

    [Fact]
    public void Last_requested_island_opens_if_requests_follow_each_other_quickly()
    {
        var arrivals = new List<IslandId?>();
        _town.View.IslandChangedEvent += view => arrivals.Add(view?.Island.IslandId);
        Islands.CloseCurrentIsland();
        _town.Frames(10);
        Islands.OpenIsland(IslandId.IslandA);
        WaitForArrival();
        Assert.Equal([IslandId.IslandA], arrivals);
        Assert.False(_town.View.IsLoading);
    }

    [Fact]
    public void Spinner_disappears_if_the_scene_ends_while_an_island_is_loading()
    {
        Islands.CloseCurrentIsland();
        Patience.Await(() => SpinnerManager.IsShowing, () => _town.Frames());
        foreach (var view in (Component[])[_town.View, CinematicEffect.Instance!])
            view.Object.Destroy();
        Assert.False(SpinnerManager.IsShowing);
    }

    /// <summary>Opens the map and waits until all islands are revealed.</summary>
    private void OpenMap()
    {
        _town.Game.PopupManager.CloseAllPopups();
        _town.Click(_town.Find<HUDMapButton>().Button);
        WaitForArrival();
        Map.CameraOperatorView.CameraPosition = Vector2.Zero;
    }

    private void WaitForArrival()
    {
        _town.Frames(90);
        Patience.Await(() => !_town.View.IsLoading && !Map.IsShowingNewIslands && !CinematicEffect.Instance!.IsShowing, () => _town.Frames());
        _town.Frames(90);
    }

    private Vector2 OnScreen(IslandId id)
    {
        var island = Map.Islands.Single(view => view.IslandId == id);
        return Map.CameraOperatorView.CameraToOperate.WorldToScreen(island.Transform.WorldPosition);
    }

    private int CountClouds(WorldMapIslandView island) =>
        Map.CloudController.Clouds.Count(cloud => cloud.IsVisible && island.CloudArea.Contains(cloud.Position));
}
