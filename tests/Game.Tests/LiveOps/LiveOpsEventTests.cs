using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Core;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Events as servers send them, valid and invalid ones, and their effects in the game.</summary>
public sealed class LiveOpsEventTests : IDisposable
{
    private readonly TestTime _time = new(new DateTime(2027, 1, 20, 8, 0, 0, DateTimeKind.Utc));
    private readonly LogCapture _log = new();
    private readonly AnalyticsCapture _analytics = new();
    private Model _model = new();

    public LiveOpsEventTests() => TestTutorials.SkipBeginning(_model.StartGame());

    private Harborside.Game.LiveOps.LiveOps LiveOps => _model.Game!.Get<Harborside.Game.LiveOps.LiveOps>();

    private IReadOnlyList<LiveOpsEvent> Events => LiveOps.LiveOpsEventsManager.Timeline.LiveOpsEvents;

    private WeeklyChallengesEvent? CurrentWeek => _model.Game!.WeeklyChallengesEventManager.CurrentEvent;

    public void Dispose()
    {
        _analytics.Dispose();
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Experience_is_multiplied_while_the_event_runs_even_after_a_restart()
    {
        var query = LiveOps.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP);
        Receive(Record(1, "MultipliedXPEvent", startDay: 1, endDay: 3, """, "multiplier": 1.5, "pre_start_days": 0.5"""));
        var states = new List<LiveOpsEvent.State>();
        Events[0].StateChangedEvent += (_, state) => states.Add(state);
        Assert.Equal((LiveOpsEvent.State.Pending, 1), (Events[0].CurrentState, LiveOps.GetXPMultiplier()));

        _time.Pass(TimeSpan.FromHours(13));
        Assert.Equal((Events[0], null), (query.TrackedEvent, query.ActiveEvent));
        _time.Pass(TimeSpan.FromHours(13));
        Assert.Equal((Events[0], 1.5m), (query.ActiveEvent, LiveOps.GetXPMultiplier()));
        Assert.Equal([LiveOpsEvent.State.PreStart, LiveOpsEvent.State.Active], states);
        Assert.Contains(
            _analytics.Take(),
            text => text.StartsWith("liveops_event_participated event_id=1 event_type=ExtraXP time_remaining_seconds=1", StringComparison.Ordinal));

        Restart();
        Assert.Equal(1.5m, LiveOps.GetXPMultiplier());
        Assert.DoesNotContain(_analytics.Take(), text => text.StartsWith("liveops_event", StringComparison.Ordinal));

        _time.Pass(TimeSpan.FromDays(2));
        _time.Frames(2);
        Assert.Equal(1, LiveOps.GetXPMultiplier());
        Assert.Empty(Events);

        // The server prolongs it, but too late. The other one is over, too.
        Receive(
            Record(1, "MultipliedXPEvent", startDay: -3, endDay: 2, """, "multiplier": 1.5"""),
            Record(2, "MultipliedXPEvent", startDay: -3, endDay: -1, """, "multiplier": 1.5"""));
        Assert.Empty(Events);
        AssertNoProblems();
    }

    [Fact]
    public void An_event_that_ended_early_keeps_its_end_when_the_server_sends_it_again()
    {
        var record = Record(1, "MultipliedXPEvent", startDay: 0, endDay: 3, """, "multiplier": 1.5, "end_announcement_key": "missing" """);
        Receive(record);
        _time.Frames(2);
        Events[0].ForceExpireEvent();
        var end = Events[0].EndDateTime;
        Receive(record);
        Assert.Equal(end, Events[0].EndDateTime);
    }

    [Fact]
    public void An_event_that_ended_early_does_not_run_again_after_the_clock_was_set_back()
    {
        var record = Record(1, "MultipliedXPEvent", startDay: -2, endDay: 4, """, "multiplier": 1.5""");
        Receive(record);
        _time.Frames(2);
        Events[0].ForceExpireEvent();
        _time.Frames(2);
        Assert.Empty(Events);

        _time.Device.BootId = "another start of the computer";
        Restart(TimeSpan.FromDays(-1));
        Receive(record);
        Assert.Empty(Events);
    }

