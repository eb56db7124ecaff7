using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The first minutes of a new player who uses only the mouse.</summary>
public sealed class BeginningTests : IDisposable
{
    private readonly GameDriver _driver = new(1920, 1080, isBeginning: true);
    private readonly TutorialFollower _player;

    public BeginningTests() => _player = new TutorialFollower(_driver, "beginning");

    private TutorialManager Tutorials => _player.Tutorials;

    private bool HasRoadHint => _driver.FindAll<QVBText>().Any(text => text.Text == Localization.Key("draw_roads_hint").Translate());

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Player_who_follows_the_hand_gets_the_first_buildings_and_a_road()
    {
        while (!Tutorials.InitialTutorialFinished)
            _player.FollowHand();
        AssertTown("cornerCafe", "cottage", "postOffice");
        Assert.True(_driver.Island.GridObjectCollection.FindBuilding<ResidentialBuilding>()!.HasRoad);

        // The building that the tutorial showed last is sold out, so the shop opens elsewhere.
        _driver.Click(_driver.Find<HUDShopButton>());
        Assert.Contains(_driver.FindAll<BuildingShopItemView>(), card => card.Price.Object.IsActive);
        Assert.All(_driver.Find<ShopPopup>().Contents.OfType<ShopPopupBuildingContent>(), content => Assert.True(content.Items.TakesPointers));
    }

    [Fact]
    public void Player_cannot_scroll_away_the_card_to_which_the_hand_points()
    {
        while (!_driver.FindAll<BuildingShopItemRecyclerLayout>().Any())
            _player.FollowHand();
        _driver.Frames(60);
        var list = _driver.Find<BuildingShopItemRecyclerLayout>();
        var position = list.Position;
        _driver.Click(_driver.Find<ScrollArrow>());
        Assert.Equal(position, list.Position);
    }

    [Fact]
    public void Bars_do_not_flash_between_the_shop_and_the_place_for_the_first_house()
    {
        while (_driver.Game.PopupManager.TopPopupRequest is not PurchaseBuildingPopupRequest)
            _player.FollowHand();
        var button = _driver.PointOn(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        _driver.Down(button);
        _driver.Frames(2);
        _driver.Up(button);
        for (var frame = 0; frame < 30; frame++)
        {
            _driver.Frames();
            Assert.DoesNotContain(_driver.FindAll<HUDRegion>(), region => region.IsVisible);
        }
        Assert.IsType<BuildConfirmPopupRequest>(_driver.Game.PopupManager.TopPopupRequest);
    }

    [Fact]
    public void Tutorial_continues_wherever_the_player_closes_the_game()
    {
        var seen = new HashSet<string>();
        while (!Tutorials.InitialTutorialFinished)
        {
            if (seen.Add(_player.Step))
                _driver.Restart(TimeSpan.FromMinutes(1));
            _player.FollowHand();
        }
        Assert.InRange(seen.Count, 20, 40);
        AssertTown("cornerCafe", "cottage", "postOffice");
    }

    [Fact]
    public void Player_who_ignores_the_hand_and_wastes_all_cash_can_still_build_everything()
    {
        while (Tutorials.ActiveTutorial is StartTutorial)
            _player.FollowHand();

        // The player looks at everything and closes it again.
        _driver.Click(_driver.Find<HUDShopButton>());
        foreach (var tab in (ShopMenuTabs[])[ShopMenuTabs.Decorations, ShopMenuTabs.Commercial, ShopMenuTabs.Residential])
            _driver.Click(_driver.Find<ShopPopup>().TabController.GetTab(tab)!);
        _driver.Click(_driver.Find<BuildingShopItemView>());
        Close();
        Close();

        // The player builds the café before the cottage.
        _driver.Click(_driver.Find<HUDShopButton>());
        _driver.Click(_driver.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Commercial)!);
        _driver.Click(_driver.FindCard("cornerCafe"));
        _driver.Click(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        Assert.IsType<BuildResidentialTutorial>(Tutorials.ActiveTutorial);
        _driver.Game.Balance.SpendCurrencies(_driver.Game.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);

        // Looking into the shop alone gives no cash.
        _driver.Click(_driver.Find<HUDShopButton>());
        _driver.Click(_driver.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Residential)!);
        _driver.Frames(30);
        Assert.Equal(0, _driver.Game.Balance.GetValue(CurrencyType.Cash));

        while (!Tutorials.InitialTutorialFinished)
            _player.FollowHand();
        AssertTown("cornerCafe", "cottage", "postOffice");

        // The tutorials led to the cottage, although the café was built first.
        var home = _driver.Island.GridObjectCollection.FindBuilding<ResidentialBuilding>()!;
        Assert.Equal((BuildingState.Normal, true), (home.State, home.HasRoad));
    }

