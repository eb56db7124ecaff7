using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Economy;

public sealed class CraneHirePopupTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Player_without_enough_free_cranes_can_hire_one_or_wait(bool hires)
    {
        using var stage = new PopupStage();
        var game = stage.Model.Game!;
        var (answers, refusals) = (new List<Currency>(), 0);
        game.CraneManager.CraneHireCanceledEvent += () => refusals++;
        game.CraneManager.CheckCraneAvailable(answers.Add, onCancel: null, requiredCranes: 9);
        stage.Window.Frames(40);
        var popup = Assert.IsType<CraneHireBuyPopup>(stage.View.TopPopup);

        // The popup explains why the free cranes aren't enough.
        var texts = popup.Object.GetInChildren<QVBText>().Select(static text => text.LocalizedString?.Translate()).ToList();
        Assert.Contains(texts, text => text?.Contains($"9 cranes build this together. Free now: {game.CraneManager.AvailableCraneCount}") == true);

        // The store can sell several cranes together, so the popup shows how many the player would keep.
        Assert.Contains("+1", texts);
        stage.Window.Press(hires ? popup.HireButton : popup.WaitButton);
        Assert.Equal(hires ? [game.Properties.CranesProperties.HireCost] : [], answers);
        Assert.Equal(hires ? 0 : 1, refusals);
        Assert.False(stage.Popups.IsShowingPopup);
    }

    [Fact]
    public void Crane_popup_stays_open_until_the_player_answers_and_hiring_is_free_if_a_crane_has_returned()
    {
        using var stage = new PopupStage();
        var answers = new List<Currency>();
        stage.Popups.RequestInActiveSequence(stage.CreateCraneRequest("cottage", answers.Add));
        stage.Window.Frames(20);
        var popup = Assert.IsType<CraneHireBuyPopup>(stage.View.TopPopup);
        stage.Window.Frames(2, seconds: 3600);
        Assert.Equal((0, true), (answers.Count, popup.IsOpen));
        stage.Window.Press(popup.HireButton);
        Assert.Equal([Currency.Invalid], answers);
    }

    /// <param name="isLate">Whether the time of the offer runs out while the player looks at it.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Player_who_often_refuses_to_hire_cranes_is_offered_a_permanent_one(bool isLate)
    {
        using var stage = new PopupStage();
        var (game, needed) = (stage.Game, stage.Game.Properties.CraneOfferManagerProperties.RequiredCloseHireCraneCount);
        game.Balance.EarnCurrencies(Currency.GoldCurrency(100), CurrenciesEarnedReason.Unknown);
        var (cranes, gold) = (game.CraneManager.PermanentCranes, game.Balance.GetValue(CurrencyType.Gold));
        for (var refusal = 1; refusal <= needed; refusal++)
        {
            Assert.Null(game.CraneOfferManager.CraneOffer);
            game.CraneManager.CheckCraneAvailable(_ => { }, onCancel: null, requiredCranes: 9);
            Assert.IsType<CraneHireBuyPopup>(stage.View.TopPopup).WaitButton.Click();
            stage.Window.Frames(20);
        }

        // The button of the HUD opens the offer again.
        var popup = Assert.IsType<CraneOfferPopup>(stage.View.TopPopup);
        popup.OnCloseClicked();
        stage.Window.Frames(60);
        stage.FindHUDPart<HUDCraneOfferButton>().Button.Click();
        stage.Window.Frames(60);
        Assert.Same(popup, stage.View.TopPopup);
        var price = Assert.IsType<CraneOfferCurrency>(game.CraneOfferManager.CraneOffer).Price.Value;
        if (isLate)
            stage.Window.Frames(2, seconds: 86400);
        popup.CurrencyButton.Button.Click();
        popup.CurrencyButton.Button.Click();
        stage.Window.Frames(30);
        Assert.Equal((cranes + 1, gold - price), (game.CraneManager.PermanentCranes, game.Balance.GetValue(CurrencyType.Gold)));
        Assert.False(stage.Popups.IsShowingPopup);
        Assert.Null(game.CraneOfferManager.CraneOffer);
        stage.Window.Frames(30);
        Assert.False(stage.FindHUDPart<HUDCraneOfferButton>().IsLive);
    }

    [Theory]
    [InlineData(23, true)]
    [InlineData(25, false)]
    public void Crane_offer_lasts_a_day_even_while_the_game_is_closed(double hours, bool isLeft)
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        for (var refusal = 0; refusal < game.Properties.CraneOfferManagerProperties.RequiredCloseHireCraneCount; refusal++)
            game.CraneManager.GetHireCraneRequest(_ => { }, onCancel: null).End();
        time.Restart(TimeSpan.FromHours(hours));
        game = new Model().StartGame();
        Assert.Equal(isLeft, game.CraneOfferManager.CraneOffer != null);

        // While the offer lasts, its popup opens at each start.
        Assert.Equal(isLeft, game.PopupManager.IsPopupRequested<CraneOfferPopupRequest>());
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void Number_of_crane_offers_is_limited(int earlierOffers, bool isOffered)
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var storage = new StorageDictionary();
        storage.Set("OfferShowCount", earlierOffers);
        var offers = CraneOfferManager.Create(storage, game);
        offers.OnGameStarted();
        for (var refusal = 0; refusal < game.Properties.CraneOfferManagerProperties.RequiredCloseHireCraneCount; refusal++)
            game.CraneManager.GetHireCraneRequest(_ => { }, onCancel: null).End();
        Assert.Equal(isOffered, offers.CraneOffer != null);
    }

    [Fact]
    public void Last_crane_offer_is_a_product_of_the_store()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        for (var offer = 0; offer < 3; offer++)
        {
            time.Pass(TimeSpan.FromHours(25));
            time.Frames(2);
            Assert.Null(game.CraneOfferManager.CraneOffer);
            for (var refusal = 0; refusal < game.Properties.CraneOfferManagerProperties.RequiredCloseHireCraneCount; refusal++)
                game.CraneManager.GetHireCraneRequest(_ => { }, onCancel: null).End();
        }
        var last = Assert.IsType<CraneOfferIAP>(game.CraneOfferManager.CraneOffer);
        Assert.Equal((1, 10, 14), (last.Cranes, last.Product!.DollarPrice, last.LowestValueProduct!.DollarPrice));
        time.Pass(TimeSpan.FromDays(10));
        var cranes = game.CraneManager.PermanentCranes;
        game.Get<IAPStore>().Purchase(last.Product);
        game.PopupManager.CloseAllPopups(instant: true);
        time.Frames(2);
        Assert.Null(game.CraneOfferManager.CraneOffer);
        Assert.Equal(cranes + 1, game.CraneManager.PermanentCranes);
    }
}
