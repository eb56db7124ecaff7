using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Economy;

public sealed class OneTimeOfferPopupTests
{
    [Fact]
    public void The_last_of_several_levels_ends_with_an_offer_that_is_left_only_after_a_question()
    {
        using var stage = new PopupStage(1280, 720);
        var (game, properties) = (stage.Game, stage.Game.Properties.Get<OneTimeOfferProperties>());
        var level = properties.Building.MinimumLevelRequired + 1;
        while (game.XPLevel.LastRewardedLevel < level - 2)
            Reach(game.XPLevel.LastRewardedLevel + 1, isRewarded: true);
        stage.Popups.CloseAllPopups(instant: true);
        game.Get<OneTimeOfferManager>().TreasureChestOffer.IgnoreOffer();
        game.Balance.SpendCurrencies(Currency.GoldCurrency(game.Balance.GetValue(CurrencyType.Gold) - 32), CurrenciesSpentReason.UnitTest);
        Reach(level, isRewarded: false);

        for (var feast = 0; feast < 2; feast++)
        {
            stage.Look.Frames(180);
            var popup = Assert.IsType<LevelUpPopup>(stage.View.TopPopup);
            Assert.False(stage.Popups.IsPopupRequested<OneTimeOfferPopupRequest>());
            popup.OnCloseClicked();
        }
        stage.Look.Picture("offer-comes");
        stage.Look.Frames(60);
        stage.Look.Show("offer");
        var offer = Assert.IsType<OneTimeOfferBuilding>(Assert.IsType<OneTimeOfferPopupRequest>(Assert.Single(stage.Popups.OpenedPopupRequests)).OneTimeOffer);
        Assert.True(offer.DiscountedPrice.Value > game.Balance.GetValue(CurrencyType.Gold));

        var discount = offer.CurrentDiscountPercentage;
        Answer(stays: true);
        Assert.Equal(discount, offer.CurrentDiscountPercentage);
        Assert.IsType<OneTimeOfferPopup>(stage.View.TopPopup);
        Answer(stays: false);
        Assert.True(offer.CurrentDiscountPercentage > discount);
        Assert.False(stage.Popups.IsPopupRequested<OneTimeOfferPopupRequest>());

        void Reach(int reached, bool isRewarded)
        {
            var xp = game.XPLevel.GetXpRequiredForLevel(reached) - game.Balance.GetValue(CurrencyType.XP);
            game.Balance.EarnCurrencies(Currency.XPCurrency(xp), CurrenciesEarnedReason.UnitTest);
            if (isRewarded)
                game.XPLevel.EarnLevelUpReward(reached, () => { });
        }

        void Answer(bool stays)
        {
            stage.Look.Press(Key.Escape);
            stage.Look.Show($"question-{stays}");
            var question = Assert.IsType<GenericPopup>(stage.View.TopPopup).GenericPopupBody;
            stage.Look.Press(stays ? question.RightButton : question.LeftButton);
            stage.Look.Frames(30);
        }
    }
}
