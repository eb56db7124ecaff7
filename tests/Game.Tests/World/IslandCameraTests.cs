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

    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Tour_shows_the_whole_island_and_then_returns_the_camera_to_the_player()
    {
        var (cinematic, position) = (_town.Island.IslandCinematic, _town.Camera.CameraPosition);
        Assert.True(cinematic.HasShownCinematic);

        // The tour waits until no popup covers the island.
        var popups = _town.Game.PopupManager;
        popups.RequestSinglePopup(new GenericPopupRequest("test"));
        cinematic.TryShowCinematic(forceShow: true);
        _town.Frames(200);
        popups.CloseAllPopups();
        _town.Frames(40);
        _town.Picture("tour");
        Assert.InRange(_town.Camera.Zoom, 900, 1000);
        _town.Wheel(_town.Centre, 3);
        _town.Frames(200);
        Assert.Equal(IslandCameraOperatorView.CenterZoom, _town.Camera.Zoom, 0.5f);
        Assert.Equal(position.X, _town.Camera.CameraPosition.X, 1f);

        _town.Wheel(_town.Centre, 3);
        _town.Frames(60);
        Assert.True(_town.Camera.Zoom < IslandCameraOperatorView.CenterZoom - 20);
    }

    [Fact]
    public void Island_opens_with_the_default_zoom()
    {
        Assert.Equal(IslandCameraOperatorView.CenterZoom, _town.Camera.Zoom, 0.01f);
        _town.Picture("opening");
    }

    [Fact]
    public void Dragged_points_stay_under_the_fingers_when_another_finger_is_added_or_lifted()
    {
        var (left, right) = (_town.Centre - new Vector2(100, 0), _town.Centre + new Vector2(100, 0));
        _town.Down(left, FirstFinger);
        Drag(left, left + new Vector2(-20, 10), FirstFinger);
        var held = _town.WorldAt(left + new Vector2(-20, 10));
        Drag(left + new Vector2(-20, 10), left + new Vector2(-150, 0), FirstFinger);
        AssertNear(held, _town.WorldAt(left + new Vector2(-150, 0)));

        // A second finger joins: nothing moves until it does, then both keep what they hold.
        var before = _town.Camera.CameraPosition;
        _town.Down(right, SecondFinger);
        _town.Move(right + new Vector2(20, 0), SecondFinger);
        _town.Frames(2);
        AssertNear(before, _town.Camera.CameraPosition);
        var (heldLeft, heldRight) = (_town.WorldAt(left + new Vector2(-150, 0)), _town.WorldAt(right + new Vector2(20, 0)));
        Drag(right + new Vector2(20, 0), right + new Vector2(200, 0), SecondFinger);
        AssertNear(heldLeft, _town.WorldAt(left + new Vector2(-150, 0)));
        AssertNear(heldRight, _town.WorldAt(right + new Vector2(200, 0)));

        before = _town.Camera.CameraPosition;
        _town.Up(left + new Vector2(-150, 0), FirstFinger);
        _town.Frames(2);
        AssertNear(before, _town.Camera.CameraPosition);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(10, false)]
    public void Island_keeps_moving_if_the_pointer_is_released_in_motion(int framesOfRest, bool isFlung)
    {
        _town.Down(_town.Centre);
        Drag(_town.Centre, _town.Centre + new Vector2(200, 0));
        _town.Frames(framesOfRest);
        var released = _town.Camera.CameraPosition;
        _town.Up(_town.Centre + new Vector2(200, 0));
        _town.Frames(60);
        Assert.Equal(isFlung, _town.Camera.CameraPosition.X < released.X - 50);

        // Another press stops the movement at once.
        _town.Down(_town.Centre);
        _town.Frames();
        released = _town.Camera.CameraPosition;
        _town.Frames(10);
        Assert.Equal(released, _town.Camera.CameraPosition);
    }

    [Fact]
    public void Mouse_wheel_zooms_towards_the_pointer_and_slows_down_at_the_limit()
    {
        var point = _town.Centre + new Vector2(300, -200);
        var seen = _town.WorldAt(point);
        _town.Wheel(point, 3);
        _town.Frames(3);
        AssertNear(seen, _town.WorldAt(point));
        _town.Frames(60);
        Assert.InRange(_town.Camera.Zoom, 200, 300);
        AssertNear(seen, _town.WorldAt(point));

        _town.Wheel(point, 5);
        _town.Wheel(point, 5);
        _town.Frames(8);
        Assert.InRange(_town.Camera.Zoom, 50, IslandCameraOperatorView.MaxZoom - 1);
        _town.Frames(120);
        Assert.Equal(IslandCameraOperatorView.MaxZoom, _town.Camera.Zoom, 0.01f);
        AssertNear(seen, _town.WorldAt(point));
        _town.Picture("near");
    }

    [Fact]
    public void Camera_follows_a_car_until_the_player_drags_the_island()
    {
        var island = _town.Island;
        island.RoadBuilder.StartProcess(RoadType.Road);
        foreach (var index in island.ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked).SelectMany(block => block.BuildableIndices))
        {
            if (index.V % 8 == 4)
                island.RoadBuilder.CurrentProcess!.PlaceRoad(index, canRotate: false, canRemove: false);
        }
        island.RoadBuilder.CurrentProcess!.ApplyRoads();
        var car = island.WalkerSpawnerManager.FindWalker(walker => walker.WalkerType == WalkerType.Car)!;
        _town.Camera.Zoom = 200;
        island.CameraOperator.Follow(car);
        _town.Frames(60);
        var start = _town.ScreenAt(car.Position);
        var place = car.Position;

        // The car may have to wait for others before it moves.
        for (var frame = 0; frame < 3000 && place.DistanceTo(car.Position) <= 1; frame++)
            _town.Frames();
        Assert.True(place.DistanceTo(car.Position) > 1);
        AssertNear(start, _town.ScreenAt(car.Position));
        _town.Picture("followed");

        _town.Down(_town.Centre + new Vector2(200, 100));
        _town.Frames();
        var held = _town.Camera.CameraPosition;
        _town.Frames(60);
        Assert.Equal(held, _town.Camera.CameraPosition);
        _town.Up(_town.Centre + new Vector2(200, 100));

        // The camera also follows the car if that was requested while the map was open.
        _town.Game.IslandsManager.CloseCurrentIsland();
        Patience.Await(() => _town.View.CurrentIslandView == null, () => _town.Frames());
        island.CameraOperator.Follow(car);
        _town.Game.IslandsManager.OpenIsland(island.IslandId);
        Patience.Await(() => _town.View.CurrentIslandView != null, () => _town.Frames());
        _town.Frames(300);
        _town.Camera.Zoom = 200;
        _town.Frames();
        AssertNear(start, _town.ScreenAt(car.Position));
    }

    [Fact]
    public void Last_requested_position_is_used_when_the_island_opens()
    {
        var camera = new IslandCameraOperator();
        camera.ScrollToClosestExpansion();
        camera.ScrollTo(new GridPoint(3, 4));
        Assert.Equal(new GridPoint(3, 4), camera.TakeBeginning(findExpansion: () => new GridPoint(1, 2)));
    }

    [Fact]
    public void Island_dragged_beyond_its_edge_returns_after_the_release()
    {
        for (var pull = 0; pull < 12; pull++)
        {
            _town.Down(new Vector2(100, 300));
            Drag(new Vector2(100, 300), new Vector2(1200, 300));
            _town.Frames(10);
            _town.Up(new Vector2(1200, 300));
            _town.Frames();
        }
        _town.Down(new Vector2(100, 300));
        Drag(new Vector2(100, 300), new Vector2(1200, 300));
        var edge = GetLeftEdge();
        Assert.InRange(_town.WorldAt(Vector2.Zero).X, edge - 400, edge - 20);
        _town.Picture("beyond");
        _town.Frames(10);
        _town.Up(new Vector2(1200, 300));
        _town.Frames(120);
        Assert.Equal(edge, _town.WorldAt(Vector2.Zero).X, 1f);
    }

    [Fact]
    public void Island_that_moves_fast_against_its_edge_bounces_back()
    {
        for (var fling = 0; fling < 6; fling++)
        {
            _town.Down(new Vector2(100, 300));
            Drag(new Vector2(100, 300), new Vector2(1000, 300));
            _town.Up(new Vector2(1000, 300));
            _town.Frames(50);
        }
        Assert.Equal(GetLeftEdge(), _town.WorldAt(Vector2.Zero).X, 3f);
    }

    [Fact]
    public void The_wheel_works_while_an_arrow_key_is_held()
    {
        _town.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Right });
        _town.Frames();
        _town.Wheel(_town.Centre, 3);
        _town.Frames(40);
        Assert.InRange(_town.Camera.Zoom, 200, 300);
    }

    [Fact]
    public void Arrow_keys_do_not_move_the_island_behind_a_popup()
    {
        _town.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("test"));
        _town.Frames(30);
        var position = _town.Camera.CameraPosition;
        _town.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Right });
        _town.Frames(10);
        Assert.Equal(position, _town.Camera.CameraPosition);

        _town.Game.PopupManager.CloseAllPopups();
        _town.Frames(60);
        Assert.True(_town.Camera.CameraPosition.X > position.X + 100);
    }

    [Fact]
    public void Popup_that_opens_during_a_drag_ends_it()
    {
        var aside = _town.Centre + new Vector2(100, 0);
        _town.Down(_town.Centre);
        Drag(_town.Centre, aside);
        _town.Frames(10);
        _town.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("test"));
        _town.Frames(30);
        var position = _town.Camera.CameraPosition;
        Drag(aside, _town.Centre);
        _town.Frames(10);
        Assert.Equal(position, _town.Camera.CameraPosition);
    }

    private float GetLeftEdge() => Game.World.IsometricProjection.GetBounds(_town.Island.IsometricGrid.Size).X;

    private void Drag(Vector2 from, Vector2 to, int pointer = InputEvent.Mouse)
    {
        const int steps = 10;
        for (var step = 1; step <= steps; step++)
        {
            _town.Move(Vector2.Lerp(from, to, step / (float)steps), pointer);
            _town.Frames();
        }
    }

    private static void AssertNear(Vector2 expected, Vector2 actual, float tolerance = 0.5f) =>
        Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{actual} is not near {expected}");
}
