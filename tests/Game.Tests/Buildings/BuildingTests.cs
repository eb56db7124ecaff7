using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class BuildingTests : IDisposable
{
    private readonly TestCity _city = new();

    public void Dispose()
    {
        Assert.Empty(_city.World.Economy.Log.Take());
        _city.Dispose();
    }

    [Fact]
    public void Click_opens_a_finished_building_and_gives_its_experience_once()
    {
        var cottage = _city.Place<ResidentialBuilding>("cottage", 0, 4);
        Assert.Equal((BuildingState.Constructing, 1), (cottage.State, _city.World.Cranes.OccupiedCraneCount));
        cottage.OnPressed();
        Assert.Same(cottage.ConstructionUpspeedableProcess, _city.TakePopup<SpeedupPopupRequest>().UpspeedableProcess);

        _city.Pass(_city["cottage"].ConstructionDurationSeconds + 1);
        Assert.Equal((BuildingState.WaitingForConstructionFinish, 0), (cottage.State, _city.World.Cranes.OccupiedCraneCount));
        Assert.Equal(0, _city.Get(CurrencyType.XP));

        cottage.OnPressed();
        Assert.Equal((BuildingState.Normal, _city["cottage"].ConstructionReward.Value), (cottage.State, _city.Get(CurrencyType.XP)));
        cottage.OnPressed();
        Assert.Same(cottage, _city.TakePopup<UpgradeBuildingPopupRequest>().Building);
        Assert.Equal(_city["cottage"].ConstructionReward.Value, _city.Get(CurrencyType.XP));
    }

    [Fact]
    public void Reward_for_an_upgrade_is_given_at_once_and_the_upgrade_continues_while_the_game_is_closed()
    {
        var home = _city.Build<ResidentialBuilding>("cottage", 0, 4);
        home.StartUpgrade(home.TimedUpgradePrice, instant: false);
        Assert.Equal((true, 1, 0), (home.IsUpgrading, _city.World.Cranes.OccupiedCraneCount, home.CurrentLevel));
        Assert.Equal(_city["cottage"].TimedUpgradeRewards[0].Value, _city.Get(CurrencyType.SilverKey));
        home.StartUpgrade(home.InstantUpgradePrice, instant: true);

        _city.World.Reload();
        Assert.True(_city.Find<ResidentialBuilding>(0, 4).IsUpgrading);
        _city.World.Economy.Time.Minimise(TimeSpan.FromHours(1));
        _city.Pass(1);
        home = _city.Find<ResidentialBuilding>(0, 4);
        Assert.Equal((false, 1), (home.IsUpgrading, home.CurrentLevel));
        Assert.Equal(_city["cottage"].MaximumLevel, Upgrade(home));
        Assert.Equal(_city["cottage"].InstantUpgradeRewards.Skip(1).Sum(reward => reward.Value), _city.Get(CurrencyType.GoldKey));
        Assert.True(home.IsMaxLevel);

        static int Upgrade(Building building)
        {
            while (building.CanUpgrade)
                building.StartUpgrade(building.InstantUpgradePrice, instant: true);
            return building.CurrentLevel;
        }
    }

    /// <summary>A server can remove the construction time of a building at any moment.</summary>
    [Fact]
    public void Building_that_no_longer_needs_construction_time_can_be_opened_and_managed()
    {
        _city.Place<ResidentialBuilding>("cottage", 0, 4);
        _city.World.Reload(storage => storage.GetStorageDict("IslandA").GetStorageDict("IsometricGrid").GetStorageDict("(0,4)")
            .Set("ViewAssetName", "flowerBed"));
        var flowers = _city.Find<DecorationBuilding>(0, 4);
        Assert.Equal(BuildingState.WaitingForConstructionFinish, flowers.State);
        flowers.OnPressed();
        flowers.OnPressed();
        Assert.Same(flowers, _city.TakePopup<UpgradeBuildingPopupRequest>().Building);
    }

    [Fact]
    public void Gold_for_missing_cash_or_for_a_speedup_never_exceeds_the_price_of_an_instant_upgrade()
    {
        // One of the most expensive timed upgrades.
        var wheel = _city.Build<Building>("bigWheel", 2, 4);
        var price = wheel.InstantUpgradePrice.Value;
        _city.Balance.SpendCurrencies(_city.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.UnitTest);
        wheel.StartUpgrade(wheel.TimedUpgradePrice, instant: false);
        Assert.Equal(price, _city.TakePopup<MoreCashGoldPopupRequest>().MaxGoldPrice);

        _city.Balance.EarnCurrencies(wheel.TimedUpgradePrice, CurrenciesEarnedReason.UnitTest);
        wheel.StartUpgrade(wheel.TimedUpgradePrice, instant: false);
        Assert.InRange(wheel.UpgradeUpspeedableProcess!.UpspeedCost.Value, 1, price);
    }

    /// <summary>Without a gold price of its own, an upgrade for cash can't be bought with gold.</summary>
    [Theory]
    [InlineData("cottage", 3)]
    [InlineData("treeHouse", 0)]
    public void Missing_cash_for_an_upgrade_costs_the_gold_price_of_the_building(string key, long gold)
    {
        var home = _city.Build<ResidentialBuilding>(key, 2, 4);
        _city.Balance.SpendCurrencies(_city.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.UnitTest);
        home.StartUpgrade(home.TimedUpgradePrice, instant: false);
        Assert.Equal(gold, _city.TakePopup<MoreCashGoldPopupRequest>().MaxGoldPrice);
    }

    [Fact]
    public void Building_that_is_demolished_or_stored_releases_its_crane_and_leaves_the_island()
    {
        var (cottage, cafe) = (_city.Build<ResidentialBuilding>("cottage", 0, 4), _city.Build<CommercialBuilding>("cornerCafe", 1, 4));
        cottage.StartUpgrade(cottage.TimedUpgradePrice, instant: false);
        Assert.True(cottage.StartDemolishing(instant: false));
        Assert.Equal((BuildingState.Demolishing, 0), (cottage.State, _city.World.Cranes.OccupiedCraneCount));

        cottage.OnPressed();
        _city.TakePopup<SpeedupPopupRequest>().CancelButton!.Action!();
        _city.Pass(1);
        Assert.Equal((BuildingState.Normal, false), (cottage.State, cottage.IsUpgrading));

        cottage.StartDemolishing(instant: false);
        Assert.True(cafe.MoveToWarehouse());
        _city.Pass(_city["cottage"].DemolishDurationSeconds + 1);
        Assert.Equal(BuildingState.Destroyed, cottage.State);
        Assert.DoesNotContain(_city.Island.GridObjectCollection.Buildings, building => building.State is BuildingState.Destroyed);
        Assert.Equal("cornerCafe", Assert.Single(_city.World.Warehouse.StoredBuildings).Name);
    }

    [Fact]
    public void Building_cannot_be_stored_during_an_upgrade()
    {
        var cafe = _city.Build<CommercialBuilding>("cornerCafe", 1, 4);
        cafe.StartUpgrade(cafe.TimedUpgradePrice, instant: false);
        Assert.False(cafe.MoveToWarehouse());
        _city.Pass(cafe.TimedUpgradeDuration + 1);
        Assert.True(cafe.MoveToWarehouse());
        Assert.Equal(1, Assert.Single(_city.World.Warehouse.StoredBuildings).Level);

        // A second popup may still offer to store it.
        Assert.False(cafe.MoveToWarehouse());
        Assert.Single(_city.World.Warehouse.StoredBuildings);
    }

    [Fact]
    public void Indestructible_building_cannot_be_demolished()
    {
        var chair = _city.Place<DecorationBuilding>("actingChair", 0, 0, instant: true);
        Assert.False(chair.StartDemolishing(instant: true));
        Assert.Equal(["This 'actingChair' cannot be demolished right now!"], _city.World.Economy.Log.Take());
    }

    [Theory]
    [InlineData("postOffice", 4, 4, true)]
    [InlineData("postOffice", 4, 3, false)]
    [InlineData("flowerBed", 0, 0, true)]
    public void Road_must_touch_a_side_of_a_building_that_needs_one(string key, int u, int v, bool hasRoad)
    {
        var building = _city.Place<Building>(key, u, v, instant: true);
        Assert.Equal(hasRoad, building.HasRoad);
        building.MoveTo(new GridIndex(u, 4));
        Assert.True(building.HasRoad);
    }

    [Fact]
    public void Building_stays_connected_while_a_path_is_drawn_over_its_road()
    {
        var cottage = _city.Build<ResidentialBuilding>("cottage", 3, 4);
        var changes = 0;
        cottage.HasRoadChangedEvent += _ => changes++;
        _city.Island.RoadBuilder.StartProcess(RoadType.Path);
        var process = _city.Island.RoadBuilder.CurrentProcess!;
        foreach (var road in _city.Island.Roads)
            process.PlaceRoad(road.Area.Index, canRotate: false, canRemove: false);
        process.ApplyRoads();
        Assert.All(_city.Island.Roads, road => Assert.True(road.IsCrossing));
        Assert.Equal((true, 0), (cottage.HasRoad, changes));
    }

    [Fact]
    public void Road_at_the_corner_of_a_building_does_not_connect_it()
    {
        foreach (var road in _city.Island.Roads.Where(road => road.Area.Index.U < 4).ToList())
            road.Destroy();
        var cottage = _city.Build<ResidentialBuilding>("cottage", 3, 4);
        Assert.False(cottage.HasRoad);
        cottage.MoveTo(new GridIndex(4, 4));
        Assert.True(cottage.HasRoad);
    }
}
