using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Foundation;

public sealed class TrustedClockTests : IDisposable
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private readonly TestTime _time = new();
    private readonly DateTime _start;

    public TrustedClockTests()
    {
        _start = _time.Device.UtcNow;
        Assert.Equal(_start, AntiCheatDateTime.UtcNow);
        Assert.Equal(TimestampSource.Guess, AntiCheatDateTime.LastConfirmedTimestampSource);
    }

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Time_only_advances_between_frames()
    {
        _time.Device.Advance(Hour);
        Assert.Equal(_start, AntiCheatDateTime.UtcNow);
        _time.Application.RunFrame();
        Assert.Equal(_start + Hour, AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void Changes_of_the_device_clock_do_not_change_the_trusted_time()
    {
        _time.Device.UtcNow += Day;
        _time.Minimise(Hour);
        Assert.Equal(_start + Hour, AntiCheatDateTime.UtcNow);
        Assert.Equal(TimestampSource.Device, AntiCheatDateTime.LastConfirmedTimestampSource);
        Assert.Equal(_start + Day + 3 * Hour, AntiCheatDateTime.ConvertToSystemDateTime(_start + 3 * Hour, DateTimeKind.Utc));

        _time.Device.UtcNow += Day;
        _time.Restart(later: Hour);
        Assert.Equal(_start + 2 * Hour, AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void Event_handlers_see_the_new_time_when_the_player_returns()
    {
        var times = new List<DateTime>();
        _time.Application.FocusChanged += hasFocus => times.Add(AntiCheatDateTime.UtcNow);
        _time.Application.PauseChanged += isPaused => times.Add(AntiCheatDateTime.UtcNow);
        _time.Minimise(Hour);
        Assert.Equal([_start, _start, _start + Hour, _start + Hour], times);
    }

    [Fact]
    public void Device_clock_is_used_after_a_restart_of_the_machine()
    {
        _time.Device.BootId = "second";
        _time.Device.Uptime = 5 * Hour;
        _time.Device.UtcNow += Day;
        _time.Restart(later: Hour);
        Assert.Equal(_start + Day + Hour, AntiCheatDateTime.UtcNow);
        Assert.Equal(TimestampSource.Guess, AntiCheatDateTime.LastConfirmedTimestampSource);
    }

    [Fact]
    public void Device_clock_is_used_after_each_start_if_the_system_cannot_tell_that_it_was_restarted()
    {
        _time.Device.BootId = null;
        _time.Restart(later: Hour);
        Assert.Equal(_start + Hour, AntiCheatDateTime.UtcNow);
        _time.Device.UtcNow += Day;
        _time.Minimise(Hour);
        Assert.Equal(_start + 2 * Hour, AntiCheatDateTime.UtcNow);
        _time.Restart(later: Hour);
        Assert.Equal(_time.Device.UtcNow, AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void Correction_of_a_wrong_device_clock_takes_effect_after_a_restart_of_the_machine()
    {
        _time.Device.UtcNow += 400 * Day;
        _time.Minimise(Hour);
        _time.Restart(later: Hour);
        Assert.Equal(_start + 2 * Hour, AntiCheatDateTime.UtcNow);

        _time.Device.BootId = "second";
        _time.Restart(later: Hour);
        Assert.Equal(_time.Device.UtcNow, AntiCheatDateTime.UtcNow);
    }

    [Theory]
    [InlineData("LastConfirmedDateTime", long.MaxValue)]
    [InlineData("LastConfirmedSystemDateTime", 0L)]
    [InlineData("LastConfirmedDeviceUptime", long.MinValue)]
    [InlineData("LastConfirmedDeviceUptime", "text")]
    public void Device_clock_is_used_if_the_saved_confirmation_is_invalid(string key, object value)
    {
        _time.Restart(later: Hour);
        Assert.Equal(SaveError.None, SaveFile.TryLoad(AntiCheatDateTime.SaveFilePath, out var file));
        file.Root.Data[key] = value;
        file.Save();
        _time.Device.UtcNow += Day;
        _time.Restart(later: Hour);
        Assert.Equal(_time.Device.UtcNow, AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void Many_restarts_lose_no_time()
    {
        for (var run = 0; run < 10; run++)
        {
            _time.Restart(later: TimeSpan.FromSeconds(10.7));
            _time.Minimise(TimeSpan.FromSeconds(0.6));
        }
        Assert.Equal(_start.AddSeconds(113), AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void Time_stays_exact_after_days_of_frames()
    {
        // A sum of frame times with 32 bits would have become inexact by then.
        _time.Pass(7 * Day);
        _time.Frames(60 * 60);
        Assert.InRange((AntiCheatDateTime.UtcNow - _start - 7 * Day).TotalSeconds, 59.99, 60.01);
    }
}