    [Fact]
    public void Invalid_event_does_not_prevent_the_others()
    {
        Receive(
            "7",
            """{ "event_type": "Announcement" }""",
            """{ "id": 2, "minimum_days_played": 0, "event_type": "Announcement", "start_timestamp": "soon", "end_timestamp": 1800000000 }""",
            """{ "id": 2, "minimum_days_played": 0, "event_type": "Announcement", "start_timestamp": 1, "end_timestamp": 99999999999999 }""",
            """{ "id": 4, "minimum_days_played": 0, "event_type": "Announcement", "start_timestamp": 0, "end_timestamp": 1900000000 }""",
            Record(2, "Announcement", startDay: 2, endDay: 1),
            Record(2, "announcement", startDay: 1, endDay: 2),
            Record(2, "BuildingSaleEvent", startDay: 1, endDay: 2, """, "building_type": "Castles", "building_cost_type": "Cash" """),
            Record(2, "SingleIAPSaleEvent", startDay: 1, endDay: 2, """, "iap_suffix": "nothing_like_it" """),
            Record(3, "Announcement", startDay: 1, endDay: 2, """, "announcement_key": "../../../etc", "pre_start_days": 1e300 """));
        Assert.Equal([4, 3], Events.Select(liveOpsEvent => liveOpsEvent.Id));
        Assert.Equal(["Unknown #2: Unknown LiveOpsEventType string: 'announcement'"], TakeProblems());

        LiveOps.LiveOpsEventsWebManager.ParseWebRequest("[]");
        Assert.StartsWith("Can't deserialize LiveOpsEvents JSON", Assert.Single(TakeProblems()), StringComparison.Ordinal);
    }

    [Fact]
    public void Events_run_even_if_listeners_fail()
    {
        var manager = LiveOps.LiveOpsEventsManager;
        manager.Timeline.LiveOpsEventAddedEvent += static liveOpsEvent =>
        {
            liveOpsEvent.LiveOpsEventStartedEvent += static _ => throw new InvalidOperationException("No button");
            throw new InvalidOperationException("No picture");
        };
        manager.TimelineUpdatedEvent += static () => throw new InvalidOperationException("No popup");
        Receive(Record(1, "Announcement", startDay: 0, endDay: 2), Record(2, "MultipliedXPEvent", 0, 1, """, "multiplier": 1.5"""));
        Assert.Equal((2, false), (Events.Count, manager.IsUpdatingTimeline));
        _time.Pass(TimeSpan.FromDays(3));
        _time.Frames(2);
        Assert.Empty(Events);
    }

