using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class RoadBuilderTests
{
    /// <summary>Each click is a kind of road, a column and a row. "-" removes roads.</summary>
    [Theory]
    [InlineData("", "R00", "R")]
    [InlineData("", "R00 R00", "")]
    [InlineData("R", "R00", "")]
    [InlineData("R", "-00 -00 -11", "")]
    [InlineData("W", "R00", "B")]
    [InlineData("R", "P00 P00 W00 W00", "R")]
    [InlineData("R", "O00 M10 P10", "RM")]
    [InlineData("", "O00 O00 O00", "v")]
    [InlineData("", "R09 R03 P03 P03", "|||R")]
    public void Clicks_add_turn_and_remove_roads(string map, string clicks, string expected)
    {
        using var roads = new TestRoads(map);
        Draw(roads, clicks).ApplyRoads();
        Assert.Equal(expected, roads.Draw());
    }

    [Theory]
    [InlineData(">O", ">>")]
    [InlineData("<O", "<<")]
    [InlineData("v|O", "v|v")]
    [InlineData(" OR| R", " >R| R")]
    [InlineData(" O|>>>", " v|>>>")]
    public void New_one_way_road_takes_the_direction_of_its_neighbours(string map, string expected)
    {
        using var roads = new TestRoads(map);
        var rows = map.Split('|').ToList();
        var v = rows.FindIndex(row => row.Contains('O'));
        Draw(roads, $"O{rows[v].IndexOf('O')}{v}").ApplyRoads();
        Assert.Equal(expected, roads.Draw());
    }

    [Fact]
    public void Roads_change_only_when_the_player_confirms()
    {
        using var roads = new TestRoads("RR");
        var (first, second) = (roads[0, 0], roads[1, 0]);
        var builder = roads.Island.RoadBuilder;
        var events = new List<string>();
        builder.ProcessStartedEvent += _ => events.Add("started");
        builder.RoadsAppliedEvent += () => events.Add("applied");
        builder.ProcessEndedEvent += () => events.Add("ended");
        roads.Island.RoadsChangedEvent += () => events.Add("changed");

        var process = Draw(roads, "R00");
        Assert.True(process.HasChanges);
        Assert.Same(process, Assert.IsType<RoadSelectionPopupRequest>(roads.World.Economy.Popups.TopPopupRequest).RoadBuilderProcess);
        Click(process, "R00");
        Assert.False(process.HasChanges);
        Click(process, "R20 -00");
        process.Cancel();
        Assert.Equal("RR", roads.Draw());
        Assert.Equal(["started", "changed", "applied", "ended"], events);

        Draw(roads, "R20").ApplyRoads();
        Assert.Equal("RRR", roads.Draw());
        Assert.Same(first, roads[0, 0]);
        Assert.Same(second, roads[1, 0]);
        Assert.Null(builder.CurrentProcess);
    }

    [Fact]
    public void Previews_show_the_roads_that_will_be_built_or_removed()
    {
        using var roads = new TestRoads("RR");
        var process = Draw(roads, "");
        var events = new List<string>();
        process.RoadPreviewAddedEvent += (index, preview) => events.Add($"+{index}{TestRoads.GetSign(preview)}");
        process.RoadPreviewRemovedEvent += (index, _) => events.Add($"-{index}");
        Click(process, "R20 R20 -00 O30 O30");
        Assert.Equal(["+(2,0)R", "-(2,0)", "+(3,0)^"], events);

        var gone = process.AllRoadPreviews[0];
        Assert.Equal((true, true, roads[0, 0].RoadTile), (gone.IsDestroyPreview, gone.IsDirty, gone.RoadTile));
        Assert.Equal(default, process.AllRoadPreviews[1].RoadTile);
        Assert.Throws<InvalidOperationException>(gone.Serialize);
    }

    [Fact]
    public void Drag_changes_each_tile_once_and_turns_one_way_roads_in_its_direction()
    {
        using var roads = new TestRoads("");
        var process = Draw(roads, "");
        process.SetRoadType(RoadType.OneWayRoad);
        process.StartDragging();
        var previous = new GridIndex(0, 0);
        foreach (var index in new GridIndex[] { new(0, 0), new(0, 1), new(1, 1), new(1, 0), new(0, 0) })
        {
            process.TryRotateRoad(previous, previous.GetSingleMoveDirection(index));
            if (process.CanUpdateIndex(index))
                process.PlaceRoad(index, canRotate: false, canRemove: false);
            previous = index;
        }
        Assert.False(process.CanUpdateIndex(new GridIndex(1, 1)));
        process.StopDragging();
        Assert.True(process.CanUpdateIndex(new GridIndex(1, 1)));
        process.ApplyRoads();
        Assert.Equal("v<|>^", roads.Draw());
    }

    [Fact]
    public void Road_that_must_not_be_changed_stays_as_it_was()
    {
        // The last tile is on land for sale.
        using var roads = new TestRoads("       RR");
        var road = roads[8, 0];
        Draw(roads, "P70 P80").ApplyRoads();
        Assert.Equal((RoadType.RoadOverPath, RoadType.Road), (roads[7, 0].RoadType, roads[8, 0].RoadType));
        Assert.Same(road, roads[8, 0]);
    }

    private static RoadBuilderProcess Draw(TestRoads roads, string clicks)
    {
        roads.Island.RoadBuilder.StartProcess(RoadType.Road);
        var process = roads.Island.RoadBuilder.CurrentProcess!;
        Click(process, clicks);
        return process;
    }

    private static void Click(RoadBuilderProcess process, string clicks)
    {
        foreach (var click in clicks.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            process.SetRoadType(click[0] switch
            {
                'R' => RoadType.Road,
                'P' => RoadType.Path,
                'M' => RoadType.MuddyPath,
                'W' => RoadType.River,
                'O' => RoadType.OneWayRoad,
                _ => RoadType.None,
            });
            process.PlaceRoad(new GridIndex(click[1] - '0', click[2] - '0'), canRotate: true, canRemove: true);
        }
    }
}
