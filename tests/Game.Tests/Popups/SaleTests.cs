using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Popups;

public sealed class SaleTests
{
    [Fact]
    public void Land_popup_shows_a_sale_and_charges_the_displayed_price_even_after_its_end()
    {
        using var stage = new PopupStage(hasServer: true);
        var (game, balance) = (stage.Game, stage.Game.Balance);
        game.IslandsManager.OpenIsland(IslandId.IslandA);
        var block = game.IslandsManager.GetIsland(IslandId.IslandA)!.ExpansionManager.AllExpansionBlocks.First(block => block!.IsPlayerUnlockable)!;
        balance.EarnCurrencies(new Currencies([block.SaleCashPrice, block.SaleGoldPrice]), CurrenciesEarnedReason.Unknown);
        EventStarter.Start(game, "ExpansionSaleEvent", new DateTime(2027, 2, 19), days: 1);
        stage.Await(() => block.SaleGoldPrice != block.GoldPrice);
        var (gold, price) = (balance.GetValue(CurrencyType.Gold), block.SaleGoldPrice);

        block.OnPressed();
        stage.Window.Show("land-sale");
        var popup = Assert.IsType<BuyExpansionPopup>(stage.View.TopPopup);
        Assert.True(popup.GoldButton.CurrencyViews.OldCurrencyView.Object.IsActive);
        Assert.True(popup.EventHeader.IsShowingEvent);
        stage.Window.Frames(1, seconds: 2 * 86400);
        Assert.Equal(block.GoldPrice, block.SaleGoldPrice);
        popup.GoldButton.Button.Click();
        Assert.Equal((true, gold - price.Value), (block.Unlocked, balance.GetValue(CurrencyType.Gold)));
    }

