using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Popups;

public sealed class HUDTests
{
    [Fact]
    public void Cash_bar_shows_spending_at_once_and_gains_after_their_animation()
    {
        using var stage = new PopupStage();
        var cash = stage.FindHUDPart<HUDCurrencyBars>().Currencies[0];
        var held = stage.Game.Balance.GetValue(CurrencyType.Cash);
        Assert.Equal($"{held}", cash.CurrencyLabel.Text);

        stage.Game.Balance.EarnCurrencies(Currency.CashCurrency(300), CurrenciesEarnedReason.Unknown);
        stage.Game.Balance.SpendCurrencies(Currency.CashCurrency(100), CurrenciesSpentReason.BuildingWarehouse);
        stage.Window.Frames(30);
        Assert.Equal($"{held - 100}", cash.CurrencyLabel.Text);
        stage.Window.Frames(60);
        Assert.Equal($"{held + 200}", cash.CurrencyLabel.Text);
    }

    [Fact]
    public void Level_bar_of_a_popup_fills_when_experience_arrives_and_shows_its_multiplier_in_the_popup()
    {
        using var stage = new PopupStage();
        foreach (var request in (PopupRequest[])[new ShopPopupRequest(ShopMenuTabs.Residential), new WheelOfFortunePopupRequest()])
        {
            stage.Popups.RequestSinglePopup(request);
            stage.Window.Frames(30);
            stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(7), CurrenciesEarnedReason.Unknown, new FlyingCurrenciesData(null, 2, 2));
            stage.Await(() => stage.View.TopPopup!.Object.GetInChildren<TextPling>().Any());
            stage.Window.Frames(200);
            var bar = stage.View.TopPopup!.Object.GetInChildren<LevelBarView>().Single();
            Assert.Equal(stage.Game.XPLevel.LevelProgress, bar.Gauge.Fill.Amount, 0.01);
            stage.Popups.CloseAllPopups(instant: true);
        }
    }

    [Fact]
    public void HUD_covers_the_area_of_the_sign_below_its_bars()
    {
        using var stage = new PopupStage(hasServer: true);
        EventStarter.Start(stage.Game, "SingleIAPSaleEvent", new DateTime(2027, 5, 20));
        stage.Window.Frames(60);
        var sign = stage.FindHUDPart<HUDCurrencyBars>().Object.GetInChildren<LiveOpsEventUIElementWithTimer>().Single(sign => sign.IsLive).Object.Rect;
        var area = sign.Object.GetInParents<Canvas>()!.Camera!.WorldToScreen(sign.GetWorldRect());
        Assert.Equal((true, false), (Covers(area.Y), Covers(area.Y - 50)));

        bool Covers(float height) => stage.Stage.HUDRegionUpdater.Covers(new Rect(area.X, height, area.Width, 5));
    }

    [Fact]
    public void Nothing_is_left_of_a_HUD_after_its_visit()
    {
        using var stage = new PopupStage();
        var regions = stage.Stage.HUDRegionUpdater.HudRegions.ToArray();
        var visit = new HUDView(stage.Stage.Screen, insteadOf: stage.Stage.HUD);
        visit.Fill(stage.Stage, (HUDSettingsButton.Place, new HUDSettingsButton(stage.Stage)));
        Assert.NotEqual(regions, stage.Stage.HUDRegionUpdater.HudRegions);
        visit.Object.Destroy();
        Assert.Equal(regions, stage.Stage.HUDRegionUpdater.HudRegions);
    }

    [Fact]
    public void Gain_that_is_animated_while_the_shop_opens_is_counted_once()
    {
        using var stage = new PopupStage();
        stage.Game.Balance.EarnCurrencies(Currencies.Parse("Cash,100,Gold,500"), CurrenciesEarnedReason.Unknown);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest());
        stage.Window.Frames(150);
        var gold = Assert.IsType<ShopPopup>(stage.View.TopPopup).CurrencyBars[1];
        Assert.Equal($"{stage.Game.Balance.GetValue(CurrencyType.Gold)}", gold.CurrencyLabel.Text);
    }

    [Fact]
    public void Shop_and_HUD_show_the_same_cash_while_a_gain_is_flying()
    {
        using var stage = new PopupStage();
        var (bar, held) = (stage.FindHUDPart<HUDCurrencyBars>().Currencies[0], stage.Game.Balance.GetValue(CurrencyType.Cash));
        stage.Game.Balance.EarnCurrencies(Currency.CashCurrency(300), CurrenciesEarnedReason.Unknown);
        stage.Window.Frames(5);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest());
        var shop = Assert.IsType<ShopPopup>(stage.View.TopPopup).CurrencyBars[0];
        foreach (var shown in new[] { held, held + 300 })
        {
            stage.Window.Frames(20);
            Assert.Equal(($"{shown}", $"{shown}"), (bar.CurrencyLabel.Text, shop.CurrencyLabel.Text));
            stage.Window.Frames(60);
        }
    }

    [Theory]
    [InlineData(CurrencyType.Crane)]
    [InlineData(CurrencyType.Crane72h)]
    public void Shop_shows_the_current_number_of_cranes_when_it_is_opened_again(CurrencyType type)
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new ShopPopupRequest());
        stage.Window.Frames(60);
        var shop = Assert.IsType<ShopPopup>(stage.View.TopPopup);
        Assert.Equal(Count(3, ofOwn: 2), shop.CraneBar.CraneCountText.Text);
        shop.OnCloseClicked();
        stage.Game.Balance.EarnCurrencies(new Currency(type, 1), CurrenciesEarnedReason.Unknown);
        stage.Window.Frames(150);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest());
        stage.Window.Frames(60);
        var now = Count(4, ofOwn: type is CurrencyType.Crane ? 3 : 2);
        Assert.Equal((now, now), (stage.FindHUDPart<HUDCurrencyBars>().Cranes.CraneCountText.Text, shop.CraneBar.CraneCountText.Text));

        // One of the cranes is temporary, so the number is coloured.
        static string Count(int free, int ofOwn) => $"<color=#8EDCFF>{free}</color>/{ofOwn}";
    }

    [Fact]
    public void Popups_show_keys_that_were_earned_while_they_were_closed()
    {
        using var stage = new PopupStage();
        PopupRequest[] requests = [new KeyDealsPopupRequest(), new ShopPopupRequest(ShopMenuTabs.Chests)];
        foreach (var keys in new[] { 0, 5, 12 })
        {
            stage.Game.Balance.EarnCurrencies(
                Currency.SilverKeyCurrency(keys - stage.Game.Balance.GetValue(CurrencyType.SilverKey)), CurrenciesEarnedReason.UnitTest);
            stage.Window.Frames(150);
            foreach (var request in requests)
            {
                stage.Popups.RequestSinglePopup(request);
                stage.Window.Frames(10);
                var bar = stage.View.TopPopup!.Object.GetInChildren<CurrencyBarView>().Single(bar => bar.CurrencyType is CurrencyType.SilverKey);
                Assert.Equal((true, $"{keys}"), (bar.IsLive, bar.CurrencyLabel.Text));
                stage.Popups.CloseAllPopups(instant: true);
            }
        }
    }

    [Fact]
    public void Shop_opens_at_the_last_tab_and_the_first_time_at_gold()
    {
        using var stage = new PopupStage();
        stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        foreach (var (shown, next) in new[]
        {
            (ShopMenuTabs.Gold, ShopMenuTabs.RareDecorations), (ShopMenuTabs.RareDecorations, ShopMenuTabs.Cash),
        })
        {
            stage.Popups.RequestSinglePopup(new ShopPopupRequest());
            stage.Window.Frames(60);
            var shop = Assert.IsType<ShopPopup>(stage.View.TopPopup);
            Assert.Equal((shown, shown), (shop.LastOpenedTab, shop.Contents.Single(content => content.Object.IsActive).Tab));
            shop.TabController.SelectTab(next);
            shop.OnCloseClicked();
            stage.Window.Frames(60);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Each_of_several_new_levels_gets_its_own_popup_before_other_popups_open(int flyingPictures)
    {
        using var stage = new PopupStage();
        var (level, balance) = (stage.Game.XPLevel, stage.Game.Balance);
        balance.EarnCurrencies(
            Currency.XPCurrency(level.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown,
            new FlyingCurrenciesData(amountOfFlyingCurrencies: flyingPictures));
        Assert.Equal((3, 1), (level.Level, level.LastRewardedLevel));
        foreach (var reached in new[] { 2, 3 })
        {
            stage.Window.Frames(150);
            Assert.True(stage.FindHUDPart<HUDLevel>().Bar.IsLevelingUp);
            var popup = Assert.IsType<LevelUpPopup>(stage.View.TopPopup);
            Assert.Equal($"{reached}", popup.LevelText.Text);
            stage.Popups.RequestSinglePopup(new SettingsPopupRequest());
            stage.Window.Frames(60);
            popup.OnCloseClicked();
            Assert.Equal(reached, level.LastRewardedLevel);
        }
        stage.Window.Frames(150);
        Assert.IsType<SettingsPopup>(stage.View.TopPopup);
        Assert.False(stage.FindHUDPart<HUDLevel>().Bar.IsLevelingUp);
        Assert.Equal("3", stage.FindHUDPart<HUDLevel>().Bar.Gauge.Number!.Text);
    }

    [Fact]
    public void Level_up_popup_waits_for_an_open_popup_and_pays_however_it_is_closed()
    {
        using var stage = new PopupStage();
        var (level, townInput) = (stage.Game.XPLevel, new TownInput());
        stage.Stage.InputDisableRequestHandler.RegisterInputHandler(townInput);
        var busy = new SettingsPopupRequest();
        stage.Popups.RequestSinglePopup(busy);
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(2)), CurrenciesEarnedReason.Unknown);
        stage.Window.Frames(150);
        Assert.Equal((true, true), (stage.FindHUDPart<HUDLevel>().Bar.IsLevelingUp, townInput.IsEnabled));

        stage.Popups.ClosePopup(busy);
        Assert.IsType<LevelUpPopupRequest>(stage.Popups.TopPopupRequest);
        stage.Popups.CloseAllPopups();
        Assert.Equal((2, true), (level.LastRewardedLevel, townInput.IsEnabled));
    }

    [Fact]
    public void Town_input_is_disabled_during_a_level_up_except_while_its_popup_cannot_open()
    {
        using var stage = new PopupStage();
        var (level, townInput) = (stage.Game.XPLevel, new TownInput());
        stage.Stage.InputDisableRequestHandler.RegisterInputHandler(townInput);
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        stage.Window.Frames(20);
        Assert.Equal((true, false), (stage.FindHUDPart<HUDLevel>().Bar.IsLevelingUp, townInput.IsEnabled));

        // The HUD is hidden, such as on the island of an event.
        stage.HUD.Object.IsActive = false;
        Assert.True(townInput.IsEnabled);
        stage.HUD.Object.IsActive = true;
        stage.Stage.HUDRegionUpdater.RequestRefresh(instant: true);
        stage.Window.Frames(1);
        Assert.False(townInput.IsEnabled);

        // An unfinished sequence blocks the level-up popup until the player has done something in the town.
        var unfinished = new PopupSequence(mayDisposeWhenEmpty: false);
        stage.Popups.RequestSequence(unfinished);
        stage.Window.Frames(150);
        Assert.Equal((false, true), (stage.Popups.IsShowingPopup, townInput.IsEnabled));
        unfinished.SetDisposable();
        foreach (var isLast in new[] { false, true })
        {
            stage.Window.Frames(150);
            Assert.IsType<LevelUpPopup>(stage.View.TopPopup).OnCloseClicked();
            stage.Popups.CloseOpenPopupsOfType<LevelUpPopupRequest>();
            stage.Window.Frames(1);
            Assert.Equal(isLast, townInput.IsEnabled);
        }
    }

    [Fact]
    public void City_bars_show_one_warning_at_a_time_with_a_pause_in_between()
    {
        using var stage = new PopupStage();
        var (city, totals) = (stage.FindHUDPart<HUDGameStateCityProgressBars>(), stage.Game.GameState);
        stage.Window.Frames(1, seconds: 200);
        var islands = stage.Game.IslandsManager.Islands;
        islands[0].IslandState.AddHousing(1000);
        stage.Window.Frames(1, seconds: 200);
        Assert.Equal((true, false), (Warns(city.HappinessProgressBar), Warns(city.JobsProgressBar)));

        // The tooltip of a warning says what the shortage costs.
        totals.AddGlobalHappiness(totals.GlobalHousing.Value - totals.GlobalHappiness.Value - 3);
        stage.Window.Press(city.HappinessProgressBar.Button);
        Assert.Equal("99%", city.HappinessProgressBar.Gauge.Words.Text);
        Assert.Contains(
            city.HappinessProgressBar.TooltipView.Object.GetInChildren<QVBText>(),
            text => text.Text.Contains("Smiles missing: 3. Build something nice", StringComparison.Ordinal));

        // The total happiness limits the population of each island separately.
        islands[0].IslandState.AddHousing(-10);
        islands[1].IslandState.AddHousing(10);
        Assert.Contains("None stays empty so far", city.HappinessProgressBar.Description.Translate(), StringComparison.Ordinal);

        totals.AddGlobalHappiness(3);
        Assert.Equal((false, false), (Warns(city.HappinessProgressBar), Warns(city.JobsProgressBar)));

        // The tooltip is still open.
        stage.Window.Press(city.HappinessProgressBar.TooltipView.ShopButton);
        Assert.Equal(ShopMenuTabs.Community, Assert.IsType<ShopPopupRequest>(stage.Popups.TopPopupRequest).Tab);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(1, seconds: 170);
        Assert.False(Warns(city.JobsProgressBar));
        stage.Window.Frames(1, seconds: 20);
        Assert.Equal((false, true), (Warns(city.HappinessProgressBar), Warns(city.JobsProgressBar)));

        static bool Warns(Harborside.Game.Popups.HUDProgressBar bar) => bar.Gauge.Warning!.Object.IsActive;
    }

    [Fact]
    public void Escape_closes_a_tooltip_before_it_asks_whether_to_quit()
    {
        using var stage = new PopupStage();
        var happiness = stage.FindHUDPart<HUDGameStateCityProgressBars>().HappinessProgressBar;
        stage.Window.Press(happiness.Button);
        Assert.True(happiness.TooltipView.Hint.IsVisible);
        stage.Window.Press(Key.Escape);
        Assert.Equal((false, null), (happiness.TooltipView.Hint.IsVisible, stage.View.TopPopup));
        stage.Window.Press(Key.Escape);
        Assert.Equal("quit_game_confirm", stage.View.TopPopup?.AnalyticsScreenName);
    }

    [Fact]
    public void Second_click_on_a_bar_closes_its_tooltip_even_if_the_mouse_button_is_held_for_a_moment()
    {
        using var stage = new PopupStage();
        var happiness = stage.FindHUDPart<HUDGameStateCityProgressBars>().HappinessProgressBar;
        Click();
        Assert.True(happiness.TooltipView.Hint.IsVisible);
        Click();
        Assert.False(happiness.TooltipView.Hint.IsVisible);

        void Click()
        {
            stage.Window.Press(happiness.Button, lifts: false);
            stage.Window.Frames(40);
            stage.Window.Press(happiness.Button);
        }
    }

    [Fact]
    public void Tooltip_of_the_happiness_bar_opens_the_community_tab_of_the_shop()
    {
        using var stage = new PopupStage();
        stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        stage.Place("postOffice");
        stage.Game.GameState.AddGlobalHousing(1000);
        stage.Window.Frames(1, seconds: 200);
        var happiness = stage.FindHUDPart<HUDGameStateCityProgressBars>().HappinessProgressBar;
        stage.Window.Press(happiness);
        stage.Window.Frames(30);
        stage.Window.Press(happiness.TooltipView.ShopButton);
        Assert.Equal(ShopMenuTabs.Community, Assert.IsType<ShopPopupRequest>(stage.Game.PopupManager.TopPopupRequest).Tab);
    }

    [Fact]
    public void Shop_button_has_a_chest_badge_while_a_free_chest_can_be_opened()
    {
        using var stage = new PopupStage();
        var chests = stage.Game.TreasureChestManager;
        var badge = stage.FindHUDPart<HUDShopButton>().ChestBadge;
        var adProvider = new ManualAdProvider();
        stage.Game.Ads.BuiltInAds.VideoPlayer = adProvider;
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(stage.Game.XPLevel.GetXpRequiredForLevel(2)), CurrenciesEarnedReason.Unknown);
        stage.Game.XPLevel.EarnLevelUpReward(2, () => { });
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(60);
        stage.Window.Show("shop-chest");
        Assert.Equal((true, true), (chests.HasOpenableWoodenChest, badge.Object.IsActive));

        chests.OpenWoodenChest();
        adProvider.End(isWatched: true);
        Assert.False(badge.Object.IsActive);
        stage.Window.Frames(2, seconds: (chests.WoodenChestTimeRemaining.TotalSeconds / 2) + 1);
        Assert.True(badge.Object.IsActive);
    }

    [Fact]
    public void HUD_allocates_nothing_while_nothing_changes()
    {
        using var stage = new PopupStage();
        stage.Window.Frames(300);
        Assert.Equal(0, Allocations.Count(() => stage.Window.Frames(60)));
    }

    private sealed class TownInput : IInputHandler
    {
        public InputHandlerFlags Flags => InputHandlerFlags.IslandAndWorldMap;

        public bool IsEnabled { get; private set; } = true;

        public void EnableInput() => IsEnabled = true;

        public void DisableInput() => IsEnabled = false;
    }
}
