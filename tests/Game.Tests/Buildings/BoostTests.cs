using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class BoostTests
{
    [Fact]
    public void Boosts_of_landmarks_add_up_and_each_landmark_counts_once()
    {
        var grid = new BoostGrid();
        var changed = new List<GridIndex>();
        grid.BoostChangedEvent += changed.Add;
        var house = Area(5, 5, 2);
        grid.SetBoost("a", Area(5, 5, 2), 10);
        grid.SetBoost("b", Area(4, 4, 3), 20);
        Assert.Equal(30, grid.GetBoostInArea(house));
        Assert.Equal(0, grid.GetBoostInArea(Area(8, 8, 3)));
        Assert.Equal(4 + 9, changed.Count);

        // The event is raised only for tiles that the landmark newly covers or no longer covers.
        changed.Clear();
        grid.SetBoost("a", Area(6, 5, 2), 10);
        Assert.Equal([new(6, 4), new(6, 5), new(4, 4), new(4, 5)], changed);
        changed.Clear();
        grid.SetBoost("a", Area(6, 5, 2), 15);
        Assert.Equal(4, changed.Count);

        grid.RemoveBoost("a");
        grid.RemoveBoost("a");
        Assert.Equal((20, 8), (grid.GetBoostInArea(house), changed.Count));
    }

    [Fact]
    public void Boosted_numbers_are_rounded_up_but_boosted_currencies_to_the_nearest()
    {
        Assert.Equal((11, 7), (BoostGrid.ApplyBoostPercentage(7, 50), BoostGrid.ApplyBoostPercentage(7, 0)));
        var cash = new Currencies(Currency.CashCurrency(7));
        Assert.Equal(10, BoostGrid.ApplyBoostPercentage(cash, 50).GetValue(CurrencyType.Cash));
    }

    [Fact]
    public void Landmark_boosts_its_neighbours_until_it_is_demolished()
    {
        using var city = new TestCity();
        var (office, cottage) = (city.Build<CommunityBuilding>("postOffice", 3, 4), city.Build<ResidentialBuilding>("cottage", 7, 4));
        var (happiness, people) = (office.CurrentHappiness, cottage.MaxPeople);
        var lighthouse = city.Build<LandmarkBuilding>("lighthouse", 5, 4);
        var properties = (LandmarkBuildingProperties)lighthouse.BuildingProperties;
        Assert.Equal(properties.BoostPercentagePerLevel[0], office.ClampedBoostPercentage);
        Assert.Equal(BoostGrid.ApplyBoostPercentage(happiness, properties.BoostPercentagePerLevel[0]), office.CurrentHappiness);
        Assert.Equal(BoostGrid.ApplyBoostPercentage(people, properties.BoostPercentagePerLevel[0]), cottage.MaxPeople);

        lighthouse.StartUpgrade(lighthouse.InstantUpgradePrice, instant: true);
        Assert.Equal(properties.BoostPercentagePerLevel[1], office.ClampedBoostPercentage);
        city.World.Reload();
        Assert.Equal(properties.BoostPercentagePerLevel[1], city.Find<CommunityBuilding>(3, 4).ClampedBoostPercentage);

        city.Find<LandmarkBuilding>(5, 4).StartDemolishing(instant: false);
        Assert.Equal(happiness, city.Find<CommunityBuilding>(3, 4).CurrentHappiness);
        Assert.Equal(people, city.Find<ResidentialBuilding>(7, 4).MaxPeople);
        Assert.Empty(city.World.Economy.Log.Take());
    }

    [Fact]
    public void Buildings_under_demolition_add_no_housing_or_jobs_when_a_landmark_beside_them_is_upgraded()
    {
        using var city = new TestCity();
        var lighthouse = city.Build<LandmarkBuilding>("lighthouse", 5, 4);
        var state = city.Island.IslandState;
        var (homes, jobs) = (state.Housing, state.Jobs);
        city.Build<ResidentialBuilding>("cottage", 7, 4).StartDemolishing(instant: false);
        city.Build<CommercialBuilding>("cornerCafe", 3, 4).StartDemolishing(instant: false);
        lighthouse.StartUpgrade(lighthouse.InstantUpgradePrice, instant: true);
        Assert.Equal((homes, jobs), (state.Housing, state.Jobs));
    }

    private static GridArea Area(int u, int v, int size) => new(new GridIndex(u, v), new GridSize(size, size));
}
