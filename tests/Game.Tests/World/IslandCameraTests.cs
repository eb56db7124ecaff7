using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The camera of an island: dragging, zooming, following walkers, and the tour of a new island.</summary>
public sealed class IslandCameraTests : IDisposable
{
    private const int FirstFinger = 1;
    private const int SecondFinger = 2;

    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Tour_shows_the_whole_island_and_then_returns_the_camera_to_the_player()
    {
        var (cinematic, position) = (_driver.Island.IslandCinematic, _driver.Camera.CameraPosition);
        Assert.True(cinematic.HasShownCinematic);

        // The tour waits until no popup covers the island.
        var popups = _driver.Game.PopupManager;
        popups.RequestSinglePopup(new GenericPopupRequest("test"));
        cinematic.TryShowCinematic(forceShow: true);
        _driver.Frames(200);
        popups.CloseAllPopups();
        _driver.Frames(40);
        _driver.Picture("tour");
        Assert.InRange(_driver.Camera.Zoom, 900, 1000);
        _driver.Wheel(_driver.Centre, 3);
        _driver.Frames(200);
        Assert.Equal(IslandCameraOperatorView.CenterZoom, _driver.Camera.Zoom, 0.5f);
        Assert.Equal(position.X, _driver.Camera.CameraPosition.X, 1f);

        _driver.Wheel(_driver.Centre, 3);
        _driver.Frames(60);
        Assert.True(_driver.Camera.Zoom < IslandCameraOperatorView.CenterZoom - 20);
    }

    [Fact]
    public void Island_opens_with_the_default_zoom()
    {
        Assert.Equal(IslandCameraOperatorView.CenterZoom, _driver.Camera.Zoom, 0.01f);
        _driver.Picture("opening");
    }

    [Fact]
    public void Dragged_points_stay_under_the_fingers_when_another_finger_is_added_or_lifted()
    {
        var (left, right) = (_driver.Centre - new Vector2(100, 0), _driver.Centre + new Vector2(100, 0));
        _driver.Down(left, FirstFinger);
        Drag(left, left + new Vector2(-20, 10), FirstFinger);
        var held = _driver.WorldAt(left + new Vector2(-20, 10));
        Drag(left + new Vector2(-20, 10), left + new Vector2(-150, 0), FirstFinger);
        AssertNear(held, _driver.WorldAt(left + new Vector2(-150, 0)));

        // A second finger is added. Nothing moves until one of the fingers does, and then both points stay under their fingers.
        var before = _driver.Camera.CameraPosition;
        _driver.Down(right, SecondFinger);
        _driver.Move(right + new Vector2(20, 0), SecondFinger);
        _driver.Frames(2);
        AssertNear(before, _driver.Camera.CameraPosition);
        var (heldLeft, heldRight) = (_driver.WorldAt(left + new Vector2(-150, 0)), _driver.WorldAt(right + new Vector2(20, 0)));
        Drag(right + new Vector2(20, 0), right + new Vector2(200, 0), SecondFinger);
        AssertNear(heldLeft, _driver.WorldAt(left + new Vector2(-150, 0)));
        AssertNear(heldRight, _driver.WorldAt(right + new Vector2(200, 0)));

        before = _driver.Camera.CameraPosition;
        _driver.Up(left + new Vector2(-150, 0), FirstFinger);
        _driver.Frames(2);
        AssertNear(before, _driver.Camera.CameraPosition);
    }

    [Theory]
    [InlineData(10, 0, true)]
    [InlineData(10, 10, false)]
    [InlineData(2, 0, true)]
    public void Island_keeps_moving_if_the_pointer_is_released_in_motion(int framesOfMotion, int framesOfRest, bool isFlung)
    {
        _driver.Down(_driver.Centre);
        Drag(_driver.Centre, _driver.Centre + new Vector2(200, 0), steps: framesOfMotion);
        _driver.Frames(framesOfRest);
        var released = _driver.Camera.CameraPosition;
        _driver.Up(_driver.Centre + new Vector2(200, 0));
        _driver.Frames(60);
        Assert.Equal(isFlung, _driver.Camera.CameraPosition.X < released.X - 50);

        // Another press stops the movement at once.
        _driver.Down(_driver.Centre);
        _driver.Frames();
        released = _driver.Camera.CameraPosition;
        _driver.Frames(10);
        Assert.Equal(released, _driver.Camera.CameraPosition);
    }

    [Fact]
    public void Mouse_wheel_zooms_towards_the_pointer_up_to_the_limit()
    {
        var point = _driver.Centre + new Vector2(300, -200);
        var seen = _driver.WorldAt(point);
        _driver.Wheel(point, 3);
        _driver.Frames(3);
        AssertNear(seen, _driver.WorldAt(point));
        _driver.Frames(60);
        Assert.InRange(_driver.Camera.Zoom, 200, 300);
        AssertNear(seen, _driver.WorldAt(point));

        _driver.Wheel(point, 5);
        _driver.Wheel(point, 5);
        _driver.Frames(120);
        Assert.Equal(IslandCameraOperatorView.MaxZoom, _driver.Camera.Zoom, 0.01f);
        AssertNear(seen, _driver.WorldAt(point));
        _driver.Picture("near");
    }