    [Fact]
    public void Request_contains_the_version_the_country_and_the_ids_of_the_player()
    {
        string? form = null;
        using var server = new LoopbackServer(async (request, stream) =>
        {
            if (request.StartsWith("POST / ", StringComparison.Ordinal))
                form = request.Split("\r\n\r\n")[1];
            await stream.WriteAsync("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray());
        });
        _time.Restart(TimeSpan.Zero);
        ServerAddresses.Current.UseOnly(server.Address.TrimEnd('/'));
        _model = new Model();
        _model.StartGame();
        _time.Await(() => form != null);
        Assert.Equal(
            ["gameId", "platform", "gameVersion", "countryCode", "installId", "save-id"], form!.Split('&').Select(field => field.Split('=')[0]));
        Assert.Contains($"&installId={_model.Device.User.InstallId}&", form, StringComparison.Ordinal);
    }

    [Fact]
    public void Event_can_be_changed_before_its_announcement_and_afterwards_only_its_end()
    {
        Receive(Record(1, "MultipliedXPEvent", startDay: 3, endDay: 5, """, "multiplier": 1.5"""));
        Receive(Record(1, "MultipliedXPEvent", startDay: 1, endDay: 2, """, "multiplier": 2"""));
        _time.Pass(TimeSpan.FromDays(1.5));
        Assert.Equal(2, LiveOps.GetXPMultiplier());

        Receive(Record(1, "MultipliedXPEvent", startDay: -1, endDay: 4, """, "multiplier": 3"""));
        _time.Pass(TimeSpan.FromDays(3));
        Assert.Equal(2, LiveOps.GetXPMultiplier());

        Receive("""{ "id": 1, "cancelled": true }""");
        Assert.Empty(Events);
        AssertNoProblems();
    }

    [Fact]
    public void Running_event_continues_after_a_restart_even_if_the_next_one_is_announced_already()
    {
        Receive(
            Record(1, "MultipliedXPEvent", startDay: 1, endDay: 3, """, "multiplier": 1.5"""),
            Record(2, "MultipliedXPEvent", startDay: 3, endDay: 5, """, "multiplier": 2, "pre_start_days": 1.6"""));
        Receive(Record(1, "MultipliedXPEvent", startDay: 1, endDay: 2.9, """, "multiplier": 1.25"""));
        _time.Pass(TimeSpan.FromDays(1.5));
        Assert.Equal(1.25m, LiveOps.GetXPMultiplier());
        Restart();
        Assert.Equal(1.25m, LiveOps.GetXPMultiplier());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void New_weekly_challenges_start_after_the_last_ones_have_ended(bool isClosedMeanwhile)
    {
        const string Challenges = """
            , "content_asset_key": "laps", "properties": ["challengesEvent.target = 20", "challengesEvent.cooldownDurationsHours = [1]",
              "challengesEvent.buildingReward = treeHouse", "lap.type = weeklyChallenge", "lap.questType = Collect", "lap.randomTargets = [40]",
              "lap.randomRewards = [Gold,1]", "lap.eventRewardAmount = [10]", "lap.skipPrice = Gold,5"]
            """;
        Receive(
            Record(1, "WeeklyChallengesEvent", startDay: 0, endDay: 6, Challenges),
            Record(2, "WeeklyChallengesEvent", startDay: 7, endDay: 13, Challenges));
        if (isClosedMeanwhile)
        {
            Restart(TimeSpan.FromDays(7.5));
        }
        else
        {
            _time.Pass(TimeSpan.FromDays(6.5));
            _time.Frames(2);
            Assert.Null(CurrentWeek);
            _time.Pass(TimeSpan.FromDays(1));
        }
        _time.Frames(2);
        Assert.Equal(2, CurrentWeek?.LiveOpsEvent.Id);
    }

    [Fact]
    public void Sale_of_gold_leaves_out_packs_that_only_contain_some_gold_besides()
    {
        Receive(Record(1, "MultiCurrencyIAPSaleEvent", startDay: 0, endDay: 2, """, "iap_type": "Gold" """));
        var sale = Assert.IsType<MultiCurrencyIAPSaleEvent>(Assert.Single(Events));
        Assert.Equal(
            ["gold_1", "gold_2", "gold_3", "gold_4"],
            _model.Game!.Get<IAPStore>().Catalog.GetProducts(sale.IsRelevantForStoreProduct).Select(product => product.GameProductName));
    }

    [Fact]
    public void Sale_lowers_the_prices_that_it_names_while_it_runs()
    {
        var game = _model.Game!;
        var (cottage, bakery) =
            (game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!, game.Properties.BuildingPropertiesList.GetBuildingProperties("bakery")!);
        var block = game.IslandsManager.Islands[0].ExpansionManager.AllExpansionBlocks.First(block => block!.CanPurchase)!;
        var usual = GetPrices();
        Receive(
            Record(1, "BuildingSaleEvent", 0, 2, """
                , "building_cost_type": "CashAndGold", "building_type": "Residential", "discount_type": "PurchasePrice", "discount_multiplier": 0.01
                """),
            Record(2, "ExpansionSaleEvent", 0, 1, """, "discount_type": "cash" """));
        var lower = GetPrices();
        Assert.Equal((usual[0].ApplyDiscount(0.1m), usual[1], usual[2]), (lower[0], lower[1], lower[2]));
        Assert.Equal((usual[3].ApplyDiscount(0.5m), usual[4]), (lower[3], lower[4]));

        // The announcement of the end may still be loading, but the prices are the usual ones again.
        _time.Pass(TimeSpan.FromDays(2));
        Assert.Equal(usual, GetPrices());

        Currency[] GetPrices() =>
        [
            game.BuildingsManager.GetConstructionPrice(cottage), game.BuildingsManager.GetInstantConstructionPrice(cottage),
            game.BuildingsManager.GetConstructionPrice(bakery), block.SaleCashPrice, block.SaleGoldPrice,
        ];
    }

    private static string Record(long id, string type, double startDay, double endDay, string more = "")
    {
        var now = (AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        return $$"""
            { "id": {{id}}, "minimum_days_played": 0, "event_type": "{{type}}", "start_timestamp": {{(long)(now + (startDay * 86400))}},
              "end_timestamp": {{(long)(now + (endDay * 86400))}}{{more}} }
            """;
    }

    private void Receive(params string[] records) =>
        LiveOps.LiveOpsEventsWebManager.ParseWebRequest($$"""{ "sales": [{{string.Join(',', records)}}] }""");

    private IReadOnlyList<string> TakeProblems()
    {
        string[] problems = [.. _log.Entries.Where(entry => entry.Type is not LogType.Log).Select(entry => entry.Text)];
        _log.Take();
        return problems;
    }

    private void AssertNoProblems() => Assert.Empty(TakeProblems());

    private void Restart(TimeSpan later = default)
    {
        _model.StorageController.Save();
        _time.Restart(later);
        _model = new Model();
        _model.StartGame();
    }
}
