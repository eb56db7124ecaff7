using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>What the advisor explains later, each thing when the player first has a use for it.</summary>
public sealed class FeatureTutorialTests : IDisposable
{
    private static readonly GridIndex Port = new(47, 55);

    private readonly GameDriver _driver = new(1024, 768);
    private readonly TutorialFollower _player;

    public FeatureTutorialTests() => _player = new TutorialFollower(_driver, "feature") { LooksAround = AssertNobodyStandsBeforePrices };

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void A_player_who_gets_everything_at_once_learns_it_one_by_one()
    {
        var game = _driver.Game;
        foreach (var key in (string[])["postOffice", "piggyBank", "cornerCafe", "cottage", "cottage", "cottage", "townhouse", "villa", "villa", "villa"])
            game.ConnectToRoad(game.Place(key));
        game.BuildingWarehouseManager.SaveBuilding(
            game.Properties.BuildingPropertiesList.GetBuildingProperties("fountain")!, 0, 0, true, BuildingObtainSource.Unknown, earnSource: null);
        game.GameState.AddGlobalHousing(1000);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(16)), CurrenciesEarnedReason.Unknown);
        Learn();

        TutorialType[] lessons =
        [
            TutorialType.UpgradeBuilding, TutorialType.Warehouse, TutorialType.CurrencyConversion, TutorialType.Expansion,
            TutorialType.OneWayRoads, TutorialType.DragRoads, TutorialType.ShopSurfaceFilter, TutorialType.FreeTreasureChest, TutorialType.FortuneSpinner,
        ];
        Assert.Equal(lessons, lessons.Where(_player.Tutorials.IsTutorialFinished));
    }

    [Fact]
    public void Who_clicks_elsewhere_still_has_his_lesson()
    {
        var lesson = _player.Tutorials.All.OfType<WarehouseTutorial>().Single();
        _player.Tutorials.Start(lesson);
        _driver.Frames(300);
        Assert.True(lesson.LocksInput);
        _driver.Picture("feature-guest");

        _driver.Click(_driver.Centre);
        Assert.Same(lesson, _player.Tutorials.ActiveTutorial);
    }

    [Fact]
    public void While_somebody_explains_no_note_speaks_as_well()
    {
        HUDHint? note = null;
        Note();
        Assert.True(HUDHint.IsAnyOpen);
        _driver.Picture("feature-note");
        _player.Tutorials.Start(_player.Tutorials.All.OfType<WarehouseTutorial>().Single());
        _driver.Frames(30);
        Assert.False(HUDHint.IsAnyOpen);
        Note();
        Assert.False(HUDHint.IsAnyOpen);
        _driver.Picture("feature-no-note");

        void Note()
        {
            HUDHint.Explain(_driver.Find<HUDOngoingQuestsButton>(), Localization.Key("sweep_coins"), ref note, isPassing: true);
            _driver.Frames(30);
        }
    }

    [Fact]
    public void Grandmothers_list_can_be_moved_again_after_the_lesson()
    {
        for (var profit = 0; profit < 60; profit++)
            _driver.Game.GameStats.ProfitCollected();
        _player.Tutorials.Start(_player.Tutorials.All.OfType<UncollectedQuestsTutorial>().Single());
        _driver.Frames(30);
        _driver.Game.PopupManager.RequestSinglePopup(new OngoingQuestsPopupRequest());
        _driver.Frames(60);
        _driver.Picture("feature-list");
        var list = _driver.Find<OngoingQuestPopupRecyclerLayout>();
        Assert.False(list.TakesPointers);
        _player.Tutorials.QuitTutorial();
        _driver.Frames(3);
        Assert.True(list.TakesPointers);
    }

    [Fact]
    public void Nobody_points_at_a_house_that_is_hidden()
    {
        var game = _driver.Game;
        game.ConnectToRoad(game.Place("postOffice"));
        game.GameState.AddGlobalHousing(1000);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(5)), CurrenciesEarnedReason.Unknown);
        UpgradeBuildingTutorial? lesson;
        while ((lesson = _player.Tutorials.ActiveTutorial as UpgradeBuildingTutorial) == null)
        {
            _player.FollowHand();
            _driver.Pass(600);
        }
        IsometricGridView.TilesHidden = true;
        while (lesson.CurrentState < UpgradeBuildingTutorial.TutorialState.OpenBuilding)
            _player.FollowHand();
        Assert.False(IsometricGridView.TilesHidden);
    }

    [Fact]
    public void A_hand_reaches_its_house_through_those_before_it()
    {
        var house = Build(39, 39, "cottage");
        var lesson = _player.Tutorials.All.OfType<BigWarehouseTutorial>().Single();
        _player.Tutorials.Start(lesson);
        Assert.Equal(house, lesson.Building);
        foreach (var (u, v) in ((int, int)[])[(40, 39), (39, 40), (40, 40), (41, 41)])
            Build(u, v, "townhouse");
        while (lesson.CurrentState < BigWarehouseTutorial.TutorialState.BuildingOpened)
            _player.FollowHand();
        Assert.Equal(house, Assert.IsType<UpgradeBuildingPopupRequest>(_driver.Game.PopupManager.TopPopupRequest).Building);

        IBuilding Build(int u, int v, string key)
        {
            var building = _driver.Game.Place(key);
            _driver.Island.MoveBuilding(building, new GridIndex(u, v), flipped: false);
            return building;
        }
    }

    [Fact]
    public void Who_finds_a_port_by_himself_is_led_to_the_map()
    {
        OpenPort();
        _driver.Picture("feature-port");

        // What is said about a window hides no button of it.
        var balloon = _driver.FindAll<TutorialAdvisorView>().Single().Balloon.Object.Rect.GetWorldRect();
        Assert.DoesNotContain(
            _driver.FindAll<IslandPopup>().Single().Object.GetInChildren<QVBButton>(), button => button.Object.Rect.GetWorldRect().Overlaps(balloon));
        while (_player.Tutorials.ActiveTutorial is PortalBuildingTutorial)
            _player.FollowHand();
        Assert.True(_player.Tutorials.IsTutorialFinished(TutorialType.PortalBuilding));
        Assert.Null(_driver.Game.IslandsManager.CurrentIsland);
    }

    [Fact]
    public void Who_can_pay_for_the_crossing_keeps_its_window_and_hears_the_rest_after_it()
    {
        _driver.Game.Balance.EarnCurrencies(Currency.CashCurrency(1_000_000), CurrenciesEarnedReason.Unknown);
        var port = OpenPort();
        Assert.Null(_player.Tutorials.ActiveTutorial);
        _driver.Game.PopupManager.CloseAllPopups();
        var lesson = _player.Tutorials.All.OfType<PortalBuildingTutorial>().Single();
        _player.Tutorials.Start(lesson);
        _driver.Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        _driver.Frames(60);
        lesson.TextDismissed();
        _driver.Frames(60);
        Assert.True(_driver.Game.PopupManager.IsPopupRequested<IslandPopupRequest>());
        Assert.False(lesson.LocksInput);
        _driver.Game.PopupManager.CloseAllPopups();
        Assert.Equal(PortalBuildingTutorial.TutorialState.OneOfXPortsText, lesson.CurrentState);
    }

    private PortalBuilding OpenPort()
    {
        var land = _driver.Island.ExpansionManager.GetBlockForWorldIndex(Port)!;
        _driver.Game.Balance.EarnCurrencies(land.GoldPrice, CurrenciesEarnedReason.Unknown);
        land.TryPurchase(land.GoldPrice);
        _driver.Frames(300);
        var port = _driver.Island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>(port => port.IsOnUnlockedExpansion)[0];
        _driver.Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        _driver.Frames(60);
        return port;
    }

    private void AssertNobodyStandsBeforePrices()
    {
        // Who wants to leave the window doesn't leave the lesson.
        foreach (var quit in _driver.FindAll<TutorialQuitButton>())
        {
            Assert.DoesNotContain(_driver.FindAll<PopupFrame>(), window =>
                window.CloseButton is { IsLive: true } cross && cross.Object.Rect.GetWorldRect().Overlaps(quit.Object.Rect.GetWorldRect()));
        }
        if (_driver.FindAll<TutorialAdvisorView>().FirstOrDefault(view => view.Balloon.Object.IsActive) is not { } advisor)
            return;

        // The picture has free edges.
        var (words, picture) = (advisor.Balloon.Object.Rect.GetWorldRect(), advisor.AdvisorImage.Object.Rect.GetWorldRect());
        var face = picture.Grow(-0.3f * picture.Width);
        IEnumerable<Component> parts =
        [
            .. _driver.FindAll<BuildingPopupCurrencyConversionsContent>().SelectMany(exchange => exchange.Object.GetInChildren<QVBText>()),
            .. _driver.FindAll<RoadSelectionPopup>().Select(bar => bar.ApplyButton),
        ];
        Assert.DoesNotContain(
            parts.Where(part => part.Object.IsActiveInScene).Select(part => part.Object.Rect.GetWorldRect()),
            part => part.Overlaps(words) || part.Overlaps(face));
    }

    // Until nobody wants anything from him, also after a long rest. He gets one after each lesson.
    private void Learn()
    {
        do
        {
            do
                _player.FollowHand();
            while (_player.IsSpokenTo || _driver.Game.PopupManager.IsShowingPopup);
            _player.Tutorials.TryStartTutorial();
            Assert.False(_player.IsSpokenTo, $"{_player.Step} could wait");
            _driver.Pass(3600);
            _player.Tutorials.TryStartTutorial();
            _driver.Frames(3);
        }
        while (_player.IsSpokenTo || _driver.Game.PopupManager.IsShowingPopup);
    }
}