    [Fact]
    public void Camera_follows_a_car_until_the_player_drags_the_island()
    {
        var island = _driver.Island;
        island.RoadBuilder.StartProcess(RoadType.Road);
        foreach (var index in island.ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked).SelectMany(block => block.BuildableIndices))
        {
            if (index.V % 8 == 4)
                island.RoadBuilder.CurrentProcess!.PlaceRoad(index, canRotate: false, canRemove: false);
        }
        island.RoadBuilder.CurrentProcess!.ApplyRoads();
        var car = island.WalkerSpawnerManager.FindWalker(walker => walker.WalkerType == WalkerType.Car)!;
        _driver.Camera.Zoom = 200;
        _driver.Camera.Follow(car);
        _driver.Frames(60);
        var start = _driver.ScreenAt(car.Position);
        var position = car.Position;

        // The car may have to wait for others before it moves.
        for (var frame = 0; frame < 3000 && position.DistanceTo(car.Position) <= 1; frame++)
            _driver.Frames();
        Assert.True(position.DistanceTo(car.Position) > 1);
        AssertNear(start, _driver.ScreenAt(car.Position));
        _driver.Picture("followed");

        _driver.Down(_driver.Centre + new Vector2(200, 100));
        _driver.Frames();
        var held = _driver.Camera.CameraPosition;
        _driver.Frames(60);
        Assert.Equal(held, _driver.Camera.CameraPosition);
    }

    [Fact]
    public void Last_requested_position_is_used_when_the_island_opens()
    {
        var camera = new IslandCameraOperator();
        camera.ScrollToClosestExpansion();
        camera.ScrollTo(new GridPoint(3, 4));
        Assert.Equal(new GridPoint(3, 4), camera.TakeInitialPosition(findExpansion: () => new GridPoint(1, 2)));
    }

    [Fact]
    public void Island_stops_at_its_edge()
    {
        var edge = Harborside.Game.World.IsometricGridView.GetBounds(_driver.Island.IsometricGrid.Size).X;
        for (var pull = 0; pull < 12; pull++)
        {
            _driver.Down(new Vector2(100, 300));
            Drag(new Vector2(100, 300), new Vector2(1200, 300));
            Assert.True(_driver.WorldAt(Vector2.Zero).X > edge - 0.1f);
            _driver.Up(new Vector2(1200, 300));
            _driver.Frames(20);
        }
        Assert.Equal(edge, _driver.WorldAt(Vector2.Zero).X, 0.1f);

        // At the edge, zooming out shows nothing beyond it either.
        _driver.Wheel(new Vector2(100, 300), -3);
        for (var frame = 0; frame < 40; frame++)
        {
            _driver.Frames();
            Assert.Equal(edge, _driver.WorldAt(Vector2.Zero).X, 1f);
        }
    }

    [Fact]
    public void Island_returns_smoothly_from_behind_the_bar_for_building_even_while_it_moves()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        for (var pull = 0; pull < 12; pull++)
        {
            _driver.Down(new Vector2(600, 250), button: PointerButton.Right);
            Drag(new Vector2(600, 250), new Vector2(600, 650));
            _driver.Up(new Vector2(600, 650), button: PointerButton.Right);
            _driver.Frames(2);
        }
        var (start, position) = (_driver.Camera.CameraPosition.Y, _driver.Camera.CameraPosition.Y);
        _driver.Game.PopupManager.CloseAllPopups();
        for (var frame = 0; frame < 40; frame++)
        {
            _driver.Frames();
            Assert.InRange(_driver.Camera.CameraPosition.Y - position, -0.1f, 60);
            position = _driver.Camera.CameraPosition.Y;
        }
        Assert.InRange(position - start, 150, 220);
    }

    [Fact]
    public void The_wheel_works_while_an_arrow_key_is_held()
    {
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Right });
        _driver.Frames();
        _driver.Wheel(_driver.Centre, 3);
        _driver.Frames(40);
        Assert.InRange(_driver.Camera.Zoom, 200, 300);
    }

    [Fact]
    public void Arrow_keys_do_not_move_the_island_behind_a_popup()
    {
        _driver.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("test"));
        _driver.Frames(30);
        var position = _driver.Camera.CameraPosition;
        _driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Right });
        _driver.Frames(10);
        Assert.Equal(position, _driver.Camera.CameraPosition);

        _driver.Game.PopupManager.CloseAllPopups();
        _driver.Frames(60);
        Assert.True(_driver.Camera.CameraPosition.X > position.X + 100);
    }

    [Fact]
    public void Popup_that_opens_during_a_drag_ends_it()
    {
        var aside = _driver.Centre + new Vector2(100, 0);
        _driver.Down(_driver.Centre);
        Drag(_driver.Centre, aside);
        _driver.Frames(10);
        _driver.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("test"));
        _driver.Frames(30);
        var position = _driver.Camera.CameraPosition;
        Drag(aside, _driver.Centre);
        _driver.Frames(10);
        Assert.Equal(position, _driver.Camera.CameraPosition);
    }

    private void Drag(Vector2 from, Vector2 to, int pointer = InputEvent.Mouse, int steps = 10)
    {
        for (var step = 1; step <= steps; step++)
        {
            _driver.Move(Vector2.Lerp(from, to, step / (float)steps), pointer);
            _driver.Frames();
        }
    }

    private static void AssertNear(Vector2 expected, Vector2 actual, float tolerance = 0.5f) =>
        Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{actual} is not near {expected}");
}
