using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;

namespace Harborside.Game.Tests.Economy;

public sealed class StoreTests
{
    [Theory]
    [InlineData("", "Empty response")]
    [InlineData("version = 1", "Non-empty response contains no pricepoints\nReponse=version = 1")]
    [InlineData("a.name = a\na.name = a", "Duplicate key 'a.name'")]
    [InlineData("a.dollar = much", "Cannot convert dollar price 'much' to decimal")]
    [InlineData("a.available = maybe", "Cannot convert available 'maybe' to bool")]
    [InlineData("a.name = a\na.game_category = Shop\na.euro = 7", "First product is missing data")]
    [InlineData("a.game_category = Shop\na.dollar = 1\na.properties = currencies:Gold=5", "First product is missing data")]
    public void List_of_products_with_a_mistake_is_rejected(string text, string error)
    {
        using var log = new LogCapture();
        Assert.False(PricePointsParser.TryParsePricePoints(text, out _, out _));
        Assert.Equal([$"Failed to parse pricepoints: {error}"], log.Take());
    }

    [Fact]
    public void Product_without_a_price_is_not_offered()
    {
        using var log = new LogCapture();
        const string List =
            "a.name = a\na.game_category = Shop\na.dollar = 1\na.properties = currencies:Gold=5\nb.name = b\nb.game_category = Shop\nb.euro = 1";
        Assert.True(PricePointsParser.TryParsePricePoints(List, out var products, out _));
        Assert.Equal("a", Assert.Single(products).Identifier);
        Assert.Equal(["'b' isn't offered, because its price in dollars or its content is missing or wrong."], log.Take());
    }

    [Theory]
    [InlineData("buildings:cottage&cotage")]
    [InlineData("roads:Paht")]
    [InlineData("buildings:cottage", true)]
    public void Pack_is_only_offered_if_the_game_knows_all_of_its_content(string content, bool isOffered = false)
    {
        using var time = new TestTime();
        var store = new Model().StartGame().Get<IAPStore>();
        store.UpdatePricePoints($"a.name = a\na.available = true\na.game_category = BuildingPack\na.dollar = 1\na.properties = {content}");
        Assert.Equal(isOffered, store.Catalog.AvailableProducts.Any());
    }

    [Fact]
    public void Bought_pack_is_delivered_even_if_a_new_list_misspells_its_content()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        time.Minimise(TimeSpan.FromDays(30));
        var store = game.Get<IAPStore>();
        store.Purchase(store.Catalog.FindProduct("frosty_village_pack")!);
        store.UpdatePricePoints(
            "a.name = frosty_village_pack\na.available = true\na.game_category = BuildingPack\na.dollar = 4\na.properties = buildings:knittedCotage");

