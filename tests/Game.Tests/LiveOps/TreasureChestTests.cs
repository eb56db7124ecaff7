using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;
using GameSession = Harborside.Game.Core.Game;

namespace Harborside.Game.Tests.LiveOps;

[TakesLong]
public sealed class TreasureChestTests : IDisposable
{
    private readonly TestTime _time = new();
    private GameSession _game = null!;
    private Model _model = null!;

    public TreasureChestTests()
    {
        Start();
        TestTutorials.SkipBeginning(_game);
    }

    private TreasureChestManager Chests => _game.Get<TreasureChestManager>();

    private IEnumerable<TreasureChestRewards> Opened =>
        _game.PopupManager.OpenedPopupRequests.OfType<TreasureChestPopupRequest>().Select(request => request.Rewards);

    public void Dispose() => _time.Dispose();

    [Fact]
    public void What_was_in_a_chest_is_paid_once_however_often_the_player_closes_the_window()
    {
        Earn(new Currency(CurrencyType.SilverKey, 135));
        Assert.True(Chests.CanOpenChest(TreasureChestType.Silver));
        Chests.BuyChestWithKeys(Chests.GetTreasureChest(TreasureChestType.Silver)!);
        Earn(new Currency(CurrencyType.GoldTreasureChest, 2));
        Assert.Equal((15, false), (_game.Balance.GetValue(CurrencyType.SilverKey), Chests.CanOpenChest(TreasureChestType.Silver)));
        Restart();

        List<string> taken = [];
        while (Opened.FirstOrDefault() is { } rewards)
        {
            taken.Add($"{rewards.TreasureChestType}");
            var (gold, inChest) = (_game.Balance.GetValue(CurrencyType.Gold), rewards.Reward.Currencies.GetValue(CurrencyType.Gold));
            var buildings = _game.BuildingWarehouseManager.NewBuildings.Count;
            Chests.ConsumeRewards(rewards);
            Chests.ConsumeRewards(rewards);
            Assert.Equal(gold + inChest, _game.Balance.GetValue(CurrencyType.Gold));
            Assert.Equal(buildings + rewards.Reward.Buildings.Count, _game.BuildingWarehouseManager.NewBuildings.Count);
            Restart();
        }
        Assert.Equal(["Silver", "Gold", "Gold"], taken);
    }

