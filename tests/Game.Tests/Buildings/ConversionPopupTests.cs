using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Buildings;

public sealed class ConversionPopupTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Bank_converts_a_currency_and_the_player_can_finish_it_with_gold_or_a_video(bool pays)
    {
        using var stage = new PopupStage(changes: "videoAds2.unlockSeconds = 0");
        var (bank, balance) = (stage.PlaceBank(), stage.Game.Balance);
        balance.EarnCurrencies(new Currencies(Currency.CashCurrency(1000), Currency.GoldCurrency(100)), CurrenciesEarnedReason.Unknown);
        var cash = balance.GetValue(CurrencyType.Cash);
        stage.Popups.RequestSinglePopup(new UpgradeBuildingPopupRequest(bank));
        stage.Window.Frames(30);
        var popup = Assert.IsType<BuildingPopup>(stage.View.TopPopup);
        var offer = popup.CurrencyConversionsContent.Buttons[0];

        stage.Window.Press(offer);
        Assert.Equal(cash - 500, balance.GetValue(CurrencyType.Cash));

        var time = BuildingPropertyLines.GetPropertyLine(BuildingProperty.TimeUntilProfit, bank.BuildingProperties, bank, bank.BuildingObtainSource)!;
        Assert.Same(bank.CurrencyConversionProcess, time.AmountTimingProcess);
        Assert.False(popup.PurchaseButtonsContent.Object.IsActive);
        Assert.False(popup.CurrencyConversionsContent.Object.IsActive);

        var view = popup.Object.GetInChildren<CurrencyUpspeedableProcessView>().First();
        stage.Window.Frames(30);
        stage.Window.Press(pays ? view.SpeedupButton.Button : view.WatchVideoButton.Button);
        stage.Window.Frames(540);
        Assert.NotSame(popup, stage.View.TopPopup);
        Assert.Null(bank.CurrencyConversionProcess);
        Assert.True(bank.ProfitCollectBehaviour!.Profit.Contains(CurrencyType.XP));
    }

    [Fact]
    public void Building_that_cannot_convert_currencies_shows_no_offers()
    {
        using var stage = new PopupStage();
        stage.PlaceBank();
        stage.Popups.RequestSinglePopup(new UpgradeBuildingPopupRequest(stage.Place("bakery")));
        stage.Window.Frames(30);
        Assert.False(Assert.IsType<BuildingPopup>(stage.View.TopPopup).CurrencyConversionsContent.Object.IsActive);
    }
}
