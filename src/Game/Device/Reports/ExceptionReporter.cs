using System.Globalization;
using Harborside.Game.Analytics;
using Harborside.Game.Core;

namespace Harborside.Game.Device;

/// <summary>
/// Keeps the latest log lines and screens. After a crash or a hang, it writes them to a file for the developers, without personal data. The
/// next start finds the report of a crash.
/// </summary>
public sealed class ExceptionReporter : IDisposable
{
    private const int LogLines = 200;
    private const string FreshReportKey = "FreshReport";

    private static readonly TimeSpan HangTimeout = TimeSpan.FromSeconds(5);

    private readonly Application _application;
    private readonly List<string> _screens = ScreenView.ScreenBreadcrumbTrail;
    private readonly Queue<string> _log = new();
    private readonly CancellationTokenSource _end = new();
    private readonly PluginBreadcrumbs _calls;
    private readonly string _folder;
    private readonly LogHandler _logHandler;

    public ExceptionReporter(Application application)
    {
        (_application, _calls) = (application, application.GetSingleton<PluginBreadcrumbs>());
        _folder = Path.Combine(application.DataFolder, "Reports");
        _logHandler = new LogHandler(application);
        Log.Logged += StoreLogEntry;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandledException;
        _ = WatchForHangs();
    }

    /// <summary>The crash report of the last run, if any. It is returned only once.</summary>
    public static string? TakeFreshReport()
    {
        var preferences = Application.Current.Preferences;
        var report = preferences.GetString(FreshReportKey, "");
        preferences.SetString(FreshReportKey, "");
        return File.Exists(report) ? report : null;
    }

    /// <summary>Sends a report to the developers, if there is an analytics server and the player has agreed to analytics.</summary>
    public static void Send(string report) => LogHandler.SendCrash(File.ReadAllText(report));

    public void Dispose()
    {
        _end.Cancel();
        Log.Logged -= StoreLogEntry;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandledException;
    }

    /// <summary>Replaces the path of the home folder, because it contains the name of the user.</summary>
    internal static string HideNames(string text) => text.Replace(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "~");

    /// <summary>Writes a report. Returns the path of the file, or null if it can't be written.</summary>
    internal string? Write(string kind, string what)
    {
        try
        {
            Directory.CreateDirectory(_folder);
            var now = DateTime.UtcNow.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture);
            var path = Path.Combine(_folder, $"{kind} {now}.txt");
            File.WriteAllText(path, Describe(what));
            return path;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private string Describe(string what)
    {
        string screens, log;
        lock (_screens)
            screens = string.Join(", ", _screens);
        lock (_log)
            log = string.Join(Environment.NewLine, _log);

        return HideNames($"""
            Harborside {QVBGameConstants.VersionString}
            {Machine.System}, {Machine.Processor}, {Machine.Memory} MB, {_application.Window?.GraphicsName}
            Screens: {screens}
            Calls: {string.Join(", ", _calls.GetBreadcrumbs().Select(static call => call.CompleteTime < 0 ? $"{call.Name} (under way)" : call.Name))}

            {what}

            {log}

            """);
    }

    private void StoreLogEntry(LogEntry entry)
    {
        lock (_log)
        {
            _log.Enqueue($"{entry.Type}: {entry.Text}{(entry.StackTrace == "" ? "" : Environment.NewLine + entry.StackTrace)}");
            if (_log.Count > LogLines)
                _log.Dequeue();
        }
        _logHandler.HandleLog(entry);
    }

    // Fails on all threads except the main thread, because only that one has access to the language and the settings.
    private static void NotifyOfCrash()
    {
        try
        {
            if (Loader.LastSceneRequest is IModelSceneRequest { Model.Game: { } game })
                game.LocalNotificationManager.NotifyOfCrash();
        }
        catch (Exception exception)
        {
            Log.Warning($"[ExceptionReporter] Failed to notify the player of the crash: {exception.Message}");
        }
    }

    private void OnUnhandledException(object sender, UnhandledExceptionEventArgs arguments)
    {
        if (Write("crash", $"{arguments.ExceptionObject}") is { } report)
            _application.Preferences.SetString(FreshReportKey, report);
        NotifyOfCrash();
    }

    private bool ReportHang()
    {
        lock (_screens)
            _logHandler.HandleHang([.. _screens], _calls.GetBreadcrumbs());
        return Write("hang", "No frame for five seconds.") != null;
    }

    private async Task WatchForHangs()
    {
        var (frame, since, isReported) = (-1L, DateTime.UtcNow, false);
        while (!_end.IsCancellationRequested)
        {
            var now = _application.Clock.Frame;
            if (now != frame || _application.IsPaused || _application.HasQuit)
                (frame, since, isReported) = (now, DateTime.UtcNow, false);
            else if (!isReported && DateTime.UtcNow - since > HangTimeout)
                isReported = ReportHang();
            await Task.Delay(1000).ConfigureAwait(false);
        }
    }
}
