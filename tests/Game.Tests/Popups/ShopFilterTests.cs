using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Popups;

public sealed class ShopFilterTests
{
    [Theory]
    [InlineData("domeHouse", false)]
    [InlineData("villa", true)]
    [InlineData("fountain", true)]
    public void Filter_hides_buildings_without_suitable_ground_until_the_shop_is_opened_again(string key, bool hasGround)
    {
        using var stage = new PopupStage();
        var game = stage.Game;
        game.IslandsManager.OpenIsland(IslandId.IslandA);
        var xp = game.XPLevel.GetXpRequiredForLevel(game.Properties.ShopProperties.SurfaceFilterUnlockLevel);
        game.Balance.EarnCurrencies(Currency.XPCurrency(xp), CurrenciesEarnedReason.Unknown);

        var building = game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        var shop = Open(stage, new ShopPopupRequest(building));
        var items = shop.Contents.OfType<ShopPopupBuildingContent>().Single(content => content.Object.IsActive).Items;
        var cards = items.Object.GetInChildren<BuildingShopItemView>().Select(card => card.BuildingImage.Card);
        Assert.Contains(cards, card => card.Name.LocalizedString == building.LocalizedName);

        stage.Window.Press(shop.FilterToggle);
        Assert.Equal(hasGround, IsShown());

        // Opening the shop switches the filter off.
        Open(stage, new ShopPopupRequest(building));
        Assert.True(IsShown());

        bool IsShown() => items.Elements!.Any(element => element.BuildingProperties == building);
    }

    [Fact]
    public void Building_without_suitable_ground_is_in_the_shop_but_cannot_be_placed()
    {
        using var stage = new PopupStage();
        var (game, building) = (stage.Game, stage.Game.Properties.BuildingPropertiesList.GetBuildingProperties("sundial")!);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(building.UnlockLevels[0])), CurrenciesEarnedReason.Unknown);
        Assert.False(game.IslandsManager.HasGround(building));
        game.Balance.EarnCurrencies(game.BuildingsManager.GetConstructionPrice(building), CurrenciesEarnedReason.Unknown);
        var card = Open(stage, new ShopPopupRequest(building)).Object.GetInChildren<BuildingShopItemView>()
            .Single(card => card.BuildingImage.Card.Name.LocalizedString == building.LocalizedName);
        stage.Window.Press(card.Price);
        stage.Window.Frames(30);
        Assert.IsType<BuildingPopup>(stage.View.TopPopup).Object.GetInChildren<BuildingPopupPurchaseButton>().First()!
            .Object.GetInChildren<QVBButton>().First()!.Click();
        Assert.Equal("unavailable_surface", Assert.IsType<GenericPopupRequest>(stage.Popups.TopPopupRequest).AnalyticsScreenName);
    }

    [Fact]
    public void Building_keeps_its_place_in_the_shop_when_further_copies_cost_gold()
    {
        using var stage = new PopupStage();
        stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var before = GetCards(ShopMenuTabs.Residential);
        for (var copy = 0; copy < 20; copy++)
        {
            stage.Game.BuildingWarehouseManager.SaveBuilding(
                before[0].BuildingProperties, -1, 0, isNew: true, BuildingObtainSource.ShopCash, earnSource: null);
        }
        var soldOut = GetCards(ShopMenuTabs.Residential)[0];
        Assert.Equal(before[0].BuildingProperties, soldOut.BuildingProperties);
        Assert.Equal(CurrencyType.Gold, stage.Game.BuildingsManager.GetConstructionPrice(soldOut.BuildingProperties).ToCurrencyType());

        IReadOnlyList<BuildingShopItemElement> GetCards(ShopMenuTabs tab) =>
            [.. Open(stage, new ShopPopupRequest(tab)).Contents.OfType<ShopPopupBuildingContent>().Single(content => content.Object.IsActive).Items.Elements!];
    }

    [Theory]
    [InlineData(ShopMenuTabs.Commercial)]
    [InlineData(ShopMenuTabs.BuildingPacks)]
    public void Shop_list_starts_at_the_top_when_it_is_opened_again(ShopMenuTabs tab)
    {
        using var stage = new PopupStage(1280, 720);
        stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        GetList().Position = Vector2.Zero;
        stage.Window.Show($"left-{tab}");
        Assert.Equal(0, GetList(isOpen: true).Position.Y);
        Assert.Equal(1, GetList().Position.Y);
        stage.Window.Show($"opened-again-{tab}");

        ScrollView GetList(bool isOpen = false)
        {
            var shop = isOpen ? (ShopPopup)stage.View.TopPopup! : Open(stage, new ShopPopupRequest(tab));
            return shop.Contents.Single(content => content.Object.IsActive).Object.GetInChildren<ScrollView>().First()!;
        }
    }

    [Fact]
    public void Badge_counts_new_buildings_until_their_cards_appear_and_all_but_decorations_are_marked()
    {
        using var stage = new PopupStage();
        var manager = stage.Game.BuildingsManager;
        foreach (var (tab, type) in new[] { (ShopMenuTabs.Residential, BuildingType.Residential), (ShopMenuTabs.Decorations, BuildingType.Decoration) })
        {
            var count = manager.GetNewBuildingCount(type);
            var items = Open(stage, new ShopPopupRequest(tab)).Contents.OfType<ShopPopupBuildingContent>().Single(content => content.Object.IsActive).Items;
            Assert.InRange(count, 1, int.MaxValue);
            Assert.Equal(type is BuildingType.Decoration ? 0 : count, items.Elements!.Count(element => element.IsNew));
            Assert.InRange(manager.GetNewBuildingCount(type), 0, count - 1);
        }
    }

    private static ShopPopup Open(PopupStage stage, ShopPopupRequest request)
    {
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(request);
        stage.Window.Frames(30);
        return Assert.IsType<ShopPopup>(stage.View.TopPopup);
    }
}
