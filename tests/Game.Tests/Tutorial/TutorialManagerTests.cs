using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Core;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>Which tutorial starts when, and the events with which the rest of the game learns about it.</summary>
public sealed class TutorialManagerTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly AnalyticsCapture _analytics = new();
    private Model _model = new();

    public TutorialManagerTests() => _model.StartGame();

    private Game Game => _model.Game!;

    private TutorialManager Manager => Game.TutorialManager;

    public void Dispose()
    {
        _analytics.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Tutorials_follow_one_another_and_report_their_progress()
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
    public void Unfinished_tutorial_starts_again_after_a_restart_and_finished_ones_do_not()
    {
        Dismiss(4);
        _analytics.Take();
        Restart();
        Assert.IsType<BuildResidentialTutorial>(Manager.ActiveTutorial);
        Assert.Contains(_analytics.Take(), text => text.StartsWith("tutorial_restart type=BuildResidential", StringComparison.Ordinal));
        Assert.False(Game.TutorialIntermediary.InitialTutorialFinished);
    }

    [Fact]
    public void Player_who_has_built_everything_already_is_not_asked_to_build()
    {
        Dismiss(3);
        foreach (var key in (string[])["cottage", "cornerCafe", "postOffice"])
            Game.ConnectToRoad(Game.Place(key));
        Manager.ActiveTutorial!.Release();
        Restart();
        Assert.IsType<CranesTutorial>(Manager.ActiveTutorial);
    }

    [Fact]
    public void Tutorial_about_ribbons_waits_for_the_first_home_if_no_other_asks_for_it()
    {
        Game.Properties.TutorialManagerProperties[TutorialType.BuildResidential].Enabled.Value = false;
        Dismiss(3);
        Assert.Null(Manager.ActiveTutorial);
        Game.Place("cottage", isFinished: false);
        Assert.IsType<FinishConstructionTutorial>(Manager.ActiveTutorial);
    }

    [Fact]
    public void Tutorial_begins_as_soon_as_its_requirements_are_met()
    {
        _time.Frames(3);
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        Game.PopupManager.CloseAllPopups();
        Assert.Null(Manager.ActiveTutorial);
        Game.BuildingWarehouseManager.SaveBuilding(
            Game.Properties.BuildingPropertiesList.GetBuildingProperties("fountain")!, 0, 0, true, BuildingObtainSource.Unknown, earnSource: null);
        Assert.IsType<WarehouseTutorial>(Manager.ActiveTutorial);
        Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        Assert.Null(Manager.ActiveTutorial);
        Assert.True(Manager.IsTutorialFinished(TutorialType.Warehouse));
    }

    [Fact]
    public void No_video_ad_interrupts_a_tutorial()
    {
        _model.Release();
        _model = new Model();
        _model.Forever.GameServer.WebService.OnReply("property.interstitialAds.maxPerSession = 1");
        _model.StartGame();
        var adProvider = new CountingAdProvider();
        Game.Ads.BuiltInAds.VideoPlayer = adProvider;
        for (var minute = 0; minute < 121; minute++)
            _time.Pass(61);
        CloseLevelUpPopup();
        Assert.Equal(0, adProvider.Count);
        TestTutorials.SkipBeginning(Game);
        Game.PopupManager.CloseAllPopups();
        CloseLevelUpPopup();
        Assert.Equal(1, adProvider.Count);

        void CloseLevelUpPopup()
        {
            Game.PopupManager.RequestSinglePopup(new LevelUpPopupRequest(Game.XPLevel, Game.XPLevel.GetLevelProperties(2)!));
            Game.PopupManager.CloseAllPopups();
            _time.Frames(2);
        }
    }

    [Fact]
    public void Tutorial_about_variations_starts_when_two_equal_buildings_have_different_colours()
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
        var tutorial = Assert.IsType<BuildingVariationsTutorial>(manager.ActiveTutorial);
        Assert.Equal((first, second), (tutorial.BuildingA, tutorial.BuildingB));
        for (var text = 0; text < 8; text++)
            tutorial.TextDismissed();
        Assert.True(manager.IsTutorialFinished(TutorialType.BuildingVariations));
    }

    [Fact]
    public void Gold_for_the_first_land_is_given_once_however_the_popup_closes()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        for (var number = 0; number < 5; number++)
            Game.Place("cottage");
        Game.PopupManager.CloseAllPopups();
        var gold = Game.Balance.GetValue(CurrencyType.Gold);
        var node = PlayTutorial(new StorageDictionary());
        var gift = Game.Balance.GetValue(CurrencyType.Gold) - gold;
        Assert.True(gift > 0);
        PlayTutorial(node);
        Assert.Equal(gold + gift, Game.Balance.GetValue(CurrencyType.Gold));

        StorageDictionary PlayTutorial(StorageDictionary node)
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

    [Theory]
    [InlineData(3, 9)]
    [InlineData(1, 8)]
    public void Warehouse_tutorial_ends_in_the_warehouse_if_the_player_does_not_store_the_building(int textsRead, int lastStep)
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var building = Game.Place("cottage");
        var tutorial = new BigWarehouseTutorial(CreateDependencies(TutorialType.BigWarehouse));
        Game.PopupManager.CloseAllPopups();
        List<BigWarehouseTutorial.TutorialState> states = [];
        tutorial.StateChangedEvent += () => states.Add(tutorial.CurrentState);
        tutorial.Begin();
        tutorial.TextDismissed();
        tutorial.TextDismissed();
        Game.PopupManager.RequestSinglePopup(new UpgradeBuildingPopupRequest(building));
        Game.PopupManager.CloseAllPopups();
        Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        for (var text = 0; text < textsRead; text++)
            tutorial.TextDismissed();
        Game.PopupManager.CloseAllPopups();
        Assert.True(tutorial.IsCompleted);
        int[] steps = [1, 2, 3, 4, 6, 7, 8, 9];
        Assert.Equal(steps.Where(step => step <= lastStep), states.Select(state => (int)state).Where(step => step > 0));
    }

    [Fact]
    public void Cash_for_an_upgrade_is_given_once_whatever_it_is_spent_on()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var postOffice = Game.Place("postOffice");
        var tutorial = new UpgradeBuildingTutorial(CreateDependencies(TutorialType.UpgradeBuilding));
        tutorial.Begin();
        Assert.Equal([postOffice.TimedUpgradePrice.Value, 0, 0], Enumerable.Range(0, 3).Select(_ => OpenPopupWithoutCash()));

        long OpenPopupWithoutCash()
        {
            Game.Balance.SpendCurrencies(Game.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
            Game.PopupManager.CloseAllPopups();
            Game.PopupManager.RequestSinglePopup(new UpgradeBuildingPopupRequest(postOffice));
            return Game.Balance.GetValue(CurrencyType.Cash);
        }
    }

    [Fact]
    public void Chest_tutorial_starts_again_with_enough_keys_for_another_chest()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var dependencies = CreateDependencies(TutorialType.PaidTreasureChest);
        var tutorial = new PaidTreasureChestTutorial(dependencies);
        tutorial.OnGameStarted();
        var chests = Game.TreasureChestManager;
        var silver = chests.GetTreasureChest(TreasureChestType.Silver)!;
        Earn(2);
        Assert.True(tutorial.CanBegin);
        tutorial.Begin();
        tutorial.ShopPopupOpened(showsChests: true);
        tutorial.TextDismissed();
        Assert.False(tutorial.CanBegin);

        // The keys that the player spends on a chest don't have to be collected again.
        chests.BuyChestWithKeys(silver);
        Assert.False(tutorial.CanBegin);
        Earn(1);
        Assert.True(tutorial.CanBegin);

        void Earn(int count) => Game.Balance.EarnCurrencies(silver.Properties.Cost * count, CurrenciesEarnedReason.UnitTest);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Tutorial_about_chests_continues_with_the_next_chest_unless_it_was_skipped(bool isSkipped)
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        var tutorial = new PaidTreasureChestTutorial(CreateDependencies(TutorialType.PaidTreasureChest));
        Earn(TreasureChestType.Diamond);
        Earn(TreasureChestType.Silver);
        Assert.True(tutorial.CanBegin);
        tutorial.Begin();
        if (isSkipped)
        {
            tutorial.Quit();
        }
        else
        {
            tutorial.ShopPopupOpened(showsChests: true);
            tutorial.TextDismissed();
        }
        Assert.Equal(!isSkipped, tutorial.CanBegin);
        Earn(TreasureChestType.Silver);
        Assert.True(tutorial.CanBegin);

        void Earn(TreasureChestType type) => Game.Balance.EarnCurrencies(
            Game.TreasureChestManager.GetTreasureChest(type)!.Properties.Cost, CurrenciesEarnedReason.UnitTest);
    }

    [Fact]
    public void Port_tutorial_returns_to_the_port_until_its_popup_is_explained_and_ends_on_the_map()
    {
        TestTutorials.SkipBeginning(Game);
        Game.IslandsManager.OpenIsland(IslandId.IslandA);
        Game.PopupManager.CloseAllPopups();
        var port =
            ((Island)Game.IslandsManager.CurrentIsland!).GridObjectCollection.FindSpecialBuildings<PortalBuilding>(static port => port.IsMainBuilding)[0];
        var tutorial = new PortalBuildingTutorial(CreateDependencies(TutorialType.PortalBuilding));
        List<PortalBuildingTutorial.TutorialState> states = [];
        tutorial.StateChangedEvent += () => states.Add(tutorial.CurrentState);
        Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        tutorial.Begin();
        Game.PopupManager.CloseAllPopups();
        Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        tutorial.TextDismissed();
        Game.PopupManager.CloseAllPopups();
        Game.IslandsManager.CloseCurrentIsland();
        tutorial.TextDismissed();
        Assert.True(tutorial.IsCompleted);
        Assert.Equal([2, 1, 3, 4, 5, 8], states.Select(state => (int)state));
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

    private sealed class CountingAdProvider : IVideoPlayer
    {
        public int Count { get; private set; }

        public void Play(VideoSource source, Action<bool> onEnded)
        {
            Count++;
            onEnded(true);
        }
    }
}
