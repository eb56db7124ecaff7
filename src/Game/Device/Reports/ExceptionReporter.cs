using System.Globalization;
using Harborside.Game.Analytics;
using Harborside.Game.Core;

namespace Harborside.Game.Device;

/// <summary>
/// Remembers the last words of the log and the last screens. When the game falls over or stands still, they become a file that a developer
/// can use; it holds nothing of the player. The next start knows of it.
/// </summary>
public sealed class ExceptionReporter : IDisposable
{
    private const int LogLines = 200;
    private const string FreshReportKey = "FreshReport";

    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(5);

    private readonly Application _application;
    private readonly List<string> _screens = ScreenView.ScreenBreadcrumbTrail;
    private readonly Queue<string> _log = new();
    private readonly CancellationTokenSource _end = new();
    private readonly PluginBreadcrumbs _calls;
    private readonly string _folder;
    private readonly LogHandler _logHandler;

    public ExceptionReporter(Application application)
    {
        (_application, _calls) = (application, application.Own<PluginBreadcrumbs>());
        _folder = Path.Combine(application.DataFolder, "Reports");
        _logHandler = new LogHandler(application);
        Log.Logged += Remember;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandledException;
        _ = WatchForHangs();
    }

    /// <summary>The report that the last run left, once.</summary>
    public static string? TakeFreshReport()
    {
        var preferences = Application.Current.Preferences;
        var report = preferences.GetString(FreshReportKey, "");
        preferences.SetString(FreshReportKey, "");
        return File.Exists(report) ? report : null;
    }

    /// <summary>Sends a report to the makers, if there is a server for it and the player said yes to figures.</summary>
    public static void Send(string report) => LogHandler.SendCrash(File.ReadAllText(report));

    public void Dispose()
    {
        _end.Cancel();
        Log.Logged -= Remember;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandledException;
    }

    /// <summary>Paths hold the player's name.</summary>
    internal static string HideNames(string text) => text.Replace(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "~");

    /// <summary>Writes what is known now. Gives the file, or null where nothing can be written.</summary>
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

    private void Remember(LogEntry entry)
    {
        lock (_log)
        {
            _log.Enqueue($"{entry.Type}: {entry.Text}{(entry.StackTrace == "" ? "" : Environment.NewLine + entry.StackTrace)}");
            if (_log.Count > LogLines)
                _log.Dequeue();
        }
        _logHandler.HandleLog(entry);
    }

    // Only the game's own thread knows the player's language, and whether he wants to be told.
    private static void NotifyOfCrash()
    {
        try
        {
            if (Loader.LastSceneRequest is IModelSceneRequest { Model.Game: { } game })
                game.LocalNotificationManager.NotifyOfCrash();
        }
        catch (Exception exception)
        {
            Log.Warning($"[ExceptionReporter] The player isn't told: {exception.Message}");
        }
    }

    private void OnUnhandledException(object sender, UnhandledExceptionEventArgs arguments)
    {
        if (Write("crash", $"{arguments.ExceptionObject}") is { } report)
            _application.Preferences.SetString(FreshReportKey, report);
        NotifyOfCrash();
    }

    private bool TellOfHang()
    {
        lock (_screens)
            _logHandler.HandleHang([.. _screens], _calls.GetBreadcrumbs());
        return Write("hang", "No frame for five seconds.") != null;
    }

    private async Task WatchForHangs()
    {
        var (frame, since, isTold) = (-1L, DateTime.UtcNow, false);
        while (!_end.IsCancellationRequested)
        {
            var now = _application.Clock.Frame;
            if (now != frame || _application.IsPaused || _application.HasQuit)
                (frame, since, isTold) = (now, DateTime.UtcNow, false);
            else if (!isTold && DateTime.UtcNow - since > LongestSilence)
                isTold = TellOfHang();
            await Task.Delay(1000).ConfigureAwait(false);
        }
    }
}
