using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Analytics;

/// <summary>What the makers hear, and what they don't.</summary>
public sealed class FiguresTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly TestServer _server = new();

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
    }

    [Fact]
    public void After_a_yes_events_reach_the_servers_tables_also_those_from_before_a_restart()
    {
        Servers.Current.UseOnly(_server.Address);
        var game = new Model().StartGame();
        AnalyticsEvents.LogEvent("before_the_answer");
        Answer(game);
        AnalyticsEvents.LogEvent("hens_counted", ("hens", 7), ("speckled", true), ("weight", 1.5), ("name", "Hütte"), ("nothing", null));
        _time.Restart(later: TimeSpan.FromHours(1));

        Servers.Current.UseOnly(_server.Address);
        game = new Model().StartGame();
        Assert.False(IsAsked(game));
        _time.Await(() => Read("SELECT name FROM figures").Contains("hens_counted"));
        Assert.Equal(["""{"hens":7,"speckled":true,"weight":1.5,"name":"H\u00FCtte"}"""], Read("SELECT parameters FROM figures WHERE name = 'hens_counted'"));
        Assert.Contains("first_open", Read("SELECT name FROM figures"));
        Assert.DoesNotContain("before_the_answer", Read("SELECT name FROM figures"));
    }

    [Fact]
    public void A_fall_leaves_a_report_with_the_last_words_and_nothing_of_the_player()
    {
        using var reporter = new ExceptionReporter(_time.Application);
        ScreenView.PushScreenView("shop");
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        Log.Warning($"The hen has left {home}/coop");
        var report = File.ReadAllText(reporter.Write("crash", "System.Exception: No hen")!);
        ScreenView.PopScreenView("shop");
        Assert.Contains(QVBGameConstants.VersionString, report, StringComparison.Ordinal);
        Assert.Contains("shop", report, StringComparison.Ordinal);
        Assert.Contains("No hen", report, StringComparison.Ordinal);
        Assert.Contains("The hen has left ~/coop", report, StringComparison.Ordinal);
    }

    private static bool IsAsked(Harborside.Game.Core.Game game) =>
        game.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "figures_consent");

    // He is asked when he has played for a while and nobody else speaks.
    private void Answer(Harborside.Game.Core.Game game)
    {
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        Patience.Await(() => IsAsked(game), () => _time.Pass(10));
        while (game.PopupManager.TopPopupRequest is { } top)
        {
            if (top is GenericPopupRequest { AnalyticsScreenName: "figures_consent" } question)
            {
                question.LeftButton!.Action!();
                return;
            }
            game.PopupManager.ClosePopup(top);
        }
    }

    private List<string> Read(string sql) => _server.Database.Read(sql, row => row.GetString(0));
}
