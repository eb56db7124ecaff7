using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Tests.Popups;

public sealed class DailyRewardTests
{
    [Theory]
    [InlineData(40, null, 20)]
    [InlineData(40, false, 20)]
    [InlineData(40, true, 40)]
    [InlineData(6, null, 3)]
    public void A_due_reward_is_taken_once_and_a_film_doubles_it(int mostKeys, bool? watches, int keys)
    {
        using var stage = new PopupStage(changes: $"dailyProgress.reward1.reward = SilverKey,{mostKeys}");
        var (level, balance) = (stage.Game.XPLevel, stage.Game.Balance);
        balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        for (var reached = 2; reached <= 3; reached++)
        {
            stage.Look.Frames(150);
            Assert.IsType<LevelUpPopup>(stage.View.TopPopup).OnCloseClicked();
        }
        stage.Look.Frames(150);

        // It opens right after the feast.
        var before = balance.GetValue(CurrencyType.SilverKey);

        var daily = Assert.IsType<DailyProgressPopup>(stage.View.TopPopup);

        Assert.True(daily.WatchVideoButton.Object.IsActive);

        // Where he sees the first film, he hears that it is no advert.
        stage.Look.Frames(70);
        stage.Look.Show($"daily-reward-{mostKeys}");
        Assert.True(HUDHint.IsAnyOpen);
        if (watches is { } toItsEnd)
        {
            daily.WatchVideoButton.Button.Click();
            stage.Look.Frames(toItsEnd ? 540 : 30);
            (stage.View.TopPopup as FilmPopup)?.OnCloseClicked();
            stage.Look.Frames(30);
        }
        if (watches != true)
        {
            daily.CollectButton.Click();
            stage.Look.Frames(1);
            daily.CollectButton.Click();
        }
        stage.Look.Frames(60);
        Assert.Equal(keys, balance.GetValue(CurrencyType.SilverKey) - before);
        Assert.False(daily.IsOpen);
    }
}
