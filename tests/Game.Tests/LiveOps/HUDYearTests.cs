using System.Globalization;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>The HUD on each Thursday of a year, when most events run.</summary>
[TakesLong]
public sealed class HUDYearTests
{
    // The calendar repeats after twelve weeks. If pictures are taken, they show the whole year.
    private static readonly int Weeks = ScreenshotWindow.IsDrawing ? 52 : 12;

    [Fact]
    public void Each_week_has_running_and_upcoming_events_and_the_running_ones_are_announced_and_in_the_HUD()
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        var events = stage.Game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsManager;
        var lastCalendar = DateTime.MinValue;
        events.TimelineUpdatedEvent += () => lastCalendar = AntiCheatDateTime.UtcNow;
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(stage.Game.XPLevel.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        stage.Game.XPLevel.EarnLevelUpReward(3, () => { });
        var start = AntiCheatDateTime.UtcNow.Date.AddDays(7);
        start = start.AddDays((DayOfWeek.Thursday - start.DayOfWeek + 7) % 7).AddHours(10);
        for (var week = 0; week < Weeks; week++)
        {
            var day = start.AddDays(7 * week);
            stage.Window.Frames(1, seconds: (day - AntiCheatDateTime.UtcNow).TotalSeconds);
            stage.Await(() => lastCalendar > day.AddDays(-1));
            stage.Await(() => !events.Timeline.LiveOpsEvents.Any(IsWaitingForPack));
            Visit(stage, () => !events.Timeline.LiveOpsEvents.Any(
                liveOpsEvent => liveOpsEvent is { IsActive: true, ShouldShowStartAnnouncement: true }));

            var number = ISOWeek.GetWeekOfYear(day);
            stage.Window.Show($"hud-week-{number:00}");
            var running = events.Timeline.LiveOpsEvents.Where(liveOpsEvent => liveOpsEvent.IsActive).ToList();
            Assert.All(running, liveOpsEvent => Assert.False(
                liveOpsEvent.ShouldShowStartAnnouncement, $"week {number}: {liveOpsEvent.LiveOpsEventType} was not announced"));
            Assert.Contains(events.Timeline.LiveOpsEvents, liveOpsEvent => liveOpsEvent.CurrentState is LiveOpsEvent.State.PreStart);
            var seen = (
                stage.HUD.Object.GetInChildren<HUDRegion>().Count(IsEventButton),
                stage.HUD.Object.GetInChildren<LiveOpsEventUIElementWithTimer>().Count(sign => sign.IsLive));
            var sales = running.OfType<IAPSaleEventBase>().ToList();
            var expected = (
                running.Count(liveOpsEvent => liveOpsEvent is not AnnouncementLiveOpsEvent) - sales.Count,
                new[] { CurrencyType.Cash, CurrencyType.Gold }.Count(type => sales.Exists(sale => sale.IsRelevantForCurrency(type))));
            Assert.True(
                running.Count > 0 && seen == expected,
                $"week {number}: {seen} buttons and signs for {string.Join(", ", running.Select(liveOpsEvent => liveOpsEvent.LiveOpsEventType))}");
        }
    }

    private static bool IsWaitingForPack(LiveOpsEvent liveOpsEvent) => liveOpsEvent is { IsActive: true, StartAssetRequest.HasLoadedAsset: false };

    private static bool IsEventButton(HUDRegion region) => region.IsLive && HUDRegionFlags.LiveOpsEventButtons.Contains(region.HudRegionType);

    /// <summary>Plays for an hour at most. The player closes all popups, quits all tutorials and stays on the home island.</summary>
    private static void Visit(PopupStage stage, Func<bool> isEverythingAnnounced)
    {
        var tutorials = stage.Game.TutorialManager;
        for (var frame = 0; frame < 180 && !isEverythingAnnounced(); frame++)
        {
            stage.Popups.RequestSinglePopup(new GenericPopupRequest("asked"));
            stage.Popups.CloseAllOpenPopups(instant: true);
            stage.Window.Frames(2, seconds: 10);
            while (tutorials.HasActiveTutorial)
                tutorials.QuitTutorial();
            while (stage.Popups.TopPopupRequest is { } request)
            {
                (request as PresentsEventPopupRequest)?.PresentsEvent.IgnoreLastChanceReward();
                stage.Popups.ClosePopup(request, instant: true);
            }
            if (stage.Game.IslandsManager.CurrentIsland is Harborside.Game.EventIsland.EventIsland)
                stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        }
    }
}
