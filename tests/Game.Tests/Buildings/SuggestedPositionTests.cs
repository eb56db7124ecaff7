using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>The positions that the game suggests for new buildings.</summary>
public sealed class SuggestedPositionTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void Buildings_along_the_first_road_leave_both_of_its_ends_free(int u, int v)
    {
        var cottage = Build("cottage", new GridIndex(3, 3));
        var (road, along) = (cottage.Area.Index + new GridIndex(u, v), new GridIndex(v, u));
        GridIndex[] tiles = [road - along, road, road + along];
        foreach (var tile in tiles)
            _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, tile, [new RoadLayer(RoadType.Road, Direction.All)]);
        List<IBuilding> buildings = [cottage];
        foreach (var key in new[] { "cornerCafe", "postOffice", "flowerBed", "lemonadeStand", "flowerBed", "townhouse" })
            buildings.Add(Build(key, road));
        Assert.DoesNotContain(buildings, building => ((Building)building).LacksRoad);
        Assert.False(_world.Home.IsometricGrid.IsOccupied(tiles[0] - along));
        Assert.False(_world.Home.IsometricGrid.IsOccupied(tiles[2] + along));

        // The post office is larger than the others, so it must stand behind the road, where it hides nothing.
        Assert.True(buildings[2].Area.Index.U < road.U || buildings[2].Area.Index.V < road.V);
    }

    [Fact]
    public void Suggested_positions_leave_one_side_of_a_single_road_tile_free()
    {
        var road = new GridIndex(4, 4);
        _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, road, [new RoadLayer(RoadType.Road, Direction.All)]);
        for (var building = 0; building < 5; building++)
            Build("cottage", road);
        GridIndex[] sides = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];
        Assert.Single(sides, side => !_world.Home.IsometricGrid.IsOccupied(road + side));
    }

    [Fact]
    public void One_end_of_a_full_road_is_built_over_before_a_building_is_left_without_a_road()
    {
        LoadIsland([.. Enumerable.Repeat(new string('G', 32), 8)], new(10, 4), new(11, 4), new(12, 4));
        var buildings = Enumerable.Range(0, 7).Select(_ => (Building)Build("cottage", new GridIndex(11, 4))).ToList();
        Assert.DoesNotContain(buildings, building => building.LacksRoad);
        Assert.Single([new GridIndex(9, 4), new GridIndex(13, 4)], end => !_world.Home.IsometricGrid.IsOccupied(end));
    }

    [Fact]
    public void Distant_road_with_room_is_suggested_if_the_near_one_is_full()
    {
        LoadIsland([.. Enumerable.Repeat(new string('G', 32), 8)], new(2, 4), new(28, 4));

        // After these buildings, only one side of the near road tile is free, which is kept to extend the road.
        for (var building = 0; building < 3; building++)
            Build("cottage", new GridIndex(28, 4));
        var school = (Building)Build("school", new GridIndex(30, 4));
        Assert.False(school.LacksRoad);
    }

    /// <param name="key">The school needs a road, so it must not stand in the enclosed area. The fountain may.</param>
    /// <param name="isMore">Whether the player also owns the land at the right, where roads can be built.</param>
    [Theory]
    [InlineData("school", true, false)]
    [InlineData("school", false, false)]
    [InlineData("fountain", false, true)]
    public void Building_that_needs_a_road_is_never_suggested_where_no_road_can_reach_it(string key, bool isMore, bool isInHole)
    {
        LoadIslandWithLand(
            [
                "GGGGGGGG gggggggg gggggggg GGGGGGGG",
                "gggggggg gggggggg gggggggg GGGGGGGG",
                "gggggggg ggGGGggg gggggggg GGGGGGGG",
                "gggggggg ggGGGggg gggggggg GGGGGGGG",
                "gggggggg ggGGGggg gggggggg GGGGGGGG",
                "gggggggg gggggggg gggggggg GGGGGGGG",
                "gggggggg gggggggg gggggggg GGGGGGGG",
                "gggggggg gggggggg gggggggg GGGGGGGG",
            ],
            isMore ? "start start start start" : "start start start sale4", new GridIndex(0, 0));
        var properties = _world.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        var place = new GridArea(_world.Home.BuildingBuilder.FindPosition(properties, new GridViewport(new GridIndex(11, 3))), properties.Size);
        Assert.Equal(isInHole, place.Index.U < 24);

        // If the player's own land has no suitable position, one on land for sale is suggested.
        Assert.Equal(isMore || isInHole, _world.Home.IsAreaUnlocked(place));
    }

    [Fact]
    public void Short_new_road_is_preferred_to_a_free_position_far_away()
    {
        LoadIsland([.. Enumerable.Repeat(new string('G', 64), 8)], new(4, 4), new(60, 4));
        foreach (var side in RoadEnds.Steps)
            Build("cottage", new GridIndex(4, 4) + side);
        var school = Build("school", new GridViewport(new GridIndex(5, 4), IsometricProjection.ElementSize * 7));
        Assert.InRange(school.Area.Index.U, 0, 12);
    }

    /// <param name="halfView">Half the size of the visible area, in tiles.</param>
    [Theory]
    [InlineData("lighthouse", 5, true)]
    [InlineData("cottage", 5, true)]
    [InlineData("cottage", 40, false)]
    public void Headland_that_fills_the_window_is_suggested_even_if_no_road_leads_there(string key, int halfView, bool isOnHeadland)
    {
        LoadIsland([.. Enumerable.Repeat("GGGGGGGG GGGGGGGG ggggGGGG GGGGGGGG", 8)], new(12, 3), new(12, 4), new(12, 5));
        Build("cottage", new GridIndex(12, 4));
        var building = Build(key, new GridViewport(new GridIndex(27, 4), IsometricProjection.ElementSize * halfView));
        Assert.Equal(isOnHeadland, building.Area.Index.U >= 20);
    }

    /// <param name="looksAt">The column in the middle of the window. Roads lie at both ends of the island.</param>
    [Theory]
    [InlineData(9)]
    [InlineData(28)]
    public void Landmark_is_suggested_at_a_road_close_to_the_middle_of_the_window(int looksAt)
    {
        LoadIsland([.. Enumerable.Repeat(new string('G', 32), 8)], new(2, 4), new(5, 4), new(28, 4));
        var lighthouse = Assert.IsType<LandmarkBuilding>(Build("lighthouse", new GridIndex(looksAt, 4)));
        Assert.InRange(lighthouse.Area.Center.DistanceTo(new GridArea(new GridIndex(looksAt, 4), GridSize.One).Center), 0, 7);
        Assert.True(lighthouse.HasRoad);
    }

    [Fact]
    public void Landmark_is_suggested_on_the_near_side_of_a_gap_without_hiding_buildings_or_blocking_roads()
    {
        LoadIsland([.. Enumerable.Repeat("GGGGGGGG GGGGGGGG ggGGGGGG GGGGGGGG", 8)], new(12, 3), new(12, 4), new(12, 5));
        var buildings = Enumerable.Range(0, 6).Select(_ => new Silhouette(Build("cottage", new GridIndex(12, 4)).Area)).ToList();
        var lighthouse = Build("lighthouse", new GridViewport(new GridIndex(14, 4), IsometricProjection.ElementSize * 9));
        Assert.InRange(lighthouse.Area.Index.U, 0, 15);
        Assert.All([new GridIndex(12, 2), new GridIndex(12, 6)], end => Assert.False(_world.Home.IsometricGrid.IsOccupied(end)));
        Assert.All(buildings, building => Assert.InRange(building.GetHiddenShare(new Silhouette(lighthouse.Area)), 0, 0.42f));
    }

    [Fact]
    public void Road_keeps_a_free_end_even_if_another_road_can_still_be_extended()
    {
        LoadIsland([.. Enumerable.Repeat("GGGGGGGG GGGGGGGG GGGGGGGG gggggggg", 2), .. Enumerable.Repeat("gggggggg gggggggg ggGGGGGG gggggggg", 6)],
            new(0, 0), new(1, 0), new(2, 0), new(20, 5), new(21, 5));
        for (var building = 0; building < 12; building++)
            Build("cottage", new GridIndex(1, 0));
        Assert.False(_world.Home.IsometricGrid.IsOccupied(new GridIndex(3, 0)));
    }

    /// <summary>Loads an island with this ground, all of which the player owns, and places single tiles of road.</summary>
    private void LoadIsland(string[] ground, params GridIndex[] roads) =>
        LoadIslandWithLand(ground, string.Join(' ', Enumerable.Repeat("start", ground[0].Length / 8)), roads);

    private void LoadIslandWithLand(string[] ground, string land, params GridIndex[] roads)
    {
        _world.Setups =
        [
            IslandSetupReader.Read("home", $"island = IslandA\nname = home\nversion = 0\n[ground]\n{string.Join('\n', ground)}\n[land]\n{land}"),
        ];
        _world.Reload();

        // Chests lie anywhere, also where a road or a building is to stand.
        foreach (var chest in _world.Home.GridObjectCollection.GridObjects.OfType<ExpansionChest>().ToArray())
            chest.Destroy();
        foreach (var road in roads)
            _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, road, [new RoadLayer(RoadType.Road, Direction.All)]);
    }

    private IBuilding Build(string key, GridIndex middle) => Build(key, new GridViewport(middle));

    private IBuilding Build(string key, GridViewport viewport)
    {
        var properties = _world.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        IBuilding? built = null;
        _world.Home.BuyBuilding(
            properties, new GridArea(_world.Home.BuildingBuilder.FindPosition(properties, viewport), properties.Size), Currency.Invalid,
            instant: true, isNewBuilding: true, isFlipped: false, BuildingObtainSource.ShopCash, building => built = building);
        return built!;
    }
}
