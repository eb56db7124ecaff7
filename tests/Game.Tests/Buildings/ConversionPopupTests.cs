using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Buildings;

public sealed class ConversionPopupTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bank_exchanges_what_the_player_picks_and_gold_or_a_film_ends_it(bool pays)
    {
        using var stage = new PopupStage(changes: "videoAds2.unlockSeconds = 0");
        var (bank, balance) = (stage.PlaceBank(), stage.Game.Balance);
        balance.EarnCurrencies(new Currencies(Currency.CashCurrency(1000), Currency.GoldCurrency(100)), CurrenciesEarnedReason.Unknown);
        var cash = balance.GetValue(CurrencyType.Cash);
        stage.Popups.RequestSinglePopup(new UpgradeBuildingPopupRequest(bank));
        stage.Look.Frames(30);
        var popup = Assert.IsType<BuildingPopup>(stage.View.TopPopup);
        var offer = popup.CurrencyConversionsContent.Buttons[0];

        var figures = CountFigures();
        stage.Look.Press(offer);
        Assert.Equal(cash - 500, balance.GetValue(CurrencyType.Cash));

        // It has no profit meanwhile: neither money, nor experience, nor a time for them.
        Assert.Equal(figures - 3, CountFigures());
        Assert.False(popup.PurchaseButtonsContent.Object.IsActive);
        Assert.False(popup.CurrencyConversionsContent.Object.IsActive);

        var view = popup.Object.GetInChildren<CurrencyUpspeedableProcessView>().First();
        stage.Look.Frames(30);
        stage.Look.Press(pays ? view.SpeedupButton.Button : view.WatchVideoButton.Button);
        stage.Look.Frames(540);
        Assert.NotSame(popup, stage.View.TopPopup);
        Assert.Null(bank.CurrencyConversionProcess);
        Assert.True(bank.ProfitCollectBehaviour!.Profit.Contains(CurrencyType.XP));

        int CountFigures() => popup.PropertyLines.Lines.Count(line => line.Object.IsActive);
    }

    [Fact]
    public void Who_can_make_nothing_of_the_offers_has_none()
    {
        using var stage = new PopupStage();
        stage.PlaceBank();
        stage.Popups.RequestSinglePopup(new UpgradeBuildingPopupRequest(stage.Place("bakery")));
        stage.Look.Frames(30);
        Assert.False(Assert.IsType<BuildingPopup>(stage.View.TopPopup).CurrencyConversionsContent.Object.IsActive);
    }
}