    [Fact]
    public void Player_gets_cash_for_the_first_house_only_when_a_crane_is_free_to_build_it()
    {
        while (Tutorials.ActiveTutorial is StartTutorial)
            _player.FollowHand();
        var (game, buildings) = (_driver.Game, _driver.Game.BuildingsManager);
        while (game.CraneManager.AvailableCraneCount > 0)
            game.Place("cornerCafe", isFinished: false);
        var cottage = game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        game.Balance.SpendCurrencies(game.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
        _driver.StartPlacing("cottage", buildings.GetConstructionPrice(cottage), cottage.ConstructionDurationSeconds);

        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        _driver.Click(_driver.Find<CraneHireBuyPopup>().WaitButton);
        Assert.Equal(0, game.Balance.GetValue(CurrencyType.Cash));

        _driver.Pass(3600);
        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        Assert.Single(_driver.Island.GridObjectCollection.Buildings.OfType<ResidentialBuilding>());
    }

    [Fact]
    public void Player_who_clicks_twice_skips_no_text()
    {
        List<int> steps = [];
        var player = new TutorialFollower(_driver, "impatient") { ClicksTwice = true, BeforeAction = () => steps.Add(_player.StepNumber) };
        while (Tutorials.ActiveTutorial is StartTutorial)
            player.FollowHand();
        Assert.Equal([1, 2, 3], steps);
    }

    [Fact]
    public void Roads_are_only_applied_when_those_of_the_lesson_are_drawn()
    {
        while (Tutorials.ActiveTutorial is not BuildRoadTutorial)
            _player.FollowHand();
        _driver.Frames(180);
        _driver.Click(_driver.Find<HUDRoadsButton>());
        _driver.Frames(60);
        Assert.False(HasRoadHint);
        _driver.Click(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
        Assert.True(_driver.Game.PopupManager.IsShowingPopup);
    }

    [Theory]
    [InlineData(RoadType.None)]
    [InlineData(RoadType.Path)]
    public void Player_who_selects_something_else_in_the_first_road_lesson_is_not_caught(RoadType type)
    {
        while (Tutorials.ActiveTutorial is not BuildRoadTutorial)
            _player.FollowHand();
        _driver.Frames(180);
        _driver.Click(_driver.Find<HUDRoadsButton>());
        _driver.Click(_driver.Find<RoadSelectionPopup>().GetButton(type)!);
        while (Tutorials.ActiveTutorial is BuildRoadTutorial)
            _player.FollowHand();
        Assert.False(_driver.Game.PopupManager.IsShowingPopup);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Player_who_moves_the_house_or_builds_where_the_first_road_should_be_gets_another_place_for_it(bool moves)
    {
        while (Tutorials.ActiveTutorial is not BuildRoadTutorial)
            _player.FollowHand();
        var (island, tile) = (_driver.Island, ((BuildRoadTutorial)Tutorials.ActiveTutorial!).NextRoadIndex!.GridArea.Index);
        if (moves)
            island.MoveBuilding(island.GridObjectCollection.FindBuilding<ResidentialBuilding>()!, tile - new GridIndex(3, 0), flipped: false);
        else
            _driver.Build("cottage", tile.U, tile.V);
        while (Tutorials.ActiveTutorial is BuildRoadTutorial)
            _player.FollowHand();
        Assert.Contains(island.GridObjectCollection.Buildings.OfType<ResidentialBuilding>(), home => home.HasRoad);
        Assert.Single(island.Roads);
    }

    [Fact]
    public void Player_who_leaves_before_drawing_the_first_road_is_asked_again()
    {
        while (Tutorials.ActiveTutorial is not BuildRoadTutorial { CurrentState: BuildRoadTutorial.TutorialState.BuildRoad })
            _player.FollowHand();
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        _driver.Frames(60);
        Assert.False(_driver.Game.PopupManager.IsShowingPopup);
        Assert.Equal(BuildRoadTutorial.TutorialState.OpenRoadsPopup, Assert.IsType<BuildRoadTutorial>(Tutorials.ActiveTutorial).CurrentState);
        while (Tutorials.ActiveTutorial is BuildRoadTutorial)
            _player.FollowHand();
        Assert.True(_driver.Island.GridObjectCollection.FindBuilding<ResidentialBuilding>()!.HasRoad);
    }

    [Fact]
    public void Player_can_draw_other_roads_while_asked_to_build_a_shop()
    {
        while (Tutorials.ActiveTutorial is not BuildCommercialTutorial)
            _player.FollowHand();
        _driver.Frames(300);
        Assert.True(Tutorials.ActiveTutorial.LocksInput);
        var roads = _driver.Island.Roads.Count;
        _driver.Click(_driver.Find<HUDRoadsButton>());
        Assert.True(HasRoadHint);
        _driver.Click(_driver.Centre);
        _driver.Click(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
        Assert.Equal(roads + 1, _driver.Island.Roads.Count);
    }

    [Fact]
    public void Player_who_skips_the_tutorial_keeps_the_cranes()
    {
        _driver.Click(_driver.Find<TutorialQuitButton>());
        _driver.Picture("beginning-skip");
        _driver.Click(_driver.Find<GenericPopup>().GenericPopupBody.LeftButton);
        _player.FollowHand();
        Assert.True(Tutorials.InitialTutorialFinished);
        _player.FollowHand();
        Assert.Equal(3, _driver.Game.CraneManager.TotalCraneCount);
        Assert.Null(Tutorials.ActiveTutorial);
    }

    private void Close() => _driver.Click(_driver.FindAll<PopupFrame>().Last().CloseButton!);

    private void AssertTown(params string[] buildings) => Assert.Equal(
        buildings,
        _driver.Island.GridObjectCollection.Buildings.Select(building => building.Properties.BaseKey).Where(key => key != "actingChair").Order());
}
