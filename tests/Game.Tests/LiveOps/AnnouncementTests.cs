using System.Globalization;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

public sealed class AnnouncementTests
{
    [Theory]
    [InlineData(2, true)]
    [InlineData(9, true)]
    [InlineData(9, false)]
    public void End_is_announced_whenever_the_player_returns_unless_its_pack_is_lost(int days, bool hasServer)
    {
        using var time = new TestTime();
        ServerAddresses.Current.UseEmbeddedServer();
        var model = new Model();
        TestTutorials.SkipBeginning(model.StartGame());
        EventStarter.Start(model.Game!, "MultipliedXPEvent", new DateTime(2027, 11, 17), days: 1);
        var (current, hasSeenEnd) = (GetEvent()!, false);
        Polling.Until(() => !current.ShouldShowStartAnnouncement, PlaySecond);
        model.StorageController.Save();

        time.Restart(TimeSpan.FromDays(days + 1));
        if (hasServer)
            ServerAddresses.Current.UseEmbeddedServer();
        model = new Model();
        model.StartGame();
        current = GetEvent()!;
        Polling.Until(() => GetEvent() != current, PlaySecond);
        Assert.Equal(hasServer, hasSeenEnd);

        ExtraXPEvent? GetEvent() =>
            model.Game!.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsManager.Timeline.LiveOpsEvents.OfType<ExtraXPEvent>().FirstOrDefault();

        void PlaySecond()
        {
            time.Pass(seconds: 1);
            if (model.Game!.PopupManager.TopPopupRequest is not { } popup)
                return;
            model.Game.PopupManager.ClosePopup(popup, instant: true);
            if (popup is not AnnouncementPopupRequest announcement)
                return;
            hasSeenEnd |= announcement.LoadedAsset == current.GetEndAnnouncementAsset(out _);
            announcement.CloseCallback?.Invoke();
        }
    }

    [Theory]
    [InlineData("PresentsEvent", LiveOpsEventType.Presents, "2026-12-26")]
    [InlineData("WeeklyChallengesEvent", LiveOpsEventType.WeeklyChallenges, "2027-01-13")]
    public void Introduction_that_waits_is_replaced_when_the_player_changes_the_language(string name, LiveOpsEventType type, string day)
    {
        using var stage = new PopupStage(hasServer: true);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Gold));
        EventStarter.Start(stage.Game, name, DateTime.Parse(day, CultureInfo.InvariantCulture));
        stage.Await(() => GetTitle() != null);
        stage.Window.Frames(60);
        var title = GetTitle()!;
        Localization.CurrentCulture = Localization.AvailableCultures.Single(culture => culture.ISOCode == "de");
        stage.Await(() => GetTitle() is { } translated && translated != title);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!, instant: true);
        stage.Window.Frames(60);
        Assert.IsAssignableFrom<BaseEventHelpPopupRequest>(stage.Popups.TopPopupRequest);
        Assert.DoesNotContain(stage.View.TopPopup!.Object.GetInChildren<QVBText>(), label => label.Text.Contains(title));

        string? GetTitle() => (stage.Game.LiveOpsEventQueryManager.GetQuery(type).RunningEvent as IGameplayLiveOpsEvent)?.Title?.Translate();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Announcement_is_replaced_when_its_pack_is_loaded_again(bool isOver)
    {
        using var stage = new PopupStage(hasServer: true);
        EventStarter.Start(stage.Game, "MultipliedXPEvent", new DateTime(2027, 11, 17), days: 0.1);
        stage.Await(() => stage.Popups.TopPopupRequest is AnnouncementPopupRequest);
        if (isOver)
        {
            stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!, instant: true);
            stage.Window.Frames(1, seconds: 9000);
            stage.Await(() => stage.Popups.TopPopupRequest is AnnouncementPopupRequest);
        }
        var outdated = stage.Popups.TopPopupRequest!;
        Localization.CurrentCulture = Localization.AvailableCultures.Single(culture => culture.ISOCode == "de");
        stage.Await(() => !outdated.IsValid);
        stage.Window.Frames(60);
        Assert.True(Assert.IsAssignableFrom<AnnouncementPopupRequest>(Assert.Single(stage.Popups.OpenedPopupRequests)).IsValid);
    }

    [Fact]
    public void Announcement_can_be_opened_until_the_new_end_if_the_server_prolongs_the_event()
    {
        using var stage = new PopupStage(hasServer: true);
        var day = new DateTime(2027, 11, 17);
        EventStarter.Start(stage.Game, "MultipliedXPEvent", day, days: 0.1);
        stage.Await(() => stage.Popups.TopPopupRequest is AnnouncementPopupRequest);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!, instant: true);
        EventStarter.Start(stage.Game, "MultipliedXPEvent", day, days: 1);
        stage.Window.Frames(1, seconds: 9000);
        stage.Window.Frames(60);
        Assert.True(stage.Game.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP).RunningEvent!.TryShowStartAnnouncementPopup());
    }

    [Fact]
    public void Button_of_an_introduction_opens_its_event_although_another_introduction_waits()
    {
        using var stage = new PopupStage(hasServer: true);
        var calendar = EventStarter.StartCalendar(stage);
        stage.Popups.CloseAllPopups(instant: true);
        for (var introduction = 0; introduction < 2; introduction++)
            stage.Popups.RequestSinglePopup(new AdventCalendarEventHelpPopupRequest(
                BaseEventHelpPopupRequest.ContentType.Announcement, calendar, closeCallback: null));
        stage.Window.Frames(60);
        stage.Window.Press(stage.View.TopPopup!.Object.GetInChildren<QVBButton>()
            .Single(button => button.IsLive && button.Texts is [{ Text: var shown }] && shown == Localization.Key("doors_knock").Translate()));
        Assert.IsType<AdventCalendarEventPopupRequest>(stage.Popups.TopPopupRequest);
    }

    [Fact]
    public void Announcement_without_texts_shows_no_empty_signs()
    {
        using var stage = new PopupStage();
        var pack = new LoadedAsset(
            AssetManifest.ParseFromJson("""{ "Texts": {}, "Images": {} }"""),
            new() { [AnnouncementPopupRequest.BackgroundImageKey] = [Resources.Pictures["ui-event-boats"]] });
        stage.Popups.RequestSinglePopup(new BasicAnnouncementPopupRequest(pack, closeCallback: null));
        stage.Window.Show("announcement-without-texts");
        Assert.DoesNotContain(stage.View.TopPopup!.Object.GetInChildren<QVBText>(), label => label.IsLive && label.Text == "");
    }
}
