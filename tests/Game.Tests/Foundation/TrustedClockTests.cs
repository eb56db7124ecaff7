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
    public void Time_moves_with_the_frames_and_stands_still_within_one()
    {
        _time.Device.Advance(Hour);
        Assert.Equal(_start, AntiCheatDateTime.UtcNow);
        _time.Application.RunFrame();
        Assert.Equal(_start + Hour, AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void The_device_clock_moves_nothing()
    {
        _time.Device.UtcNow += Day;
        _time.Away(Hour);
        Assert.Equal(_start + Hour, AntiCheatDateTime.UtcNow);
        Assert.Equal(TimestampSource.Device, AntiCheatDateTime.LastConfirmedTimestampSource);
        Assert.Equal(_start + Day + 3 * Hour, AntiCheatDateTime.ConvertToSystemDateTime(_start + 3 * Hour, DateTimeKind.Utc));

        _time.Device.UtcNow += Day;
        _time.Restart(later: Hour);
        Assert.Equal(_start + 2 * Hour, AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void Who_hears_of_the_return_reads_the_new_time_already()
    {
        var heard = new List<DateTime>();
        _time.Application.FocusChanged += hasFocus => heard.Add(AntiCheatDateTime.UtcNow);
        _time.Application.PauseChanged += isPaused => heard.Add(AntiCheatDateTime.UtcNow);
        _time.Away(Hour);
        Assert.Equal([_start, _start, _start + Hour, _start + Hour], heard);
    }

    [Fact]
    public void After_a_restart_of_the_machine_the_device_clock_has_to_be_believed()
    {
        _time.Device.BootId = "second";
        _time.Device.Uptime = 5 * Hour;
        _time.Device.UtcNow += Day;
        _time.Restart(later: Hour);
        Assert.Equal(_start + Day + Hour, AntiCheatDateTime.UtcNow);
        Assert.Equal(TimestampSource.Guess, AntiCheatDateTime.LastConfirmedTimestampSource);
    }

    [Fact]
    public void A_wrong_clock_that_was_put_right_puts_the_date_right_when_the_machine_starts_again()
    {
        _time.Device.UtcNow += 400 * Day;
        _time.Away(Hour);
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
    public void Without_a_possible_confirmation_the_device_clock_is_believed_as_at_first(string key, object value)
    {
        _time.Restart(later: Hour);
        Assert.Equal(SaveError.None, SaveFile.TryLoad(Path.Combine(_time.Application.DataFolder, "progress.dat"), out var file));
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
            _time.Away(TimeSpan.FromSeconds(0.6));
        }
        Assert.Equal(_start.AddSeconds(113), AntiCheatDateTime.UtcNow);
    }

    [Fact]
    public void Days_of_frames_add_up_exactly()
    {
        // What a 32-bit sum of frames would have lost by then.
        _time.Pass(7 * Day);
        _time.Frames(60 * 60);
        Assert.InRange((AntiCheatDateTime.UtcNow - _start - 7 * Day).TotalSeconds, 59.99, 60.01);
    }
}
