using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.CityLife;

/// <summary>A player who clicks three times a second, on one object after the other.</summary>
public sealed class QuickClickTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public QuickClickTests()
    {
        var road = _driver.Game.Properties.BuildingPropertiesList.RoadProperties;
        for (var u = 32; u < 45; u++)
            _driver.Island.PlaceRoad(road, new GridIndex(u, 40), [new RoadLayer(RoadType.Road, Direction.All)]);
    }

    public void Dispose() => _driver.Dispose();

    /// <param name="frames">From one click to the next. 0 puts all clicks into one frame, as on a busy computer.</param>
    [Theory]
    [InlineData(20)]
    [InlineData(0)]
    public void Quick_clicks_open_all_finished_buildings_even_behind_a_ribbon_that_is_disappearing(int frames)
    {
        var buildings = new[] { 33, 34, 35, 38 }.Select(u => _driver.Build("cottage", u, 39)).ToList();
        _driver.Frames(60);
        foreach (var building in buildings.AsEnumerable().Reverse())
            Press(_driver.Camera.CameraToOperate.WorldToScreen(new Vector3(MiddleOfRibbon(building), 0)), frames);
        _driver.Frames(buildings.Count);
        Assert.All(buildings, building => Assert.Equal(BuildingState.Normal, building.State));
    }

    [Fact]
    public void Clicks_right_after_a_ribbon_reach_other_buildings_and_the_popups_that_they_open()
    {
        var (open, closed) = (_driver.Build("cottage", 33, 39), _driver.Build("cottage", 38, 39));
        open.FinishConstruction(isNewBuilding: false);
        _driver.Frames(60);
        Press(_driver.PointOn(closed));
        Press(_driver.PointOn(open));
        var popup = _driver.Find<BuildingPopup>();
        popup.OnCloseClicked();
        _driver.Frames(60);

        var next = _driver.Build("cottage", 41, 39);
        _driver.Frames(60);
        Press(_driver.PointOn(next));
        Press(_driver.PointOn(_driver.Find<HUDWarehouseButton>()));
        Press(_driver.PointOn(_driver.Find<PopupFrame>().CloseButton!));
        _driver.Frames(30);
        Assert.False(_driver.Game.PopupManager.IsShowingPopup);
    }

    /// <param name="isTutorial">During tutorials, clicks pass through the ribbon and reach the building.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Double_click_on_a_finished_building_opens_it_but_not_its_popup(bool isTutorial)
    {
        var building = _driver.Build("cottage", 33, 39);
        _driver.Frames(60);
        _driver.Find<InputDisableRequestHandler>().ToggleInput(
            new InputDisableRequest(InputDisableRequestSource.Tutorial, InputHandlerFlags.IslandOverlayInteraction), isTutorial);
        var place = _driver.PointOn(building);
        Press(place, frames: 10);
        Press(place, frames: 60);
        Assert.Equal(BuildingState.Normal, building.State);
        Assert.False(_driver.Game.PopupManager.IsShowingPopup);
    }

    /// <param name="isInterrupted">Whether a dialog disables the input of the island before the release.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Building_is_picked_up_only_by_a_long_press(bool isInterrupted)
    {
        var building = _driver.Build("cottage", 33, 39);
        var popups = _driver.Game.PopupManager;
        var input = _driver.Find<InputDisableRequestHandler>();
        var speech = new InputDisableRequest(InputDisableRequestSource.Dialog, InputHandlerFlags.IslandInput);
        building.FinishConstruction(isNewBuilding: false);
        _driver.Frames(60);
        var place = _driver.PointOn(building);
        _driver.Down(place);
        _driver.Frames();
        input.ToggleInput(speech, isInterrupted);
        _driver.Up(place);

        // One long frame is not a long press.
        _driver.Pass(2);
        _driver.Frames(60);
        Assert.Equal(isInterrupted ? null : typeof(UpgradeBuildingPopupRequest), popups.TopPopupRequest?.GetType());

        popups.CloseAllPopups(instant: true);
        input.RequestEnableInput(speech);
        _driver.Frames(60);
        _driver.Down(place);
        _driver.Frames(40);
        Assert.IsType<BuildConfirmPopupRequest>(popups.TopPopupRequest);
    }

    [Fact]
    public void Popup_that_opens_during_a_long_press_keeps_the_building_in_place()
    {
        var (building, popups) = (_driver.Build("cottage", 33, 39), _driver.Game.PopupManager);
        building.FinishConstruction(isNewBuilding: false);
        _driver.Frames(60);
        _driver.Down(_driver.PointOn(building));
        _driver.Frames();
        popups.RequestSinglePopup(new SettingsPopupRequest());
        _driver.Frames(60);
        _driver.Up(_driver.PointOn(building));
        _driver.Find<SettingsPopup>().OnCloseClicked();
        _driver.Frames(30);
        Assert.False(popups.IsShowingPopup);
    }

    [Fact]
    public void Double_click_places_one_decoration_and_the_next_click_another()
    {
        const string key = "flowerBed";
        _driver.StartPlacing(key, Currency.CashCurrency(10), allowBuildMore: true);
        var confirm = _driver.PointOn(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        Press(confirm, frames: 10);
        Press(confirm, frames: 40);
        Assert.Equal(1, _driver.Game.IslandsManager.GetBuildingCount(key));
        Assert.Contains("Flower Clock: one more?", _driver.Find<BuildConfirmPopup>().Object.GetInChildren<QVBText>().Select(label => label.Text));
        Press(confirm, frames: 10);
        Assert.Equal(2, _driver.Game.IslandsManager.GetBuildingCount(key));
    }

    [Fact]
    public void Enter_does_not_reach_the_popup_behind_the_top_one()
    {
        var game = _driver.Game;
        game.Balance.EarnCurrencies(Currencies.Parse("Cash,20000,Gold,100"), CurrenciesEarnedReason.UnitTest);
        game.CraneManager.StartTracking("busy", double.MaxValue, game.CraneManager.AvailableCraneCount, isUsingTemporaryCrane: false);
        _driver.StartPlacing("cottage", Currency.CashCurrency(5000), durationSeconds: 60);
        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Enter });
        _driver.Frames(60);
        Assert.Single(game.PopupManager.OpenedPopupRequests.OfType<CraneHireBuyPopupRequest>());
    }

    private Vector2 MiddleOfRibbon(Building building)
    {
        var view = _driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(building)!;
        var ribbon = view.Object.Get<OverlayLink>()!.OverlayParent.Object.GetInChildren<OpeningBannerOverlay>().Single().Banner;
        return ribbon.ToWorld(ribbon.Rect.Centre);
    }

    private void Press(Vector2 point, int frames = 20)
    {
        _driver.Move(point);
        _driver.Down(point);
        _driver.Frames(Math.Min(frames, 1));
        _driver.Up(point);
        _driver.Frames(Math.Max(frames - 1, 0));
    }
}
