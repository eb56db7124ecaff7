using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The tutorials after the beginning. Each of them starts when the player can first use the feature that it explains.</summary>
public sealed class FeatureTutorialTests : IDisposable
{
    private static readonly GridIndex Port = new(47, 55);

    private readonly GameDriver _driver = new(1024, 768);
    private readonly TutorialFollower _player;

    public FeatureTutorialTests() => _player = new TutorialFollower(_driver, "feature") { BeforeAction = AssertTutorialCoversNothing };

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Tutorials_start_one_by_one_if_all_features_become_available_at_once()
    {
        OpenAllFeatures();
        FinishAllTutorials();
        AssertFinished();
    }

    [Fact]
    public void Tutorials_continue_after_the_player_has_closed_the_game_in_the_middle_of_each()
    {
        OpenAllFeatures();
        var seen = new HashSet<TutorialType>();
        FinishAllTutorials(() =>
        {
            if (_player.Tutorials.ActiveTutorial is not { } tutorial || _player.StepNumber <= 2 || !seen.Add(tutorial.TutorialType))
                return;
            _driver.Restart(TimeSpan.FromMinutes(1));

            // The game has counted the people again.
            _driver.Game.GameState.AddGlobalHousing(1000);
        });
        AssertFinished();
    }

    [Fact]
    public void Each_tutorial_can_be_skipped()
    {
        OpenAllFeatures();
        FinishAllTutorials(() =>
        {
            if (_player.Tutorials.ActiveTutorial is not { } tutorial || _driver.FindAll<TutorialQuitButton>().FirstOrDefault() is not { } button)
                return;
            _driver.Click(button);
            _driver.Click(_driver.Find<GenericPopup>().GenericPopupBody.LeftButton);
            Assert.True(tutorial.IsCompleted);
        });
        AssertFinished();
    }

