using System.Globalization;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>The computer starts with a wrong date, the player plays for ten minutes, and on the next day the date is right again.</summary>
public sealed class WrongDateTests : IDisposable
{
    private readonly TestTime _time = new(new DateTime(2027, 12, 4, 18, 0, 0, DateTimeKind.Utc));
    private Model _model = new();

    public WrongDateTests()
    {
        ServerAddresses.Current.UseEmbeddedServer();
        TestTutorials.SkipBeginning(_model.StartGame());
        EventStarter.ReachLevelOfCalendar(Game);
        Play();

        // The weekly challenges begin when the player has played for three days.
        for (var evening = 0; evening < 4; evening++)
            Restart(days: 1);
    }

    private Game Game => _model.Game!;

    private AdventCalendarEvent? Calendar => Game.AdventCalendarEventManager.CurrentEvent;

    private int OpenDoors => Enumerable.Range(0, Calendar?.TotalEventDays ?? 0).Count(door => Calendar!.HasIndexBeenClaimed(door) != null);

    public void Dispose() => _time.Dispose();

    [Theory]
    [InlineData(30)]
    [InlineData(365)]
    public void Events_take_place_after_the_date_was_too_late(int days)
    {
        PlayWithDate(_time.Device.UtcNow.AddDays(days));
        for (var evening = 0; evening < 25; evening++)
        {
            Restart(days: 1);

            // They pause on Mondays.
            var challenges = Game.WeeklyChallengesEventManager.CurrentEvent;
            Assert.True(
                challenges?.LiveOpsEvent.IsActive == true || AntiCheatDateTime.UtcNow.DayOfWeek is DayOfWeek.Monday,
                $"No weekly challenges on {AntiCheatDateTime.UtcNow}");
        }
        Assert.True(Game.PresentsEventManager.CurrentEvent?.LiveOpsEvent.IsActive);
    }

    [Theory]
    [InlineData("2015-01-01")]
    [InlineData("2026-01-01")]
    [InlineData("2027-12-28")]
    [InlineData("2028-01-08")]
    public void Calendar_keeps_its_open_doors_after_an_evening_with_a_wrong_date(string date)
    {
        Assert.Equal(5, OpenDoors);
        PlayWithDate(DateTime.Parse($"{date} 00:01Z", CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal));
        Restart(days: 1);
        Assert.Equal(6, OpenDoors);
    }

    private void PlayWithDate(DateTime date)
    {
        var error = date - _time.Device.UtcNow;
        (_time.Device.BootId, _time.Device.UtcNow) = ("wrong", date);
        Restart(days: 0);
        (_time.Device.BootId, _time.Device.UtcNow) = ("right", _time.Device.UtcNow - error);
    }

    private void Restart(double days)
    {
        _model.StorageController.Save();
        _time.Restart(TimeSpan.FromDays(days));
        ServerAddresses.Current.UseEmbeddedServer();
        _model = new Model();
        _model.StartGame();
        Play();
    }

    private void Play()
    {
        var hasCalendarArrived = false;
        Game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsManager.TimelineUpdatedEvent += () => hasCalendarArrived = true;
        _time.Await(() => hasCalendarArrived);
        for (var frame = 0; frame < 20; frame++)
        {
            _time.Pass(30);
            Game.PopupManager.CloseAllPopups(instant: true);
        }
        if (Calendar is { } calendar && calendar.GetRandomReward() is { } reward)
            calendar.ClaimReward(Enumerable.Range(0, calendar.TotalEventDays).First(door => calendar.HasIndexBeenClaimed(door) == null), reward);
    }
}
