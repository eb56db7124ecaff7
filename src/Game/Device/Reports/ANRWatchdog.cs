using System.Text.Json.Serialization;

namespace Harborside.Game.Device;

/// <summary>Notices when the game hangs: when it has drawn no frame for a while, although it isn't paused.</summary>
public sealed class ANRWatchdog : IDisposable
{
    private readonly CancellationTokenSource _end = new();

    /// <param name="getGameData">Called for each hang, on another thread than the game's.</param>
    /// <param name="onHang">Called once for each hang, on the same thread.</param>
    /// <param name="timeoutInterval">After how many milliseconds without a frame the game hangs.</param>
    /// <param name="dataPollingInterval">The milliseconds between two looks at the game.</param>
    public ANRWatchdog(Func<GameData> getGameData, Action<ANRWatchdogData> onHang, int timeoutInterval, int dataPollingInterval)
    {
        var application = Application.Current;
        var calls = application.GetSingleton<PluginBreadcrumbs>();
        _ = calls.Follow("anr_watchdog_create", () => Task.Run(Watch));

        async Task Watch()
        {
            var frame = -1L;
            var since = DateTime.UtcNow;
            var isReported = false;
            while (!_end.IsCancellationRequested)
            {
                var now = application.Clock.Frame;
                if (now != frame || application.IsPaused || application.HasQuit)
                {
                    frame = now;
                    since = DateTime.UtcNow;
                    isReported = false;
                }
                else if (!isReported && (DateTime.UtcNow - since).TotalMilliseconds > timeoutInterval)
                {
                    isReported = true;
                    var (version, screens) = getGameData();
                    onHang(new ANRWatchdogData(version, screens, calls.GetBreadcrumbs()));
                }
                await Task.Delay(dataPollingInterval).ConfigureAwait(false);
            }
        }
    }

    public void Dispose() => _end.Cancel();
}

/// <param name="ScreenViews">The last screens, the oldest first.</param>
public sealed record GameData(string GameVersion, IReadOnlyList<string> ScreenViews);

/// <summary>The report of a hang.</summary>
/// <param name="PluginBreadcrumbs">The last calls of external components, which may have caused the hang.</param>
public sealed record ANRWatchdogData(
    string GameVersion, IReadOnlyList<string> ScreenViewBreadcrumbs, IReadOnlyList<PluginBreadcrumb> PluginBreadcrumbs)
{
    /// <summary>Always empty, because the key is a secret.</summary>
    [JsonPropertyOrder(-1)]
    public string UserKey => "";

    public ANRData AnrData { get; } = new();
}

/// <summary>What the system knows about the program and its threads. .NET has neither, so both lists are empty.</summary>
public sealed record ANRData
{
    public IReadOnlyList<string> AnrProcessData => [];

    public IReadOnlyList<string> ThreadData => [];
}
