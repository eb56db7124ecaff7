namespace Harborside.Engine.Tests;

public sealed class ClockTests : IDisposable
{
    private readonly Headless _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Play_time_stops_during_a_pause_whose_length_is_known_at_its_end()
    {
        var clock = _game.Application.Clock;
        var heard = 0.0;
        _game.Application.PauseChanged += _ => heard = clock.RealTime;
        _game.Frames(1, seconds: 1);
        _game.Application.SetPaused(true);
        _game.Time.Advance(TimeSpan.FromMinutes(10));
        _game.Application.SetPaused(false);
        Assert.Equal(601, heard, 6);

        _game.Frames(1, seconds: 1);
        Assert.Equal((602, 601), (Math.Round(clock.RealTime, 6), Math.Round(clock.RealDelta, 6)));
        Assert.Equal((2, 1), (Math.Round(clock.Time, 6), Math.Round(clock.Delta, 6)));
    }

    [Fact]
    public void Uptime_and_boot_id_are_read_from_the_system()
    {
        var time = new SystemTime();
        Assert.InRange(time.Uptime, TimeSpan.FromSeconds(1), TimeSpan.FromDays(10_000));
        if (OperatingSystem.IsLinux())
            Assert.Equal(36, time.BootId?.Length);
    }
}
