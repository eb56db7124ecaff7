using Harborside.Game.Economy;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Economy;

public sealed class TraderPopupTests
{
    [Fact]
    public void Trader_lists_the_missing_currencies_and_exchanges_when_the_player_has_them()
    {
        using var stage = new PopupStage(1280, 720);
        var balance = stage.Game.Balance;
        balance.SpendCurrencies(Currency.CashCurrency(balance.GetValue(CurrencyType.Cash)), CurrenciesSpentReason.UnitTest);
        balance.EarnCurrencies(Currency.TokenCurrency(50), CurrenciesEarnedReason.UnitTest);
        var price = Currencies.Parse("Cash,3000,SilverKey,2000,Token,40");
        var offer = new CurrenciesTraderOffer(
            new CurrenciesTraderOfferCurrencies(price, new Currencies(Currency.GoldCurrency(12))), AntiCheatDateTime.UtcNow.AddHours(5), balance);
        var popup = Open();
        stage.Window.Show("greetings");
        Assert.False(popup.PurchaseButton.IsLive);
        stage.Window.Press(popup.ContinueButton);

        // The trader in the game has no offer, so no other popup follows.
        Assert.False(stage.Popups.IsShowingPopup);
        popup = Open();
        stage.Window.Show("deal");
        stage.Window.Press(popup.PurchaseButton);
        stage.Window.Show("missing");
        stage.Window.AssertTextsFit();
        var missing = popup.Object.GetInChildren<MissingCurrencyView>()
            .Select(view => string.Concat(view.Object.GetInChildren<QVBText>().Where(text => text.IsLive).Select(text => text.Text)));
        Assert.Equal(["Cash0/3,000", $"Silver Keys{balance.GetValue(CurrencyType.SilverKey)}/2,000"], missing);

        stage.Popups.CloseAllPopups(instant: true);
        balance.EarnCurrencies(price, CurrenciesEarnedReason.UnitTest);
        var gold = balance.GetValue(CurrencyType.Gold);
        popup = Open();
        stage.Window.Press(popup.PurchaseButton);
        popup.OnCloseClicked();
        Assert.True(stage.Popups.IsShowingPopup);
        stage.Window.Picture("paying");
        stage.Window.Frames(90);
        Assert.Equal((gold + 12, false), (balance.GetValue(CurrencyType.Gold), stage.Popups.IsShowingPopup));

        CurrenciesTraderPopup Open()
        {
            stage.Popups.RequestSinglePopup(new CurrenciesTraderPopupRequest(offer));
            stage.Window.Frames(60);
            return Assert.IsType<CurrenciesTraderPopup>(stage.View.TopPopup);
        }
    }
}
