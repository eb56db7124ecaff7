using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Core;
using Harborside.Game.Tutorial;
using Harborside.Game.World;
using GameSession = Harborside.Game.Core.Game;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>Which tutorial runs, and what the rest of the game hears of it.</summary>
public sealed class TutorialManagerTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly AnalyticsCapture _analytics = new();
    private Model _model = new();

    public TutorialManagerTests() => _model.StartGame();

    private GameSession Game => _model.Game!;

    private TutorialManager Manager => Game.Get<TutorialManager>();

    public void Dispose()
    {
        _analytics.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void One_follows_the_other_and_each_says_how_it_went()
    {
        List<string> events = [];
        Game.TutorialIntermediary.TutorialStartedEvent += tutorial => events.Add($"{tutorial.TutorialType} started");
        Game.TutorialIntermediary.TutorialStoppedEvent += tutorial => events.Add($"{tutorial.TutorialType} stopped");
        Game.TutorialIntermediary.TutorialFinishedEvent += tutorial => events.Add($"{tutorial.TutorialType} finished");
        Assert.IsType<StartTutorial>(Manager.ActiveTutorial);
        Dismiss(3);
        Assert.Equal(["Start finished", "Start stopped", "BuildResidential started"], events);
        Assert.Equal(
            [
                "tutorial_begin", "tutorial_step_reached", "tutorial_step_reached", "tutorial_step_reached", "tutorial_complete",
                "tutorial_begin", "tutorial_step_reached",
            ],
            _analytics.Take().Select(text => text.Split(' ')[0]).Where(name => name.StartsWith("tutorial", StringComparison.Ordinal)));
    }

    [Fact]
    public void What_was_begun_begins_again_and_what_was_learnt_stays_learnt()
    {
        Dismiss(4);
        _analytics.Take();
        Restart();
        Assert.IsType<BuildResidentialTutorial>(Manager.ActiveTutorial);
        Assert.Contains(_analytics.Take(), text => text.StartsWith("tutorial_restart type=BuildResidential", StringComparison.Ordinal));
        Assert.False(Game.TutorialIntermediary.InitialTutorialFinished);
    }

    [Fact]
    public void Whoever_has_built_already_isnt_asked_to()
    {
        Dismiss(3);
        foreach (var key in (string[])["cottage", "cornerCafe", "postOffice"])
            Game.ConnectToRoad(Game.Place(key));
        Manager.ActiveTutorial!.Release();
        Restart();
        Assert.IsType<CranesTutorial>(Manager.ActiveTutorial);
    }

    [Fact]
    public void A_lesson_waits_in_line_unless_it_is_about_what_the_player_has_opened()
    {
        _time.Frames(3);
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        Game.PopupManager.CloseAllPopups();
        _time.Frames(3);
        Game.Balance.EarnCurrencies(Currency.XPCurrency(Game.XPLevel.GetXpRequiredForLevel(4)), CurrenciesEarnedReason.UnitTest);
        for (var level = 2; level <= 4; level++)
            Game.XPLevel.EarnLevelUpReward(level, () => { });
        _time.Pass(60);
        Game.PopupManager.CloseAllPopups();
        _time.Frames(3);
        Assert.Null(Manager.ActiveTutorial);

        var island = (Island)Game.IslandsManager.CurrentIsland!;
        var port = island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>(static port => port.IsMainBuilding)[0];
        var land = island.ExpansionManager.GetBlockForWorldIndex(port.Area.Index)!;
        Game.Balance.EarnCurrencies(land.GoldPrice, CurrenciesEarnedReason.UnitTest);
        land.TryPurchase(land.GoldPrice);
        Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        Assert.IsType<PortalBuildingTutorial>(Manager.ActiveTutorial);
        _time.Frames(3);

        // Whoever closes the window has other plans, and isn't sent back to it.
        Game.PopupManager.CloseAllPopups();
        _time.Frames(3);
        Assert.Null(Manager.ActiveTutorial);
        Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        Assert.Null(Manager.ActiveTutorial);
        Assert.False(Manager.IsTutorialFinished(TutorialType.PortalBuilding));
        Game.PopupManager.CloseAllPopups();
        _time.Frames(3);

        _time.Pass(1200);
        _time.Frames(3);
        Assert.IsType<DragRoadsTutorial>(Manager.ActiveTutorial);
    }

    [Fact]
    public void No_film_comes_into_a_lesson()
    {
        _model.Release();
        _model = new Model();
        _model.Forever.GameServer.WebService.OnReply("property.interstitialAds.maxPerSession = 1");
        _model.StartGame();
        var films = new Films();
        Game.Ads.AdProviderPool.VideoPlayer = films;
        for (var minute = 0; minute < 121; minute++)
            _time.Pass(61);
        Celebrate();
        Assert.Equal(0, films.Count);
        TestTutorials.SkipBeginning(Game);
        Game.PopupManager.CloseAllPopups();
        Celebrate();

        // It takes its turn among all that nobody asked for.
        for (var minute = 0; minute < 60; minute++)
        {
            _time.Pass(60);
            Game.Get<TutorialManager>().QuitTutorial();
            Game.PopupManager.CloseAllPopups();
        }
        Assert.Equal(1, films.Count);

        void Celebrate()
        {
            Game.PopupManager.RequestSinglePopup(new LevelUpPopupRequest(Game.XPLevel, Game.XPLevel.GetLevelProperties(2)!));
            Game.PopupManager.CloseAllPopups();
            _time.Frames(2);
        }
    }

    [Fact]
    public void A_town_from_before_there_were_tutorials_is_past_the_beginning()
    {
        var old = new Dictionary<string, object?> { ["IslandsManager"] = new Dictionary<string, object?>() };
        Migrator.CreateGameMigrator(old).Migrate();
        var root = new StorageDictionary(old);
        Assert.True(new TutorialIntermediary(root.GetStorageDict("TutorialIntermediary")).InitialTutorialFinished);
        Assert.True(new TutorialManager(root.GetStorageDict("TutorialManager"), Game, TutorialSequence.All).InitialTutorialFinished);

        var fresh = new Dictionary<string, object?>();
        Migrator.CreateGameMigrator(fresh).Migrate();
        Assert.Equal(["_migration_version_"], fresh.Keys);
    }

    [Fact]
    public void Variations_are_compared_as_soon_as_a_sequence_names_them()
    {
        TestTutorials.SkipBeginning(Game);
        IReadOnlyList<TutorialSequence> sequences =
            [new(TutorialSequenceType.InitialSequence), new(TutorialSequenceType.BuildingVariations, TutorialType.BuildingVariations)];
        var manager = new TutorialManager(new StorageDictionary(), Game, sequences);
        var first = Game.Place("cottage");
        first.SetAccessoryIndex(0);
        var second = Game.Place("cottage");
        second.SetAccessoryIndex(0);
        manager.TryStartTutorial();
        Assert.Null(manager.ActiveTutorial);

        second.SetAccessoryIndex(1);
        manager.TryStartTutorial();
        Game.PopupManager.CloseAllPopups();
        _time.Pass(600);
        _time.Frames(2);
        var tutorial = Assert.IsType<BuildingVariationsTutorial>(manager.ActiveTutorial);
        Assert.Equal((first, second), (tutorial.BuildingA, tutorial.BuildingB));
        for (var text = 0; text < 8; text++)
            tutorial.TextDismissed();
        Assert.True(manager.IsTutorialFinished(TutorialType.BuildingVariations));
    }

    [Fact]
    public void The_money_for_the_first_land_is_given_once_however_its_window_closes()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        for (var number = 0; number < 5; number++)
            Game.Place("cottage");
        Game.PopupManager.CloseAllPopups();
        var gold = Game.Balance.GetValue(CurrencyType.Gold);
        var node = Learn(new StorageDictionary());
        var present = Game.Balance.GetValue(CurrencyType.Gold) - gold;
        Assert.True(present > 0);
        Learn(node);
        Assert.Equal(gold + present, Game.Balance.GetValue(CurrencyType.Gold));

        StorageDictionary Learn(StorageDictionary node)
        {
            var sequence = new TutorialSequence(TutorialSequenceType.ExpansionSequence, TutorialType.Expansion);
            var tutorial = new ExpansionTutorial(new TutorialDependencies(TutorialType.Expansion, sequence, node, Manager, Game));
            Assert.True(tutorial.CanBegin);
            tutorial.Begin();
            for (var text = 0; text < 4; text++)
                tutorial.TextDismissed();
            Game.PopupManager.CloseAllPopups();
            tutorial.Release();
            return tutorial.Serialize();
        }
    }

    [Fact]
    public void Whoever_keeps_his_house_is_shown_the_warehouse_all_the_same()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var house = Game.Place("cottage");
        var tutorial = new BigWarehouseTutorial(CreateDependencies(TutorialType.BigWarehouse));
        Game.PopupManager.CloseAllPopups();
        List<BigWarehouseTutorial.TutorialState> states = [];
        tutorial.StateChangedEvent += () => states.Add(tutorial.CurrentState);
        tutorial.Begin();
        tutorial.TextDismissed();
        Game.PopupManager.RequestSinglePopup(new UpgradeBuildingPopupRequest(house));
        Game.PopupManager.CloseAllPopups();
        Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        tutorial.TextDismissed();
        Assert.True(tutorial.IsCompleted);
        Assert.Equal([1, 3, 4, 6, 8], states.Select(state => (int)state).Where(step => step > 0));
    }

    [Fact]
    public void Money_for_an_upgrade_is_given_once_whatever_it_is_spent_on()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var postOffice = Game.Place("postOffice");
        var tutorial = new UpgradeBuildingTutorial(CreateDependencies(TutorialType.UpgradeBuilding));
        tutorial.Begin();
        Assert.Equal([postOffice.TimedUpgradeCost.Value, 0, 0], Enumerable.Range(0, 3).Select(_ => LookWithEmptyPockets()));

        long LookWithEmptyPockets()
        {
            Game.Balance.SpendCurrencies(Game.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
            Game.PopupManager.CloseAllPopups();
            Game.PopupManager.RequestSinglePopup(new UpgradeBuildingPopupRequest(postOffice));
            return Game.Balance.GetValue(CurrencyType.Cash);
        }
    }

    [Fact]
    public void Whoever_has_gathered_keys_for_another_chest_is_told_again_until_he_buys_one()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var dependencies = CreateDependencies(TutorialType.PaidTreasureChest);
        var tutorial = new PaidTreasureChestTutorial(dependencies);
        tutorial.OnGameStarted();
        var chests = Game.Get<TreasureChestManager>();
        var silver = chests.GetTreasureChest(TreasureChestType.Silver)!;
        Game.GameStats.TreasureChestOpened(TreasureChestType.Silver, Currency.Invalid, isVideoWatched: false);
        Earn(1);
        Assert.True(tutorial.CanBegin);
        tutorial.Begin();
        tutorial.OnTabChanged(ShopMenuTabs.Chests);
        tutorial.TextDismissed();
        Assert.False(tutorial.CanBegin);
        Earn(1);
        Assert.True(tutorial.CanBegin);
        chests.BuyChestWithKeys(silver);
        Earn(3);
        Assert.False(tutorial.CanBegin);

        void Earn(int count) => Game.Balance.EarnCurrencies(silver.Properties.Cost * count, CurrenciesEarnedReason.UnitTest);
    }

    [Fact]
    public void A_skipped_tutorial_about_chests_never_begins_again()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var tutorial = new PaidTreasureChestTutorial(CreateDependencies(TutorialType.PaidTreasureChest));
        Earn();
        Assert.True(tutorial.CanBegin);
        tutorial.Begin();
        tutorial.Quit();
        Earn();
        Assert.False(tutorial.CanBegin);

        void Earn() => Game.Balance.EarnCurrencies(
            Game.Get<TreasureChestManager>().GetTreasureChest(TreasureChestType.Diamond)!.Properties.Cost * 5, CurrenciesEarnedReason.UnitTest);
    }

    [Fact]
    public void Whoever_pays_at_a_port_isnt_sent_back_to_it()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        Game.PopupManager.CloseAllPopups();
        var port =
            ((Island)Game.IslandsManager.CurrentIsland!).GridObjectCollection.FindSpecialBuildings<PortalBuilding>(static port => port.IsMainBuilding)[0];
        var lesson = new PortalBuildingTutorial(CreateDependencies(TutorialType.PortalBuilding));
        Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        lesson.Begin();
        lesson.TextDismissed();
        Game.IslandsManager.GetIsland(port.UnlocksIslandId)!.StartUnlocking(Currency.Invalid, instant: false);
        Assert.False(lesson.IsCompleted);
        Game.PopupManager.CloseAllPopups();
        Assert.True(lesson.IsCompleted);
    }

    [Theory]
    [InlineData(TutorialType.UpgradeBuilding)]
    [InlineData(TutorialType.OneWayRoads)]
    [InlineData(TutorialType.Warehouse)]
    [InlineData(TutorialType.BigWarehouse)]
    [InlineData(TutorialType.CurrencyConversion)]
    [InlineData(TutorialType.UncollectedQuests)]
    [InlineData(TutorialType.PortalBuilding)]
    [InlineData(TutorialType.DragRoads)]
    [InlineData(TutorialType.FortuneSpinner)]
    [InlineData(TutorialType.FreeTreasureChest)]
    public void What_the_player_does_already_is_learnt_without_a_word(TutorialType type)
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        Game.PopupManager.CloseAllPopups();
        Assert.False(Manager.IsTutorialFinished(type));
        switch (type)
        {
            case TutorialType.UpgradeBuilding:
                Game.GameStats.BuildingUpgraded(1);
                break;
            case TutorialType.OneWayRoads:
                Game.Balance.EarnCurrencies(Currency.XPCurrency(Game.XPLevel.GetXpRequiredForLevel(14)), CurrenciesEarnedReason.UnitTest);
                for (var level = 2; level <= 14; level++)
                    Game.XPLevel.EarnLevelUpReward(level, () => { });
                DrawRoads(RoadType.OneWayRoad, tiles: 1);
                break;
            case TutorialType.DragRoads:
                DrawRoads(RoadType.Road, tiles: 15);
                break;
            case TutorialType.Warehouse:
                Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
                break;
            case TutorialType.BigWarehouse:
                Game.BuildingWarehouseManager.StoreBuilding(Game.Place("cottage"));
                break;
            case TutorialType.CurrencyConversion:
                Game.GameStats.CurrenciesSpent(new Currencies(new Currency(CurrencyType.SilverKey, 1)), CurrenciesSpentReason.CurrencyConversion);
                break;
            case TutorialType.UncollectedQuests:
                for (var profit = 0; profit < 60; profit++)
                    Game.GameStats.ProfitCollected();
                Game.Get<QuestsManager>().OngoingQuestsManager.OngoingQuests.Single(quest => quest.QuestType is QuestType.Collect).Collect();
                break;
            case TutorialType.PortalBuilding:
                Game.IslandsManager.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: false);
                break;
            case TutorialType.FortuneSpinner:
                Game.Balance.EarnCurrencies(Game.Get<WheelOfFortune>().NormalCost, CurrenciesEarnedReason.UnitTest);
                Game.Get<WheelOfFortune>().NormalSpin();
                break;
            default:
                Game.GameStats.TreasureChestOpened(TreasureChestType.Wooden, default, true);
                break;
        }
        for (var lessons = 0; lessons < 20 && !Manager.IsTutorialFinished(type); lessons++)
        {
            Game.PopupManager.CloseAllPopups();
            if (Manager.HasActiveTutorial)
                Manager.QuitTutorial();
            Manager.TryStartTutorial();
            _time.Pass(3600);
            _time.Frames(2);
            Assert.NotEqual(type, Manager.ActiveTutorial?.TutorialType);
        }
        Assert.True(Manager.IsTutorialFinished(type));

        void DrawRoads(RoadType road, int tiles)
        {
            var roads = Game.IslandsManager.GetIsland(IslandId.IslandA)!.RoadBuilder;
            roads.StartProcess(road);
            for (var tile = 0; tile < tiles; tile++)
                roads.CurrentProcess!.PlaceRoad(new GridIndex(33 + (tile % 10), 46 + (tile / 10)), canRotate: false, canRemove: false);
            roads.CurrentProcess!.ApplyRoads();
        }
    }

    [Theory]
    [InlineData(IslandId.IslandA, true)]
    [InlineData(IslandId.IslandB, false)]
    public void Whoever_leaves_the_map_before_he_was_spoken_to_leaves_the_lesson_of_the_port(IslandId island, bool isCompleted)
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var tutorial = new PortalBuildingTutorial(CreateDependencies(TutorialType.PortalBuilding));
        tutorial.Begin();
        Game.IslandsManager.CloseCurrentIsland();
        Assert.Equal(PortalBuildingTutorial.TutorialState.GoBackToCity, tutorial.CurrentState);

        // If the game ends here he has heard enough.
        Assert.True(tutorial.Serialize().Get("IsCompleted", false));
        if (island is not IslandId.IslandA)
            Game.IslandsManager.GetIsland(island)!.StartUnlocking(Currency.Invalid, instant: true);
        Game.IslandsManager.OpenIsland(island);
        Assert.Equal((PortalBuildingTutorial.TutorialState.None, isCompleted), (tutorial.CurrentState, tutorial.IsCompleted));
    }

    private TutorialDependencies CreateDependencies(TutorialType type) =>
        new(type, new TutorialSequence(TutorialSequenceType.None, type), new StorageDictionary(), Manager, Game);

    private void Dismiss(int texts)
    {
        for (var text = 0; text < texts; text++)
            Manager.ActiveTutorial!.TextDismissed();
    }

    private void Restart()
    {
        _model.StorageController.Save();
        _time.Restart(TimeSpan.Zero);
        _model = new Model();
        _model.StartGame();
    }

    private sealed class Films : IAdProvider
    {
        public int Count { get; private set; }

        public void Play(VideoSource source, Action<bool> onEnded)
        {
            Count++;
            onEnded(true);
        }
    }
}
