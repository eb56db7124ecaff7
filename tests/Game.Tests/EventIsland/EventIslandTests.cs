using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Core;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;
using Harborside.Server;
using Harborside.Simulator;

namespace Harborside.Game.Tests.EventIsland;

/// <summary>An event island with the game data of the server's calendar.</summary>
public sealed class EventIslandTests : IDisposable
{
    private readonly TestTime _time = new(new DateTime(2027, 1, 20, 8, 0, 0, DateTimeKind.Utc));
    private readonly LogCapture _log = new();
    private readonly AnalyticsCapture _analytics = new();
    private Model _model = new();

    public EventIslandTests()
    {
        TestTutorials.SkipBeginning(_model.StartGame());
        EventIslandSimulation.Announce(Game);
        _time.Frames(2);
    }

    private Game Game => _model.Game!;

    private EventIslandEvent? Event => Game.EventIslandEventManager.CurrentEvent;

    private Harborside.Game.EventIsland.EventIsland Island => Event!.EventIsland!;

    public void Dispose()
    {
        _analytics.Dispose();
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Event_island_has_its_own_currency_cranes_and_warehouse()
    {
        var cash = Game.Balance.GetValue(CurrencyType.Cash);
        Event!.OpenEventIsland();
        Event.OpenEventIsland();
        Assert.Equal((60, 2, 7), (Event.EventCash, Event.CraneManager!.AvailableCranes, Event.BuildingWarehouseManager!.AllBuildingsCount));
        var bar = Place("campBar");
        Assert.Equal((1, 6), (Event.CraneManager.AvailableCranes, Event.BuildingWarehouseManager.AllBuildingsCount));

        Restart(TimeSpan.FromMinutes(2));
        Assert.Equal((1, 6), (Event.CraneManager!.AvailableCranes, Event.BuildingWarehouseManager!.AllBuildingsCount));
        _time.Pass(TimeSpan.FromMinutes(2));
        bar = Assert.Single(Island.GridObjectCollection.Buildings);
        bar.OnPressed();
        Assert.Equal((BuildingState.Normal, 2), (bar.State, Event.CraneManager.AvailableCranes));

        var block = Island.ExpansionManager.AllExpansionBlocks.Single(land => land.IsPlayerUnlockable);
        Assert.Equal(new Currency(CurrencyType.EventIsland_Currency1, 40), block.SaleCashPrice);
        block.TryPurchase(block.SaleCashPrice);
        Assert.Equal((true, 20, cash), (block.Unlocked, Event.EventCash, Game.Balance.GetValue(CurrencyType.Cash)));

        bar.MoveToWarehouse();
        Assert.Equal("campBar", Assert.Single(Event.BuildingWarehouseManager.StoredBuildings).Name);
        Assert.Empty(Game.BuildingWarehouseManager.StoredBuildings);
        Assert.Equal(1, _analytics.Take().Count(text => text.StartsWith("event_island_joined", StringComparison.Ordinal)));
        AssertNoProblems();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Minutes_on_the_island_count_when_the_player_quits(bool isMinimised)
    {
        Event!.OpenEventIsland();
        _time.Pass(TimeSpan.FromMinutes(10));
        if (isMinimised)
        {
            _time.Application.SetPaused(true);
            _time.Device.Advance(TimeSpan.FromMinutes(10));
        }
        Restart(TimeSpan.FromMinutes(10));
        Assert.Equal(10, Event!.MinutesPlayedRounded);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Uncollected_chests_are_paid_once_at_the_end_wherever_the_player_is(bool isGameClosed)
    {
        Event!.OpenEventIsland();
        Place("campBar");
        Game.Balance.EarnCurrencies(new Currency(CurrencyType.EventIsland_Currency1, 10_000), CurrenciesEarnedReason.Unknown);
        while (Island.ExpansionManager.AllExpansionBlocks.FirstOrDefault(land => land.IsPlayerUnlockable) is { } block)
            block.TryPurchase(block.SaleCashPrice);
        Assert.Equal(12, Island.UncollectedChests.Count());
        var request = new MoveBuildingBuilderRequest(Island.GridObjectCollection.Buildings[0]);
        Game.PopupManager.CloseAllPopups();
        Game.PopupManager.RequestSinglePopup(new BuildConfirmPopupRequest(Island.BuildingBuilder, request, moveCameraToTarget: false));

        if (isGameClosed)
            Restart(TimeSpan.FromDays(6));
        else
            _time.Pass(TimeSpan.FromDays(6));
        _time.Frames(2);

        Assert.Null(Event);
        Assert.Null(Game.IslandsManager.CurrentIsland as Harborside.Game.EventIsland.EventIsland);
        Assert.False(Game.PopupManager.IsPopupRequested<BuildConfirmPopupRequest>());
        Assert.True(Game.PopupManager.IsPopupRequested<EndOfEventPopupRequest>());
        Assert.Equal(["figurehead", "thePrompt"], Game.BuildingWarehouseManager.NewBuildings.Select(building => building.Name).Order());
        Assert.Equal((10, 3), (Game.Balance.GetValue(CurrencyType.SilverKey), Game.Balance.GetValue(CurrencyType.GoldKey)));
        Assert.Equal(0, Game.Balance.GetValue(CurrencyType.EventIsland_Currency1));

        Restart(TimeSpan.FromDays(1));
        Assert.Null(Event);
        Assert.Equal(2, Game.BuildingWarehouseManager.NewBuildings.Count);
        AssertNoProblems();
    }

    [Fact]
    public void Chest_whose_popup_is_open_is_paid_once_even_if_the_event_collects_it()
    {
        Event!.OpenEventIsland();
        Game.Balance.EarnCurrencies(new Currency(CurrencyType.EventIsland_Currency1, 10_000), CurrenciesEarnedReason.Unknown);
        while (Island.ExpansionManager.AllExpansionBlocks.FirstOrDefault(land => land.IsPlayerUnlockable) is { } block)
            block.TryPurchase(block.SaleCashPrice);
        Game.PopupManager.CloseAllPopups();

        // Chests that contain only currencies open no popup.
        var chest = Island.UncollectedChests.ToList().First(chest =>
        {
            chest.EarnRewardWithPopup();
            return Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>();
        })!;
        var waiting = Event.BuildingWarehouseManager!.NewBuildings.Count + Game.BuildingWarehouseManager.NewBuildings.Count;
        Assert.True(chest.CollectReward().IsEmpty);
        Assert.Equal(waiting + 1, Event.BuildingWarehouseManager.NewBuildings.Count + Game.BuildingWarehouseManager.NewBuildings.Count);
        Assert.DoesNotContain(chest, Island.UncollectedChests);
    }

    [Fact]
    public void Crane_that_becomes_free_while_the_player_decides_costs_nothing()
    {
        Event!.OpenEventIsland();
        var (cranes, prices) = (Event.CraneManager!, new List<Currency>());
        cranes.StartTracking("bar", Game.Timing.GameTime + 60, craneCount: (int)cranes.TotalCranes, isUsingTemporaryCrane: false);
        cranes.CheckCraneAvailable(prices.Add, onCancel: null, requiredCranes: 1);
        var question = Assert.IsType<GenericPopupRequest>(Game.PopupManager.TopPopupRequest);
        question.LeftButton!.Action!();
        cranes.FinishTracking("bar");
        question.LeftButton.Action();
        Assert.Equal([Event.Properties.CraneManagerProperties.ExtraCraneCost, Currency.Invalid], prices);
    }

    [Fact]
    public void Videos_on_the_event_island_do_not_count_as_videos_at_home()
    {
        Event!.OpenEventIsland();
        var adProvider = new ManualAdProvider();
        Game.Ads.BuiltInAds.VideoPlayer = adProvider;
        Place("campBar").ConstructionUpspeedableProcess!.VideoHalfTime();
        adProvider.End(isWatched: true);

        Restart(TimeSpan.Zero);
        var islandVideos = Assert.Single(Island.GridObjectCollection.Buildings).ConstructionUpspeedableProcess!.VideoAdsManager;
        Assert.Equal(
            [1, 0],
            new[] { islandVideos, Game.Ads.VideoAds2Manager }.Select(manager => manager.Serialize().GetDateTimes("WatchedVideoTimestamps").Count));
    }

    [Fact]
    public void Event_island_from_before_it_had_its_own_video_limit_can_be_loaded()
    {
        var record = EventCalendar.GetEvents(AntiCheatDateTime.UtcNow).Single(record => (string)record!["event_type"]! == "EventIslandV1Event")!;
        var lines = record["properties"]!.AsArray().Select(line => (string)line!)
            .Where(line => !line.StartsWith("eventIslandVideoAds", StringComparison.Ordinal));
        var properties = new EventIslandEventProperties(
            PropertiesFileParser.ParsePropertyFileFormat([.. lines]), Game.Properties.BuildingPropertiesList);
        Assert.Null(properties.VideoAdsProperties);
    }

    private IBuilding Place(string name)
    {
        var warehouse = Event!.BuildingWarehouseManager!;
        var stored = warehouse.FindBuilding(name, isNew: true)!;
        IBuilding? placed = null;
        Island.BuildingBuilder.StartBuilding(
            new WarehouseBuildingBuilderRequest<EventIslandBuildingProperties>(
                warehouse, stored, Currency.Invalid, stored.BuildingProperties.ConstructionDurationSeconds, isNewBuilding: true),
            new GridIndex(12, 12), moveCameraToTarget: false);
        Island.BuildingBuilder.FinishProcess(building => placed = building);
        Assert.NotNull(placed);
        return placed;
    }

    private void Restart(TimeSpan pause)
    {
        _model.StorageController.Save();
        _time.Restart(pause);
        _model = new Model();
        _model.StartGame();
        _time.Frames(2);
    }

    private void AssertNoProblems() =>
        Assert.DoesNotContain(_log.Entries, entry => entry.Type is not LogType.Log);
}
