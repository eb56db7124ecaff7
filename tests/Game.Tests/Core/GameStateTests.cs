using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Core;

public sealed class GameStateTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly PopupManager _popups = new();
    private readonly GameState _state;

    public GameStateTests() => _state = Load(new StorageDictionary());

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Play_time_counts_while_the_game_runs()
    {
        for (var frame = 0; frame < 3005; frame++)
            _time.Pass(0.1);
        Assert.Equal((5, 297), (_state.MinutesPlayedInThisSession, _state.SecondsPlayedInThisSession));
        Assert.Equal((5, 1), (_state.TotalMinutesPlayed.Value, _state.TotalFiveMinuteSessions.Value));

        _time.Minimise(TimeSpan.FromHours(8));
        _time.Pass(70);
        Assert.Equal((7, 1), (_state.TotalMinutesPlayed.Value, _state.TotalFiveMinuteSessions.Value));
    }

    [Fact]
    public void Totals_that_differ_from_those_of_the_islands_are_corrected()
    {
        using var log = new LogCapture();
        _state.AddGlobalPopulation(20);
        _state.AddGlobalPopulation(-5);
        _state.AddGlobalJobs(7);
        _state.CorrectGlobalIslandStatsIfNeeded(population: 15, housing: 0, happiness: 0, employees: 0, jobs: 8);
        Assert.Equal(["Global jobs value is incorrect. Correcting..."], log.Take());

        var reloaded = Load(_state.Serialize());
        Assert.Equal((15, 8), (reloaded.GlobalPopulation.Value, reloaded.GlobalJobs.Value));
    }

    [Fact]
    public void Time_is_counted_for_the_connection_state_that_is_reported_at_its_end()
    {
        _time.Pass(90.9);
        _state.TrackNetworkConnectionState(NetworkConnectionState.Online);
        _time.Pass(30);
        _state.TrackNetworkConnectionState(NetworkConnectionState.Background);
        var saved = _state.Serialize();
        Assert.Equal((90L, 30L, 0L), (saved.Get("OnlineTime", 0L), saved.Get("BackgroundTime", 0L), saved.Get("OfflineTime", 0L)));
    }

    [Fact]
    public void Player_is_told_about_a_newer_version_if_the_server_reports_one()
    {
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        Assert.Null(Receive("update_available = false"));

        // Without a download page, the button only closes the message.
        var notice = Receive("update_available = True")!;
        Assert.Equal("update_available", notice.AnalyticsScreenName);
        Assert.Null(notice.LeftButton!.Action);

        GenericPopupRequest? Receive(string reply)
        {
            game.GameServer.WebService.OnReply(reply);

            // The message opens only some time after the start of the game.
            _time.Pass(TimeSpan.FromMinutes(10));
            _time.Frames(2);
            return game.PopupManager.TopPopupRequest as GenericPopupRequest;
        }
    }

    [Fact]
    public void A_newer_version_is_announced_every_two_days_at_most()
    {
        _state.ShowUpdate(force: false);
        _state.ShowUpdate(force: false);
        Assert.Single(_popups.OpenedPopupRequests);
        _popups.CloseAllPopups();

        _time.Pass(TimeSpan.FromHours(47));
        var reloaded = Load(_state.Serialize());
        reloaded.ShowUpdate(force: false);
        Assert.Empty(_popups.OpenedPopupRequests);
        _time.Pass(TimeSpan.FromHours(1));
        reloaded.ShowUpdate(force: false);
        Assert.Single(_popups.OpenedPopupRequests);
        _popups.CloseAllPopups();
        reloaded.ShowUpdate(force: true);
        Assert.Single(_popups.OpenedPopupRequests);
    }

    private GameState Load(StorageDictionary storage) =>
        new(storage, _popups, new RoutineRunner("Game"), new GameStats(new StorageDictionary()));
}
