using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

public sealed class AdventCalendarTests
{
    [Fact]
    public void One_door_can_be_opened_each_day_and_the_last_one_contains_the_main_building()
    {
        using var stage = new PopupStage(hasServer: true);
        var calendar = EventStarter.StartCalendar(stage);
        Assert.Equal((24, 1), (calendar.TotalEventDays, calendar.CurrentEventDay));
        Assert.All(
            Enumerable.Range(1, 23),
            door => Assert.True(calendar.GetColour(door) != calendar.GetColour(door - 1)
                && (door < AdventCalendarEvent.ItemsInRow || calendar.GetColour(door) != calendar.GetColour(door - AdventCalendarEvent.ItemsInRow))));

        // Only the reward of the last day contains the building that the help popup shows.
        var manager = stage.Game.AdventCalendarEventManager;
        for (var day = 0; day < 24; day++)
        {
            var reward = calendar.GetRandomReward()!;
            Assert.True(calendar.ClaimReward(23 - day, reward));
            Assert.Same(reward, calendar.HasIndexBeenClaimed(23 - day));
            Assert.Null(calendar.GetRandomReward());
            Assert.False(calendar.ClaimReward(0, reward));
            Assert.Equal(day == 23, calendar.HaveAllRewardsBeenClaimed);
            Assert.Equal(day == 23, reward.Reward.Buildings is [{ } building] && building.BuildingProperties == calendar.HelpPopupBuilding);
            stage.Window.Frames(2, seconds: 43200);
        }

        // It has ended, and doesn't begin again.
        Assert.Null(manager.CurrentEvent);
        stage.Window.Frames(2, seconds: 341 * 86400 / 2);
        Assert.Null(manager.CurrentEvent);
    }

    [Fact]
    public void Reward_is_given_only_when_the_player_opens_the_door()
    {
        using var stage = new PopupStage(hasServer: true);
        var calendar = EventStarter.StartCalendar(stage);
        var door = SelectDoor();

        // Closes the popup before the door is open, as when the game ends.
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(60);
        Assert.True(calendar.CanClaimReward);
        Assert.All(Enumerable.Range(0, calendar.TotalEventDays), index => Assert.Null(calendar.HasIndexBeenClaimed(index)));

        door = SelectDoor();
        var earned = new List<CurrenciesEarnedReason>();
        stage.Game.Balance.CurrenciesEarnedEvent += (_, reason) => earned.Add(reason);
        stage.Window.Press(door.OpenButton);
        stage.Window.Frames(90);
        Assert.Equal((false, 1), (calendar.CanClaimReward, earned.Count(reason => reason is CurrenciesEarnedReason.AdventCalendarEvent)));
        stage.Window.Press(door.CollectButton);

        // If the reward contains a chest, its popup opens at once.
        Assert.True(stage.View.TopPopup is AdventCalendarEventPopup or TreasureChestPopup, $"{stage.View.TopPopup}");

        AdventCalendarEventClaimRewardPopup SelectDoor()
        {
            stage.Popups.CloseAllPopups(instant: true);
            calendar.OpenEventPopup();
            stage.Window.Frames(60);
            var open = Localization.Key("doors_open").Translate();
            stage.Window.Press(stage.View.TopPopup!.Object.GetInChildren<QVBText>().First(text => text.IsLive && text.Text == open));
            stage.Window.Frames(60);
            return Assert.IsType<AdventCalendarEventClaimRewardPopup>(stage.View.TopPopup);
        }
    }

    [Fact]
    public void After_the_end_of_the_event_its_popup_closes_and_no_door_can_be_opened()
    {
        using var stage = new PopupStage(hasServer: true);
        var calendar = EventStarter.StartCalendar(stage);
        stage.Window.Frames(1, seconds: (calendar.EndTime - AntiCheatDateTime.UtcNow).TotalSeconds - 600);
        stage.Popups.CloseAllPopups(instant: true);
        calendar.OpenEventPopup();
        Assert.True(calendar.ClaimReward(0, calendar.GetRandomReward()!));
        Assert.True(stage.Popups.IsPopupRequested<AdventCalendarEventPopupRequest>());

        stage.Window.Frames(4, seconds: 86400);
        Assert.False(stage.Popups.IsPopupRequested<AdventCalendarEventPopupRequest>());
        Assert.False(calendar.CanClaimReward);
    }

    [Fact]
    public void Introduction_closes_when_the_event_ends()
    {
        using var stage = new PopupStage(hasServer: true);
        EventStarter.StartCalendar(stage);
        Assert.True(stage.Popups.IsPopupRequested<AdventCalendarEventHelpPopupRequest>());
        stage.Window.Frames(4, seconds: 8 * 86400);
        Assert.False(stage.Popups.IsPopupRequested<AdventCalendarEventHelpPopupRequest>());
    }

    /// <param name="start">New dates in the game data. The calendar was scheduled from the first to the 25th of December 2027.</param>
    [Theory]
    [InlineData("2027-12-01", "2027-12-27", 27)]
    [InlineData("2027-12-02", "2027-12-27", 27)]
    [InlineData("2028-12-01", "2028-12-27", 25)]
    public void Calendar_that_runs_gets_a_new_end_but_not_that_of_the_next_year(string start, string end, int expectedDay)
    {
        using var stage = new PopupStage(hasServer: true);
        var (calendar, game) = (EventStarter.StartCalendar(stage), stage.Game);
        var data = PropertiesFileParser.ParsePropertyFileFormat([
            $"adventCalendarEventTrigger.startDate = {start}", $"adventCalendarEventTrigger.endDate = {end}",
            "adventCalendarEventTrigger.contentAssetKey = doors", "adventCalendarEventTrigger.minLevel = 5",
        ]);
        new AdventCalendarEventTrigger(
            game.LiveOps, game.XPLevel, AdventCalendarEventTriggerProperties.Create(data, game.Properties),
            game.Properties.AdventCalendarEventLocalProperties).Start();
        Assert.Equal(new DateTime(2027, 12, expectedDay), calendar.EndTime);
    }

    /// <summary>If the clock was ahead and is corrected, some days occur twice.</summary>
    [Fact]
    public void Calendar_can_be_viewed_after_all_doors_were_opened_before_the_last_day()
    {
        using var stage = new PopupStage(hasServer: true);
        var calendar = EventStarter.StartCalendar(stage);
        for (var door = 0; door < calendar.TotalEventDays; door++)
        {
            Assert.True(calendar.ClaimReward(door, calendar.GetRandomReward()!));
            var node = calendar.Serialize();
            node.Set("HasClaimedRewardToday", false);
            calendar.Release();
            calendar = new AdventCalendarEvent(node, calendar.LiveOpsEvent, stage.Game);
        }
        Assert.Equal((1, false), (calendar.CurrentEventDay, calendar.CanClaimReward));
        stage.Popups.CloseAllPopups(instant: true);
        calendar.OpenEventPopup();
        stage.Window.Show("doors-all-open");
        Assert.IsType<AdventCalendarEventPopup>(stage.View.TopPopup);
    }
}
