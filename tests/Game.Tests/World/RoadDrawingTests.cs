using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class RoadDrawingTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Left_mouse_button_draws_roads_and_the_right_one_moves_the_map_or_removes_roads()
    {
        _town.Click(_town.Find<HUDRoadsButton>());
        var (from, to) = (_town.Centre, _town.Centre + new Vector2(200, 0));
        DragFast(from, to);
        var roads = CountRoads();
        Assert.InRange(roads, 6, 30);
        _town.Picture("drawing-roads");

        var seen = _town.WorldAt(_town.Centre);
        DragFast(from, to, PointerButton.Right);
        Assert.Equal(roads, CountRoads());
        Assert.NotEqual(seen, _town.WorldAt(_town.Centre));
        DragFast(to, from, PointerButton.Right);

        _town.Down(from, button: PointerButton.Right);
        _town.Frames(30);
        _town.Move(to);
        _town.Frames();
        _town.Up(to, button: PointerButton.Right);
        _town.Frames(2);
        Assert.Equal(0, CountRoads());
    }

    [Fact]
    public void Road_drawing_that_waits_behind_a_popup_ends_when_all_popups_are_closed()
    {
        _town.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("notice").SetLeftOkButton());
        _town.Island.RoadBuilder.StartProcess(RoadType.Road);
        _town.Game.PopupManager.CloseAllPopups();
        Assert.Null(_town.Island.RoadBuilder.CurrentProcess);
    }

    [Fact]
    public void Chosen_kind_of_road_keeps_its_colours_and_locked_ones_are_grey()
    {
        _town.Click(_town.Find<HUDRoadsButton>());
        _town.Picture("road-kinds");
        var grey = MaterialAssetCollection.GetAsset(MaterialType.UI_ClipGreyscale).Material;
        var popup = _town.Find<RoadSelectionPopup>();
        Assert.NotSame(grey, popup.GetButton(RoadType.Road)!.Button.Icons[0].Material);
        Assert.Same(grey, popup.GetButton(RoadType.OneWayRoad)!.Button.Icons[0].Material);
    }

    [Fact]
    public void Finger_that_moves_at_once_drags_the_map_instead_of_drawing_roads()
    {
        _town.Click(_town.Find<HUDRoadsButton>());
        var seen = _town.WorldAt(_town.Centre);
        _town.Down(_town.Centre, pointer: 1);
        _town.Frames();
        foreach (var distance in (ReadOnlySpan<float>)[50, 100, 200])
        {
            _town.Move(_town.Centre + new Vector2(distance, 0), pointer: 1);
            _town.Frames();
        }
        _town.Up(_town.Centre + new Vector2(200, 0), pointer: 1);
        _town.Frames(2);
        Assert.Equal(0, CountRoads());
        Assert.NotEqual(seen, _town.WorldAt(_town.Centre));
    }

    [Fact]
    public void Drag_that_ends_on_the_buttons_draws_no_roads_above_its_start()
    {
        _town.Click(_town.Find<HUDRoadsButton>());
        DragFast(_town.Centre, _town.PointOn(_town.Find<RoadSelectionPopup>().ApplyButton));
        Assert.InRange(CountRoads(), 2, 30);
        Assert.All(Roads, road => Assert.True(_town.ScreenAt(road.Area.Center).Y < _town.Centre.Y + 40));
    }

    [Fact]
    public void Canal_is_connected_to_the_sea_and_stays_selected_for_the_next_drawing()
    {
        var (grid, ground) = (_town.Island.IsometricGrid, _town.Game.Properties.BuildingPropertiesList.RoadProperties.SurfaceType);
        var size = grid.Size;
        var mouth = new GridArea(new GridIndex(size.U - 1, size.V - 1), size).Indices.First(index =>
            IsFree(index) && IsFree(index + new GridIndex(0, -1)) && grid.GetSurfaceType(index + new GridIndex(0, 1)) is SurfaceType.Water);
        _town.Click(_town.Find<HUDRoadsButton>());
        var process = ((IRoadBuilderIsland)_town.Island).RoadBuilder.CurrentProcess!;
        process.SetRoadType(RoadType.River);
        process.PlaceRoad(mouth, canRotate: false, canRemove: false);
        process.PlaceRoad(mouth + new GridIndex(0, -1), canRotate: false, canRemove: false);
        _town.Click(_town.Find<RoadSelectionPopup>().ApplyButton);
        var view = _town.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(grid.GetGridObject(mouth))!;
        Assert.Same(Resources.Pictures["road-canal-ne-sw"], view.Object.GetInChildren<SpriteRenderer>().First().Sprite);
        _town.Camera.CameraPosition = new Vector2(view.Transform.WorldPosition.X, view.Transform.WorldPosition.Y);
        _town.Picture("canal-mouth");

        _town.Click(_town.Find<HUDRoadsButton>());
        Assert.Equal(RoadType.River, ((IRoadBuilderIsland)_town.Island).RoadBuilder.CurrentProcess!.CurrentRoadType);

        bool IsFree(GridIndex index) => _town.Island.CanPlaceGridObject(new GridArea(index, GridSize.One), ground, ignoreBuildable: false, ignoreObject: null);
    }

    private IReadOnlyCollection<RoadPreview> Roads => ((IRoadBuilderIsland)_town.Island).RoadBuilder.CurrentProcess!.AllRoadPreviews;

    private int CountRoads() => Roads.Count;

    /// <summary>Drags so fast that the pointer skips tiles between two frames.</summary>
    private void DragFast(Vector2 from, Vector2 to, PointerButton button = PointerButton.Left)
    {
        _town.Down(from, button: button);
        _town.Frames();
        _town.Move(Vector2.Lerp(from, to, 0.3f));
        _town.Frames();
        _town.Move(to);
        _town.Frames(10);
        _town.Up(to, button: button);
        _town.Frames(60);
    }
}
