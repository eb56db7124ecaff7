using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Popups;

public sealed class KeyDealPopupTests
{
    [Fact]
    public void Popup_of_a_deal_that_has_ended_closes_when_the_player_wants_to_buy()
    {
        using var stage = new PopupStage();
        var game = stage.Game;
        game.IslandsManager.OpenIsland(IslandId.IslandA);
        game.Balance.EarnCurrencies(Currencies.Parse("SilverKey,5000,GoldKey,5000"), CurrenciesEarnedReason.UnitTest);
        stage.Popups.RequestSinglePopup(new KeyDealsPopupRequest());
        stage.Popups.RequestInActiveSequence(new KeyDealBuildingPopupRequest(game.KeyDealsManager.KeyDeals[0]));
        stage.Window.Frames(60);
        stage.Window.Frames(1, seconds: 49 * 3600);
        stage.Window.Press(Assert.IsType<BuildingPopup>(stage.View.TopPopup).PurchaseButtonsContent.TimedButton);
        stage.Window.Frames(60);
        Assert.IsType<KeyDealsPopup>(stage.View.TopPopup);
    }
}
