using Harborside.Game.CityLife;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.CityLife;

public sealed class RoadsGridTests
{
    /// <summary>The paths across the tile in the middle of the second row, by the sides where they begin and end.</summary>
    [Theory]
    [InlineData("|RRR", WalkerType.Car, "NW>SE SE>NW")]
    [InlineData("|RRR", WalkerType.Boat, "")]
    [InlineData("| RR", WalkerType.Car, "SE>SE")]
    [InlineData("| R", WalkerType.Car, "")]
    [InlineData(" R|RRR| R", WalkerType.Car, "NW>NE NW>SE NW>SW NE>NW NE>SE NE>SW SE>NW SE>NE SE>SW SW>NW SW>NE SW>SE")]
    [InlineData(" R|RRR| R", WalkerType.Pedestrian, "NW>SE NW>SW NE>NW NE>SW SE>NW SE>NE SW>NE SW>SE")]
    [InlineData(" R|RR", WalkerType.Pedestrian, "NW>NE NE>NW")]
    [InlineData("|>>>", WalkerType.Car, "NW>SE")]
    [InlineData("|>>", WalkerType.Car, "NW>")]
    [InlineData("| >>", WalkerType.Car, ">SE")]
    [InlineData(" R|R>R", WalkerType.Car, "NW>NE NW>SE NE>SE")]
    [InlineData(" W|RBR| W", WalkerType.Boat, "NE>SW SW>NE")]
    [InlineData(" P|RXR| P", WalkerType.Pedestrian, "NE>SW SW>NE NW>SE SE>NW")]
    public void Paths_lead_across_a_tile_where_traffic_can_continue(string map, WalkerType walkerType, string expected)
    {
        using var roads = new TestRoads(map);
        var paths = roads.Grid.GetPathsAtIndex(new GridIndex(1, 1), walkerType);
        Assert.Equal(expected, string.Join(' ', paths.Select(path => $"{Name(path.EntryDirection)}>{Name(path.ExitDirection)}")));
        Assert.All(paths, path => Assert.Contains(
            path, roads.Grid.GetPathsFromDirectionAtIndex(new GridIndex(1, 1), walkerType, path.EntryDirection)));

        static string Name(Direction direction) => direction == Direction.None ? "" : $"{direction}";
    }

    [Fact]
    public void Changed_roads_update_the_paths_around_them()
    {
        using var roads = new TestRoads("RR");
        Assert.Equal(2, roads.Grid.GetSpawnableIndices(WalkerType.Car).Count);
        var builder = roads.Island.RoadBuilder;
        builder.StartProcess(Harborside.Game.Buildings.RoadType.Road);
        builder.CurrentProcess!.PlaceRoad(new GridIndex(2, 0), canRotate: true, canRemove: true);
        builder.CurrentProcess.ApplyRoads();
        Assert.Equal(3, roads.Grid.GetSpawnableIndices(WalkerType.Car).Count);
        Assert.Equal(2, roads.Grid.GetPathsAtIndex(new GridIndex(1, 0), WalkerType.Car).Count);

        roads[1, 0].Destroy();
        Assert.Empty(roads.Grid.GetPathsAtIndex(new GridIndex(1, 0), WalkerType.Car));
        Assert.Equal([0, 2], roads.Grid.GetSpawnableIndices(WalkerType.Pedestrian).Select(index => index.U).Order());
    }

    [Fact]
    public void Walkers_do_not_appear_on_a_tile_without_connections()
    {
        using var roads = new TestRoads("R RR");
        Assert.Equal([2, 3], roads.Grid.GetSpawnableIndices(WalkerType.Pedestrian).Select(index => index.U).Order());
    }

    [Theory]
    [InlineData(WalkerPathType.Straight)]
    [InlineData(WalkerPathType.Rounded)]
    [InlineData(WalkerPathType.Sidewalk)]
    [InlineData(WalkerPathType.Centered)]
    public void Path_begins_where_the_path_on_the_previous_tile_ended(WalkerPathType type)
    {
        var here = new GridIndex(4, 4);
        foreach (var side in DirectionExtensions.OrdinalDirections)
        {
            var arrivals = GetPaths(here).Where(path => path.ExitDirection == side).ToList();
            var departures = GetPaths(here.GetNeighbour(side)).Where(path => path.EntryDirection == side.Opposite()).ToList();
            Assert.Equal((5, 5), (arrivals.Count, departures.Count));
            var border = departures[0].Position(0);
            Assert.All(departures, path => Assert.Equal(0, path.Position(0).DistanceTo(border), tolerance: 0.001));
            Assert.All(arrivals, path => Assert.Equal(0, path.Position(path.TotalDistance).DistanceTo(border), tolerance: 0.001));
            Assert.All(arrivals, path => Assert.Equal(here.GetNeighbour(side), path.ExitIndex));
            // On the border of two tiles, to the right of the middle.
            Assert.InRange(border.DistanceTo(new GridPoint(4.5f, 4.5f)), 0.5, 0.7);
        }

        IEnumerable<RoadAgentPath> GetPaths(GridIndex index) =>
            from entry in DirectionExtensions.OrdinalDirections.Append(Direction.None)
            from exit in DirectionExtensions.OrdinalDirections.Append(Direction.None)
            let asset = RoadPathAssetCollection.GetPathAsset(type, entry, exit)
            where asset != null
            select new RoadAgentPath(index, asset);
    }

    [Fact]
    public void Walker_is_drawn_between_the_building_behind_it_and_the_one_in_front_of_it()
    {
        var tile = new GridIndex(2, 3);
        var asset = RoadPathAssetCollection.GetPathAsset(WalkerPathType.Sidewalk, Direction.NW, Direction.SE)!;
        var view = new SceneObject("Walker").Add(new TestView());
        foreach (var share in (float[])[0.1f, 0.5f, 0.9f])
        {
            view.UpdatePosition(new RoadAgentPath(tile, asset).Position(asset.TotalDistance * share));
            var position = view.Transform.Position;
            Assert.Equal(tile, new GridIndex(IsometricGridView.LocalPositionToGridPoint(new(position.X, position.Y))));
            Assert.InRange(view.SortingOrder, GetOrder(tile), GetOrder(tile.GetNeighbour(Direction.SW)) - 1);
        }

        static int GetOrder(GridIndex house) => GridObjectBaseView.GetSortingOrder(new GridPoint(house), new GridSize(1, 1));
    }

    [Fact]
    public void Traffic_keeps_right_and_moves_evenly()
    {
        var asset = RoadPathAssetCollection.GetPathAsset(WalkerPathType.Sidewalk, Direction.NW, Direction.SW)!;
        var path = new RoadAgentPath(new GridIndex(2, 3), asset);
        // From the upper left edge of the tile along its lower left pavement, and round the corner.
        AssertAt(2, 3.915, -1);
        AssertAt(2.05, 3.915, 0.05f);
        AssertAt(2.085, 3.965, 0.135f);
        AssertAt(2.085, 4, 5);

        void AssertAt(double u, double v, float distance) =>
            Assert.Equal(0, path.Position(distance).DistanceTo(new GridPoint((float)u, (float)v)), tolerance: 0.001);
    }

    private sealed class TestView : GridObjectBaseView
    {
        public int SortingOrder { get; private set; }

        protected override void OnSortingOrderChanged(int sortingOrder) => SortingOrder = sortingOrder;
    }
}
