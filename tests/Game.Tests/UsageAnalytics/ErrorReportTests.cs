using System.Collections.Concurrent;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Tests.Backend;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.UsageAnalytics;

/// <summary>What reports about errors, hangs and crashes contain, and which of them reach the server.</summary>
public sealed class ErrorReportTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly TestServer _server;

    public ErrorReportTests() => _server = new TestServer(_time);

    public void Dispose()
    {
        _time.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Errors_are_reported_once_a_second_at_most_and_only_after_consent()
    {
        using var reporter = new ExceptionReporter(_time.Application);
        ServerAddresses.Current.UseOnly(_server.Address);
        Log.Error("Nobody asked for the hen");
        _time.Frames(3);
        LichenAnalytics.SetConsent(isAllowed: true);
        Log.Warning("The hen looks odd");
        Log.Exception(new InvalidOperationException("The hen is on the roof"));
        Log.Exception(new InvalidOperationException("The hen is on the roof"));
        _time.Await(() => ReadReports().Count > 0);
        _time.Frames(30);
        Assert.StartsWith("exception InvalidOperationException: The hen is on the roof", Assert.Single(ReadReports()), StringComparison.Ordinal);
        LichenAnalytics.Release();
    }

    /// <summary>Uses the handler directly, because other tests in this process log errors too.</summary>
    [Fact]
    public void Only_the_first_ten_different_errors_of_a_second_are_reported_and_do_not_hold_back_an_exception()
    {
        var handler = new LogHandler();
        ServerAddresses.Current.UseOnly(_server.Address);
        LichenAnalytics.SetConsent(isAllowed: true);
        for (var hen = 10; hen < 30; hen++)
            handler.HandleLog(new LogEntry(LogType.Error, $"No hen {hen}", ""));
        handler.HandleLog(new LogEntry(LogType.Exception, "The hen is on the roof", ""));
        _time.Frames(3);
        _time.Pass(2);
        handler.HandleLog(new LogEntry(LogType.Error, "No hen 30", ""));
        _time.Await(() => ReadReports().Count >= 12);
        _time.Frames(30);
        Assert.Equal(
            [.. Enumerable.Range(10, 10).Append(30).Select(hen => $"error No hen {hen}"), "exception The hen is on the roof"],
            ReadReports().Select(report => report.Trim()).Order(StringComparer.Ordinal));
        LichenAnalytics.Release();
    }

    /// <summary>The operator finds the reports of a player by the code that the settings show to them.</summary>
    [Fact]
    public void Reports_tell_whose_they_are_without_secrets()
    {
        ServerAddresses.Current.UseOnly(_server.Address);
        var model = new Model();
        model.Device.User.FriendCode = "HENHOUSE";
        model.StartGame();
        LichenAnalytics.SetConsent(isAllowed: true);
        model.Forever.GameServer.WebService.OnReply("userId = 7\nuserKey = LOCKED-HEN");
        var handler = _time.Application.GetSingleton<LogHandler>();
        const string Repeated = "Screen position out of view frustum";
        var secrets = $"No hen at LOCKED-HEN, hen.house@coop.example or {Environment.MachineName}";
        foreach (var text in new[] { "[EGL] No hen", $"{Repeated}: hen 1", $"{Repeated}: hen 2", secrets })
            handler.HandleLog(new LogEntry(LogType.Assert, text, ""));
        handler.HandleHang(new ANRWatchdogData("1", ["a hen house"], []));
        _time.Await(() => Read("SELECT text FROM reports WHERE text LIKE '%hen%'").Count >= 3);
        _time.Frames(30);
        var reports = Read("""
            SELECT player || ' ' || kind || ' ' || text FROM reports
            WHERE text LIKE '%hen%' AND install IN (SELECT install FROM consents WHERE ids LIKE '%HENHOUSE%')
            """);
        Assert.Equal(3, reports.Count);
        Assert.All(reports, report => Assert.StartsWith("7 ", report, StringComparison.Ordinal));
        Assert.Contains(reports, report => report.Contains("No hen at (secret), (address) or (computer)", StringComparison.Ordinal));
        Assert.Contains(
            reports, report => report.Contains("""{"userKey":"","gameVersion":"1","screenViewBreadcrumbs":["a hen house"]""", StringComparison.Ordinal));
        LichenAnalytics.Release();
    }

    [Fact]
    public void A_game_without_new_frames_is_reported_once()
    {
        var hangs = new ConcurrentQueue<ANRWatchdogData>();
        using (new ANRWatchdog(() => new GameData("1", ["shop"]), hangs.Enqueue, timeoutInterval: 20, dataPollingInterval: 1))
        {
            Polling.Until(() => !hangs.IsEmpty, () => Thread.Sleep(1));
            Thread.Sleep(60);
        }
        Assert.Equal(["shop"], Assert.Single(hangs).ScreenViewBreadcrumbs);
    }

    [Fact]
    public void Crash_report_contains_the_last_calls_and_log_lines_but_no_personal_data()
    {
        using var reporter = new ExceptionReporter(_time.Application);
        ScreenView.PushScreenView("shop");
        var calls = _time.Application.GetSingleton<PluginBreadcrumbs>();
        calls.Follow("clipboard_get", () => { });
        Assert.Throws<IOException>(() => calls.Follow("audio_open", () => throw new IOException()));
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        Log.Warning($"The hen has left {home}/coop");
        var report = File.ReadAllText(reporter.Write("crash", "System.Exception: No hen")!);
        ScreenView.PopScreenView("shop");
        Assert.Contains(QVBGameConstants.VersionString, report, StringComparison.Ordinal);
        Assert.Contains("shop", report, StringComparison.Ordinal);
        Assert.Contains("clipboard_get, audio_open (under way)", report, StringComparison.Ordinal);
        Assert.Contains("No hen", report, StringComparison.Ordinal);
        Assert.Contains("The hen has left ~/coop", report, StringComparison.Ordinal);
    }

    // Other tests in this process write to the same log, so only reports of this one are read.
    private List<string> ReadReports() => Read("SELECT kind || ' ' || text FROM reports WHERE text LIKE '% hen %'");

    private List<string> Read(string sql) => _server.Database.Read(sql, row => row.GetString(0));
}