    [Fact]
    public void Discount_of_an_offered_building_does_not_add_to_that_of_a_sale()
    {
        using var stage = new PopupStage(hasServer: true);
        var game = stage.Game;
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(20)), CurrenciesEarnedReason.Unknown);
        stage.Popups.CloseAllPopups(instant: true);
        var offer = game.OneTimeOfferManager.BuildingOffer;
        Assert.True(offer.CanDealBeOffered(20));
        var (building, price) = (offer.BuildingProperties!, offer.NormalPrice);
        StartBuildingSale(game, building.BuildingType, hours: 1);
        stage.Await(() => game.BuildingsManager.GetConstructionPrice(building) != price);
        Assert.Equal(price, offer.NormalPrice);
    }

    [Fact]
    public void Announcement_of_a_building_sale_leads_from_the_map_to_the_shop_on_the_last_island()
    {
        using var driver = new GameDriver(hasServer: true);
        var (game, island) = (driver.Game, driver.Island);
        EventStarter.Start(game, "BuildingSaleEvent", new DateTime(2027, 2, 12));
        game.IslandsManager.CloseCurrentIsland();
        driver.Frames(240);
        game.PopupManager.CloseAllPopups(instant: true);
        game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.Building).RunningEvent!.TryShowStartAnnouncementPopup();
        driver.Frames(60);

        driver.Click(driver.Find<EventPresentationView>().Button);
        driver.Frames(240);
        Assert.Equal(island, game.IslandsManager.CurrentIsland);
        Assert.Equal(ShopMenuTabs.Residential, driver.Find<ShopPopup>().LastOpenedTab);
    }

    [Fact]
    public void Building_popup_shows_the_experience_multiplier_of_a_running_event()
    {
        using var stage = new PopupStage(hasServer: true);
        EventStarter.Start(stage.Game, "MultipliedXPEvent", new DateTime(2027, 1, 29));
        stage.Await(() => stage.Game.Sales.GetXPMultiplier() > 1);
        stage.Popups.RequestSinglePopup(new PurchaseBuildingPopupRequest(
            stage.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cornerCafe")!, new ManualBuildingImageData(-1, 0),
            BuildingObtainSource.ShopCash));
        stage.Window.Show("building-experience");
        var popup = Assert.IsType<BuildingPopup>(stage.View.TopPopup);
        Assert.Equal("1.5x", Assert.Single(popup.PropertyLines.ExtraXpBadges, badge => badge.IsLive).SaleBadgeText.Text);
        Assert.True(popup.EventHeader.IsShowingEvent);
    }

    [Fact]
    public void Level_bar_changes_its_colour_during_an_event_and_shows_the_multiplier_of_each_gain()
    {
        using var stage = new PopupStage(hasServer: true);
        var bar = stage.FindHUDPart<HUDLevel>().Bar;
        var usual = bar.Gauge.Fill.Tone;
        EventStarter.Start(stage.Game, "MultipliedXPEvent", new DateTime(2027, 1, 29));
        stage.Await(() => stage.Game.Sales.GetXPMultiplier() > 1);
        Assert.NotEqual(usual, bar.Gauge.Fill.Tone);

        // The gain is shown as two stars that fly to the bar.
        stage.Popups.CloseAllPopups(instant: true);
        stage.Game.Balance.EarnCurrencies(
            Currency.XPCurrency(30), CurrenciesEarnedReason.Unknown, new FlyingCurrenciesData(amountOfFlyingCurrencies: 2, multiplier: 1.5m));
        stage.Await(() => stage.Stage.BehindPopups.GetInChildren<TextPling>().Any());
        stage.Window.Frames(12);
        Assert.Equal("1.5x", Assert.Single(stage.Stage.BehindPopups.GetInChildren<TextPling>()).Object.GetInChildren<QVBText>().Single().Text);
        stage.Window.Picture("level-experience");
    }

    /// <param name="price">The price that the sale reduces. Only the usual one is on the cards.</param>
    [Theory]
    [InlineData("PurchasePrice")]
    [InlineData("InstantPrice")]
    public void Shop_marks_the_tab_with_a_sale_and_lists_discounted_buildings_first(string price)
    {
        using var stage = new PopupStage(hasServer: true);
        var game = stage.Game;
        game.IslandsManager.OpenIsland(IslandId.IslandA);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(20)), CurrenciesEarnedReason.Unknown);
        stage.Popups.CloseAllPopups(instant: true);
        StartBuildingSale(game, BuildingType.Residential, hours: 24, price);
        stage.Await(() => game.LiveOpsEventQueryManager.GetQuery(BuildingType.Residential).RunningEvent?.StartAssetRequest?.LoadedAsset != null);
        stage.Popups.CloseAllPopups(instant: true);

        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        stage.Window.Show("shop-sale-elsewhere");
        var shop = Assert.IsType<ShopPopup>(stage.View.TopPopup);
        var tab = shop.TabController.GetTab(ShopMenuTabs.Residential)!;
        Assert.Equal(("-20%", true), (tab.SaleFlag.SaleBadgeText.Text, tab.Object.GetInChildren<BadgeView>().Single().Object.IsActiveInScene));
        shop.TabController.SelectTab(ShopMenuTabs.Residential);
        stage.Window.Show($"shop-sale-{price}");
        Assert.Equal([ShopMenuTabs.Residential], shop.TabController.Tabs.Where(tab => tab.SaleFlag.Object.IsActive).Select(tab => tab.TabId));
        Assert.NotNull(shop.Header.SaleEnd);
        var list = shop.Contents.OfType<ShopPopupBuildingContent>().Single(content => content.Object.IsActive).Items;
        var items = list.Elements!.Where(item => item.BuildingUnlockStatus.UnlockStatusType is BuildingUnlockStatusType.Unlocked).ToList();
        Assert.Equal((true, false), (items[0].IsOnSale, items[^1].IsOnSale));
        Assert.DoesNotContain(items.SkipWhile(item => item.IsOnSale), item => item.IsOnSale);
        var struck = shop.Object.GetInChildren<BuildingShopItemView>().Where(card => card.Price.Object.IsActiveInScene)
            .Select(card => card.Prices.OldCurrencyView.Object.IsActive).ToList();
        Assert.Equal(items.Take(struck.Count).Select(item => item.IsOnSale && price == "PurchasePrice"), struck);

        stage.Popups.RequestInActiveSequence(new PurchaseBuildingPopupRequest(
            items[0].BuildingProperties, items[0].BuildingImageData, BuildingObtainSource.ShopGold));
        stage.Window.Show("building-sale");
        Assert.True(Assert.IsType<BuildingPopup>(stage.View.TopPopup).EventHeader.IsShowingEvent);

        // The shop is still open behind it, scrolled to the end.
        list.Position = Vector2.Zero;
        stage.Window.Frames(2, seconds: 86400);
        Assert.DoesNotContain(shop.TabController.Tabs, tab => tab.SaleFlag.Object.IsActive);
        Assert.Equal((true, null, 0), (shop.Object.IsActiveInScene, shop.Header.SaleEnd, list.Position.Y));
        Assert.DoesNotContain(list.Elements!, item => item.IsOnSale);
    }

    private static void StartBuildingSale(Game game, BuildingType type, int hours, string price = "PurchasePrice")
    {
        var now = (long)(AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsWebManager.ParseWebRequest($$"""
            { "sales": [{ "id": 1, "minimum_days_played": 0, "event_type": "BuildingSaleEvent", "building_cost_type": "Gold",
              "building_type": "{{type}}", "discount_type": "{{price}}", "discount_multiplier": 0.8, "announcement_key": "bricks",
              "start_timestamp": {{now - 1}}, "end_timestamp": {{now + (hours * 3600)}} }] }
            """);
    }
}
