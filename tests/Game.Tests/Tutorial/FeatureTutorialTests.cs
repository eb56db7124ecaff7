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

    private readonly Town _town = new(1024, 768);
    private readonly Pupil _player;

    public FeatureTutorialTests() => _player = new Pupil(_town, "feature") { LooksAround = AssertNobodyStandsBeforePrices };

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_player_who_gets_everything_at_once_learns_it_one_by_one()
    {
        var game = _town.Game;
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
        _town.Frames(300);
        Assert.True(lesson.LocksInput);
        _town.Picture("feature-guest");

        _town.Click(_town.Centre);
        Assert.Same(lesson, _player.Tutorials.ActiveTutorial);
    }

    [Fact]
    public void While_somebody_explains_no_note_speaks_as_well()
    {
        HUDHint? note = null;
        Note();
        Assert.True(HUDHint.IsAnyOpen);
        _town.Picture("feature-note");
        _player.Tutorials.Start(_player.Tutorials.All.OfType<WarehouseTutorial>().Single());
        _town.Frames(30);
        Assert.False(HUDHint.IsAnyOpen);
        Note();
        Assert.False(HUDHint.IsAnyOpen);
        _town.Picture("feature-no-note");

        void Note()
        {
            HUDHint.Explain(_town.Find<HUDOngoingQuestsButton>(), Localization.Key("sweep_coins"), ref note, isPassing: true);
            _town.Frames(30);
        }
    }

    [Fact]
    public void Grandmothers_list_can_be_moved_again_after_the_lesson()
    {
        for (var profit = 0; profit < 60; profit++)
            _town.Game.GameStats.ProfitCollected();
        _player.Tutorials.Start(_player.Tutorials.All.OfType<UncollectedQuestsTutorial>().Single());
        _town.Frames(30);
        _town.Game.PopupManager.RequestSinglePopup(new OngoingQuestsPopupRequest());
        _town.Frames(60);
        _town.Picture("feature-list");
        var list = _town.Find<OngoingQuestPopupRecyclerLayout>();
        Assert.False(list.TakesPointers);
        _player.Tutorials.QuitTutorial();
        _town.Frames(3);
        Assert.True(list.TakesPointers);
    }

    [Fact]
    public void Nobody_points_at_a_house_that_is_hidden()
    {
        var game = _town.Game;
        game.ConnectToRoad(game.Place("postOffice"));
        game.GameState.AddGlobalHousing(1000);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(5)), CurrenciesEarnedReason.Unknown);
        UpgradeBuildingTutorial? lesson;
        while ((lesson = _player.Tutorials.ActiveTutorial as UpgradeBuildingTutorial) == null)
        {
            _player.FollowHand();
            _town.Pass(600);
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
        Assert.Equal(house, Assert.IsType<UpgradeBuildingPopupRequest>(_town.Game.PopupManager.TopPopupRequest).Building);

        IBuilding Build(int u, int v, string key)
        {
            var building = _town.Game.Place(key);
            _town.Island.MoveBuilding(building, new GridIndex(u, v), flipped: false);
            return building;
        }
    }

    [Fact]
    public void Who_finds_a_port_by_himself_is_led_to_the_map()
    {
        OpenPort();
        _town.Picture("feature-port");

        // What is said about a window hides no button of it.
        var balloon = _town.FindAll<TutorialAdvisorView>().Single().Balloon.Object.Rect.GetWorldRect();
        Assert.DoesNotContain(_town.FindAll<IslandPopup>().Single().Object.GetInChildren<QVBButton>(), button => button.Object.Rect.GetWorldRect().Overlaps(balloon));
        while (_player.Tutorials.ActiveTutorial is PortalBuildingTutorial)
            _player.FollowHand();
        Assert.True(_player.Tutorials.IsTutorialFinished(TutorialType.PortalBuilding));
        Assert.Null(_town.Game.IslandsManager.CurrentIsland);
    }

    [Fact]
    public void Who_can_pay_for_the_crossing_keeps_its_window_and_hears_the_rest_after_it()
    {
        _town.Game.Balance.EarnCurrencies(Currency.CashCurrency(1_000_000), CurrenciesEarnedReason.Unknown);
        var port = OpenPort();
        Assert.Null(_player.Tutorials.ActiveTutorial);
        _town.Game.PopupManager.CloseAllPopups();
        var lesson = _player.Tutorials.All.OfType<PortalBuildingTutorial>().Single();
        _player.Tutorials.Start(lesson);
        _town.Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        _town.Frames(60);
        lesson.TextDismissed();
        _town.Frames(60);
        Assert.True(_town.Game.PopupManager.IsPopupRequested<IslandPopupRequest>());
        Assert.False(lesson.LocksInput);
        _town.Game.PopupManager.CloseAllPopups();
        Assert.Equal(PortalBuildingTutorial.TutorialState.OneOfXPortsText, lesson.CurrentState);
    }

    private PortalBuilding OpenPort()
    {
        var land = _town.Island.ExpansionManager.GetBlockForWorldIndex(Port)!;
        _town.Game.Balance.EarnCurrencies(land.GoldPrice, CurrenciesEarnedReason.Unknown);
        land.TryPurchase(land.GoldPrice);
        _town.Frames(300);
        var port = _town.Island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>(port => port.IsOnUnlockedExpansion)[0];
        _town.Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        _town.Frames(60);
        return port;
    }

    private void AssertNobodyStandsBeforePrices()
    {
        // Who wants to leave the window doesn't leave the lesson.
        foreach (var quit in _town.FindAll<TutorialQuitButton>())
        {
            Assert.DoesNotContain(_town.FindAll<WindowView>(), window =>
                window.CloseButton is { IsLive: true } cross && cross.Object.Rect.GetWorldRect().Overlaps(quit.Object.Rect.GetWorldRect()));
        }
        if (_town.FindAll<TutorialAdvisorView>().FirstOrDefault(view => view.Balloon.Object.IsActive) is not { } advisor)
            return;

        // The picture has free edges.
        var (words, picture) = (advisor.Balloon.Object.Rect.GetWorldRect(), advisor.AdvisorImage.Object.Rect.GetWorldRect());
        var face = picture.Grow(-0.3f * picture.Width);
        IEnumerable<Component> parts =
        [
            .. _town.FindAll<BuildingPopupCurrencyConversionsContent>().SelectMany(exchange => exchange.Object.GetInChildren<QVBText>()),
            .. _town.FindAll<RoadSelectionPopup>().Select(bar => bar.ApplyButton),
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
            while (_player.IsSpokenTo || _town.Game.PopupManager.IsShowingPopup);
            _player.Tutorials.TryStartTutorial();
            Assert.False(_player.IsSpokenTo, $"{_player.Step} could wait");
            _town.Pass(3600);
            _player.Tutorials.TryStartTutorial();
            _town.Frames(3);
        }
        while (_player.IsSpokenTo || _town.Game.PopupManager.IsShowingPopup);
    }
}
