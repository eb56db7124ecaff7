using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Foundation;

public sealed class GameClockTests : IDisposable
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    private readonly TestTime _time = new();
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Game_time_runs_on_while_the_game_is_closed()
    {
        var timing = new Timing(new StorageDictionary());
        Assert.Equal(0, timing.GameTime);
        _time.Pass(Hour);
        var save = timing.Serialize();
        _time.Restart(later: Hour);
        timing = new Timing(save);
        Assert.Equal(7200, timing.GameTime, 3);
        Assert.Equal(7200, timing.GetTime(DeltaTimeType.Animation), 3);
        _time.Pass(seconds: 0.5);
        Assert.Equal(0.5f, timing.GetDeltaTime(DeltaTimeType.Game));
    }

    [Fact]
    public void Faster_clock_continues_from_its_time_also_after_a_restart_and_moves_animations()
    {
        var timing = new Timing(new StorageDictionary());
        _time.Pass(Hour);
        timing.SetTimeScale(DeltaTimeType.Game, 0.5);
        Assert.Equal(1, timing.GetTimeScale(DeltaTimeType.Game));
        timing.SetTimeScale(DeltaTimeType.Game, 3);
        Assert.Equal(3600, timing.GameTime, 3);
        _time.Pass(Hour);
        var save = timing.Serialize();
        _time.Restart(later: Hour);
        timing = new Timing(save);
        Assert.Equal((25200, 10800), (Math.Round(timing.GameTime), Math.Round(timing.AnimationTime)));

        timing.SetTimeScale(DeltaTimeType.Unscaled, 2);
        Assert.Equal(["Cannot change the timescale of the Unscaled time group."], _log.Take());
        _time.Root.Add(new TimingView()).Initialize(timing);
        var tweener = _time.Root.Add(new Tweener(Tween.Scale(0, 1).Over(6)) { DeltaTimeType = DeltaTimeType.Game });
        tweener.PlayFromStart();
        _time.Pass(seconds: 1);
        Assert.Equal(3, tweener.Time, 3);
    }

    [Fact]
    public void Times_saved_while_the_clock_was_ahead_do_not_delay_anything()
    {
        var save = new StorageDictionary();
        var ahead = TimeSpan.FromDays(30);
        RestartMachine("ahead", ahead);
        var timing = new Timing(save);
        var daily = new Daily(save, offsetMinutes: 0);
        daily.Begin();
        _time.Pass(Hour);
        timing.Serialize();
        daily.Serialize();

        RestartMachine("right", -ahead);
        timing = new Timing(save);
        Assert.Equal(3600, timing.GameTime, 3);
        _time.Pass(Hour);
        Assert.Equal(7200, timing.GameTime, 3);
        daily = new Daily(save, offsetMinutes: 0);
        Assert.InRange(daily.TimeLeft, TimeSpan.Zero, TimeSpan.FromDays(1));

        // The server can also correct the clock while the game is running.
        daily.Begin();
        daily.EndTimestampUTC = AntiCheatDateTime.UtcNow.AddDays(20);
        _time.Frames();
        _time.Pass(TimeSpan.FromDays(1));
        _time.Frames();
        Assert.Single(daily.Lapses);

        void RestartMachine(string bootId, TimeSpan change)
        {
            _time.Device.BootId = bootId;
            _time.Device.UtcNow += change;
            _time.Restart(later: TimeSpan.Zero);
        }
    }

    [Fact]
    public void Waits_end_in_the_first_frame_after_an_absence()
    {
        var start = AntiCheatDateTime.UtcNow;
        var timing = new Timing(new StorageDictionary());
        var ended = new List<string>();

        IEnumerator Wait(string name, IWait wait)
        {
            yield return wait;
            ended.Add(name);
        }

        _time.Application.StartRoutine(Wait("game", new WaitForGameTimeSeconds(timing, 60)));
        _time.Application.StartRoutine(Wait("trusted", new WaitForUnscaledTimeSeconds(60)));
        _time.Application.StartRoutine(Wait("date", new WaitUntilUTCDateTime(start.AddSeconds(60))));
        _time.Application.StartRoutine(Wait("past", new WaitUntilUTCDateTime(start)));
        _time.Pass(seconds: 59);
        Assert.Equal(["past"], ended);
        _time.Minimise(Hour);
        Assert.Equal(["past", "game", "trusted", "date"], ended);
        _ = new WaitUntilUTCDateTime(DateTime.Now);
        Assert.Equal(["You are starting `WaitUntilUTCDateTime` with a `Local` `DateTimeKind`!"], _log.Take());
    }

    [Fact]
    public void A_day_ends_at_the_next_midnight_plus_the_offset()
    {
        var storage = new StorageDictionary();
        var midnight = AntiCheatDateTime.UtcNow.Date;
        var daily = new Daily(storage, offsetMinutes: 300);
        Assert.True(daily.HasDayLapsed);
        Assert.Equal(TimeSpan.Zero, daily.TimeLeft);
        Assert.False(daily.Serialize().Contains("endTimeStampTicks"));

        daily.Begin();
        Assert.Equal([TimeSpan.Zero], daily.Lapses);
        Assert.Equal(midnight.AddDays(1).AddHours(5), daily.EndTimestampUTC);
        daily.TryLapseDay();
        _time.Pass(daily.TimeLeft);
        Assert.Single(daily.Lapses);
        _time.Frames();
        Assert.Equal(2, daily.Lapses.Count);
        Assert.Equal(midnight.AddDays(2).AddHours(5), daily.EndTimestampUTC);

        daily.Serialize();
        _time.Restart(later: TimeSpan.FromDays(3.5));
        daily = new Daily(storage, offsetMinutes: 300);
        daily.Begin();
        Assert.Equal(2.5, Assert.Single(daily.Lapses).TotalDays, 4);
    }

    [Fact]
    public void A_day_that_ends_before_midnight_begins_only_once()
    {
        var midnight = AntiCheatDateTime.UtcNow.Date;
        var daily = new Daily(new StorageDictionary(), offsetMinutes: -60);
        daily.Begin();
        _time.Pass(daily.TimeLeft);
        _time.Frames(3);
        Assert.Equal(2, daily.Lapses.Count);
        Assert.Equal(midnight.AddDays(1).AddHours(23), daily.EndTimestampUTC);
    }

    private sealed class Daily(StorageDictionary storage, double offsetMinutes)
        : DailyManager(storage, new RoutineRunner("Daily"), offsetMinutes)
    {
        public List<TimeSpan> Lapses { get; } = [];

        public void Begin()
        {
            TryLapseDay();
            StartLapseDayRoutine();
        }

        protected override void OnDayLapsed(TimeSpan elapsed) => Lapses.Add(elapsed);
    }
}
