using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class RewardDistributorTests : IDisposable
{
    private static readonly TestBuilding House = new("house");

    private readonly TestEconomy _economy = new();
    private readonly BuildingWarehouseManager _warehouse;
    private readonly RoadsManager _roads;
    private readonly CraneManager _cranes;
    private readonly XPLevel _level;
    private readonly RewardDistributor _distributor = Load(new StorageDictionary());

    public RewardDistributorTests()
    {
        _cranes = _economy.CreateCranes(new StorageDictionary(), new Timing(new StorageDictionary()));
        _level = _economy.CreateLevel();
        _roads = new RoadsManager(new StorageDictionary(), new RoadsManagerProperties(new PropertyDictionary()), _level);
        _warehouse = _economy.CreateWarehouse(new StorageDictionary());
    }

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Currencies_buildings_and_roads_of_a_reward_are_given()
    {
        Distribute(_distributor);
        var reward = new Reward(Currencies.Parse("Cash,100,XP,10,Present,5"), [House], [RoadType.River]);
        _distributor.AddPendingReward(reward, BuildingObtainSource.Gift, CurrenciesEarnedReason.ServerGift, xpMultiplier: 1.25m);
        Assert.Equal((100, 12), (_economy.Balance.GetValue(CurrencyType.Cash), _economy.Balance.GetValue(CurrencyType.XP)));
        Assert.Equal([("house", BuildingObtainSource.Gift)], _warehouse.NewBuildings.Select(building => (building.Name, building.Source)));
        Assert.True(_roads.IsRoadTypeUnlocked(RoadType.River));
        Assert.Empty(_economy.Log.Take());
    }

    [Fact]
    public void Reward_that_was_pending_when_the_game_ended_is_paid_at_the_next_start()
    {
        AddCash(1);
        AddCash(2);
        var distributor = Load(_distributor.Serialize());
        var paid = new List<string>();
        _economy.Balance.CurrenciesEarnedEvent += (currencies, reason) => paid.Add($"{currencies} {reason}");
        Distribute(distributor);
        Assert.Equal(["{[Cash, 1]} ServerGift", "{[Cash, 2]} ServerGift"], paid);
        Distribute(Load(distributor.Serialize()));
        Assert.Equal(3, _economy.Balance.GetValue(CurrencyType.Cash));
    }

    [Fact]
    public void Listener_can_add_a_reward_while_another_one_is_paid()
    {
        var paid = new List<long>();
        _economy.Balance.CurrenciesEarnedEvent += (currencies, _) =>
        {
            paid.Add(currencies.GetValue(CurrencyType.Cash));
            if (paid.Count == 1)
                AddCash(3);
        };
        AddCash(1);
        AddCash(2);
        Distribute(_distributor);
        Assert.Equal([1, 2, 3], paid);
    }

    [Fact]
    public void Cranes_and_levels_that_are_earned_as_currencies_are_converted()
    {
        _economy.Earn(CurrencyType.Crane, 3);
        Distribute(_distributor);
        Assert.Equal(3, _cranes.PermanentCranes);
        var currencies = Currencies.Parse("Gold,10,Crane24h,2,LevelUp,1,LevelPercentage,50");
        _economy.Balance.EarnCurrencies(currencies, CurrenciesEarnedReason.UnitTest);
        Assert.Equal((2, 2, 150), (_cranes.TemporaryCranesCount, _level.Level, _level.CurrentXP));
        Assert.Equal("Gold:10", $"{_economy.Balance.GetCurrency(CurrencyType.Gold)}");
        Assert.Equal(0, _economy.Balance.GetValue(CurrencyType.Crane24h) + _economy.Balance.GetValue(CurrencyType.Crane));
    }

    [Fact]
    public void Treasure_chest_is_kept_until_it_can_be_opened()
    {
        Distribute(_distributor);
        _economy.Earn(CurrencyType.SilverTreasureChest, 2);
        Assert.Equal(2, _economy.Balance.GetValue(CurrencyType.SilverTreasureChest));
    }

    private void AddCash(long value) => _distributor.AddPendingReward(
        new Reward(Currency.CashCurrency(value)), BuildingObtainSource.Gift, CurrenciesEarnedReason.ServerGift);

    private static RewardDistributor Load(StorageDictionary storage) => new(storage, new BuildingPropertiesList([House]));

    private void Distribute(RewardDistributor distributor) => _ = new SpecialRewardDistributor(
        _economy.Balance, _level, _cranes, distributor, () => throw new InvalidOperationException(), _roads, _warehouse);
}
