using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class PeopleTests : IDisposable
{
    private readonly TestCity _city = new();

    private IslandState State => _city.Island.IslandState;

    public void Dispose()
    {
        Assert.Equal(_city.Island.GridObjectCollection.CalculateIslandStats(_baseHappiness), State.Stats);
        _city.Dispose();
    }

    private readonly int _baseHappiness;

    public PeopleTests() => _baseHappiness = State.Happiness;

    [Fact]
    public void People_come_as_long_as_there_is_more_happiness()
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
    public void Without_a_road_everybody_leaves()
    {
        var (cottage, cafe) = (_city.Build<ResidentialBuilding>("cottage", 0, 4), _city.Build<CommercialBuilding>("cornerCafe", 1, 4));
        _city.Pass(60);
        Assert.Equal((cottage.MaxPeople, cafe.MaxEmployees), (cottage.People, cafe.Employees));

        _city.Island.Roads.ToList().ForEach(road => road.Destroy());
        _city.Pass(60);
        Assert.Equal((0, 0), (cottage.People, cafe.Employees));
    }

    [Fact]
    public void Nobody_works_in_two_places()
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
    public void One_long_frame_is_as_good_as_many_short_ones()
    {
        var cottage = _city.Build<ResidentialBuilding>("cottage", 0, 4);
        _city.World.Economy.Time.Pass(60);
        Assert.Equal(cottage.MaxPeople, cottage.People);
    }

    [Fact]
    public void The_totals_survive_a_save()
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
