using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>
/// Sends errors and hangs to the developers, with a description of the machine, the last screens, and IDs that tell whose they are, but no
/// secrets. This only happens if there is a server for them and the player has agreed to analytics. Each second, the same error is sent at most
/// once, and at most ten different ones.
/// </summary>
internal sealed partial class LogHandler
{
    private const double LogCooldownSeconds = 1;
    private const int MaxTextLength = 50_000;

    // Version 3.30 of the shader language, which all machines have.
    private const int ShaderLevel = 33;

    // Of each type, so that errors don't hold back exceptions. The server refuses the requests of an address that sends too many.
    private const int MaxReportsPerCooldown = 10;

    // Errors that contain one of these texts are caused by drivers and bad connections.
    private static readonly string[] NeverReported = ["[EGL]", "Could not pull cloud storage: (TimedOut)"];

    // Errors with these texts tend to repeat, so only the first one of a run is reported.
    private static readonly string[] ReportedOnce =
    [
        "Screen position out of view frustum", "Attempting to complete future before FCM initialized", "Remote Config: Fetch encountered an error",
    ];

    private static readonly Regex ComputerName = new($@"\b{Regex.Escape(Environment.MachineName)}\b", RegexOptions.IgnoreCase);

    private static readonly string Home = Environment.GetFolderPath(
        Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);

    private static readonly JsonSerializerOptions CamelCase = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    private readonly Application _application = Application.Current;
    private readonly HashSet<string> _reportedOnce = [];

    // The reports of the last second, with the time at which each was sent.
    private readonly Dictionary<(LogType Type, string Text), double> _lastReports = [];

    [GeneratedRegex(@"[\w.+-]+@[\w-]+(\.[\w-]+)+")]
    private static partial Regex EmailAddress { get; }

    private static bool IsAllowed => HaldenServerUrl.ErrorUrl != "" && LichenAnalytics.HasConsent == true;

    /// <summary>The secrets that no report may contain, whatever the game has logged. Null before they are loaded.</summary>
    public SecretStore? Secrets { get; set; }

    /// <summary>Replaces secrets, e-mail addresses, the name of the computer, and the home folder, whose path contains the name of the user.</summary>
    public string Hide(string text) => ComputerName.Replace(
        EmailAddress.Replace((Secrets?.Hide(text) ?? text).Replace(Home, "~"), "(address)"), "(computer)");

    /// <summary>Can be called from any thread.</summary>
    public void HandleLog(LogEntry entry)
    {
        if (entry.Type is LogType.Error or LogType.Assert or LogType.Exception && !NeverReported.Any(entry.Text.Contains))
            _application.Post(() => Report(entry));
    }

    /// <summary>Sends the crash report of the last run.</summary>
    /// <param name="text">The report, which contains the screens of that run.</param>
    public static void SendCrash(string text) => Send(text, screens: "", isCrash: true);

    /// <summary>Reports that the game didn't respond for a while. The report is sent when the game runs again.</summary>
    public void HandleHang(ANRWatchdogData hang) => _application.Post(() =>
    {
        if (!IsAllowed)
            return;
        Log.Warning("Sending ANR webrequest");
        WebRequest.Post(HaldenServerUrl.AnrUrl, new Dictionary<string, string>
        {
            ["uid"] = ExceptionReporter.InstallId,
            ["userId"] = ExceptionReporter.UserId,
            ["data"] = JsonSerializer.Serialize(hang, CamelCase),
        }).Send();
    });

    private static void Send(string text, string screens, bool isCrash)
    {
        if (!IsAllowed)
            return;
        var screen = Application.Current.Screen;
        var window = Application.Current.Window;
        var device = DeviceInfo.Current;
        WebRequest.Post(HaldenServerUrl.ErrorUrl, new Dictionary<string, string>
        {
            ["uid"] = ExceptionReporter.InstallId,
            ["userId"] = ExceptionReporter.UserId,
            ["game_version"] = $"{QVBGameVersion.GetCurrentVersion()}",
            ["version_release"] = Machine.System,
            ["brand"] = "Kestrel",
            ["manufacturer"] = window?.GraphicsVendor ?? "",
            ["model"] = Machine.Model,
            ["opengl_details"] = string.Create(
                CultureInfo.InvariantCulture,
                $"[device_id:{device.GraphicsDeviceID}; device_name:{device.GraphicsDeviceName}; version:{window?.GraphicsVersion}; "
                + $"memory:{device.GraphicsMemorySize}; shaderlevel:{ShaderLevel}; max_texture_size:{window?.MaxTextureSize}]"),
            ["product"] = $"{Machine.Type}",
            ["screen_width"] = $"{(int)screen.Size.X}",
            ["screen_height"] = $"{(int)screen.Size.Y}",
            ["screen_dpi"] = screen.Density.ToString(CultureInfo.InvariantCulture),
            ["stacktrace"] = text[..Math.Min(text.Length, MaxTextLength)],
            ["screen_breadcrumb_trail"] = screens,
            ["log"] = isCrash ? "exception" : "error",
        }).Send();
        if (isCrash)
            Analytics.Crashed();
    }

    private void Report(LogEntry entry)
    {
        if (!IsAllowed || Array.Find(ReportedOnce, entry.Text.Contains) is { } repeated && !_reportedOnce.Add(repeated))
            return;
        var now = _application.Clock.RealTime;
        foreach (var (old, time) in _lastReports)
        {
            if (now - time > LogCooldownSeconds)
                _lastReports.Remove(old);
        }
        if (_lastReports.Keys.Count(report => report.Type == entry.Type) >= MaxReportsPerCooldown)
            return;
        var text = Hide($"{entry.Text}\n{entry.StackTrace}");
        if (!_lastReports.TryAdd((entry.Type, text), now))
            return;
        Send(text, ScreenView.GetScreenBreadcrumbTrailText(@"\n"), isCrash: entry.Type is LogType.Exception);
    }
}
