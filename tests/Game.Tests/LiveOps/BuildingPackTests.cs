using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.LiveOps;

public sealed class BuildingPackTests
{
    [Fact]
    public void A_pack_comes_sooner_while_its_sale_is_on_and_the_player_is_told_once()
    {
        using var stage = new PopupStage(hasServer: true);
        var (game, manager) = (stage.Game, stage.Game.Get<BuildingPackManager>());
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

        AwaitTurn<BuildingPacksPopupRequest>(stage);
        Assert.True(stage.Popups.IsPopupRequested<BuildingPacksPopupRequest>(waiting => (request = waiting).ShowScrollAnimation));
        Assert.Equal([pack], request!.BuildingPacks);
        stage.Look.Show("pack-on-sale");
        Assert.IsType<BuildingPacksPopup>(stage.View.TopPopup);

        // It would take three days instead of four, so it is still at sea when the sale ends.
        stage.Look.Frames(1, seconds: 1.9 * 86400);
        Assert.False(game.Get<IAPStore>().HasArrived(pack.StoreProduct!));
        Assert.False(game.Get<IAPStore>().HasArrived(pack.SaleStoreProduct!));
        stage.Look.Frames(1, seconds: 0.09 * 86400);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Look.Frames(2, seconds: 3600);
        Assert.Null(manager.FirstSale);
        Assert.False(pack.IsOnSale);
        Assert.False(request.IsValid);
    }

    [Fact]
    public void The_shop_has_a_shelf_for_packs_while_there_are_any()
    {
        string[] all = ["frostyVillage", "frostyFair", "frostyDecorations", "piratePark", "pirateShipwreck", "pirateDecorations"];
        using var stage = new PopupStage(hasServer: true, changes: string.Join("\nproperty.", all.Select(pack => $"buildingPacks.{pack}.enabled = false")));
        stage.Popups.RequestSinglePopup(new ShopPopupRequest());
        stage.Look.Frames(20);
        var shelf = Assert.IsType<ShopPopup>(stage.View.TopPopup).TabController.GetTab(ShopMenuTabs.BuildingPacks)!.Object;
        Assert.False(shelf.IsActive);
        EventStarter.Start(stage.Game, "BuildingPackSaleEvent", new DateTime(2027, 2, 5), days: 2);
        stage.Await(() => stage.Game.Get<BuildingPackManager>().FirstSale != null);
        Assert.True(shelf.IsActive);
    }

    [Fact]
    public void All_packs_pass_by_from_the_last_to_the_first()
    {
        using var stage = new PopupStage();
        var packs = stage.Game.Get<BuildingPackManager>().AvailableBuildingPacks;
        for (var time = 0; time < 2; time++)
        {
            stage.Popups.RequestSinglePopup(new BuildingPacksPopupRequest(packs, showScrollAnimation: true));
            stage.Look.Frames(20);
            var list = stage.View.TopPopup!.Object.GetInChildren<ScrollView>().First();
            Assert.Equal(0, list.Position.Y);
            stage.Look.Frames(100);
            Assert.InRange(list.Position.Y, 0.1f, 0.9f);
            stage.Look.Frames(120);
            Assert.Equal(1, list.Position.Y);
            stage.Look.Show("packs-passed");
            stage.Popups.CloseAllPopups(instant: true);
        }
    }

    [Fact]
    public void Who_comes_with_a_pack_walks_rests_and_turns_round()
    {
        using var stage = new PopupStage(1280, 720);
        var pack = stage.Game.Get<BuildingPackManager>().AvailableBuildingPacks.Single(pack => pack.BuildingPackType is BuildingPackType.FrostyFairPack);
        stage.Popups.RequestSinglePopup(new BuildingPacksPopupRequest([pack]));
        stage.Look.Show("people");
        var image = Assert.Single(stage.View.TopPopup!.Object.GetInChildren<WalkerImage>()).Object.Get<Image>()!;
        HashSet<Sprite?> seen = [];
        for (var second = 0.0; second < 60; second += 0.2)
        {
            stage.Look.Frames(1, seconds: 0.2);
            seen.Add(image.Sprite);
        }
        string[] sides = ["sw", "nw", "ne", "se", "sit-sw", "sit-se"];
        Assert.All(sides, side => Assert.True(Resources.Pictures.GetFrames($"doughnutChef-{side}").Count(seen.Contains) > 1, side));
    }

    [Fact]
    public void Who_leaves_a_window_open_for_hours_is_shown_a_sale_once()
    {
        using var stage = new PopupStage(hasServer: true);
        var (events, shown) = (stage.Game.Get<Game.LiveOps.LiveOps>().LiveOpsEventsManager, 0);
        stage.Popups.PopupOpenedEvent += request => shown += request is BuildingPacksPopupRequest ? 1 : 0;
        EventStarter.Start(stage.Game, "BuildingPackSaleEvent", new DateTime(2027, 2, 5), days: 2);
        stage.Await(() => stage.Game.Get<BuildingPackManager>().FirstSale != null);
        stage.Look.Frames(60, seconds: 30);
        Assert.True(stage.Popups.IsShowingPopup);
        for (var delivery = 0; delivery < 2; delivery++)
        {
            stage.Look.Frames(1, seconds: 3700);
            events.AddLiveOpsEvents([], [], forceAddIfEnded: false);
        }
        for (var turn = 0; turn < 4; turn++)
        {
            stage.Popups.CloseAllOpenPopups(instant: true);
            stage.Look.Frames(4, seconds: 600);
        }
        Assert.Equal(1, shown);
    }

    [Fact]
    public void A_sale_that_has_yet_to_say_goodbye_leaves_no_button_behind()
    {
        using var stage = new PopupStage(hasServer: true);
        var region = stage.Part<BuildingPackSaleHUDButton>().Object.GetInParents<HUDRegion>()!;
        EventStarter.Start(stage.Game, "BuildingPackSaleEvent", new DateTime(2027, 2, 5), days: 2, farewell: "gone");
        stage.Await(() => stage.Game.Get<BuildingPackManager>().FirstSale != null);
        AwaitTurn<BasicAnnouncementPopupRequest>(stage);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Look.Frames(30);
        Assert.True(region.IsVisible);

        // What it wants to say hasn't arrived.
        stage.Look.Frames(2, seconds: 2 * 86400);
        Assert.Contains(
            stage.Game.Get<Game.LiveOps.LiveOps>().LiveOpsEventsManager.Timeline.LiveOpsEvents,
            sale => sale is BuildingPackSaleLiveOpsEvent { CurrentState: LiveOpsEvent.State.Expired });
        Assert.False(region.IsVisible);
    }

    [Fact]
    public void Things_stand_closely_together_and_the_largest_in_the_middle()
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

    // A sale is announced and shows its packs, one after the other.
    private static void AwaitTurn<T>(PopupStage stage)
        where T : PopupRequest
    {
        for (var turn = 0; turn < 4 && !stage.Popups.IsPopupRequested<T>(); turn++)
        {
            stage.Popups.CloseAllOpenPopups(instant: true);
            stage.Look.Frames(60, seconds: 30);
        }
        Assert.True(stage.Popups.IsPopupRequested<T>());
    }
}
