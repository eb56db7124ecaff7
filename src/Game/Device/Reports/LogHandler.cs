using System.Globalization;
using System.Text.Json;
using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Core;

namespace Harborside.Game.Device;

/// <summary>
/// Sends errors and hangs to the developers, with a description of the machine and the last screens. This only happens if there is an
/// analytics server and the player has agreed to analytics. Each second, the same error is sent at most once, and at most ten different ones.
/// </summary>
internal sealed class LogHandler(Application application)
{
    private const double LogCooldownSeconds = 1;
    private const int MaxTextLength = 50_000;

    // Of each type, so that errors don't hold back exceptions. The server refuses the requests of an address that sends too many.
    private const int MaxReportsPerCooldown = 10;

    // The reports of the last second, with the time at which each was sent.
    private readonly Dictionary<(LogType Type, string Text), double> _lastReports = [];

    private static string? Server =>
        ServerAddresses.Current.Analytics is { Length: > 0 } server && LichenAnalytics.HasConsent == true ? server : null;

    /// <summary>Can be called from any thread.</summary>
    public void HandleLog(LogEntry entry)
    {
        if (entry.Type is LogType.Error or LogType.Exception)
            application.Post(() => Report(entry));
    }

    /// <summary>Sends the crash report of the last run.</summary>
    /// <param name="text">The report, which contains the screens of that run.</param>
    public static void SendCrash(string text) => Send(text, screens: [], isCrash: true);

    /// <summary>Reports that the game didn't respond for a while. The report is sent when the game runs again.</summary>
    /// <param name="screens">The last screens before the hang.</param>
    /// <param name="calls">The last calls of external components, which may have caused the hang.</param>
    public void HandleHang(IReadOnlyList<string> screens, IReadOnlyList<PluginBreadcrumb> calls) => application.Post(() =>
    {
        if (Server is not { } server)
            return;
        var data = JsonSerializer.Serialize(new Dictionary<string, object>
        {
            ["userKey"] = "",
            ["gameVersion"] = QVBGameConstants.VersionString,
            ["screenViewBreadcrumbs"] = screens,
            ["pluginBreadcrumbs"] = calls.Select(static call => new Dictionary<string, object?>
            {
                ["name"] = call.Name,
                ["startTimeSinceStartup"] = call.StartTime,
                ["completeTimeSinceStartup"] = call.CompleteTime,
                ["metadata"] = null,
            }),
            ["anrData"] = new Dictionary<string, string[]> { ["anrProcessData"] = [], ["threadData"] = [] },
        });
        WebRequest.Post($"{server}/anr.php", new Dictionary<string, string> { ["data"] = data }).Send();
    });

    private static void Send(string text, IEnumerable<string> screens, bool isCrash)
    {
        if (Server is not { } server)
            return;
        var (screen, window) = (Application.Current.Screen, Application.Current.Window);
        WebRequest.Post($"{server}/error.php", new Dictionary<string, string>
        {
            ["game_version"] = QVBGameConstants.VersionString,
            ["version_release"] = Machine.System,
            ["manufacturer"] = window?.GraphicsVendor ?? "",
            ["model"] = Machine.Model,
            ["opengl_details"] = $"[device_name:{window?.GraphicsName}; version:{window?.GraphicsVersion}]",
            ["product"] = $"{Machine.Type}",
            ["screen_width"] = $"{(int)screen.Size.X}",
            ["screen_height"] = $"{(int)screen.Size.Y}",
            ["screen_dpi"] = screen.Density.ToString(CultureInfo.InvariantCulture),
            ["stacktrace"] = text[..Math.Min(text.Length, MaxTextLength)],
            ["screen_breadcrumb_trail"] = string.Join(@"\n", screens.Reverse().Select((name, index) => $"{index + 1}. {name}")),
            ["log"] = isCrash ? "exception" : "error",
        }).Send();
        if (isCrash)
            AnalyticsEvents.LogEvent("exceptionreport");
    }

    private void Report(LogEntry entry)
    {
        if (Server == null)
            return;
        var now = application.Clock.RealTime;
        foreach (var (old, time) in _lastReports)
        {
            if (now - time > LogCooldownSeconds)
                _lastReports.Remove(old);
        }
        if (_lastReports.Keys.Count(report => report.Type == entry.Type) >= MaxReportsPerCooldown)
            return;
        var text = ExceptionReporter.HideNames($"{entry.Text}\n{entry.StackTrace}");
        if (!_lastReports.TryAdd((entry.Type, text), now))
            return;
        Send(text, ScreenView.ScreenBreadcrumbTrail, isCrash: entry.Type is LogType.Exception);
    }
}
