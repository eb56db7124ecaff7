using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Popups of events, with the asset packs that the server provides.</summary>
public sealed class EventPictureTests
{
    private static readonly (string, int, int)[] Sizes = [("wide", 1920, 1080), ("43", 1024, 768), ("small", 854, 480), ("low", 1280, 400)];

    [Fact]
    public void Announcement_fits_into_every_window_in_every_language()
    {
        foreach (var (size, width, height) in Sizes)
        {
            using var stage = new PopupStage(width, height);
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                var request = new BasicAnnouncementPopupRequest(TestAssetPacks.Load("towels"), closeCallback: null)
                {
                    EndTime = AntiCheatDateTime.UtcNow.AddDays(3),
                };
                stage.Popups.RequestSinglePopup(request);
                stage.Window.Show($"event-towels-{size}-{culture.Identifier}");
                stage.AssertFits();
                stage.Popups.ClosePopup(request, instant: true);
            }
        }
    }

    [Fact]
    public void Announcement_of_an_upgrade_sale_shows_the_discount()
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        EventStarter.Start(stage.Game, "UpgradeSaleEvent", new DateTime(2027, 3, 25));
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.Upgrade);
        stage.Await(() => query.RunningEvent?.StartAssetRequest?.HasLoadedAsset == true);
        stage.Popups.CloseAllPopups(instant: true);
        query.RunningEvent!.TryShowStartAnnouncementPopup();
        stage.Window.Show("event-upgrades");
        stage.AssertFits();
        var discount = Localization.Percentage((float)(((IDiscountEvent)query.RunningEvent).DiscountMultiplier - 1), 0).Translate();
        Assert.Contains(stage.View.TopPopup!.Object.GetInChildren<QVBText>(), text => text.IsLive && text.Text == discount);
    }

    [Fact]
    public void Announcement_of_a_product_on_sale_shows_the_old_and_the_new_amount()
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        EventStarter.Start(stage.Game, "SingleIAPSaleEvent", new DateTime(2027, 5, 20));
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.SingleIAP);
        stage.Await(() => query.RunningEvent?.StartAssetRequest?.HasLoadedAsset == true);
        stage.Popups.CloseAllPopups(instant: true);
        query.RunningEvent!.TryShowStartAnnouncementPopup();
        var request = Assert.IsType<IAPSaleEventAnnouncementPopupRequest>(stage.Popups.TopPopupRequest);
        stage.Window.Show("event-product");
        stage.AssertFits();
        var popup = stage.View.TopPopup!.Object;
        foreach (var product in new[] { request.StoreProduct, request.SaleEventStoreProduct })
        {
            var amount = popup.GetInChildren<QVBText>().Single(text => text.Text == Localization.Integer(product.Currencies.First().Value).Translate());
            Assert.All(
                popup.GetInChildren<QVBButton>(),
                button => Assert.False(
                    button.Object.Rect.GetWorldRect().Overlaps(amount.Object.Rect.GetWorldRect()), $"{button.Object.Path} covers {amount.Text}"));
        }
    }

    [Theory]
    [InlineData("wide", 1920, 1080, "English")]
    [InlineData("wide", 1920, 1080, "Arabic")]
    [InlineData("43", 1024, 768, "German")]
    [InlineData("small", 854, 480, "Thai")]
    [InlineData("low", 1280, 400, "German")]
    public void Popups_of_the_presents_event_fit_into_every_window(string size, int width, int height, string language)
    {
        using var stage = new PopupStage(width, height, language, hasServer: true);
        var presents = EventStarter.StartPresents(stage);
        stage.Game.Balance.EarnCurrencies(
            new Currencies([Currency.TicketCurrency(105), Currency.PresentCurrency(12)]), CurrenciesEarnedReason.UnitTest);
        presents.Collect(presents.Milestones[0]);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(
            new PresentsEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Tutorial, presents.LiveOpsEvent, closeCallback: null));
        stage.Window.Show($"parcels-help-{size}-{language}");
        stage.AssertFits();
        stage.Popups.CloseAllPopups(instant: true);
        presents.OpenEventPopup();
        stage.Window.Show($"parcels-{size}-{language}");
        stage.AssertFits();
    }

    [Theory]
    [InlineData("wide", 1920, 1080, "English")]
    [InlineData("wide", 1920, 1080, "Arabic")]
    [InlineData("43", 1024, 768, "German")]
    [InlineData("small", 854, 480, "Thai")]
    [InlineData("low", 1280, 400, "German")]
    public void Popups_of_the_advent_calendar_fit_into_every_window(string size, int width, int height, string language)
    {
        using var stage = new PopupStage(width, height, language, hasServer: true);
        var calendar = EventStarter.StartCalendar(stage);
        foreach (var day in new[] { 0, 1, 2, 3, 6, 9, 12 })
        {
            Assert.True(calendar.ClaimReward(day, calendar.GetRandomReward()!));
            stage.Window.Frames(1, seconds: 86400);
        }
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(
            new AdventCalendarEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Tutorial, calendar, closeCallback: null));
        stage.Window.Show($"doors-help-{size}-{language}");
        stage.AssertFits();
        stage.Popups.CloseAllPopups(instant: true);
        calendar.OpenEventPopup();
        stage.Window.Show($"doors-{size}-{language}");
        stage.AssertFits();
        var open = stage.View.Object.GetInChildren<QVBText>().First(text => text.IsLive && text.Text == Localization.Key("doors_open").Translate());
        stage.Window.Press(open);
        stage.Window.Show($"doors-{size}-{language}-closed");
        stage.AssertFits();
        Assert.True(calendar.CanClaimReward);
        var door = Assert.IsType<AdventCalendarEventClaimRewardPopup>(stage.View.TopPopup);
        stage.Window.Press(door.OpenButton);
        stage.Window.Frames(60);
        stage.Window.Show($"doors-{size}-{language}-open");
        stage.AssertFits();
        Assert.False(calendar.CanClaimReward);
        stage.Window.Press(door.CollectButton);
        stage.Window.Show($"doors-{size}-{language}-opened");
        stage.AssertFits();
    }

    [Fact]
    public void Last_door_of_a_long_calendar_is_inside_the_window()
    {
        using var stage = new PopupStage(hasServer: true, changes: "adventCalendarEventTrigger.endDate = 2027-12-26 00:00:00");
        var calendar = EventStarter.StartCalendar(stage);
        stage.Window.Frames(1, seconds: 24 * 86400);
        stage.Popups.CloseAllPopups(instant: true);
        calendar.OpenEventPopup();
        stage.Window.Show("doors-25-days");
        stage.AssertFits();
    }

    [Fact]
    public void Event_can_put_a_treasure_chest_on_sale()
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        EventStarter.Start(stage.Game, "SingleIAPSaleEvent", new DateTime(2027, 8, 12));
        stage.Window.Frames(2);
        Assert.True(stage.Game.TreasureChestManager.GetTreasureChest(TreasureChestType.Gold)!.ShopProductBundle!.IsOnSale);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        stage.Window.Show("event-chest");
        stage.AssertFits();
    }

    [Fact]
    public void Event_is_announced_at_its_beginning_and_at_its_end()
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        EventStarter.Start(stage.Game, "MultipliedXPEvent", new DateTime(2027, 11, 18), days: 1);
        var liveOpsEvent = stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP).ActiveEvent!;
        stage.Await(() => liveOpsEvent.StartAssetRequest!.HasLoadedAsset);
        AwaitAnnouncement("Night of Small Boats");
        stage.Popups.CloseAllOpenPopups(instant: true);
        stage.Window.Frames(1, seconds: 86400);
        AwaitAnnouncement("The Boats Are Back");
        stage.Window.Show("event-goodbye");
        stage.AssertFits();

        void AwaitAnnouncement(string title)
        {
            for (var turn = 0; turn < 10 && !IsShown(title); turn++)
            {
                stage.Popups.CloseAllOpenPopups(instant: true);
                stage.Window.Frames(60, seconds: 30);
            }
            Assert.True(IsShown(title), title);
        }

        bool IsShown(string title) => stage.View.TopPopup?.Object.GetInChildren<QVBText>().Any(text => text.Text == title) == true;
    }
}
