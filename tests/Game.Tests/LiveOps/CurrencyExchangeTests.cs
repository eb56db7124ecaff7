using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>The event in which a trader exchanges keys for better ones.</summary>
public sealed class CurrencyExchangeTests
{
    private static readonly DateTime Week = new(2027, 11, 4);

    [Theory]
    [InlineData(5, 1.7, 0.4, 2, 3)]
    [InlineData(25, 0.1, 1, 20, 2)]
    [InlineData(25, 0.1, 0.5, 10, 1)]
    [InlineData(9, 0.1, 1, 0, 0)]
    [InlineData(10, 0.3, 1, 10, 3)]
    [InlineData(0, 0.1, 1, 0, 0)]
    public void Exchange_takes_only_the_keys_that_the_received_ones_cost(long keys, double rate, double share, long taken, long given)
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        var balance = stage.Game.Balance;
        var exchange = Start(stage, rate);
        SetKeys(stage, keys);
        Assert.Equal((taken, given), (exchange.GetFromAmount((decimal)share), exchange.GetToAmount(exchange.GetFromAmount((decimal)share))));
        Assert.Equal(given > 0, exchange.TradeCurrencies((decimal)share));
        Assert.Equal((keys - taken, given), (balance.GetValue(CurrencyType.GoldKey), balance.GetValue(CurrencyType.DiamondKey)));
    }

    [Theory]
    [InlineData("wide", 1920, 1080, "English")]
    [InlineData("wide", 1920, 1080, "Arabic")]
    [InlineData("43", 1024, 768, "German")]
    [InlineData("small", 854, 480, "Thai")]
    public void Player_exchanges_keys_with_the_slider_and_the_button_of_the_popup(string size, int width, int height, string language)
    {
        using var stage = new PopupStage(width, height, language, hasServer: true);
        var exchange = Start(stage);
        SetKeys(stage, 44);
        stage.Window.Frames(60);
        stage.Window.Press(stage.HUD.Object.GetInChildren<CurrencyExchangeEventButton>().Single());
        stage.Window.Show($"swap-{size}-{language}");
        stage.Window.AssertTextsFit();
        var popup = stage.View.TopPopup!.Object;
        var word = exchange.StartAssetRequest!.LoadedAsset!.GetText("Button", out _).Translate();
        var button = popup.GetInChildren<QVBButton>().Single(button => button.Texts.Any(text => text.Text == word));
        Assert.False(button.IsInteractable);

        stage.Window.Press(popup.GetInChildren<Slider>().Single());
        stage.Window.Frames(60);
        stage.Window.Show($"swap-{size}-{language}-sailed");
        stage.Window.AssertTextsFit();
        stage.Window.Press(button);
        stage.Window.Frames(60);
        Assert.Equal((24L, 2L), (stage.Game.Balance.GetValue(CurrencyType.GoldKey), stage.Game.Balance.GetValue(CurrencyType.DiamondKey)));
        Assert.Null(stage.Popups.TopPopupRequest);
        stage.Window.Show($"swap-{size}-{language}-hud");
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(3.0)]
    public void Popup_shows_the_amounts_that_are_really_exchanged(double rate)
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        var exchange = Start(stage, rate);
        SetKeys(stage, 7);
        exchange.TryShowStartAnnouncementPopup();
        stage.Window.Frames(60);
        var harbour = stage.View.TopPopup!.Object.GetInChildren<CurrencyExchangeSlider>().Single();
        var slider = harbour.Object.GetInChildren<Slider>().Single();
        slider.SetValue(slider.Max - 1, tells: true);
        var shown = harbour.Object.GetInChildren<IconLabel>().Select(label => label.Words!.Text).ToList();
        Assert.True(exchange.TradeCurrencies(harbour.Share));
        var balance = stage.Game.Balance;
        Assert.Equal([$"{balance.GetValue(CurrencyType.GoldKey)}", $"{balance.GetValue(CurrencyType.DiamondKey)}"], shown);
    }

    [Fact]
    public void Player_with_too_few_keys_is_told_how_many_are_needed()
    {
        using var stage = new PopupStage(1024, 768, "German", hasServer: true);
        var exchange = Start(stage);
        SetKeys(stage, 9);
        exchange.TryShowStartAnnouncementPopup();
        stage.Window.Frames(60);
        var popup = stage.View.TopPopup!.Object;
        Assert.False(popup.GetInChildren<Slider>().Single().IsInteractable);
        stage.Window.Press(popup.GetInChildren<EventPresentationView>().Single().Button);
        stage.Window.Show("swap-too-few");
        stage.Window.AssertTextsFit();
        var texts = popup.GetInChildren<QVBText>().Select(text => text.Text).ToList();
        Assert.Contains(exchange.StartAssetRequest!.LoadedAsset!.GetText("Description", out _).Translate(), texts);
        Assert.Contains(texts, text => text.EndsWith("Du hast 9 von 10.", StringComparison.Ordinal));
    }

    private static CurrencyExchangeLiveOpsEvent Start(PopupStage stage, double? rate = null)
    {
        EventStarter.Start(stage.Game, "CurrencyExchangeEvent", Week, change: rate == null ? null : record => record["exchange_rate"] = rate);
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.CurrencyExchange);
        stage.Await(() => query.RunningEvent?.StartAssetRequest?.HasLoadedAsset == true);
        stage.Popups.CloseAllPopups(instant: true);
        return (CurrencyExchangeLiveOpsEvent)query.RunningEvent!;
    }

    // Removes all keys that the player has, before adding these.
    private static void SetKeys(PopupStage stage, long keys)
    {
        var balance = stage.Game.Balance;
        foreach (var type in new[] { CurrencyType.GoldKey, CurrencyType.DiamondKey })
        {
            if (balance.GetValue(type) is > 0 and var left)
                balance.SpendCurrencies(new Currency(type, left), CurrenciesSpentReason.UnitTest);
        }
        balance.EarnCurrencies(Currency.GoldKeyCurrency(keys), CurrenciesEarnedReason.UnitTest);
    }
}
