using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Where the game proposes to build.</summary>
public sealed class BuildingSpotTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void The_first_street_is_lined_with_houses_that_are_all_seen_and_can_still_go_on(int u, int v)
    {
        var cottage = Build("cottage", new GridIndex(3, 3));
        var (street, along) = (cottage.Area.Index + new GridIndex(u, v), new GridIndex(v, u));
        GridIndex[] tiles = [street - along, street, street + along];
        foreach (var tile in tiles)
            _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, tile, [new RoadLayer(RoadType.Road, Direction.All)]);
        List<IBuilding> houses = [cottage];
        foreach (var key in new[] { "cornerCafe", "postOffice", "flowerBed", "lemonadeStand", "flowerBed", "townhouse" })
            houses.Add(Build(key, street));
        Assert.DoesNotContain(houses, house => ((Building)house).IsCutOff);
        Assert.False(_world.Home.IsometricGrid.IsOccupied(tiles[0] - along));
        Assert.False(_world.Home.IsometricGrid.IsOccupied(tiles[2] + along));

        // The large one stands behind the street.
        Assert.True(houses[2].Area.Index.U < street.U || houses[2].Area.Index.V < street.V);
    }

    [Fact]
    public void Nobody_is_led_to_wall_up_a_single_tile_of_street()
    {
        var street = new GridIndex(4, 4);
        _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, street, [new RoadLayer(RoadType.Road, Direction.All)]);
        for (var house = 0; house < 5; house++)
            Build("cottage", street);
        GridIndex[] sides = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];
        Assert.Single(sides, side => !_world.Home.IsometricGrid.IsOccupied(street + side));
    }

    [Fact]
    public void One_end_of_a_street_is_built_over_before_a_house_stands_without_any()
    {
        Settle([.. Enumerable.Repeat(new string('G', 32), 8)], new(10, 4), new(11, 4), new(12, 4));
        var houses = Enumerable.Range(0, 7).Select(_ => (Building)Build("cottage", new GridIndex(11, 4))).ToList();
        Assert.DoesNotContain(houses, house => house.IsCutOff);
        Assert.Single([new GridIndex(9, 4), new GridIndex(13, 4)], end => !_world.Home.IsometricGrid.IsOccupied(end));
    }

    [Fact]
    public void A_street_with_room_is_found_wherever_the_player_looks()
    {
        Settle([.. Enumerable.Repeat(new string('G', 32), 8)], new(2, 4), new(28, 4));

        // The near street has no room left, unless it goes on.
        for (var house = 0; house < 3; house++)
            Build("cottage", new GridIndex(28, 4));
        var school = (Building)Build("school", new GridIndex(30, 4));
        Assert.False(school.IsCutOff);
    }

    /// <param name="key">What needs a street never gets into the hole; a fountain may.</param>
    /// <param name="isMore">Whether there is more land, with a street on it.</param>
    [Theory]
    [InlineData("school", true, false)]
    [InlineData("school", false, false)]
    [InlineData("fountain", false, true)]
    public void Nothing_is_led_into_a_hole_that_no_street_can_reach(string key, bool isMore, bool isInHole)
    {
        SettleOn(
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
        var place = new GridArea(_world.Home.BuildingBuilder.FindSpot(properties, new GridViewport(new GridIndex(11, 3))), properties.Size);
        Assert.Equal(isInHole, place.Index.U < 24);

        // Where his land has no room he is shown what he could buy.
        Assert.Equal(isMore || isInHole, _world.Home.IsAreaUnlocked(place));
    }

    [Fact]
    public void A_short_new_street_comes_before_a_journey_across_the_island()
    {
        Settle([.. Enumerable.Repeat(new string('G', 64), 8)], new(4, 4), new(60, 4));
        foreach (var side in RoadEnds.Steps)
            Build("cottage", new GridIndex(4, 4) + side);
        var school = Build("school", new GridViewport(new GridIndex(5, 4), IsometricProjection.ElementSize * 7));
        Assert.InRange(school.Area.Index.U, 0, 12);
    }

    /// <param name="halfView">In tiles.</param>
    [Theory]
    [InlineData("lighthouse", 5, true)]
    [InlineData("cottage", 5, true)]
    [InlineData("cottage", 40, false)]
    public void A_headland_that_fills_the_window_is_built_on_even_if_no_street_leads_there(string key, int halfView, bool isOnHeadland)
    {
        Settle([.. Enumerable.Repeat("GGGGGGGG GGGGGGGG ggggGGGG GGGGGGGG", 8)], new(12, 3), new(12, 4), new(12, 5));
        Build("cottage", new GridIndex(12, 4));
        var building = Build(key, new GridViewport(new GridIndex(27, 4), IsometricProjection.ElementSize * halfView));
        Assert.Equal(isOnHeadland, building.Area.Index.U >= 20);
    }

    /// <param name="looksAt">Streets lie at both ends.</param>
    [Theory]
    [InlineData(9)]
    [InlineData(28)]
    public void A_landmark_takes_some_steps_to_a_street_but_stays_where_the_player_is_looking(int looksAt)
    {
        Settle([.. Enumerable.Repeat(new string('G', 32), 8)], new(2, 4), new(5, 4), new(28, 4));
        var lighthouse = Assert.IsType<LandmarkBuilding>(Build("lighthouse", new GridIndex(looksAt, 4)));
        Assert.InRange(lighthouse.Area.Center.DistanceTo(new GridArea(new GridIndex(looksAt, 4), GridSize.One).Center), 0, 7);
        Assert.True(lighthouse.HasRoad);
    }

    [Fact]
    public void A_landmark_stays_on_this_side_of_the_creek_hides_no_house_and_closes_no_street()
    {
        Settle([.. Enumerable.Repeat("GGGGGGGG GGGGGGGG ggGGGGGG GGGGGGGG", 8)], new(12, 3), new(12, 4), new(12, 5));
        var houses = Enumerable.Range(0, 6).Select(_ => new Silhouette(Build("cottage", new GridIndex(12, 4)).Area)).ToList();
        var lighthouse = Build("lighthouse", new GridViewport(new GridIndex(14, 4), IsometricProjection.ElementSize * 9));
        Assert.InRange(lighthouse.Area.Index.U, 0, 15);
        Assert.All([new GridIndex(12, 2), new GridIndex(12, 6)], end => Assert.False(_world.Home.IsometricGrid.IsOccupied(end)));
        Assert.All(houses, house => Assert.InRange(house.GetHiddenShare(new Silhouette(lighthouse.Area)), 0, 0.42f));
    }

    [Fact]
    public void No_street_is_walled_in_because_another_one_can_go_on()
    {
        Settle([.. Enumerable.Repeat("GGGGGGGG GGGGGGGG GGGGGGGG gggggggg", 2), .. Enumerable.Repeat("gggggggg gggggggg ggGGGGGG gggggggg", 6)],
            new(0, 0), new(1, 0), new(2, 0), new(20, 5), new(21, 5));
        for (var house = 0; house < 12; house++)
            Build("cottage", new GridIndex(1, 0));
        Assert.False(_world.Home.IsometricGrid.IsOccupied(new GridIndex(3, 0)));
    }

    /// <summary>Begins anew on other ground, with single tiles of street.</summary>
    private void Settle(string[] ground, params GridIndex[] streets) =>
        SettleOn(ground, string.Join(' ', Enumerable.Repeat("start", ground[0].Length / 8)), streets);

    private void SettleOn(string[] ground, string land, params GridIndex[] streets)
    {
        _world.Setups =
        [
            IslandSetupReader.Read("home", $"island = IslandA\nname = home\nversion = 0\n[ground]\n{string.Join('\n', ground)}\n[land]\n{land}"),
        ];
        _world.Reload();

        // They lie anywhere, also where a street or a house is to stand.
        foreach (var chest in _world.Home.GridObjectCollection.GridObjects.OfType<ExpansionChest>().ToArray())
            chest.Destroy();
        foreach (var street in streets)
            _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, street, [new RoadLayer(RoadType.Road, Direction.All)]);
    }

    private IBuilding Build(string key, GridIndex middle) => Build(key, new GridViewport(middle));

    private IBuilding Build(string key, GridViewport sight)
    {
        var properties = _world.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        IBuilding? built = null;
        _world.Home.BuyBuilding(
            properties, new GridArea(_world.Home.BuildingBuilder.FindSpot(properties, sight), properties.Size), Currency.Invalid,
            instant: true, isNewBuilding: true, isFlipped: false, BuildingObtainSource.ShopCash, building => built = building);
        return built!;
    }
}
