using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Analytics;

/// <summary>What the makers hear, and what they don't.</summary>
public sealed class FiguresTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly TestServer _server;

    public FiguresTests() => _server = new TestServer(_time);

    public void Dispose()
    {
        _time.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Without_a_server_nobody_is_asked_and_nothing_is_kept()
    {
        var game = new Model().StartGame();
        Assert.False(IsAsked(game));
        _time.Application.Quit();
        Assert.False(Directory.Exists(Path.Combine(_time.Application.DataFolder, "LichenAnalytics")));
        Assert.False(File.Exists(Path.Combine(_time.Application.DataFolder, "consent.dat")));
    }

    [Fact]
    public void The_server_knows_who_said_yes_and_who_took_it_back()
    {
        new TermsOfUse("https://harbor.example/terms").CreateQuestion(() => { }).LeftButton!.Action!();
        var accepted = $"{new DateTimeOffset(AntiCheatDateTime.UtcNow).ToUnixTimeSeconds()}";

        // A no is nobody's business, and what the server missed it hears later.
        var model = new Model();
        model.StartGame();
        Answer(isAllowed: false);
        Answer(isAllowed: true);
        _time.Restart(later: TimeSpan.FromHours(1));
        ServerAddresses.Current.UseOnly(_server.Address);
        model = new Model();
        model.StartGame();
        AwaitConsent("1");

        // The answer stays the same, and so does what the server knows.
        _time.Restart(later: TimeSpan.FromHours(1));
        ServerAddresses.Current.UseOnly(_server.Address);
        model = new Model();
        model.StartGame();
        Answer(isAllowed: false);
        AwaitConsent("0");
        _time.Frames(60);
        var known = Read("SELECT ids FROM consents").Count;
        Answer(isAllowed: false);
        _time.Frames(60);
        Assert.Equal(known, Read("SELECT ids FROM consents").Count);
        Assert.Equal([model.Device.User.InstallId], Read("SELECT DISTINCT install FROM consents"));
        Assert.Equal([accepted], Read("SELECT DISTINCT terms || '' FROM consents"));
        Assert.False(LichenAnalytics.HasConsent);

        void Answer(bool isAllowed) => LichenAnalytics.SetConsent(isAllowed);

        // A town that gets its name meanwhile is told too.
        void AwaitConsent(string given) =>
            _time.Await(() => Read("SELECT given || '' FROM consents ORDER BY rowid DESC LIMIT 1").SequenceEqual([given]));
    }

    [Fact]
    public void After_a_yes_events_reach_the_servers_tables_also_those_from_before_a_restart()
    {
        ServerAddresses.Current.UseOnly(_server.Address);
        TestTutorials.SkipBeginning(new Model().StartGame());
        _time.Restart(later: TimeSpan.FromHours(1));

        ServerAddresses.Current.UseOnly(_server.Address);
        var game = new Model().StartGame();
        AnalyticsEvents.LogEvent("before_the_answer");
        Answer(game);
        AnalyticsEvents.LogEvent("hens_counted", ("hens", 7), ("speckled", true), ("weight", 1.5), ("name", "Hütte"), ("nothing", null));
        _time.Restart(later: TimeSpan.FromHours(1));

        ServerAddresses.Current.UseOnly(_server.Address);
        game = new Model().StartGame();
        Assert.False(IsAsked(game));
        AwaitEvent("hens_counted");
        AwaitEvent("session");
        Assert.Equal(["""{"hens":7,"speckled":true,"weight":1.5,"name":"H\u00FCtte"}"""], Read("SELECT parameters FROM figures WHERE name = 'hens_counted'"));
        var names = Read("SELECT name FROM figures");
        Assert.DoesNotContain("before_the_answer", names);
        Assert.Single(names, "first_open");
        Assert.Single(names, "consent_changed");

        // What a start reports before there is a game.
        Assert.Empty(new[] { "uuid", "device_info", "session" }.Except(names));
        LichenAnalytics.SetConsent(isAllowed: false);
        AnalyticsEvents.LogEvent("after_a_no");
        _time.Pass(60);
        Assert.DoesNotContain("after_a_no", Read("SELECT name FROM figures"));
    }

    [Fact]
    public void Without_a_connection_only_the_newest_events_are_kept()
    {
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        LichenAnalytics.SetConsent(isAllowed: true);
        AnalyticsEvents.LogEvent("oldest_hen");
        for (var hen = 0; hen < 10_000; hen++)
            AnalyticsEvents.LogEvent("hen");
        LichenAnalytics.Release();
        Assert.Equal(SaveError.None, SaveFile.TryLoad(Path.Combine(_time.Application.DataFolder, "LichenAnalytics", "LichenAnalytics.dat"), out var file));
        var names = file.Root.GetStorageDict("EventQueue").GetQueueModel("PendingEvents", saved => saved.Get("EventName", ""));
        Assert.Equal(Enumerable.Repeat("hen", 10_000), names);
    }

    [Fact]
    public void The_server_says_how_much_travels_at_once()
    {
        File.WriteAllText(_server.GetPath("figures.json"), """{"sendIntervalSeconds": 1000, "maxQueueLength": 4, "chunkSize": 1}""");
        ServerAddresses.Current.UseOnly(_server.Address);
        LichenAnalytics.SetConsent(isAllowed: true);

        // A game that pauses saves at once, and no time passes that would bring figures of its own.
        var file = Path.Combine(_time.Application.DataFolder, "LichenAnalytics", "LichenAnalytics.dat");
        _time.Await(() =>
        {
            _time.Away(TimeSpan.Zero);
            return File.ReadAllText(file).Contains("chunkSize", StringComparison.Ordinal);
        });
        AnalyticsEvents.LogEvent("hens");
        _time.Pass(30);
        _time.Frames(10);
        Assert.Empty(Read("SELECT name FROM figures"));

        // The fourth is one too many: two leave, and the others have time again.
        AnalyticsEvents.LogEvent("more_hens");
        _time.Await(() => Read("SELECT name FROM figures").Count > 0);
        _time.Frames(10);
        Assert.Equal(["first_open", "consent_changed"], Read("SELECT name FROM figures"));
        _time.Pass(1001);
        _time.Await(() => Read("SELECT name FROM figures").Contains("more_hens"));
        LichenAnalytics.Release();
    }

    [Fact]
    public void Errors_reach_the_server_once_a_second_and_only_after_a_yes()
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

    [Fact]
    public void A_fall_leaves_a_report_with_the_last_words_and_nothing_of_the_player()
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
        Assert.Contains("Calls: clipboard_get, audio_open (under way)", report, StringComparison.Ordinal);
        Assert.Contains("No hen", report, StringComparison.Ordinal);
        Assert.Contains("The hen has left ~/coop", report, StringComparison.Ordinal);
    }

    private static bool IsAsked(Harborside.Game.Core.Game game) =>
        game.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "figures_consent");

    // He is asked after all that greets him.
    private void Answer(Harborside.Game.Core.Game game)
    {
        Polling.Until(() => IsAsked(game), () =>
        {
            game.PopupManager.CloseAllPopups();
            _time.Pass(10);
        });
        ((GenericPopupRequest)game.PopupManager.TopPopupRequest!).LeftButton!.Action!();
    }

    // No faster than the server answers.
    private void PassSlowly()
    {
        Thread.Sleep(2);
        _time.Pass(0.2);
    }

    private void AwaitEvent(string name) =>
        Polling.Until(() => Read("SELECT name FROM figures").Contains(name), PassSlowly, name);

    // The log belongs to the whole program, in which other tests run too.
    private List<string> ReadReports() => Read("SELECT kind || ' ' || text FROM reports WHERE text LIKE '%hen%'");

    private List<string> Read(string sql) => _server.Host.Reports.Database.Read(sql, row => row.GetString(0));
}
