using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Buildings;

public sealed class RoadTests
{
    /// <summary>Two neighbouring roads, the second to the right (SE), and the connection of the first one to it.</summary>
    [Theory]
    [InlineData("RR", RoadType.Road, true, true)]
    [InlineData("MS", RoadType.Path, true, true)]
    [InlineData("RP", RoadType.None, false, false)]
    [InlineData("RB", RoadType.Road, true, true)]
    [InlineData("PX", RoadType.Path, true, true)]
    [InlineData("R>", RoadType.Road, false, true)]
    [InlineData(">R", RoadType.Road, false, true)]
    [InlineData("<R", RoadType.Road, true, true)]
    [InlineData("R<", RoadType.Road, true, false)]
    [InlineData("Rv", RoadType.Road, true, true)]
    [InlineData(">>", RoadType.Road, false, true)]
    [InlineData("<<", RoadType.Road, true, false)]
    [InlineData("><", RoadType.None, false, false)]
    [InlineData("<>", RoadType.None, false, false)]
    [InlineData("vv", RoadType.None, false, false)]
    [InlineData("v^", RoadType.None, false, false)]
    [InlineData("v>", RoadType.Road, false, true)]
    [InlineData(">v", RoadType.Road, false, true)]
    public void Roads_connect_where_traffic_can_continue(string map, RoadType connectingRoadType, bool canEnter, bool canExit)
    {
        using var roads = new TestRoads(map);
        var road = roads[0, 0];
        Assert.Equal(new RoadLayerConnection(connectingRoadType, canEnter, canExit), road.RoadLayers[^1].Connections.SE);
        Assert.Equal(new RoadTile(RoadType.None, RoadType.None, RoadType.None, connectingRoadType), road.RoadTile);
    }

    [Fact]
    public void Road_changes_its_shape_only_if_a_neighbour_affects_it()
    {
        using var roads = new TestRoads(" R | B |PR");
        var changes = 0;
        var bridge = roads[1, 1];
        bridge.RoadTileChangedEvent += () => changes++;
        Assert.Equal((RoadType.RoadOverWater, true), (bridge.RoadType, bridge.IsCrossing));

        roads[0, 2].Destroy();
        Assert.Equal(0, changes);
        roads[1, 2].Destroy();
        Assert.Equal(1, changes);
        Assert.Equal(new RoadTile(RoadType.None, RoadType.Road, RoadType.None, RoadType.None), bridge.RoadTile);
    }

    [Fact]
    public void Path_that_ends_at_a_road_is_drawn_up_to_it()
    {
        using var roads = new TestRoads("PPR|PPR");
        Assert.Equal(roads[1, 0].RoadTile, roads[1, 0].Outline);

        roads[1, 1].Destroy();
        roads[0, 1].Destroy();
        Assert.Equal(new RoadTile(RoadType.Path, RoadType.None, RoadType.None, RoadType.None), roads[1, 0].RoadTile);
        Assert.Equal(new RoadTile(RoadType.Path, RoadType.None, RoadType.None, RoadType.Path), roads[1, 0].Outline);

        roads[2, 0].Destroy();
        Assert.Equal(roads[1, 0].RoadTile, roads[1, 0].Outline);
    }

    [Fact]
    public void Unknown_layers_of_saved_roads_are_skipped()
    {
        using var roads = new TestRoads("RBW|v X");
        var (map, shape) = (roads.Draw(), roads[1, 0].RoadTile);
        roads.World.Reload();
        Assert.Equal((map, shape), (roads.Draw(), roads[1, 0].RoadTile));

        roads.World.Reload(storage =>
        {
            var tile = storage.GetStorageDict("IslandA").GetStorageDict("IsometricGrid").GetStorageDict("(1,0)").GetStorageDict("GridTile");
            new StorageDictionary((Dictionary<string, object?>)tile.GetList<object>("RoadLayers")[0]).Set("RoadType", 64);
        });
        Assert.Equal(RoadType.Road, roads[1, 0].RoadType);
        Assert.Equal(
            [
                "There is no BaseRoadTypeData available for RoadType '64'",
                "Failed to get BaseRoadTypeData for RoadType 64. This road layer will be ignored!",
            ],
            roads.World.Economy.Log.Take());
    }

    [Fact]
    public void Roads_have_bridges_over_canals_and_crossings_over_paths()
    {
        using var roads = new TestRoads(" W |RBR| W |>XP| P |RXR| P ");
        Assert.Equal(new RoadSpriteData("road-street-nw-se-bridge", null), Look(1, 1));
        Assert.Equal(new RoadSpriteData("road-street-nw-se-zebra", null), Look(1, 5));
        Assert.Equal(new RoadSpriteData("road-street-nw", null), Look(1, 3));
        Assert.Equal(new RoadSpriteData("road-oneWayStreet-se", null), Look(0, 3));
        Assert.Equal(new RoadSpriteData("road-oneWayStreet-se-bridge", null), Look(0, 3, isOnWater: true));

        RoadSpriteData Look(int u, int v, bool isOnWater = false) =>
            RoadTileAssetCollection.GetAsset(roads[u, v].RoadType, roads[u, v].RoadTile, isOnWater);
    }
}