    [Fact]
    public void The_shop_knows_what_may_be_in_the_next_chest()
    {
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(20)));
        var common = _game.Properties.BuildingPropertiesList.GetBuildingProperties("bakery")!;
        _game.BuildingWarehouseManager.SaveBuilding(common, -1, 0, isNew: true, BuildingObtainSource.ShopCash, earnSource: null);
        var chests = TreasureChestManager.PaidChestTypes.Select(type => Chests.GetTreasureChest(type)!.Properties);
        var drawn = chests.SelectMany(
            chest => Enumerable.Range(0, 300).SelectMany(_ => Chests.TreasureChestGenerator.GenerateTreasureChest(chest).Reward.Buildings))
            .Select(building => building.BuildingProperties.BaseKey).ToHashSet();
        drawn.ExceptWith(
            _game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Chest, BuildingType.Landmark).Select(landmark => landmark.BaseKey));
        Assert.Equal(drawn.Order(), Chests.FindBuildingsInChests().Select(building => building.BaseKey).Order());
        Assert.DoesNotContain(common.BaseKey, drawn);
    }

    [Fact]
    public void No_chest_after_the_other_brings_the_same_building_because_the_player_has_few_of_it()
    {
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(20)));
        var silver = Chests.GetTreasureChest(TreasureChestType.Silver)!.Properties;
        while (Chests.FindBuildingsInChests().FirstOrDefault(building => _game.BuildingsManager.GetTotalBuildingCount(building) == 0) is { } missing)
        {
            for (var copies = _game.BuildingWarehouseManager.StoredBuildings.Count == 0 ? 1 : 5; copies > 0; copies--)
                _game.BuildingWarehouseManager.SaveBuilding(missing, -1, 0, isNew: true, BuildingObtainSource.ShopCash, earnSource: null);
        }
        var drawn = Enumerable.Range(0, 100)
            .SelectMany(_ => Chests.TreasureChestGenerator.GenerateTreasureChest(silver).Reward.Buildings)
            .CountBy(building => building.BuildingProperties);
        Assert.All(drawn, building => Assert.InRange(building.Value, 0, 75));
    }

    [Fact]
    public void Chests_that_are_won_one_after_the_other_are_opened_one_after_the_other()
    {
        foreach (var type in TreasureChestManager.PaidChestTypes)
            Earn(new Currency(type.ToCurrencyType(), 1));
        List<TreasureChestType> opened = [];
        while (Opened.SingleOrDefault() is { } rewards)
        {
            opened.Add(rewards.TreasureChestType);
            Chests.ConsumeRewards(rewards);
            _game.PopupManager.ClosePopup(_game.PopupManager.TopPopupRequest!);
        }
        Assert.Equal(TreasureChestManager.PaidChestTypes, opened);
    }

    [Fact]
    public void A_chest_for_tasks_of_yesterday_lets_the_player_take_the_present_of_the_day_first()
    {
        _game.PopupManager.CloseAllPopups();
        var level = _game.Properties.Get<DailyProgressManagerProperties>().UnlockLevel;
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(level)));
        _game.XPLevel.EarnLevelUpReward(level, () => { });
        while (_game.PopupManager.TopPopupRequest is { } feast and not DailyProgressPopupRequest)
            _game.PopupManager.ClosePopup(feast);
        Earn(new Currency(CurrencyType.WoodenTreasureChest, 1));
        var present = Assert.IsType<DailyProgressPopupRequest>(Assert.Single(_game.PopupManager.OpenedPopupRequests));
        _game.PopupManager.ClosePopup(present);
        Assert.Equal(TreasureChestType.Wooden, Assert.Single(Opened).TreasureChestType);
    }

    [Fact]
    public void A_chest_that_comes_at_midnight_waits_until_the_player_is_done()
    {
        var popups = _game.PopupManager;
        popups.CloseAllPopups();
        var streets = _game.IslandsManager.GetIsland(IslandId.IslandA)!.RoadBuilder;
        Action[] works =
        [
            () => popups.RequestSinglePopup(new VideoPopupRequest(_ => { })),
            () => popups.RequestSinglePopup(new GenericPopupRequest("played_elsewhere").SetDismissable(PopupDismissableType.None)),
            () => streets.StartProcess(RoadType.Road),
        ];
        foreach (var begin in works)
        {
            begin();
            var work = popups.TopPopupRequest!;
            Earn(new Currency(CurrencyType.WoodenTreasureChest, 1));
            Assert.Same(work, Assert.Single(popups.OpenedPopupRequests));
            popups.ClosePopup(work);
            Assert.Single(Opened);
            popups.CloseAllPopups();
        }
    }

    [Theory]
    [InlineData(typeof(WheelOfFortunePopupRequest))]
    [InlineData(typeof(SocialPopupRequest), SocialPopupTab.Rewards)]
    public void Chests_lead_back_to_where_they_were_won(Type place, params object[] details)
    {
        _game.PopupManager.CloseAllPopups();
        _game.PopupManager.RequestSinglePopup((PopupRequest)Activator.CreateInstance(place, details)!);
        Earn(new Currency(CurrencyType.SilverTreasureChest, 2));
        for (var chest = 0; chest < 2; chest++)
        {
            Chests.ConsumeRewards(Opened.Single());
            _game.PopupManager.ClosePopup(_game.PopupManager.TopPopupRequest!);
        }
        Assert.IsType(place, Assert.Single(_game.PopupManager.OpenedPopupRequests));
    }

    [Fact]
    public void The_free_chest_takes_its_time_and_a_film_to_the_end_and_another_one_doubles_it()
    {
        var videos = Watch();
        Assert.False(Chests.HasOpenableWoodenChest);
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(2)));
        _game.XPLevel.EarnLevelUpReward(2, () => { });
        Assert.True(Chests.HasOpenableWoodenChest);

        Assert.True(Chests.OpenWoodenChest());
        videos.End(false);
        Assert.Empty(Opened);
        Assert.True(Chests.OpenWoodenChest());
        Assert.False(Chests.OpenWoodenChest());
        videos.End(true);
        var rewards = Assert.Single(Opened);
        var keys = rewards.Reward.Currencies.GetValue(CurrencyType.SilverKey);
        Assert.False(rewards.IsDoubled);
        Assert.False(Chests.HasOpenableWoodenChest);
        Assert.InRange(Assert.Single(Chests.GetNotifications()).Seconds, 12 * 3600 - 60, 12 * 3600);

        Restart();
        Assert.Equal(keys, Assert.Single(Opened).Reward.Currencies.GetValue(CurrencyType.SilverKey));
        List<TreasureChestType> changes = [];
        Chests.ChestOpenableChangedEvent += changes.Add;
        _time.Pass(12 * 3600);
        _time.Frames();
        Assert.Equal((1, false), (changes.Count, Chests.HasOpenableWoodenChest));
        Watch();
        Assert.Equal((2, true), (changes.Count, Chests.HasOpenableWoodenChest));
    }

    [Fact]
    public void What_was_taken_while_the_clock_was_ahead_comes_back_in_its_usual_time()
    {
        StartMachine("ahead", TimeSpan.FromDays(30));
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(2)));
        _game.XPLevel.EarnLevelUpReward(2, () => { });
        var videos = Watch();
        Assert.True(Chests.OpenWoodenChest());
        videos.End(true);
        _time.Pass(_game.Properties.Get<AdsProperties>().VideoAds3.UnlockSeconds);
        _game.Get<WheelOfFortune>().TryFreeSpin();
        videos.End(true);
        _game.Get<KeyDealsManager>().RefreshKeyDeals();

        StartMachine("right", TimeSpan.FromDays(-30));
        Watch();
        Assert.InRange(Chests.WoodenChestTimeRemaining.TotalHours, 11, 12);
        Assert.InRange(_game.Get<WheelOfFortune>().FreeSpinCooldownSeconds / 3600, 19, 20);
        Assert.InRange((_game.Get<KeyDealsManager>().RefreshTime - AntiCheatDateTime.UtcNow).TotalHours, 47, 48);
        _time.Pass(TimeSpan.FromHours(2));
        Assert.True(_game.VideoAdsManager.IsReady);

        void StartMachine(string bootId, TimeSpan change)
        {
            _model.StorageController.Save();
            _time.Device.BootId = bootId;
            _time.Device.UtcNow += change;
            Restart();
        }
    }

    [Fact]
    public void A_chest_that_can_t_pay_for_its_buildings_gives_those_that_it_can()
    {
        using var log = new LogCapture();
        var chest = new TreasureChestProperties(TestEconomy.ParseGroup(
            """
            Gold.type = treasureChest
            Gold.cost = GoldKey,1
            Gold.value = GoldKey,9
            Gold.BuildingRare.type = treasureChestBuildingItem
            Gold.BuildingRare.isEnabled = true
            Gold.BuildingRare.displayPriority = 1
            Gold.BuildingRare.guaranteedAmount = 0
            Gold.BuildingRare.minAmount = 1
            Gold.BuildingRare.maxAmount = 1
            Gold.BuildingRare.maxBuildingUnlockLevelOffset = 0
            Gold.BuildingRare.silverKeyToGoldKeyConversionRate = 0.2
            Gold.BuildingRare.goldKeyToSilverKeyConversionRate = 5
            Gold.Cash.type = treasureChestCurrencyItem
            Gold.Cash.isEnabled = true
            Gold.Cash.displayPriority = 2
            Gold.Cash.guaranteedAmount = 0
            Gold.Cash.maxAmount = 0
            Gold.Cash.conversionRate = 100
            Gold.Cash.isFallbackCurrency = true
            """));
        for (var draw = 0; draw < 20; draw++)
        {
            var reward = Chests.TreasureChestGenerator.GenerateTreasureChest(chest).Reward;
            var building = (BuildingProperties)Assert.Single(reward.Buildings).BuildingProperties;
            var keysLeft = 9 - building.GoldKeysConstructionCost.Value;

            // Whatever chance takes, all keys that are left become cash in the end.
            Assert.InRange(reward.Currencies.GetValue(CurrencyType.Cash), (keysLeft * 100) - 100, (keysLeft * 100) + 1000);
        }
        Assert.Empty(log.Take());
    }

    [Theory]
    [InlineData(8)]
    [InlineData(25, IslandId.IslandB, IslandId.IslandC, IslandId.IslandD)]
    [InlineData(55, IslandId.IslandB, IslandId.IslandC, IslandId.IslandD, IslandId.IslandE)]
    public void On_every_level_chests_hold_many_buildings_equally_often(int level, params IslandId[] islands)
    {
        foreach (var island in islands)
            _game.IslandsManager.GetIsland(island)!.StartUnlocking(Currency.Invalid, instant: true);
        _game.Balance.EarnCurrencies(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(level)), CurrenciesEarnedReason.UnitTest);
        var chest = Chests.GetTreasureChest(TreasureChestType.Silver)!.Properties;
        var won = Enumerable.Range(0, 2000)
            .Select(_ => (BuildingProperties)Chests.TreasureChestGenerator.GenerateTreasureChest(chest).Reward.Buildings.Single().BuildingProperties)
            .CountBy(building => building).ToList();
        Assert.InRange(won.Count, 5, int.MaxValue);
        Assert.All(won, building =>
        {
            Assert.InRange(building.Key.UnlockLevels[0], 1, level + 10);
            Assert.InRange(building.Value, 1000 / won.Count, 3000 / won.Count);
        });
    }

    [Fact]
    public void The_odds_that_players_are_told_are_true()
    {
        const int Draws = 100_000;
        _game.Balance.EarnCurrencies(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(20)), CurrenciesEarnedReason.UnitTest);
        List<string> faults = [];
        foreach (var chest in _game.Properties.Get<TreasureChestManagerProperties>().AllTreasureChestProperties)
        {
            var found = new Dictionary<string, int>();
            for (var draw = 0; draw < Draws; draw++)
            {
                var reward = Chests.TreasureChestGenerator.GenerateTreasureChest(chest).Reward;
                foreach (var key in reward.Buildings.Select(GetKey).Distinct().Concat(reward.Currencies.Select(currency => currency.Name)))
                    found[key] = found.GetValueOrDefault(key) + 1;
            }
            foreach (var item in Chests.GetTreasureChest(chest.TreasureChestType)!.GetAllRewards())
            {
                var odds = (float)found.GetValueOrDefault(item.Key) / Draws;
                if (MathF.Abs(odds - item.VisibleOdds) > 0.015f)
                    faults.Add($"{chest.TreasureChestType}.{item.Key}.visibleOdds = {odds:0.00}");
                found.Remove(item.Key);
            }
            faults.AddRange(found.Keys.Select(key => $"{chest.TreasureChestType}: nobody is told of {key}"));
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        static string GetKey(BuildingReward building) => building.BuildingProperties switch
        {
            LandmarkBuildingProperties => TreasureChestBuildingsManager.BuildingLandmarkKey,
            { BuildingRarity: BuildingRarity.Rare } => TreasureChestBuildingsManager.BuildingRareKey,
            _ => TreasureChestBuildingsManager.BuildingCommonKey,
        };
    }

    private void Earn(Currency currency) => _game.Balance.EarnCurrencies(currency, CurrenciesEarnedReason.UnitTest);

    /// <summary>From now on there are films.</summary>
    private ManualAdProvider Watch()
    {
        var adProvider = new ManualAdProvider();
        _game.Ads.AdProviderPool.VideoPlayer = adProvider;
        return adProvider;
    }

    private void Start()
    {
        _model = new Model();
        _game = _model.StartGame();

        // Gifts come first.
        while (_game.PopupManager.TopPopupRequest is { } gift and not TreasureChestPopupRequest)
            _game.PopupManager.ClosePopup(gift);
    }

    private void Restart()
    {
        _time.Restart(later: TimeSpan.FromSeconds(1));
        Start();
    }
}
