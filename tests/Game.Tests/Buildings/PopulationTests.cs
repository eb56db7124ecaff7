using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class PopulationTests : IDisposable
{
    private readonly TestCity _city = new();

    private IslandState State => _city.Island.IslandState;

    public void Dispose()
    {
        Assert.Equal(_city.Island.GridObjectCollection.CalculateIslandStats(_baseHappiness), State.Stats);
        _city.Dispose();
    }

    private readonly int _baseHappiness;

    public PopulationTests() => _baseHappiness = State.Happiness;

    [Fact]
    public void Population_grows_until_it_reaches_the_happiness_or_the_housing()
    {
        for (var u = 0; u < 4; u++)
            _city.Build<ResidentialBuilding>("cottage", u, 4);
        _city.Pass(120);
        Assert.True(State.Housing > _baseHappiness);
        Assert.Equal(_baseHappiness, State.Population);

        var office = _city.Build<CommunityBuilding>("postOffice", 7, 4);
        _city.Pass(120);
        Assert.Equal(State.Housing, State.Population);

        office.StartDemolishing(instant: true);
        _city.Pass(120);
        Assert.Equal(_baseHappiness, State.Population);
    }

    [Fact]
    public void Residents_and_employees_leave_buildings_without_a_road()
    {
        var (cottage, cafe) = (_city.Build<ResidentialBuilding>("cottage", 0, 4), _city.Build<CommercialBuilding>("cornerCafe", 1, 4));
        _city.Pass(60);
        Assert.Equal((cottage.MaxPeople, cafe.MaxEmployees), (cottage.People, cafe.Employees));

        _city.Island.Roads.ToList().ForEach(road => road.Destroy());
        _city.Pass(60);
        Assert.Equal((0, 0), (cottage.People, cafe.Employees));
    }

    [Fact]
    public void Building_that_leaves_the_island_takes_its_people_and_jobs_along()
    {
        var (cottage, cafe) = (_city.Build<ResidentialBuilding>("cottage", 0, 4), _city.Build<CommercialBuilding>("cornerCafe", 1, 4));
        _city.Pass(60);
        cafe.AddToIsland(null);
        cottage.AddToIsland(null);
        Assert.Equal(new IslandStats(Happiness: _baseHappiness), State.Stats);
    }

    [Fact]
    public void There_are_no_more_employees_than_people()
    {
        var cottage = _city.Build<ResidentialBuilding>("cottage", 0, 4);
        for (var u = 1; u < 5; u++)
            _city.Build<CommercialBuilding>("cornerCafe", u, 4);
        _city.Pass(120);
        Assert.True(State.Jobs > cottage.MaxPeople);
        Assert.Equal(cottage.MaxPeople, State.Employees);

        cottage.StartDemolishing(instant: true);
        _city.Pass(120);
        Assert.Equal(0, State.Employees);
    }

    [Fact]
    public void One_long_frame_has_the_same_effect_as_many_short_ones()
    {
        var cottage = _city.Build<ResidentialBuilding>("cottage", 0, 4);
        _city.World.Economy.Time.Pass(60);
        Assert.Equal(cottage.MaxPeople, cottage.People);
    }

    [Fact]
    public void Population_totals_are_the_same_after_loading()
    {
        _city.Build<ResidentialBuilding>("cottage", 0, 4);
        _city.Build<CommercialBuilding>("cornerCafe", 1, 4);
        _city.Build<CommunityBuilding>("postOffice", 4, 4);
        _city.Pass(60);
        var stats = State.Stats;
        _city.World.Reload();
        Assert.Equal(stats, State.Stats);
        _city.Pass(60);
        Assert.Equal(stats, State.Stats);
        Assert.Empty(_city.World.Economy.Log.Take());
    }
}
