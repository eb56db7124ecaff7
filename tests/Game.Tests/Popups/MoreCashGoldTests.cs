using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class MoreCashGoldTests
{
    [Theory]
    [InlineData(250, 50, 1000, 20, "Gold:20", "Gold:15 Cash:250")]
    [InlineData(950, 50, 1000, 10, "Gold:10")]
    [InlineData(0, 50, 1000, 20, "Gold:20")]
    [InlineData(250, 16, 1000, 20, "Gold:15 Cash:250")]
    [InlineData(250, 50, 1000, 0)]
    public void Missing_cash_can_be_paid_in_gold(long cash, long gold, long price, long goldPrice, params string[] options)
    {
        using var stage = new PopupStage();
        List<bool> answers = [];
        SetBalance(stage, cash, gold);
        stage.Game.Balance.SpendCurrencies(Currency.CashCurrency(price), CurrenciesSpentReason.BuildingWarehouse, answers.Add, static () => true, goldPrice);

        var popup = Assert.IsType<MoreCashGoldPopup>(stage.View.TopPopup);
        var buttons = popup.PaymentButtons.Where(button => button.Object.IsActive).ToList();
        Assert.Equal(options, buttons.Select(button => string.Join(' ', button.Currencies)));
        Assert.Equal(options.Length > 0, popup.BodyText.Text.Contains("gold"));
        if (options.Length == 0)
            popup.OnCloseClicked();
        else
            buttons[^1].Button.Click();
        Assert.Equal([options.Length > 0], answers);
        Assert.Null(stage.View.TopPopup);
    }

    [Theory]
    [InlineData(24, "Gold:20 Cash:250")]
    [InlineData(25, "Gold:25", "Gold:20 Cash:250")]
    public void Gold_part_of_a_price_is_added_to_the_gold_for_missing_cash(long gold, params string[] options)
    {
        using var stage = new PopupStage();
        SetBalance(stage, cash: 250, gold);
        stage.Game.Balance.SpendCurrencies(
            new Currencies([Currency.CashCurrency(1000), Currency.GoldCurrency(5)]), CurrenciesSpentReason.CraneHire, static _ => { },
            static () => true, maxGoldCost: 20);

        var buttons = Assert.IsType<MoreCashGoldPopup>(stage.View.TopPopup).PaymentButtons.Where(button => button.Object.IsActive);
        Assert.Equal(options, buttons.Select(button => string.Join(' ', button.Currencies)));
    }

    [Fact]
    public void Chest_that_costs_gold_opens_after_the_player_has_bought_the_missing_gold()
    {
        using var stage = new PopupStage(changes: "Silver.cost = Gold,10000");
        var chests = stage.Game.TreasureChestManager;
        chests.BuyChestWithKeys(chests.GetTreasureChest(TreasureChestType.Silver)!);
        var offer = Assert.IsType<MoreCashGoldPopupRequest>(stage.Popups.TopPopupRequest);
        SetBalance(stage, cash: 0, gold: 10000);
        offer.Pay(stage.Popups, stage.Game.Balance, offer.PurchasePrice);
        Assert.IsType<TreasureChestPopupRequest>(stage.Popups.TopPopupRequest);
    }

    [Fact]
    public void Callback_of_a_purchase_may_start_another_one()
    {
        using var stage = new PopupStage();
        SetBalance(stage, cash: 0, gold: 50);
        Buy(() => Buy(() => { }));
        Assert.IsType<MoreCashGoldPopup>(stage.View.TopPopup).PaymentButtons[0].Button.Click();
        stage.Window.Frames(30);
        Assert.IsType<MoreCashGoldPopup>(stage.View.TopPopup).PaymentButtons[0].Button.Click();
        Assert.Equal(10, stage.Game.Balance.GetValue(CurrencyType.Gold));

        void Buy(Action then) => stage.Game.Balance.SpendCurrencies(
            Currency.CashCurrency(100), CurrenciesSpentReason.BuildingWarehouse, _ => then(), static () => true, maxGoldCost: 20);
    }

    [Theory]
    [InlineData(10, 1, "True")]
    [InlineData(1000, 121, "")]
    public void Gold_pack_completes_the_purchase_if_it_is_enough(long price, long rest, string answer)
    {
        using var stage = new PopupStage();
        List<bool> answers = [];
        SetBalance(stage, cash: 0, gold: 1);
        stage.Game.Balance.SpendCurrencies(Currency.GoldCurrency(price), CurrenciesSpentReason.BuildingWarehouse, answers.Add, static () => true);
        stage.Window.Frames(1, seconds: 7 * 86400);
        Assert.IsType<MoreCashGoldPopup>(stage.View.TopPopup).PackLine.IAPButton.Button.Click();
        stage.Window.Frames(30);
        Assert.IsType<ReceiveRewardPopup>(stage.View.TopPopup).CollectButton.Click();
        stage.Window.Frames(60);
        Assert.Equal(answer, string.Join(' ', answers));
        Assert.Equal(rest, stage.Game.Balance.GetValue(CurrencyType.Gold));
        Assert.Equal(answer.Length == 0, stage.View.TopPopup is MoreCashGoldPopup);
    }

    [Fact]
    public void Offered_building_is_bought_once_a_gold_pack_has_covered_its_price()
    {
        using var stage = new PopupStage();
        var offer = stage.Game.OneTimeOfferManager.BuildingOffer;
        Assert.True(offer.CanDealBeOffered(20));
        var (building, price) = (offer.BuildingProperties!, offer.DiscountedPrice.Value);
        SetBalance(stage, cash: 0, gold: price - 1);
        stage.Popups.RequestSinglePopup(new OneTimeOfferPopupRequest(offer));
        offer.Purchase(offer.DiscountedPrice);
        stage.Window.Frames(1, seconds: 7 * 86400);
        var gold = 0L;
        stage.Game.Balance.CurrenciesEarnedEvent += (earned, _) => gold += earned.GetValue(CurrencyType.Gold);
        Assert.IsType<MoreCashGoldPopup>(stage.View.TopPopup).PackLine.IAPButton.Button.Click();
        stage.Window.Frames(30);
        Assert.IsType<ReceiveRewardPopup>(stage.View.TopPopup).CollectButton.Click();
        stage.Window.Frames(60);
        Assert.Equal(gold - 1, stage.Game.Balance.GetValue(CurrencyType.Gold));
        Assert.Equal(1, stage.Game.BuildingWarehouseManager.GetBuildingCount(building.BaseKey, BuildingObtainSource.OneTimeOffer));
        Assert.Null(stage.View.TopPopup);
    }

    [Fact]
    public void Click_on_a_chest_without_enough_keys_explains_where_to_get_them()
    {
        using var stage = new PopupStage();
        stage.Game.Balance.EarnCurrencies(Currency.DiamondKeyCurrency(1), CurrenciesEarnedReason.UnitTest);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        stage.Window.Frames(30);
        var shop = Assert.IsType<ShopPopup>(stage.View.TopPopup);
        var chest = shop.Object.GetInChildren<RegularTreasureChestShopItemView>()
            .Single(item => item.TreasureChest.Properties.TreasureChestType == TreasureChestType.Diamond);
        stage.Window.Press(chest.KeysButton);
        stage.Window.Show("missing-keys");
        var hint = Assert.Single(shop.Object.GetInChildren<HUDHint>(), hint => hint.IsVisible);
        Assert.EndsWith("diamond keys. You have 1 of 3.", Assert.Single(hint.Object.GetInChildren<QVBText>()).Text);
    }

    private static void SetBalance(PopupStage stage, long cash, long gold)
    {
        var balance = stage.Game.Balance;
        balance.SpendCurrencies(
            new Currencies([balance.GetCurrency(CurrencyType.Cash), balance.GetCurrency(CurrencyType.Gold)]),
            CurrenciesSpentReason.BuildingWarehouse);
        balance.EarnCurrencies(new Currencies([Currency.CashCurrency(cash), Currency.GoldCurrency(gold)]), CurrenciesEarnedReason.Unknown);
    }
}
