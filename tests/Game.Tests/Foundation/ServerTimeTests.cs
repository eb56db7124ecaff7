namespace Harborside.Game.Tests.Foundation;

public sealed class ServerTimeTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void A_server_corrects_the_time()
    {
        using var server = new LoopbackServer("HTTP/1.1 200 OK\r\nDate: Tue, 06 Jan 2026 12:30:00 GMT\r\n\r\n");
        var clock = new TrustedClock(_time.Application, server.Address.TrimEnd('/'));
        var sources = new List<TimestampSource>();
        clock.Confirmed += sources.Add;
        _time.Await(() => !clock.IsAskingServer);
        Assert.Equal([TimestampSource.Server], sources);
        Assert.Equal(new DateTime(2026, 1, 6, 12, 30, 0, DateTimeKind.Utc), clock.UtcNow);
        Assert.Equal(DateTimeKind.Utc, clock.UtcNow.Kind);
    }

    [Fact]
    public void A_reply_without_a_time_changes_nothing()
    {
        using var server = new LoopbackServer("HTTP/1.1 200 OK\r\n\r\n");
        var clock = new TrustedClock(_time.Application, server.Address.TrimEnd('/'));
        _time.Await(() => !clock.IsAskingServer);
        Assert.Equal(["[AntiCheatDateTime] Could not parse '' to a 'DateTime'."], _log.Take());
        Assert.Equal(TimestampSource.Guess, clock.Source);
    }

    [Fact]
    public void Time_is_requested_a_hundred_times_at_most_and_only_while_the_game_has_the_focus()
    {
        using var silent = new LoopbackServer((_, _) => Task.Delay(Timeout.Infinite));
        var clock = new TrustedClock(_time.Application, silent.Address.TrimEnd('/'));
        for (var visit = 1; visit <= 100; visit++)
        {
            Assert.True(clock.IsAskingServer);
            _time.Application.SetFocus(false);
            Assert.False(clock.IsAskingServer);
            _time.Application.SetFocus(true);
        }
        Assert.False(clock.IsAskingServer);
    }
}
