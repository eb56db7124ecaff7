using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tests.LiveOps;

public sealed class BuildingPackTests
{
    [Fact]
    public void Sale_of_a_building_pack_is_announced_with_that_pack_and_ends_in_time()
    {
        using var stage = new PopupStage(hasServer: true);
        var (game, manager) = (stage.Game, stage.Game.BuildingPackManager);
        Assert.False(manager.TryShowSaleBuildingPacksPopup());
        Assert.Equal(6, manager.AvailableBuildingPacks.Count);
        var groups = manager.AvailableBuildingPacks.Select(pack => pack.Group).ToList();
        Assert.Equal(1, groups.Zip(groups.Skip(1)).Count(pair => pair.First != pair.Second));

        EventStarter.Start(stage.Game, "BuildingPackSaleEvent", new DateTime(2027, 2, 5), days: 2);
        stage.Await(() => manager.FirstSale != null);
        var pack = manager.AvailableBuildingPacks[0];
        Assert.Equal((BuildingPackType.PirateParkPack, 0.25m), (pack.BuildingPackType, pack.SalePercentage));
        Assert.Single(manager.AvailableBuildingPacks, offered => offered.IsOnSale);
        BuildingPacksPopupRequest? request = null;

        AwaitPopup<BuildingPacksPopupRequest>(stage);
        Assert.True(stage.Popups.IsPopupRequested<BuildingPacksPopupRequest>(waiting => (request = waiting).ShowScrollAnimation));
        Assert.Equal([pack], request!.BuildingPacks);
        stage.Window.Show("pack-on-sale");
        Assert.IsType<BuildingPacksPopup>(stage.View.TopPopup);

        // The sale shortens the delivery from four days to three, but ends after two, so the pack can't arrive in time.
        stage.Window.Frames(1, seconds: 1.9 * 86400);
        Assert.False(game.Get<IAPStore>().HasArrived(pack.GetStoreProduct(isOnSale: false)!));
        Assert.False(game.Get<IAPStore>().HasArrived(pack.GetStoreProduct(isOnSale: true)!));
        stage.Window.Frames(1, seconds: 0.09 * 86400);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(2, seconds: 3600);
        Assert.Null(manager.FirstSale);
        Assert.False(pack.IsOnSale);
        Assert.False(request.IsValid);
    }

    [Fact]
    public void Shop_has_a_tab_for_building_packs_only_while_there_are_any()
    {
        string[] all = ["frostyVillage", "frostyFair", "frostyDecorations", "piratePark", "pirateShipwreck", "pirateDecorations"];
        using var stage = new PopupStage(hasServer: true, changes: string.Join("\nproperty.", all.Select(pack => $"buildingPacks.{pack}.enabled = false")));
        stage.Popups.RequestSinglePopup(new ShopPopupRequest());
        stage.Window.Frames(20);
        var tab = Assert.IsType<ShopPopup>(stage.View.TopPopup).TabController.GetTab(ShopMenuTabs.BuildingPacks)!.Object;
        Assert.False(tab.IsActive);
        EventStarter.Start(stage.Game, "BuildingPackSaleEvent", new DateTime(2027, 2, 5), days: 2);
        stage.Await(() => stage.Game.BuildingPackManager.FirstSale != null);
        Assert.True(tab.IsActive);
    }

    [Fact]
    public void Pack_that_the_store_withdraws_while_its_popup_waits_is_not_shown()
    {
        using var stage = new PopupStage();
        var packs = stage.Game.BuildingPackManager.AvailableBuildingPacks;
        var (all, last) = (new BuildingPacksPopupRequest(packs), new BuildingPacksPopupRequest([packs[^1]]));
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest());
        stage.Popups.RequestSinglePopup(all);
        stage.Popups.RequestSinglePopup(last);

