using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>
/// Keeps the latest log lines and screens. After a crash or a hang, it writes them to a file for the developers, without personal data. The
/// next start finds the report of a crash.
/// </summary>
public sealed class ExceptionReporter : IDisposable
{
    private const int LogLines = 200;
    private const string FreshReportKey = "FreshReport", InstallIdKey = "InstallId";
    private const int HangTimeout = 5000, HangPollingInterval = 1000;

    private static readonly DebugUtility Debug = new(nameof(ExceptionReporter));

    private readonly Application _application;
    private readonly Queue<string> _log = new();
    private readonly PluginBreadcrumbs _calls;
    private readonly LogMetadata _metadata;
    private readonly string _folder;
    private readonly LogHandler _logHandler;
    private readonly ANRWatchdog _watchdog;

    public ExceptionReporter(Application application)
    {
        _application = application;
        _calls = application.GetSingleton<PluginBreadcrumbs>();
        _metadata = application.GetSingleton<LogMetadata>();
        _folder = Path.Combine(application.DataFolder, "Reports");
        _logHandler = application.GetSingleton<LogHandler>();
        Log.Logged += StoreLogEntry;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandledException;
        var screens = ScreenView.ScreenBreadcrumbTrail;
        _watchdog = new ANRWatchdog(GetGameData, ReportHang, HangTimeout, HangPollingInterval);

        GameData GetGameData()
        {
            lock (screens)
                return new GameData($"{QVBGameVersion.GetCurrentVersion()}", [.. screens]);
        }
    }

    /// <summary>The ID of the installation from which a report comes; empty before the first save has been loaded.</summary>
    public static string InstallId => Application.Current.Preferences.GetString(InstallIdKey, "");

    /// <summary>The player's ID on the older game service; empty before the service has responded.</summary>
    public static string UserId => Application.Current.Preferences.GetString(User.UserIdKey, "");

    /// <summary>The code by which the support team finds the player's reports; empty if the player has none.</summary>
    public static string FriendCode => Application.Current.Preferences.GetString(User.FriendCodeKey, "");

    /// <summary>Stores the ID outside the save, because reports contain it even if no save can be loaded.</summary>
    public static void SetInstallId(string installId) => Application.Current.Preferences.SetString(InstallIdKey, installId);

    /// <inheritdoc cref="SetInstallId"/>
    public static void SetHaldenUserId(string userId) => Application.Current.Preferences.SetString(User.UserIdKey, userId);

    /// <summary>Stores the code outside the save, because players need it if no save can be loaded.</summary>
    public static void SetFriendCode(string code) => Application.Current.Preferences.SetString(User.FriendCodeKey, code);

    /// <summary>Reports an exception after which the game goes on.</summary>
    public static void ReportExceptionWithoutExit(Exception exception)
    {
        Log.Warning($"Handled exception occured: {exception}");
        Application.Current.GetSingleton<LogHandler>().HandleLog(
            new LogEntry(LogType.Exception, $"Handled exception: {exception.Message}", $"{exception}"));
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
        _watchdog.Dispose();
        Log.Logged -= StoreLogEntry;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandledException;
    }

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

    private static string Describe(PluginBreadcrumb call) => call.CompleteTimeSinceStartup < 0 ? $"{call.Name} (under way)" : call.Name;

    private string Describe(string what)
    {
        string log;
        lock (_log)
            log = string.Join(Environment.NewLine, _log);

        return _logHandler.Hide($"""
            Harborside {QVBGameConstants.VersionString}
            {Machine.System}, {Machine.Processor}, {Machine.Memory} MB, {_application.Window?.GraphicsName}
            {_metadata}
            Calls: {string.Join(", ", _calls.GetBreadcrumbs().Select(Describe))}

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
            Debug.LogWarning($"Failed to notify the player of the crash: {exception.Message}");
        }
    }

    private void OnUnhandledException(object sender, UnhandledExceptionEventArgs arguments)
    {
        if (Write("crash", $"{arguments.ExceptionObject}") is { } report)
            _application.Preferences.SetString(FreshReportKey, report);
        NotifyOfCrash();
    }

    private void ReportHang(ANRWatchdogData hang)
    {
        _logHandler.HandleHang(hang);
        Write("hang", "No frame for five seconds.");
    }
}
