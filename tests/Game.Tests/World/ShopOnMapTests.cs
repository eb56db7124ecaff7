using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Buildings;

namespace Harborside.Game.Tests.World;

/// <summary>Buildings can't be placed on the world map, so the shop returns to an island before it offers them.</summary>
public sealed class ShopOnMapTests
{
    /// <param name="from">What opens the shop.</param>
    [Theory]
    [InlineData("HUD")]
    [InlineData("quest")]
    [InlineData("request")]
    public void Building_from_the_shop_can_be_placed(string from)
    {
        using var driver = new GameDriver(1920, 1080);
        var game = driver.Game;
        driver.CloseInterruptions();
        game.ConnectToRoad(game.Place("cottage"));
        game.Balance.EarnCurrencies(Currency.CashCurrency(1_000_000), CurrenciesEarnedReason.UnitTest);
        driver.Frames(200);
        driver.CloseInterruptions();
        driver.Click(driver.Find<HUDMapButton>().Button);
        driver.Frames(300);
        driver.CloseInterruptions();
        Assert.Null(game.IslandsManager.CurrentIsland);
        switch (from)
        {
            case "HUD":
                var bar = driver.FindAll<HUDProgressBar>().First(bar => bar.Gauge.Warning!.Object.IsActiveInScene);
                driver.Click(bar.Button);
                driver.Click(bar.TooltipView.ShopButton);
                break;
            case "quest":
                new ShowShopPopupQuestActions(game, building => building.BuildingType is BuildingType.Commercial).Perform();
                break;
            case "request":
                game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Residential));
                break;
        }
        driver.Frames(300);
        driver.Click(driver.FindAll<BuildingShopItemView>().First().BuildingImage.Card);
        driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        driver.Frames(60);
        driver.Picture($"shop-on-map-{from}");
        Assert.IsType<BuildConfirmPopupRequest>(game.PopupManager.TopPopupRequest);
    }
}
