using Harborside.Game.Core;
using Harborside.Game.Economy;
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
    public void A_list_of_products_with_a_mistake_is_none(string text, string error)
    {
        using var log = new LogCapture();
        Assert.False(PricePointsParser.TryParsePricePoints(text, out _, out _));
        Assert.Equal([$"Failed to parse pricepoints: {error}"], log.Take());
    }

    [Fact]
    public void A_pack_is_delivered_once_whatever_happens_and_then_the_next_one_takes_its_time()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var (small, large) = (game.Get<ShopManager>().GoldBundles[0].ActiveProduct, game.Get<ShopManager>().GoldBundles[1].ActiveProduct);
        Assert.True(game.Get<IAPStore>().HasArrived(small));
        Assert.False(game.Get<IAPStore>().HasArrived(large));
        var gold = game.Balance.GetValue(CurrencyType.Gold);
        game.Get<IAPStore>().Purchase(large);
        game.Get<IAPStore>().Purchase(small);
        game.Get<IAPStore>().Purchase(small);
        game.PopupManager.CloseAllPopups(instant: true);
        Assert.Equal(gold + 10, game.Balance.GetValue(CurrencyType.Gold));

        time.Restart(TimeSpan.FromHours(23));
        game = new Model().StartGame();
        Assert.False(game.Get<IAPStore>().HasArrived(small));
        time.Restart(TimeSpan.FromHours(1));
        game = new Model().StartGame();
        Assert.True(game.Get<IAPStore>().HasArrived(small));
    }

    [Fact]
    public void Buildings_of_a_pack_wait_until_the_player_has_seen_them_and_come_once()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        time.Away(TimeSpan.FromDays(30));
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
    public void What_is_taken_keeps_the_rest_waiting_unless_it_is_a_gift(string name, int days)
    {
        using var time = new TestTime();
        var store = new Model().StartGame().Get<IAPStore>();
        var (taken, diamond) = (store.Catalog.FindProduct(name)!, store.Catalog.FindProduct("chest_diamond")!);
        time.Away(TimeSpan.FromDays(2));
        var arrival = store.GetArrivalTime(diamond);
        store.Purchase(taken);
        Assert.Equal(arrival.AddDays(days), store.GetArrivalTime(diamond), TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void The_boat_comes_to_the_town_on_whatever_computer_that_is()
    {
        using var time = new TestTime();
        var model = new Model();
        var game = model.StartGame();
        var pack = game.Get<ShopManager>().GoldBundles[0].ActiveProduct;
        game.Get<IAPStore>().Purchase(pack);
        model.StorageController.Save();
        var town = StorageController.StorageToString(model.StorageController.CloudStorageRoot);

        // Somebody else plays here, and nobody has bought anything for his town.
        model.StorageController.LoadCloudStorage(null);
        Assert.Equal((true, 0), Look(model.StartGame()));
        time.MoveTo("another", TimeSpan.FromHours(1));
        model = new Model();
        model.StorageController.LoadCloudStorage(town);
        Assert.Equal((false, 1), Look(model.StartGame()));

        (bool HasArrived, int Delivered) Look(Game.Core.Game game) => (
            game.Get<IAPStore>().HasArrived(pack),
            game.PopupManager.OpenedPopupRequests.OfType<ReceiveRewardPopupRequest>().Count(IsFromStore));
    }

    [Fact]
    public void Orders_of_older_versions_go_to_one_town_only()
    {
        using var time = new TestTime();
        var model = new Model();
        var root = model.StorageController.PurchaseRoot;
        root.SetDateTime("LastPurchase", AntiCheatDateTime.UtcNow);
        root.Set("Undelivered", ["crane"]);
        foreach (var isFirst in new[] { true, false })
        {
            var game = model.StartGame();
            Assert.Equal(!isFirst, game.Get<IAPStore>().HasArrived(game.Get<ShopManager>().GoldBundles[0].ActiveProduct));
            Assert.Equal(isFirst, game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsFromStore));
            model.StorageController.Save();
            model.StorageController.LoadCloudStorage(null);
        }
    }

    private static bool IsFromStore(ReceiveRewardPopupRequest request) => request.CurrenciesEarnedReason is CurrenciesEarnedReason.IAP;
}
