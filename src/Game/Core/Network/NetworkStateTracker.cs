using System.Collections;

namespace Harborside.Game.Core;

public enum NetworkConnectionState
{
    Undetermined = 0,
    Online = 1,
    Offline = 2,
    Background = 3,
}

/// <summary>Checks every few minutes whether the player is online. Each report applies to the time since the previous one.</summary>
public sealed class NetworkStateTracker
{
    private const float WaitTime = 300;

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(5);

    private readonly Action<NetworkConnectionState> _report;
    private readonly string _url;
    private readonly Routine? _routine;
    private NetworkConnectionState _lastState;

    /// <param name="server">The address of the server to contact; if it is empty, the state remains undetermined.</param>
    public NetworkStateTracker(RoutineRunner routineRunner, string server, Action<NetworkConnectionState> report)
    {
        _report = report;
        _url = $"{server}/time.html";
        if (server != "")
            _routine = routineRunner.BeginRoutine(Probe());
    }

    public void ApplicationPause(bool isPaused) => _report(isPaused ? _lastState : NetworkConnectionState.Background);

    public void ApplicationQuit()
    {
        _report(_lastState);
        _routine?.Stop();
    }

    private IEnumerator Probe()
    {
        while (true)
        {
            using (var request = WebRequest.Post(_url, []))
            {
                (request.Timeout, request.TimeoutRestartsWithProgress) = (Timeout, true);
                yield return request.Send();
                var hasNoResponse = request.Result is WebResult.ConnectionError && request.ResponseCode == 0;
                _lastState = request.HasTimedOut || hasNoResponse ? NetworkConnectionState.Offline : NetworkConnectionState.Online;
            }
            _report(_lastState);
            yield return new WaitSeconds(WaitTime);
        }
    }
}