        time.Restart(TimeSpan.FromHours(1));
        game = new Model().StartGame();
        Assert.Single(game.PopupManager.OpenedPopupRequests.OfType<ReceiveRewardPopupRequest>(), IsFromStore);
    }

    [Fact]
    public void Pack_is_delivered_once_and_available_again_after_a_day()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var (small, large) = (game.ShopManager.GoldBundles[0].ActiveProduct, game.ShopManager.GoldBundles[1].ActiveProduct);
        Assert.True(game.Get<IAPStore>().HasArrived(small));
        Assert.False(game.Get<IAPStore>().HasArrived(large));
        var gold = game.Balance.GetValue(CurrencyType.Gold);
        game.Get<IAPStore>().Purchase(large);
        game.Get<IAPStore>().Purchase(small);
        game.Get<IAPStore>().Purchase(small);

        // A gift with 15 gold, which doesn't have to arrive first.
        game.Get<IAPStore>().Purchase(game.Get<IAPStore>().Catalog.FindProduct("starter_1")!);
        game.Get<IAPStore>().Purchase(game.Get<IAPStore>().Catalog.FindProduct("starter_1")!);
        game.PopupManager.CloseAllPopups(instant: true);
        Assert.Equal(gold + 10 + 15, game.Balance.GetValue(CurrencyType.Gold));

        time.Restart(TimeSpan.FromHours(23));
        game = new Model().StartGame();
        Assert.False(game.Get<IAPStore>().HasArrived(small));
        time.Restart(TimeSpan.FromHours(1));
        game = new Model().StartGame();
        Assert.True(game.Get<IAPStore>().HasArrived(small));
    }

    [Fact]
    public void New_list_of_a_server_changes_the_offers_at_once()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var store = game.Get<IAPStore>();
        var shop = game.ShopManager;
        var packs = game.BuildingPackManager;
        var (usual, chest) = (shop.GoldBundles.Count, game.TreasureChestManager.GetTreasureChest(TreasureChestType.Gold)!);
        Assert.NotEmpty(packs.AvailableBuildingPacks);
        var name = game.Properties.GoldIapsProperties[0].Identifier;
        store.UpdatePricePoints(
            $"a.name = a\na.available = true\na.game_category = Shop\na.dollar = 1\na.properties = game_product_name:{name},currencies:Gold=5");
        Assert.Equal("a", Assert.Single(shop.GoldBundles).ActiveProduct.Identifier);
        Assert.Empty(packs.AvailableBuildingPacks);
        Assert.Null(chest.ShopProductBundle);

        store.UpdatePricePoints(null);
        Assert.Equal(usual, shop.GoldBundles.Count);
        Assert.NotNull(chest.ShopProductBundle);
        Assert.NotEmpty(packs.AvailableBuildingPacks);
    }

    [Fact]
    public void List_of_a_server_is_requested_again_after_an_update_of_the_game_has_replaced_it()
    {
        using var time = new TestTime();
        var model = new Model();
        var store = model.StartGame().Get<IAPStore>();
        store.UpdatePricePoints("a.name = a\na.available = true\na.game_category = Shop\na.dollar = 1\na.properties = currencies:Gold=5");
        Assert.False(store.Catalog.AreCachedPricePointsOutDated);
        model.Game!.PurchaseRoot.GetStorageDict("IAPCatalogStorage").Set("DefaultPricePointsVersionKey", 1);
        model.StorageController.Save();
        time.Restart(TimeSpan.FromHours(1));
        var catalog = new Model().StartGame().Get<IAPStore>().Catalog;
        Assert.Equal((false, true), (catalog.FindProduct("a")!.Available, catalog.AreCachedPricePointsOutDated));
    }

    [Fact]
    public void Buildings_of_a_pack_are_given_once_and_wait_until_the_player_has_seen_them()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        time.Minimise(TimeSpan.FromDays(30));
        var pack = game.Get<IAPStore>().Catalog.FindProduct("frosty_village_pack")!;
        game.Get<IAPStore>().Purchase(pack);
        game.Get<IAPStore>().Purchase(pack);

        time.Restart(TimeSpan.FromHours(1));
        game = new Model().StartGame();
        var request = Assert.Single(game.PopupManager.OpenedPopupRequests.OfType<ReceiveRewardPopupRequest>(), IsFromStore);
        Assert.Equal(3, request.Reward.Buildings.Count);
        game.PopupManager.ClosePopup(request);

        time.Restart(TimeSpan.FromHours(1));
        game = new Model().StartGame();
        Assert.False(game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsFromStore));
    }

    [Theory]
    [InlineData("starter_1", 0)]
    [InlineData("chest_silver", 3)]
    public void Purchase_delays_the_arrival_of_other_products_unless_it_is_a_gift(string name, int days)
    {
        using var time = new TestTime();
        var store = new Model().StartGame().Get<IAPStore>();
        var (taken, diamond) = (store.Catalog.FindProduct(name)!, store.Catalog.FindProduct("chest_diamond")!);
        time.Minimise(TimeSpan.FromDays(2));
        var arrival = store.GetArrivalTime(diamond);
        store.Purchase(taken);
        Assert.Equal(arrival.AddDays(days), store.GetArrivalTime(diamond), TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void Purchase_belongs_to_the_save_for_which_it_was_made_even_on_another_computer()
    {
        using var time = new TestTime();
        var model = new Model();
        var game = model.StartGame();
        var pack = game.ShopManager.GoldBundles[0].ActiveProduct;
        game.Get<IAPStore>().Purchase(pack);
        model.StorageController.Save();
        var save = StorageController.StorageToString(model.StorageController.CloudStorageRoot);

        // A different save on the same computer, for which nothing was bought.
        model.StorageController.LoadCloudStorage(null);
        Assert.Equal((true, 0), Look(model.StartGame()));
        time.MoveTo("another", TimeSpan.FromHours(1));
        model = new Model();
        model.StorageController.LoadCloudStorage(save);
        Assert.Equal((false, 1), Look(model.StartGame()));

        (bool HasArrived, int Delivered) Look(Game game) => (
            game.Get<IAPStore>().HasArrived(pack),
            game.PopupManager.OpenedPopupRequests.OfType<ReceiveRewardPopupRequest>().Count(IsFromStore));
    }

    private static bool IsFromStore(ReceiveRewardPopupRequest request) => request.CurrenciesEarnedReason is CurrenciesEarnedReason.IAP;
}
