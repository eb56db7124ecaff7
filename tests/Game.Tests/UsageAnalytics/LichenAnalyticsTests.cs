using System.Globalization;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Core;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.UsageAnalytics;

/// <summary>Which analytics events and consents reach the server.</summary>
public sealed class LichenAnalyticsTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly TestServer _server;

    public LichenAnalyticsTests() => _server = new TestServer(_time);

    public void Dispose()
    {
        _time.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Without_a_server_nothing_is_stored()
    {
        new Model().StartGame();
        _time.Application.Quit();
        Assert.False(Directory.Exists(Path.Combine(_time.Application.DataFolder, "LichenAnalytics")));
        Assert.False(File.Exists(Path.Combine(_time.Application.DataFolder, "consent.dat")));
    }

    [Fact]
    public void Consent_and_its_withdrawal_are_sent_to_the_server()
    {
        new TessaroConsentManager("https://harbor.example/terms").Question!.LeftButton!.Action!();
        var accepted = $"{new DateTimeOffset(AntiCheatDateTime.UtcNow).ToUnixTimeSeconds()}";

        // The consent is given without a connection, so it is sent after the next start.
        var model = new Model();
        model.StartGame();
        LichenAnalytics.SetConsent(isAllowed: false);
        LichenAnalytics.SetConsent(isAllowed: true);
        _time.Restart(later: TimeSpan.FromHours(1));
        ServerAddresses.Current.UseOnly(_server.Address);
        model = new Model();
        model.StartGame();
        AwaitConsent("1");

        // The player withdraws the consent.
        _time.Restart(later: TimeSpan.FromHours(1));
        ServerAddresses.Current.UseOnly(_server.Address);
        model = new Model();
        model.StartGame();
        LichenAnalytics.SetConsent(isAllowed: false);
        AwaitConsent("0");
        Assert.Equal([model.Device.User.InstallId], Read("SELECT DISTINCT install FROM consents"));
        Assert.Equal([accepted], Read("SELECT DISTINCT terms || '' FROM consents"));
        Assert.False(LichenAnalytics.HasConsent);

        // The consent is sent again when the town gets its id with the first save, so only the newest row counts.
        void AwaitConsent(string given) =>
            _time.Await(() => Read("SELECT given || '' FROM consents ORDER BY rowid DESC LIMIT 1").SequenceEqual([given]));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void First_answer_is_sent_once_the_installation_is_known_and_only_if_the_player_agrees(bool isAllowed)
    {
        ServerAddresses.Current.UseOnly(_server.Address);
        LichenAnalytics.SetConsent(isAllowed);
        _time.Frames(60);
        var model = new Model();
        model.StartGame();
        _time.Frames(60);
        Assert.Equal(isAllowed ? [model.Device.User.InstallId] : [], Read("SELECT DISTINCT install FROM consents"));
    }

    [Fact]
    public void After_consent_events_reach_the_server_even_those_from_before_a_restart()
    {
        ServerAddresses.Current.UseOnly(_server.Address);
        new Model().StartGame();
        Analytics.LogEvent("before_consent");
        LichenAnalytics.SetConsent(isAllowed: true);
        Analytics.LogEvent("hens_counted", ("hens", 7), ("speckled", true), ("weight", 1.5), ("name", "Hütte"), ("nothing", null));
        _time.Restart(later: TimeSpan.FromHours(1));

        ServerAddresses.Current.UseOnly(_server.Address);
        new Model().StartGame();
        AwaitEvent("hens_counted");
        AwaitEvent("session");
        Assert.Equal(["""{"hens":7,"speckled":true,"weight":1.5,"name":"H\u00FCtte"}"""], Read("SELECT parameters FROM analytics WHERE name = 'hens_counted'"));
        var names = Read("SELECT name FROM analytics");
        Assert.DoesNotContain("before_consent", names);
        Assert.Single(names, "first_open");
        Assert.Single(names, "consent_changed");

        // These are reported during the start, before a game session exists.
        Assert.Empty(new[] { "uuid", "device_info", "session" }.Except(names));
        LichenAnalytics.SetConsent(isAllowed: false);
        Analytics.LogEvent("after_refusal");
        _time.Pass(60);
        Assert.DoesNotContain("after_refusal", Read("SELECT name FROM analytics"));

        // The server hears of the refusal when the player agrees again.
        LichenAnalytics.SetConsent(isAllowed: true);
        _time.Await(() => Read("SELECT name FROM analytics WHERE name = 'consent_changed'").Count == 3);

        // After a quiet time, nothing waits for the next interval.
        _time.Pass(30);
        var now = _time.Application.Clock.RealTime;
        Analytics.LogEvent("hen");
        _time.Await(() => Read("SELECT name FROM analytics WHERE name = 'hen'").Count == 1);
        Assert.InRange(_time.Application.Clock.RealTime - now, 0, 5);
    }

    /// <summary>The game and the analytics service each measure the time.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(150)]
    public void Time_played_is_reported_completely_and_only_once(int seconds)
    {
        using var events = new AnalyticsCapture();
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        LichenAnalytics.SetConsent(isAllowed: true);
        new Model().StartGame();
        for (var second = 0; second < seconds; second++)
            _time.Pass(1);
        _time.Application.Quit();
        var reports = events.Take();
        Assert.Equal((seconds * 1000, seconds * 1000), (Sum("tx_engagement value="), Sum("engagement seconds=")));

        long Sum(string report) => reports.Where(entry => entry.StartsWith(report, StringComparison.Ordinal))
            .Sum(entry => long.Parse(entry[report.Length..], CultureInfo.InvariantCulture));
    }

    [Fact]
    public void Properties_are_part_of_all_events_until_they_are_removed()
    {
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        LichenAnalytics.SetConsent(isAllowed: true);
        LichenAnalytics.SetUserProperty(LichenUserPropertyType.Campaign, "poster", "hens");
        LichenAnalytics.SetUserProperty(LichenUserPropertyType.Campaign, "poster", "");
        UserProperties.SetUserProperty("hens", 7);
        Analytics.LogEvent("first");
        LichenAnalytics.Release();
        LichenAnalytics.Initialize();
        Analytics.LogEvent("second");
        LichenAnalytics.RemoveUserProperty(LichenUserPropertyType.Campaign, "poster");
        LichenAnalytics.Release();
        UserProperties.SetUserProperty("hens", "");
        LichenAnalytics.Initialize();
        Analytics.LogEvent("third");
        LichenAnalytics.Release();
        SaveFile.TryLoad(Path.Combine(_time.Application.DataFolder, "LichenAnalytics", "LichenAnalytics.dat"), out var file);
        var events = file.Root.GetStorageDict("EventQueue").GetQueueModel("PendingEvents", saved =>
        {
            var hens = saved.GetStorageDict("UserProperties").GetStorageDict("hens").Get("IntValue", 0L);
            return $"{saved.Get("EventName", "")} {saved.GetStorageDict("CampaignProperties")} {hens}";
        });
        Assert.Equal(["first {poster:{StringValue:hens}} 7", "second {poster:{StringValue:hens}} 7", "third {} 0"], events.Where(IsOwn));

        static bool IsOwn(string? text) => text?.Split(' ')[0] is "first" or "second" or "third";
    }

    [Fact]
    public void File_of_a_version_that_stored_plain_values_is_replaced()
    {
        var path = Path.Combine(_time.Application.DataFolder, "LichenAnalytics", "LichenAnalytics.dat");
        var file = SaveFile.New(path);
        var hens = new Dictionary<string, object?> { ["hens"] = 7L, ["name"] = "Hütte" };
        file.Root.Data["UserProperties"] = new Dictionary<string, object?> { ["UserProperties"] = hens };
        file.Root.Data["EventQueue"] = new Dictionary<string, object?>
        {
            ["PendingEvents"] = new List<object?> { null, new Dictionary<string, object?> { ["EventName"] = "old", ["EventParams"] = hens } },
        };
        file.Save();
        ServerAddresses.Current.UseOnly(_server.Address);
        LichenAnalytics.SetConsent(isAllowed: true);
        AwaitEvent("first_open");
        Assert.Equal(["{}"], Read("SELECT parameters FROM analytics WHERE name = 'old'"));
        LichenAnalytics.Release();
    }

    [Fact]
    public void Without_a_connection_only_the_newest_events_are_kept()
    {
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        LichenAnalytics.SetConsent(isAllowed: true);
        Analytics.LogEvent("oldest_hen");
        for (var hen = 0; hen < 10_000; hen++)
            Analytics.LogEvent("hen");
        LichenAnalytics.Release();
        Assert.Equal(SaveError.None, SaveFile.TryLoad(Path.Combine(_time.Application.DataFolder, "LichenAnalytics", "LichenAnalytics.dat"), out var file));
        var names = file.Root.GetStorageDict("EventQueue").GetQueueModel("PendingEvents", saved => saved.Get("EventName", ""));
        Assert.Equal(Enumerable.Repeat("hen", 10_000), names);
    }

    [Fact]
    public void Server_sets_how_many_events_are_sent_and_when()
    {
        File.WriteAllText(_server.GetPath("analytics.json"), """{"sendIntervalSeconds": 1000, "maxQueueLength": 4, "chunkSize": 1}""");
        ServerAddresses.Current.UseOnly(_server.Address);
        LichenAnalytics.SetConsent(isAllowed: true);

        // Pausing the game saves the settings at once. No time passes, because that could cause other events.
        var file = Path.Combine(_time.Application.DataFolder, "LichenAnalytics", "LichenAnalytics.dat");
        _time.Await(() =>
        {
            _time.Pass(TimeSpan.Zero);
            _time.Minimise(TimeSpan.Zero);
            return File.ReadAllText(file).Contains("chunkSize", StringComparison.Ordinal);
        });
        Analytics.LogEvent("hens");
        _time.Pass(30);
        _time.Frames(10);
        Assert.Empty(Read("SELECT name FROM analytics"));

        // The fourth event fills the queue: two are sent at once, and the others after the next interval.
        Analytics.LogEvent("more_hens");
        _time.Await(() => Read("SELECT name FROM analytics").Count > 0);
        _time.Frames(10);
        Assert.Equal(["first_open", "consent_changed"], Read("SELECT name FROM analytics"));
        _time.Pass(1001);
        _time.Await(() => Read("SELECT name FROM analytics").Contains("more_hens"));
        LichenAnalytics.Release();
    }

    // Gives the server time to respond.
    private void PassSlowly()
    {
        Thread.Sleep(2);
        _time.Pass(0.2);
    }

    private void AwaitEvent(string name) =>
        Polling.Until(() => Read("SELECT name FROM analytics").Contains(name), PassSlowly, name);

    private List<string> Read(string sql) => _server.Database.Read(sql, row => row.GetString(0));
}
