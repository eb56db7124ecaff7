using Harborside.Game.Core;
using Harborside.Game.Economy;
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
        game.Get<IAPStore>().Purchase(large);
        game.Get<IAPStore>().Purchase(small);
        game.Get<IAPStore>().Purchase(small);

        // The player quits before he has taken it.
        time.Restart(TimeSpan.FromHours(23));
        var model = new Model();
        game = model.StartGame();
        var gold = game.Balance.GetValue(CurrencyType.Gold);
        var request = Assert.Single(game.PopupManager.OpenedPopupRequests.OfType<ReceiveRewardPopupRequest>(), IsFromStore);
        game.PopupManager.ClosePopup(request);
        Assert.Equal(gold + 10, game.Balance.GetValue(CurrencyType.Gold));
        Assert.False(game.Get<IAPStore>().HasArrived(small));

        time.Restart(TimeSpan.FromHours(1));
        game = new Model().StartGame();
        Assert.Equal(gold + 10, game.Balance.GetValue(CurrencyType.Gold));
        Assert.False(game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsFromStore));
        Assert.True(game.Get<IAPStore>().HasArrived(small));

        static bool IsFromStore(ReceiveRewardPopupRequest request) => request.CurrenciesEarnedReason is CurrenciesEarnedReason.IAP;
    }

    [Theory]
    [InlineData("starter_1", 0)]
    [InlineData("chest_silver", 3)]
    public void What_is_taken_keeps_the_rest_waiting_as_long_as_its_card_says(string name, int days)
    {
        using var time = new TestTime();
        var store = new Model().StartGame().Get<IAPStore>();
        var (taken, diamond) = (store.Catalog.FindProduct(name)!, store.Catalog.FindProduct("chest_diamond")!);
        time.Away(TimeSpan.FromDays(2));
        var arrival = store.GetArrivalTime(diamond);
        Assert.Equal(days, store.GetDaysForOthers(taken));
        store.Purchase(taken);
        Assert.Equal(arrival.AddDays(days), store.GetArrivalTime(diamond), TimeSpan.FromMinutes(1));
    }
}
