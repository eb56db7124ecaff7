using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class BuildingsManagerTests : IDisposable
{
    private static readonly BuildingUnlockStatus LockedUntilLevel2 = new(BuildingUnlockStatusType.LevelLocked, 2, Currency.Invalid);

    private readonly TestCity _city = new();
    private readonly BuildingsManager _manager;

    public BuildingsManagerTests() => _manager = Create(new StorageDictionary());

    public void Dispose() => _city.Dispose();

    [Fact]
    public void Each_unlock_level_allows_one_more_copy_for_cash_and_further_copies_cost_gold()
    {
        var fishCounter = _city["fishCounter"];
        Assert.Equal(LockedUntilLevel2, _manager.GetBuildingUnlockStatus(fishCounter));
        Assert.Equal(_city["cottage"].BaseConstructionCost, _manager.GetConstructionPrice(_city["cottage"]));

        Build("cottage", 0, BuildingObtainSource.ShopCash);
        Build("cottage", 1, BuildingObtainSource.Gift);
        Assert.Equal(_city["cottage"].GoldCostAtMax, GetPrice(CurrencyType.Gold));
        Build("cottage", 2, BuildingObtainSource.ShopGold);
        Assert.Equal(_city["cottage"].GoldCostAtMax + _city["cottage"].GoldCostIncrement, GetPrice(CurrencyType.Gold));
        Assert.True(_manager.TryGetNextBuildingUnlockStatus(_city["cottage"], out var next));
        Assert.Equal(2, next.UnlockLevel);

        _city.World.Economy.Earn(CurrencyType.XP, 100);
        Assert.Equal(_city["cottage"].BaseConstructionCost.Value, GetPrice(CurrencyType.Cash));
        Assert.Equal(BuildingUnlockStatusType.Unlocked, _manager.GetBuildingUnlockStatus(fishCounter).UnlockStatusType);

        long GetPrice(CurrencyType type) =>
            _manager.GetConstructionPrice(_city["cottage"]) is var price && price.IsMatchingName(type) ? price.Value : -1;
    }

    [Fact]
    public void Without_further_copies_for_gold_a_common_building_is_locked_until_the_next_level()
    {
        var manager = Create(new StorageDictionary(), "cashBuildingsForGoldAfterMaxEnabled = false");
        Build("cottage", 0, BuildingObtainSource.ShopCash);
        Assert.Equal(LockedUntilLevel2, manager.GetBuildingUnlockStatus(_city["cottage"]));
        Assert.True(manager.CanBeBought(_city["flowerBed"]));

        // The next level allows one more copy, and a gift counts as one.
        _city.World.Economy.Earn(CurrencyType.XP, 100);
        Assert.True(manager.CanBeBought(_city["cottage"]));
        Build("cottage", 1, BuildingObtainSource.Gift);
        Assert.False(manager.CanBeBought(_city["cottage"]));
    }

    [Fact]
    public void Price_that_changes_while_the_player_places_a_building_is_shown_before_it_is_paid()
    {
        var (cottage, builder) = (_city["cottage"], _city.Island.BuildingBuilder);
        var price = _manager.GetConstructionPrice(cottage);
        builder.StartBuilding(
            new ShopBuildingBuilderRequest(cottage, new ManualBuildingImageData(-1, 0), price, durationSeconds: 0, allowBuildMore: false)
            {
                BuildingsManager = _manager,
            },
            new GridIndex(1, 4), moveCameraToTarget: false);
        Build("cottage", 0, BuildingObtainSource.ShopCash);
        var (cash, gold) = (_city.Get(CurrencyType.Cash), _city.Get(CurrencyType.Gold));
        builder.FinishProcess();
        price = _manager.GetInstantConstructionPrice(cottage);
        Assert.Equal((cash, gold, price), (_city.Get(CurrencyType.Cash), _city.Get(CurrencyType.Gold), builder.CurrentRequest?.Price));
        builder.FinishProcess();
        Assert.Equal((cash, gold - price.Value), (_city.Get(CurrencyType.Cash), _city.Get(CurrencyType.Gold)));
    }

    [Fact]
    public void Price_that_changes_while_the_player_gets_cash_is_shown_before_it_is_paid()
    {
        var (cottage, builder) = (_city["cottage"], _city.Island.BuildingBuilder);
        var price = _manager.GetConstructionPrice(cottage);
        _city.Balance.SpendCurrencies(_city.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.UnitTest);
        builder.StartBuilding(
            new ShopBuildingBuilderRequest(
                cottage, new ManualBuildingImageData(-1, 0), price, cottage.ConstructionDurationSeconds, allowBuildMore: false)
            {
                BuildingsManager = _manager,
            },
            new GridIndex(1, 4), moveCameraToTarget: false);
        builder.FinishProcess();
        var payment = Assert.IsType<MoreCashGoldPopupRequest>(_city.Popups.TopPopupRequest);
        _city.Balance.EarnCurrencies(price, CurrenciesEarnedReason.UnitTest);
        Build("cottage", 0, BuildingObtainSource.ShopCash);

        // The popup manager also asks whenever a popup above this one has closed.
        Assert.False(payment.IsValid);
        payment.Pay(_city.Popups, _city.Balance, payment.PurchasePrice);
        Assert.Equal((price.Value, _manager.GetConstructionPrice(cottage)), (_city.Get(CurrencyType.Cash), builder.CurrentRequest?.Price));
    }

    [Fact]
    public void Instant_construction_is_never_cheaper_than_speeding_up()
    {
        var (cottage, boat) = (_city["cottage"], _city["iceCreamBoat"]);
        Assert.Equal(
            Math.Max(cottage.ConstructionInstantGoldCost, GetSpeedup(cottage)), _manager.GetInstantConstructionPrice(cottage).Value);
        Assert.Equal(boat.BaseConstructionCost.Value + GetSpeedup(boat), _manager.GetInstantConstructionPrice(boat).Value);

        long GetSpeedup(BuildingProperties building) => _manager.GetConstructionTimeSpeedupCost(building).Value;
    }

    [Fact]
    public void Rare_decorations_are_unlocked_in_order_with_shovels()
    {
        _city.World.Economy.Earn(CurrencyType.XP, 400);
        Assert.True(_manager.TryGetFirstLockedRareDecoration(out var first));
        var events = new List<string>();
        _manager.UnlockableBuildingAmountChangedEvent += () => events.Add("affordable");
        _manager.CanCollectShovelsChangedEvent += () => events.Add("shovels");
        _manager.BuildingUnlockedWithCurrencyEvent += building => events.Add(building.BaseKey);
        Assert.True(_manager.CanCollectShovels);
        _city.World.Economy.Earn(CurrencyType.Shovel, first.UnlockCurrency.Value);
        _manager.SpendCurrencyToUnlockRareDecoration(first, first.UnlockCurrency);
        _manager.SpendCurrencyToUnlockRareDecoration(first, first.UnlockCurrency);
        Assert.Equal(["affordable", "affordable", first.BaseKey], events);

        Assert.True(Create(_manager.Serialize()).TryGetFirstLockedRareDecoration(out var second));
        Assert.Equal(first.UnlockIndex + 1, second.UnlockIndex);
        _city.World.Economy.Earn(CurrencyType.Shovel, 1000);
        Assert.Equal(["affordable", "shovels"], events[3..]);
        Assert.False(_manager.CanCollectShovels);
    }

    [Fact]
    public void Shop_counts_the_buildings_that_the_player_has_not_seen()
    {
        var changes = 0;
        _manager.ViewedShopBuildingHistoryChangedEvent += () => changes++;
        var count = _manager.GetNewBuildingCount(BuildingType.Residential);
        Assert.Equal((true, false), (_manager.AddViewedShopBuilding(_city["cottage"]), _manager.AddViewedShopBuilding(_city["cottage"])));
        Assert.Equal((count - 1, 1), (_manager.GetNewBuildingCount(BuildingType.Residential), changes));
        Assert.True(Create(_manager.Serialize()).HasViewedShopBuilding(_city["cottage"]));
    }

    private void Build(string key, int u, BuildingObtainSource source) => _city.Island.BuyBuilding(
        _city[key], new GridArea(new GridIndex(u, 4), GridSize.One), Currency.Invalid, instant: true, isNewBuilding: true, isFlipped: false,
        source, building => Assert.NotNull(building));

    /// <param name="flags">Feature flags that differ from the game's.</param>
    private BuildingsManager Create(StorageDictionary storage, params string[] flags)
    {
        var gameData = Resources.Content.ReadText("Properties/korv2.objects.properties")!;
        var data = TestEconomy.Parse(string.Join('\n', flags.Select(flag => $"featureFlags.{flag}").Prepend(gameData)));
        var (world, properties) = (_city.World, _city.World.Properties);
        return new BuildingsManager(
            storage, _city.Balance, world.Level, world.Islands, world.Warehouse, properties.BuildingPropertiesList,
            properties.GoldCostBucketsProperties, new FeatureFlagProperties(data.GetPropertyDictionary("featureFlags")),
            new NoSales());
    }
}
