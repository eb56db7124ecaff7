using Harborside.Game.Core;

namespace Harborside.Game.Tests.Core;

public sealed class NetworkStateTrackerTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly List<NetworkConnectionState> _reports = [];

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Any_response_of_the_server_counts_as_online_and_none_as_offline()
    {
        var server = new LoopbackServer("HTTP/1.1 500 Broken\r\n\r\n");
        var tracker = new NetworkStateTracker(new RoutineRunner("Test"), server.Address.TrimEnd('/'), _reports.Add);
        _time.Await(() => _reports.Count == 1);
        tracker.ApplicationPause(true);
        tracker.ApplicationPause(false);

        server.Dispose();
        _time.Pass(seconds: 299);
        _time.Await(() => _reports.Count == 3);
        _time.Pass(seconds: 1);
        _time.Await(() => _reports.Count == 4);
        tracker.ApplicationQuit();
        Assert.Equal(
            [
                NetworkConnectionState.Online, NetworkConnectionState.Online, NetworkConnectionState.Background,
                NetworkConnectionState.Offline, NetworkConnectionState.Offline,
            ],
            _reports);
    }
}