    private void OpenAllFeatures()
    {
        var game = _driver.Game;
        foreach (var key in (string[])["postOffice", "piggyBank", "cornerCafe", "cottage", "cottage", "cottage", "townhouse", "villa", "villa", "villa"])
            game.ConnectToRoad(game.Place(key));
        game.BuildingWarehouseManager.SaveBuilding(
            game.Properties.BuildingPropertiesList.GetBuildingProperties("fountain")!, 0, 0, true, BuildingObtainSource.Unknown, earnSource: null);
        game.GameState.AddGlobalHousing(1000);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(16)), CurrenciesEarnedReason.Unknown);
    }

    private void AssertFinished()
    {
        TutorialType[] tutorials =
        [
            TutorialType.UpgradeBuilding, TutorialType.Warehouse, TutorialType.CurrencyConversion, TutorialType.Expansion,
            TutorialType.OneWayRoads, TutorialType.DragRoads, TutorialType.ShopSurfaceFilter, TutorialType.FreeTreasureChest, TutorialType.FortuneSpinner,
        ];
        Assert.Equal(tutorials, tutorials.Where(_player.Tutorials.IsTutorialFinished));
    }

    [Fact]
    public void Click_beside_the_advisor_does_not_end_the_tutorial()
    {
        var tutorial = _player.Tutorials.All.OfType<WarehouseTutorial>().Single();
        _player.Tutorials.Start(tutorial);
        _driver.Frames(300);
        _driver.Picture("feature-guest");

        _driver.Click(_driver.Centre);
        Assert.Same(tutorial, _player.Tutorials.ActiveTutorial);
    }

    [Fact]
    public void Warehouse_opens_on_the_rewards_when_the_player_is_led_to_a_new_building()
    {
        _driver.Click(_driver.Find<HUDWarehouseButton>());
        var tabs = _driver.Find<BuildingWarehousePopup>().TabController;
        tabs.SelectTab(BuildingWarehouseTab.Stored);
        _driver.Game.PopupManager.CloseAllPopups(instant: true);
        _player.Tutorials.Start(_player.Tutorials.All.OfType<WarehouseTutorial>().Single());
        _driver.Frames(60);
        _driver.Click(_driver.Find<HUDWarehouseButton>());
        Assert.Equal(BuildingWarehouseTab.Rewarded, tabs.SelectedTabId);
    }

    [Fact]
    public void Hand_points_to_a_place_in_the_warehouse_only_while_its_tab_is_open()
    {
        var tutorial = _player.Tutorials.All.OfType<BigWarehouseTutorial>().Single();
        _driver.Game.Place("cottage");
        _player.Tutorials.Start(tutorial);
        _driver.Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        _driver.Frames(60);
        tutorial.TextDismissed();
        var tabs = _driver.Find<BuildingWarehousePopup>().TabController;
        Assert.Equal([true, false, true], new[] { BuildingWarehouseTab.Stored, BuildingWarehouseTab.Rewarded, BuildingWarehouseTab.Stored }.Select(tab =>
        {
            tabs.SelectTab(tab);
            _driver.Frames(3);
            return _driver.FindAll<TutorialHand>().Any();
        }));
    }

    [Fact]
    public void Speaker_stays_when_another_dialog_follows_at_once()
    {
        var speaker = new DialogLineSettingsAsset.CharacterData(new DialogCharacterSettingsAsset("dot-welcome", "reporter_alice"), DialogPositionType.Right);
        var settings = new DialogSettingsAsset(null, new DialogLineSettingsAsset("ok", speaker));
        for (var dialog = 0; dialog < 2; dialog++)
            _driver.Game.DialogManager.StartDialog(new Dialog(
                DialogType.None, settings, onDialogFinished: null, canSkipDialog: false, onDialogQuit: null, canQuitDialog: false));
        _driver.Frames(120);
        _driver.Click(_driver.Find<TutorialAdvisorView>().SpeechBalloon.ContinueButton);
        _driver.Frames(120);
        Assert.True(_driver.Find<TutorialAdvisorView>().SpeechBalloon.ContinueButton.IsLive);
    }

    [Fact]
    public void Hints_are_hidden_during_a_tutorial()
    {
        ShowHint();
        Assert.True(HUDHint.IsAnyOpen);
        _driver.Picture("feature-hint");
        _player.Tutorials.Start(_player.Tutorials.All.OfType<WarehouseTutorial>().Single());
        _driver.Frames(30);
        Assert.False(HUDHint.IsAnyOpen);
        ShowHint();
        Assert.False(HUDHint.IsAnyOpen);
        _driver.Picture("feature-no-hint");

        void ShowHint()
        {
            new HUDHint(_driver.Find<HUDOngoingQuestsButton>(), Build.Strong("social_rewards_hint"), seconds: 6).Open(isPassing: true);
            _driver.Frames(30);
        }
    }

    [Fact]
    public void List_of_quests_can_be_scrolled_again_after_its_tutorial()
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
    public void Tutorial_about_a_building_shows_hidden_buildings_again()
    {
        var game = _driver.Game;
        game.ConnectToRoad(game.Place("postOffice"));
        game.GameState.AddGlobalHousing(1000);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(5)), CurrenciesEarnedReason.Unknown);
        UpgradeBuildingTutorial? tutorial;
        while ((tutorial = _player.Tutorials.ActiveTutorial as UpgradeBuildingTutorial) == null)
        {
            _player.FollowHand();
            _driver.Pass(600);
        }
        IsometricGridView.TilesHidden = true;
        while (tutorial.CurrentState < UpgradeBuildingTutorial.TutorialState.OpenBuilding)
            _player.FollowHand();
        Assert.False(IsometricGridView.TilesHidden);
    }

    [Fact]
    public void Shop_shows_gold_to_a_player_who_wants_some_while_a_chest_can_be_opened()
    {
        _driver.Game.Balance.EarnCurrencies(new Currency(CurrencyType.SilverKey, 300), CurrenciesEarnedReason.UnitTest);
        _driver.Frames(200);
        Assert.IsType<PaidTreasureChestTutorial>(_player.Tutorials.ActiveTutorial);
        _driver.Click(_driver.FindAll<CurrencyBarView>().First(bar => bar.CurrencyType is CurrencyType.Gold).PlusButton);
        _driver.Frames(60);
        Assert.Equal(ShopMenuTabs.Gold, _driver.Find<ShopPopup>().LastOpenedTab);
    }

    [Fact]
    public void Tutorial_about_upgrades_continues_with_another_building_while_the_player_demolishes_its_own()
    {
        _driver.Game.Place("postOffice");
        _driver.Game.Place("postOffice");
        var tutorial = _player.Tutorials.All.OfType<UpgradeBuildingTutorial>().Single();
        _player.Tutorials.Start(tutorial);
        var building = tutorial.Building!;
        building.StartDemolishing(instant: false);
        Assert.Equal(BuildingState.Demolishing, building.State);
        Assert.Equal(BuildingState.Normal, tutorial.Building?.State);
        tutorial.Building!.StartDemolishing(instant: false);
        Assert.NotEqual(tutorial, _player.Tutorials.ActiveTutorial);
    }

    [Fact]
    public void Click_on_the_hand_opens_its_building_through_others_in_front_of_it()
    {
        var building = Build(39, 39, "cottage");
        var tutorial = _player.Tutorials.All.OfType<BigWarehouseTutorial>().Single();
        _player.Tutorials.Start(tutorial);
        Assert.Equal(building, tutorial.Building);
        foreach (var (u, v) in ((int, int)[])[(40, 39), (39, 40), (40, 40), (41, 41)])
            Build(u, v, "townhouse");
        while (tutorial.CurrentState < BigWarehouseTutorial.TutorialState.BuildingOpened)
            _player.FollowHand();
        Assert.Equal(building, Assert.IsType<UpgradeBuildingPopupRequest>(_driver.Game.PopupManager.TopPopupRequest).Building);

        IBuilding Build(int u, int v, string key)
        {
            var building = _driver.Game.Place(key);
            _driver.Island.MoveBuilding(building, new GridIndex(u, v), flipped: false);
            return building;
        }
    }

    [Fact]
    public void No_tutorial_begins_while_the_player_draws_roads()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        OpenAllFeatures();
        Assert.Null(_player.Tutorials.ActiveTutorial);
        _driver.Click(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
        Assert.NotNull(_player.Tutorials.ActiveTutorial);
    }

    [Fact]
    public void Player_who_selects_another_road_before_turning_the_one_way_road_is_led_back()
    {
        var tutorial = _player.Tutorials.All.OfType<OneWayRoadsTutorial>().Single();
        OpenAllFeatures();
        while (tutorial.CurrentState is not OneWayRoadsTutorial.TutorialState.TapRoadText)
            _player.FollowHand();
        _driver.Click(_driver.Find<RoadSelectionPopup>().GetButton(RoadType.Path)!);
        while (tutorial.CurrentState is not OneWayRoadsTutorial.TutorialState.RotateText)
            _player.FollowHand();
    }

    [Fact]
    public void Tutorial_about_land_ends_when_the_player_has_spent_its_gold()
    {
        var tutorial = _player.Tutorials.All.OfType<ExpansionTutorial>().Single();
        _player.Tutorials.Start(tutorial);
        while (tutorial.CurrentState is not ExpansionTutorial.TutorialState.OpenExpansion || _driver.Game.PopupManager.IsShowingPopup)
            _player.FollowHand();
        _driver.Game.Balance.SpendCurrencies(_driver.Game.Balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.Unknown);
        _player.FollowHand();
        Assert.True(tutorial.IsCompleted);
    }

    [Fact]
    public void Player_learns_to_draw_roads_beside_their_newest_one()
    {
        var newest = new GridIndex(38, 38);
        _driver.Island.PlaceRoad(_driver.Game.Properties.BuildingPropertiesList.RoadProperties, newest, [new RoadLayer(RoadType.Road, Direction.All)]);
        var road = DragRoadsTutorialData.TryFindArea(_driver.Island, null)!;
        Assert.InRange(road.Indices.Min(tile => (tile.GridArea.Index - newest).ToVector2().Length()), 1, 3);
    }

    [Fact]
    public void Player_who_opens_a_port_is_led_to_the_map_and_still_sees_a_popup_that_waits()
    {
        OpenPort();
        _driver.Picture("feature-port");

        // The speech balloon covers no button of the popup.
        var balloon = _driver.FindAll<TutorialAdvisorView>().Single().SpeechBalloon.Object.Rect.GetWorldRect();
        Assert.DoesNotContain(
            _driver.FindAll<IslandPopup>().Single().Object.GetInChildren<QVBButton>(), button => button.Object.Rect.GetWorldRect().Overlaps(balloon));
        var (popups, waiting) = (_driver.Game.PopupManager, UpdateNotice.CreateRequest(""));
        popups.RequestSinglePopup(waiting);
        while (popups.TopPopupRequest != waiting)
            _player.FollowHand();
        popups.ClosePopup(waiting);
        while (_player.Tutorials.ActiveTutorial is PortalBuildingTutorial)
            _player.FollowHand();
        Assert.True(_player.Tutorials.IsTutorialFinished(TutorialType.PortalBuilding));
        Assert.Null(_driver.Game.IslandsManager.CurrentIsland);
    }

    [Fact]
    public void Player_who_returns_from_the_map_before_the_last_text_is_not_led_there_again()
    {
        OpenPort();
        while (_player.Tutorials.ActiveTutorial is PortalBuildingTutorial { CurrentState: < PortalBuildingTutorial.TutorialState.GoBackToCity })
            _player.FollowHand();

        // The clouds have parted, and the map shows the islands one by one.
        _driver.Frames(60);
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        _driver.Frames(120);
        Assert.NotNull(_driver.Game.IslandsManager.CurrentIsland);
        Assert.True(_player.Tutorials.IsTutorialFinished(TutorialType.PortalBuilding));
    }

    [Fact]
    public void Player_who_quits_after_the_last_given_spin_is_not_asked_to_spin_again()
    {
        _player.Tutorials.Start(_player.Tutorials.All.OfType<FortuneSpinnerTutorial>().Single());
        while (_player.Tutorials.ActiveTutorial is FortuneSpinnerTutorial { CurrentState: < FortuneSpinnerTutorial.TutorialState.ClosePopup })
            _player.FollowHand();
        _driver.Frames(3);
        var character = Resources.Pictures["tada-thrilled"];
        Assert.Contains(_driver.FindAll<Image>(), image => image.Sprite == character);
        var tokens = _driver.Game.Balance.GetCurrency(CurrencyType.Token);
        _driver.Game.Balance.SpendCurrencies(tokens, CurrenciesSpentReason.WheelOfFortune);
        _driver.Restart(TimeSpan.FromMinutes(1));

        _player.Tutorials.Start(_player.Tutorials.All.OfType<FortuneSpinnerTutorial>().Single());
        while (_player.HasTutorialOrDialog)
            _player.FollowHand();
        Assert.True(_player.Tutorials.IsTutorialFinished(TutorialType.FortuneSpinner));
    }

    private PortalBuilding OpenPort()
    {
        var land = _driver.Island.ExpansionManager.GetBlockForWorldIndex(Port)!;
        _driver.Game.Balance.EarnCurrencies(land.SaleGoldPrice, CurrenciesEarnedReason.Unknown);
        land.TryPurchase(land.SaleGoldPrice);
        _driver.Frames(300);
        var port = _driver.Island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>(port => port.IsOnUnlockedExpansion)[0];
        _driver.Game.PopupManager.RequestSinglePopup(new IslandPopupRequest(port));
        _driver.Frames(60);
        return port;
    }

    private void AssertTutorialCoversNothing()
    {
        // The button that quits the tutorial must not cover the one that closes the popup.
        foreach (var quit in _driver.FindAll<TutorialQuitButton>())
        {
            Assert.DoesNotContain(_driver.FindAll<PopupFrame>(), window =>
                window.CloseButton is { IsLive: true } cross && cross.Object.Rect.GetWorldRect().Overlaps(quit.Object.Rect.GetWorldRect()));
        }
        if (_driver.FindAll<TutorialAdvisorView>().FirstOrDefault(view => view.SpeechBalloon.Object.IsActive) is not { } advisor)
            return;

        // The edges of the picture are empty.
        var (balloon, picture) = (advisor.SpeechBalloon.Object.Rect.GetWorldRect(), advisor.AdvisorImage.Object.Rect.GetWorldRect());
        var face = picture.Grow(-0.3f * picture.Width);
        IEnumerable<Component> parts =
        [
            .. _driver.FindAll<BuildingPopupCurrencyConversionsContent>().SelectMany(exchange => exchange.Object.GetInChildren<QVBText>()),
            .. _driver.FindAll<RoadSelectionPopup>().Select(bar => bar.ApplyButtonTutorialMask),
        ];
        Assert.DoesNotContain(
            parts.Where(part => part.Object.IsActiveInScene).Select(part => part.Object.Rect.GetWorldRect()),
            part => part.Overlaps(balloon) || part.Overlaps(face));
    }

    // Follows all tutorials until none starts any more, even after a long rest. No tutorial may start without a rest after the last one.
    private void FinishAllTutorials(Action? interrupt = null)
    {
        do
        {
            do
            {
                interrupt?.Invoke();
                _player.FollowHand();
            }
            while (_player.HasTutorialOrDialog || _driver.Game.PopupManager.IsShowingPopup);
            _player.Tutorials.TryStartTutorial();
            Assert.False(_player.HasTutorialOrDialog, $"{_player.Step} could wait");
            _driver.Pass(3600);
            _player.Tutorials.TryStartTutorial();
            _driver.Frames(3);
        }
        while (_player.HasTutorialOrDialog || _driver.Game.PopupManager.IsShowingPopup);
    }
}
