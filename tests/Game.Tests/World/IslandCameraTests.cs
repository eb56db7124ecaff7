using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>What the player sees of an island, and how it follows his fingers.</summary>
public sealed class IslandCameraTests : IDisposable
{
    private const int First = 1;
    private const int Second = 2;

    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_tour_shows_the_whole_island_and_leaves_the_camera_to_the_player()
    {
        var (cinematic, position) = (_town.Island.IslandCinematic, _town.Camera.CameraPosition);
        Assert.True(cinematic.HasShownCinematic);

        // Behind a popup it would be missed.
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
    public void An_island_opens_on_the_town()
    {
        Assert.Equal(IslandCameraOperatorView.CenterZoom, _town.Camera.Zoom, 0.01f);
        _town.Picture("opening");
    }

    [Fact]
    public void What_fingers_hold_stays_under_them_when_others_come_and_go()
    {
        var (left, right) = (_town.Centre - new Vector2(100, 0), _town.Centre + new Vector2(100, 0));
        _town.Down(left, First);
        Drag(left, left + new Vector2(-20, 10), First);
        var held = _town.WorldAt(left + new Vector2(-20, 10));
        Drag(left + new Vector2(-20, 10), left + new Vector2(-150, 0), First);
        AssertNear(held, _town.WorldAt(left + new Vector2(-150, 0)));

        // A second finger joins: nothing moves until it does, then both keep what they hold.
        var before = _town.Camera.CameraPosition;
        _town.Down(right, Second);
        _town.Move(right + new Vector2(20, 0), Second);
        _town.Frames(2);
        AssertNear(before, _town.Camera.CameraPosition);
        var (heldLeft, heldRight) = (_town.WorldAt(left + new Vector2(-150, 0)), _town.WorldAt(right + new Vector2(20, 0)));
        Drag(right + new Vector2(20, 0), right + new Vector2(200, 0), Second);
        AssertNear(heldLeft, _town.WorldAt(left + new Vector2(-150, 0)));
        AssertNear(heldRight, _town.WorldAt(right + new Vector2(200, 0)));

        before = _town.Camera.CameraPosition;
        _town.Up(left + new Vector2(-150, 0), First);
        _town.Frames(2);
        AssertNear(before, _town.Camera.CameraPosition);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(10, false)]
    public void Whoever_lets_go_while_moving_flings_the_island(int framesOfRest, bool isFlung)
    {
        _town.Down(_town.Centre);
        Drag(_town.Centre, _town.Centre + new Vector2(200, 0));
        _town.Frames(framesOfRest);
        var released = _town.Camera.CameraPosition;
        _town.Up(_town.Centre + new Vector2(200, 0));
        _town.Frames(60);
        Assert.Equal(isFlung, _town.Camera.CameraPosition.X < released.X - 50);

        // A touch holds it at once.
        _town.Down(_town.Centre);
        _town.Frames();
        released = _town.Camera.CameraPosition;
        _town.Frames(10);
        Assert.Equal(released, _town.Camera.CameraPosition);
    }

    [Fact]
    public void The_wheel_brings_near_what_it_points_at_and_stops_softly()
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
    public void Whom_the_game_shows_stays_in_sight_until_the_player_takes_over()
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

        // It may have to wait for others.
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

        // From the map as well.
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
    public void An_island_begins_where_the_game_wants_to_look_last()
    {
        var camera = new IslandCameraOperator();
        camera.ScrollToClosestExpansion();
        camera.ScrollTo(new GridPoint(3, 4));
        Assert.Equal(new GridPoint(3, 4), camera.TakeBeginning(findExpansion: () => new GridPoint(1, 2)));
    }

    [Fact]
    public void An_island_pulled_beyond_its_edge_comes_back()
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
        var edge = IsometricEdge();
        Assert.InRange(_town.WorldAt(Vector2.Zero).X, edge - 400, edge - 20);
        _town.Picture("beyond");
        _town.Frames(10);
        _town.Up(new Vector2(1200, 300));
        _town.Frames(120);
        Assert.Equal(edge, _town.WorldAt(Vector2.Zero).X, 1f);
    }

    [Fact]
    public void An_island_flung_against_its_edge_bounces_off()
    {
        for (var fling = 0; fling < 6; fling++)
        {
            _town.Down(new Vector2(100, 300));
            Drag(new Vector2(100, 300), new Vector2(1000, 300));
            _town.Up(new Vector2(1000, 300));
            _town.Frames(50);
        }
        Assert.Equal(IsometricEdge(), _town.WorldAt(Vector2.Zero).X, 3f);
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
    public void Arrow_keys_leave_the_island_alone_behind_a_window()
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
    public void Whoever_drags_the_island_lets_go_of_it_when_a_window_comes()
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

    private float IsometricEdge() => Game.World.IsometricProjection.GetBounds(_town.Island.IsometricGrid.Size).X;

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
