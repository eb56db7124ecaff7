using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class RoadDrawingTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Left_mouse_button_draws_roads_and_the_right_one_moves_the_map_or_removes_roads()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        var (from, to) = (_driver.Centre, _driver.Centre + new Vector2(200, 0));
        DragFast(from, to);
        var roads = CountRoads();
        Assert.InRange(roads, 6, 30);
        _driver.Picture("drawing-roads");

        var seen = _driver.WorldAt(_driver.Centre);
        DragFast(from, to, PointerButton.Right);
        Assert.Equal(roads, CountRoads());
        Assert.NotEqual(seen, _driver.WorldAt(_driver.Centre));
        DragFast(to, from, PointerButton.Right);

        _driver.Down(from, button: PointerButton.Right);
        _driver.Frames(30);
        _driver.Move(to);
        _driver.Frames();
        _driver.Up(to, button: PointerButton.Right);
        _driver.Frames(2);
        Assert.Equal(0, CountRoads());
    }

    [Fact]
    public void Double_clicks_place_or_remove_a_street_once_but_turn_a_one_way_road_twice()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        foreach (var expected in (ReadOnlySpan<int>)[1, 0])
        {
            ClickQuickly(_driver.Centre);
            ClickQuickly(_driver.Centre);
            Assert.Equal(expected, CountRoads());
            _driver.Frames(60);
        }

        ((IRoadBuilderIsland)_driver.Island).RoadBuilder.CurrentProcess!.SetRoadType(RoadType.OneWayRoad);
        HashSet<Direction> directions = [];
        for (var click = 0; click < 4; click++)
        {
            ClickQuickly(_driver.Centre + new Vector2(200, 0));
            directions.Add(Roads[^1].GetOneWayRoadLayer()!.MoveDirection);
        }
        Assert.Equal(4, directions.Count);

        void ClickQuickly(Vector2 place)
        {
            _driver.Down(place);
            _driver.Frames();
            _driver.Up(place);
            _driver.Frames(10);
        }
    }

    [Fact]
    public void Road_drawing_that_waits_behind_a_popup_ends_when_all_popups_are_closed()
    {
        _driver.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("notice").SetLeftOkButton());
        _driver.Island.RoadBuilder.StartProcess(RoadType.Road);
        _driver.Game.PopupManager.CloseAllPopups();
        Assert.Null(_driver.Island.RoadBuilder.CurrentProcess);
    }

    [Fact]
    public void Chosen_kind_of_road_keeps_its_colours_and_locked_ones_are_grey()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        _driver.Picture("road-kinds");
        var grey = MaterialAssetCollection.GetAsset(MaterialType.UI_ClipGreyscale).Material;
        var popup = _driver.Find<RoadSelectionPopup>();
        Assert.NotSame(grey, popup.GetButton(RoadType.Road)!.Button.Icons[0].Material);
        Assert.Same(grey, popup.GetButton(RoadType.OneWayRoad)!.Button.Icons[0].Material);

        // A quest can select a locked kind.
        foreach (var roadType in (ReadOnlySpan<RoadType>)[RoadType.River, RoadType.Road])
        {
            _driver.Island.RoadBuilder.CurrentProcess!.SetRoadType(roadType);
            _driver.Frames(30);
        }
        Assert.Equal(ButtonStyleSettings.Off.Face, popup.GetButton(RoadType.River)!.Button.ButtonImage.Face);
    }

    [Theory]
    [InlineData(InputEvent.Mouse, "draw_roads_hint")]
    [InlineData(1, "draw_roads_touch_hint")]
    public void Hint_says_how_to_draw_roads_with_the_mouse_or_a_finger(int pointer, string hint)
    {
        var button = _driver.PointOn(_driver.Find<HUDRoadsButton>());
        _driver.Down(button, pointer);
        _driver.Frames();
        _driver.Up(button, pointer);
        _driver.Frames(60);
        var texts = _driver.Find<RoadSelectionPopup>().Object.GetInChildren<QVBText>();
        Assert.Contains(Localization.Key(hint), texts.Select(text => text.LocalizedString));
    }

    [Fact]
    public void Finger_that_moves_at_once_drags_the_map_instead_of_drawing_roads()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        var seen = _driver.WorldAt(_driver.Centre);
        _driver.Down(_driver.Centre, pointer: 1);
        _driver.Frames();
        foreach (var distance in (ReadOnlySpan<float>)[50, 100, 200])
        {
            _driver.Move(_driver.Centre + new Vector2(distance, 0), pointer: 1);
            _driver.Frames();
        }
        _driver.Up(_driver.Centre + new Vector2(200, 0), pointer: 1);
        _driver.Frames(2);
        Assert.Equal(0, CountRoads());
        Assert.NotEqual(seen, _driver.WorldAt(_driver.Centre));
    }

    [Fact]
    public void Two_fingers_that_rest_before_they_zoom_draw_no_roads()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        var (corner, distance) = (_driver.WorldAt(Vector2.Zero), new Vector2(100, 0));
        _driver.Down(_driver.Centre - distance, pointer: 1);
        _driver.Down(_driver.Centre + distance, pointer: 2);
        _driver.Frames(30);
        for (var step = 2; step <= 3; step++)
        {
            _driver.Move(_driver.Centre - (step * distance), pointer: 1);
            _driver.Move(_driver.Centre + (step * distance), pointer: 2);
            _driver.Frames();
        }
        Assert.Equal(0, CountRoads());
        Assert.NotEqual(corner, _driver.WorldAt(Vector2.Zero));
    }

    [Fact]
    public void Finger_draws_roads_while_another_rests_on_a_button()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        _driver.Down(_driver.PointOn(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask), pointer: 1);
        _driver.Down(_driver.Centre, pointer: 2);
        _driver.Frames(30);
        Assert.Equal(1, CountRoads());
    }

    [Fact]
    public void Drag_that_ends_on_the_buttons_draws_no_roads_above_its_start()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        DragFast(_driver.Centre, _driver.PointOn(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask));
        Assert.InRange(CountRoads(), 2, 30);
        Assert.All(Roads, road => Assert.True(_driver.ScreenAt(road.Area.Center).Y < _driver.Centre.Y + 40));
    }

    [Fact]
    public void Drawing_ends_when_the_button_is_released_behind_a_question()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        var (from, to) = (_driver.Centre, _driver.Centre + new Vector2(200, 0));
        _driver.Down(from);
        _driver.Frames();
        _driver.Move(to);
        _driver.Frames();
        var roads = CountRoads();
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        _driver.Frames(60);
        Assert.IsType<GenericPopupRequest>(_driver.Game.PopupManager.TopPopupRequest);
        _driver.Up(to);
        _driver.Frames(2);
        _driver.Game.PopupManager.ClosePopup(_driver.Game.PopupManager.TopPopupRequest!);
        _driver.Frames(60);

        DragFast(to, from, PointerButton.Right);
        Assert.Equal(roads, CountRoads());
    }

    [Fact]
    public void Canal_is_connected_to_the_sea()
    {
        var (grid, ground) = (_driver.Island.IsometricGrid, _driver.Game.Properties.BuildingPropertiesList.RoadProperties.SurfaceType);
        var size = grid.Size;
        var mouth = new GridArea(new GridIndex(size.U - 1, size.V - 1), size).Indices.First(index =>
            IsFree(index) && IsFree(index + new GridIndex(0, -1)) && grid.GetSurfaceType(index + new GridIndex(0, 1)) is SurfaceType.Water);
        _driver.Click(_driver.Find<HUDRoadsButton>());
        var process = ((IRoadBuilderIsland)_driver.Island).RoadBuilder.CurrentProcess!;
        process.SetRoadType(RoadType.River);
        process.PlaceRoad(mouth, canRotate: false, canRemove: false);
        process.PlaceRoad(mouth + new GridIndex(0, -1), canRotate: false, canRemove: false);
        _driver.Click(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
        var view = _driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(grid.GetGridObject(mouth))!;
        Assert.Same(Resources.Pictures["road-canal-ne-sw"], view.Object.GetInChildren<SpriteRenderer>().First().Sprite);
        _driver.Camera.CameraPosition = new Vector2(view.Transform.WorldPosition.X, view.Transform.WorldPosition.Y);
        _driver.Picture("canal-mouth");

        bool IsFree(GridIndex index) =>
            _driver.Island.CanPlaceGridObject(new GridArea(index, GridSize.One), ground, ignoreBuildable: false, ignoreObject: null);
    }

    private IReadOnlyList<RoadPreview> Roads => ((IRoadBuilderIsland)_driver.Island).RoadBuilder.CurrentProcess!.AllRoadPreviews;

    private int CountRoads() => Roads.Count;

    /// <summary>Drags so fast that the pointer skips tiles between two frames.</summary>
    private void DragFast(Vector2 from, Vector2 to, PointerButton button = PointerButton.Left)
    {
        _driver.Down(from, button: button);
        _driver.Frames();
        _driver.Move(Vector2.Lerp(from, to, 0.3f));
        _driver.Frames();
        _driver.Move(to);
        _driver.Frames(10);
        _driver.Up(to, button: button);
        _driver.Frames(60);
    }
}