        var name = packs[0].GetStoreProduct(isOnSale: false)!.GameProductName;
        stage.Game.Get<IAPStore>().UpdatePricePoints(
            $"a.name = a\na.available = true\na.game_category = BuildingPack\na.dollar = 4\na.properties = game_product_name:{name},buildings:pirateShop");
        stage.Popups.CloseAllOpenPopups(instant: true);
        stage.Window.Frames(30);
        Assert.Equal([all], stage.Popups.OpenedPopupRequests);
        Assert.Single(stage.View.TopPopup!.Object.GetInChildren<IAPSaleButton>());
        stage.Popups.CloseAllOpenPopups(instant: true);
        stage.Window.Frames(30);
        Assert.False(stage.Popups.IsShowingPopup);
    }

    [Fact]
    public void Popup_scrolls_through_all_packs_each_time_it_opens()
    {
        using var stage = new PopupStage();
        var packs = stage.Game.BuildingPackManager.AvailableBuildingPacks;
        for (var time = 0; time < 2; time++)
        {
            stage.Popups.RequestSinglePopup(new BuildingPacksPopupRequest(packs, showScrollAnimation: true));
            stage.Window.Frames(20);
            var list = stage.View.TopPopup!.Object.GetInChildren<ScrollView>().First();
            Assert.Equal(0, list.Position.Y);
            stage.Window.Frames(100);
            Assert.InRange(list.Position.Y, 0.1f, 0.9f);
            stage.Window.Frames(120);
            Assert.Equal(1, list.Position.Y);
            stage.Window.Show("packs-passed");
            stage.Popups.CloseAllPopups(instant: true);
        }
    }

    [Fact]
    public void Character_of_a_pack_walks_rests_and_turns()
    {
        using var stage = new PopupStage(1280, 720);
        var pack = stage.Game.BuildingPackManager.AvailableBuildingPacks.Single(pack => pack.BuildingPackType is BuildingPackType.FrostyFairPack);
        stage.Popups.RequestSinglePopup(new BuildingPacksPopupRequest([pack]));
        stage.Window.Show("people");
        var image = Assert.Single(stage.View.TopPopup!.Object.GetInChildren<WalkerImage>()).Object.Get<Image>()!;
        HashSet<Sprite?> seen = [];
        for (var second = 0.0; second < 60; second += 0.2)
        {
            stage.Window.Frames(1, seconds: 0.2);
            seen.Add(image.Sprite);
        }
        string[] sides = ["sw", "nw", "ne", "se", "sit-sw", "sit-se"];
        Assert.All(sides, side => Assert.True(Resources.Pictures.GetFrames($"doughnutChef-{side}").Count(seen.Contains) > 1, side));
    }

    [Fact]
    public void Sale_is_shown_once_even_if_the_player_leaves_a_popup_open_for_hours()
    {
        using var stage = new PopupStage(hasServer: true);
        var (events, shown) = (stage.Game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsManager, 0);
        stage.Popups.PopupOpenedEvent += request => shown += request is BuildingPacksPopupRequest ? 1 : 0;
        EventStarter.Start(stage.Game, "BuildingPackSaleEvent", new DateTime(2027, 2, 5), days: 2);
        stage.Await(() => stage.Game.BuildingPackManager.FirstSale != null);
        stage.Window.Frames(60, seconds: 30);
        Assert.True(stage.Popups.IsShowingPopup);
        for (var delivery = 0; delivery < 2; delivery++)
        {
            stage.Window.Frames(1, seconds: 3700);
            events.AddLiveOpsEvents([], []);
        }
        for (var turn = 0; turn < 4; turn++)
        {
            stage.Popups.CloseAllOpenPopups(instant: true);
            stage.Window.Frames(4, seconds: 600);
        }
        Assert.Equal(1, shown);
    }

    [Fact]
    public void Button_of_a_sale_disappears_in_time_even_if_the_announcement_of_the_end_is_missing()
    {
        using var stage = new PopupStage(hasServer: true);
        var region = stage.FindHUDPart<BuildingPackSaleHUDButton>().Object.GetInParents<HUDRegion>()!;
        EventStarter.Start(stage.Game, "BuildingPackSaleEvent", new DateTime(2027, 2, 5), days: 2, endAnnouncement: "gone");
        stage.Await(() => stage.Game.BuildingPackManager.FirstSale != null);
        AwaitPopup<BuildingPacksPopupRequest>(stage);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(30);
        Assert.True(region.IsVisible);

        // The asset pack with the announcement of the end never arrives.
        stage.Window.Frames(2, seconds: 2 * 86400);
        Assert.Contains(
            stage.Game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsManager.Timeline.LiveOpsEvents,
            sale => sale is BuildingPackSaleLiveOpsEvent { CurrentState: LiveOpsEvent.State.Expired });
        Assert.False(region.IsVisible);
    }

    [Fact]
    public void Elements_are_placed_close_together_and_too_large_ones_are_rejected()
    {
        var grid = new DynamicLayoutGrid(4);
        Assert.Equal(
            [new(0, 0), new(2, 0), new(0, 2), new(0, 3), new(1, 2)],
            new[] { 2, 2, 1, 1, 1 }.Select(cells => grid.InsertElement(cells, cells)));
        Assert.Equal((4, 4), grid.CurrentSize);
        using var log = new LogCapture();
        Assert.Equal(GridIndex.Invalid, grid.InsertElement(5, 1));
        Assert.Equal(["Item is too large to fit on the grid: 5 > 4"], log.Take());
    }

    // Closes other popups until this one opens, because a sale is announced before its packs are shown.
    private static void AwaitPopup<T>(PopupStage stage)
        where T : PopupRequest
    {
        for (var turn = 0; turn < 4 && !stage.Popups.IsPopupRequested<T>(); turn++)
        {
            stage.Popups.CloseAllOpenPopups(instant: true);
            stage.Window.Frames(60, seconds: 30);
        }
        Assert.True(stage.Popups.IsPopupRequested<T>());
    }
}
