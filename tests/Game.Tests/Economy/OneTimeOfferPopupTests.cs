using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Economy;

public sealed class OneTimeOfferPopupTests
{
    [Fact]
    public void One_time_offer_opens_after_the_last_of_several_levels_and_asks_before_it_is_declined()
    {
        using var stage = new PopupStage(1280, 720);
        var (game, properties) = (stage.Game, stage.Game.Properties.OneTimeOfferProperties);
        var level = properties.Building.MinimumLevelRequired + 1;
        ReachTwoLevels(stage, level);

        for (var celebration = 0; celebration < 2; celebration++)
        {
            stage.Window.Frames(180);
            var popup = Assert.IsType<LevelUpPopup>(stage.View.TopPopup);
            Assert.False(stage.Popups.IsPopupRequested<OneTimeOfferPopupRequest>());
            popup.OnCloseClicked();
        }
        stage.Window.Picture("offer-comes");
        stage.Window.Frames(60);
        stage.Window.Show("offer");
        var offer = Assert.IsType<OneTimeOfferBuilding>(Assert.IsType<OneTimeOfferPopupRequest>(Assert.Single(stage.Popups.OpenedPopupRequests)).OneTimeOffer);
        Assert.True(offer.DiscountedPrice.Value > game.Balance.GetValue(CurrencyType.Gold));

        var discount = offer.CurrentDiscountPercentage;
        Answer(stays: true);
        Assert.Equal(discount, offer.CurrentDiscountPercentage);
        Assert.IsType<OneTimeOfferPopup>(stage.View.TopPopup);
        Answer(stays: false);
        Assert.True(offer.CurrentDiscountPercentage > discount);
        Assert.False(stage.Popups.IsPopupRequested<OneTimeOfferPopupRequest>());

        void Answer(bool stays)
        {
            stage.Window.Press(Key.Escape);
            stage.Window.Show($"question-{stays}");
            var question = Assert.IsType<GenericPopup>(stage.View.TopPopup).GenericPopupBody;
            stage.Window.Press(stays ? question.RightButton : question.LeftButton);
            stage.Window.Frames(30);
        }
    }

    [Fact]
    public void The_chest_of_a_level_is_opened_before_the_one_time_offer_appears()
    {
        using var stage = new PopupStage();
        ReachTwoLevels(stage, level: 20);
        for (var celebration = 0; celebration < 2; celebration++)
        {
            stage.Window.Frames(240);
            Assert.IsType<LevelUpPopup>(stage.View.TopPopup).OnCloseClicked();
        }
        stage.Window.Frames(60);
        var chest = Assert.IsType<TreasureChestPopupRequest>(Assert.Single(stage.Popups.OpenedPopupRequests));
        stage.Popups.ClosePopup(chest);
        Assert.IsType<OneTimeOfferPopupRequest>(Assert.Single(stage.Popups.OpenedPopupRequests));
    }

    /// <summary>
    /// Reaches a level. The rewards of the last two levels are still uncollected, and the player can't afford the building of the one-time
    /// offer.
    /// </summary>
    private static void ReachTwoLevels(PopupStage stage, int level)
    {
        var game = stage.Game;
        while (game.XPLevel.LastRewardedLevel < level - 2)
        {
            Reach(game.XPLevel.LastRewardedLevel + 1);
            game.XPLevel.EarnLevelUpReward(game.XPLevel.LastRewardedLevel + 1, () => { });
        }
        stage.Popups.CloseAllPopups(instant: true);
        game.OneTimeOfferManager.TreasureChestOffer.IgnoreOffer();
        game.Balance.SpendCurrencies(Currency.GoldCurrency(game.Balance.GetValue(CurrencyType.Gold) - 32), CurrenciesSpentReason.UnitTest);
        Reach(level);

        void Reach(int reached)
        {
            var xp = game.XPLevel.GetXpRequiredForLevel(reached) - game.Balance.GetValue(CurrencyType.XP);
            game.Balance.EarnCurrencies(Currency.XPCurrency(xp), CurrenciesEarnedReason.UnitTest);
        }
    }
}
